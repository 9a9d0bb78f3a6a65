#pragma once
#include <memory>
#include <vector>

class Collider;
class Object;
class Panel;
class Widget;

// The widgets and colliders of one panel, from back to front, and the panels inside it.
struct Layer {
    Panel* panel = nullptr;  // null: the layer of everything that is in no panel
    std::vector<Widget*> widgets;
    std::vector<Collider*> colliders;
    std::vector<Panel*> panels;  // panels directly inside, above its widgets
    bool stale = true;           // whether the lists have to be made again

    bool rearranged = true;        // whether the lists were made again since the layer was last drawn
    std::vector<Widget*> changed;  // widgets that have to be drawn again
    std::shared_ptr<struct Canvas> canvas;
};
using LayerRef = std::shared_ptr<Layer>;

// The order in which everything lies on the screen, for drawing and for picking. A panel with a depth or sorting order
// below 0 is left out with everything inside it.
class DrawOrder {
public:
    // Returns the layers that are drawn, from back to front.
    static const std::vector<LayerRef>& Layers();
    // Returns the colliders from back to front, including those that are faded out or clipped by their panel.
    static const std::vector<Collider*>& Colliders();

    // Returns the layer that the widgets of this object belong to.
    static LayerRef LayerOf(const Object* object);
    static void MarkStale(const LayerRef& layer);
    // Called when a panel's depth or sorting order has changed, or when it was switched on or off.
    static void MarkUnsorted();

private:
    static void Update();
    static void Collect(const Object& object, const LayerRef& layer);
    static void Append(const LayerRef& layer);

    static inline std::vector<LayerRef> layers_;
    static inline std::vector<Collider*> colliders_;
    static inline bool changed_ = true;
};
