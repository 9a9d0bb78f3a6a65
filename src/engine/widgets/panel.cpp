/*
 * Combines a panel's own state with that of the panels around it: being shown, alpha and clipping
 * are each asked outwards, from panel to panel. A new depth or order only marks the draw order as
 * unsorted, while entering and leaving mark layers as stale. The alpha of the widgets above is
 * kept in above_, where a negative value means that FinalAlpha has to compute it again.
 */
#include "engine/widgets/widget.h"

Panel::Panel() : layer_(std::make_shared<Layer>()) { layer_->panel = this; }

void Panel::SetDepth(int depth) {
    if (depth_ == depth) return;
    depth_ = depth;
    DrawOrder::MarkUnsorted();
}

void Panel::SetSortingOrder(int order) {
    if (order_ == order) return;
    order_ = order;
    DrawOrder::MarkUnsorted();
}

void Panel::SetAlpha(float alpha) { alpha_ = alpha; }

void Panel::SetClip(Vec2 center, Vec2 size) {
    clip_ = {center.x - size.x / 2, center.y - size.y / 2, center.x + size.x / 2, center.y + size.y / 2};
}

Panel* Panel::Outer() const {
    if (outer_) return outer_->panel;
    return object->Parent() ? object->Parent()->Above<Panel>() : nullptr;
}

bool Panel::Shown() const {
    if (!IsShown() || !Enabled() || depth_ < 0 || order_ < 0) return false;
    const Panel* outer = Outer();
    return !outer || outer->Shown();
}

float Panel::FinalAlpha() const {
    if (above_ < 0) above_ = Widget::AlphaFrom(object->Parent());
    const Panel* outer = Outer();
    return alpha_ * above_ * (outer ? outer->FinalAlpha() : 1);
}

bool Panel::Shows(Vec2 world) const {
    if (clip_) {
        // The clip is in the panel's own units, so the point is brought back from the world first.
        // Points exactly on the border count as inside.
        const Vec2 at = object->ToWorld().Back(world);
        const auto [left, bottom, right, top] = *clip_;
        if (at.x < left || at.x > right || at.y < bottom || at.y > top) return false;
    }
    const Panel* outer = Outer();
    return !outer || outer->Shows(world);
}

void Panel::OnParentChanged() {
    Leave();
    if (IsShown()) Enter();
}

void Panel::Enter() {
    above_ = -1;
    DrawOrder::MarkStale(layer_);
    DrawOrder::MarkStale(DrawOrder::LayerOf(object->Parent()));
}

void Panel::Leave() {
    if (outer_) DrawOrder::MarkStale(outer_);
    outer_.reset();
}

void Panel::Join(const LayerRef& outer) {
    if (outer_ == outer) return;
    outer_ = outer;
    above_ = -1;
}
