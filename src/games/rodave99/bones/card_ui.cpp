/*
 * Draws one bone and moves it with coroutines. The object's transform says where the bone is now
 * and pose_ where it belongs, so a glide can start from the visible place and a drag can be
 * undone. A pending reveal waits in opens_ until the flight ends, the turn is half done or Stop()
 * cuts the movement short; SetSprtie() then clears it.
 */
#include "games/rodave99/bones/card_ui.h"

#include <cmath>
#include <utility>

#include "core/state/global_infos.h"

namespace {

constexpr Vec2 kAway{2000, 2000};

}  // namespace

const char* CardUI::Back() {
    const auto channel = cGlobalInfos::GetGameChannelInfo();
    if (!channel) return "Domino_30";
    return channel->nCHNO == 101 ? "Domino_28" : channel->nCHNO == 201 ? "Domino_29" : "Domino_30";
}

void CardUI::Build() {
    sprcard = object->Add<Sprite>();
    sprcard->SetAtlas("Rodave99");
    sprcard->SetSize(kWidth, kHeight);
    Clear();
}

void CardUI::SetSprtie() {
    opens_ = false;
    const int value = BoneNumber(bone);
    sprcard->SetSprite(value >= 0 && value < 28 ? "Domino_" + std::to_string(value) : Back());
}

void CardUI::ReSetSrptie() { sprcard->SetSprite(Back()); }

// Tells what is drawn, not what is known: a bone whose value is set but which has not been turned
// yet counts as closed.
bool CardUI::IsOpen() const { return sprcard->SpriteName() != Back(); }

void CardUI::Stand(const Pose& pose) {
    object->SetLocalPosition(pose.at);
    object->SetLocalScale({pose.scale, pose.scale, 1});
    object->SetAngleZ(pose.angle);
}

// Ends all movement. A bone that was about to open opens at once.
void CardUI::Stop() {
    moving_.Stop();
    turning_.Stop();
    if (opens_) SetSprtie();
}

void CardUI::Put(Pose pose) {
    Stop();
    pose_ = pose;
    Stand(pose);
}

void CardUI::Move(Pose to, float seconds) {
    // The scale is read from y because Turn() squeezes only x.
    const Pose from{object->LocalPosition(), object->LocalScale().y, object->AngleZ()};
    pose_ = to;
    moving_.Stop();
    moving_ = Start(Travel(from, to, seconds));
}

void CardUI::Deal(Vec2 from, Pose to, float seconds, bool opens) {
    Stop();
    opens_ = opens;
    pose_ = to;
    moving_ = Start(Travel({from, to.scale, 180}, to, seconds));
}

Routine CardUI::Travel(Pose from, Pose to, float seconds) {
    // Makes the bone turn the short way: an angle read back as 356 becomes -4. The 180 of Deal()
    // becomes -180, which gives half a turn.
    if (from.angle >= 180) from.angle -= 360;
    for (Progress passed{seconds}; !passed.Done(); co_await NextFrame()) {
        const float share = passed.Step();
        Stand({Mix(from.at, to.at, share), Mix(from.scale, to.scale, share), Mix(from.angle, to.angle, share)});
    }
    Stand(to);
    if (opens_) SetSprtie();
}

void CardUI::OpenCard() {
    turning_.Stop();
    opens_ = true;
    turning_ = Start(Turn());
}

Routine CardUI::Turn() {
    constexpr float kSeconds = 0.8f;
    for (Progress passed{kSeconds}; !passed.Done(); co_await NextFrame()) {
        const float share = passed.Step();
        // At a share of 0.5 the width is |1 - 2 * 0.5| = 0, so the sprite changes while the bone
        // is edge-on.
        if (share >= 0.5f && opens_) SetSprtie();
        object->SetLocalScale({pose_.scale * std::abs(1 - 2 * share), pose_.scale, 1});
    }
    if (opens_) SetSprtie();
    object->SetLocalScale({pose_.scale, pose_.scale, 1});
}

void CardUI::SetSprShade(bool dark) {
    constexpr Color kDark{0.5f, 0.5f, 0.5f};
    sprcard->SetTint(dark ? kDark : Color{});
}

void CardUI::Drag(float x) {
    constexpr float kThrough = 0.5f;
    dragged_ = true;
    moving_.Stop();
    SetAlpha(kThrough);
    object->SetLocalPosition(Vec2{x, pose_.at.y});
}

void CardUI::LetGo() {
    constexpr float kSeconds = 0.2f;
    // Without a drag nothing happens, so a bone that was cleared meanwhile isn't sent anywhere.
    // Drag() leaves pose_ alone, which is why it still names the way home.
    if (!std::exchange(dragged_, false)) return;
    SetAlpha(1);
    Move(pose_, kSeconds);
}

void CardUI::Leave() {
    moving_.Stop();
    turning_.Stop();
    moving_ = Start(FadeOut());
}

Routine CardUI::FadeOut() {
    constexpr float kSeconds = 0.3f, kDrift = 10;
    for (Progress passed{kSeconds}; !passed.Done(); co_await NextFrame()) {
        const float share = passed.Step();
        object->SetLocalPosition(pose_.at + Vec2{kDrift * share, 0});
        SetAlpha(1 - share);
    }
    // Only now does Use fall, so the bone can't be lent again while it is still fading.
    Clear();
}

void CardUI::Clear() {
    moving_.Stop();
    turning_.Stop();
    // opens_ must be false before Put() below, whose Stop() would otherwise carry out the pending
    // reveal.
    Use = opens_ = dragged_ = false;
    bone = {7, 0};
    ReSetSrptie();
    SetSprShade(false);
    SetAlpha(1);
    Put({kAway});
}
