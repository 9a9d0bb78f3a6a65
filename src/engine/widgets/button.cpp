/*
 * Turns touches into states and shows each state on the sprite of the same object. Touches,
 * SetUsable and OnHide set the state through SetState, and Show then derives picture, caption
 * alpha and grey tint from it.
 */
#include "engine/widgets/button.h"

#include "engine/device/audio.h"
#include "engine/widgets/sprite.h"

namespace {
constexpr Color kGrey = Color::Hex(0x8C8C8C);
constexpr float kFaded = 0.5f;
}  // namespace

void Button::SetSprites(std::string normal, std::string over, std::string pressed, std::string disabled) {
    sprites_ = {std::move(normal), std::move(over), std::move(pressed), std::move(disabled)};
    Show();
}

void Button::SetSprite(State state, std::string name) {
    sprites_[static_cast<size_t>(state)] = std::move(name);
    if (state == state_) Show();
}

void Button::SetUsable(bool usable) {
    if (usable_ == usable) return;
    usable_ = usable;
    SetState(!usable ? State::kDisabled : over_ ? State::kOver : State::kNormal);
}

void Button::SetState(State state) {
    state_ = state;
    Show();
}

// Shows the look of the current state. A disabled button that shows the normal picture gets a grey tint.
void Button::Show() {
    auto* sprite = object ? object->Get<Sprite>() : nullptr;
    if (!sprite) return;
    const std::string& normal = sprites_[0];
    const std::string& own = sprites_[static_cast<size_t>(state_)];
    // If both names are empty, the sprite keeps the picture it has.
    if (const auto& name = own.empty() ? normal : own; !name.empty()) sprite->SetSprite(name);
    if (caption) caption->SetAlpha(state_ == State::kDisabled ? kFaded : 1);
    const bool grey = state_ == State::kDisabled && (own.empty() || own == normal);
    // tint_ is filled exactly while the grey is on. Without the test for it, a second Show would
    // save the grey as the original tint.
    if (grey && !tint_) {
        tint_ = sprite->Tint();
        sprite->SetTint(kGrey);
    } else if (!grey && tint_) {
        sprite->SetTint(*std::exchange(tint_, std::nullopt));
    }
}

void Button::OnTouch(Touch touch) {
    switch (touch) {
        case Touch::kOver:
        case Touch::kOut:
            // Tracked even while the button is unusable, so that SetUsable can pick the right look
            // later.
            over_ = touch == Touch::kOver;
            [[fallthrough]];
        case Touch::kRelease:
        case Touch::kDragStart:
            // Release and drag start leave over_ alone: a button released under the pointer
            // returns to kOver, otherwise to kNormal.
            if (usable_) SetState(over_ ? State::kOver : State::kNormal);
            break;
        case Touch::kPress:
            SetState(State::kPressed);
            break;
        case Touch::kClick:
            if (soundVolume > 0) AudioClip::PlayOnce("CLICK", soundVolume);
            onClick();
            break;
        case Touch::kDragEnd:
            break;
    }
}

void Button::OnCreate() {
    auto* sprite = object->Get<Sprite>();
    // A normal picture set earlier takes precedence over the sprite's own.
    if (sprite && sprites_[0].empty()) sprites_[0] = sprite->SpriteName();
}

void Button::OnHide() {
    over_ = false;
    if (usable_) SetState(State::kNormal);
}
