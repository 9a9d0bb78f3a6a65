#pragma once
#include <functional>
#include <memory>
#include <string>

#include "engine/motion/curve.h"
#include "engine/widgets/widget.h"

enum class Ease { kLinear, kOutQuad, kInOut, kOutBack };
float Eased(Ease ease, float share);

// Values that move by themselves. They run on while their object is hidden and end silently when it is gone.
// The start value is read when the tween begins: after its delay, its own begin call and those of tweens made earlier.
class Tween {
public:
    Tween() = default;

    // What is set holds for the part that was added last.
    Tween& Delay(float seconds);
    Tween& With(Ease ease);  // without one: kOutQuad
    Tween& With(Curve curve);
    // How often it runs in all, each time from the same start; back and forth, each way counts. −1: endless.
    Tween& Repeat(int times, bool backAndForth = false);
    Tween& Begin(std::function<void()> call);
    Tween& Step(std::function<void(float)> call);  // with the share of the way that is done
    Tween& End(std::function<void()> call);
    // Adds another tween, which begins when all that was added before has ended, or together with the last part.
    Tween& Then(Tween next);
    Tween& Beside(Tween other);

    // These hold for the whole tween. The call is made once when it ends or is killed, but not when its object is gone.
    Tween& Killed(std::function<void()> call);
    Tween& Id(std::string id);

    bool Playing() const;
    // Stops where it is, without its end calls.
    void Kill();
    // Jumps to the end and makes the begin and end calls that are left. An endless tween goes on.
    void Complete();
    Routine Finished() const;  // co_await tween.Finished()

    // `who` keeps the tween alive (none: nobody need); the setter gets every value in between and at last exactly `to`.
    static Tween Number(Mortal* who, double from, double to, float seconds, std::function<void(double)> set);
    // Whole numbers: each one that is reached once, `to` only at the very end.
    static Tween Count(Mortal* who, int64_t from, int64_t to, float seconds, std::function<void(int64_t)> set);
    static Tween Move(Object* who, Vec3 to, float seconds);
    static Tween MoveBy(Object* who, Vec3 by, float seconds);
    static Tween Scale(Object* who, Vec3 to, float seconds);
    static Tween Rotate(Object* who, float toZ, float seconds);  // raw angle, past 360 too
    static Tween RotateBy(Object* who, float byZ, float seconds);
    static Tween Fade(Widget* who, float to, float seconds);
    static Tween Fade(Panel* who, float to, float seconds);

    static void KillAll(std::string_view id);
    // Completes the transform tweens of an object, end calls included.
    static void CompleteAll(const Object* who);
    // All of them vanish without any call.
    static void Clear();
    static void RunFrame();

private:
    struct Part;
    struct State;
    explicit Tween(Part part);
    Part& Last();
    std::shared_ptr<State> state_;
};
