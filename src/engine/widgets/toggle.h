#pragma once
#include "engine/input/collider.h"

// A switch that is on or off, with a look for each.
class Toggle : public Touchable {
public:
    std::function<void(bool)> onChange;
    int group = 0;  // toggles of the same number below the same parent go off when this one goes on; 0: no group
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
