#include "ui/anim/steps.h"

Routine Over(float seconds, std::function<void(float)> write) {
    for (Progress passed{seconds}; !passed.Done(); co_await EndOfFrame()) write(passed.Step());
}

Routine Linger(float seconds) {
    for (Progress passed{seconds}; !passed.Done(); co_await EndOfFrame()) passed.Step();
}

Routine Timed(float seconds, std::function<void(float)> write, Call end) {
    co_await EndOfFrame();
    co_await Over(seconds, std::move(write));
    end();
}

Routine Swing(float onTime, float offTime, bool rising, bool endless, int cnt, std::function<void(float, bool)> write) {
    float passed = 0;
    for (int halves = 0; endless || halves / 2 < cnt; co_await EndOfFrame()) {
        const float length = rising ? onTime : offTime, back = rising ? offTime : onTime;
        passed += Clock::Step();
        const float share = length > 0 ? passed / length : 1;
        write(rising ? share : 1 - share, rising);
        if (passed < length) continue;
        passed = 0;
        halves += back > 0 ? 1 : 2;
        if (back > 0) rising = !rising;
    }
}

Routine EachFrame(float seconds, std::function<void(float)> write) {
    Progress passed{seconds};
    do {
        write(passed.Step());
        co_await NextFrame();
    } while (!passed.Done());
}
