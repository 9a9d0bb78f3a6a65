#pragma once
#include "engine/widgets/button.h"

// Tags an object with a number.
class ObjNumber : public Component {
public:
    int32_t number = 0;
};

// Fades an icon or a caption to the colour of its button's state.
class UIButtonChildUnit : public Component {
public:
    Ref<Button> target;  // the nearest button on this object or above, unless set
    Color onNormal, onHover, onPressed, onDisabled;
    float smoothTime = 0.1f, maxSpeed = 100;

    Color GetStateColor(Button::State state) const;
    void OnStart() override;
    void OnFrame() override;

private:
    Ref<Widget> m_myImg;
    float m_r = 0, m_g = 0, m_b = 0, m_a = 0;  // how fast each part of the colour changes
};

// Catches touches on the whole screen while it is switched on.
class TouchFilter : public Component {
public:
    static inline Ref<TouchFilter> instance;
    static TouchFilter* Instance() { return instance.get(); }
    Ref<Collider> TouchCollider;

    void FilterOn(bool onoff) { TouchCollider->SetEnabled(onoff); }
    void OffFilter() { FilterOn(false); }
    void Build() override;
    void OnCreate() override;
};

class ForceColliderOn : public Component {
public:
    void OnStart() override;
};

class Disabler : public Component {
public:
    void OnStart() override { object->SetActive(false); }
};

// Forgets its card when it starts.
class CheckObj : public Component {
public:
    Ref<Widget> CheckCard;
    void OnStart() override { CheckCard = nullptr; }
};
