/*
 * Draws a draining bar with a pulsing light at its edge; SetValue places the light and OnFrame
 * animates it.
 */
#include "games/holdem/bets/time_board.h"

#include <cmath>

void TimeBoard_03::Build() {
    gauge_ = BarAt({}, {kWidth, 14}, "BAR_FILL_GOLD");
    sprEdge = Image({}, "TURN_LIGHT", {30, 30}, "Table");
    SetValue(1);
}

void TimeBoard_03::SetValue(float left) {
    constexpr float kClear = 4;  // the edge is hidden this close to either end
    // Half the time left gives 173, which puts the edge at x = 0, the middle of the bar.
    const float at = left * kWidth;
    gauge_->SetValue(left);
    sprEdge->object->SetLocalPosition(Vec2{at - kWidth / 2.f, 0});
    sprEdge->SetEnabled(at >= kClear && at <= kWidth - kClear);
}

void TimeBoard_03::OnFrame() {
    constexpr float kLeast = 0.6f;
    beat_ = std::fmod(beat_ + Clock::Step(), 1.f);
    // Falls from full strength to 0.6 at half a beat, then rises again.
    const float strength = Mix(kLeast, 1.f, std::abs(2 * beat_ - 1));
    sprEdge->SetAlpha(strength);
    sprEdge->object->SetLocalScale({1, strength, 1});
}
