/*
 * Moves, turns and animates objects in small ways: along a curve, about an axis, between two sets
 * of angles, or through a series of sprites. Effects over time are routines or tweens that write
 * to the object step by step, while Rotate adds a small turn each frame. Turns that involve x or y
 * go through a matrix, because such angles can't simply be added; FromAngles and ToAngles convert
 * between the two forms.
 */
#include "ui/anim/small_motions.h"

#include <algorithm>
#include <array>
#include <cmath>

#include "engine/motion/tween.h"

namespace {

constexpr double kDegrees = 3.14159265358979323846 / 180;

// An orientation as a matrix, whose columns are the directions of the three axes. Angles turn about z first, then x,
// then y.
using Axes = std::array<std::array<double, 3>, 3>;

Axes FromAngles(Vec3 degrees) {
    const double x = degrees.x * kDegrees, y = degrees.y * kDegrees, z = degrees.z * kDegrees;
    const double sx = std::sin(x), cx = std::cos(x), sy = std::sin(y), cy = std::cos(y), sz = std::sin(z),
                 cz = std::cos(z);
    return {{{cy * cz + sy * sx * sz, -cy * sz + sy * sx * cz, sy * cx},
             {cx * sz, cx * cz, -sx},
             {-sy * cz + cy * sx * sz, sy * sz + cy * sx * cz, cy * cx}}};
}

// Reads the angles back from the matrix, with x between -90 and 90. The orientation is kept but
// the numbers may differ: x = 100 comes back as x = 80 with y and z half a turn further. The clamp
// keeps rounding errors out of asin's undefined range.
Vec3 ToAngles(const Axes& m) {
    const double x = std::asin(std::clamp(-m[1][2], -1.0, 1.0));
    // If the object looks straight up or down, the other two angles turn about the same axis, so that y can hold both.
    const bool upright = std::abs(m[1][2]) > 0.9999999;
    // For x = 90 this yields y - z, and for x = -90 it yields y + z: the angles (90, 50, 20)
    // become (90, 30, 0).
    const double y = upright ? std::atan2(-m[2][0], m[0][0]) : std::atan2(m[0][2], m[2][2]);
    const double z = upright ? 0 : std::atan2(m[1][0], m[1][1]);
    return {static_cast<float>(x / kDegrees), static_cast<float>(y / kDegrees), static_cast<float>(z / kDegrees)};
}

Vec3 TurnedBy(Vec3 angles, Vec3 by) {
    // Turns about z alone can be added, which also keeps full turns: 350 + 20 stays 370, where the
    // matrix would give 10.
    if (angles.x == 0 && angles.y == 0 && by.x == 0 && by.y == 0) return angles + by;
    const Axes before = FromAngles(angles), turn = FromAngles(by);
    Axes after{};
    // With `turn` on the right, the object turns about its own axes; swapping the factors would
    // turn it about its parent's.
    for (int i = 0; i < 3; ++i)
        for (int j = 0; j < 3; ++j)
            for (int k = 0; k < 3; ++k) after[i][j] += before[i][k] * turn[k][j];
    return ToAngles(after);
}

float Dot(Vec3 a, Vec3 b) { return a.x * b.x + a.y * b.y + a.z * b.z; }

// Mixes two vectors, if possible along the arc between them.
Vec3 MixArc(Vec3 from, Vec3 to, float share) {
    const float a = from.Length(), b = to.Length();
    const float angle = a > 0 && b > 0 ? std::acos(std::clamp(Dot(from, to) / (a * b), -1.f, 1.f)) : 0;
    // The sine is near 0 for parallel vectors, where a straight mix is right, and for opposite
    // ones, where no single arc exists. It also covers a zero vector and avoids dividing by almost
    // 0 below.
    if (std::sin(angle) < 1e-4f) return Mix(from, to, share);
    const Vec3 direction = from * (std::sin((1 - share) * angle) / a) + to * (std::sin(share * angle) / b);
    // The length is mixed separately from the direction. Halfway from (90, 0, 0) to (0, 90, 0)
    // this gives about (63.6, 63.6, 0), still 90 long, where a straight mix gives (45, 45, 0).
    return direction * (Mix(a, b, share) / std::sin(angle));
}

}  // namespace

Routine BezierScript::BezierAni(Thing obj, Vec3 startPos, Vec3 midPos, Vec3 endPos, float totalTime, bool holdPos,
                                Call callback) {
    co_await EndOfFrame();
    // A time of 0 or less becomes a very short one, so that the object is still moved.
    for (Progress passed{totalTime > 0 ? totalTime : 0.001f}; !passed.Done();) {
        co_await EndOfFrame();
        const float share = passed.Step();
        // Three nested mixes form a quadratic curve that is drawn towards `midPos` without passing
        // through it: at 0.5 the weights are 1/4, 1/2 and 1/4.
        obj->SetPosition(Mix(Mix(startPos, midPos, share), Mix(midPos, endPos, share), share));
    }
    callback();
    if (!holdPos) co_return;
    const auto hold = [=] {
        // The object may disappear during the hold.
        if (obj) obj->SetPosition(endPos);
    };
    // The hold runs on `Instance`, so this routine ends without waiting for it. With `holdPos`, a
    // BezierScript must have started before.
    Instance->Start(WCC::KeepAction(hold, TimeContainer::Get("Bezier", 3)));
}

Routine WCC::KeepAction(std::function<void()> action, TimeContainer time) {
    const float limit = time->time;
    for (; time->t < limit; co_await NextFrame()) {
        // Time is added before the call, so the frame that crosses the limit still counts: from 0,
        // a limit of 1 with frames of 0.4 seconds gives three calls.
        time->t += Clock::Step();
        action();
    }
}

void Rotate::PlayRotate(Vec3 euler) {
    const float length = euler.Length();
    // Dividing by the length leaves only the direction: (0, 2, 0) at speed 100 turns by 2 degrees
    // in a frame of 0.02 seconds. A zero vector has no direction and is skipped.
    if (length > 0) object->SetLocalAngles(TurnedBy(object->LocalAngles(), euler * (speed * Clock::Step() / length)));
}

void MyTweenRotation::Play() {
    Tween::Number(this, 0, 1, duration, [this](double factor) {
        OnUpdate(static_cast<float>(factor));
    }).With(Ease::kLinear);
}

// The angles are mixed as plain vectors, so full turns survive: halfway from (0, 0, 90) to (0, 0,
// 450) is (0, 0, 270).
void MyTweenRotation::OnUpdate(float factor) { object->SetLocalAngles(MixArc(from, to, factor)); }

void UISpriteExtender::SetSprtie(Ref<Sprite> target, const SpriteData& sprite) {
    target->SetAtlas(sprite.atlas);
    target->SetSprite(sprite.spName);
}

Running UISpriteExtender::PlayAnimation(Ref<Sprite> sprite, std::string aniName, float frameTime, int startFrame,
                                        int endFrame, int repeat) {
    return sprite->Start(PlayAnimationRoutine(sprite, std::move(aniName), frameTime, startFrame, endFrame, repeat));
}

// Both end frames are included: "star" with frames 1 to 3 and `repeat` 2 shows six sprites. The
// last one also gets its full wait before the routine ends.
Routine UISpriteExtender::PlayAnimationRoutine(Ref<Sprite> sprite, std::string aniName, float frameSpeed,
                                               int startFrame, int endFrame, int repeat) {
    for (int pass = 0; pass < repeat; ++pass)
        for (int frame = startFrame; frame <= endFrame; ++frame) {
            sprite->SetSprite(aniName + std::to_string(frame));
            sprite->MakePixelPerfect();
            co_await Seconds(frameSpeed);
        }
}

std::shared_ptr<UISpriteExtender::UntilPlay> UISpriteExtender::PlayAnimationLoop(Ref<Sprite> sprite,
                                                                                 std::vector<std::string> aniname,
                                                                                 float frameTime) {
    auto flag = std::make_shared<UntilPlay>();
    sprite->Start(PlayAnimationLoopRoutine(sprite, std::move(aniname), frameTime, flag));
    return flag;
}

Routine UISpriteExtender::PlayAnimationLoopRoutine(Ref<Sprite> sprite, std::vector<std::string> aniname,
                                                   float frameTime, std::shared_ptr<UntilPlay> flag) {
    // `stop` is read between sprites, so the current one stays for its full time. An empty list
    // ends the loop before the modulo could divide by 0.
    for (size_t i = 0; !flag->stop && !aniname.empty(); i = (i + 1) % aniname.size()) {
        sprite->SetSprite(aniname[i]);
        sprite->MakePixelPerfect();
        co_await Seconds(frameTime);
    }
}
