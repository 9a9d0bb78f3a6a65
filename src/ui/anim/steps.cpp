/*
 * Turns frame time into shares that drive timed effects, either as a repeated swing or as one run
 * from start to end.
 */
#include "ui/anim/steps.h"

float Swing::Step() {
    // Remembers the direction of the value returned now, since `rises_` may flip below.
    rising_ = rises_;
    const float length = rises_ ? onTime_ : offTime_, back = rises_ ? offTime_ : onTime_;
    passed_ += Clock::Step();
    const float share = length > 0 ? passed_ / length : 1;
    if (passed_ >= length) {
        passed_ = 0;
        // If the way back takes 0 seconds, both halves count at once and the direction stays.
        halves_ += back > 0 ? 1 : 2;
        if (back > 0) rises_ = !rises_;
    }
    return rising_ ? share : 1 - share;
}

Routine Linger(float seconds) {
    for (Progress passed{seconds}; !passed.Done(); co_await EndOfFrame()) passed.Step();
}

Routine EachFrame(float seconds, std::function<void(float)> write) {
    Progress passed{seconds};
    do {
        write(passed.Step());
        co_await NextFrame();
    } while (!passed.Done());
}
