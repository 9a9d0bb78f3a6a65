#pragma once
#include <functional>

#include "engine/call.h"
#include "engine/routine.h"

// The shapes behind the timed effects. Each makes its first step where it is awaited, and but for EachFrame one more at
// the end of every frame. A table that tells an effect of its own begins it with `co_await EndOfFrame();` as the
// library does.

// Writes the share of the time that has passed, at last 1, and ends a frame later. No time writes nothing.
Routine Over(float seconds, std::function<void(float share)> write);

// Only lets the time pass.
Routine Linger(float seconds);

// The first as a whole effect, end call included.
Routine Timed(float seconds, std::function<void(float share)> write, Call end);

// Rises for one time and falls for the other, `cnt` times both or without end. Where there is no time for the way back
// it jumps. The last step of a half may pass 0 or 1 by what it had left.
Routine Swing(float onTime, float offTime, bool rising, bool endless, int cnt,
              std::function<void(float level, bool rising)> write);

// As Over, but in the routine phase of each frame; no time writes the end.
Routine EachFrame(float seconds, std::function<void(float share)> write);
