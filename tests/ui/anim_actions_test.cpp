/*
 * Steps actions on the stage's objects frame by frame and compares what they look like with
 * written-out values. Play joins the look before the first frame with the look after each one, so
 * n frames give n + 1 words. A default frame lasts 0.25 s, from which the expected numbers follow.
 * Some checks read the object straight after a call, to pin down what happens before the next
 * frame.
 */
#include "anim_stage.h"
#include "ui/anim/scene_actions.h"
#include "ui/anim/small_motions.h"

namespace {

using namespace look;

class ActionTest : public AnimStage {
protected:
    std::string Play(int frames, const Look& seen) {
        std::string all = seen(*this);
        while (frames-- > 0) {
            Frame();
            all += " " + seen(*this);
        }
        return all;
    }
};

TEST_F(ActionTest, ChainedActionsPlayOneAfterAnother) {
    auto* first = thing->Add<MoveLocalAction>();
    auto* second = thing->Add<AlphaAction>();
    first->start = {4, 0};
    first->end = {8, 0};
    first->time = second->time = 0.5f;
    first->wait = second->wait = 0.25f;
    second->start = 1;
    second->end = 0;
    // The second action's own wait begins when the first has ended. During the first wait x is
    // still 0, as start is not applied until the move runs; then 4 to 8 gives 6 and 8.
    second->prev = first;
    // Each action waits for one frame and then runs for two.
    EXPECT_EQ(Play(8, [](AnimStage& s) { return X(s) + "/" + Alpha(s); }),
              "0/0.9 0/0.9 6/0.9 8/0.9 8/0.9 8/0.5 8/0 8/0 8/0");
    EXPECT_TRUE(first->isEnd && second->isEnd);
}

TEST_F(ActionTest, ActionWithoutAutoStartWaitsForPlay) {
    auto* action = thing->Add<MoveAction>();
    action->isCallInStart = false;
    action->end = {8, 0};
    Frames(9);
    EXPECT_EQ(X(*this), "0");
    action->Play();
    Frames(2);
    EXPECT_EQ(X(*this), "8");
    EXPECT_TRUE(action->isEnd);
}

TEST_F(ActionTest, AnEntranceSlidesAndFadesIn) {
    auto* entrance = thing->Add<MoveTweener>();
    entrance->start = {64, 0};
    const Look seen = [](AnimStage& s) { return X(s) + "/" + Alpha(s); };
    for (int i = 0; i < 2; ++i) {
        entrance->Play();
        // Play makes the first step itself, so the first word is already a quarter of the way. The
        // curve is 3t² - 2t³: at 0.25 it gives 0.15625, and 64 * 0.84375 is 54. The second round
        // shows that it can be replayed.
        EXPECT_EQ(Play(4, seen), "54/0.25 32/0.5 10/0.75 0/1 0/1");
    }
    entrance->time = 0;
    entrance->Play();
    EXPECT_EQ(Play(0, seen), "0/1");
}

TEST_F(ActionTest, FlyingObjectIsHeldAtItsTargetForAWhile) {
    other->Add<BezierScript>();
    Frame();
    host->Start(BezierScript::BezierAni(thing, {0, 0}, {1, 1}, {2, 0}, 0.5f, true, End()));
    EXPECT_EQ(Play(3, [](AnimStage& s) { return X(s) + "/" + Y(s) + std::string(s.calls, '!'); }),
              "0/0 0/0 1/0.5 2/0!");
    for (int i = 0; i < 11; ++i) {
        // Pushes the object away before each frame; for 11 frames after the landing it is put back
        // on the target, and the twelfth leaves it alone.
        thing->SetLocalPosition({50, 0});
        Frame();
        EXPECT_EQ(X(*this), "2") << i;
    }
    thing->SetLocalPosition({50, 0});
    Frame();
    EXPECT_EQ(X(*this), "50");
    host->Start(BezierScript::BezierAni(thing, {0, 0}, {1, 1}, {7, 0}, 0, false));
    Frames(2);
    EXPECT_EQ(X(*this), "7");
}

TEST_F(ActionTest, ASpinnerTurnsAboutItsOwnAxes) {
    auto* spinner = thing->Add<Rotate>();
    const Look angles = [](AnimStage& s) {
        const Vec3 a = s.thing->LocalAngles();
        return fmt::format("{}/{}/{}", Short(a.x), Short(a.y), Short(a.z));
    };
    Frame(0.1);
    EXPECT_EQ(angles(*this), "0/10/0");
    spinner->SetLoop(false);
    Frame();
    EXPECT_EQ(angles(*this), "0/10/0");
    // An object lying on its back turns in the plane of the screen.
    thing->SetLocalAngles({90, 0, 0});
    spinner->speed = 360;
    // PlayRotate turns at once by speed times the 0.25 s frame, here 90 degrees. The length of the
    // axis, 9, does not count.
    spinner->PlayRotate({0, 9, 0});
    EXPECT_EQ(angles(*this), "0/90/90");
    spinner->speed = 120;
    thing->SetLocalAngles({0, 30, 0});
    spinner->PlayRotate({1, 0, 0});
    EXPECT_EQ(angles(*this), "30/30/0");
    spinner->PlayRotate({});
    spinner->SetRotate({0, 0, 5});
    spinner->SetLoop(true);
    thing->SetLocalAngles({0, 0, 350});
    Frame();
    EXPECT_EQ(thing->LocalAngles(), Vec3(0, 0, 20));
}

TEST_F(ActionTest, ATurnByAnglesGoesAllTheWayRound) {
    auto* turn = thing->Add<MyTweenRotation>();
    turn->from = {0, 0, 90};
    turn->to = {0, 0, 450};
    EXPECT_EQ(Z(*this), "0");
    turn->Play();
    // The angles run as numbers from 90 to 450, shown modulo 360. Interpolating orientations would
    // not move at all, since both ends are the same one.
    EXPECT_EQ(Play(4, Z), "0 180 270 0 90");
    turn->to = {100, 0, 0};
    turn->from = {0, 100, 0};
    // Halfway the vector has turned and kept its length of 100, so both parts are 100 * sin 45°
    // and not 50.
    turn->OnUpdate(0.5f);
    EXPECT_NEAR(thing->LocalAngles().x, 70.71f, 0.01f);
    EXPECT_NEAR(thing->LocalAngles().y, 70.71f, 0.01f);
}

TEST_F(ActionTest, SpriteFramesPlayOnTheSprite) {
    UISpriteExtender::PlayAnimation(sprite, "F_", 0.5f, 1, 2, 2);
    EXPECT_EQ(Play(8, look::Frame), "F_1 F_1 F_2 F_2 F_1 F_1 F_2 F_2 F_2");
    UISpriteExtender::PlayAnimation(sprite, "F_", 0.5f, 5, 6, 0);
    // The loop replaces the animation started just before it, so F_5 and F_6 do not show up.
    const auto flag = UISpriteExtender::PlayAnimationLoop(sprite, {"a", "b"}, 0.25f);
    EXPECT_EQ(Play(3, look::Frame), "a b a b");
    flag->stop = true;
    EXPECT_EQ(Play(2, look::Frame), "b b b");
    EXPECT_FALSE(UISpriteExtender::PlayAnimationLoop(sprite, {}, 0.25f)->stop);
    UISpriteExtender::SetSprtie(sprite, {"Common", "WALL"});
    EXPECT_EQ(sprite->AtlasName() + look::Frame(*this), "CommonWALL");
}

}  // namespace
