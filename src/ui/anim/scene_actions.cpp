/*
 * Plays timed changes of an object's position or opacity, each after a delay and, in a chain,
 * after the action before it, whose end flag it polls every frame.
 */
#include "ui/anim/scene_actions.h"

#include "ui/anim/cc.h"
#include "ui/anim/steps.h"

Routine MonoBaseAction::PlayRoutine() {
    while (prev && !prev->isEnd) co_await NextFrame();
    co_await Seconds(wait);
    co_await Start(Action());
    // Set last, so an action that is stopped midway doesn't release the one that waits for it.
    isEnd = true;
}

Routine MoveAction::Action() {
    object->SetPosition(start);
    co_await CC::Move(this, end, time);
}

Routine MoveLocalAction::Action() {
    object->SetLocalPosition(start);
    co_await CC::MoveLocal(this, end, time);
}

Routine AlphaAction::Action() {
    const Ref<Sprite> sprite = object->Get<Sprite>();
    sprite->SetAlpha(start);
    co_await CC::AlphaTween(sprite, end, time);
}

void MoveTweener::Play() {
    // Both routines run side by side for `time` seconds; the fade is linear, while the slide
    // follows `curve`.
    Start(AlphaFadeIn(object->Get<Sprite>(), time));
    Start(Tween());
}

Routine MoveTweener::AlphaFadeIn(Ref<Sprite> img, float totalTime) {
    return EachFrame(totalTime, [=](float share) { img->SetAlpha(share); });
}

Routine MoveTweener::Tween() {
    return EachFrame(time, [=, this](float share) { object->SetLocalPosition(Mix(start, end, curve(share))); });
}
