#pragma once
#include <functional>

#include "engine/base/vec.h"
#include "engine/scene/routine.h"

// What timed effects are made of, besides Progress. An effect tells its loop itself:
//     for (Swing swing{0.5f, 0.5f, true, false, 3}; !swing.Done(); co_await EndOfFrame()) img->SetAlpha(swing.Step());
// Then it ends where what it drives is gone, without its end call.

// From the first value to the second, or back.
inline float Ramp(float min, float max, bool crescendo, float share) {
    const float from = crescendo ? min : max, to = crescendo ? max : min;
    return share < 1 ? Mix(from, to, share) : to;
}

// Rises for one time and falls for the other, `cnt` times both or without end. Where there is no time for the way back
// it jumps. The last step of a half may pass 0 or 1 by what it had left.
class Swing {
public:
    Swing(float onTime, float offTime, bool rising, bool endless, int cnt)
        : onTime_(onTime), offTime_(offTime), rises_(rising), endless_(endless), count_(cnt) {}
    bool Done() const { return !endless_ && halves_ / 2 >= count_; }
    // The level of this frame.
    float Step();
    // Whether that level was on the way up.
    bool Rising() const { return rising_; }

private:
    float onTime_, offTime_, passed_ = 0;
    bool rises_, rising_ = false, endless_;
    int count_, halves_ = 0;
};

// Lets the ends of frames pass.
Routine Linger(float seconds);

// Writes the share of the time that has passed, in the routine phase of each frame and at least once.
Routine EachFrame(float seconds, std::function<void(float share)> write);
