#include "games/table/seat/turn_clock.h"

#include "games/table/layers.h"
#include "ui/anim/ruvo.h"

void TurnClock::Build() {
    const auto in = In(Layer({}, TableLayer::kPlayers, 1)->object);
    sprTimeBar = Image({}, "TURN_FRAME", {}, "Table");
    sprTimeBar->object->SetActive(false);
}

void TurnClock::Run(float seconds, float passed) {
    Stop();
    sprTimeBar->object->SetActive(true);
    sprTimeBar->SetAlpha(1);
    running_ = Start(CountDown(seconds, passed));
}

void TurnClock::Stop() {
    running_.Stop();
    sprTimeBar->object->SetActive(false);
}

Routine TurnClock::CountDown(float seconds, float passed) {
    bool warned = false;
    for (float left = seconds - passed; left > 0; left -= Clock::Step()) {
        const bool late = left <= (late_ < 1 ? late_ * seconds : late_);  // below 1 it is a share of the turn
        sprTimeBar->SetSprite(late ? "TURN_FRAME_END" : "TURN_FRAME");
        sprTimeBar->SetFill(Sprite::Fill::kRadial, left / seconds);
        if (late && !std::exchange(warned, true) && onLate) onLate();
        co_await NextFrame();
    }
    sprTimeBar->SetFillAmount(0);
}

void TurnClock::Blink(float time, int count) {
    Stop();
    sprTimeBar->object->SetActive(true);
    sprTimeBar->SetSprite("TURN_FRAME");
    sprTimeBar->SetFillAmount(1);
    sprTimeBar->SetAlpha(0);
    running_ = Start(RuvoCoroutines::AlphaOnOffLoop(sprTimeBar, time * 0.2f, time * 0.8f, true, false, count));
}
