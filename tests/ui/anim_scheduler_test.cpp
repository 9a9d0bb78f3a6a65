/*
 * Drives CoroutineManager and DelayMethod and checks the order in which things happen. Routines
 * and their stop and done calls append words to told, and Told hands them over and empties it, so
 * each check sees just what came since the last one. Starting a routine runs none of it; the first
 * step comes with the next frame. The tests then stop, clear, fail and start routines, some from
 * inside a running routine.
 */
#include "anim_stage.h"
#include "ui/anim/scheduler.h"

namespace {

struct SchedulerTest : AnimStage {
    CoroutineManager* manager = Object::Make("scheduler")->Add<CoroutineManager>();
    std::string told;

    Call Tell(std::string word) {
        return [this, word] { told += word + " "; };
    }
    Routine Say(std::string word, int times) {
        for (int i = 0; i < times; ++i) {
            told += word + " ";
            // The manager steps the routine in the next frame all the same, although frames last
            // 0.25 s. After the last word one more step is needed to reach the end and the done
            // call.
            co_await Seconds(2);
        }
    }
    StartCoroutineResult Begin(std::string word, int times, CoKind kind = CoKind::Update) {
        return manager->StartCoroutine(kind, {Say(word, times), Tell(word + "-stopped"), Tell(word + "-done"), "test"});
    }
    std::string Told() { return std::exchange(told, {}); }
};

TEST_F(SchedulerTest, StepsItsRoutinesInOrderWhateverTheyWaitFor) {
    const auto a = Begin("a", 9), b = Begin("b", 1), c = Begin("c", 9);
    EXPECT_EQ(Told(), "");
    Frame();
    EXPECT_EQ(Told(), "a b c ");
    Frame();
    EXPECT_EQ(Told(), "a b-done c ");
    // Stopping reports whether there was something to stop: b has finished, and a can be stopped
    // just once.
    EXPECT_FALSE(manager->StopCoroutine(b));
    EXPECT_TRUE(manager->StopCoroutine(a));
    EXPECT_FALSE(manager->StopCoroutine(a));
    Frame();
    EXPECT_EQ(Told(), "a-stopped c ");
    manager->StopAllCoroutine();
    Frame();
    EXPECT_EQ(Told(), "c-stopped ");
    EXPECT_EQ(c.UniqueID, 2);
}

TEST_F(SchedulerTest, ARoutineEndsWithItsObject) {
    Object* owner = Object::Make("owner");
    manager->StartCoroutine(CoKind::Update, {Say("a", 9), Tell("stopped"), Tell("done"), "test", owner});
    Frame();
    EXPECT_EQ(Told(), "a ");
    owner->Destroy();
    Frame();
    Frame();
    // Neither call is made when the owner is destroyed, unlike after StopCoroutine.
    EXPECT_EQ(Told(), "");
}

TEST_F(SchedulerTest, PackagesAreKeptByIdAndInOrder) {
    CoroutinePackageList list;
    std::vector<std::shared_ptr<CoroutinePackage>> packages(3);
    for (int id = 0; id < 3; ++id) list.Add(id, packages[id] = std::make_shared<CoroutinePackage>());
    // Id 7 is not in the list and removing it must change nothing.
    for (const int id : {1, 7}) list.Remove(id);
    EXPECT_EQ(list._listCopackages, (std::vector{packages[0], packages[2]}));
    EXPECT_EQ(list._dicCopackages.size(), 2u);
}

TEST_F(SchedulerTest, RunsEachKindAtItsPointInTheFrame) {
    // Started first but told last: this kind waits for World::EndFrame.
    Begin("end", 9, CoKind::WaitEndOfFrame);
    Begin("frame", 9);
    Begin("physics", 9, CoKind::WaitFIxedUpdate);
    // Together 0.055 s, which holds two physics steps but not three. The 0.011 s below bring the
    // total to 0.066 s, enough for the third.
    World::Frame(0.045);  // SetUp has left another 0.01 s
    EXPECT_EQ(Told(), "physics physics frame ");
    World::EndFrame();
    EXPECT_EQ(Told(), "end ");
    World::Frame(0.011);
    EXPECT_EQ(Told(), "physics frame ");
}

TEST_F(SchedulerTest, FailedRoutineEndsAloneAndRoutinesItStartedRun) {
    struct Body {
        static Routine Fail(SchedulerTest& test) {
            test.Begin("new", 9);
            throw std::runtime_error("lost art");
            // Makes this a coroutine. Without it the exception would leave Fail at the call,
            // before the manager has the routine.
            co_return;
        }
    };
    manager->StartCoroutine(CoKind::Update, {Body::Fail(*this), Tell("stopped"), Tell("done")});
    Begin("b", 9);
    Frame();
    // A failure makes the stop call, not the done call. The routine started during the frame is
    // still stepped in it, after those already there.
    EXPECT_EQ(Told(), "stopped b new ");
    Frame();
    EXPECT_EQ(Told(), "b new ");
}

TEST_F(SchedulerTest, ARoutineMayStopItselfAndResetEverything) {
    StartCoroutineResult own;
    struct Body {
        static Routine Stop(SchedulerTest& test, StartCoroutineResult& own) {
            // The stop call runs inside StopCoroutine, before "goes on ". The routine itself
            // continues to its next co_await and is not resumed. It takes own by reference because
            // the id is not known until StartCoroutine returns.
            EXPECT_TRUE(test.manager->StopCoroutine(own));
            test.told += "goes on ";
            co_await NextFrame();
            test.told += "never ";
        }
        static Routine Reset(SchedulerTest& test) {
            test.manager->ClearCoroutines();
            test.Begin("new", 9);
            co_await NextFrame();
            test.told += "never ";
        }
    };
    own = manager->StartCoroutine(CoKind::Update, {Body::Stop(*this, own), Tell("stopped"), Tell("done")});
    Begin("b", 9);
    Frame();
    EXPECT_EQ(Told(), "stopped goes on b ");
    manager->StartCoroutine(CoKind::Update, {Body::Reset(*this), Tell("stopped"), Tell("done")});
    Frame();
    // Clearing stops b and the running routine too, and what is started afterwards still gets its
    // step in this frame.
    EXPECT_EQ(Told(), "b b-stopped stopped new ");
    Frame();
    EXPECT_EQ(Told(), "new ");
}

TEST_F(SchedulerTest, IdsAreReusedUntilAllAreTaken) {
    Begin("a", 1);
    Frames(2);
    std::vector<StartCoroutineResult> all;
    // Ids run from 0 to 1999. The search goes on from the last id given out, so it starts at 1 and
    // wraps round to the freed 0; one more start finds none left.
    for (int i = 0; i < 2000; ++i) all.push_back(Begin("x", 1));
    EXPECT_EQ(all.front().UniqueID, 1);
    EXPECT_EQ(all.back().UniqueID, 0);
    EXPECT_THROW(Begin("x", 1), std::length_error);
    manager->ClearCoroutines();
    manager->ClearCoroutines();
    EXPECT_EQ(Begin("x", 1).UniqueID, 0);
    EXPECT_EQ(Begin("x", 1).UniqueID, 1);
}

TEST_F(SchedulerTest, AnUnknownKindIsRefusedAndASecondManagerStaysIdle) {
    for (const auto& [kind, name] : {std::pair{CoKind::None, "None"}, {static_cast<CoKind>(7), "7"}}) {
        try {
            Begin("x", 1, kind);
            FAIL();
        } catch (const std::invalid_argument& error) {
            EXPECT_EQ(error.what(), std::string("CoKind arguement Error : ") + name + "is not unknown argument");
        }
        EXPECT_THROW(manager->StopCoroutine({0, kind}), std::invalid_argument);
    }
    // The refused starts have used up no id.
    EXPECT_EQ(Begin("x", 1).UniqueID, 0);
    Object::Make("second")->Add<CoroutineManager>();
    EXPECT_EQ(CoroutineManager::instance, manager);
    Frame();
    EXPECT_EQ(Told(), "x ");
}

TEST_F(SchedulerTest, DelayedCallsThatAreDueTogetherRunNewestFirst) {
    DelayMethod::SetMethodAndDelayTime(Tell("a"), 1);
    // One call that throws and one that is empty stand between b and a, so "b a " also shows that
    // neither keeps the older call from running.
    DelayMethod::SetMethodAndDelayTime([] { throw std::runtime_error("lost art"); }, 1);
    DelayMethod::SetMethodAndDelayTime(nullptr, 1);
    DelayMethod::SetMethodAndDelayTime(
        [this] {
            told += "b ";
            // Even with no delay, a call added during an update waits for the next one.
            DelayMethod::SetMethodAndDelayTime(Tell("late"), 0);
        },
        1);
    DelayMethod::Update(0.5f);
    EXPECT_EQ(Told(), "");
    DelayMethod::Update(0.5f);
    EXPECT_EQ(Told(), "b a ");
    DelayMethod::Update(0);
    EXPECT_EQ(Told(), "late ");
    EXPECT_TRUE(DelayMethod::Packagelist.empty());
}

}  // namespace
