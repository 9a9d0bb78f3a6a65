#pragma once
#include <array>
#include <cmath>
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
    Curve() = default;
    Curve(std::vector<Key> keys) : keys(std::move(keys)) {}
    float operator()(float time) const;
    static Curve Linear() { return {{{0, 0, 1, 1}, {1, 1, 1, 1}}}; }
    static Curve Smooth() { return {{{0, 0}, {1, 1}}}; }  // 3t² − 2t³
};

enum class Ease { kLinear, kOutQuad, kInOut, kOutBack };
float Eased(Ease ease, float share);

// Values that move by themselves. They run on while their object is hidden and end silently when it is gone.
// The start value is read when the tween begins: after its delay, its own begin call and those of tweens made earlier.
class Tween {
public:
    Tween() = default;

    // What is set holds for the part that was added last.
    Tween& Delay(float seconds);
    Tween& With(Ease ease);  // without one: kOutQuad
    Tween& With(Curve curve);
    // How often it runs in all, each time from the same start; back and forth, each way counts. −1: endless.
    Tween& Repeat(int times, bool backAndForth = false);
    Tween& Begin(std::function<void()> call);
    Tween& Step(std::function<void(float)> call);  // with the share of the way that is done
    Tween& End(std::function<void()> call);
    // Adds another tween, which begins when all that was added before has ended, or together with the last part.
    Tween& Then(Tween next);
    Tween& Beside(Tween other);

    // These hold for the whole tween. The call is made once when it ends or is killed, but not when its object is gone.
    Tween& Killed(std::function<void()> call);
    Tween& Id(std::string id);

    bool Playing() const;
    // Stops where it is, without its end calls.
    void Kill();
    // Jumps to the end and makes the begin and end calls that are left. An endless tween goes on.
    void Complete();
    Routine Finished() const;  // co_await tween.Finished()

    // `who` keeps the tween alive (none: nobody need); the setter gets every value in between and at last exactly `to`.
    static Tween Number(Mortal* who, double from, double to, float seconds, std::function<void(double)> set);
    // Whole numbers: each one that is reached once, `to` only at the very end.
    static Tween Count(Mortal* who, int64_t from, int64_t to, float seconds, std::function<void(int64_t)> set);
    static Tween Move(Object* who, Vec3 to, float seconds);
    static Tween MoveBy(Object* who, Vec3 by, float seconds);
    static Tween MoveWorld(Object* who, Vec3 to, float seconds);
    static Tween Scale(Object* who, Vec3 to, float seconds);
    static Tween Rotate(Object* who, float toZ, float seconds);  // raw angle, past 360 too
    static Tween RotateBy(Object* who, float byZ, float seconds);
    static Tween RotateShortest(Object* who, float toZ, float seconds);
    static Tween Fade(Widget* who, float to, float seconds);
    static Tween Fade(Panel* who, float to, float seconds);

    static void KillAll(std::string_view id);
    // Completes the transform tweens of an object, end calls included.
    static void CompleteAll(const Object* who);
    // All of them vanish without any call.
    static void Clear();
    static void RunFrame();

private:
    struct Part;
    struct State;
    explicit Tween(Part part);
    Part& Last();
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

// A character drawn as frames. Its current animation keeps its name even where there is no art; one without art ends
// after half a second. Of several tracks the highest one that has art shows. It goes on while hidden.
class Figure : public Widget {
public:
    // Figures by name: {"NAME": {"atlas", "scale", "animations": {"idle": {"frames": […], "seconds"}}}}. Those of the
    // data folder are known from the start. One that wears a skin is called "NAME_skin".
    static void Define(std::string_view json);

    void SetData(std::string_view figure);  // drops all tracks
    const std::string& Data() const { return data_; }
    void SetSkin(std::string_view skin);
    // Both return what a routine can wait for: `co_await figure->Ended(figure->SetAnimation(0, "animation", false))`.
    int SetAnimation(int track, std::string_view name, bool loop);
    int AddAnimation(int track, std::string_view name, bool loop);
    // Until it has run once, was replaced or cleared, or the figure is gone.
    Routine Ended(int entry);
    void ClearTrack(int track);
    void ClearTracks();
    std::string Animation(int track = 0) const;
    float Length(int track = 0) const;  // seconds of the current animation
    void SetSpeed(float speed) { speed_ = speed; }
    bool Advance(float seconds);

protected:
    void Draw(Mesh& mesh) override;

private:
    struct Art;
    struct Entry {
        int id;
        std::string name;
        bool loop;
        float time = 0;
        bool ended = false;
    };
    static std::map<std::string, Art, std::less<>>& Known();
    const Art* FindArt() const;
    float Length(const Entry& entry) const;
    std::string Frame() const;
    bool Runs(int entry) const;
    void Refresh();

    std::string data_, skin_, frame_;
    std::map<int, std::vector<Entry>> tracks_;
    float speed_ = 1;
};

// A burst of small sprites, or with `loop` a fountain of them.
class Particles : public Widget {
public:
    int count = 24;
    float seconds = 1, spread = 200, gravity = 300;
    bool loop = false;
    void SetSprite(std::string_view atlas, std::string_view name);
    void Play();
    void Stop();  // nothing new comes; what flies fades out
    bool IsPlaying() const { return playing_; }
    bool Advance(float seconds);

protected:
    void Draw(Mesh& mesh) override;

private:
    struct Bit {
        Vec2 at, speed;
        float age;
    };
    Bit NewBit(float age) const;
    Ref<Atlas> atlas_;
    std::string name_;
    std::vector<Bit> bits_;
    bool playing_ = false;
};
