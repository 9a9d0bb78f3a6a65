#pragma once
#include <functional>
#include <map>
#include <string>
#include <vector>

#include "engine/widget.h"

// A curve through keys; outside of them it holds the end values.
class Curve {
public:
    struct Key {
        float time, value, in = 0, out = 0;
    };
    std::vector<Key> keys;
    float operator()(float time) const;
    static Curve Linear() { return {{{0, 0, 1, 1}, {1, 1, 1, 1}}}; }
    static Curve Smooth() { return {{{0, 0}, {1, 1}}}; }  // 3t² − 2t³
};

enum class Ease { kLinear, kOutQuad, kInOut, kOutBack };
float Eased(Ease ease, float share);

// Values that move by themselves. They run on while their object is hidden and end silently when it is gone.
// The start value is read when the tween begins, after its delay.
class Tween {
public:
    Tween& Delay(float seconds);
    Tween& With(Ease ease);
    Tween& With(Curve curve);
    Tween& Repeat(int times, bool backAndForth = false);  // −1: endless
    Tween& Begin(std::function<void()> call);
    Tween& Step(std::function<void(float)> call);
    Tween& End(std::function<void()> call);
    Tween& Id(std::string id);
    Tween& Then(Tween next);

    bool Playing() const;
    // Stops without its end call, or jumps to the end and makes it.
    void Kill();
    void Complete();

    // `who` keeps the tween alive; the setter gets every value in between and at last exactly `to`.
    static Tween Number(Mortal* who, double from, double to, float seconds, std::function<void(double)> set);
    static Tween Move(Object* who, Vec3 to, float seconds);
    static Tween MoveBy(Object* who, Vec3 by, float seconds);
    static Tween MoveWorld(Object* who, Vec3 to, float seconds);
    static Tween Scale(Object* who, Vec3 to, float seconds);
    static Tween Rotate(Object* who, float toZ, float seconds);  // raw angle, past 360 too
    static Tween Fade(Widget* who, float to, float seconds);

    static void KillAll(std::string_view id);
    // Completes the transform tweens of an object, end calls included.
    static void CompleteAll(const Object* who);
    static void Clear();

private:
    struct State;
    std::shared_ptr<State> state_;
};

// Moves an object by keys on its place, scale, angle and alpha, and makes calls at given times.
struct Clip {
    struct Event {
        float time;
        std::string name;  // found among the player's bound calls
    };
    float seconds = 0.2f;
    bool loop = false;
    std::map<std::string, Curve> tracks;  // "x", "y", "scale", "scaleX", "angle", "alpha"
    std::vector<Event> events;
};

// Plays clips by name. Every clip that was started ends and makes its calls, with art or without.
class ClipPlayer : public Component {
public:
    static void Define(std::string name, Clip clip);
    void Bind(std::string event, Call call);
    void Play(std::string_view name);
    void Stop();
    bool IsPlaying() const { return clip_ != nullptr; }
    void Advance(float seconds);
    void OnCreate() override;

private:
    const Clip* clip_ = nullptr;
    float time_ = 0;
    std::map<std::string, Call, std::less<>> calls_;
    Vec3 place_, scale_{1, 1, 1};
};

// A character drawn as frames. Its current animation keeps its name even where there is no art; one without art ends
// after half a second.
class Figure : public Widget {
public:
    void SetData(std::string_view figure);  // drops all tracks
    const std::string& Data() const { return data_; }
    // Returns a routine's wait: `co_await figure->Ended(figure->SetAnimation(0, "animation", false))`.
    int SetAnimation(int track, std::string_view name, bool loop);
    int AddAnimation(int track, std::string_view name, bool loop);
    Routine Ended(int entry);
    void ClearTrack(int track);
    void ClearTracks();
    std::string Animation(int track = 0) const;
    void SetSpeed(float speed) { speed_ = speed; }
    void Advance(float seconds);

protected:
    void Draw(Mesh& mesh) override;

private:
    struct Entry {
        int id;
        std::string name;
        bool loop;
        float time = 0;
    };
    std::string data_;
    std::map<int, std::vector<Entry>> tracks_;
    float speed_ = 1;
};

// A burst of small sprites.
class Particles : public Widget {
public:
    int count = 24;
    float seconds = 1, spread = 200, gravity = 300;
    bool loop = false;
    void SetSprite(std::string_view atlas, std::string_view name);
    void Play();
    void Stop();
    bool IsPlaying() const { return playing_; }
    void Advance(float seconds);

protected:
    void Draw(Mesh& mesh) override;

private:
    struct Bit { Vec2 at, speed; float age; };
    Ref<Atlas> atlas_;
    std::string name_;
    std::vector<Bit> bits_;
    bool playing_ = false;
};
