/*
 * Puts small widgets on the objects that AnimStage supplies, advances them by a chosen number of
 * frames and compares what can then be seen. Most tests add a component, let a frame pass so that
 * it can start, change one input and read the label, sprite or figure it acts on. Moving things
 * are checked in the middle of their way as well as at the end, so the frame counts belong to the
 * expectations.
 */
#include "ui/widgets/small_widgets.h"

#include "anim_stage.h"
#include "engine/device/device.h"
#include "ui/anim/action_emoticon.h"
#include "ui/anim/id_tables.h"
#include "ui/anim/skeleton_util.h"
#include "ui/widgets/dev_tools.h"

namespace {

class SmallWidgetsTest : public AnimStage {
protected:
    // Returns the visible figures, each with its animation and its horizontal position.
    static std::string Flying() {
        // Inactive figures are left out, so an empty string means that nothing is flying, even
        // while finished copies still exist.
        std::string all;
        for (const Object* root : World::Roots())
            if (const auto* figure = root->Get<Figure>(); figure && root->Active())
                all += figure->Data() + ":" + figure->Animation() + "@" + Short(root->Position().x) + " ";
        return all;
    }
};

TEST_F(SmallWidgetsTest, PresentFliesAndOpensAtItsTarget) {
    auto* presents = host->object->Add<AcEmoCol>();
    // Three answers are possible: seat 0 is the player's own, 1 to 3 are others, and any other
    // number is no seat at all.
    presents->ownSeat = [](int seat) { return seat >= 0 && seat < 4 ? std::optional(seat == 0) : std::nullopt; };
    const int buzzed = Device::vibrations;
    // The way from 0 to 4 takes one unit a frame, and the first step is already done when the call
    // returns: 1 now, 3 after two frames, and at 4 after two more it stops instead of going on to
    // 5.
    presents->PlayActionEmoticon({0, 0}, {4, 0}, 1, 0);
    EXPECT_EQ(Flying(), "ACTION_MOVE:animation2@1 ");
    Frames(2);
    EXPECT_EQ(Flying(), "ACTION_MOVE:animation2@3 ");
    EXPECT_EQ(Device::vibrations, buzzed);
    Frames(2);
    EXPECT_EQ(Flying(), "ACTION_MOVE:animation@4 ");
    EXPECT_EQ(Device::vibrations, buzzed + 1);
    Frames(3);
    EXPECT_EQ(Flying(), "ACTION_EMOTICON_14:animation@4 ");
    Frames(6);
    EXPECT_EQ(Flying(), "") << "the present disappears at the end";

    // Two bad indexes and two bad seats, one beyond each end; each of them must be ignored without
    // showing a figure.
    for (const auto& [idx, seat] : {std::pair(-1, 0), {12, 0}, {0, 4}, {0, -2}}) {
        presents->PlayActionEmoticon({}, {}, idx, seat);
        EXPECT_EQ(Flying(), "") << idx << " to seat " << seat;
    }
    // Sends more presents than the pool was made with.
    for (int i = 0; i < 11; ++i) presents->PlayActionEmoticon({}, {}, 0, i % 2 ? 1 : -1);
    EXPECT_TRUE(World::Find("SAItem 10")->Active());
    Frames(20);
    EXPECT_EQ(Flying(), "");
    EXPECT_EQ(Device::vibrations, buzzed + 1) << "only a present for the player makes the phone vibrate";
}

// The base class asks Make for its copies, so a pool for another type needs just this one
// override.
struct MarkPool : MonoPool<Sprite> {
    Sprite* Make(Object* parent) override { return Object::Make("mark", parent)->Add<Sprite>(); }
};

TEST_F(SmallWidgetsTest, APoolMakesMoreWhenItIsEmpty) {
    host->object->Add<MarkPool>();
    auto* pool = MonoPool<Sprite>::Instance();
    Sprite* last = nullptr;
    for (int i = 0; i < 3; ++i) {
        last = pool->Spawn();
        // A copy is handed out inactive, so whoever spawns it must switch it on.
        EXPECT_FALSE(last->object->Active());
        EXPECT_EQ(last->object->Parent(), host->object);
    }
    // The first three copies hang below the pool's object. The fourth is made on demand, has no
    // parent, and raises m_maxObject to 4.
    EXPECT_EQ(pool->Spawn()->object->Parent(), nullptr);
    EXPECT_EQ(pool->m_maxObject, 4);
    pool->Despawn(last);
    // Giving a copy back twice must store it once. Otherwise the two calls of Spawn below would
    // both return it, and two users would move the same sprite.
    pool->Despawn(last);
    EXPECT_EQ(pool->Spawn(), last);
    EXPECT_NE(pool->Spawn(), last) << "the pool must not hand out one copy twice";
}

TEST_F(SmallWidgetsTest, FirstOfSeveralValuesWithOneNameIsUsed) {
    const TimeItemObj times{{{"A", 1}, {"A", 2}, {"B", 3}, {"B", 4}}};
    EXPECT_EQ(times.GetValue("A"), 1);
    EXPECT_EQ(times.GetValue("B"), 3);
    // Later values of a name stay reachable under a made-up name, numbered across all names: the
    // second A is 1 and the second B is 2, so the A appended below becomes 3.
    EXPECT_EQ(times.GetValue("Dummy Data_1"), 2);
    auto more = times.List();
    more.push_back({"A", 5});
    EXPECT_EQ(TimeItemObj(more).GetValue("Dummy Data_3"), 5);
    try {
        // Names are compared with their case, so "a" is unknown although "A" exists.
        times.GetValue("a");
        FAIL();
    } catch (const std::out_of_range& error) {
        EXPECT_STREQ(error.what(), "해당하는 id가 없습니다. id : a");
    }
}

TEST_F(SmallWidgetsTest, ALineSweepsAroundTheSquare) {
    const cRoundSquare line;
    std::string seen;
    // A quarter of the round turns the line by 90 degrees, from 90 down to 0: at 0.0625 it has
    // turned 0.0625 * 360 = 22.5 and stands at 67.5. The width is greatest in the corner, at 45
    // degrees, and equal on both sides of it.
    for (const float passed : {0.f, 0.0625f, 0.125f, 0.1875f, 0.25f})
        seen += std::to_string(line.Width(passed)) + "/" + Short(line.Angle(passed)) + " ";
    EXPECT_EQ(seen, "132/90 146/67.5 174/45 146/22.5 132/0 ");
}

TEST_F(SmallWidgetsTest, OnlyOneTouchFilterExistsAndBlocksAllTaps) {
    auto* button = thing->Add<Collider>();
    // Switched off here so that the hit on the button further down proves that ForceColliderOn has
    // switched it on.
    button->SetEnabled(false);
    thing->Add<ForceColliderOn>();
    Frame();
    const auto filter = [] { return Object::Make("filter")->Add<TouchFilter>(); };
    Ref<TouchFilter> first = filter(), second = filter();
    // The second filter destroys itself as soon as it is added, which empties its Ref; the first
    // stays the instance.
    EXPECT_FALSE(second);
    EXPECT_EQ(TouchFilter::Instance(), first.get());
    EXPECT_EQ(Collider::Topmost({}), button);
    first->FilterOn(true);
    EXPECT_EQ(Collider::Topmost({}), first->TouchCollider.get());
    EXPECT_EQ(Collider::Nearest({}), first->TouchCollider.get());
    first->OffFilter();
    EXPECT_EQ(Collider::Topmost({}), button);
    World::AddScene("Next", [] {});
    // Loading a scene clears away ordinary objects, but the filter has to outlive the change.
    World::Load("Next");
    Frame();
    EXPECT_TRUE(first);
}

TEST_F(SmallWidgetsTest, AnIconTakesTheColourOfItsButtonsState) {
    auto* button = thing->Add<Button>();
    auto* icon = Object::Make("icon", thing)->Add<Sprite>();
    // Nothing connects the unit with the button, so it has to find the button among its parents.
    auto* unit = icon->object->Add<UIButtonChildUnit>();
    unit->onDisabled = {0.5f, 0.5f, 0.5f, 0.5f};
    Frame();
    button->SetUsable(false);
    Frame(0.05);
    EXPECT_GT(icon->Tint().r, 0.6f) << "the icon's colour must change gradually";
    // Another second in steps of 0.05, after which the colour must be exactly the target and not
    // just close to it.
    for (int i = 0; i < 20; ++i) Frame(0.05);
    EXPECT_EQ(icon->Tint(), unit->onDisabled);
}

TEST_F(SmallWidgetsTest, DeveloperToolsPlayCountsAndEffects) {
    auto* round = host->object->Add<dev::SusunTester>();
    round->RoundMoneyLabel = label;
    round->endnum = -1'200;
    round->Tester();
    Frames(6);
    round->ClearTime();
    Frame();
    EXPECT_EQ(label->Text(), "+12G");

    auto* keys = host->object->Add<dev::TestCode>();
    for (auto& figure : keys->sp_ScoreOvers) figure = Object::Make("score")->Add<Figure>();
    Frame();
    // The same key is pressed with the tool switched off and then on. It is released in each pass
    // so that the second press counts as a new one.
    for (const bool active : {false, true}) {
        keys->testKeyActive = active;
        Input::PressKey(Key::k4);
        Input::Dispatch();
        Frame();
        EXPECT_EQ(keys->sp_ScoreOvers[1]->Animation(), active ? "animation" : "");
        Input::ReleaseKey(Key::k4);
        Input::Dispatch();
    }
    EXPECT_EQ(keys->sp_ScoreOvers[0]->Animation(), "");

    thing->Add<dev::TestCC>()->Test(1, 1);
    const float before = sprite->Alpha();
    Frame();
    EXPECT_NE(sprite->Alpha(), before);
    const auto wait = host->Start(host->object->Add<dev::Tester>()->Wait(0.5f, "unheard"));
    // The wait of half a second must outlast one frame of the stage and end within three.
    Frame();
    EXPECT_FALSE(wait.Done());
    Frames(2);
    EXPECT_TRUE(wait.Done());

    auto* window = other->Add<dev::cSample>();
    // The panel is set before the first frame, after which the window has hidden itself.
    // EnableWindow shows it again and passes the 7 on as the panel's depth.
    window->m_panelMain = panel;
    Frame();
    EXPECT_FALSE(other->Active());
    window->EnableWindow(true, 7);
    EXPECT_TRUE(other->Active());
    EXPECT_EQ(panel->Depth(), 7);
}

TEST_F(SmallWidgetsTest, NumberedFramesPlayAndFade) {
    // The sprite names are the prefix and a number from 1 to 2, one for each kStep. The last
    // picture stays while it fades, and then the object is switched off.
    host->Start(dev::test::AniSprite(sprite, "FRAME_", kStep, 1, 2));
    std::string seen;
    for (int i = 0; i < 3; ++i) {
        Frame();
        seen += sprite->SpriteName() + " ";
    }
    EXPECT_EQ(seen, "FRAME_1 FRAME_2 FRAME_2 ");
    Frames(10);
    EXPECT_FALSE(thing->Active());
}

TEST_F(SmallWidgetsTest, RoutineWaitsUntilTheFigureAnimationEnds) {
    auto* figure = Object::Make("figure")->Add<Figure>();
    figure->SetData("ACTION_MOVE");
    const auto played = figure->Start(SkeletonUtil::PlayC(figure, "animation", 0));
    EXPECT_EQ(figure->Animation(), "animation");
    // Rounded down, so that the routine must still be running after this many frames: a length of
    // 10.5 steps gives 10. The three frames further down cover the rest.
    const int frames = static_cast<int>(figure->Length() / kStep);
    Frames(frames);
    EXPECT_FALSE(played.Done());
    Frames(3);
    EXPECT_TRUE(played.Done());
}

}  // namespace
