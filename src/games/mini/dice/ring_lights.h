#pragma once
#include "games/mini/dice/dice_roller.h"

// Lights around the plate: its ring glows and fades, and a beam runs round it. Both go out when a die lands. The app
// doesn't use it today.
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
    std::optional<float> blinking_, turning_;  // seconds since each light was switched on; none while it is off
    int landed_ = 0;
};
