#pragma once
#include "engine/scene/routine.h"
#include "ui/anim/time_container.h"

// Calls `show` in each frame, beginning with this one, with the share of the time that has passed, and at last with 1.
template <class Show>
Routine Over(TimeContainer t, Show show) {
    while (true) {
        show(t.Done() ? 1 : t.Step());
        if (t.Done()) break;
        co_await NextFrame();
    }
    t.Complete();
}

// Waits for this time; 0 takes no frame. If the current frame is already as long, waits for the next one, so that a
// long frame ends only one of several waits in a row.
inline Routine Delay(TimeContainer t) {
    if (!t.Done()) {
        const bool atOnce = Clock::Step() >= t->time;
        co_await Over(t, [](float) {});
        if (atOnce) co_await NextFrame();
    }
    t.Complete();
}

// Makes the timers of a sequence, all in the same group. Once the group is cleared, the later timers of this sequence
// take no time either.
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
