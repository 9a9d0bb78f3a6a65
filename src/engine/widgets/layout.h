#pragma once
#include "engine/widgets/widget.h"

// How far a pivot lies from its widget's middle, in halves of the size.
Vec2 Lean(Pivot pivot);

// The sides of a widget that are held somewhere: left, bottom, right, top.
struct Anchors {
    struct Side {
        Anchor to;
        bool screen;  // asked for no target; one that is gone holds nothing
    };
    std::array<std::optional<Side>, 4> sides;
};

// Keeps anchored widgets where their anchors want them.
class Layout {
public:
    // Once a frame, before it is drawn.
    static void Run();
    static void Update(Widget& widget);
    static void Add(Widget* widget) { anchored_.push_back(widget); }
    static void Forget(Widget* widget) { std::erase(anchored_, widget); }

private:
    static inline std::vector<Widget*> anchored_;
};
