#pragma once
#include "ui/view.h"

// Announced when the player wants the bones to be paired differently.
struct MixWanted {};

// A touch area over the player's own row, with a line that explains it: a tap on the bones pairs them anew.
class MixButton : public View {
public:
    static inline Ref<MixButton> instance;
    void Show(bool on) {
        if (on != touch_->ActiveSelf()) touch_->SetActive(on);
    }
    bool IsShown() const { return touch_->ActiveSelf(); }

protected:
    void Build() override;

private:
    void ClickMixBtn() { Announce(MixWanted{}); }

    FIELD(Object, touch_);
    FIELD(Sprite, sprMixExplain);
};
