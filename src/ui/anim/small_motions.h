#pragma once
#include "engine/widgets/sprite.h"
#include "ui/anim/targets.h"
#include "ui/anim/time_container.h"

// Moves objects along curves, and can hold them at the end.
class BezierScript : public Component {
public:
    static inline Ref<BezierScript> Instance;
    void OnStart() override { Instance = this; }

    // Places are in world coordinates. With `holdPos` the object is held at `endPos` for 3 more seconds.
    static Routine BezierAni(Thing obj, Vec3 startPos, Vec3 midPos, Vec3 endPos, float totalTime, bool holdPos,
                             Call callback = {});
};

struct WCC {
    // Calls `action` once a frame for the timer's seconds. The timer's `t` counts seconds here, instead of going from 0
    // to 1.
    static Routine KeepAction(std::function<void()> action, TimeContainer time);
};

// Spins its object about an axis.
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

// Turns its object from the angles `from` to the angles `to`: from 90 to 450 is a full turn.
class MyTweenRotation : public Component {
public:
    Vec3 from, to;
    float duration = 1;

    void Play();
    void OnUpdate(float factor);
};

// The name of a sprite and of its atlas.
struct SpriteData {
    std::string atlas, spName;
};

struct UISpriteExtender {
    struct UntilPlay {
        bool stop = false;
    };

    static void SetSprtie(Ref<Sprite> target, const SpriteData& sprite);
    // Plays the sprites that are called `aniName` and the frame's number, `repeat` times in all. The last one stays.
    static Running PlayAnimation(Ref<Sprite> sprite, std::string aniName, float frameTime, int startFrame, int endFrame,
                                 int repeat);
    static Routine PlayAnimationRoutine(Ref<Sprite> sprite, std::string aniName, float frameSpeed, int startFrame,
                                        int endFrame, int repeat);
    // Shows the named sprites in turn, until `stop` is set in the returned object.
    static std::shared_ptr<UntilPlay> PlayAnimationLoop(Ref<Sprite> sprite, std::vector<std::string> aniname,
                                                        float frameTime);
    static Routine PlayAnimationLoopRoutine(Ref<Sprite> sprite, std::vector<std::string> aniname, float frameTime,
                                            std::shared_ptr<UntilPlay> flag);
};
