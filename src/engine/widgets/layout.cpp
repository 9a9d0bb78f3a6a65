/*
 * Places widgets by their anchors and derives the scale of the user interface from the window.
 * Run() updates the anchored widgets that are shown: each held side is found in the world,
 * converted to the parent's space and turned into a size and a position. UIRoot chooses how many
 * layout units are visible and passes the matching pixel density to Painter.
 */
#include "engine/widgets/layout.h"

#include <algorithm>
#include <cmath>

#include "engine/device/window.h"
#include "engine/scene/world.h"
#include "engine/widgets/painter.h"

namespace {

// Returns the point in the world where the side is held, without its offset. For a left or right side only its x
// counts, for the others its y.
std::optional<Vec2> Held(const Anchors::Side& side) {
    const float share = side.to.share;
    if (side.screen) {
        const Vec2 size = Window::Size();
        // The screen reaches from -1 to 1 in height and by the window's aspect to each side, so a
        // share of 0.5 is its middle.
        return Vec2{Mix(-size.x / size.y, size.x / size.y, share), Mix(-1.f, 1.f, share)};
    }
    const Object* target = side.to.target.get();
    if (!target) return {};
    const auto* widget = target->Get<Widget>();
    // A target without a widget counts as a single point, its origin.
    const auto [left, bottom, right, top] = widget ? widget->Bounds() : Box{};
    return Vec2(target->LocalToWorld(Vec2{Mix(left, right, share), Mix(bottom, top, share)}));
}

// Fits one dimension of a box. Held ends go where they are held; if only one end is held, the other keeps its distance.
void Fit(float& low, float& high, std::optional<float> heldLow, std::optional<float> heldHigh) {
    // The size is taken before either end moves: 10 to 30 with only the low end held at 50 becomes
    // 50 to 70.
    const float size = high - low;
    if (heldLow) low = *heldLow;
    if (heldHigh) high = *heldHigh;
    if (heldLow && !heldHigh) high = low + size;
    if (heldHigh && !heldLow) low = high - size;
}

}  // namespace

void Layout::Run() {
    // Widgets are updated in the order in which they got anchors, so a target later in the list is
    // read before this pass moves it.
    for (Widget* widget : anchored_)
        if (widget->IsShown()) Update(*widget);
}

void Layout::Update(Widget& widget) {
    if (!widget.anchors_) return;
    Object& object = *widget.object;
    const auto held = [&](int side) -> std::optional<float> {
        const auto& anchor = widget.anchors_->sides[side];
        const auto world = anchor ? Held(*anchor) : std::nullopt;
        if (!world) return {};
        const Vec2 at = object.Parent() ? Vec2(object.Parent()->WorldToLocal(*world)) : *world;
        // Odd sides are bottom and top. The offset is added after the conversion, so it counts in
        // the parent's units.
        return (side % 2 ? at.y : at.x) + anchor->to.offset;
    };
    const Vec3 place = object.LocalPosition(), scale = object.LocalScale();
    // The size is divided by the scale below.
    if (scale.x == 0 || scale.y == 0) return;
    auto [left, bottom, right, top] = widget.Bounds();
    left = left * scale.x + place.x, right = right * scale.x + place.x;
    bottom = bottom * scale.y + place.y, top = top * scale.y + place.y;
    Fit(left, right, held(0), held(2));
    Fit(bottom, top, held(1), held(3));
    widget.SetSize(static_cast<int>(std::lround((right - left) / scale.x)),
                   static_cast<int>(std::lround((top - bottom) / scale.y)));
    // The position is that of the pivot within the box: between 100 and 300, a lean of -1 gives
    // 100 and a lean of 0 gives 200.
    const Vec2 lean = Lean(widget.GetPivot());
    object.SetLocalPosition({Mix(left, right, (lean.x + 1) / 2), Mix(bottom, top, (lean.y + 1) / 2), place.z});
}

void Widget::SetAnchors(std::optional<Anchor> left, std::optional<Anchor> bottom, std::optional<Anchor> right,
                        std::optional<Anchor> top) {
    // Added only the first time, because the list does not check for duplicates.
    if (!anchors_) Layout::Add(this);
    anchors_ = std::make_unique<Anchors>();
    int side = 0;
    for (auto* anchor : {&left, &bottom, &right, &top}) {
        if (*anchor) anchors_->sides[side] = {**anchor, (*anchor)->target == nullptr};
        ++side;
    }
}

void Widget::SetAnchorOffsets(int left, int bottom, int right, int top) {
    if (!anchors_) return;
    int side = 0;
    for (int offset : {left, bottom, right, top})
        if (auto& anchor = anchors_->sides[side++]) anchor->to.offset = offset;
}

void Widget::UpdateAnchors() { Layout::Update(*this); }

UIRoot* UIRoot::Current() {
    static Ref<UIRoot> current;
    if (!current) current = World::First<UIRoot>();
    return current.get();
}

Vec2 UIRoot::VisibleSize() const {
    const Vec2 window = Window::Size();
    const float aspect = window.x / window.y;
    // The inner max keeps the bounds in order, which std::clamp requires. A design 1280 wide and
    // 720 high in a square window becomes 1280 by 1280.
    float tall = fitted ? height : std::clamp<float>(window.y, minimumHeight, std::max(minimumHeight, maximumHeight));
    tall = std::max(tall, width / aspect);  // never narrower than the design
    return {tall * aspect, tall};
}

void UIRoot::UpdateScale() {
    // Makes the visible height 2 world units. With 720 units in a window 1440 pixels high, the
    // density is 2.
    const float scale = 2 / VisibleSize().y;
    Painter::SetDensity(Window::Size().y * scale / 2);
    object->SetLocalScale({scale, scale, 1});
}

void UIRoot::UpdateAnchors() {
    for (auto* widget : object->AllBelow<Widget>()) widget->UpdateAnchors();
}
