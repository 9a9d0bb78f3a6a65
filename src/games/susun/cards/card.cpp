/*
 * Shows one card and moves it. `Move` and `Deal` run as moving_, so a new one replaces the old,
 * while `Turn` runs beside them. `Place` ends a movement and puts the card at rest, and `Park`
 * builds on it to return the card to its undealt state. The collider passes its events on through
 * onTap, onLift, onDrag and onDrop, which the owner sets.
 */
#include "games/susun/cards/card.h"

#include "ui/widgets/card_sprite.h"

namespace {
constexpr Vec2 kSize{Places_05::kWidth, Places_05::kHeight};
constexpr int kOnTop = 200;
}  // namespace

void Card_05::Build() {
    spr = Group({})->Add<CardSprite>("Cards", kSize);
    sprCardOver = Image({}, "LINE_OVER", kSize * 1.08f, "Susun");
    // Resting cards reach depth 72 and raised ones 162, so the frame at 199 lies over them but
    // under a lifted card at 200.
    sprCardOver->SetDepth(kOnTop - 1);
    SetOver(false);
    area_ = object->Add<Collider>();
    area_->SetSize(Places_05::kWidth, Places_05::kHeight);
    // Looked up at the time of the event, so the callbacks can be set after `Build`; until then
    // `Park` keeps the touch off.
    area_->onClick = [this] { onTap(); };
    area_->onDragStart = [this] { onLift(); };
    area_->onDrag = [this](Vec2 moved) { onDrag(moved); };
    area_->onDragEnd = [this] { onDrop(); };
    Park();
}

void Card_05::Show(int card) {
    nCardValue = card;
    spr->SetSprite(std::to_string(card));
}

void Card_05::SetDepth(int depth) {
    spr->SetDepth(depth);
    area_->SetDepth(depth);
}

void Card_05::Lift(bool on) {
    // The end of a running move would lower the card again.
    if (on) moving_.Stop();
    SetDepth(on ? kOnTop : HomeDepth());
    spr->SetAlpha(on ? 0.7f : 1);
}

void Card_05::Place(Vec2 at, float scale) {
    moving_.Stop();
    object->SetLocalPosition(at);
    object->SetLocalScale({scale, scale, 1});
    object->SetAngleZ(0);
    Lift(false);
}

void Card_05::Park() {
    Place({2000, 2000}, 1);
    Show(kFaceDown);
    SetTintColor({});
    SetOver(false);
    EnableTouch(false);
}

Running Card_05::Move(Vec2 to, float scale, TimeContainer t) {
    moving_.Stop();
    return moving_ = Start(MoveRoutine(to, scale, std::move(t)));
}

Routine Card_05::MoveRoutine(Vec2 to, float scale, TimeContainer t) {
    const Vec3 from = object->LocalPosition();
    // The height gives the scale, because a turn narrows the width.
    const float before = object->LocalScale().y;
    co_await Over(t, [&](float share) {
        const float now = Mix(before, scale, share);
        object->SetLocalPosition(Mix(from, Vec3(to), share));
        object->SetLocalScale({now, now, 1});
    });
    Lift(false);
}

Running Card_05::Turn(int card, TimeContainer half, TimeContainer otherHalf) {
    return Start(TurnRoutine(card, std::move(half), std::move(otherHalf)));
}

// Turns the card over around its vertical axis.
Routine Card_05::TurnRoutine(int card, TimeContainer half, TimeContainer otherHalf) {
    const auto narrow = [this](float share) {
        const float scale = object->LocalScale().y;
        object->SetLocalScale({scale * share, scale, 1});
    };
    co_await Over(half, [&](float share) { narrow(1 - share); });
    // The face changes while the width is 0, so the change can't be seen.
    Show(card);
    co_await Over(otherHalf, [&](float share) { narrow(share); });
}

Running Card_05::Deal(Vec2 to, float scale, int card, GroupTimers timer) {
    moving_.Stop();
    return moving_ = Start(DealRoutine(to, scale, card, std::move(timer)));
}

Routine Card_05::DealRoutine(Vec2 to, float scale, int card, GroupTimers timer) {
    constexpr float kFlight = 0.3f, kHalfTurn = 0.2f;
    const Vec3 from = Places_05::kDeck;
    co_await Over(timer(kFlight), [&](float share) {
        const float now = Mix(0.35f, scale, share);
        object->SetLocalPosition(Mix(from, Vec3(to), share));
        object->SetLocalScale({now, now, 1});
        // From 180 to 360 degrees, so the card lands upright.
        object->SetAngleZ(180 + 180 * share);
    });
    if (card != kFaceDown) co_await TurnRoutine(card, timer(kHalfTurn), timer(kHalfTurn));
}
