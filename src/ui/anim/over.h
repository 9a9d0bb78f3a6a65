#pragma once
#include "engine/scene/routine.h"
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

// No time takes no frame. A long frame ends one wait, not a row of them.
inline Routine Delay(TimeContainer t, float seconds) {
    if (seconds > 0 && !t.Done()) {
        const bool atOnce = Clock::Step() >= seconds;
        co_await Over(t, seconds, [](float) {});
        if (atOnce) co_await NextFrame();
    }
    t.Complete();
}

// The timers of a sequence, all in its group: once that was cleared, what is still to come takes no time either.
class GroupTimers {
public:
    explicit GroupTimers(std::string group) : whole_(std::move(group), 1) {}
    explicit GroupTimers(TimeContainer whole) : whole_(std::move(whole)) {}
    TimeContainer operator()(float seconds) const {
        TimeContainer t(whole_->_id, seconds);
        if (whole_.Done()) t.Cancel();
        return t;
    }

private:
    TimeContainer whole_;
};
