#pragma once
#include "engine/widgets/widget.h"

// Returns how far a pivot lies from its widget's middle, in halves of the widget's size.
Vec2 Lean(Pivot pivot);

// Where the sides of a widget are held: left, bottom, right, top. Sides without an entry are free.
struct Anchors {
    struct Side {
        Anchor to;
        bool screen;  // no target was given; one that is gone holds nothing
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
