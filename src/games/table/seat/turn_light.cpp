/*
 * Draws pulsing glows around the player's cards and usable buttons. Light stores both lists, and
 * OnFrame measures them again on each frame through Surround, so the glows follow what moves. Glow
 * 0 belongs to the cards together and glow i + 1 to button i. Build has to run before Instance is
 * used.
 */
#include "games/table/seat/turn_light.h"

#include <algorithm>
#include <cmath>

#include "games/table/layers.h"

void TurnLight::Build() {
    Instance = this;
    panel_ = Layer({}, TableLayer::kCards - 1);
}

void TurnLight::Light(std::vector<Ref<Object>> cards, std::vector<Ref<Object>> buttons) {
    cards_ = std::move(cards);
    buttons_ = std::move(buttons);
    // Places or hides the glows at once rather than on the next frame.
    OnFrame();
}

void TurnLight::OnFrame() {
    constexpr float kBreath = 1.6f, kTwoPi = 6.2831853f;  // `kBreath` is in seconds
    phase_ = std::fmod(phase_ + Clock::Step() / kBreath, 1.f);
    panel_->SetAlpha(0.75f + 0.25f * std::cos(phase_ * kTwoPi));
    Surround(0, cards_);
    for (size_t i = 0; i < buttons_.size(); ++i) {
        const auto* button = buttons_[i] ? buttons_[i]->Get<Button>() : nullptr;
        // A greyed button passes an empty list, which hides its glow; a null one is skipped in
        // Surround.
        Surround(i + 1, button && !button->Usable() ? std::vector<Ref<Object>>{} : std::vector{buttons_[i]});
    }
    // Glows are kept for reuse, so those left from a longer list of buttons must be hidden.
    for (size_t i = buttons_.size() + 1; i < lights_.size(); ++i) Surround(i, {});
}

void TurnLight::Surround(size_t light, const std::vector<Ref<Object>>& things) {
    constexpr float kWider = 45;
    while (lights_.size() <= light) {
        const auto in = In(panel_->object);
        lights_.push_back(Image({}, "TURN_GLOW", {120, 120}, "Table"));
    }
    // The box starts inside out. If nothing visible widens it, low.x stays above high.x and the
    // glow is hidden.
    Vec2 low{1e6f, 1e6f}, high{-1e6f, -1e6f};
    for (const auto& thing : things) {
        if (!thing) continue;
        for (const Widget* widget : thing->AllBelow<Widget>(false)) {
            if (widget->FinalAlpha() < 0.5f || dynamic_cast<const Collider*>(widget)) continue;
            const auto [left, bottom, right, top] = widget->Bounds();
            for (const Vec2 corner : {Vec2{left, bottom}, Vec2{right, bottom}, Vec2{left, top}, Vec2{right, top}}) {
                const Vec2 at = object->WorldToLocal(widget->object->LocalToWorld(corner));
                low = {std::min(low.x, at.x), std::min(low.y, at.y)};
                high = {std::max(high.x, at.x), std::max(high.y, at.y)};
            }
        }
    }
    Sprite* glow = lights_[light].get();
    glow->object->SetActive(low.x < high.x);
    if (low.x >= high.x) return;
    glow->object->SetLocalPosition((low + high) * 0.5f);
    glow->SetSize(static_cast<int>(high.x - low.x + 2 * kWider), static_cast<int>(high.y - low.y + 2 * kWider));
}
