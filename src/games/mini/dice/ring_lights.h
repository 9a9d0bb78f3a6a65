#pragma once
#include "games/mini/dice/dice_roller.h"

// Lights for the plate: its ring breathes, and a beam goes round it. A die that lands puts them out.
class DiceOuterRingBlinkScript : public View {
public:
    explicit DiceOuterRingBlinkScript(DiceRollerScript* roller) : roller_(roller) {}

    void testBlink() { blinking_ = 0; }
    void testRotateDirectionalLight() { turning_ = 0; }
    void OutlineEmissionEnd() { blinking_.reset(); }
    void StopRotatingLight() { turning_.reset(); }

    void Build() override;
    void OnFrame() override;

private:
    const Ref<DiceRollerScript> roller_;
    Ref<Sprite> ring_, beam_;
    Ref<Object> turn_;
    std::optional<float> blinking_, turning_;  // for so many seconds
    int landed_ = 0;
};
