#pragma once
#include "engine/widgets/widget.h"

// A reference to a scene object, made from the object itself or from any of its components.
class Thing : public Ref<Object> {
public:
    Thing(Object* object) : Ref(object) {}
    Thing(Component* part) : Ref(part ? part->object : nullptr) {}
    template <class T>
    requires(std::same_as<T, Object> || std::derived_from<T, Component>) Thing(const Ref<T>& named)
        : Thing(named.get()) {}
};

// A reference to something that can fade: a widget, or a panel with everything in it.
class Fading : public Ref<Component> {
public:
    Fading(Widget* widget) : Ref(widget) {}
    Fading(Panel* panel) : Ref(panel), panel_(true) {}
    template <class T>
    requires(std::derived_from<T, Widget> || std::same_as<T, Panel>) Fading(const Ref<T>& named)
        : Fading(named.get()) {}

    float Alpha() const { return panel_ ? static_cast<Panel&>(**this).Alpha() : static_cast<Widget&>(**this).Alpha(); }
    void SetAlpha(float alpha) const {
        panel_ ? static_cast<Panel&>(**this).SetAlpha(alpha) : static_cast<Widget&>(**this).SetAlpha(alpha);
    }

private:
    bool panel_ = false;
};
