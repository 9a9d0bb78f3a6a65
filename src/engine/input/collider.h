#pragma once
#include <functional>
#include <optional>

#include "engine/widgets/widget.h"

enum class Touch { kOver, kOut, kPress, kRelease, kClick, kDragStart, kDragEnd };

// A component that reacts to the touches of the collider on the same object.
class Touchable : public Component {
public:
    virtual void OnTouch(Touch touch) = 0;
    // Whether it makes the collider on its object ignore touches. Colliders below don't get them either.
    virtual bool Deaf() const { return false; }
};

// A component that a finger's drag or the mouse wheel scrolls. The nearest enabled one on the touched object or its
// parents is used. A collider that uses drags itself keeps them.
class Scroller : public Component {
public:
    virtual void Drag(Vec2 movedInWorld, bool released) = 0;
    virtual void Turn(float steps) = 0;
};

// The area of an object that takes touches, independent of what the object draws. A click needs a press and a release
// on the same collider, without a drag. A collider can't be pressed while it is faded out or a widget on the same
// object is switched off. Once pressed, it still gets the drag and the release if it is hidden meanwhile.
class Collider : public Widget {
public:
    std::function<void()> onPress, onRelease, onClick, onOver, onOut;
    std::function<void(Vec2 movedInWorld)> onDrag;
    std::function<void()> onDragStart, onDragEnd;

    // Returns the collider that a tap at this point would reach, by drawing order.
    static Collider* Topmost(Vec2 world);
    // Returns the collider with the lowest z at this point, whatever is drawn above it.
    static Collider* Nearest(Vec2 world);
    // Returns a point where a tap would reach this collider now, or nothing if none is found.
    std::optional<Vec2> TapPoint() const;
    bool CanBeTapped() const { return TapPoint().has_value(); }

    // Passes the event to the enabled Touchable components on its object, then makes its own call.
    void Tell(Touch touch);
    void TellDrag(Vec2 movedInWorld);
    bool UsesDrags() const { return onDrag || onDragStart || onDragEnd; }
    // Whether it ignores touches, like a greyed button. Colliders below don't get them either.
    bool Deaf() const;
    // Whether it was neither hidden nor switched off since it was pressed, and doesn't ignore touches.
    bool StillPressed() const { return pressed_ && !Deaf(); }

    void OnHide() override;
    void OnEnabled(bool on) override;

private:
    bool Contains(Vec2 world) const;
    bool Seen() const;
    bool pressed_ = false;
};
