#pragma once
#include "ui/view.h"

// A knob on a straight way that snaps to one of its steps. A gauge fills up to it.
class StepSlider : public View {
public:
    StepSlider(Vec2 from, Vec2 to) : from_(from), to_(to) {}

    std::function<void(int step)> onStep;  // the player moved it there
    void Set(int step, int steps);
    int Step() const { return step_; }
    int Steps() const { return steps_; }
    // Halfway between two steps the lower one is meant.
    static int Nearest(float share, int steps);

    void Build() override;
    void OnFrame() override;

private:
    void Place();

    const Vec2 from_, to_;
    FIELD(Sprite, sprKnob);
    Ref<Bar> gauge_;
    Ref<Collider> area_;
    int step_ = 0, steps_ = 1;
    bool clickOn = false;
};
