#pragma once
#include <functional>
#include <memory>
#include <string>

#include "engine/motion/curve.h"
#include "engine/widgets/widget.h"

enum class Ease { kLinear, kOutQuad, kInOut, kOutBack };
float Eased(Ease ease, float share);

// Moves a value over time, such as an object's place. A tween runs on while its object is hidden and ends silently when
// the object is gone. An object's start value is read after the delay and the begin call.
class Tween {
public:
    Tween() = default;

    // These settings apply to the part that was added last.
    Tween& Delay(float seconds);
    Tween& With(Ease ease);  // the default is kOutQuad
    Tween& With(Curve curve);
    // Sets how often the part runs in all, each time from the same start. With `backAndForth` every second run goes
    // backwards. -1 repeats it endlessly.
    Tween& Repeat(int times, bool backAndForth = false);
    Tween& Begin(std::function<void()> call);
    Tween& Step(std::function<void(float)> call);  // called at each step, with the eased share of the way
    Tween& End(std::function<void()> call);
    // Both add another tween. With Then it begins when everything that was added before has ended, with Beside together
    // with the last part.
    Tween& Then(Tween next);
    Tween& Beside(Tween other);

    // These two apply to the whole tween. The call of Killed is also made when the tween has finished, but not when its
    // object is gone.
    Tween& Killed(std::function<void()> call);
    Tween& Id(std::string id);

    bool Playing() const;
    // Stops the tween where it is, without its end calls.
    void Kill();
    // Jumps to the end and makes the calls that are left. Does not end an endless tween.
    void Complete();
    Routine Finished() const;  // co_await tween.Finished()

    // If `who` is given, the tween ends when that is gone.
    static Tween Number(Mortal* who, double from, double to, float seconds, std::function<void(double)> set);
    // The same for whole numbers, rounded towards `from`. The setter is called at the beginning, then only when the
    // number changes.
    static Tween Count(Mortal* who, int64_t from, int64_t to, float seconds, std::function<void(int64_t)> set);
    static Tween Move(Object* who, Vec3 to, float seconds);
    static Tween MoveBy(Object* who, Vec3 by, float seconds);
    static Tween Scale(Object* who, Vec3 to, float seconds);
    static Tween Rotate(Object* who, float toZ, float seconds);  // `toZ` may be below 0 or above 360
    static Tween RotateBy(Object* who, float byZ, float seconds);
    static Tween Fade(Widget* who, float to, float seconds);
    static Tween Fade(Panel* who, float to, float seconds);

    static void KillAll(std::string_view id);
    // Completes all tweens that move, turn or scale the object.
    static void CompleteAll(const Object* who);
    // Stops all tweens without any call.
    static void Clear();
    static void RunFrame();

private:
    struct Part;
    struct State;
    explicit Tween(Part part);
    Part& Last();
    std::shared_ptr<State> state_;
};
