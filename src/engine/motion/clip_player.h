#pragma once
#include <array>
#include <cmath>
#include <map>

#include "engine/motion/curve.h"
#include "engine/scene/object.h"

// An animation of an object: curves for its place, scale, angle and alpha, and calls at given times.
struct Clip {
    struct Event {
        float time;
        std::string name;  // name of the call, as given to ClipPlayer::Bind
    };
    float seconds = 0.2f;
    bool loop = false;
    // "x", "y" and "angle" are added to the object's resting pose, "scale", "scaleX" and "scaleY" multiply its scale.
    // "alpha" sets the alpha of the object's panel or, if it has none, of its widget.
    std::map<std::string, Curve> tracks;
    std::vector<Event> events;
};

// Plays clips by name. A clip goes on, ends and makes its calls even while the object is hidden.
class ClipPlayer : public Component {
public:
    static void Define(std::string name, Clip clip);
    void Bind(std::string event, Call call);
    // Plays a clip from its beginning. An unknown clip lasts 0.2 s and ends with the event "AfterAnimation".
    void Play(std::string_view name);
    void Stop() { clip_ = nullptr; }
    bool IsPlaying() const { return clip_ != nullptr; }
    bool Advance(float seconds);

private:
    using Pose = std::array<float, 5>;  // x, y, angle, and the scale in x and y
    static Pose PoseOf(const Object& object);
    void Show(const Clip& clip, float time);

    std::shared_ptr<const Clip> clip_;
    float time_ = 0, called_ = -1;  // `called_`: calls up to this time have been made
    std::map<std::string, Call, std::less<>> calls_;
    // The object's pose without the clip, and the pose that the clip wrote last. A value that was changed by others
    // since then becomes part of the resting pose.
    Pose rest_{}, shown_{NAN, NAN, NAN, NAN, NAN};
};
