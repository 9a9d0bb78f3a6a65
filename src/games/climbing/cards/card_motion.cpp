/*
 * Moves a single card with coroutines: deals, throws, pushes, sweeps on a circle and the way home.
 * Public methods hand a routine to Travel, which stops the movement held in moving_ and stores the
 * new one there. Straight flights that also turn and resize the card take a Course when they
 * start, and Follow applies it for each share of the time from 0 to 1. The home, made of vTarget,
 * fTargetAngle and fTargetScale, is shared by these methods, so a routine that reads it goes to
 * whatever was set last.
 */
#include "games/climbing/cards/card_motion.h"

#include "games/climbing/cards/climbing_positions.h"
#include "games/climbing/sounds.h"
#include "ui/anim/over.h"

namespace {

constexpr int kPushed = 31;
constexpr float kStackDistance = 156.8f, kTableScale = 0.8f;

// Brings an angle into the half turn around 0, so that mixing takes the short way: 350 becomes
// -10, and a turn to 0 then covers 10 degrees instead of 350.
float Half(float degrees) { return degrees > 180 ? degrees - 360 : degrees; }
float Radians(float degrees) { return degrees * 3.14159265f / 180; }

}  // namespace

void CardMotion::Init(CardFace face) {
    SetFace(face);
    Cover();
    cardState = CARD_STATE::STOP;
}

void CardMotion::set_Pos(float x, float y, float angle) {
    vTarget = {x, y};
    object->SetLocalPosition(vTarget);
    SetAngle(angle);
}

void CardMotion::set_Target(float x, float y, float targetAngle) {
    vTarget = {x, y};
    fTargetAngle = targetAngle;
}

void CardMotion::GoHome() {
    object->SetLocalPosition(vTarget);
    SetAngle(fTargetAngle);
    spr->SetSize(static_cast<int>(fTargetScale * kWidth), static_cast<int>(fTargetScale * kHeight));
}

void CardMotion::Park() {
    StopAll();
    spr->StopAll();  // stops its fades
    Join(Home());
    object->SetLocalPosition(kParked);
    object->SetLocalScale({1, 1, 1});
    SetAngle(0);
    spr->SetColor({});
    sprShadow->object->SetActive(false);
    sprShadow->object->SetLocalPosition({});
    cardState = CARD_STATE::STOP;
}

void CardMotion::Join(Object* parent) {
    // The first parent is remembered before the card ever leaves it. Later calls must not replace
    // it, or Home would return the layer for flying cards.
    if (!handTrans_) handTrans_ = object->Parent();
    if (object->Parent() != parent) object->SetParent(parent, false);
}

void CardMotion::ChangeParent(bool bChange) {
    Join(bChange ? ClimbingPositions::Instance->P_Card.get() : Home());
    sprShadow->object->SetActive(false);
}

// An angle of 90 with a radius of 100 lies 100 units to the right of the centre, and 270 lies 100
// units to the left.
Vec3 CardMotion::OnCircle(Vec3 center, float degrees, float radius) {
    return {center.x + radius * std::sin(Radians(degrees)), center.y + radius * std::cos(Radians(degrees))};
}

Running CardMotion::Travel(Routine routine) {
    moving_.Stop();
    return moving_ = Start(std::move(routine));
}

void CardMotion::EndRoutines() {
    moving_.Stop();
    TimeContainer::Clear(object->name);
}

CardMotion::Course CardMotion::CourseTo(Vec3 to, float toAngle, float scale) const {
    return {object->LocalPosition(),          to,
            Half(object->LocalAngles().z),    toAngle,
            static_cast<int>(scale * kWidth), static_cast<int>(scale * kHeight)};
}

// The size approaches its end faster than the place does.
void CardMotion::Follow(const Course& course, float share, float sizeShare) {
    // The size steps from its current value, not from the start. From 100 to 200, shares of 0.5
    // and then 0.75 give 150 and 187, while the place is only at three quarters. A share of 1 sets
    // the end itself, so no rounding remains.
    const auto nearer = [=](int now, int end) {
        return sizeShare < 1 ? now + static_cast<int>(static_cast<float>(end - now) * sizeShare) : end;
    };
    object->SetLocalPosition(share < 1 ? Mix(course.from, course.to, share) : course.to);
    SetAngle(share < 1 ? Mix(course.angle, course.toAngle, share) : course.toAngle);
    spr->SetSize(nearer(spr->Width(), course.width), nearer(spr->Height(), course.height));
}

Running CardMotion::MoveTo(Vec3 vEndPos, float fTime, CARD_STATE endState) {
    vTarget = vEndPos;
    fTargetAngle = 0;
    // This must come before Travel: moving_ would otherwise already hold the new movement, and it
    // would be stopped at once.
    EndRoutines();
    cardState = CARD_STATE::MOVE;
    return Travel(MoveToRoutine(vEndPos, fTime, endState));
}

Routine CardMotion::MoveToRoutine(Vec3 to, float time, CARD_STATE endState) {
    const Vec3 from = object->LocalPosition();
    const TimeContainer t = Timer(time);
    co_await Over(t, [&](float share) { object->SetLocalPosition(share < 1 ? Mix(from, to, share) : to); });
    // The card is in MOVE until here, and CardManager ignores taps on the hand while one of its
    // cards is in that state.
    cardState = endState;
}

Running CardMotion::move_divide(float fTime, float fDelay, bool bCardOpen) {
    if (bCardOpen) objIdx = kFree;
    return Travel(DivideRoutine(fTime, fDelay, bCardOpen));
}

Routine CardMotion::DivideRoutine(float time, float delay, bool open) {
    // The timers exist before the wait begins, so clearing them by the card's name also reaches
    // the flight and the flip that are still to come.
    const TimeContainer wait = Timer(delay), t = Timer(time), flip = Timer(kFlipTime);
    co_await Delay(wait);
    Announce(CardSound::GS_CARDMOVE);
    // A parked card starts from the origin instead of flying in from (2000, 2000). The course is
    // taken after this, because it records the starting place.
    if (object->LocalPosition() == kParked) object->SetLocalPosition({});
    SetDepth(_nLayer + 30);
    const Course course = CourseTo(vTarget, fTargetAngle, fTargetScale);
    co_await Over(t, [&](float share) { Follow(course, share, share); });
    if (open)
        if (const Running turning = CardOpen(flip)) co_await turning;
}

Running CardMotion::Move(Vec3 endPos, TimeContainer t) { return Travel(MoveRoutine(endPos, std::move(t))); }

// Each step mixes from the current place, so the card runs ahead of the time: from 0 to 100,
// shares of 0.5 and then 0.75 give 50 and 87.5.
Routine CardMotion::MoveRoutine(Vec3 to, TimeContainer t) {
    co_await Over(
        t, [&](float share) { object->SetLocalPosition(share < 1 ? Mix(object->LocalPosition(), to, share) : to); });
}

Running CardMotion::moveScale(Vec3 endPos, float rotateAngle, float targetScale, float time) {
    return Travel(Glide(endPos, rotateAngle, targetScale, Timer(time)));
}

Routine CardMotion::Glide(Vec3 to, float angle, float scale, TimeContainer t) {
    const Course course = CourseTo(to, angle, scale);
    co_await Over(t, [&](float share) { Follow(course, share, share); });
}

Running CardMotion::GatherTarget(float time, Vec3 centerPos) { return Travel(GatherRoutine(centerPos, Timer(time))); }

Routine CardMotion::GatherRoutine(Vec3 center, TimeContainer t) {
    constexpr float kEnd = 270;
    Announce(CardSound::GS_CARDMOVE);
    co_await Sweep(center, object->LocalAngles().z, kEnd, t);
    SetAngle(kEnd);
}

Running CardMotion::SetPos(float endAngle, TimeContainer t, Vec3 centerPos, float startRotate) {
    return Travel(Sweep(centerPos, startRotate, endAngle, std::move(t)));
}

Running CardMotion::ObjCircleMove(float time, Vec3 centerPos, float radius, float startAngle, float endAngle) {
    return Travel(Sweep(centerPos, startAngle, endAngle, Timer(time), radius));
}

// The angles are mixed as they are, without a short way: from 350 to 10 the card passes 180 at
// half time. Its own angle is the negative of the one on the circle, so its top points away from
// the centre.
Routine CardMotion::Sweep(Vec3 center, float from, float to, TimeContainer t, float radius) {
    co_await Over(t, [&](float share) {
        const float angle = Mix(from, to, share);
        object->SetLocalPosition(OnCircle(center, angle, radius));
        SetAngle(-angle);
    });
}

Running CardMotion::moveTargetRotate(float opentime) { return Travel(HomeRoutine(Timer(opentime))); }

Routine CardMotion::HomeRoutine(TimeContainer t) {
    co_await Glide(vTarget, fTargetAngle, fTargetScale, std::move(t));
    // The depth changes only after the glide, so the card keeps its old drawing order on the way.
    // DivideRoutine sets it before the flight.
    SetDepth(_nLayer + 30);
}

Running CardMotion::move_cardOpen(float fTime, bool open) {
    Announce(CardSound::GS_CARDMOVE);
    objIdx = kFree;
    return Travel(OpenAtHome(Timer(fTime), Timer(kFlipTime), open));
}

Routine CardMotion::OpenAtHome(TimeContainer t, TimeContainer flip, bool open) {
    co_await HomeRoutine(std::move(t));
    if (!open) co_return;
    if (const Running turning = CardOpen(flip)) co_await turning;
}

Running CardMotion::movePenalty(Vec3 startPos, Vec3 endPos, float time, float delay) {
    set_Target(endPos.x, endPos.y, 0);
    return Travel(PenaltyRoutine(startPos, endPos, Timer(delay), Timer(time)));
}

Routine CardMotion::PenaltyRoutine(Vec3 from, Vec3 to, TimeContainer wait, TimeContainer t) {
    constexpr float kDegreesPerSecond = 900, kEnd = 0.5f;
    co_await Delay(wait);
    co_await Over(t, [&](float share) {
        const float scale = Mix(1.f, kEnd, share);
        object->SetLocalPosition(share < 1 ? Mix(from, to, share) : to);
        // This shrinks the object and leaves the sprite's size alone; Park sets the scale and the
        // colour back.
        object->SetLocalScale({scale, scale, 1});
        SetAngle(kDegreesPerSecond * t->time * share);
        spr->SetAlpha(1 - share);
    });
}

Running CardMotion::MoveReg(Throw how) {
    EnableCollider(false);
    vTarget = how.vEndPos;
    fTargetAngle = how.fRotate;
    EndRoutines();
    cardState = CARD_STATE::REG;
    return Travel(CardReg(how));
}

// All timers are made at once, so that clearing them once brings the whole throw to its end.
Routine CardMotion::CardReg(Throw how) {
    if (!how.bPlay) {
        ChangeParent(false);
        GoHome();
        // GoHome has just sized the card by fTargetScale, so this size has to be set after it.
        spr->SetSize(114, 157);
        SetDepth(how.layer);
        CardSpriteOpen();
        co_return;
    }
    const TimeContainer wait = Timer(how.DelayTime), up = Timer(how.cardScale), down = Timer(how.cardDown),
                        flip = Timer(kFlipTime);
    // The shadow drifts this far to the right and down while the card rises: 100 units for a
    // bigScale of 0, and 150 for 0.5.
    const float reach = (how.bigScale + 1) * 100;
    co_await Delay(wait);

    ChangeParent(true);
    SetDepth(how.layer - 15);
    Object* shadow = sprShadow->object;
    shadow->SetActive(true);
    // Nobody waits for this turn, so the card opens while it rises.
    CardOpen(flip);
    const Vec3 under = shadow->LocalPosition();
    const float shadowScale = shadow->LocalScale().x;
    Course course = CourseTo(how.checkPoint, 0, how.bigScale + 1.3f);
    co_await Over(up, [&](float share) {
        // The card starts 15 below its final depth and takes its layer halfway up.
        if (share >= 0.5f) SetDepth(how.layer);
        Follow(course, share, share);
        shadow->SetLocalPosition(under + Vec3{reach, -reach} * share);
        const float scale = Mix(shadowScale, kTableScale, share);
        shadow->SetLocalScale({scale, scale, 1});
    });

    Announce(how.bigScale > 0.1f ? CardSound::GS_CARDMOVE_SP : CardSound::GS_CARDMOVE);
    // The second course starts from where the rise has ended, so it can't be computed before.
    course = CourseTo(how.vEndPos, how.fRotate, kTableScale);
    co_await Over(down, [&](float share) {
        // The fall starts slowly and speeds up: at half the time the card has covered only an
        // eighth of the way.
        const float fallen = share * share * share;
        Follow(course, fallen, fallen);
        // This replaces the angle that Follow has set, so the turn runs evenly and is half done at
        // half time.
        SetAngle(Mix(course.angle, course.toAngle, share));
        shadow->SetLocalPosition(under + Vec3{reach, -reach} * (1 - fallen));
    });
    ChangeParent(false);
}

Running CardMotion::moveStack(float time, float delay, int level, bool bPlay) {
    constexpr float kGray = 0.7f;
    if (level > 2) return {};
    Join(Home());
    SetDepth(spr->Depth() - kPushed);
    const float angle = object->LocalAngles().z;
    // An angle of 350 counts as -10 and gives -15, so each push spreads the cards further apart.
    stackAngle = 1.5f * (angle > 180 ? angle - 360 : angle);
    const Vec3 top = OnCircle({}, -stackAngle, kStackDistance);
    // The card moves towards its own top edge: 0.4 * 156.8 = 62.72 units at level 1, and 0.12 *
    // 156.8 = about 18.8 at level 2.
    const Vec3 to = vTarget + top * (level == 2 ? 0.4f * 0.3f : 0.4f);
    if (bPlay) {
        // The tint runs beside the movement. Through Travel, one of them would stop the other.
        Start(Tinge({kGray, kGray, kGray}, Timer(delay), Timer(time)));
        return Travel(PushBack(to, time, delay));
    }
    object->SetLocalPosition(to);
    spr->SetColor({kGray, kGray, kGray});
    SetAngle(stackAngle);
    return {};
}

Routine CardMotion::PushBack(Vec3 to, float time, float delay) {
    // The home moves before the wait, so the next push counts from the full distance even if this
    // one is stopped halfway.
    vTarget = to;
    fTargetAngle = stackAngle;
    const TimeContainer wait = Timer(delay), t = Timer(time);
    co_await Delay(wait);
    const Vec3 from = object->LocalPosition();  // the last push may have been stopped halfway
    SetAngle(stackAngle);
    co_await Over(t, [&](float share) { object->SetLocalPosition(share < 1 ? Mix(from, to, share) : to); });
    Join(Home());
}
