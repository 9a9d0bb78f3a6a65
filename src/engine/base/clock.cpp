#include "engine/base/clock.h"

#include <algorithm>
#include <utility>

void Clock::Advance(double realSeconds) {
    real_ += realSeconds;
    const double counted = std::clamp(realSeconds, 0.0, kLongestStep);
    step_ = static_cast<float>(counted * scale);
    passed_ = std::exchange(wasAway_, away_) ? static_cast<float>(realSeconds - counted) + step_ : step_;
    now_ += step_;
    ++frame_;
}

void Clock::SetAway(bool away) {
    away_ = away;
    wasAway_ = true;
}
