#include "engine/base/clock.h"

#include <algorithm>

void Clock::Advance(double realSeconds) {
    real_ += realSeconds;
    step_ = static_cast<float>(std::clamp(realSeconds, 0.0, kLongestStep) * scale);
    now_ += step_;
    ++frame_;
}
