#pragma once
#include "engine/motion/curve.h"
#include "engine/widgets/label.h"
#include "engine/widgets/sprite.h"
#include "ui/anim/targets.h"
#include "ui/anim/time_container.h"

// Tweens on timer handles. Each starts on its runner at once, with the first frame's progress, and can be waited for:
// `co_await CC::Move(this, place, 0.3f);`. The step that finds the handle finished, or cut short, writes the exact end
// value. Without a start value it starts from where things are; without a curve it goes evenly.
class CC {
public:
    using Runner = Ref<Component>;

    static Running Wait(Runner runner, TimeContainer wait);

    // World places; these overshoot.
    static Running Move(Runner runner, Vec3 end, TimeContainer time, const Curve& curve = {});
    static Running Move(Runner runner, Thing end, TimeContainer time, const Curve& curve = {});  // follows it
    static Running MoveBezier(Runner runner, Vec3 start, Vec3 mid, Vec3 end, TimeContainer time,
                              const Curve& curve = {});
    // World places; these never overshoot.
    static Running Move(Runner runner, Vec3 start, Vec3 end, TimeContainer time, const Curve& curve = {});
    static Running MoveRelatively(Runner runner, Vec3 dis, TimeContainer time, const Curve& curve = {});
    // Sits on the other object for the whole time.
    static Running Stay(Runner runner, Thing end, TimeContainer time);

    static Running MoveLocal(Runner runner, Vec3 end, TimeContainer time, const Curve& curve = {});
    static Running MoveLocal(Runner runner, Vec3 start, Vec3 end, TimeContainer time, const Curve& curve = {});
    static Routine MoveLocalIE(Runner runner, Vec3 end, TimeContainer time, const Curve& curve = {});
    // The place in the plane of the parent; the depth stays.
    static Running MoveUI(Runner runner, Vec2 end, TimeContainer time, const Curve& curve = {});
    static Running MoveUI(Runner runner, Vec2 start, Vec2 end, TimeContainer time, const Curve& curve = {});
    static Running ChangeUISize(Runner runner, Vec2 end, TimeContainer time, const Curve& curve = {});

    static Running Scale(Runner runner, Vec3 end, TimeContainer time, const Curve& curve = {});  // overshoots
    static Running Scale(Runner runner, Vec3 start, Vec3 end, TimeContainer time, const Curve& curve = {});
    // World angles as numbers: from 350 to 10 is the long way round.
    static Running Rotation(Runner runner, Vec3 end, TimeContainer time, const Curve& curve = {});
    static Running Rotation(Runner runner, Vec3 start, Vec3 end, TimeContainer time, const Curve& curve = {});

    // These run on what they change.
    static Running AlphaTween(Fading widget, float end, TimeContainer time, const Curve& curve = {});
    static Running AlphaTween(Fading widget, float start, float end, TimeContainer time, const Curve& curve = {});
    static Routine AlphaTweenIE(Fading widget, float end, TimeContainer time, const Curve& curve = {});
    static Running ColorTween(Ref<Widget> graphic, Color end, TimeContainer time, const Curve& curve = {});
    static Running ColorTween(Ref<Widget> sprite, Color start, Color end, TimeContainer time, const Curve& curve = {});
    static Running FillTween(Ref<Sprite> image, float end, TimeContainer time, const Curve& curve = {});
    static Running FillTween(Ref<Sprite> image, float start, float end, TimeContainer time, const Curve& curve = {});
    static Running ProgressTween(Ref<Bar> bar, float start, float end, TimeContainer time, const Curve& curve = {});

    // Fades in and out `loop` times. The handle stays with its owner, who completes it.
    static Running AlphaPingPongTween(Fading widget, float loop, TimeContainer time);

    // Moves by `speed` × the curve's value at the share of the way that is done, each frame. The handle only cuts it
    // short.
    static Running MoveWithSpeed(Runner runner, Vec3 end, TimeContainer time, const Curve& speedCurve, float speed,
                                 std::function<void()> onUpdate = {});

    // Pulse in real time, `length` seconds each way, as long as the test holds.
    static Running PingPongScale(Runner runner, float min, float max, float length, std::function<bool()> isPlaying);
    static Running PingPongColor(Ref<Widget> graphic, Color min, Color max, float length,
                                 std::function<bool()> isPlaying);

    // The number that a label shows with commas; 0 where it shows none.
    static int64_t LongParse(Ref<Label> label);

    // What is behind them. The end is asked for at every step, the start once.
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
