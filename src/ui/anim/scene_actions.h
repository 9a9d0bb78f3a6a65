#pragma once
#include "engine/motion/tween.h"
#include "engine/widgets/sprite.h"

// Something that a scene plays after another: a chain is built by naming for each action the one before it.
class MonoBaseAction : public Component {
public:
    Ref<MonoBaseAction> prev;  // waits for its end
    bool isEnd = false;        // stays, also when it plays again
    bool isCallInStart = true;
    float time = 0;  // how long it takes
    float wait = 0;  // between the end of `prev` and its own begin

    virtual Routine Action() = 0;

    void OnStart() override {
        if (isCallInStart) Play();
    }
    Running Play() { return Start(PlayRoutine()); }
    Routine PlayRoutine();
};

class MoveAction : public MonoBaseAction {
public:
    Vec3 start, end;  // in the world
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

// How a scene groups its actions.
class ActionGroup : public Component {
public:
    std::vector<ActionList> actionList;
};

// Slides and fades a sprite in when its screen makes its entrance.
class MoveTweener : public Component {
public:
    static inline const Curve curve = Curve::Smooth();
    float time = 1;
    Vec3 start, end;

    void Play();
    static Routine AlphaFadeIn(Ref<Sprite> img, float totalTime);
    Routine Tween();
};
