#pragma once
#include "engine/widgets/sprite.h"
#include "ui/anim/targets.h"
#include "ui/anim/time_container.h"

// Curved flights for everybody, and what pins their objects down afterwards.
class BezierScript : public Component {
public:
    static inline Ref<BezierScript> Instance;
    void OnStart() override { Instance = this; }

    // World places. With `holdPos` the object stays on the last one for 3 seconds, whatever else moves it.
    static Routine BezierAni(Thing obj, Vec3 startPos, Vec3 midPos, Vec3 endPos, float totalTime, bool holdPos,
                             Call callback = {});
};

struct WCC {
    // Once a frame for the seconds of the handle, which is only counted up.
    static Routine KeepAction(std::function<void()> action, TimeContainer time);
};

// Spins about an axis of its own.
class Rotate : public Component {
public:
    Vec3 rotateEuler{0, 1, 0};  // only its direction counts
    float speed = 100;          // degrees a second
    bool isLoop = true;

    void OnFrame() override {
        if (isLoop) PlayRotate(rotateEuler);
    }
    void PlayRotate(Vec3 euler);
    void SetRotate(Vec3 euler) { rotateEuler = euler; }
    void SetLoop(bool enable) { isLoop = enable; }
};

// Turns by angles, not by orientations: from 90 to 450 is a full turn.
class MyTweenRotation : public Component {
public:
    Vec3 from, to;
    float duration = 1;

    void Play();
    void OnUpdate(float factor);
};

// Names one picture of one atlas.
struct SpriteData {
    std::string atlas, spName;
};

struct UISpriteExtender {
    struct UntilPlay {
        bool stop = false;
    };

    static void SetSprtie(Ref<Sprite> target, const SpriteData& sprite);
    // `aniName` and the frame's number, all frames `repeat` times; the last one stays.
    static Running PlayAnimation(Ref<Sprite> sprite, std::string aniName, float frameTime, int startFrame, int endFrame,
                                 int repeat);
    static Routine PlayAnimationRoutine(Ref<Sprite> sprite, std::string aniName, float frameSpeed, int startFrame,
                                        int endFrame, int repeat);
    // One name after another, until what it returns says stop.
    static std::shared_ptr<UntilPlay> PlayAnimationLoop(Ref<Sprite> sprite, std::vector<std::string> aniname,
                                                        float frameTime);
    static Routine PlayAnimationLoopRoutine(Ref<Sprite> sprite, std::vector<std::string> aniname, float frameTime,
                                            std::shared_ptr<UntilPlay> flag);
};
