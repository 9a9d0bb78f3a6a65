/*
 * Empties SDL's event queue and turns the events into calls on Input, Painter, World and the
 * window itself. TakeEvents chooses by type: mouse positions go through Pixel, keys through CodeOf
 * and then KeyOf or, with Ctrl held, Edit, and window events through TakeWindowEvent. Typed
 * characters arrive as text events, separate from key events, so one key press can reach Input
 * both ways. The two flags hold the last known focus and pause state, and Tell uses them to pass
 * on only changes.
 */
#include <SDL.h>

#include "engine/device/device.h"
#include "engine/device/window.h"
#include "engine/input/input.h"
#include "engine/scene/world.h"
#include "engine/widgets/input_field.h"
#include "engine/widgets/painter.h"

namespace {

// With these starting values, a first "focus gained" or "restored" event changes nothing and so
// isn't passed on.
bool g_focused = true, g_minimized = false;

// Returns a key's code. If the keyboard layout has another alphabet, the code of a letter key is the Latin letter in
// the same place.
SDL_Keycode CodeOf(const SDL_Keysym& key) {
    constexpr SDL_Keycode kLastLatin = 0x24F;
    const bool letter = key.scancode >= SDL_SCANCODE_A && key.scancode <= SDL_SCANCODE_Z;
    // SDL numbers the scancodes of A to Z in a row. On a Russian layout the key in the place of A
    // gives 0x444, which is above 0x24F, so the result is SDLK_a + 0. A French layout gives a
    // Latin letter there, and that one is kept.
    return letter && key.sym > kLastLatin ? SDLK_a + (key.scancode - SDL_SCANCODE_A) : key.sym;
}

// An empty result means that the game has no use for the key, and TakeKey then ignores it.
std::optional<Key> KeyOf(SDL_Keycode code) {
    switch (code) {
        case SDLK_ESCAPE:
        case SDLK_AC_BACK:
            return Key::kBack;
        case SDLK_RETURN:
        case SDLK_KP_ENTER:
            return Key::kEnter;
        case SDLK_TAB:
            return Key::kTab;
        case SDLK_LEFT:
            return Key::kLeft;
        case SDLK_RIGHT:
            return Key::kRight;
        case SDLK_UP:
            return Key::kUp;
        case SDLK_DOWN:
            return Key::kDown;
        case SDLK_BACKSPACE:
            return Key::kBackspace;
        case SDLK_DELETE:
            return Key::kDelete;
        case SDLK_HOME:
            return Key::kHome;
        case SDLK_END:
            return Key::kEnd;
        case SDLK_1:
            return Key::k1;
        case SDLK_2:
            return Key::k2;
        case SDLK_3:
            return Key::k3;
        case SDLK_4:
            return Key::k4;
        case SDLK_r:
            return Key::kR;
        case SDLK_c:
            return Key::kC;
        case SDLK_LSHIFT:
        case SDLK_RSHIFT:
            return Key::kShift;
        default:
            return {};
    }
}

// Converts a mouse position to pixels from the picture's lower left corner. The window counts from the upper left, and
// perhaps in larger units than pixels.
Vec2 Pixel(SDL_Window* window, int x, int y) {
    int width = 1, height = 1;
    SDL_GetWindowSize(window, &width, &height);
    const auto share = [](int part, int all) {
        // The lower limit of 1 avoids a division by zero. In a window of 800 x 600, the point
        // (200, 150) becomes the shares 0.25 and 0.75, the second counted from below.
        return static_cast<float>(part) / static_cast<float>(std::max(all, 1));
    };
    return Painter::PixelAt({share(x, width), 1 - share(y, height)});
}

void TakeButton(const SDL_MouseButtonEvent& event) {
    if (event.button != SDL_BUTTON_LEFT && event.button != SDL_BUTTON_RIGHT) return;
    const int button = event.button == SDL_BUTTON_LEFT ? 0 : 1;
    // The pointer moves first, so that the press or release happens where the event says, even if
    // no motion event came before it.
    Input::MovePointer(Pixel(SDL_GetWindowFromID(event.windowID), event.x, event.y));
    event.type == SDL_MOUSEBUTTONDOWN ? Input::PressPointer(button) : Input::ReleasePointer(button);
}

void Paste() {
    // SDL allocates this text and the caller has to free it with SDL_free, which the pointer does
    // on return.
    const std::unique_ptr<char, decltype(&SDL_free)> text(SDL_GetClipboardText(), SDL_free);
    if (text) Input::TypeText(text.get());
}

// Handles Ctrl and a letter in the focused input field: paste, select all, copy and cut.
void Edit(SDL_Keycode letter) {
    InputField* field = InputField::Focused();
    // Without a focused field all these shortcuts do nothing, paste included.
    if (!field) return;
    if (letter == SDLK_v) Paste();
    if (letter == SDLK_a) field->SelectAll();
    if (letter != SDLK_c && letter != SDLK_x) return;
    const std::string text = field->Selected();
    // With nothing selected, the clipboard keeps what it had.
    if (text.empty()) return;
    SDL_SetClipboardText(text.c_str());
    // Cutting is copying and then pressing Delete, so the text must be on the clipboard before
    // this.
    if (letter == SDLK_x) field->Press(Key::kDelete);
}

// Drops the text event that follows a key pressed with Ctrl, because a key of another alphabet would still type its
// letter.
void DropLetter() {
    SDL_Event next;
    // Looks only at the head of the queue without removing it. A text event further back may
    // belong to a later key and has to stay.
    if (SDL_PeepEvents(&next, 1, SDL_PEEKEVENT, SDL_FIRSTEVENT, SDL_LASTEVENT) == 1 && next.type == SDL_TEXTINPUT)
        SDL_PeepEvents(&next, 1, SDL_GETEVENT, SDL_TEXTINPUT, SDL_TEXTINPUT);
}

void TakeKey(const SDL_KeyboardEvent& event) {
    // A key pressed with Ctrl never reaches Input as a key, but its release does. Input can
    // therefore get a release without a press.
    if (event.type == SDL_KEYDOWN && event.keysym.mod & KMOD_CTRL) {
        DropLetter();
        return Edit(CodeOf(event.keysym));
    }
    const auto key = KeyOf(CodeOf(event.keysym));
    if (!key) return;
    event.type == SDL_KEYDOWN ? Input::PressKey(*key) : Input::ReleaseKey(*key);
}

// Calls `tell` only if the state has changed.
void Tell(bool& state, bool now, void (*tell)(bool)) {
    // The new state is stored before the call, and the old one is compared. Two "focus lost"
    // events in a row thus call World::Focus(false) once.
    if (std::exchange(state, now) != now) tell(now);
}

}  // namespace

void Window::TakeEvents() {
    for (SDL_Event event; SDL_PollEvent(&event);) {
        switch (event.type) {
            case SDL_QUIT:
                Quit();
                break;
            case SDL_MOUSEMOTION:
                Input::MovePointer(Pixel(SDL_GetWindowFromID(event.motion.windowID), event.motion.x, event.motion.y));
                break;
            case SDL_MOUSEBUTTONDOWN:
            case SDL_MOUSEBUTTONUP:
                TakeButton(event.button);
                break;
            case SDL_MOUSEWHEEL:
                // The precise value has fractions, which smooth wheels and touchpads send.
                Input::TurnWheel(event.wheel.preciseY);
                break;
            case SDL_KEYDOWN:
            case SDL_KEYUP:
                TakeKey(event.key);
                break;
            case SDL_TEXTINPUT:
                Input::TypeText(event.text.text);
                break;
            // SDL sends this when the contents of render targets are lost, so everything has to be
            // painted again.
            case SDL_RENDER_TARGETS_RESET:
                Painter::PaintAll();
                break;
            case SDL_WINDOWEVENT:
                TakeWindowEvent(event.window.event);
                break;
            default:
                break;
        }
    }
}

void Window::TakeWindowEvent(int event) {
    switch (event) {
        case SDL_WINDOWEVENT_EXPOSED:
            Painter::PaintAll();
            break;
        // SDL sends this for every change of size, whether the user or the program caused it.
        case SDL_WINDOWEVENT_SIZE_CHANGED:
            TakeSize();
            break;
        case SDL_WINDOWEVENT_MINIMIZED:
        // SDL also sends this when a maximized window returns to its normal size. The flag is
        // false then, so World isn't told.
        case SDL_WINDOWEVENT_RESTORED:
            // On a desktop the app goes on while it is minimized.
            if (Device::platform != PlatformKind::kDesktop)
                Tell(g_minimized, event == SDL_WINDOWEVENT_MINIMIZED, World::Pause);
            break;
        case SDL_WINDOWEVENT_FOCUS_GAINED:
            Tell(g_focused, true, World::Focus);
            break;
        case SDL_WINDOWEVENT_FOCUS_LOST:
            Tell(g_focused, false, World::Focus);
            break;
        default:
            break;
    }
}
