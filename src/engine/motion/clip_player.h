#pragma once
#include <array>
#include <cmath>
#include <map>

#include "engine/motion/curve.h"
#include "engine/scene/object.h"

// Moves an object by keys on its place, scale, angle and alpha, and makes calls at given times.
struct Clip {
    struct Event {
        float time;
        std::string name;  // found among the player's bound calls
    };
    float seconds = 0.2f;
    bool loop = false;
    // "x", "y" and "angle" are added to where the object stands, "scale", "scaleX" and "scaleY" multiply its size;
    // "alpha" is that of its panel, or else its widget.
    std::map<std::string, Curve> tracks;
    std::vector<Event> events;
};

// Plays clips by name, shown or hidden. Every clip that was started ends and makes its calls, with art or without.
class ClipPlayer : public Component {
public:
    static void Define(std::string name, Clip clip);
    void Bind(std::string event, Call call);
    // From its beginning. An unknown clip lasts 0.2 s and ends with the event "AfterAnimation".
    void Play(std::string_view name);
    void Stop() { clip_ = nullptr; }
    bool IsPlaying() const { return clip_ != nullptr; }
    bool Advance(float seconds);

private:
    using Pose = std::array<float, 5>;  // x, y, angle, width, height
    static Pose PoseOf(const Object& object);
    void Show(const Clip& clip, float time);

    std::shared_ptr<const Clip> clip_;
    float time_ = 0, called_ = -1;  // events up to `called_` were made
    std::map<std::string, Call, std::less<>> calls_;
    // What others set since a clip last wrote it is where the object rests.
    Pose rest_{}, shown_{NAN, NAN, NAN, NAN, NAN};
};
