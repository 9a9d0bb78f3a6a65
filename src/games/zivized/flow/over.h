#pragma once
#include "engine/routine.h"
#include "ui/anim/time_container.h"

// Shows the share of the seconds that has passed, from this frame on and at last exactly 1. Whoever clears the handle's
// group makes its next step the last one.
template <class Show>
Routine Over(TimeContainer t, float seconds, Show show) {
    while (true) {
        if (!t.Done()) t->t += seconds > 0 ? Clock::Step() / seconds : 1;
        show(t.Done() ? 1.f : t->t);
        if (t.Done()) break;
        co_await NextFrame();
    }
    t.Complete();
}

// No time takes no frame.
inline Routine Delay(TimeContainer t, float seconds) {
    if (seconds > 0) co_await Over(t, seconds, [](float) {});
    t.Complete();
}
