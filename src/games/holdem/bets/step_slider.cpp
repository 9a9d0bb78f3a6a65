/*
 * Turns the pointer's place into a whole step and draws the knob and gauge from that step. While
 * the knob is pressed, OnFrame projects the pointer onto the line and calls onStep if the step
 * changed; Set moves the knob without calling onStep.
 */
#include "games/holdem/bets/step_slider.h"

#include <algorithm>
#include <cmath>

#include "engine/input/input.h"

void StepSlider::Build() {
    constexpr float kDegrees = 57.29578f;
    const auto in = In(Layer({}, 0, 1)->object);  // so that the slider lies above its background
    const Vec2 way = to_ - from_;
    gauge_ = BarAt((from_ + to_) * 0.5f, {way.Length() + 20, 24}, "BAR_FILL_GOLD");
    gauge_->object->SetAngleZ(std::atan2(way.y, way.x) * kDegrees);
    sprKnob = Image({}, "BTN_ROUND", {52, 56});
    area_ = sprKnob->object->Add<Collider>();
    area_->SetDepth(sprKnob->Depth());
    area_->SetSize(96, 96);
    area_->onPress = [this] { clickOn = true; };
    area_->onRelease = [this] { clickOn = false; };
    area_->onDragStart = [] {};
    Place();
}

int StepSlider::Nearest(float share, int steps) {
    const float at = std::clamp(share, 0.f, 1.f) * static_cast<float>(steps);
    // Rounds halves down: 2.5 becomes ceil(2.0) = 2, while 2.6 becomes ceil(2.1) = 3.
    return std::clamp(static_cast<int>(std::ceil(at - 0.5f)), 0, steps);
}

void StepSlider::Set(int step, int steps) {
    // At least one step, because Place divides by steps_.
    steps_ = std::max(steps, 1);
    step_ = std::clamp(step, 0, steps_);
    Place();
}

void StepSlider::Place() {
    const float share = static_cast<float>(step_) / static_cast<float>(steps_);
    sprKnob->object->SetLocalPosition(Mix(from_, to_, share));
    gauge_->SetValue(share);
}

void StepSlider::OnFrame() {
    if (!clickOn) return;
    const Vec2 way = to_ - from_, at = Vec2(object->WorldToLocal(Input::PointerInWorld())) - from_;
    // The dot product over the squared length gives the share of the way, so sideways movement
    // doesn't count. The two ends must differ.
    const int step = Nearest((at.x * way.x + at.y * way.y) / (way.x * way.x + way.y * way.y), steps_);
    if (step == step_) return;
    Set(step, steps_);
    if (onStep) onStep(step);
}
