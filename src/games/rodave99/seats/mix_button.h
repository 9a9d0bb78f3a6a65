#pragma once
#include "ui/view.h"

// The player wants his bones paired otherwise.
struct MixWanted {};

// Over the own row: a tap on the bones mixes them.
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
