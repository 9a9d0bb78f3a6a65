/*
 * Shows one snail with its place badge. During a race the track sets its position through Place,
 * while between races MoveOut and MoveIn move it by tween. Build makes the figure and the badge
 * first, since SetRank, SetSkin and SetAni use them.
 */
#include "games/mini/snail/snail.h"

#include "engine/base/random.h"

namespace {
constexpr float kAway = 565, kSize = 0.62f;
constexpr Vec2 kShell{-12, 4};
constexpr const char* kMoods[] = {"smile", "angry", "sad"};
}  // namespace

void Snail::Build() {
    RankBG = Image(kShell, "place_glow", {70, 70}, "Mini");
    Body = FigureAt({}, {150, 110},
                    "SNAIL_" + std::string(color_ == BetPosition::RED    ? "RED"
                                           : color_ == BetPosition::BLUE ? "BLUE"
                                                                         : "YELLOW"));
    Body->object->SetLocalScale({kSize, kSize, 1});
    RankNum = Image(kShell, "", {44, 44}, "Mini");
    SetRank(0);
    SetSkin("smile");
    SetAni("idle");
    Place(0);
}

void Snail::SetAni(const char* name) {
    // The track calls this in every frame of a race; without this check the animation would keep
    // starting over at a new speed.
    if (Body->Animation() == name) return;
    Body->SetAnimation(0, name, true);
    Body->SetSpeed(0.6f + 0.8f * static_cast<float>(Random(100)) / 100);  // so that the snails rarely keep step
}

void Snail::SetRank(int rank) {
    // The endless glow would otherwise go on changing the alpha that is set to 0 next.
    shining_.Kill();
    RankBG->SetAlpha(0);
    RankNum->SetSprite(rank > 0 ? "ranking_" + std::to_string(rank) : "");
    // Taking the badge away leaves face and animation as they are.
    if (rank == 0) return;
    SetAni("idle");
    SetSkin(rank == 1 ? "smile" : "loser");
    if (rank > 1) return;
    RankNum->object->SetLocalScale({1.9f, 1.9f, 1});
    Tween::Scale(RankNum->object, {1, 1, 1}, 0.2f);
    shining_ = Tween::Fade(RankBG.get(), 1, 0.3f).Repeat(-1, true);
}

void Snail::MoveOut() {
    SetRank(0);
    SetAni("move");
    moving_.Kill();
    moving_ = Tween::Move(object, {kAway, object->LocalPosition().y}, 1);
}

void Snail::MoveIn() {
    SetSkin(kMoods[Random(3)]);
    SetAni("move");
    moving_.Kill();
    object->SetLocalPosition({-kAway, object->LocalPosition().y});
    // Ends exactly where Place(0) puts the snail, so the next race begins without a jump; for red
    // that is -464 + 22 = -442.
    moving_ = Tween::Move(object, {kStart + addX_, object->LocalPosition().y}, 1).End([this] { SetAni("idle"); });
}
