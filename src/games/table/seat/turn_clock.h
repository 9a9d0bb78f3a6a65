#pragma once
#include "ui/view.h"

// How long a player still has: a frame around his place that runs out clockwise, from green over gold to red. The whole
// frame stays to be seen, and beats faster and faster through the last seconds.
class TurnClock : public View {
public:
    // `late`: seconds left when its look changes and the warning is called.
    explicit TurnClock(float late) : late_(late) {}

    std::function<void()> onLate;
    // `passed` of the seconds are over already.
    void Run(float seconds, float passed = 0);
    void Stop();
    // From now on a light runs along the frame, where it has just gone.
    void AddLight();
    // Blinks where the hand begins.
    void Blink(float time, int count);

    void Build() override;

private:
    Routine CountDown(float seconds, float passed);
    void Show(float passed);
    void Beat(float strength);

    const float late_;
    FIELD(Sprite, sprTimeBar);
    FIELD(Sprite, sprTimeBarBack);
    FIELD(Sprite, sprTimerLine);
    Running running_;
};
