/*
 * Keeps a widget's look, its layer and its share of inherited alpha. Setters that change the look
 * call Redraw, which lists the widget once in its layer, while a new depth or parent marks whole
 * layers as stale. Join ties the widget to a layer and Leave releases it. Inherited alpha is
 * cached in above_ up to the nearest panel, whose own alpha is multiplied in by FinalAlpha; a
 * negative value means unknown.
 */
#include "engine/widgets/widget.h"

#include "engine/widgets/layout.h"

Vec2 Lean(Pivot pivot) {
    // Indexed by Pivot, so the order must match the enum: rows from top to bottom, each from left
    // to right.
    static constexpr Vec2 kLeans[]{{-1, 1}, {0, 1}, {1, 1}, {-1, 0}, {0, 0}, {1, 0}, {-1, -1}, {0, -1}, {1, -1}};
    return kLeans[static_cast<size_t>(pivot)];
}

Widget::Widget() = default;
Widget::~Widget() {
    Leave();
    if (anchors_) Layout::Forget(this);
}

void Widget::SetDepth(int depth) {
    if (depth_ == depth) return;
    depth_ = depth;
    if (layer_) DrawOrder::MarkStale(layer_);
}

void Widget::SetSize(int width, int height) {
    if (width_ == width && height_ == height) return;
    width_ = width;
    height_ = height;
    Redraw();
}

void Widget::SetAlpha(float alpha) {
    if (color_.a == alpha) return;
    color_.a = alpha;
    // ForgetAlpha also clears this widget's cache, but that excludes the widget's own alpha and is
    // still right, so it is put back.
    const float own = above_;
    ForgetAlpha(*object);
    above_ = own;
    Redraw();
}

void Widget::SetTint(Color color) { SetColor({color.r, color.g, color.b, color_.a}); }

void Widget::SetColor(Color color) {
    if (color_ == color) return;
    // This must come before color_ is assigned. Otherwise SetAlpha would find the alpha unchanged
    // and the widgets below would keep their old caches.
    SetAlpha(color.a);
    color_ = color;
    Redraw();
}

void Widget::SetPivot(Pivot pivot) {
    const Vec2 moved = Lean(pivot) - Lean(pivot_);
    pivot_ = pivot;
    // Moves the object by as much as the pivot moves, so the widget stays where it is on the
    // screen. For a width of 100, going from the centre to the left edge shifts it by -50.
    object->SetPosition(object->LocalToWorld({moved.x * width_ / 2, moved.y * height_ / 2}));
    Redraw();
}

Box Widget::Bounds() const {
    const Vec2 lean = Lean(pivot_);
    // A lean of -1 puts the left edge at 0, 0 puts it at minus half the width and 1 at minus the
    // width.
    const float left = -width_ * (lean.x + 1) / 2, bottom = -height_ * (lean.y + 1) / 2;
    return {left, bottom, left + width_, bottom + height_};
}

// A widget without a slot in the canvas need not be listed as changed: it is drawn anyway when it gets one. A collider
// never has one.
void Widget::Redraw() {
    if (changed_ || !layer_ || slot_ < 0) return;
    changed_ = true;
    layer_->changed.push_back(this);
}

float Widget::FinalAlpha() const {
    if (above_ < 0) above_ = AlphaFrom(object, this);
    const Panel* panel = OwnPanel();
    return color_.a * above_ * (panel ? panel->FinalAlpha() : 1);
}

Panel* Widget::OwnPanel() const { return layer_ ? layer_->panel : object->Above<Panel>(); }

void Widget::OnParentChanged() {
    Leave();
    above_ = -1;
    if (IsShown() && Enabled()) Enter();
}

void Widget::Enter() { DrawOrder::MarkStale(DrawOrder::LayerOf(object)); }

void Widget::Leave() {
    if (!layer_) return;
    DrawOrder::MarkStale(layer_);
    layer_.reset();
}

void Widget::Join(const LayerRef& layer) {
    if (layer_ == layer) return;
    layer_ = layer;
    above_ = -1;
    // A slot belongs to the old layer's canvas. Until the new one gives a slot, Redraw has nothing
    // to do.
    slot_ = -1;
    changed_ = false;
}

float Widget::AlphaFrom(const Object* object, const Widget* except) {
    float alpha = 1;
    for (bool inside = true; object && inside; object = object->Parent())
        for (const auto& component : object->Components()) {
            const auto* widget = dynamic_cast<const Widget*>(component.get());
            if (widget && widget != except) alpha *= widget->color_.a;
            // The rest of this object's components still count, whatever their order; only its
            // parents are left to the panel's own alpha.
            if (dynamic_cast<const Panel*>(component.get())) inside = false;
        }
    return alpha;
}

void Widget::ForgetAlpha(const Object& object) {
    for (const auto& component : object.Components())
        if (auto* widget = dynamic_cast<Widget*>(component.get())) {
            widget->above_ = -1;
            widget->Redraw();
        }
    for (const Object* child : object.Children())
        if (auto* panel = child->Get<Panel>())
            panel->above_ = -1;
        else
            ForgetAlpha(*child);
}
