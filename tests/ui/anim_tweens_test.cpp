/*
 * Plays tweens frame by frame and compares the text of what the stage shows with an expected
 * course. One table of cases feeds four tests: the normal course, a cleared group, a hidden host
 * and a missing duration. The tests after it cover routines that wait for tweens, moves with a
 * speed, pulses, and the timer handles themselves. Timers live in named groups that outlast a
 * single test, and GetCount shows whether a finished effect has left its group.
 */
#include <map>

#include "anim_stage.h"
#include "ui/anim/cc.h"
#include "ui/anim/over.h"

namespace {

using namespace look;

// A tween, and what it shows right after the start and after each frame when it lasts a second.
struct Case {
    const char* name;
    std::function<Running(AnimStage&, TimeContainer)> start;
    Look seen;
    // Holds five values, because the first step happens at the start: a move to 100 shows 25 at
    // once, reaches 100 in the third frame, and counts as done in the fourth.
    std::string timeline;
};

std::ostream& operator<<(std::ostream& out, const Case& one) { return out << one.name; }

// Overshoots on the way: a quarter of the time gives 1, half gives 2 and three quarters 1.5, so a
// move to 100 shows 100, 200 and 150 before it settles at 100.
const Curve kHill{{{0, 0}, {0.5f, 2}, {1, 1}}};
const Look At = [](AnimStage& s) { return X(s) + "/" + Y(s); };

const Case kCases[] = {
    {"wait", [](auto& s, auto t) { return CC::Wait(s.host, t); }, X, "0 0 0 0 0"},
    {"move",
     [](auto& s, auto t) {
         return CC::Move(s.sprite, {100, 0}, t);
     },
     X, "25 50 75 100 100"},
    {"move past the end",
     [](auto& s, auto t) {
         return CC::Move(s.sprite, {100, 0}, t, kHill);
     },
     X, "100 200 150 100 100"},
    {"move between",
     [](auto& s, auto t) {
         return CC::Move(s.sprite, {40, 0}, {80, 0}, t);
     },
     X, "50 60 70 80 80"},
    {"move smoothly",
     [](auto& s, auto t) {
         return CC::MoveLocal(s.sprite, {64, 0}, t, Curve::Smooth());
     },
     X, "10 32 54 64 64"},
    {"move to another object",
     [](auto& s, auto t) {
         s.other->SetLocalPosition({8, 0});
         return CC::Move(s.sprite, s.other, t);
     },
     X, "2 4 6 8 8"},
    {"move by",
     [](auto& s, auto t) {
         s.thing->SetLocalPosition({8, 0});
         return CC::MoveRelatively(s.sprite, {8, 0}, t);
     },
     X, "10 12 14 16 16"},
    {"curved move",
     [](auto& s, auto t) {
         return CC::MoveBezier(s.sprite, {}, {1, 1}, {2, 0}, t);
     },
     At, "0.5/0.375 1/0.5 1.5/0.375 2/0 2/0"},
    {"stay",
     [](auto& s, auto t) {
         s.other->SetLocalPosition({8, 0});
         return CC::Stay(s.sprite, s.other, t);
     },
     X, "8 8 8 8 8"},
    {"local move between",
     [](auto& s, auto t) {
         return CC::MoveLocal(s.sprite, {4, 0}, {8, 0}, t);
     },
     X, "5 6 7 8 8"},
    {"flat move",
     [](auto& s, auto t) {
         s.thing->SetLocalPosition({0, 0, 3});
         return CC::MoveUI(s.sprite, {8, 0}, t);
     },
     [](AnimStage& s) { return X(s) + "/" + Short(s.thing->LocalPosition().z); }, "2/3 4/3 6/3 8/3 8/3"},
    {"flat move between",
     [](auto& s, auto t) {
         return CC::MoveUI(s.sprite, {4, 0}, {8, 0}, t);
     },
     X, "5 6 7 8 8"},
    {"size",
     [](auto& s, auto t) {
         return CC::ChangeUISize(s.sprite, {200, 100}, t);
     },
     Seen([](auto& s) -> double { return s.sprite->Width(); }), "125 150 175 200 200"},
    {"scale past the end",
     [](auto& s, auto t) {
         return CC::Scale(s.sprite, {2, 1, 1}, t, kHill);
     },
     Size, "2/1/1 3/1/1 2.5/1/1 2/1/1 2/1/1"},
    {"scale between",
     [](auto& s, auto t) {
         // With both ends given, the overshoot is cut off at the far end: the curve's 2 would give
         // a scale of 3, as in the case above, but 2 is shown.
         return CC::Scale(s.sprite, {1, 1, 1}, {2, 1, 1}, t, kHill);
     },
     Size, "2/1/1 2/1/1 2/1/1 2/1/1 2/1/1"},
    {"turn the long way",
     [](auto& s, auto t) {
         // Angles are blended as plain numbers: from 350 to 10 is 340 degrees down, 85 in each
         // step, and not 20 degrees up through 360.
         return CC::Rotation(s.sprite, {0, 0, 350}, {0, 0, 10}, t);
     },
     Z, "265 180 95 10 10"},
    {"turn",
     [](auto& s, auto t) {
         return CC::Rotation(s.sprite, {0, 0, 40}, t);
     },
     Z, "10 20 30 40 40"},
    {"fade", [](auto& s, auto t) { return CC::AlphaTween(s.sprite, 0.1f, t); }, Alpha, "0.7 0.5 0.3 0.1 0.1"},
    {"fade between", [](auto& s, auto t) { return CC::AlphaTween(s.panel, 0, 1, t); },
     Seen([](auto& s) -> double { return s.panel->Alpha(); }), "0.25 0.5 0.75 1 1"},
    {"colour",
     [](auto& s, auto t) {
         return CC::ColorTween(s.sprite, {1, 0, 1}, t);
     },
     Green, "0.75 0.5 0.25 0 0"},
    {"colour between",
     [](auto& s, auto t) {
         return CC::ColorTween(s.sprite, {1, 0, 1}, {1, 0.4f, 1}, t);
     },
     Green, "0.1 0.2 0.3 0.4 0.4"},
    {"fill", [](auto& s, auto t) { return CC::FillTween(s.sprite, 0.1f, t); }, Fill, "0.7 0.5 0.3 0.1 0.1"},
    {"fill between", [](auto& s, auto t) { return CC::FillTween(s.sprite, 1, 0, t); }, Fill, "0.75 0.5 0.25 0 0"},
    {"progress",
     [](auto& s, auto t) {
         // The test without a duration starts this case several times on the same stage, so an
         // existing bar is used again.
         auto* bar = s.other->template Get<Bar>();
         return CC::ProgressTween(bar ? bar : s.other->template Add<Bar>(), 0, 1, t);
     },
     Seen([](auto& s) -> double { return s.other->template Get<Bar>()->Value(); }), "0.25 0.5 0.75 1 1"},
};

class TweenTest : public AnimStage, public testing::WithParamInterface<Case> {
protected:
    Running Begin(float seconds) { return GetParam().start(*this, {"card", seconds}); }
    std::string Seen() { return GetParam().seen(*this); }
    std::string Last() const { return GetParam().timeline.substr(GetParam().timeline.rfind(' ') + 1); }
};

TEST_P(TweenTest, ShowsItsValuesFrameByFrame) {
    const Running running = Begin(1);
    std::string seen = Seen();
    for (int frame = 1; frame <= 4; ++frame) {
        EXPECT_EQ(TimeContainer::GetCount("card"), 1);
        EXPECT_FALSE(running.Done());
        Frame();
        seen += " " + Seen();
    }
    EXPECT_EQ(seen, GetParam().timeline);
    EXPECT_TRUE(running.Done());
    EXPECT_EQ(TimeContainer::GetCount("card"), 0);
}

TEST_P(TweenTest, JumpsToItsEndWhenItsGroupIsCleared) {
    const Running running = Begin(60);
    Frame();
    TimeContainer::Clear("card");
    // Clearing marks the timers but leaves them in the group; the tween jumps to its end and
    // leaves when it next runs.
    EXPECT_EQ(TimeContainer::GetCount("card"), 1);
    Frame();
    EXPECT_EQ(Seen(), Last());
    EXPECT_TRUE(running.Done());
    EXPECT_EQ(TimeContainer::GetCount("card"), 0);
}

TEST_P(TweenTest, StaysWhereItIsWhenItsHostIsHidden) {
    const Running running = Begin(1);
    Frame();
    const std::string seen = Seen();
    for (Object* host : {thing, panel->object, other, host->object}) host->SetActive(false);
    EXPECT_TRUE(running.Done());
    EXPECT_EQ(TimeContainer::GetCount("card"), 0);
    for (Object* host : {thing, panel->object, other, host->object}) host->SetActive(true);
    // Nine frames are 2.25 seconds, so a tween of one second that came back with its host would be
    // noticed.
    Frames(9);
    EXPECT_EQ(Seen(), seen);
}

TEST_P(TweenTest, JumpsToItsEndWhenItHasNoDuration) {
    for (const float seconds : {0.f, -3.f, NAN}) {
        Reset();
        // A frame of no length makes the tween's first step zero, so the end value can only come
        // from the missing duration.
        Frame(0);
        const Running running = Begin(seconds);
        EXPECT_EQ(Seen(), Last());
        EXPECT_TRUE(running.Done());
        EXPECT_EQ(TimeContainer::GetCount("card"), 0);
    }
}

INSTANTIATE_TEST_SUITE_P(CC, TweenTest, testing::ValuesIn(kCases));

using Timer = TimeContainer;

struct TweensTest : AnimStage {
    Routine Chain() {
        co_await CC::Move(sprite, {4, 0}, 0.5f);
        co_await CC::Move(sprite, Vec3{}, {"card", 0.25f});
        ++calls;
    }
    Routine Row() {
        const GroupTimers timer("row");
        for (int i = 0; i < 6; ++i) {
            co_await Delay(timer(0.1f));
            co_await Delay(timer(0));
            ++calls;
        }
    }
};

// Even on a slow phone, steps that follow one another must not all happen at once.
TEST_F(TweensTest, LongFrameEndsOnlyOneOfSeveralWaits) {
    // A frame of 0.25 seconds would cover two waits of 0.1, yet the time left over is dropped, so
    // one round passes per frame. The wait of 0 costs no frame of its own.
    host->Start(Row());
    EXPECT_EQ(calls, 0);
    Frame();
    EXPECT_EQ(calls, 1);
    Frame();
    EXPECT_EQ(calls, 2);
    // Round three is waiting here, and the later rounds make their timers only after this call.
    // Those must come out finished as well, or the routine would stop at the next wait.
    Timer::Clear("row");
    Frame();
    EXPECT_EQ(calls, 6) << "clearing a group ends all its waits at once";
}

TEST_F(TweensTest, ARoutineWaitsForOneAfterTheOther) {
    host->Start(Chain());
    std::string seen = X(*this);
    for (int i = 0; i < 3; ++i) {
        Frame();
        seen += " " + X(*this);
    }
    // The first move shows 2 and 4 in its half second. The next frame ends it and already takes
    // the second move's first step, which covers its whole quarter second.
    EXPECT_EQ(seen, "2 4 0 0");
    EXPECT_EQ(calls, 1);
    EXPECT_EQ(TimeContainer::GetCount("AutoBinding"), 0);
}

TEST_F(TweensTest, MoveFollowsAMovingTarget) {
    other->SetLocalPosition({8, 0});
    CC::Move(sprite, other, 0.5f);
    // The start has already covered half the way to the old place. The target is read again in
    // each frame, even in the last one, when the sprite has already arrived.
    other->SetLocalPosition({100, 0});
    Frame();
    EXPECT_EQ(X(*this), "100");
    other->SetLocalPosition({50, 0});
    Frame();
    EXPECT_EQ(X(*this), "50");
}

TEST_F(TweensTest, PingPongFadeDoesNotEndItsOwnersTimer) {
    // The test keeps its own handle and the fade does not complete that timer, so it still counts
    // in its group after 1.5 seconds.
    const TimeContainer time{"card", 1.5f};
    CC::AlphaPingPongTween(sprite, 1.5f, time);
    std::string seen = Alpha(*this);
    for (int i = 0; i < 6; ++i) {
        Frame();
        seen += " " + Alpha(*this);
    }
    // Alpha starts from 0 and needs half a second for each way, so 1.5 seconds hold three ways:
    // up, down and up.
    EXPECT_EQ(seen, "0.5 1 0.5 0 0.5 1 1");
    EXPECT_EQ(TimeContainer::GetCount("card"), 1);
}

TEST_F(TweensTest, AMoveWithSpeedAlwaysArrives) {
    const auto play = [&](Vec3 end, Curve curve, float speed, int frames) {
        thing->SetLocalPosition({});
        calls = 0;
        const Running running = CC::MoveWithSpeed(sprite, end, {"card", 9}, curve, speed, [this] { ++calls; });
        for (int i = 0; i < frames; ++i) {
            EXPECT_FALSE(running.Done()) << i;
            Frame();
        }
        EXPECT_TRUE(running.Done());
        EXPECT_EQ(thing->LocalPosition(), end);
        EXPECT_EQ(TimeContainer::GetCount("card"), 0);
    };
    const Curve even{{{0, 1}, {1, 1}}};
    play({10, 0}, even, 4, 3);
    EXPECT_EQ(calls, 3);
    play({}, even, 4, 0);
    thing->SetLocalAngles({0, 0, 180});
    play({0, 10}, even, 4, 3);
    // Too slow to arrive by itself, this move is put on its end after 1000 frames. These are 250
    // seconds, so the timer's 9 seconds do not stop it.
    play({10, 0}, even, 0, 1000);
    play({10, 0}, Curve::Linear(), 1e-9f, 1000);

    thing->SetLocalPosition({});
    // A negative speed, or a curve that falls below zero, ends the move at once and leaves the
    // object in its place, unlike a speed of 0.
    EXPECT_TRUE(CC::MoveWithSpeed(sprite, {9, 0}, 1, even, -1).Done());
    EXPECT_TRUE(CC::MoveWithSpeed(sprite, {9, 0}, 1, {{{0, 1}, {1, -1}}}, 1).Done());
    EXPECT_EQ(X(*this), "0");
}

TEST_F(TweensTest, PulsesRunInRealTimeWhileTheirConditionHolds) {
    bool plays = false;
    CC::PingPongScale(sprite, 1, 3, 0.5f, [&] { return plays; });
    EXPECT_EQ(Size(*this), "1/1/1");
    plays = true;
    // Stops game time, so the pulses below can only advance by real time. The scale is shared by
    // the whole program and must be set back before the test ends.
    Clock::scale = 0;
    const Running pulse = CC::PingPongScale(sprite, 1, 3, 0.5f, [&] { return plays; });
    CC::PingPongColor(sprite, {0, 0, 0}, {1, 1, 1}, 1, [&] { return plays; });
    std::string seen = Size(*this);
    for (int i = 0; i < 4; ++i) {
        Frame();
        seen += " " + Size(*this);
    }
    Clock::scale = 1;
    EXPECT_EQ(seen, "1/1/1 2/2/2 3/3/3 2/2/2 1/1/1");
    EXPECT_EQ(Green(*this), "1");
    plays = false;
    Frame();
    EXPECT_TRUE(pulse.Done());
}

TEST_F(TweensTest, ALabelIsReadAsANumber) {
    // Commas and one leading sign are accepted. Other characters give 0, and so does a number too
    // large for 64 bits, such as the one with twenty digits.
    const std::map<std::string, int64_t> texts{{"-12,345,678,901", -12'345'678'901}, {"+7", 7}, {"", 0}, {"12G", 0},
                                               {"99,999,999,999,999,999,999", 0},    {"+-7", 0}};
    for (const auto& [text, number] : texts) {
        label->SetText(text);
        EXPECT_EQ(CC::LongParse(label), number) << text;
    }
}

struct TimerTest : testing::Test {
    // Groups outlive the test that filled them, so they are cleared here to keep the counts of the
    // next test right.
    ~TimerTest() override { Timer::AllClear(); }
};

TEST_F(TimerTest, ClearedTimerGroupCannotRestartButOthersCan) {
    Timer deal{"deal", 2}, other{"other", 2};
    other->t = 1.5f;
    other.Reset();
    EXPECT_EQ(other->t, 0);
    Timer::Clear("deal");
    Timer::Clear("never used");
    deal.Reset();
    EXPECT_TRUE(deal.Done());
    EXPECT_FALSE(other.Done());
    EXPECT_EQ(Timer::GetCount("deal"), 1);
    Timer::AllClear();
    EXPECT_TRUE(other->m_cancel);
    EXPECT_EQ(Timer::GetCount("never used"), 0);
}

TEST_F(TimerTest, TimerIsReusedOnlyWhenNoHandleIsLeft) {
    Timer first{"deal", 2}, copy = first;
    const auto* body = &*first;
    first.Cancel();
    first.Complete();
    copy.Complete();
    EXPECT_EQ(Timer::GetCount("deal"), 0);
    EXPECT_TRUE(Timer::st_allList.contains("deal"));
    const Timer stranger = 0.5, another = 0.5;
    EXPECT_EQ(Timer::GetCount("AutoBinding"), 2);
    // Two handles still refer to the first body, though it is complete, so new timers must get
    // other ones.
    EXPECT_NE(&*stranger, body);
    first = {};
    EXPECT_TRUE(copy.Done());
    copy = {};
    const Timer next = Timer::Get("next", 3);
    // The last handle went with copy, so the body is used again; its old time and cancel mark must
    // not come with it.
    EXPECT_EQ(&*next, body);
    EXPECT_EQ(next->t, 0);
    EXPECT_EQ(next->time, 3);
    EXPECT_FALSE(next->m_cancel);
}

TEST_F(TimerTest, ADroppedHandleLeavesItsGroup) {
    {
        std::vector<Timer> list(3, Timer{"deal", 2});
        list.emplace_back("deal", 1);
        // Counts timers and not handles: three copies share one timer, and the entry added last is
        // the second.
        EXPECT_EQ(Timer::GetCount("deal"), 2);
    }
    EXPECT_EQ(Timer::GetCount("deal"), 0);
    Timer::Clear("deal");
}

TEST_F(TimerTest, RestartedTimerRejoinsItsGroup) {
    Timer turn{"turn", 1};
    turn.Complete();
    turn.Reset();
    EXPECT_EQ(Timer::GetCount("turn"), 1);
    turn.Setup("back", 1);
    // Checks both groups in one number: 1 means none in "turn" and one in "back".
    EXPECT_EQ(Timer::GetCount("turn") * 10 + Timer::GetCount("back"), 1);
}

TEST_F(TimerTest, EmptyTimerCountsAsFinished) {
    Timer none;
    EXPECT_TRUE(none.Done());
    none.Complete();
    // An empty handle has no body: asking and completing are allowed, but reaching into it throws.
    EXPECT_THROW(none->t = 0, GoneError);
}

}  // namespace
