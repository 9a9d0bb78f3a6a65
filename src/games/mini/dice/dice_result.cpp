/*
 * Shows a dice total on a badge whose picture follows from CalcPos, on a panel that starts
 * invisible.
 */
#include "games/mini/dice/dice_result.h"

void DiceResult::Build() {
    panel_ = Layer({});
    panel_->SetAlpha(0);
    const auto in = In(panel_->object);
    BG = Image({}, "", {96, 64}, "Mini");
    Num = Text({0, 1}, 80, {}, {44, Style::kIvory, "bold"});
}

void DiceResult::SetNumber(int num) {
    BG->SetSprite(std::string("result_") + SideName(CalcPos(num)));
    Num->SetText(num > 0 ? std::to_string(num) : "");
}

void DiceResult::AlphaChange(float value, float time) {
    // The earlier fade is killed so that two fades don't pull at the same alpha.
    fading_.Kill();
    fading_ = Tween::Fade(panel_.get(), value, time);
}

void DiceResult::Pulse() { Tween::Scale(Num->object, {1.4f, 1.4f, 1}, 0.3f).Repeat(6, true); }
