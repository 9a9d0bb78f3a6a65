/*
 * Queues events from any source and hands them out at the start of a frame, in the order they
 * came. Dispatch clears the one-frame flags, then Take updates the state and passes button 0 and
 * the wheel to Finger, and keys and text to the focused input field. Down, Pressed and the like
 * only read that state, so their answers hold until the next Dispatch.
 */
#include "engine/input/input.h"

#include <bitset>
#include <deque>

#include "engine/device/window.h"
#include "engine/input/finger.h"
#include "engine/widgets/input_field.h"

namespace {

constexpr int kButtons = 3;
// Sizes the key sets, so kShift has to stay the last value of Key.
constexpr size_t kKeys = static_cast<size_t>(Key::kShift) + 1;

struct Event {
    enum Kind { kMove, kPress, kRelease, kWheel, kKeyDown, kKeyUp, kText } kind;
    int button = 0;
    Vec2 at = {};
    float steps = 0;
    Key key = {};
    std::string text = {};
};
std::deque<Event> g_events;
size_t g_handedOut = 0;

Vec2 g_pointer;
std::bitset<kButtons> g_down, g_held, g_up;
std::bitset<kKeys> g_keysDown, g_keysHeld, g_keysUp;

size_t Index(Key key) { return static_cast<size_t>(key); }

// Whether the event has to wait for the next frame, so that no frame has both a press and a release of the same button.
bool MustWait(const Event& event) {
    return (event.kind == Event::kPress && g_up[event.button]) ||
           (event.kind == Event::kRelease && g_down[event.button]);
}

// Whether a focused input field keeps the key for itself, so that Input::Pressed doesn't report it.
bool Writes(Key key) { return key != Key::kBack && key != Key::kEnter && key != Key::kTab && key != Key::kShift; }

void TakeKey(Key key) {
    // A repeated key isn't reported as pressed again, but the field still gets it, so holding
    // backspace keeps deleting.
    const bool repeated = g_keysHeld[Index(key)];
    g_keysHeld.set(Index(key));
    const Ref<InputField> field = InputField::Focused();
    if (!repeated && !(field && Writes(key))) g_keysDown.set(Index(key));
    if (field) field->Press(key);
}

void Take(const Event& event) {
    switch (event.kind) {
        case Event::kMove:
            g_pointer = event.at;
            break;
        case Event::kPress:
            // A second press without a release would start a new gesture in Finger and lose the
            // collider that awaits its release.
            if (g_held[event.button]) break;
            g_down.set(event.button);
            // The flags are set before Finger runs, so handlers that ask Input already see the new
            // state.
            g_held.set(event.button);
            if (event.button == 0) Finger::Press();
            break;
        case Event::kRelease:
            // A release without a press is ignored, for example when Clear came between them.
            if (!g_held[event.button]) break;
            g_up.set(event.button);
            g_held.reset(event.button);
            if (event.button == 0) Finger::Release();
            break;
        case Event::kWheel:
            Finger::Turn(event.steps);
            break;
        case Event::kKeyDown:
            TakeKey(event.key);
            break;
        case Event::kKeyUp:
            // Keys don't wait as buttons do: a key that goes down and up within one frame is
            // reported as both pressed and released, but not as held.
            if (g_keysHeld[Index(event.key)]) g_keysUp.set(Index(event.key));
            g_keysHeld.reset(Index(event.key));
            break;
        case Event::kText:
            if (const Ref<InputField> field = InputField::Focused()) field->Type(event.text);
            break;
    }
}

void Queue(Event event) {
    // Events for other buttons are dropped here, so MustWait and Take can index the sets
    // unchecked. Events without a button carry 0 and pass.
    if (event.button >= 0 && event.button < kButtons) g_events.push_back(std::move(event));
}

bool Is(const std::bitset<kButtons>& state, int button) { return button >= 0 && button < kButtons && state[button]; }

}  // namespace

Vec2 Input::Pointer() { return g_pointer; }
Vec2 Input::PointerInWorld() { return Window::ToWorld(g_pointer); }
bool Input::Down(int button) { return Is(g_down, button); }
bool Input::Held(int button) { return Is(g_held, button); }
bool Input::Up(int button) { return Is(g_up, button); }
bool Input::Held(Key key) { return g_keysHeld[Index(key)]; }
bool Input::Pressed(Key key) { return g_keysDown[Index(key)]; }
bool Input::Released(Key key) { return g_keysUp[Index(key)]; }

void Input::MovePointer(Vec2 pixels) { Queue({Event::kMove, 0, pixels}); }
void Input::PressPointer(int button) { Queue({Event::kPress, button}); }
void Input::ReleasePointer(int button) { Queue({Event::kRelease, button}); }
void Input::TurnWheel(float steps) { Queue({.kind = Event::kWheel, .steps = steps}); }
void Input::PressKey(Key key) { Queue({.kind = Event::kKeyDown, .key = key}); }
void Input::ReleaseKey(Key key) { Queue({.kind = Event::kKeyUp, .key = key}); }
void Input::TypeText(std::string text) { Queue({.kind = Event::kText, .text = std::move(text)}); }

void Input::Dispatch() {
    g_down.reset();
    g_up.reset();
    g_keysDown.reset();
    g_keysUp.reset();
    while (!g_events.empty() && !MustWait(g_events.front())) {
        // The event leaves the queue before it is handled, because a handler may queue more events
        // or call Clear.
        const Event event = std::move(g_events.front());
        g_events.pop_front();
        ++g_handedOut;
        Take(event);
    }
    // Runs even without events, since colliders may have moved or vanished under a resting
    // pointer.
    Finger::Move();
}

// With 5 events handed out and 2 waiting this gives 7. Those 2 are done once HandedOut reaches 7.
size_t Input::Told() { return g_handedOut + g_events.size(); }
size_t Input::HandedOut() { return g_handedOut; }

void Input::Clear() {
    // Dropped events count as handed out, so code waiting for an earlier Told value still gets
    // there. This must come before the queue is emptied.
    g_handedOut = Told();
    g_events.clear();
    g_pointer = {};
    g_down = g_held = g_up = {};
    g_keysDown = g_keysHeld = g_keysUp = {};
    Finger::Clear();
}
