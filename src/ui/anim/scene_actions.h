#pragma once
#include "engine/motion/tween.h"
#include "engine/widgets/sprite.h"

// An action that a scene plays. To build a chain, set `prev` of each action to the one before it.
class MonoBaseAction : public Component {
public:
    Ref<MonoBaseAction> prev;  // the action that has to end before this one begins
    bool isEnd = false;        // whether the action has ended; stays set if it plays again
    bool isCallInStart = true;
    float time = 0;  // duration in seconds
    float wait = 0;  // seconds to wait before the action begins, once `prev` has ended

    virtual Routine Action() = 0;

    void OnStart() override {
        if (isCallInStart) Play();
    }
    Running Play() { return Start(PlayRoutine()); }
    Routine PlayRoutine();
};

class MoveAction : public MonoBaseAction {
public:
    Vec3 start, end;  // in world coordinates
    Routine Action() override;
};

class MoveLocalAction : public MonoBaseAction {
public:
    Vec3 start, end;
    Routine Action() override;
};

class AlphaAction : public MonoBaseAction {
public:
    float start = 0, end = 1;
    Routine Action() override;
};

struct ActionList {
    std::vector<Ref<MonoBaseAction>> list;
};

// The actions of a scene, in groups.
class ActionGroup : public Component {
public:
    std::vector<ActionList> actionList;
};

// Slides a sprite in and fades it in.
class MoveTweener : public Component {
public:
    static inline const Curve curve = Curve::Smooth();
    float time = 1;
    Vec3 start, end;

    void Play();
    static Routine AlphaFadeIn(Ref<Sprite> img, float totalTime);
    Routine Tween();
};
