#pragma once
#include <memory>
#include <vector>

class Collider;
class Object;
class Panel;
class Widget;

// What one panel shows, from back to front.
struct Layer {
    Panel* panel = nullptr;  // none: everything that lies below no panel
    std::vector<Widget*> widgets;
    std::vector<Collider*> colliders;
    std::vector<Panel*> panels;  // directly inside; they lie above its widgets
    bool stale = true;           // something came, went or changed its depth

    bool rearranged = true;        // listed anew since it was drawn last
    std::vector<Widget*> changed;  // look or place differ from what was drawn last
    std::shared_ptr<struct Canvas> canvas;
};
using LayerRef = std::shared_ptr<Layer>;

// What lies over what, for drawing and for picking. Only what is shown is listed: a panel below 0 is left out with
// everything inside it, though it stays active.
class DrawOrder {
public:
    // From back to front.
    static const std::vector<LayerRef>& Layers();
    // From back to front: the last one under a finger is the topmost. Those that are faded out are listed too, so ask
    // for their FinalAlpha, and for their panel's clip.
    static const std::vector<Collider*>& Colliders();

    // The layer in which what hangs on this object lies.
    static LayerRef LayerOf(const Object* object);
    static void MarkStale(const LayerRef& layer);
    // Panels lie differently among each other.
    static void MarkUnsorted();

private:
    static void Update();
    static void Collect(const Object& object, const LayerRef& layer);
    static void Append(const LayerRef& layer);

    static inline std::vector<LayerRef> layers_;
    static inline std::vector<Collider*> colliders_;
    static inline bool changed_ = true;
};
