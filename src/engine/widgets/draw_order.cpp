/*
 * Builds the back-to-front lists for drawing and picking, and only when they are asked for after a
 * change. MarkStale has one layer's lists collected anew, while MarkUnsorted only has the layers
 * put in order again. Update then starts at the base layer, and Append goes down through the
 * panels inside each layer.
 */
#include "engine/widgets/draw_order.h"

#include <algorithm>
#include <tuple>

#include "engine/input/collider.h"
#include "engine/scene/world.h"
#include "engine/widgets/painter.h"

namespace {

const LayerRef& Base() {
    static const auto layer = std::make_shared<Layer>();
    return layer;
}

Panel* PanelOn(const Object& object) {
    for (const auto& component : object.Components())
        if (auto* panel = dynamic_cast<Panel*>(component.get())) return panel;
    return nullptr;
}

template <class T>
void SortByDepth(std::vector<T*>& widgets) {
    // Widgets of equal depth keep the order in which Collect met them in the tree.
    std::stable_sort(widgets.begin(), widgets.end(), [](T* a, T* b) { return a->Depth() < b->Depth(); });
}

}  // namespace

const std::vector<LayerRef>& DrawOrder::Layers() {
    Update();
    return layers_;
}

const std::vector<Collider*>& DrawOrder::Colliders() {
    Update();
    return colliders_;
}

LayerRef DrawOrder::LayerOf(const Object* object) {
    const Panel* panel = object ? object->Above<Panel>() : nullptr;
    return panel ? panel->layer_ : Base();
}

void DrawOrder::MarkStale(const LayerRef& layer) {
    layer->stale = true;
    changed_ = true;
}

void DrawOrder::MarkUnsorted() { changed_ = true; }

void DrawOrder::Update() {
    if (!changed_) return;
    // Cleared before the work, so that a mark set during it leads to another update.
    changed_ = false;
    Painter::Wake();
    layers_.clear();
    colliders_.clear();
    Append(Base());
}

// Lists the layer and the shown panels inside it. Layers that are not stale keep their lists.
void DrawOrder::Append(const LayerRef& layer) {
    if (layer->stale) {
        layer->widgets.clear();
        layer->colliders.clear();
        layer->panels.clear();
        if (layer->panel)
            Collect(*layer->panel->object, layer);
        else
            for (const Object* root : World::Roots()) Collect(*root, layer);
        SortByDepth(layer->widgets);
        SortByDepth(layer->colliders);
        layer->stale = false;
        layer->rearranged = true;
    }
    layers_.push_back(layer);
    colliders_.insert(colliders_.end(), layer->colliders.begin(), layer->colliders.end());

    // Sorted anew on each update even if the layer isn't stale, because depths may have changed.
    // The copy leaves layer->panels in tree order, which decides ties.
    auto inside = layer->panels;
    // Outside panels depth counts first, inside a panel the sorting order does. Take A with depth
    // 1 and order 5, and B with depth 2 and order 0: in the base layer A lies behind B, inside a
    // panel B lies behind A.
    std::stable_sort(inside.begin(), inside.end(), [&](const Panel* a, const Panel* b) {
        return layer->panel ? std::tuple(a->SortingOrder(), a->Depth()) < std::tuple(b->SortingOrder(), b->Depth())
                            : std::tuple(a->Depth(), a->SortingOrder()) < std::tuple(b->Depth(), b->SortingOrder());
    });
    for (const Panel* panel : inside)
        if (panel->Enabled() && panel->Depth() >= 0 && panel->SortingOrder() >= 0) Append(panel->layer_);
}

void DrawOrder::Collect(const Object& object, const LayerRef& layer) {
    if (!object.Active()) return;
    Panel* panel = PanelOn(object);
    // The layer's own panel is met at the start of its walk and must not end it. Any other panel
    // does: it is listed here, and what is below it is collected for its own layer.
    if (panel && panel != layer->panel) {
        if (!panel->IsShown()) return;
        panel->Join(layer);
        layer->panels.push_back(panel);
        return;
    }
    for (const auto& component : object.Components()) {
        auto* widget = component->IsShown() && component->Enabled() ? dynamic_cast<Widget*>(component.get()) : nullptr;
        if (!widget) continue;
        widget->Join(layer);
        // Colliders are widgets too, but go into the list for picking instead of the one for
        // drawing.
        if (auto* collider = dynamic_cast<Collider*>(widget))
            layer->colliders.push_back(collider);
        else
            layer->widgets.push_back(widget);
    }
    for (const Object* child : object.Children()) Collect(*child, layer);
}
