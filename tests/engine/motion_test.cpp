/*
 * Checks tweens, clips, figures and particles by running the world in steps of a hundredth of a
 * second, without a window. Callbacks made by Tell append a word to told, so a comparison shows
 * which callbacks ran, in what order and how often. Most checks fall shortly before or after the
 * moment a motion ends, so the durations and the lengths passed to Run belong together. Fixtures
 * for clips and figures put their component on the same object that the tween tests move.
 */
#include <gtest/gtest.h>

#include "engine/motion/clip_player.h"
#include "engine/motion/figure.h"
#include "engine/motion/particles.h"
#include "engine/motion/tween.h"
#include "engine/scene/world.h"
#include "ui/anim/clips.h"

namespace {

using Told = std::vector<std::string>;

struct MotionTest : testing::Test {
    Told told;
    Object* thing = Object::Make("thing");

    ~MotionTest() override {
        // Callbacks held by tweens write to told through this fixture, so they are dropped here,
        // while told still exists.
        Tween::Clear();
        World::Clear();
    }
    static void Run(double seconds) {
        // Rounding keeps the count of steps exact: 0.29 * 100 is slightly below 29 as a double,
        // and cutting it off would lose a frame.
        for (int i = std::lround(seconds * 100); i > 0; --i) {
            World::Frame(0.01);
            World::EndFrame();
        }
    }
    std::function<void()> Tell(std::string word) {
        return [this, word] { told.push_back(word); };
    }
};

TEST_F(MotionTest, CurvesHoldTheirEndsAndPassTheirKeys) {
    // Smooth follows 3t² - 2t³, which at 0.25 is 0.1875 - 0.03125 = 0.15625.
    EXPECT_FLOAT_EQ(Curve::Smooth()(0.25f), 0.15625f);
    EXPECT_FLOAT_EQ(Curve::Linear()(0.3f), 0.3f);
    // Keys are pairs of time and value. Between keys the value runs straight, so 1.5 gives 3.5,
    // and outside them the nearest end holds, so 0 gives 2 and 9 gives 3.
    const Curve hill{{{1, 2}, {2, 5}, {4, 3}}};
    for (const auto& [time, value] : {std::pair{0.f, 2.f}, {1, 2}, {1.5f, 3.5f}, {2, 5}, {3, 4}, {4, 3}, {9, 3}})
        EXPECT_FLOAT_EQ(hill(time), value) << time;
}

TEST_F(MotionTest, TweenStartsFromTheStateLeftByEarlierBeginCalls) {
    // Both tweens wait 0.3 seconds and read their starting state when the wait is over. The first
    // one's Begin has turned the object by then, so the second starts from -180.
    Tween::Move(thing, {100, 0}, 0.2f).Delay(0.3f).Begin([&] { thing->SetLocalAngles({0, 0, -180}); });
    Tween::Rotate(thing, 6, 0.2f).With(Ease::kLinear).Delay(0.3f);
    Run(0.2);
    thing->SetLocalPosition({50, 0});
    EXPECT_EQ(thing->LocalAngles().z, 0);
    Run(0.2);
    // Halfway, after 0.1 of 0.2 seconds. -180 is the same angle as 180, and the shorter way from
    // there to 6 passes 93.
    EXPECT_NEAR(thing->LocalAngles().z, 93, 1e-3);
    // The move starts from 50, set during the delay, and not from 0. The default ease has covered
    // three quarters of the way at half the time.
    EXPECT_NEAR(thing->LocalPosition().x, 50 + 50 * 0.75f, 1e-3);
    Run(0.2);
    EXPECT_EQ(thing->LocalAngles().z, 6);
    EXPECT_EQ(thing->LocalPosition(), Vec3(100, 0));
}

TEST_F(MotionTest, TweensGoOnWhileHiddenAndEndSilentlyWithTheirObject) {
    Object* other = Object::Make("other");
    Tween hidden = Tween::Move(thing, {10, 0}, 0.1f).End(Tell("hidden"));
    // When its object is destroyed, a tween calls neither End nor Killed. Kill and Complete on the
    // handle left over must then do nothing.
    Tween gone = Tween::Move(other, {10, 0}, 0.1f).End(Tell("gone")).Killed(Tell("gone"));
    thing->SetActive(false);
    Run(0.05);
    other->Destroy();
    EXPECT_FALSE(gone.Playing());
    gone.Kill();
    gone.Complete();
    Run(0.1);
    EXPECT_EQ(told, Told{"hidden"});
    EXPECT_EQ(thing->LocalPosition().x, 10);
    // A move without an object doesn't count as finished either, so its End isn't called.
    Tween::Move(nullptr, {}, 1).End(Tell("none"));
    Run(0.1);
    EXPECT_EQ(told, Told{"hidden"});
}

TEST_F(MotionTest, KillStopsWhereItIsAndCompleteJumpsToTheEnd) {
    const auto move = [&](const char* word) {
        return Tween::MoveBy(thing, {10, 0}, 1)
            .With(Ease::kLinear)
            .End(Tell(std::string(word) + " end"))
            .Killed(Tell(word));
    };
    Tween killed = move("killed");
    // Adds to the callback set by move and doesn't replace it, as "killed" is still told. Killing
    // again from inside must not start a second round of callbacks.
    killed.Killed([&] { killed.Kill(); });
    Run(0.5);
    killed.Kill();
    killed.Kill();
    EXPECT_NEAR(thing->LocalPosition().x, 5, 1e-3);
    EXPECT_EQ(told, Told{"killed"});

    Tween itself = move("itself");
    // Kills the tween in its last step. The kill wins over the natural end, so "itself end" is not
    // told.
    itself.Step([&](float share) {
        if (share == 1) itself.Kill();
    });
    Run(1.1);
    EXPECT_EQ(told, (Told{"killed", "itself"}));
    told.pop_back();

    thing->SetLocalPosition({});
    Tween completed = move("completed").Delay(9).Begin(Tell("begin"));
    // Skips the delay of 9 seconds but leaves out no callback: Begin, End and Killed run in this
    // order. So Killed also follows a regular end.
    completed.Complete();
    completed.Complete();
    EXPECT_EQ(thing->LocalPosition().x, 10);
    EXPECT_EQ(told, (Told{"killed", "begin", "completed end", "completed"}));

    Tween endless = move("endless").Repeat(-1, true).Id("blink");
    Run(0.5);
    // An endless tween has no end to jump to, so this leaves it where it is and playing.
    endless.Complete();
    EXPECT_NEAR(thing->LocalPosition().x, 15, 1e-3);
    Run(1);
    EXPECT_NEAR(thing->LocalPosition().x, 15, 1e-3);
    Run(0.25);
    // It swings between 10 and 20 with one second each way. After 1.75 seconds it is on the way
    // back with a quarter left, which is 12.5.
    EXPECT_NEAR(thing->LocalPosition().x, 12.5, 1e-3);
    Tween::KillAll("blink");
    EXPECT_FALSE(endless.Playing());
    EXPECT_EQ(told.back(), "endless");
}

TEST_F(MotionTest, CompletingAnObjectEndsItsTransformTweensOnly) {
    auto* panel = thing->Add<Panel>();
    Tween fade = Tween::Fade(panel, 0, 1);
    Tween next;
    // Completing runs callbacks that themselves start a tween and complete the object again. The
    // tween made in the middle has to be finished too, so x ends at 9 and not at 5.
    Tween::Move(thing, {5, 0}, 1).End([&] { next = Tween::Move(thing, {9, 0}, 1); });
    Tween::Scale(thing, {2, 2, 1}, 1).End([&] { Tween::CompleteAll(thing); });
    Tween::CompleteAll(thing);
    EXPECT_EQ(thing->LocalScale().x, 2);
    EXPECT_EQ(thing->LocalPosition().x, 9);
    EXPECT_FALSE(next.Playing());
    // The fade belongs to the panel and not to the transform, so it goes on though the panel sits
    // on the same object.
    EXPECT_TRUE(fade.Playing());
    EXPECT_EQ(panel->Alpha(), 1);
}

TEST_F(MotionTest, CountingVisitsEachWholeNumberAndEndsExactly) {
    constexpr int64_t kMoney = 9'007'199'254'740'993;  // no double holds exactly this number
    std::vector<int64_t> frames, money;
    // 24 steps in 2.4 seconds make 0.1 seconds for a number, so 25 is due only at the very end and
    // 24 still stands at 2.39. Unlike a move, a count runs without an object.
    Tween::Count(nullptr, 1, 25, 2.4f, [&](int64_t n) { frames.push_back(n); }).With(Ease::kLinear);
    Tween::Count(thing, -5, kMoney, 0.1f, [&](int64_t n) { money.push_back(n); });
    Run(2.39);
    EXPECT_EQ(frames.back(), 24);
    Run(0.03);
    // 25 calls for 25 numbers: a frame in which the number stays the same makes no call.
    ASSERT_EQ(frames.size(), 25u);
    for (int i = 0; i < 25; ++i) EXPECT_EQ(frames[i], i + 1);
    EXPECT_TRUE(std::is_sorted(money.begin(), money.end()));
    EXPECT_EQ(money.back(), kMoney);
}

TEST_F(MotionTest, ZeroDurationSetsTheEndStateAtOnce) {
    for (const float seconds : {0.f, -1.f, NAN}) {
        thing->SetLocalPosition({});
        // Repeating endlessly with no length would never get anywhere, so such a tween sets its
        // end state and stops. Negative and NaN durations are treated like zero.
        Tween endless = Tween::Move(thing, {7, 0}, seconds).Repeat(-1);
        Run(0.01);
        EXPECT_EQ(thing->LocalPosition().x, 7);
        EXPECT_FALSE(endless.Playing());
    }
    // With a delay, a tween of no length serves as a timer: it ends when the delay is over and not
    // at once.
    Tween::Move(thing, {1, 0}, 0).Delay(0.2f).End(Tell("timer"));
    Run(0.19);
    EXPECT_TRUE(told.empty());
    Run(0.01);
    EXPECT_EQ(told, Told{"timer"});
}

TEST_F(MotionTest, TweenSequenceLosesNoTimeBetweenItsParts) {
    const auto tell = [&](const char* word) { return Tween::MoveBy(thing, {1, 0}, 0.095f).End(Tell(word)); };
    // The parts last 0.095 seconds, which is no whole number of frames. a runs twice and ends at
    // 0.19, b ends at 0.285, c waits from 0.19 to 0.29 and ends at 0.385, and d ends at 0.48 along
    // with the whole. Starting each part on a fresh frame would push d to 0.5, past the last
    // check.
    Tween story = tell("a").Repeat(2).Then(tell("b")).Beside(tell("c").Delay(0.1f)).Then(tell("d")).End(Tell("all"));
    Run(0.3);
    EXPECT_EQ(told, (Told{"a", "b"}));
    Run(0.1);
    EXPECT_EQ(told, (Told{"a", "b", "c"}));
    Run(0.09);
    EXPECT_EQ(told, (Told{"a", "b", "c", "d", "all"}));
    EXPECT_FALSE(story.Playing());

    told.clear();
    Tween stopped = tell("a").Then(tell("b")).Killed(Tell("killed"));
    Run(0.15);
    // a is over and b is under way, so only the callback of the whole sequence runs and b's End
    // never does.
    stopped.Kill();
    Run(0.2);
    EXPECT_EQ(told, (Told{"a", "killed"}));
    // Completing finishes a and then meets an endless part, whose End can't come.
    tell("a").Then(tell("b").Repeat(-1)).Complete();
    EXPECT_EQ(told.back(), "a");
}

TEST_F(MotionTest, AnErrorEndsOneTweenAndWaitersGoOn) {
    struct Host : Component {
        // Takes the tween by value, because the coroutine outlives the call and a reference to a
        // temporary would dangle.
        Routine Wait(Tween tween, std::function<void()> then) {
            co_await tween.Finished();
            then();
        }
    };
    Host* host = thing->Add<Host>();
    // Throws in its first step, so it ends long before its full second, and the routine waiting
    // for it goes on.
    Tween broken = Tween::Number(nullptr, 0, 1, 1, [](double) { throw GoneError(); });
    // An error in Begin doesn't stop the move itself, which still arrives at 3.
    Tween sound = Tween::Move(thing, {3, 0}, 0.05f).Begin([] { throw GoneError(); });
    Object* gone = Object::Make("gone");
    host->Start(host->Wait(broken, Tell("broken")));
    host->Start(host->Wait(Tween::Move(gone, {}, 9), Tell("gone")));
    gone->Destroy();
    Run(0.1);
    EXPECT_EQ(told, (Told{"gone", "broken"}));
    EXPECT_EQ(thing->LocalPosition().x, 3);
}

struct ClipTest : MotionTest {
    // The base class is built first, so thing exists when the player is added to it.
    ClipPlayer* player = thing->Add<ClipPlayer>();
    ClipTest() {
        DefineClips();
        for (const char* event : {"AfterAnimation", "OnStartPause", "OnFinish", "CardSpriteOpen", "AniEnd"})
            player->Bind(event, Tell(event));
    }
};

TEST_F(ClipTest, EveryClipEndsAndMakesItsCallOnce) {
    EXPECT_FALSE(player->IsPlaying());
    // Pairs a clip with the one event it has to call. A name that isn't known still ends and calls
    // AfterAnimation, so code that waits for it isn't stuck.
    for (const auto& [clip, event] : {std::pair{"EnablePopup", "AfterAnimation"},
                                      {"EnableScrollMessage", "OnStartPause"},
                                      {"Line1NormalEnableScrollMessage", "OnStartPause"},
                                      {"Line2NormalEnableScrollMessage", "OnStartPause"},
                                      {"DisEnableScrollMessage", "OnFinish"},
                                      {"Line1NormalDisEnableScrollMessage", "OnFinish"},
                                      {"Line2NormalDisEnableScrollMessage", "OnFinish"},
                                      {"CenterCardOpen", "CardSpriteOpen"},
                                      {"cardOpenPadOn", "CardSpriteOpen"},
                                      {"DiceAni3", "AniEnd"},
                                      {"of no such name", "AfterAnimation"},
                                      {"", "AfterAnimation"}}) {
        told.clear();
        player->Play(clip);
        EXPECT_TRUE(player->IsPlaying());
        Run(0.05);
        // Starts the clip over before its end. The run cut short must make no call, and the second
        // run goes on while the object is hidden.
        player->Play(clip);
        thing->SetActive(false);
        Run(1);
        thing->SetActive(true);
        EXPECT_EQ(told, Told{event}) << clip;
        EXPECT_FALSE(player->IsPlaying());
    }
}

TEST_F(ClipTest, AStoppedClipCallsNothingAndACallMayPlayTheNext) {
    player->Play("EnablePopup");
    Run(0.1);
    player->Stop();
    Run(0.2);
    EXPECT_TRUE(told.empty());
    // Binding replaces the earlier handler of that name, so "OnStartPause" is no longer told. The
    // new one starts a clip from inside the call that ends the first.
    player->Bind("OnStartPause", [&] { player->Play("DisEnableScrollMessage"); });
    player->Play("EnableScrollMessage");
    Run(0.8);
    EXPECT_EQ(told, Told{"OnFinish"});
}

TEST_F(ClipTest, ClipsMoveObjectsRelativeToTheirPlace) {
    auto* panel = thing->Add<Panel>();
    thing->SetLocalPosition({10, 20});
    thing->SetLocalScale({0.5f, 0.5f, 1});
    player->Play("DisEnableScrollMessage");
    Run(1);
    // The clip moves the object by 120 from where it stands and keeps x, so it goes from 20 to
    // 140.
    EXPECT_EQ(thing->LocalPosition(), Vec3(10, 140));
    EXPECT_EQ(panel->Alpha(), 0);
    thing->SetLocalPosition({30, 140});
    player->Play("EnableScrollMessage");
    Run(0.1);
    // Cuts into the scroll clip, which then starts anew. The object still has to end at 20,
    // exactly 120 below its place, so the cut leaves no offset behind.
    player->Play("EnablePopup");
    Run(0.05);
    player->Play("EnableScrollMessage");
    Run(1);
    EXPECT_EQ(thing->LocalPosition(), Vec3(30, 20));
    EXPECT_EQ(panel->Alpha(), 1);
    player->Play("EnablePopup");
    Run(1);
    // The popup clip scales relative to the object's own size, so it returns to 0.5 and not to 1.
    EXPECT_EQ(thing->LocalScale(), Vec3(0.5f, 0.5f, 1));
}

struct FigureTest : MotionTest {
    struct Shown : Figure {
        // Draws the figure into an empty mesh and counts the quads, which shows whether a picture
        // appears without a screen.
        size_t Pictures() {
            Mesh mesh;
            Draw(mesh);
            return mesh.Quads();
        }
        Routine Wait(int entry, std::function<void()> then) {
            co_await Ended(entry);
            then();
        }
        // Waits for another figure's animation. The routine runs on the host, so it can go on
        // after that figure is destroyed.
        Routine Wait(Ref<Shown> other, int entry, std::function<void()> then) {
            co_await other->Ended(entry);
            then();
        }
    };
    Shown* figure = thing->Add<Shown>();
};

TEST_F(FigureTest, WithoutArtAnAnimationKeepsItsNameAndEnds) {
    figure->SetData("NOBODY");
    figure->Start(figure->Wait(figure->SetAnimation(0, "2card_up", false), Tell("up")));
    // Without data an animation lasts half a second, so code that waits for its end goes on at
    // about the usual pace.
    EXPECT_EQ(figure->Length(), 0.5f);
    Run(0.45);
    EXPECT_TRUE(told.empty());
    Run(0.1);
    EXPECT_EQ(told, Told{"up"});
    EXPECT_EQ(figure->Animation(), "2card_up");
    EXPECT_EQ(figure->Animation(1), "");
    EXPECT_EQ(figure->Pictures(), 0u);
}

TEST_F(FigureTest, WaitsEndHoweverTheAnimationGoes) {
    auto* host = Object::Make("host")->Add<Shown>();
    const auto wait = [&](int entry, const char* word) { host->Start(host->Wait(figure, entry, Tell(word))); };
    // A looped animation has no end of its own, so its wait ends when another takes over the
    // track.
    wait(figure->SetAnimation(0, "a", true), "replaced");
    wait(figure->SetAnimation(0, "b", false), "followed");
    wait(figure->AddAnimation(0, "c", true), "looped");
    wait(figure->SetAnimation(1, "d", false), "cleared");
    figure->ClearTrack(1);
    wait(figure->SetAnimation(2, "e", false), "gone");
    // At half speed the default half second takes a full one, so b and e end during the second run
    // below, after 1.02 seconds in all.
    figure->SetSpeed(0.5f);
    Run(0.02);
    EXPECT_EQ(told, (Told{"replaced", "cleared"}));
    thing->SetActive(false);
    Run(1);
    EXPECT_EQ(figure->Animation(), "c");
    EXPECT_EQ(told, (Told{"replaced", "cleared", "followed", "gone"}));
    wait(figure->SetAnimation(2, "f", false), "destroyed");
    thing->Destroy();
    Run(0.02);
    // c loops, so its wait lasts until the figure is destroyed, and f is cut off by the same step.
    // Both waiters go on.
    EXPECT_EQ(told, (Told{"replaced", "cleared", "followed", "gone", "looped", "destroyed"}));
}

TEST_F(FigureTest, TheHighestTrackWithArtShowsItsFrames) {
    Texture page(64, 64, [] { return nullptr; });
    Atlas* atlas = Resources::FindAtlas("Actors");
    for (const char* name : {"A0", "A1", "SAD"}) atlas->sprites[name] = {&page, 0, 0, 32, 32};
    Figure::Define(R"({"ACTOR": {"atlas": "Actors", "animations": {
        "idle": {"frames": ["A0", "A1"], "seconds": 1}, "empty": {"frames": [], "seconds": 1}}},
        "ACTOR_sad": {"atlas": "Actors", "animations": {"idle": {"frames": ["SAD"], "seconds": 2}}}})");
    // Broken data must neither throw nor harm what was defined before.
    Figure::Define("{ broken");
    figure->SetData("ACTOR");
    EXPECT_EQ(figure->Pictures(), 0u);
    figure->SetAnimation(0, "idle", true);
    // Track 1 is higher but has no frames, so the picture and the length come from track 0.
    figure->SetAnimation(1, "empty", true);
    Run(3.3);
    EXPECT_EQ(figure->Pictures(), 1u);
    EXPECT_EQ(figure->Length(), 1);
    figure->SetSkin("sad");
    // The skin's name is joined to the data's name, so "ACTOR_sad" is used, whose idle lasts 2
    // seconds.
    EXPECT_EQ(figure->Length(), 2);
    figure->ClearTracks();
    EXPECT_EQ(figure->Pictures(), 0u);
}

TEST_F(MotionTest, ParticlesBurstOnceOrFlowUntilStopped) {
    auto* burst = thing->Add<Particles>();
    auto* fountain = thing->Add<Particles>();
    EXPECT_FALSE(burst->IsPlaying());
    fountain->loop = true;
    burst->Play();
    fountain->Play();
    Run(1.1);
    EXPECT_FALSE(burst->IsPlaying());
    Run(2);
    EXPECT_TRUE(fountain->IsPlaying());
    fountain->Stop();
    // Stop takes effect at once, without a frame in between.
    EXPECT_FALSE(fountain->IsPlaying());
}

}  // namespace
