#include "engine/widgets/toggle.h"

#include "engine/widgets/sprite.h"

void Toggle::SetValue(bool on, bool tell) {
    if (value_ == on) return;
    value_ = on;
    Show();
    if (on && group && object->Parent())
        for (Toggle* other : object->Parent()->AllBelow<Toggle>())
            if (other != this && other->group == group) other->SetValue(false, tell);
    const auto call = onChange;
    if (tell && call) call(on);
}

void Toggle::SetSprites(std::string off, std::string on) {
    off_ = std::move(off);
    on_ = std::move(on);
    Show();
}

void Toggle::OnTouch(Touch touch) {
    // A tap never switches a toggle of a group off, so that one of them stays on.
    if (touch == Touch::kClick) SetValue(group ? true : !value_);
}

void Toggle::Show() {
    const std::string& name = value_ ? on_ : off_;
    auto* sprite = object ? object->Get<Sprite>() : nullptr;
    if (sprite && !name.empty()) sprite->SetSprite(name);
}
