#pragma once
#include "engine/motion/tween.h"
#include "games/mini/kind.h"
#include "ui/view.h"

// The total of the dice on a badge in the colour of its side.
class DiceResult : public View {
public:
    // A total of 3 to 10 is low, 11 to 18 is high.
    static BetPosition CalcPos(int score) {
        return score > 10 ? BetPosition::XIU : score > 0 ? BetPosition::TAI : BetPosition::NONE;
    }
    void SetNumber(int num);
    void AlphaChange(float value, float time);
    void Pulse();
    void Build() override;

private:
    Ref<Panel> panel_;
    Ref<Sprite> BG;
    Ref<Label> Num;
    Tween fading_;
};
