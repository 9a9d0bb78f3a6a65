/*
 * Turns the pointer's position, presses and releases into hover, press, drag, release and click
 * events. Press remembers the collider and the scroller it hit, and both keep the gesture until
 * Release, wherever the pointer goes. Handlers can destroy colliders at any step, so these are
 * held as Refs and tested again before each use.
 */
#include "engine/input/finger.h"

#include "engine/device/device.h"
#include "engine/widgets/input_field.h"

namespace {

// A finger that moves less than this makes no drag: 16/720 of the screen's height, in world units.
constexpr float kSlop = 16 / 360.f;

Ref<Collider> g_over, g_pressed;
Ref<Scroller> g_scroller;
bool g_held = false, g_dragging = false;
Vec2 g_from, g_last;

Scroller* ScrollerAbove(const Object* object) {
    for (; object; object = object->Parent())
        if (auto* found = object->Get<Scroller>(); found && found->Enabled()) return found;
    return nullptr;
}

// A deaf collider still counts as hit, but gets no events.
Collider* Hearing(Collider* hit) { return hit && !hit->Deaf() ? hit : nullptr; }

void Hover(Collider* now) {
    if (g_over == now) return;
    // g_over changes before anyone is told, and is tested again afterwards because the first
    // handler may have destroyed the new collider.
    const Ref<Collider> before = std::exchange(g_over, now);
    if (before) before->Tell(Touch::kOut);
    if (g_over) g_over->Tell(Touch::kOver);
}

void Drag(Vec2 at) {
    // Once a drag has begun, coming back near the start doesn't end it.
    if (!g_dragging && (at - g_from).Length() < kSlop) return;
    if (!std::exchange(g_dragging, true) && g_pressed) g_pressed->Tell(Touch::kDragStart);
    // g_last is still the press point when the drag starts, so the first step includes the
    // distance covered within the slop.
    const Vec2 moved = at - std::exchange(g_last, at);
    if (moved == Vec2{}) return;
    if (g_pressed) g_pressed->TellDrag(moved);
    if (g_scroller) g_scroller->Drag(moved, false);
}

// Takes the focus from the input field unless the field itself was touched.
void LeaveField(const Collider* hit) {
    InputField* field = InputField::Focused();
    if (field && !(hit && hit->object == field->object)) field->SetFocus(false);
}

}  // namespace

void Finger::Move() {
    const Vec2 at = Input::PointerInWorld();
    if (g_held)
        Drag(at);
    else
        Hover(Device::Phone() ? nullptr : Hearing(Collider::Topmost(at)));
}

void Finger::Press() {
    // Brings the hover up to date first, so kOver comes before kPress when the pointer has just
    // arrived.
    Move();
    Collider* hit = Collider::Topmost(Input::PointerInWorld());
    LeaveField(hit);
    g_held = true;
    g_dragging = false;
    g_from = g_last = Input::PointerInWorld();
    g_pressed = Hearing(hit);
    // Uses the hit, not g_pressed, so a list can also be dragged by a greyed button.
    g_scroller = hit && !hit->UsesDrags() ? ScrollerAbove(hit->object) : nullptr;
    if (g_scroller) g_scroller->Drag({}, false);
    if (g_pressed) g_pressed->Tell(Touch::kPress);
}

void Finger::Release() {
    // The last movement may still turn the press into a drag, which rules out the click.
    Move();
    g_held = false;
    if (const auto scroller = std::exchange(g_scroller, nullptr)) scroller->Drag({}, true);
    const Ref<Collider> pressed = std::exchange(g_pressed, nullptr);
    if (!pressed) return;
    // Decided before any handler runs, since handlers may move or hide what lies under the
    // pointer.
    const bool click = !g_dragging && pressed == Collider::Topmost(Input::PointerInWorld());
    if (g_dragging) pressed->Tell(Touch::kDragEnd);
    if (pressed) pressed->Tell(Touch::kRelease);
    if (click && pressed && pressed->StillPressed()) pressed->Tell(Touch::kClick);
}

void Finger::Turn(float steps) {
    // The wheel scrolls even over a collider that uses drags itself.
    const Collider* hit = Collider::Topmost(Input::PointerInWorld());
    if (Scroller* scroller = hit ? ScrollerAbove(hit->object) : nullptr) scroller->Turn(steps);
}

// Nobody is told: a pressed collider gets no release and a hovered one no kOut.
void Finger::Clear() {
    g_over = g_pressed = nullptr;
    g_scroller = nullptr;
    g_held = g_dragging = false;
}
