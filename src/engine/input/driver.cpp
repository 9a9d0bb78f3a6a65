/*
 * Plays gestures by looking up objects by name, choosing a point where their collider can be
 * reached, and queueing the same input events that a window would. Queued events take effect only
 * when a frame runs, so each gesture alternates between queueing and Frames. Wait and Run also
 * sleep and call the `hear` hook between frames. Whatever can't be found, touched or confirmed
 * ends in a DriverError.
 */
#include "engine/input/driver.h"

#include <fmt/format.h>

#include <algorithm>
#include <charconv>
#include <chrono>
#include <thread>

#include "engine/device/window.h"
#include "engine/scene/world.h"
#include "engine/widgets/input_field.h"
#include "engine/widgets/sprite.h"

namespace {

// A tap lasts several frames, so that screens that poll the pointer see it go down, stay and go up.
constexpr int kHeldFrames = 3;
// One pointer move is queued per frame, so the client sees a gradual drag and not a jump.
constexpr int kDragFrames = 12;
constexpr int kRestFrames = 12;  // before the finger lifts, so that a dragged list isn't thrown
// For example, y = 180 is half a world unit above the middle.
constexpr float kUnits = 360;    // the driver's units in one world unit; the screen is 720 of them high

// Returns all objects with this name, in the order of the scene, hidden ones included.
std::vector<Object*> AllNamed(std::string_view name) {
    std::vector<Object*> all;
    for (const Object* root : World::Roots())
        root->Walk([&](Object& object) {
            if (object.name == name) all.push_back(&object);
        });
    return all;
}

// The full name is tried first, so an object that really has a '#' in its name is found. Otherwise
// "Seat#2" gives the third object named "Seat", and an index past the end gives nothing.
std::vector<Object*> Matching(std::string_view name) {
    auto all = AllNamed(name);
    const size_t mark = name.rfind('#');
    if (!all.empty() || mark == name.npos) return all;
    size_t index = 0;
    const auto [end, error] = std::from_chars(name.data() + mark + 1, name.data() + name.size(), index);
    // Refuses an empty number and trailing characters: for "Seat#2x" parsing stops at the x,
    // before the end of the name.
    if (error != std::errc() || end != name.data() + name.size()) return {};
    all = AllNamed(name.substr(0, mark));
    return index < all.size() ? std::vector{all[index]} : std::vector<Object*>{};
}

// The result of a search, with the point in world coordinates. A null area means that nothing can
// be tapped.
struct Spot {
    Collider* area = nullptr;
    Vec2 at;
};

// Finds a point to tap on an object with this name or, if that has no collider, on a collider inside it.
Spot FindSpot(std::string_view name) {
    for (const Object* object : Matching(name)) {
        // An object's own collider is the only one tried, even if it can't be tapped now. Those
        // inside count only when it has none.
        auto* own = object->Get<Collider>();
        for (Collider* area : own ? std::vector{own} : object->AllBelow<Collider>(false))
            if (const auto at = area->TapPoint()) return {area, *at};
    }
    return {};
}

// Searches again on failure, only to tell a missing object from one that is there but out of
// reach.
Spot NeedSpot(std::string_view name) {
    if (const Spot spot = FindSpot(name); spot.area) return spot;
    if (Matching(name).empty()) throw DriverError(fmt::format("there is no '{}'", name));
    throw DriverError(fmt::format("'{}' cannot be tapped now", name));
}

std::vector<std::string> TextsBelow(const Object& object) {
    std::vector<std::string> texts;
    for (const Label* label : object.AllBelow<Label>(false))
        if (label->Enabled() && !label->Text().empty()) texts.push_back(label->PlainText());
    return texts;
}

std::string Joined(const std::vector<std::string>& texts) { return fmt::format("{}", fmt::join(texts, " ")); }

// Whether a tap can do anything here; some colliders only block touches.
bool Answers(const Collider& area) {
    return area.onClick || area.onPress || area.onRelease || area.object->Get<Touchable>();
}

// In the order of Key.
constexpr std::string_view kKeys[] = {"back", "enter", "tab", "left", "right", "up", "down", "backspace", "delete",
                                      "home", "end",   "1",   "2",    "3",     "4",  "r",    "c",         "shift"};

// The position in kKeys becomes the enum value, so both lists have to change together.
Key KeyNamed(std::string_view key) {
    const auto found = std::find(std::begin(kKeys), std::end(kKeys), key);
    if (found == std::end(kKeys)) throw DriverError(fmt::format("there is no key '{}'", key));
    return static_cast<Key>(found - std::begin(kKeys));
}

}  // namespace

void Driver::Frames(int count) {
    for (int i = 0; i < count; ++i) Window::Frame(pace_.frame);
}

// Frames alone neither sleeps nor calls `hear`, so the frames within a gesture follow each other
// directly.
void Driver::FrameAndRest() {
    Frames(1);
    if (pace_.rest > 0) std::this_thread::sleep_for(std::chrono::duration<double>(pace_.rest));
    pace_.hear();
}

void Driver::Run(double seconds) {
    // A started frame counts in full: 0.04 seconds at 1/60 per frame makes 3 frames.
    for (double passed = 0; passed < seconds; passed += pace_.frame) FrameAndRest();
}

void Driver::Tap(std::string_view name) {
    // With a patience of 0 this runs no frame and throws at once if the widget can't be tapped.
    Wait(name, pace_.patience);
    // The point is looked up only after waiting, since the widget may have moved in the frames
    // between.
    Input::MovePointer(Window::ToPixels(NeedSpot(name).at));
    Input::PressPointer();
    Frames(kHeldFrames);
    Input::ReleasePointer();
    // The release is only queued until this frame hands it out, so the click has been handled when
    // Tap returns.
    Frames(1);
}

void Driver::Drag(std::string_view name, float x, float y) {
    // Unlike Tap, this doesn't wait for the widget. The target is converted from driver units to
    // world units.
    const Vec2 from = NeedSpot(name).at, to{x / kUnits, y / kUnits};
    Input::MovePointer(Window::ToPixels(from));
    Input::PressPointer();
    Frames(kHeldFrames);
    for (int i = 1; i <= kDragFrames; ++i) {
        Input::MovePointer(Window::ToPixels(Mix(from, to, static_cast<float>(i) / kDragFrames)));
        Frames(1);
    }
    Frames(kRestFrames);
    Input::ReleasePointer();
    Frames(1);
}

void Driver::Type(std::string text) {
    // Without a focused field the text would be dropped silently when its event is handed out.
    if (!InputField::Focused()) throw DriverError("no input field has the focus");
    Input::TypeText(std::move(text));
    Frames(1);
}

void Driver::Key(std::string_view key) {
    Hold(key);
    Release(key);
}

void Driver::Hold(std::string_view key) {
    Input::PressKey(KeyNamed(key));
    Frames(kHeldFrames);
}

void Driver::Release(std::string_view key) {
    Input::ReleaseKey(KeyNamed(key));
    Frames(1);
}

// Gives up only when `seconds` have also passed in real time, so that servers have time to answer.
void Driver::Wait(std::string_view name, double seconds) {
    const auto until = std::chrono::steady_clock::now() + std::chrono::duration<double>(seconds);
    for (double passed = 0; !CanTap(name); passed += pace_.frame) {
        // CanTap has just failed, so NeedSpot throws here, with the message that fits the cause.
        if (passed >= seconds && std::chrono::steady_clock::now() >= until) NeedSpot(name);
        FrameAndRest();
    }
}

bool Driver::CanTap(std::string_view name) const { return FindSpot(name).area; }

void Driver::Expect(std::string_view name, std::string_view text) {
    std::vector<std::string> seen;
    for (const Object* object : Matching(name)) {
        const auto texts = TextsBelow(*object);
        // Labels "Pot" and "50" satisfy "Pot 50" as well as "Pot" or "50" alone. Any matching
        // object is enough.
        if (Joined(texts) == text || std::find(texts.begin(), texts.end(), text) != texts.end()) return;
        // Inactive objects can satisfy the check above, but the error message lists only active
        // ones.
        if (object->Active()) seen.push_back(Joined(texts));
    }
    throw DriverError(fmt::format("'{}' shows '{}', not '{}'", name, fmt::join(seen, "' and '"), text));
}

void Driver::Picture(const std::filesystem::path& file) {
    if (!Window::SavePicture(file)) throw DriverError(fmt::format("cannot write '{}'", file.string()));
}

std::vector<Driver::Target> Driver::Names() const {
    std::vector<Target> targets;
    for (const Collider* area : DrawOrder::Colliders()) {
        const auto at = Answers(*area) ? area->TapPoint() : std::nullopt;
        if (!at) continue;
        // Counts hidden namesakes too, in the same order as Matching, so that a listed name such
        // as "Seat#2" leads back to the same object when passed to Tap.
        const auto alike = AllNamed(area->object->name);
        std::string name = area->object->name;
        if (alike.size() > 1)
            name += fmt::format("#{}", std::find(alike.begin(), alike.end(), area->object) - alike.begin());
        targets.push_back({std::move(name), Joined(TextsBelow(*area->object)), *at * kUnits});
    }
    return targets;
}
