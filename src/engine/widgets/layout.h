#pragma once
#include "engine/widgets/widget.h"

// Returns how far a pivot lies from its widget's middle, in halves of the widget's size.
Vec2 Lean(Pivot pivot);

// The places that hold the sides of a widget: left, bottom, right, top. A side without an entry is free, and so is one
// whose target is gone.
struct Anchors {
    struct Side {
        Anchor to;
        bool screen;  // held by the screen, because no target was given
    };
    std::array<std::optional<Side>, 4> sides;
};

// Moves and sizes widgets as their anchors demand.
class Layout {
public:
    // Called once a frame, before the drawing.
    static void Run();
    static void Update(Widget& widget);
    static void Add(Widget* widget) { anchored_.push_back(widget); }
    static void Forget(Widget* widget) { std::erase(anchored_, widget); }

private:
    static inline std::vector<Widget*> anchored_;
};
