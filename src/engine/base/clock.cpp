#include "engine/base/clock.h"

#include <algorithm>

void Clock::Advance(double realSeconds) {
    began_ = std::chrono::steady_clock::now();
    real_ += realSeconds;
    passed_ = static_cast<float>(realSeconds * scale);
    step_ = static_cast<float>(std::clamp(realSeconds, 0.0, kLongestStep) * scale);
    now_ += step_;
    ++frame_;
}
