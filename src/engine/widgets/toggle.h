#pragma once
#include "engine/input/collider.h"

// Shows one of two looks and tells when its value changes.
class Toggle : public Touchable {
public:
    std::function<void(bool)> onChange;
    int group = 0;  // others of the same number below the same parent go off when this one goes on
    bool Value() const { return value_; }
    void SetValue(bool on, bool tell = true);
    void SetSprites(std::string off, std::string on);
    void OnTouch(Touch touch) override;
    void OnCreate() override { Show(); }

private:
    void Show();
    bool value_ = false;
    std::string off_, on_;
};
