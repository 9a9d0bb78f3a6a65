/*
 * Moves, scales and turns objects over time. The ObjMove functions and their kin differ only in
 * what they give to Fly, and the ScaleChange overloads end in one that writes through Scaling. The
 * idling and RotateZRoop routines add a small change to the object's present state, so they
 * combine with other movements and end wherever the last step leaves them. The others compute each
 * value from fixed ends and overwrite what something else has set meanwhile.
 */
#include <algorithm>
#include <cmath>

#include "ui/anim/ruvo.h"
#include "ui/anim/steps.h"

namespace {

// Adds two even movements: one goes half of the way in the whole time, the other goes the other half in half the time.
float FastFirst(float share) { return (share + std::min(2 * share, 1.f)) / 2; }
float Evenly(float share) { return share; }

// A wait of this length ends in the next frame.
constexpr double kMoment = 0.0001;

// kPlaced sets the target once more after the loop, which also covers a time of 0, where no step
// is made. kAsItIs leaves the object where the last step put it.
enum class Finish { kPlaced, kAsItIs };

// `place` selects local or global coordinates, and `pace` turns the share of the time into the
// share of the way. The object is not set to `from` before the waits: it stays where it is until
// they are over.
Routine Fly(Thing go, void (Object::*place)(Vec3), float (*pace)(float), float time, Vec3 from, Vec3 to, Call end,
            Finish finish = Finish::kPlaced, float delay = 0) {
    co_await Seconds(kMoment);
    if (delay > 0) co_await Seconds(delay);
    for (Progress passed{time}; !passed.Done(); co_await EndOfFrame())
        ((*go).*place)(Mix(from, to, pace(passed.Step())));
    if (finish == Finish::kPlaced) ((*go).*place)(to);
    end();
}

void Turn(const Thing& img, float degrees) { img->SetLocalAngles(img->LocalAngles() + Vec3{0, 0, degrees}); }

// Sways down by about `limit` and up again. Step returns the change for this frame.
class Idle {
public:
    Idle(float effTime, float limit, bool roop, float speed)
        : time_(effTime), limit_(limit), speed_(speed), endless_(roop) {}
    bool Done() const { return !endless_ && passed_ >= time_; }
    float Step() {
        // With a speed of 10, a limit of 2.5 and frames of 0.1 seconds, three steps of -1 bring
        // `moved_` to 3; then the way turns and three steps of 1 follow. The change is taken
        // before the turn, so the step that passes the limit still goes the old way. The sway thus
        // lies below the start, not around it.
        const float step = speed_ * Clock::Step(), change = way_ * step;
        passed_ += Clock::Step();
        moved_ += step;
        if (moved_ >= limit_) {
            moved_ = 0;
            way_ = -way_;
        }
        return change;
    }

private:
    float time_, limit_, speed_, passed_ = 0, moved_ = 0, way_ = -1;
    bool endless_;
};

// Scales the chosen axes; the others keep the size that they had when this was made.
class Scaling {
public:
    // The size is read here, so a routine makes its Scaling after its waits. Write puts the old
    // size back on the axes that are not chosen, and so undoes changes made to them meanwhile.
    Scaling(Thing img, bool crescendo, float min, Vec3 max, std::array<bool, 3> axes)
        : img_(img), crescendo_(crescendo), min_(min), max_(max), old_(img->LocalScale()), axes_(axes) {}
    void Write(float share) const {
        const auto along = [&](bool chosen, float max, float old) {
            return chosen ? Ramp(min_, max, crescendo_, share) : old;
        };
        img_->SetLocalScale(
            {along(axes_[0], max_.x, old_.x), along(axes_[1], max_.y, old_.y), along(axes_[2], max_.z, old_.z)});
    }

private:
    Thing img_;
    bool crescendo_;
    float min_;
    Vec3 max_, old_;
    std::array<bool, 3> axes_;
};

}  // namespace

Routine RuvoCoroutines::ObjMove(Thing go, float time, Vec3 startPos, Vec3 EndPos, Call end) {
    // FastFirst is at 0.375 of the way after a quarter of the time, at 0.75 after half and at
    // 0.875 after three quarters.
    return Fly(go, &Object::SetLocalPosition, FastFirst, time, startPos, EndPos, std::move(end));
}

Routine RuvoCoroutines::ObjGlobalMove(Thing go, float time, Vec3 startPos, Vec3 EndPos, Call end) {
    return Fly(go, &Object::SetPosition, FastFirst, time, startPos, EndPos, std::move(end));
}

Routine RuvoCoroutines::ObjMoveDelay(Thing go, float time, Vec3 startPos, Vec3 EndPos, float DelayTime, Call end) {
    return Fly(go, &Object::SetLocalPosition, FastFirst, time, startPos, EndPos, std::move(end), Finish::kPlaced,
               DelayTime);
}

Routine RuvoCoroutines::ObjMoveNormal(Thing go, float time, Vec3 startPos, Vec3 EndPos, Call end) {
    return Fly(go, &Object::SetLocalPosition, Evenly, time, startPos, EndPos, std::move(end), Finish::kAsItIs);
}

Routine RuvoCoroutines::ObjGlobalMoveNormal(Thing go, float time, Vec3 startPos, Vec3 EndPos, Call end) {
    return Fly(go, &Object::SetPosition, Evenly, time, startPos, EndPos, std::move(end));
}

Routine RuvoCoroutines::AnchorsWidgetMove(Ref<Widget> widget, float time, Sides startPos, Sides EndPos, Call end) {
    co_await Seconds(kMoment);
    for (Progress passed{time}; !passed.Done(); co_await EndOfFrame()) {
        const float share = passed.Step();
        // The cast drops the fraction, so 7.5 becomes 7. Sides holds left, right, bottom, top, but
        // the setter gets left, bottom, right, top, hence the order 0, 2, 1, 3.
        const auto side = [&](int i) { return static_cast<int>(Mix(startPos[i], EndPos[i], share)); };
        widget->SetAnchorOffsets(side(0), side(2), side(1), side(3));
    }
    end();
}

Routine RuvoCoroutines::PingPongMove(Thing img, Vec3 startPos, Vec3 EndPos, float goTime, float backTime, bool roop,
                                     int cnt, Call end) {
    co_await EndOfFrame();
    for (Swing swing{goTime, backTime, true, roop, cnt}; !swing.Done(); co_await EndOfFrame())
        img->SetLocalPosition(Mix(startPos, EndPos, swing.Step()));
    img->SetLocalPosition(EndPos);
    end();
}

Routine RuvoCoroutines::DownMove(Thing img, float downHeight, float totalTime, bool init, float initTimer) {
    co_await EndOfFrame();
    // Read after the wait, so moves made earlier in this frame count. Each step is taken from this
    // point: with downHeight 100 and a share of 0.25 the object is 25 below it. A negative height
    // moves it up.
    const Vec3 start = img->LocalPosition();
    for (Progress passed{totalTime}; !passed.Done(); co_await EndOfFrame())
        img->SetLocalPosition(start - Vec3{0, downHeight * passed.Step()});
    if (!init) co_return;
    co_await Linger(initTimer);
    img->SetLocalPosition(start);
}

Routine RuvoCoroutines::DownMoveEndMethod(Thing img, float downHeight, float totalTime, Call end) {
    co_await EndOfFrame();
    const Vec3 start = img->LocalPosition();
    for (Progress passed{totalTime}; !passed.Done(); co_await EndOfFrame())
        img->SetLocalPosition(start - Vec3{0, downHeight * passed.Step()});
    end();
}

Routine RuvoCoroutines::RainDownMove(Thing img, float rainHeight, float totalTime, bool endOff, Call end) {
    co_await EndOfFrame();
    img->SetActive(true);
    const Vec3 start = img->LocalPosition();
    // `start` is the place where the fall ends. With rainHeight 200 and a share of 0.25 the object
    // is still 150 above it.
    for (Progress passed{totalTime}; !passed.Done(); co_await EndOfFrame())
        img->SetLocalPosition(start + Vec3{0, rainHeight * (1 - passed.Step())});
    if (endOff) img->SetActive(false);
    end();
}

Routine RuvoCoroutines::MoveIdling(Thing img, float effTime, Vec3 vDirection, float fDistance, bool roop, float speed) {
    co_await EndOfFrame();
    Vec3 turned = img->LocalPosition();
    float passed = 0;
    for (float way = 1; roop || passed < effTime; co_await EndOfFrame()) {
        passed += Clock::Step();
        const Vec3 at = img->LocalPosition() + Vec3{vDirection.x, vDirection.y} * (way * speed * Clock::Step());
        img->SetLocalPosition(at);
        // `continue` still waits for the frame end, since that is the loop's increment. From 0,
        // with steps of 4 and fDistance 10, the object turns at 12, which becomes the new point to
        // measure from, and turns again at 0.
        if ((at - turned).Length() <= fDistance) continue;
        turned = at;
        way = -way;
    }
}

Routine RuvoCoroutines::MoveYIdling(Thing img, float effTime, float idleAngle, bool roop, float speed) {
    co_await EndOfFrame();
    // Here idleAngle is a distance in y; Idle only deals in plain numbers.
    for (Idle idle{effTime, idleAngle, roop, speed}; !idle.Done(); co_await EndOfFrame())
        img->SetLocalPosition(img->LocalPosition() + Vec3{0, idle.Step()});
}

Routine RuvoCoroutines::ScaleChange(Thing img, bool crescendo, float minScale, float maxScale, float totalTime,
                                    Call end) {
    return ScaleChange(img, crescendo, minScale, maxScale, totalTime, true, true, false, std::move(end));
}

Routine RuvoCoroutines::ScaleChange(Thing img, bool crescendo, float minScale, float maxScale, float totalTime,
                                    bool bChangeX, bool bChangeY, bool bChangeZ, Call end) {
    return ScaleChange(img, crescendo, minScale, maxScale, maxScale, maxScale, totalTime, bChangeX, bChangeY, bChangeZ,
                       std::move(end));
}

Routine RuvoCoroutines::ScaleChange(Thing img, bool crescendo, float minScale, float maxScaleX, float maxScaleY,
                                    float maxScaleZ, float totalTime, bool bChangeX, bool bChangeY, bool bChangeZ,
                                    Call end) {
    co_await EndOfFrame();
    const Scaling scaling(img, crescendo, minScale, {maxScaleX, maxScaleY, maxScaleZ}, {bChangeX, bChangeY, bChangeZ});
    for (Progress passed{totalTime}; !passed.Done(); co_await EndOfFrame()) scaling.Write(passed.Step());
    // A share of 1 gives the max sizes with crescendo, otherwise minScale, even if the time was 0
    // and no step was made.
    scaling.Write(1);
    end();
}

Routine RuvoCoroutines::ScaleChange1(Thing img, bool crescendo, float minScale, float maxScale, int UserSerial,
                                     float totalTime, float WaitTime, Call end) {
    if (UserSerial == 0) maxScale = 1.5f;
    co_await Seconds(WaitTime);
    const Scaling scaling(img, crescendo, minScale, {maxScale, maxScale}, {true, true, false});
    for (Progress passed{totalTime}; !passed.Done(); co_await EndOfFrame()) scaling.Write(passed.Step());
    scaling.Write(1);
    // The call comes before the scale returns to 1, so a scale that it sets on this object at once
    // is overwritten.
    end();
    img->SetLocalScale({1, 1, 1});
}

Routine RuvoCoroutines::ScaleYChangePingPongLoop(Thing img, float minimumY, float onTime, float offTime, bool crescendo,
                                                 bool roop, int cnt) {
    co_await EndOfFrame();
    // Reads x and z afresh in each step, unlike Scaling, so something else may change them
    // meanwhile.
    for (Swing swing{onTime, offTime, crescendo, roop, cnt}; !swing.Done(); co_await EndOfFrame())
        img->SetLocalScale({img->LocalScale().x, Mix(minimumY, 1, swing.Step()), img->LocalScale().z});
}

Routine RuvoCoroutines::ScaleXYChangePingPongLoop(Thing img, float minimumXY, float maximumXY, float onTime,
                                                  float offTime, bool crescendo, bool roop, int cnt) {
    co_await EndOfFrame();
    for (Swing swing{onTime, offTime, crescendo, roop, cnt}; !swing.Done(); co_await EndOfFrame()) {
        const float scale = Mix(minimumXY, maximumXY, swing.Step());
        img->SetLocalScale({scale, scale, img->LocalScale().z});
    }
}

Routine RuvoCoroutines::RotateZAddRotate(Thing img, bool clockwise, float moveValue, float totalTime, Call end) {
    co_await EndOfFrame();
    const float start = img->LocalAngles().z, turn = clockwise ? -moveValue : moveValue;
    for (Progress passed{totalTime}; !passed.Done(); co_await EndOfFrame())
        img->SetLocalAngles({0, 0, start + turn * passed.Step()});
    end();
}

Routine RuvoCoroutines::RotateZChange(Thing img, bool clockwise, float startRotate, float endRotate, float totalTime,
                                      Call end) {
    // Only the size of the difference counts; `clockwise` alone gives the sign. From 0 to 450 the
    // turn is 90. From 0 to 360 it is a full 360, since the test lets exactly 360 through, but
    // from 0 to 720 it is 0.
    float turn = std::abs(endRotate - startRotate);
    if (turn > 360) turn = std::fmod(turn, 360.f);
    if (!clockwise) turn = -turn;
    co_await EndOfFrame();
    for (Progress passed{totalTime}; !passed.Done(); co_await EndOfFrame())
        img->SetLocalAngles({0, 0, startRotate + turn * passed.Step()});
    end();
}

Routine RuvoCoroutines::RotateZRoop(Thing img, float speed, bool clockwise) {
    // Nothing else ends this loop, so it tests `img` in each round and stops when the object is
    // gone.
    for (co_await EndOfFrame(); img; co_await EndOfFrame()) Turn(img, (clockwise ? -speed : speed) * Clock::Step());
}

Routine RuvoCoroutines::RotateZRoop(Thing img, float totalTime, float speed, bool clockwise, Call end) {
    co_await EndOfFrame();
    for (Progress passed{totalTime}; !passed.Done(); co_await EndOfFrame()) {
        passed.Step();
        // If the object is gone, the routine ends without the end call. The Progress only measures
        // the time; the angle comes from the speed and the frame time, so a speed of 90 for 2
        // seconds turns by about 180.
        if (!img) co_return;
        Turn(img, (clockwise ? -speed : speed) * Clock::Step());
    }
    end();
}

Routine RuvoCoroutines::RotateZIdling(Thing img, float effTime, float idleAngle, bool roop, float speed) {
    co_await EndOfFrame();
    // The angle falls first, as Idle starts with -1.
    for (Idle idle{effTime, idleAngle, roop, speed}; !idle.Done(); co_await EndOfFrame()) Turn(img, idle.Step());
}
