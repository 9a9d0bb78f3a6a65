#pragma once
#include <functional>

#include "engine/scene/object.h"

// Lays its object's active children out in rows.
class Grid : public Component {
public:
    Vec2 cell{100, 100};
    int columns = 0;  // 0: all in one row
    bool byName = false;
    bool pages = false;  // after a touch or a turn of the wheel, the scroll view moves a child to its middle
    void Reposition();
    // Scrolls until the child is in the middle. Calls onCenter at once, unless the child is already the centred one.
    void CenterOn(Object* child);
    Object* Centered() const { return centered_.get(); }
    std::function<void(Object*)> onCenter;
    void OnStart() override;

private:
    std::vector<Object*> Shown() const;
    void CenterNearest();
    Ref<Object> centered_;
};
