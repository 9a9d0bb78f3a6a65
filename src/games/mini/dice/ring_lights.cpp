/*
 * Runs two lights from timers that are empty while a light is off, and puts both out when the
 * roller's dice land.
 */
#include "games/mini/dice/ring_lights.h"

namespace {
constexpr float kFrom = -30, kTurn = 120;  // the first angle in degrees, and degrees in a second
constexpr float kLean = 0.82f;             // scale in y, the same as the plate's
}  // namespace

void DiceOuterRingBlinkScript::Build() {
    Object* leaning = Layer({0, -6}, 1)->object;
    leaning->SetLocalScale({1, kLean, 1});
    const auto in = In(leaning);
    ring_ = Image({}, "dice_ring", {276, 276}, "Mini");
    turn_ = Group({});
    const auto on = In(turn_.get());
    beam_ = Image({0, 122}, "place_glow", {110, 60}, "Mini");
}

void DiceOuterRingBlinkScript::OnFrame() {
    const Tumble& dice = roller_->Dice();
    // Counts as 0 at rest, so the first landing of the next throw is again an increase.
    const int landed = dice.AtRest() ? 0 : dice.Landed();
    if (landed > std::exchange(landed_, landed)) {
        OutlineEmissionEnd();
        StopRotatingLight();
    }
    if (blinking_) *blinking_ += Clock::Step();
    if (turning_) *turning_ += Clock::Step();
    // Falls from 1 to 0 and back in two seconds, so the ring is dark at 0 s and fully lit at 1 s.
    const float wave = std::abs(std::fmod(blinking_.value_or(0), 2.f) - 1);
    ring_->SetAlpha(blinking_ ? std::pow(1 - wave, 1 / 2.2f) : 0);
    beam_->SetAlpha(turning_ ? 1 : 0);
    turn_->SetLocalAngles({0, 0, kFrom + kTurn * turning_.value_or(0)});
}
