/*
 * Scrolls content by one number, its place, which grows from the start towards the end and is the
 * content's local x with its sign turned, or its local y. Limits derives the valid places from the
 * clip and the content's bounds, and MoveTo applies a place, updates the bar and reports movement.
 * While the content is held, Drag moves it at once and OnFrame turns the collected way into a
 * speed. After the release, Settle uses that speed until the content rests.
 */
#include "engine/widgets/scroll_view.h"

#include <algorithm>
#include <cmath>

#include "engine/motion/clip_player.h"

namespace {

constexpr float kWheelStep = 90;    // layout units for one notch
constexpr float kSlowdown = 4;      // how fast a thrown list loses its speed, per second
constexpr float kPullBack = 12;     // how fast the content comes back from beyond its end or glides to its goal
constexpr float kSlowest = 8;       // layout units a second; only slower content comes to rest
constexpr float kBeyondEnd = 0.4f;  // share of a finger's way that the content follows beyond its end
constexpr float kFollow = 30;       // how fast the speed of a later throw follows the finger's speed

// Returns the share of a gap that closes within this time. Two half steps leave as much of the gap
// as a whole one, so motion doesn't depend on the frame rate. At 12 per second, a step of 1/60 s
// gives 1 - exp(-0.2), about 0.18.
float Share(float perSecond, float seconds) { return 1 - std::exp(-perSecond * seconds); }

}  // namespace

void ScrollBar::Show(float size, float amount, bool horizontal) const {
    if (!back || !bar) return;
    const bool needed = size < 1;
    back->SetEnabled(needed);
    bar->SetEnabled(needed);
    const auto [left, bottom, right, top] = back->Bounds();
    const float length = horizontal ? right - left : top - bottom;
    // The handle is at least 40 units long, or as long as the bar if that is shorter. With a
    // length of 200, a size of 0.1 gives 40 instead of 20, and an amount of 0.5 puts its middle at
    // 160 * 0.5 + 20 = 100.
    const int own = std::max(static_cast<int>(length * size), std::min(40, static_cast<int>(length)));
    horizontal ? bar->SetWidth(own) : bar->SetHeight(own);
    const float way = (length - own) * amount + own / 2.f;
    const Vec2 middle = horizontal ? Vec2{left + way, (bottom + top) / 2} : Vec2{(left + right) / 2, top - way};
    bar->object->SetPosition(back->object->LocalToWorld(middle));
}

void ScrollView::SetContent(Object* content) {
    content_ = content;
    atStart_ = true;
}

void ScrollView::SetBar(Sprite* back, Sprite* bar) {
    bar_ = {back, bar};
    Refresh();
    auto* handle = bar->object->Get<Collider>();
    if (!handle) return;
    handle->onDrag = [self = Ref(this)](Vec2 moved) {
        const auto [left, bottom, right, top] = self->bar_.back->Bounds();
        // Only the room that the handle leaves free counts as its way: on a bar of 200 with a
        // share of 0.25, dragging by 75 of 150 scrolls half the range. Along counts upwards and to
        // the left, the opposite of the handle's way, hence the minus below.
        const float free = (self->horizontal ? right - left : top - bottom) * (1 - self->BarSize());
        if (free > 0) self->SetAmount(self->Amount() - self->Along(moved) / free);
    };
}

// Returns how far a movement goes in the direction in which the content scrolls on: to the left, or upwards.
float ScrollView::Along(Vec2 movedInWorld) const {
    // Subtracting the converted origin removes the object's position, so that only its rotation
    // and scale affect the movement.
    const Vec2 moved = object->ToWorld().Back(movedInWorld) - object->ToWorld().Back({});
    return horizontal ? -moved.x : moved.y;
}

float ScrollView::Place() const {
    const Vec3& at = content_->LocalPosition();
    return horizontal ? -at.x : at.y;
}

Box ScrollView::Window() const {
    const auto* panel = object->Get<Panel>();
    return panel && panel->Clip() ? *panel->Clip() : Box{};
}

// Returns the box around all active widgets of the content except colliders, in view or not, measured from the
// content's place.
Box ScrollView::ContentBounds() const {
    std::optional<Box> all;
    const Vec2 origin = content_->LocalPosition();
    for (Widget* widget : content_->AllBelow<Widget>(false)) {
        if (dynamic_cast<Collider*>(widget)) continue;
        const auto [left, bottom, right, top] = widget->Bounds();
        for (const Vec2 corner : {Vec2{left, bottom}, {right, bottom}, {left, top}, {right, top}}) {
            const Vec2 at = object->WorldToLocal(widget->object->LocalToWorld(corner)) - origin;
            // The first corner starts the box. Starting from an empty box would wrongly include
            // the content's origin.
            const Box so = all.value_or(Box{at.x, at.y, at.x, at.y});
            all = {std::min(so[0], at.x), std::min(so[1], at.y), std::max(so[2], at.x), std::max(so[3], at.y)};
        }
    }
    return all.value_or(Box{});
}

// For a window from -100 to 100 and content from -500 to 0, vertically, start is 100, end is 400
// and the visible share is (500 - 300) / 500 = 0.4.
ScrollView::Range ScrollView::Limits() const {
    const Box window = Window(), all = ContentBounds();
    const float start = horizontal ? all[0] - window[0] : window[3] - all[3];
    const float end = horizontal ? all[2] - window[2] : window[1] - all[1];
    const float length = horizontal ? all[2] - all[0] : all[3] - all[1];
    // Content that fits has one place only. This also keeps the end from lying before the start,
    // which the callers' clamps rely on, and avoids a division by a length of 0.
    if (end - start < 0.5f) return {start, start, 1};
    return {start, end, (length - (end - start)) / length};
}

void ScrollView::MoveTo(float place, const Range& range) {
    Vec3 at = content_->LocalPosition();
    (horizontal ? at.x : at.y) = horizontal ? -place : place;
    const bool moved = !(at == content_->LocalPosition());
    content_->SetLocalPosition(at);
    // Refresh reads this later: content that was at its start stays there when its size changes.
    atStart_ = place < range.start + 0.5f;
    const float way = range.end - range.start;
    bar_.Show(range.shown, way > 0 ? std::clamp((place - range.start) / way, 0.f, 1.f) : 0, horizontal);
    // The function is copied before the call, so it may replace onScroll while it runs.
    if (const auto call = onScroll; moved && call) Guarded("scroll", call);
}

void ScrollView::Refresh() {
    if (!content_) return;
    children_ = content_->Children().size();
    const Range range = Limits();
    MoveTo(atStart_ ? range.start : Place(), range);
    // If the kept place now lies beyond an end, Settle brings it back. A goal already keeps the
    // content moving.
    if (!goal_) moving_ = true;
}

float ScrollView::Amount() const {
    if (!content_) return 0;
    const Range range = Limits();
    return range.end > range.start ? std::clamp((Place() - range.start) / (range.end - range.start), 0.f, 1.f) : 0;
}

void ScrollView::SetAmount(float amount) {
    if (!content_) return;
    const Range range = Limits();
    Rest();
    // The comparison turns NaN into 0, which a plain clamp would let through.
    MoveTo(Mix(range.start, range.end, amount > 0 ? std::min(amount, 1.f) : 0), range);
}

float ScrollView::BarSize() const { return content_ ? Limits().shown : 1; }

void ScrollView::GlideTo(Vec2 point) {
    const auto [left, bottom, right, top] = Window();
    Rest();
    // The place at which the point meets the window's middle: with a window from -100 to 100, a
    // point at y = -300 needs place 300.
    goal_ = horizontal ? point.x - (left + right) / 2 : (bottom + top) / 2 - point.y;
    moving_ = true;
}

Vec2 ScrollView::Middle() const {
    const auto [left, bottom, right, top] = Window();
    // A speed that fades at this rate still covers about speed / kSlowdown: 400 units a second run
    // on for 100.
    const float place = goal_.value_or(Place() + speed_ / kSlowdown);
    const Vec2 at = content_->LocalPosition();
    return horizontal ? Vec2{place + (left + right) / 2, (bottom + top) / 2 - at.y}
                      : Vec2{(left + right) / 2 - at.x, (bottom + top) / 2 - place};
}

void ScrollView::Rest() {
    goal_.reset();
    speed_ = pulled_ = 0;
    moving_ = false;
}

void ScrollView::Drag(Vec2 movedInWorld, bool released) {
    if (!content_) return;
    // The first movement of a drag stops a glide or a throw; later ones must keep the speed that
    // OnFrame is measuring.
    if (!std::exchange(held_, !released)) Rest();
    const Range range = Limits();
    float way = Along(movedInWorld);
    // A movement that would end beyond an end is shortened as a whole, so 50 units become 20.
    if (const float place = Place() + way; place < range.start || place > range.end) way *= kBeyondEnd;
    pulled_ += way;
    MoveTo(Place() + way, range);
    if (held_) return;
    moving_ = true;
    if (const auto call = onRelease) Guarded("scroll", call);
}

void ScrollView::Turn(float steps) {
    if (!content_) return;
    const Range range = Limits();
    Rest();
    MoveTo(std::clamp(Place() - steps * kWheelStep, range.start, range.end), range);
    if (const auto call = onRelease) Guarded("scroll", call);
}

void ScrollView::OnFrame() {
    const float seconds = Clock::Step();
    if (!content_ || !(seconds > 0)) return;
    if (held_) {
        // Several drags may arrive in one frame, so their sum is divided by the frame's time. The
        // first speed is taken as it is, later ones are smoothed.
        const float now = std::exchange(pulled_, 0) / seconds;
        speed_ = speed_ == 0 ? now : Mix(speed_, now, Share(kFollow, seconds));
        return;
    }
    // This notices only a changed number of direct children, not a changed size.
    if (children_ != content_->Children().size()) Refresh();
    if (moving_) Settle(seconds);
}

// Moves content that nobody holds: it runs on, comes back from beyond an end or goes to its goal, and comes to rest.
void ScrollView::Settle(float seconds) {
    const Range range = Limits();
    float place = Place() + speed_ * seconds;
    const float rest = goal_.value_or(std::clamp(place, range.start, range.end));
    // Within the limits and without a goal, rest equals place, so the Mix below changes nothing
    // and only the slowdown acts. Otherwise the speed fades six times as fast while the content is
    // drawn to rest.
    const bool pulled = place != rest;
    speed_ *= 1 - Share(pulled ? kPullBack * 2 : kSlowdown, seconds);
    place = Mix(place, rest, Share(kPullBack, seconds));
    if (std::abs(speed_) < kSlowest && std::abs(place - rest) < 0.5f) {
        Rest();
        place = rest;
    }
    MoveTo(place, range);
}
