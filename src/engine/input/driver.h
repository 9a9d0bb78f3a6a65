#pragma once
#include <filesystem>
#include <functional>
#include <stdexcept>
#include <string>
#include <string_view>
#include <vector>

#include "engine/base/vec.h"

class Collider;
class Object;

// Plays the client as a person would: it finds a widget by name and touches it through the real input. A widget usually
// has the name of the field that holds it, or of the operation that its button calls. "m_btnSit#2" is the third of
// several with that name, counted from 0 in the order of the scene. Touching a widget that a person could not touch
// throws a DriverError.
class Driver {
public:
    struct Pace {
        double frame = 1.0 / 60;  // length of a frame in seconds, as the client sees it
        double rest = 0.001;      // real seconds to sleep after each frame of Run and Wait, for servers to answer
        std::function<void()> hear = [] {};  // called after each of those frames, for example to wait for a server
        double patience = 0;                 // seconds that a tap waits for its widget at most, as in Wait
    };
    Driver() = default;
    explicit Driver(Pace pace) : pace_(pace) {}

    void Frames(int count);
    void Run(double seconds);

    void Tap(std::string_view name);
    // Drags the widget to a place, measured from the middle of the screen in 720ths of its height.
    void Drag(std::string_view name, float x, float y);
    // Types into the input field that has the focus.
    void Type(std::string text);
    // Presses and releases a key, which is named as in the enum Key: "back", "enter", "left", "1", "r"... Hold keeps it
    // down until Release.
    void Key(std::string_view key);
    void Hold(std::string_view key);
    void Release(std::string_view key);

    // Waits until the widget can be tapped. Throws once `seconds` have passed both for the client and in real time.
    void Wait(std::string_view name, double seconds);
    // Throws unless the object's labels together, or one of them, show exactly this text. Marks such as [b] don't
    // count.
    void Expect(std::string_view name, std::string_view text);
    void Picture(const std::filesystem::path& file);

    struct Target {
        std::string name, text;
        Vec2 at;  // from the middle of the screen, in 720ths of its height
    };
    // Returns everything that reacts to a tap now.
    std::vector<Target> Names() const;
    bool CanTap(std::string_view name) const;

private:
    void FrameAndRest();
    Pace pace_;
};

struct DriverError : std::runtime_error {
    using runtime_error::runtime_error;
};
