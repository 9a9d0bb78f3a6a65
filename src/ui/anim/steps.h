#pragma once
#include <functional>

#include "engine/base/vec.h"
#include "engine/scene/routine.h"

// Building blocks of timed effects. Swing is used like Progress:
//     for (Swing swing{0.5f, 0.5f, true, false, 3}; !swing.Done(); co_await EndOfFrame()) img->SetAlpha(swing.Step());

// Returns the value at this share of the way from `min` to `max` or, without `crescendo`, from `max` to `min`.
inline float Ramp(float min, float max, bool crescendo, float share) {
    const float from = crescendo ? min : max, to = crescendo ? max : min;
    return share < 1 ? Mix(from, to, share) : to;
}

// A value that rises from 0 to 1 in `onTime` seconds and falls back in `offTime`, `cnt` times or endlessly. Without
// `rising` it begins with the way down. A way back of 0 seconds is skipped. The value may go a little beyond 0 and 1.
class Swing {
public:
    Swing(float onTime, float offTime, bool rising, bool endless, int cnt)
        : onTime_(onTime), offTime_(offTime), rises_(rising), endless_(endless), count_(cnt) {}
    bool Done() const { return !endless_ && halves_ / 2 >= count_; }
    // Counts this frame's time and returns the value.
    float Step();
    // Whether the latest value was on the way up.
    bool Rising() const { return rising_; }

private:
    float onTime_, offTime_, passed_ = 0;
    bool rises_, rising_ = false, endless_;
    int count_, halves_ = 0;
};

// Waits for this time and goes on at the end of a frame. A time of 0 takes no frame.
Routine Linger(float seconds);

// Calls `write` in each frame, but at least once, with the share of the time that has passed.
Routine EachFrame(float seconds, std::function<void(float share)> write);
