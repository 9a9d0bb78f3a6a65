#include "games/holdem/bets/step_slider.h"

#include <algorithm>
#include <cmath>

#include "engine/input/input.h"

void StepSlider::Build() {
    sprKnob = Image({}, "BTN_ROUND", {60, 64});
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
    return std::clamp(static_cast<int>(std::ceil(at - 0.5f)), 0, steps);
}

void StepSlider::Set(int step, int steps) {
    steps_ = std::max(steps, 1);
    step_ = std::clamp(step, 0, steps_);
    Place();
}

void StepSlider::Place() {
    sprKnob->object->SetLocalPosition(Mix(from_, to_, static_cast<float>(step_) / static_cast<float>(steps_)));
}

void StepSlider::OnFrame() {
    if (!clickOn) return;
    const Vec2 way = to_ - from_, at = Vec2(object->WorldToLocal(Input::PointerInWorld())) - from_;
    const int step = Nearest((at.x * way.x + at.y * way.y) / (way.x * way.x + way.y * way.y), steps_);
    if (step == step_) return;
    Set(step, steps_);
    if (onStep) onStep(step);
}
