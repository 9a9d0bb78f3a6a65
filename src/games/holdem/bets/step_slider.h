#pragma once
#include "ui/view.h"

// A slider whose knob snaps to steps along a straight line. A gauge fills up to the knob.
class StepSlider : public View {
public:
    StepSlider(Vec2 from, Vec2 to) : from_(from), to_(to) {}

    std::function<void(int step)> onStep;  // called when the player moves the knob to another step
    void Set(int step, int steps);
    int Step() const { return step_; }
    int Steps() const { return steps_; }
    // Returns the step nearest to a share of the way, from 0 to 1. Halfway between two steps the lower one counts.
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
