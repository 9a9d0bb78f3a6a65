/*
 * Scales relative to the size noted in `OnCreate`, so interrupted presses don't add up. Hiding
 * kills the running tween and restores that size at once, since no release may follow.
 */
#pragma once
#include "engine/input/collider.h"
#include "engine/motion/tween.h"

// Shrinks a button a little while it is pressed.
class GivesWay : public Touchable {
public:
    void OnTouch(Touch touch) override {
        if (touch == Touch::kPress) Go(0.95f);
        if (touch == Touch::kRelease) Go(1);
    }
    void OnCreate() override { rest_ = object->LocalScale(); }
    void OnHide() override {
        moving_.Kill();
        object->SetLocalScale(rest_);
    }

private:
    void Go(float share) {
        moving_.Kill();
        moving_ = Tween::Scale(object, rest_ * share, 0.3f);
    }

    Vec3 rest_;
    Tween moving_;
};
