/*
 * Small components for buttons and touches. UIButtonChildUnit finds its widget and button when it
 * starts, then moves the widget's colour towards the button's state in each frame, with Approach
 * keeping a speed for each colour part between frames. TouchFilter builds a large collider that
 * stays off until it is switched on.
 */
#include "ui/widgets/small_widgets.h"

#include <algorithm>
#include <cmath>

#include "core/only_one.h"

namespace {

constexpr int kTopmost = 10'000;
constexpr float kSame = 1 / 512.f;

// Moves a value smoothly towards its goal, at most `maxSpeed` a second.
void Approach(float& value, float goal, float& speed, float smoothTime, float maxSpeed) {
    // Limits the distance that counts, and with it the speed: 0.1 seconds at 100 a second allow at
    // most 10.
    const float reach = maxSpeed * smoothTime, away = std::clamp(value - goal, -reach, reach);
    const float pull = 2 / std::max(smoothTime, 0.0001f), step = Clock::Step();
    // Solves a damped spring for the whole step, so the movement hardly depends on the frame rate.
    const float push = speed + pull * away, left = std::exp(-pull * step);
    value += (away + push * step) * left - away;
    speed = (speed - pull * push * step) * left;
    // The exponential alone would only get closer and closer. Landing exactly on the goal lets
    // OnFrame return early.
    if (std::abs(value - goal) < kSame && std::abs(speed) < kSame) value = goal, speed = 0;
}

}  // namespace

Color UIButtonChildUnit::GetStateColor(Button::State state) const {
    switch (state) {
        case Button::State::kOver:
            return onHover;
        case Button::State::kPressed:
            return onPressed;
        case Button::State::kDisabled:
            return onDisabled;
        default:
            return onNormal;
    }
}

void UIButtonChildUnit::OnStart() {
    m_myImg = object->Get<Widget>();
    // A target that was set beforehand is kept.
    if (!target) target = object->Above<Button>();
}

void UIButtonChildUnit::OnFrame() {
    if (!target || !m_myImg) return;
    const Color goal = GetStateColor(target->GetState());
    Color color = m_myImg->Tint();
    if (color == goal) return;
    Approach(color.r, goal.r, m_r, smoothTime, maxSpeed);
    Approach(color.g, goal.g, m_g, smoothTime, maxSpeed);
    Approach(color.b, goal.b, m_b, smoothTime, maxSpeed);
    Approach(color.a, goal.a, m_a, smoothTime, maxSpeed);
    m_myImg->SetColor(color);
}

void TouchFilter::Build() {
    object->Add<Panel>()->SetDepth(kTopmost);
    object->SetLocalPosition({0, 0, -kTopmost});
    TouchCollider = object->Add<Collider>();
    TouchCollider->SetSize(4000, 4000);
    // Starts switched off, or it would catch touches as soon as it is built.
    TouchCollider->SetEnabled(false);
}

void TouchFilter::OnCreate() { OnlyOne(instance, this); }

void ForceColliderOn::OnStart() {
    if (auto* collider = object->Get<Collider>()) collider->SetEnabled(true);
}
