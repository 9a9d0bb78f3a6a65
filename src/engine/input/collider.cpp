/*
 * Finds which collider a point reaches and passes touches on to components and callbacks. Topmost
 * walks the draw order and skips whatever is faded out, switched off or clipped by its panel.
 * TapPoint asks Topmost about sample points, so it agrees with what a real touch would hit. Tell
 * and TellDrag deliver the events, and pressed_ remembers whether a press is still good for a
 * click.
 */
#include "engine/input/collider.h"

#include <algorithm>

Collider* Collider::Topmost(Vec2 world) {
    const auto& all = DrawOrder::Colliders();
    // Goes from the last drawn to the first. A deaf collider is returned too, which is how it
    // shields those below it.
    for (auto one = all.rbegin(); one != all.rend(); ++one) {
        const Collider& area = **one;
        if (!area.Contains(world) || !area.Seen()) continue;
        const Panel* panel = area.OwnPanel();
        if (!panel || panel->Shows(world)) return *one;
    }
    return nullptr;
}

Collider* Collider::Nearest(Vec2 world) {
    Collider* nearest = nullptr;
    // With equal z the later one in the draw order wins, because of the `<=`.
    for (Collider* area : DrawOrder::Colliders())
        if (area->Contains(world) && (!nearest || area->object->ToWorld().z <= nearest->object->ToWorld().z))
            nearest = area;
    return nearest;
}

bool Collider::Contains(Vec2 world) const {
    const Affine& place = object->ToWorld();
    // A zero determinant, as from a scale of 0, can't be inverted by Back.
    if (place.a * place.d == place.b * place.c) return false;
    const Vec2 at = place.Back(world);
    const auto [left, bottom, right, top] = Bounds();
    // The right and top edges are excluded, so two areas that share an edge never both contain a
    // point on it.
    return at.x >= left && at.x < right && at.y >= bottom && at.y < top;
}

// Whether the collider is not faded out and all widgets on its object are switched on.
bool Collider::Seen() const {
    const auto& beside = object->Components();
    return FinalAlpha() >= kInvisible && std::all_of(beside.begin(), beside.end(), [](const auto& one) {
               return one->Enabled() || !dynamic_cast<const Widget*>(one.get());
           });
}

std::optional<Vec2> Collider::TapPoint() const {
    if (!IsShown() || !Enabled() || Deaf()) return {};
    // Samples lie in the middle of 9 x 9 cells. Column 4 gives (4 + 0.5) / 9 = 0.5, the exact
    // middle. An uncovered part that falls between the samples isn't found.
    constexpr int kSteps = 9;
    const auto [left, bottom, right, top] = Bounds();
    const auto reached = [&](int column, int row) -> std::optional<Vec2> {
        const Vec2 at = object->ToWorld()(
            Vec2{Mix(left, right, (column + 0.5f) / kSteps), Mix(bottom, top, (row + 0.5f) / kSteps)});
        return Topmost(at) == this ? std::optional(at) : std::nullopt;
    };
    if (const auto middle = reached(kSteps / 2, kSteps / 2)) return middle;
    for (int i = 0; i < kSteps * kSteps; ++i)
        if (const auto at = reached(i % kSteps, i / kSteps)) return at;
    return {};
}

bool Collider::Deaf() const {
    for (const auto& component : object->Components())
        if (const auto* one = dynamic_cast<Touchable*>(component.get()); one && one->Deaf()) return true;
    return false;
}

void Collider::Tell(Touch touch) {
    // A handler may destroy this collider, which empties the reference. The loop goes by index and
    // rereads the size because handlers may also change the components.
    const Ref<Collider> self = this;
    if (touch == Touch::kPress) pressed_ = true;
    for (size_t i = 0; self && i < object->Components().size(); ++i) {
        auto* one = dynamic_cast<Touchable*>(object->Components()[i].get());
        if (one && one->Enabled()) Guarded("touch", [&] { one->OnTouch(touch); });
    }
    if (!self) return;
    // In the order of Touch.
    const std::function<void()> calls[] = {onOver, onOut, onPress, onRelease, onClick, onDragStart, onDragEnd};
    if (const auto& call = calls[static_cast<size_t>(touch)]) Guarded("touch", call);
}

void Collider::TellDrag(Vec2 movedInWorld) {
    if (const auto call = onDrag) Guarded("drag", [&] { call(movedInWorld); });
}

void Collider::OnHide() {
    Widget::OnHide();
    pressed_ = false;
}

// Switching off and on again between press and release also ends the press, so no click follows.
void Collider::OnEnabled(bool on) {
    Widget::OnEnabled(on);
    pressed_ = false;
}
