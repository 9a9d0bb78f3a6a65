#pragma once
#include <functional>
#include <optional>

#include "engine/widgets/widget.h"

// What happens to a collider.
enum class Touch { kOver, kOut, kPress, kRelease, kClick, kDragStart, kDragEnd };

// What answers the touches of the collider on its object, before the collider's own calls.
class Touchable : public Component {
public:
    virtual void OnTouch(Touch touch) = 0;
    // It takes touches away from what lies below, but nobody hears of them.
    virtual bool Deaf() const { return false; }
};

// What a finger's drag or the mouse wheel moves, unless the touched area uses the drag itself: the nearest one above.
class Scroller : public Component {
public:
    virtual void Drag(Vec2 movedInWorld, bool released) = 0;
    virtual void Turn(float steps) = 0;
};

// The area of an object that takes touches, apart from what is drawn. A touch goes to the topmost one that is drawn.
// Press and release on the same one make a click; moving far between them makes a drag and no click. Whoever hears a
// press hears its release, and the start of a drag its end, also when it was switched off meanwhile. An area beside a
// widget that is switched off or faded out takes no touches.
class Collider : public Widget {
public:
    std::function<void()> onPress, onRelease, onClick, onOver, onOut;
    std::function<void(Vec2 movedInWorld)> onDrag;
    std::function<void()> onDragStart, onDragEnd;

    // What a tap at this point would reach, by drawing order.
    static Collider* Topmost(Vec2 world);
    // What a ray along the view axis meets first: the lowest z, whatever is drawn above it.
    static Collider* Nearest(Vec2 world);
    // Where a tap would reach it now: at its middle, or at a part that nothing covers.
    std::optional<Vec2> TapPoint() const;
    bool CanBeTapped() const { return TapPoint().has_value(); }

    // Tells the components on its object, then makes its own call.
    void Tell(Touch touch);
    void TellDrag(Vec2 movedInWorld);
    bool UsesDrags() const { return onDrag || onDragStart || onDragEnd; }
    // Takes touches away from what lies below, but nobody hears of them: a greyed button.
    bool Deaf() const;
    // Neither hidden nor switched off nor deaf since it was pressed.
    bool StillPressed() const { return pressed_ && !Deaf(); }

    void OnHide() override;
    void OnEnabled(bool on) override;

private:
    bool Contains(Vec2 world) const;
    bool Seen() const;
    bool pressed_ = false;
};
