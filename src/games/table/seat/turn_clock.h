#pragma once
#include "ui/view.h"

// Shows how much time a player has left, with a frame around the seat that empties clockwise. A faint full frame behind
// it pulses when little time is left.
class TurnClock : public View {
public:
    // `late`: seconds left when the frame begins to pulse and `onLate` is called; below 1 it is a share of the turn.
    explicit TurnClock(float late) : late_(late) {}

    std::function<void()> onLate;
    // Starts the clock. `passed`: seconds that were already over when the packet arrived.
    void Run(float seconds, float passed = 0);
    void Stop();
    // Adds a light that runs along the frame, where it is just emptying.
    void AddLight();
    // Makes the frame blink `count` times, to show who leads the hand.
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
