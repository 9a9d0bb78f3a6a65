#pragma once
#include "engine/device/window.h"

// Calls `place` with the visible size of the screen, in layout units: once at the beginning and whenever the size
// changes.
class ScreenFit : public Component {
public:
    explicit ScreenFit(std::function<void(Vec2 visible)> place) : place_(std::move(place)) {}
    void OnCreate() override { OnFrame(); }
    void OnFrame() override {
        if (!root_) root_ = object->Above<UIRoot>();
        if (!root_) return;
        const Vec2 visible = root_->VisibleSize();
        if (std::exchange(seen_, visible) != visible) place_(visible);
    }

private:
    const std::function<void(Vec2)> place_;
    Ref<UIRoot> root_;
    Vec2 seen_;
};
