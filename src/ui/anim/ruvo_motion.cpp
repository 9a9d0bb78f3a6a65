#include <algorithm>
#include <cmath>

#include "ui/anim/ruvo.h"
#include "ui/anim/steps.h"

namespace {

// Half of the way goes evenly, the other half in half the time.
float FastFirst(float share) { return (share + std::min(2 * share, 1.f)) / 2; }
float Evenly(float share) { return share; }

struct Flight {
    Thing go;
    void (Object::*place)(Vec3);
    Vec3 from, to;
    float (*pace)(float);

    void At(float share) const { ((*go).*place)(share < 1 ? Mix(from, to, pace(share)) : to); }
};

// Begins with the next frame, where it makes two steps: in the routine phase, and when the frame ends.
constexpr double kMoment = 0.0001;

Routine Fly(Flight flight, float time, Call end, double delay = 0) {
    co_await Seconds(kMoment);
    if (delay > 0) co_await Seconds(delay);
    co_await Over(time, [=](float share) { flight.At(share); });
    flight.At(1);
    end();
}

Routine Sink(Thing img, float height, float time) {
    const Vec3 start = img->LocalPosition();
    co_await Over(time, [=](float share) { img->SetLocalPosition(start - Vec3{0, height * share}); });
}

void Turn(const Thing& img, float degrees) { img->SetLocalAngles(img->LocalAngles() + Vec3{0, 0, degrees}); }

// Down by `limit` and up again, told as changes; a leg ends with the step that reaches the limit.
Routine Sway(float effTime, float limit, bool roop, float speed, std::function<void(float)> change) {
    co_await EndOfFrame();
    float passed = 0, moved = 0;
    for (float way = -1; roop || passed < effTime; co_await EndOfFrame()) {
        passed += Clock::Step();
        const float step = speed * Clock::Step();
        change(way * step);
        moved += step;
        if (moved < limit) continue;
        moved = 0;
        way = -way;
    }
}

struct Axes {
    bool x, y, z;
};

// The other axes keep what they had at the beginning.
Routine Scale(Thing img, bool crescendo, float min, Vec3 max, float time, Axes axes) {
    const Vec3 start = img->LocalScale();
    const auto write = [=](float share) {
        const auto along = [=](bool chosen, float top, float old) {
            const float from = crescendo ? min : top, to = crescendo ? top : min;
            return !chosen ? old : share < 1 ? Mix(from, to, share) : to;
        };
        img->SetLocalScale(
            {along(axes.x, max.x, start.x), along(axes.y, max.y, start.y), along(axes.z, max.z, start.z)});
    };
    co_await Over(time, write);
    write(1);
}

constexpr Axes kFlat{true, true, false};

}  // namespace

Routine RuvoCoroutines::ObjMove(Thing go, float time, Vec3 startPos, Vec3 EndPos, Call end) {
    return Fly({go, &Object::SetLocalPosition, startPos, EndPos, FastFirst}, time, std::move(end));
}

Routine RuvoCoroutines::ObjGlobalMove(Thing go, float time, Vec3 startPos, Vec3 EndPos, Call end) {
    return Fly({go, &Object::SetPosition, startPos, EndPos, FastFirst}, time, std::move(end));
}

Routine RuvoCoroutines::ObjMoveDelay(Thing go, float time, Vec3 startPos, Vec3 EndPos, float DelayTime, Call end) {
    return Fly({go, &Object::SetLocalPosition, startPos, EndPos, FastFirst}, time, std::move(end), DelayTime);
}

Routine RuvoCoroutines::ObjGlobalMoveNormal(Thing go, float time, Vec3 startPos, Vec3 EndPos, Call end) {
    return Fly({go, &Object::SetPosition, startPos, EndPos, Evenly}, time, std::move(end));
}

// Without time it stays where it is.
Routine RuvoCoroutines::ObjMoveNormal(Thing go, float time, Vec3 startPos, Vec3 EndPos, Call end) {
    const Flight flight{go, &Object::SetLocalPosition, startPos, EndPos, Evenly};
    co_await Seconds(kMoment);
    co_await Over(time, [=](float share) { flight.At(share); });
    end();
}

Routine RuvoCoroutines::AnchorsWidgetMove(Ref<Widget> widget, float time, Sides startPos, Sides EndPos, Call end) {
    co_await Seconds(kMoment);
    co_await Over(time, [=](float share) {
        const auto side = [=](int i) { return static_cast<int>(Mix(startPos[i], EndPos[i], share)); };
        widget->SetAnchorOffsets(side(0), side(2), side(1), side(3));
    });
    end();
}

Routine RuvoCoroutines::PingPongMove(Thing img, Vec3 startPos, Vec3 EndPos, float goTime, float backTime, bool roop,
                                     int cnt, Call end) {
    co_await EndOfFrame();
    co_await Swing(goTime, backTime, true, roop, cnt,
                   [=](float level, bool) { img->SetLocalPosition(Mix(startPos, EndPos, level)); });
    img->SetLocalPosition(EndPos);
    end();
}

Routine RuvoCoroutines::DownMove(Thing img, float downHeight, float totalTime, bool init, float initTimer) {
    co_await EndOfFrame();
    const Vec3 start = img->LocalPosition();
    co_await Sink(img, downHeight, totalTime);
    if (!init) co_return;
    co_await Linger(initTimer);
    img->SetLocalPosition(start);
}

Routine RuvoCoroutines::DownMoveEndMethod(Thing img, float downHeight, float totalTime, Call end) {
    co_await EndOfFrame();
    co_await Sink(img, downHeight, totalTime);
    end();
}

Routine RuvoCoroutines::RainDownMove(Thing img, float rainHeight, float totalTime, bool endOff, Call end) {
    co_await EndOfFrame();
    img->SetActive(true);
    const Vec3 start = img->LocalPosition();
    co_await Over(totalTime, [=](float share) { img->SetLocalPosition(start + Vec3{0, rainHeight * (1 - share)}); });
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
        if ((at - turned).Length() <= fDistance) continue;
        turned = at;
        way = -way;
    }
}

Routine RuvoCoroutines::MoveYIdling(Thing img, float effTime, float idleAngle, bool roop, float speed) {
    return Sway(effTime, idleAngle, roop, speed, [=](float change) {
        img->SetLocalPosition(img->LocalPosition() + Vec3{0, change});
    });
}

Routine RuvoCoroutines::RotateZIdling(Thing img, float effTime, float idleAngle, bool roop, float speed) {
    return Sway(effTime, idleAngle, roop, speed, [=](float change) { Turn(img, change); });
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
    co_await Scale(img, crescendo, minScale, {maxScaleX, maxScaleY, maxScaleZ}, totalTime,
                   {bChangeX, bChangeY, bChangeZ});
    end();
}

Routine RuvoCoroutines::ScaleChange1(Thing img, bool crescendo, float minScale, float maxScale, int UserSerial,
                                     float totalTime, float WaitTime, Call end) {
    if (UserSerial == 0) maxScale = 1.5f;
    co_await Seconds(WaitTime);
    co_await Scale(img, crescendo, minScale, {maxScale, maxScale}, totalTime, kFlat);
    end();
    img->SetLocalScale({1, 1, 1});
}

Routine RuvoCoroutines::ScaleYChangePingPongLoop(Thing img, float minimumY, float onTime, float offTime, bool crescendo,
                                                 bool roop, int cnt) {
    co_await EndOfFrame();
    co_await Swing(onTime, offTime, crescendo, roop, cnt, [=](float level, bool) {
        img->SetLocalScale({img->LocalScale().x, Mix(minimumY, 1, level), img->LocalScale().z});
    });
}

Routine RuvoCoroutines::ScaleXYChangePingPongLoop(Thing img, float minimumXY, float maximumXY, float onTime,
                                                  float offTime, bool crescendo, bool roop, int cnt) {
    co_await EndOfFrame();
    co_await Swing(onTime, offTime, crescendo, roop, cnt, [=](float level, bool) {
        const float scale = Mix(minimumXY, maximumXY, level);
        img->SetLocalScale({scale, scale, img->LocalScale().z});
    });
}

Routine RuvoCoroutines::RotateZAddRotate(Thing img, bool clockwise, float moveValue, float totalTime, Call end) {
    co_await EndOfFrame();
    const float start = img->LocalAngles().z, turn = clockwise ? -moveValue : moveValue;
    co_await Over(totalTime, [=](float share) { img->SetLocalAngles({0, 0, start + turn * share}); });
    end();
}

Routine RuvoCoroutines::RotateZChange(Thing img, bool clockwise, float startRotate, float endRotate, float totalTime,
                                      Call end) {
    float turn = std::abs(endRotate - startRotate);
    if (turn > 360) turn = std::fmod(turn, 360.f);
    if (!clockwise) turn = -turn;
    return Timed(
        totalTime,
        [=](float share) {
            img->SetLocalAngles({0, 0, startRotate + turn * share});
        },
        std::move(end));
}

Routine RuvoCoroutines::RotateZRoop(Thing img, float speed, bool clockwise) {
    for (co_await EndOfFrame(); img; co_await EndOfFrame()) Turn(img, (clockwise ? -speed : speed) * Clock::Step());
}

Routine RuvoCoroutines::RotateZRoop(Thing img, float totalTime, float speed, bool clockwise, Call end) {
    co_await EndOfFrame();
    for (Progress passed{totalTime}; !passed.Done(); co_await EndOfFrame()) {
        passed.Step();
        if (!img) co_return;
        Turn(img, (clockwise ? -speed : speed) * Clock::Step());
    }
    end();
}
