/*
 * Drives the world frame by frame and checks scenes, component calls, routines, references and
 * delayed calls. Components and routines append lines to `g_told` through `Tell` or count in a
 * field, and the tests compare these with an expected order or number. The fixture empties the log
 * before a test and clears the world after it, so objects and lines don't pass from one test to
 * the next. A frame here is `World::Frame` followed by `World::EndFrame`; routines that wait for
 * the end of a frame depend on the second call.
 */
#include "engine/scene/world.h"

#include <gtest/gtest.h>

namespace {

std::vector<std::string> g_told;
void Tell(std::string what) { g_told.push_back(std::move(what)); }

// Reports each life cycle call under its own name. A lower `order` is created and started earlier:
// with -1, "b" goes before "a", which has 0.
struct Teller : Component {
    std::string who;
    int order;
    explicit Teller(std::string who, int order = 0) : who(std::move(who)), order(order) {}
    int Order() const override { return order; }
    void OnCreate() override { Tell(who + " create"); }
    void OnSceneLoaded(const std::string&) override { Tell(who + " loaded"); }
    void OnStart() override { Tell(who + " start"); }
    void OnFrame() override { Tell(who + " frame"); }
};

struct Host : Component {
    int steps = 0;
    // Counts before it waits, so the first count falls inside `Start`. After the last count it
    // still waits one more frame before it ends.
    Routine Count(int times) {
        for (int i = 0; i < times; ++i) {
            ++steps;
            co_await NextFrame();
        }
    }
    // The wait lets another routine begin to wait for this one before it throws.
    Routine Fail() {
        co_await NextFrame();
        throw std::runtime_error("lost art");
    }
    // An empty `first` counts as finished, so the word is still told.
    Routine After(Running first, std::string word) {
        co_await first;
        Tell(word);
    }
    // `StopAll` also ends the routine that calls it, but the code up to the next `co_await` still
    // runs.
    Routine StopMyself() {
        co_await NextFrame();
        StopAll();
        Tell("finished the step");
        co_await NextFrame();
        Tell("never");
    }
    // The word is taken by value because the routine outlives the call; a reference to the
    // caller's temporary string would dangle after the wait.
    Routine Say(double seconds, std::string word) {
        co_await Seconds(seconds);
        Tell(word);
    }
    Routine Inner() {
        Tell("inner 1");
        co_await NextFrame();
        Tell("inner 2");
        throw std::runtime_error("inner fails");
    }
    // Awaits `Inner` directly, without `Start`. The error that ends `Inner` isn't rethrown here,
    // so the next line is reached.
    Routine Outer() {
        co_await Inner();
        Tell("outer goes on");
    }
    // One `EndFrame` ends only one of these waits, so the two lines are told in successive frames.
    Routine AtEnd() {
        co_await EndOfFrame();
        Tell("end 1");
        co_await EndOfFrame();
        Tell("end 2");
    }
};

struct WorldTest : testing::Test {
    void SetUp() override { g_told.clear(); }
    void TearDown() override { World::Clear(); }
    static void Frame(double seconds = 1.0 / 60) {
        World::Frame(seconds);
        World::EndFrame();
    }
    static Host* NewHost(Object* parent = nullptr) { return Object::Make("host", parent)->Add<Host>(); }
};

TEST_F(WorldTest, ASceneLoadCreatesThenNotifiesThenStartsThenRuns) {
    World::AddScene("Main", [] {
        Object::Make("a")->Add<Teller>("a");
        Object::Make("b")->Add<Teller>("b", -1);
        Object* hidden = Object::Make("hidden");
        hidden->SetActive(false);
        // The object is already hidden when the component is added, so even `OnCreate` is held
        // back.
        hidden->Add<Teller>("hidden");
    });
    EXPECT_FALSE(World::Load("../Main"));
    EXPECT_TRUE(World::Load("Main"));
    Frame();
    // Creating and starting follow `Order`, but the loaded calls come in the order in which the
    // scene made the objects.
    EXPECT_EQ(g_told, (std::vector<std::string>{"b create", "a create", "a loaded", "b loaded", "b start", "a start",
                                                "a frame", "b frame"}));
    g_told.clear();
    World::Find("hidden")->SetActive(true);
    // Showing the object creates the component at once, without a frame. It isn't told of the
    // scene load, which is long over.
    EXPECT_EQ(g_told, std::vector<std::string>{"hidden create"});
}

TEST_F(WorldTest, HidingInCreateHoldsTheStartBackUntilShown) {
    struct Shy : Component {
        void OnCreate() override { object->SetActive(false); }
        void OnStart() override { Tell("start"); }
    };
    Object* shy = Object::Make("shy");
    shy->Add<Shy>();
    Frame();
    EXPECT_TRUE(g_told.empty());
    shy->SetActive(true);
    Frame();
    // The second frame shows that the delayed start happens only once.
    Frame();
    EXPECT_EQ(g_told, std::vector<std::string>{"start"});
}

TEST_F(WorldTest, ASecondManagerThatRemovesItselfIsNeverCalledAgain) {
    struct Manager : Teller {
        using Teller::Teller;
        // Replaces the telling version, so the log stays empty unless a later call, such as the
        // start or a frame, reaches the destroyed component.
        void OnCreate() override {
            if (World::Find("first")) object->Destroy();
        }
    };
    World::AddScene("Main", [] { Object::Make("second")->Add<Manager>("second"); });
    // Without this the scene load would remove "first", and "second" would find no rival and stay.
    Object::Make("first")->KeepAcrossScenes();
    World::Load("Main");
    Frame();
    EXPECT_TRUE(g_told.empty());
    EXPECT_EQ(World::Find("second"), nullptr);
    EXPECT_NE(World::Find("first"), nullptr);
}

TEST_F(WorldTest, ReferencesReadAsNoneAtOnceAndThrowWhenUsed) {
    Object* parent = Object::Make("parent");
    Ref<Host> host = NewHost(parent);
    Ref<Object> child = host->object;
    child->Destroy();
    EXPECT_FALSE(host);
    EXPECT_FALSE(child);
    EXPECT_TRUE(parent->Children().empty());
    // Using a reference to a destroyed component throws instead of touching its memory.
    EXPECT_THROW(host->steps = 1, GoneError);
    child = parent;
    EXPECT_EQ(child, parent);
}

TEST_F(WorldTest, TheFirstStepRunsInsideTheStart) {
    Host* host = NewHost();
    host->Start(host->Count(3));
    EXPECT_EQ(host->steps, 1);
    Frame();
    EXPECT_EQ(host->steps, 2);
}

TEST_F(WorldTest, HidingAParentEndsRoutinesForGoodAndReleasesWaiters) {
    Object* parent = Object::Make("parent");
    Host* hidden = NewHost(parent);
    Host* waiter = NewHost();
    // The waiter has no parent, so hiding `parent` ends only the routine that it waits for.
    waiter->Start(waiter->After(hidden->Start(hidden->Count(100)), "released"));
    Frame();
    parent->SetActive(false);
    Frame();
    EXPECT_EQ(g_told, std::vector<std::string>{"released"});
    parent->SetActive(true);
    Frame();
    // One step came from the start and one from the first frame. Showing the parent again doesn't
    // resume the routine.
    EXPECT_EQ(hidden->steps, 2);
    parent->SetActive(false);
    // On a hidden object `Start` returns an empty `Running` and doesn't run even the first step.
    EXPECT_FALSE(hidden->Start(hidden->Count(1)));
    EXPECT_EQ(hidden->steps, 2);
    waiter->Start(waiter->After({}, "never started"));
    Frame();
    EXPECT_EQ(g_told.back(), "never started");
}

TEST_F(WorldTest, DestroyedObjectsStartNoRoutines) {
    struct Leaver : Host {
        // A hundred steps would outlast the two frames below, so a count of zero means that the
        // routine never began.
        void OnDestroy() override { Start(Count(100)); }
    };
    Object::Make("leaver")->Add<Leaver>()->object->Destroy();
    Frame();
    Frame();
    EXPECT_EQ(Routines::Count(), 0);
}

TEST_F(WorldTest, SwitchingOneComponentOffKeepsItsRoutines) {
    Host* host = NewHost();
    host->Start(host->Count(100));
    // Only the component is switched off. Hiding its object would end the routine, as the test of
    // the hidden parent shows.
    host->SetEnabled(false);
    Frame();
    EXPECT_EQ(host->steps, 2);
}

TEST_F(WorldTest, AFailedRoutineEndsAloneAndReleasesItsWaiter) {
    Host* host = NewHost();
    host->Start(host->After(host->Start(host->Fail()), "goes on"));
    host->Start(host->Outer());
    Frame();
    Frame();
    // "inner 1" is told inside `Start`, before any frame. The waiter was started before `Outer`,
    // so it goes on first.
    EXPECT_EQ(g_told, (std::vector<std::string>{"inner 1", "goes on", "inner 2", "outer goes on"}));
}

TEST_F(WorldTest, ARoutineThatStopsItsHostFinishesItsStep) {
    Host* host = NewHost();
    host->Start(host->StopMyself());
    Frame();
    Frame();
    EXPECT_EQ(g_told, std::vector<std::string>{"finished the step"});
    EXPECT_EQ(Routines::Count(), 0);
}

TEST_F(WorldTest, WaitsEndInTheFirstFrameThatHasPassedThem) {
    Host* host = NewHost();
    for (double seconds : {0.5, 0.25, 0.0001, 0.0, -1.0}) host->Start(host->Say(seconds, fmt::format("{}", seconds)));
    host->Start(host->AtEnd());
    Frame(0.1);
    // Waits of zero or less also last until the next frame: if they ended at once, "0" would stand
    // before "0.0001".
    EXPECT_EQ(g_told, (std::vector<std::string>{"0.0001", "0", "-1", "end 1"}));
    for (int i = 0; i < 4; ++i) Frame(0.1);
    // At 0.1 seconds a frame, the wait of 0.25 ends in the third frame and that of 0.5 in the
    // fifth.
    EXPECT_EQ(g_told, (std::vector<std::string>{"0.0001", "0", "-1", "end 1", "end 2", "0.25", "0.5"}));
}

TEST_F(WorldTest, ARoutineStartedInAPerFrameCallGoesOnInTheNextFrame) {
    struct Starter : Host {
        void OnFrame() override {
            if (steps == 0) Start(Count(9));
        }
    };
    auto* starter = Object::Make("starter")->Add<Starter>();
    for (int frame = 1; frame <= 3; ++frame) {
        Frame();
        // The first step runs inside `OnFrame`. If the same frame also resumed the new routine,
        // the count would be 2 after frame 1.
        EXPECT_EQ(starter->steps, frame);
    }
}

// A server's countdowns go on during a long frame.
TEST_F(WorldTest, LongFrameIsCutToAThirdOfASecondExceptForCountdowns) {
    // `Now` is compared as a difference, so it needn't start at zero. `Step` is cut as well, while
    // `Passed` keeps the full 6 seconds.
    const double before = Clock::Now();
    Frame(6);
    EXPECT_NEAR(Clock::Now() - before, 1.0 / 3, 1e-6);
    EXPECT_NEAR(Clock::Step(), 1.0 / 3, 1e-6);
    EXPECT_FLOAT_EQ(Clock::Passed(), 6);
}

TEST_F(WorldTest, AnErrorEndsOnlyItsOwnCall) {
    struct Broken : Component {
        void OnFrame() override { throw std::runtime_error("no handler"); }
    };
    Object::Make("broken")->Add<Broken>();
    Object::Make("sound")->Add<Teller>("sound");
    Frame();
    Frame();
    EXPECT_EQ(std::count(g_told.begin(), g_told.end(), "sound frame"), 2);
}

TEST_F(WorldTest, DestroyedObjectsReceiveNoAnnouncementsOrCalls) {
    struct News {
        int number;
    };
    struct Reader : Component {
        int sum = 0;
        void Read(const News& news) { sum += news.number; }
        void OnCreate() override { On<News>(&Reader::Read); }
        Call Add() { return CALL(Read, News{10}); }
    };
    Reader* reader = Object::Make("reader")->Add<Reader>();
    Ref<Reader> gone = Object::Make("gone")->Add<Reader>();
    // Made while the component still lives and called after its object is destroyed; the call must
    // then do nothing.
    const Call late = gone->Add();
    const Call now = reader->Add();
    gone->object->Destroy();
    Announce(News{1});
    late();
    now();
    // The announcement adds 1 and the direct call 10.
    EXPECT_EQ(reader->sum, 11);
    EXPECT_EQ(now.Name(), "Read");
    reader->Later(0.2, now);
    reader->Later(0.2, reader->Add());
    EXPECT_TRUE(reader->IsWaiting("Read"));
    // Cancels both waiting calls, as they share the method's name. Only the one added next runs,
    // so the sum goes from 11 to 21; a leftover call would make it 31.
    reader->CancelLater("Read");
    reader->Later(0.2, now);
    // Delayed calls still arrive while the object is hidden, unlike routines, which end.
    reader->object->SetActive(false);
    Frame(0.2);
    EXPECT_EQ(reader->sum, 21);
}

TEST_F(WorldTest, ReceiversCanBeDestroyedOrCancelledDuringDelivery) {
    struct News {
        int depth;
    };
    struct Reader : Component {
        std::vector<int> read;
        std::function<void(const News&)> then = [](const News&) {};
        void Read(const News& news) { read.push_back(news.depth), then(news); }
        void OnCreate() override { On<News>(&Reader::Read); }
    };
    const auto make = [] { return Object::Make("reader")->Add<Reader>(); };
    Reader *first = make(), *second = make(), *third = make();
    second->then = [=](const News& news) {
        // Stops the nested announcement from announcing again without end.
        if (news.depth) return;
        first->object->Destroy();
        Announce(News{1});
    };
    Announce(News{0});
    // The nested announcement is delivered in full before the outer one reaches `third`, so depth
    // 1 is read before 0.
    EXPECT_EQ(third->read, (std::vector{1, 0}));

    // Both calls fall due in the same frame. The first cancels the second just before its turn, so
    // `third` keeps its two entries.
    second->Later(0.1, {second, "stop", [=] { third->CancelLater("go"); }});
    third->Later(0.1, {third, "go", [=] { third->read.clear(); }});
    Frame(0.1);
    EXPECT_EQ(third->read.size(), 2u);
}

TEST_F(WorldTest, AnglesAreNormalizedAndPositionsFollowParents) {
    Object* root = Object::Make("root");
    root->SetLocalScale({1 / 360.f, 1 / 360.f, 1});
    Object* turned = Object::Make("turned", root, {360, 0});
    turned->SetLocalAngles({0, 0, -90});
    EXPECT_EQ(turned->LocalAngles().z, 270);
    // 270 + 180 is 450, which reads back as 90.
    turned->SetAngleZ(turned->AngleZ() + 180);
    EXPECT_EQ(turned->AngleZ(), 90);
    Object* child = Object::Make("child", turned, {36, 0});
    // Turned by 90 degrees, the offset (36, 0) becomes (0, 36). Added to (360, 0) and scaled by
    // 1/360, it gives (1, 0.1).
    EXPECT_NEAR(child->Position().x, 1, 1e-5);
    EXPECT_NEAR(child->Position().y, 0.1, 1e-5);
    // A change of parent keeps the place in the world, so the local values are worked out anew:
    // (360, 36) under `root`.
    child->SetParent(root);
    EXPECT_NEAR(child->LocalPosition().x, 360, 1e-3);
    EXPECT_NEAR(child->LocalPosition().y, 36, 1e-3);
    EXPECT_EQ(child->LocalAngles().z, 90);
    child->SetParent(nullptr);
    EXPECT_NEAR(child->LocalScale().x, 1 / 360.f, 1e-6);
}

}  // namespace
