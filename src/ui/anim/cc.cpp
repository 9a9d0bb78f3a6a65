/*
 * Turns a wanted change of place, size, angle, alpha, color or fill into a routine that writes a
 * new value frame by frame. The tweens pick a Property, which joins an owner with a getter and a
 * setter, and call its To or Between. Both lead to TweenRoutine, which steps the timer, mixes
 * start and end, and writes the exact end after its loop. The runner, or the widget itself, then
 * starts the routine. Waiting, pulsing and moving by speed have loops of their own.
 */
#include "ui/anim/cc.h"

#include <algorithm>
#include <charconv>

namespace {

// The share is passed on unclamped, so a curve value of 1.1 carries a change from 0 to 10 as far
// as 11 before the tween settles on the end.
template <class Value>
Value Freely(Value start, Value end, float share) {
    return Mix(start, end, share);
}
// Clamping holds the value between start and end even where the curve dips below 0 or rises above
// 1.
template <class Value>
Value Within(Value start, Value end, float share) {
    return Mix(start, end, std::clamp(share, 0.f, 1.f));
}

// A value that a movement changes: its owner, and how the value is read and written.
template <class Owner, class Value>
struct Property {
    Ref<Owner> owner;
    std::function<Value(Owner&)> get;
    std::function<void(Owner&, Value)> set;

    // This is a plain function, not a coroutine. It hands copies of the owner and accessors to
    // TweenRoutine, which also keeps its own copy of the curve. The routine can therefore outlive
    // this Property and a default `{}` curve, both of which are temporaries in the callers below.
    Routine To(std::function<Value()> end, std::function<Value(Value, Value, float)> mix, TimeContainer time,
               const Curve& curve) const {
        return CC::TweenRoutine<Owner, Value>(owner, std::move(end), get, set, std::move(mix), time, curve);
    }
    Routine To(Value end, TimeContainer time, const Curve& curve) const {
        return To([=] { return end; }, Within<Value>, time, curve);
    }
    // Swaps the getter for one that returns `start`, so the current value is not read, then goes
    // through the clamped To.
    Routine Between(Value start, Value end, TimeContainer time, const Curve& curve) const {
        return Property{owner, [=](Owner&) { return start; }, set}.To(end, time, curve);
    }
};

using Runner = CC::Runner;

Property<Object, Vec3> Place(const Runner& runner) { return {runner->object, &Object::Position, &Object::SetPosition}; }
Property<Object, Vec3> LocalPlace(const Runner& runner) {
    return {runner->object, &Object::LocalPosition, &Object::SetLocalPosition};
}
// The setter reads z again at each write, so z may be changed by something else during the
// movement.
Property<Object, Vec2> FlatPlace(const Runner& runner) {
    return {runner->object, &Object::LocalPosition, [](Object& object, Vec2 at) {
                object.SetLocalPosition({at.x, at.y, object.LocalPosition().z});
            }};
}
Property<Object, Vec3> Size(const Runner& runner) {
    return {runner->object, &Object::LocalScale, &Object::SetLocalScale};
}
// The setter turns the world angle about z into a local one by taking off the parent's angle: 90
// under a parent at 30 is written as 60. The parent is asked at each write, so it may turn during
// the rotation.
Property<Object, Vec3> Angles(const Runner& runner) {
    return {runner->object,
            [](Object& object) {
                return Vec3{object.LocalAngles().x, object.LocalAngles().y, object.AngleZ()};
            },
            [](Object& object, Vec3 angles) {
                const float above = object.Parent() ? object.Parent()->AngleZ() : 0;
                object.SetLocalAngles({angles.x, angles.y, angles.z - above});
            }};
}
// Sizes are written as whole numbers, but the tween mixes from the start it read once, so rounding
// errors do not add up over the frames.
Property<Widget, Vec2> Extent(const Runner& runner) {
    return {runner->object->Get<Widget>(), [](Widget& widget) { return Vec2(widget.Width(), widget.Height()); },
            [](Widget& widget, Vec2 size) { widget.SetSize(std::lround(size.x), std::lround(size.y)); }};
}
// Both accessors ignore the component they are given and work through the captured Fading; the
// component merely serves as the owner that TweenRoutine asks for.
Property<Component, float> Alpha(const Fading& widget) {
    return {widget, [=](Component&) { return widget.Alpha(); },
            [=](Component&, float alpha) { widget.SetAlpha(alpha); }};
}
Property<Widget, Color> Tint(const Ref<Widget>& graphic) { return {graphic, &Widget::Tint, &Widget::SetColor}; }
Property<Sprite, float> Fill(const Ref<Sprite>& image) { return {image, &Sprite::FillAmount, &Sprite::SetFillAmount}; }
Property<Bar, float> Value(const Ref<Bar>& bar) { return {bar, &Bar::Value, &Bar::SetValue}; }

// Rises from 0 to `top` and falls back, again and again.
double Triangle(double x, double top) {
    // A `top` of 0 would make the division below meaningless.
    if (!(top > 0)) return 0;
    // With `top` 1 a full round is 2 long: x = 0.5 gives 0.5 going up, x = 1.5 gives 0.5 going
    // down, and x = 2.25 gives 0.25 in the next round.
    return top - std::abs(x - 2 * top * std::floor(x / (2 * top)) - top);
}

// `isPlay` is asked before each write and must not be empty. Once it returns false, the value
// written last stays. With a length of 0.5, 0.75 seconds after the start is x = 1.5, halfway back;
// a length of 0 or less holds the share at 1.
Routine Pulse(float length, std::function<bool()> isPlay, std::function<void(float)> write) {
    for (const double start = Clock::Real(); isPlay(); co_await NextFrame())
        write(static_cast<float>(length > 0 ? Triangle((Clock::Real() - start) / length, 1) : 1));
}

Routine Run(TimeContainer wait) {
    for (; !wait.Done(); co_await NextFrame()) wait.Step();
    wait.Complete();
}

}  // namespace

Running CC::Wait(Runner runner, TimeContainer wait) { return runner->Start(Run(wait)); }

Running CC::Move(Runner runner, Vec3 end, TimeContainer time, const Curve& curve) {
    return runner->Start(Place(runner).To([=] { return end; }, Freely<Vec3>, time, curve));
}
Running CC::Move(Runner runner, Thing end, TimeContainer time, const Curve& curve) {
    return runner->Start(Place(runner).To([=] { return end->Position(); }, Freely<Vec3>, time, curve));
}
Running CC::Move(Runner runner, Vec3 start, Vec3 end, TimeContainer time, const Curve& curve) {
    return runner->Start(Place(runner).Between(start, end, time, curve));
}
// The end is worked out at the moment of the call. Two calls of +5 made while the object is at 10
// both aim for 15, not 20.
Running CC::MoveRelatively(Runner runner, Vec3 dis, TimeContainer time, const Curve& curve) {
    return runner->Start(Place(runner).To(runner->object->Position() + dis, time, curve));
}
Running CC::MoveBezier(Runner runner, Vec3 /*start*/, Vec3 mid, Vec3 end, TimeContainer time, const Curve& curve) {
    // A quadratic Bezier curve: the point slides along both legs while the result slides between
    // them. At f = 0.5 it is a quarter `from`, half `mid` and a quarter `to`, so `mid` pulls the
    // path without generally lying on it.
    const auto bend = [=](Vec3 from, Vec3 to, float f) { return Mix(Mix(from, mid, f), Mix(mid, to, f), f); };
    return runner->Start(Place(runner).To([=] { return end; }, bend, time, curve));
}
Running CC::Stay(Runner runner, Thing end, TimeContainer time) {
    // Ignoring the share puts the object at the other one's place from the first step, with no
    // approach.
    const auto hold = [](Vec3, Vec3 to, float) { return to; };
    return runner->Start(Place(runner).To([=] { return end->Position(); }, hold, time, {}));
}

Running CC::MoveLocal(Runner runner, Vec3 end, TimeContainer time, const Curve& curve) {
    return runner->Start(MoveLocalIE(runner, end, time, curve));
}
Running CC::MoveLocal(Runner runner, Vec3 start, Vec3 end, TimeContainer time, const Curve& curve) {
    return runner->Start(LocalPlace(runner).Between(start, end, time, curve));
}
// Hands back the routine without starting it, so that the caller decides what runs it.
Routine CC::MoveLocalIE(Runner runner, Vec3 end, TimeContainer time, const Curve& curve) {
    return LocalPlace(runner).To(end, time, curve);
}
Running CC::MoveUI(Runner runner, Vec2 end, TimeContainer time, const Curve& curve) {
    return runner->Start(FlatPlace(runner).To(end, time, curve));
}
Running CC::MoveUI(Runner runner, Vec2 start, Vec2 end, TimeContainer time, const Curve& curve) {
    return runner->Start(FlatPlace(runner).Between(start, end, time, curve));
}
Running CC::ChangeUISize(Runner runner, Vec2 end, TimeContainer time, const Curve& curve) {
    return runner->Start(Extent(runner).To(end, time, curve));
}

Running CC::Scale(Runner runner, Vec3 end, TimeContainer time, const Curve& curve) {
    return runner->Start(Size(runner).To([=] { return end; }, Freely<Vec3>, time, curve));
}
Running CC::Scale(Runner runner, Vec3 start, Vec3 end, TimeContainer time, const Curve& curve) {
    return runner->Start(Size(runner).Between(start, end, time, curve));
}
Running CC::Rotation(Runner runner, Vec3 end, TimeContainer time, const Curve& curve) {
    return runner->Start(Angles(runner).To(end, time, curve));
}
Running CC::Rotation(Runner runner, Vec3 start, Vec3 end, TimeContainer time, const Curve& curve) {
    return runner->Start(Angles(runner).Between(start, end, time, curve));
}

Running CC::AlphaTween(Fading widget, float end, TimeContainer time, const Curve& curve) {
    return widget->Start(AlphaTweenIE(widget, end, time, curve));
}
Running CC::AlphaTween(Fading widget, float start, float end, TimeContainer time, const Curve& curve) {
    return widget->Start(Alpha(widget).Between(start, end, time, curve));
}
Routine CC::AlphaTweenIE(Fading widget, float end, TimeContainer time, const Curve& curve) {
    return Alpha(widget).To(end, time, curve);
}
Running CC::ColorTween(Ref<Widget> graphic, Color end, TimeContainer time, const Curve& curve) {
    return graphic->Start(Tint(graphic).To(end, time, curve));
}
Running CC::ColorTween(Ref<Widget> sprite, Color start, Color end, TimeContainer time, const Curve& curve) {
    return sprite->Start(Tint(sprite).Between(start, end, time, curve));
}
Running CC::FillTween(Ref<Sprite> image, float end, TimeContainer time, const Curve& curve) {
    return image->Start(Fill(image).To(end, time, curve));
}
Running CC::FillTween(Ref<Sprite> image, float start, float end, TimeContainer time, const Curve& curve) {
    return image->Start(Fill(image).Between(start, end, time, curve));
}
Running CC::ProgressTween(Ref<Bar> bar, float start, float end, TimeContainer time, const Curve& curve) {
    return bar->Start(Value(bar).Between(start, end, time, curve));
}

Running CC::AlphaPingPongTween(Fading widget, float loop, TimeContainer time) {
    return widget->Start(PingPongRoutine(widget, loop, time, 1));
}
Running CC::MoveWithSpeed(Runner runner, Vec3 end, TimeContainer time, const Curve& speedCurve, float speed,
                          std::function<void()> onUpdate) {
    return runner->Start(SpeedRoutine(runner, end, time, speedCurve, speed, onUpdate));
}
Running CC::PingPongScale(Runner runner, float min, float max, float length, std::function<bool()> isPlaying) {
    return runner->Start(PingPong(runner, min, max, length, isPlaying));
}
Running CC::PingPongColor(Ref<Widget> graphic, Color min, Color max, float length, std::function<bool()> isPlaying) {
    return graphic->Start(PingPong(graphic, min, max, length, isPlaying));
}

int64_t CC::LongParse(Ref<Label> label) {
    std::string digits = label->Text();
    std::erase(digits, ',');
    // from_chars accepts a minus sign but no plus, so one plus is dropped here. "+-5" keeps its
    // plus and therefore fails, instead of being read as -5.
    if (digits.starts_with('+') && !digits.starts_with("+-")) digits.erase(0, 1);
    int64_t value = 0;
    const char* const end = digits.data() + digits.size();
    const auto [read, error] = std::from_chars(digits.data(), end, value);
    // Reading must reach the end, or "12a" would count as 12. Empty text and numbers too big for
    // 64 bits report an error and give 0 as well.
    return error == std::errc() && read == end ? value : 0;
}

Routine CC::SpeedRoutine(Thing transform, Vec3 end, TimeContainer time, Curve speedCurve, float speed,
                         std::function<void()> onUpdate) {
    // A speed of 0 passes: the smallest step below then carries the object, in about 1000 frames.
    if (speed < 0) throw std::invalid_argument("speed는 0보다 커야됩니다.");
    if (std::any_of(speedCurve.keys.begin(), speedCurve.keys.end(), [](const auto& key) { return key.value < 0; }))
        throw std::invalid_argument("모든 커브 키값은 0보다 커야 됩니다.");
    const Vec3 way = end - transform->LocalPosition();
    const float total = way.Length();
    // The dot product is positive while the end lies ahead and turns negative once a step has
    // passed it: with a way of 10 and steps of 3, `left` goes 10, 7, 4, 1, -2 and the loop stops.
    // If the object is already there, the product is 0 and the loop is skipped, which also avoids
    // dividing by a `total` of 0.
    for (Vec3 left = way; left.x * way.x + left.y * way.y + left.z * way.z > 0 && !time.Done(); co_await NextFrame()) {
        // There is a smallest step, because the object would never arrive if the curve were 0 somewhere.
        const float step = std::max(speed * speedCurve(1 - left.Length() / total), total / 1000);
        transform->SetLocalPosition(transform->LocalPosition() + left * (step / left.Length()));
        // Measured from the actual place, so a push from elsewhere between frames is taken into
        // account.
        left = end - transform->LocalPosition();
        if (onUpdate) onUpdate();
    }
    // Takes back an overshoot, and jumps the rest of the way if the timer cut the movement short.
    // `onUpdate` is not called for this.
    transform->SetLocalPosition(end);
    time.Complete();
}

// The three axes get the same scale, so uneven proportions are lost, and the pulse begins near
// `min` whatever the size was before.
Routine CC::PingPong(Thing transform, float min, float max, float length, std::function<bool()> isPlay) {
    return Pulse(length, std::move(isPlay), [=](float share) {
        const float scale = Mix(min, max, share);
        transform->SetLocalScale({scale, scale, scale});
    });
}
Routine CC::PingPong(Ref<Widget> graphic, Color min, Color max, float length, std::function<bool()> isPlay) {
    return Pulse(length, std::move(isPlay), [=](float share) { graphic->SetColor(Mix(min, max, share)); });
}

// x runs from 0 to 2 × `loop` while a round is 2 × `max` long, so `loop` is the number of rounds
// just when `max` is 1. With 0.5 there would be twice as many.
Routine CC::PingPongRoutine(Fading target, float loop, TimeContainer tc, float max) {
    for (; !tc.Done(); co_await NextFrame()) {
        tc.Step();
        target.SetAlpha(static_cast<float>(Triangle(tc->t * 2 * loop, max)));
    }
    // Writes the value for the full time, whatever the last frame showed. A whole `loop` ends at
    // 0; 1.5 with `max` 1 gives x = 3 and ends at 1.
    target.SetAlpha(static_cast<float>(Triangle(2 * loop, max)));
}
