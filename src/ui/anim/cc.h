#pragma once
#include "engine/motion/curve.h"
#include "engine/widgets/label.h"
#include "engine/widgets/sprite.h"
#include "ui/anim/targets.h"
#include "ui/anim/time_container.h"

// Movements and fades, most of them timed by a TimeContainer. A function that returns a Running can be waited for:
// `co_await CC::Move(this, place, 0.3f);`. Without a start value a movement begins at the current value; without a
// curve its speed is even.
class CC {
public:
    using Runner = Ref<Component>;

    static Running Wait(Runner runner, TimeContainer wait);

    // Places are in world coordinates. If the curve goes beyond 1, these movements go beyond the end, too. If the end
    // is a Thing, the movement follows that object. MoveBezier ignores `start` and begins at the current place.
    static Running Move(Runner runner, Vec3 end, TimeContainer time, const Curve& curve = {});
    static Running Move(Runner runner, Thing end, TimeContainer time, const Curve& curve = {});
    static Running MoveBezier(Runner runner, Vec3 start, Vec3 mid, Vec3 end, TimeContainer time,
                              const Curve& curve = {});
    // Places are in world coordinates. These movements never go beyond the end, whatever the curve.
    static Running Move(Runner runner, Vec3 start, Vec3 end, TimeContainer time, const Curve& curve = {});
    static Running MoveRelatively(Runner runner, Vec3 dis, TimeContainer time, const Curve& curve = {});
    // Keeps the runner's object at the place of the other one for the whole time.
    static Running Stay(Runner runner, Thing end, TimeContainer time);

    static Running MoveLocal(Runner runner, Vec3 end, TimeContainer time, const Curve& curve = {});
    static Running MoveLocal(Runner runner, Vec3 start, Vec3 end, TimeContainer time, const Curve& curve = {});
    static Routine MoveLocalIE(Runner runner, Vec3 end, TimeContainer time, const Curve& curve = {});
    // Changes the local x and y; z stays.
    static Running MoveUI(Runner runner, Vec2 end, TimeContainer time, const Curve& curve = {});
    static Running MoveUI(Runner runner, Vec2 start, Vec2 end, TimeContainer time, const Curve& curve = {});
    static Running ChangeUISize(Runner runner, Vec2 end, TimeContainer time, const Curve& curve = {});

    static Running Scale(Runner runner, Vec3 end, TimeContainer time, const Curve& curve = {});  // can overshoot `end`
    static Running Scale(Runner runner, Vec3 start, Vec3 end, TimeContainer time, const Curve& curve = {});
    // Angles are plain numbers, so that from 350 to 10 is the long way round. The angle about z is a world angle, the
    // other two are local.
    static Running Rotation(Runner runner, Vec3 end, TimeContainer time, const Curve& curve = {});
    static Running Rotation(Runner runner, Vec3 start, Vec3 end, TimeContainer time, const Curve& curve = {});

    // These run on the widget or panel that they change, except AlphaTweenIE, which runs wherever the caller starts it.
    static Running AlphaTween(Fading widget, float end, TimeContainer time, const Curve& curve = {});
    static Running AlphaTween(Fading widget, float start, float end, TimeContainer time, const Curve& curve = {});
    static Routine AlphaTweenIE(Fading widget, float end, TimeContainer time, const Curve& curve = {});
    static Running ColorTween(Ref<Widget> graphic, Color end, TimeContainer time, const Curve& curve = {});
    static Running ColorTween(Ref<Widget> sprite, Color start, Color end, TimeContainer time, const Curve& curve = {});
    static Running FillTween(Ref<Sprite> image, float end, TimeContainer time, const Curve& curve = {});
    static Running FillTween(Ref<Sprite> image, float start, float end, TimeContainer time, const Curve& curve = {});
    static Running ProgressTween(Ref<Bar> bar, float start, float end, TimeContainer time, const Curve& curve = {});

    // Fades in and out `loop` times. The timer stays in its group as long as anything holds it.
    static Running AlphaPingPongTween(Fading widget, float loop, TimeContainer time);

    // In each frame, moves by `speed` × the curve's value at the share of the way that is done, but at least by a
    // thousandth of the way. `end` is a local place. The timer only serves to cut the movement short.
    static Running MoveWithSpeed(Runner runner, Vec3 end, TimeContainer time, const Curve& speedCurve, float speed,
                                 std::function<void()> onUpdate = {});

    // These pulse in real time, `length` seconds each way, as long as `isPlaying` returns true.
    static Running PingPongScale(Runner runner, float min, float max, float length, std::function<bool()> isPlaying);
    static Running PingPongColor(Ref<Widget> graphic, Color min, Color max, float length,
                                 std::function<bool()> isPlaying);

    // Reads a label's text as a number, with or without commas. Any other text counts as 0.
    static int64_t LongParse(Ref<Label> label);

    // The routines behind the functions above. TweenRoutine asks for the start value once, and for the end value at
    // every step.
    template <class Owner, class Value>
    static Routine TweenRoutine(Ref<Owner> target, std::function<Value()> end, std::function<Value(Owner&)> startGetter,
                                std::function<void(Owner&, Value)> setter,
                                std::function<Value(Value, Value, float)> lerpFunc, TimeContainer tc, Curve curve) {
        const Value start = startGetter(*target);
        while (!tc.Done()) {
            const float share = tc.Step();
            setter(*target, lerpFunc(start, end(), curve.keys.empty() ? share : curve(share)));
            co_await NextFrame();
        }
        setter(*target, end());
        tc.Complete();
    }
    static Routine SpeedRoutine(Thing transform, Vec3 end, TimeContainer time, Curve speedCurve, float speed,
                                std::function<void()> onUpdate);
    static Routine PingPong(Thing transform, float min, float max, float length, std::function<bool()> isPlay);
    static Routine PingPong(Ref<Widget> graphic, Color min, Color max, float length, std::function<bool()> isPlay);
    static Routine PingPongRoutine(Fading target, float loop, TimeContainer tc, float max);
};
