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

// Plays the client as a person would: it finds a widget by name and touches it through the real input. A widget bears
// the name of the field that holds it, or of the operation that its button calls; "m_btnSit#2" is the third of several
// of that name, counted from 0 in the order of the scene. Whatever a person could not do throws a DriverError.
class Driver {
public:
    struct Pace {
        double frame = 1.0 / 60;  // what the client takes for the length of a frame
        double rest = 0.001;      // real seconds that pass in each frame of Run and Wait, for servers to answer
        std::function<void()> hear = [] {};  // after each of those frames, where a server must not fall behind
        double patience = 0;                 // real seconds that a tap waits until it can be made
    };
    Driver() = default;
    explicit Driver(Pace pace) : pace_(pace) {}

    void Frames(int count);
    void Run(double seconds);

    void Tap(std::string_view name);
    // To a place in layout units from the middle of the screen.
    void Drag(std::string_view name, float x, float y);
    // Into the field that has the focus.
    void Type(std::string text);
    // As `Key` in engine/input.h has them: "back", "enter", "left", "1", "r"... Down and up again, or held until it is
    // released.
    void Key(std::string_view key);
    void Hold(std::string_view key);
    void Release(std::string_view key);

    // Until it can be tapped.
    void Wait(std::string_view name, double seconds);
    // The object itself or a label below it shows just this, marks left out.
    void Expect(std::string_view name, std::string_view text);
    void Picture(const std::filesystem::path& file);

    struct Target {
        std::string name, text;
        Vec2 at;  // layout units from the middle of the screen
    };
    // What can be tapped now.
    std::vector<Target> Names() const;
    bool CanTap(std::string_view name) const;

private:
    void FrameAndRest();
    Pace pace_;
};

struct DriverError : std::runtime_error {
    using runtime_error::runtime_error;
};
