/*
 * Runs a card's moves, turns and tints as routines over time. Whatever decides the card's place
 * starts through Travel, which stops the previous move; flips, fades and tints start beside it and
 * may overlap with it. Timers made by Timer bear the card's name, so EndRoutines can clear them in
 * one go. Moves along a course set the exact end place at a share of 1 and don't rely on the
 * mixing there.
 */
#include "games/zivized/cards/card.h"
#include "games/zivized/table_sounds.h"
#include "ui/anim/cc.h"
#include "ui/anim/over.h"

namespace {

constexpr float kFlipTime = 0.2f, kTableScale = 0.8f;

// Makes a turn take the short way to upright: 350 becomes -10.
float Half(float degrees) { return degrees > 180 ? degrees - 360 : degrees; }
float Radians(float degrees) { return degrees * 3.14159265f / 180; }

}  // namespace

// Zero is straight above the centre and 90 is to its right, hence the sine for x.
Vec3 Card_01::OnCircle(Vec3 center, float degrees, float radius) {
    return {center.x + radius * std::sin(Radians(degrees)), center.y + radius * std::cos(Radians(degrees))};
}

Color Card_01::ColorOf(PENALTY_COLOR_01 color) {
    constexpr Color colors[] = {{0.98f, 0.47f, 0.47f}, {0.7f, 0.7f, 0.7f}, {0.82f, 0.97f, 1}, {1, 0.74f, 0.47f}, {}};
    return colors[static_cast<size_t>(color)];
}

Running Card_01::Travel(Routine routine) {
    moving_.Stop();
    return moving_ = Start(std::move(routine));
}

void Card_01::EndRoutines() {
    // Stopped first, since a move ended by the clearing alone would still write its end place a
    // frame later, over whatever the caller sets now.
    moving_.Stop();
    TimeContainer::Clear(object->name);
}

Card_01::Course Card_01::CourseTo(Vec3 to, float toAngle, float scale) const {
    return {object->LocalPosition(),          to,
            Half(object->LocalAngles().z),    toAngle,
            static_cast<int>(scale * kWidth), static_cast<int>(scale * kHeight)};
}

// The size closes in on its end faster than the place does.
void Card_01::Follow(const Course& course, float share, float sizeShare) {
    // Counts from the present size, not the first: going from 142 to 114 with steps at shares 0.5
    // and 0.75, the width is 128 and then 118, where an even change would give 121.
    const auto nearer = [=](int now, int end) {
        return sizeShare < 1 ? now + static_cast<int>(static_cast<float>(end - now) * sizeShare) : end;
    };
    object->SetLocalPosition(share < 1 ? Mix(course.from, course.to, share) : course.to);
    SetAngle(share < 1 ? Mix(course.angle, course.toAngle, share) : course.toAngle);
    spr->SetSize(nearer(spr->Width(), course.width), nearer(spr->Height(), course.height));
}

Running Card_01::MoveTo(Vec3 vEndPos, float fTime, CARD_STATE_01 endState) {
    vTarget = vEndPos;
    fTargetAngle = 0;
    EndRoutines();
    cardState = CARD_STATE_01::MOVE;
    return Travel(MoveToRoutine(vEndPos, fTime, endState));
}

Routine Card_01::MoveToRoutine(Vec3 to, float time, CARD_STATE_01 endState) {
    const Vec3 from = object->LocalPosition();
    const TimeContainer t = Timer(time);
    co_await Over(t, time, [&](float share) { object->SetLocalPosition(share < 1 ? Mix(from, to, share) : to); });
    cardState = endState;
}

Running Card_01::move_divide(float fTime, float fDelay, bool bCardOpen) {
    // A number below 13 would keep CardOpen from turning the card.
    if (bCardOpen) objIdx = kFree;
    return Travel(DivideRoutine(fTime, fDelay, bCardOpen));
}

Routine Card_01::DivideRoutine(float time, float delay, bool open) {
    // Made before the first wait, so that one clear ends the wait, the move and the turn together.
    const TimeContainer wait = Timer(delay), t = Timer(time), flip = Timer(kFlipTime);
    co_await Delay(wait, delay);
    Announce(SOUNDIDX_01::GS_CARDMOVE);
    // A parked card sets out from its parent's origin instead of from far off the table.
    if (object->LocalPosition() == kParked) object->SetLocalPosition({});
    SetDepth(_nLayer + 30);
    const Course course = CourseTo(vTarget, fTargetAngle, fTargetScale);
    co_await Over(t, time, [&](float share) { Follow(course, share, share); });
    if (open)
        if (const Running turning = CardOpen(flip)) co_await turning;
}

Running Card_01::Move(Vec3 endPos, TimeContainer t) { return Travel(MoveRoutine(endPos, std::move(t))); }

Routine Card_01::MoveRoutine(Vec3 to, TimeContainer t) {
    // Mixes from the present place, so the card rushes ahead and then slows: from 0 to 100, shares
    // of 0.5 and 0.75 give 50 and then 87.5.
    co_await Over(t, t->time, [&](float share) {
        object->SetLocalPosition(share < 1 ? Mix(object->LocalPosition(), to, share) : to);
    });
}

Running Card_01::moveScale(Vec3 endPos, float rotateAngle, float targetScale, float time) {
    return Travel(Glide(endPos, rotateAngle, targetScale, Timer(time)));
}

Routine Card_01::Glide(Vec3 to, float angle, float scale, TimeContainer t) {
    const Course course = CourseTo(to, angle, scale);
    co_await Over(t, t->time, [&](float share) { Follow(course, share, share); });
}

Running Card_01::GatherTarget(float time, Vec3 centerPos) { return Travel(GatherRoutine(centerPos, Timer(time))); }

Routine Card_01::GatherRoutine(Vec3 center, TimeContainer t) {
    constexpr float kEnd = 270;
    Announce(SOUNDIDX_01::GS_CARDMOVE);
    co_await Sweep(center, object->LocalAngles().z, kEnd, t);
    // The sweep ends at -270 degrees, which looks like 90; this turns the card half round.
    SetAngle(kEnd);
}

Running Card_01::SetPos(float endAngle, TimeContainer t, Vec3 centerPos, float startRotate) {
    return Travel(Sweep(centerPos, startRotate, endAngle, std::move(t)));
}

Routine Card_01::Sweep(Vec3 center, float from, float to, TimeContainer t) {
    co_await Over(t, t->time, [&](float share) {
        const float angle = Mix(from, to, share);
        object->SetLocalPosition(OnCircle(center, angle));
        // Places on the circle run clockwise and local angles the other way, so the sign is turned
        // to keep the top outwards.
        SetAngle(-angle);
    });
}

// All its times are taken at once, so that one clear brings the whole play to its end.
Routine Card_01::CardReg(Throw how) {
    if (!how.bPlay) {
        ChangeParent(false);
        GoHome();
        // Has to follow GoHome, which sizes by fTargetScale. On the table a card has 0.8 of its
        // full size: 113.6 by 156.8, rounded.
        spr->SetSize(114, 157);
        SetDepth(how.layer);
        CardSpriteOpen();
        co_return;
    }
    const TimeContainer wait = Timer(how.DelayTime), up = Timer(how.cardScale), down = Timer(how.cardDown),
                        flip = Timer(kFlipTime);
    const float reach = (how.bigScale + 1) * 100;
    co_await Delay(wait, how.DelayTime);

    ChangeParent(true);
    SetDepth(how.layer - 15);
    Object* shadow = sprShadow->object;
    shadow->SetActive(true);
    // Not awaited: the card turns while it rises. One of the own cards gets no turn here.
    CardOpen(flip);
    const Vec3 under = shadow->LocalPosition();
    const float shadowScale = shadow->LocalScale().x;
    Course course = CourseTo(how.checkPoint, 0, how.bigScale + 1.3f);
    co_await Over(up, how.cardScale, [&](float share) {
        if (share >= 0.5f) SetDepth(how.layer);
        Follow(course, share, share);
        shadow->SetLocalPosition(under + Vec3{reach, -reach} * share);
        const float scale = Mix(shadowScale, kTableScale, share);
        shadow->SetLocalScale({scale, scale, 1});
    });

    Announce(how.bigScale > 0.1f ? SOUNDIDX_01::GS_CARDMOVE_SP : SOUNDIDX_01::GS_CARDMOVE);
    course = CourseTo(how.vEndPos, how.fRotate, kTableScale);
    co_await Over(down, how.cardDown, [&](float share) {
        // The fall speeds up: at half the time an eighth of the way is done. The angle is set
        // again after Follow to turn evenly, so by then it is half done.
        const float fallen = share * share * share;
        Follow(course, fallen, fallen);
        SetAngle(Mix(course.angle, course.toAngle, share));
        shadow->SetLocalPosition(under + Vec3{reach, -reach} * (1 - fallen));
    });
    ChangeParent(false);
}

Routine Card_01::PushBack(Vec3 to, float time, float delay) {
    const Vec3 from = vTarget;
    // Changed before the wait, so that a refresh or a further push counts from the new place.
    vTarget = to;
    fTargetAngle = stackAngle;
    const TimeContainer wait = Timer(delay), t = Timer(time);
    co_await Delay(wait, delay);
    SetAngle(stackAngle);
    co_await Over(t, time, [&](float share) { object->SetLocalPosition(share < 1 ? Mix(from, to, share) : to); });
    Join(Home());
}

Running Card_01::CardOpen(TimeContainer t) {
    constexpr int kFirstOther = 13;
    if (objIdx < kFirstOther) return {};
    return Start(Flip(true, t ? std::move(t) : Timer(kFlipTime)));
}

Running Card_01::CardReverse(TimeContainer t) { return Start(Flip(false, t ? std::move(t) : Timer(kFlipTime))); }

Routine Card_01::Flip(bool open, TimeContainer t) {
    static const Curve easingInOut = Curve::Smooth();
    const auto narrow = [&](float width) { object->SetLocalScale({width, 1, 1}); };
    co_await Over(t, kFlipTime, [&](float share) { narrow(1 - easingInOut(share)); });
    // The card has no width at this point, so the change of sprite isn't seen.
    open ? CardSpriteOpen() : CardSpriteReverse();
    // Both halves share the timer, and it has run out by now.
    t.Reset();
    co_await Over(t, kFlipTime, [&](float share) { narrow(easingInOut(share)); });
}

Running Card_01::CardOpenDelay(float delay) { return Start(OpenLater(Timer(delay), delay)); }

Routine Card_01::OpenLater(TimeContainer wait, float delay) {
    const TimeContainer flip = Timer(kFlipTime);
    co_await Delay(wait, delay);
    co_await CardOpen(flip);
}

Running Card_01::AlphaOnOff(bool bOnOff, TimeContainer t) { return CC::AlphaTween(spr, !bOnOff, bOnOff, std::move(t)); }

Running Card_01::ShowTimes(Ref<Label> label, bool on, int num, TimeContainer t) {
    label->SetText("x" + std::to_string(num));
    return CC::AlphaTween(label, !on, on, std::move(t));
}

Running Card_01::ColorChange(PENALTY_COLOR_01 color, TimeContainer delay, TimeContainer t) {
    return Start(Tinge(ColorOf(color), std::move(delay), std::move(t)));
}

Routine Card_01::Tinge(Color color, TimeContainer delay, TimeContainer t) {
    co_await Delay(delay, delay->time);
    // Read after the delay, so the change starts from the tint the card has by then.
    const Color from = spr->Tint();
    co_await Over(t, t->time, [&](float share) { spr->SetColor(share < 1 ? Mix(from, color, share) : color); });
}
