/*
 * Counts a turn down in a coroutine that redraws the clock on each frame. Run starts CountDown,
 * which calls Show for the fill, colour and light, and Beat for the pulse near the end. Run and
 * Blink share running_ and the same bar, so both begin with Stop, which also undoes a pulse that
 * was cut short.
 */
#include "games/table/seat/turn_clock.h"

#include <cmath>

#include "games/table/layers.h"
#include "games/table/room/packet_time.h"
#include "ui/anim/id_tables.h"
#include "ui/anim/ruvo.h"

namespace {
constexpr Color kGreen = Color::Hex(0x6FE39A), kGold = Color::Hex(0xFFC937), kRed = Color::Hex(0xFF4F33);
}

void TurnClock::Build() {
    const auto in = In(Layer({}, TableLayer::kPlayers, 1)->object);
    sprTimeBarBack = Image({}, "TURN_FRAME", {}, "Table");
    sprTimeBarBack->object->SetActive(false);
    sprTimeBar = Image({}, "TURN_FRAME", {}, "Table");
    // Mirrored, because a picture fills clockwise, and a mirrored one empties clockwise.
    sprTimeBar->object->SetLocalScale({-1, 1, 1});
    sprTimeBar->object->SetActive(false);
}

void TurnClock::AddLight() {
    const auto in = In(sprTimeBar->OwnPanel()->object);
    sprTimerLine = Image({}, "TURN_LIGHT", {}, "Table");
    sprTimerLine->object->SetActive(false);
}

// `passed` is a share of the turn here, not seconds. The colour reaches gold at 0.5: a value of
// 0.25 is halfway from green to gold, 0.75 halfway from gold to red.
void TurnClock::Show(float passed) {
    constexpr cRoundSquare kSquare{76, 206};
    constexpr float kHigher = 92.f / 76, kRadians = 0.0174532925f;
    sprTimeBar->SetFill(Sprite::Fill::kRadial, 1 - passed);
    const Color color = passed < 0.5f ? Mix(kGreen, kGold, passed * 2) : Mix(kGold, kRed, passed * 2 - 1);
    sprTimeBar->SetTint(color);
    sprTimeBarBack->SetTint(color);
    if (!sprTimerLine) return;
    // The light runs along a rounded square, stretched to the height of the frame.
    const float angle = kSquare.Angle(passed) * kRadians, end = static_cast<float>(kSquare.Width(passed)) / 2;
    sprTimerLine->object->SetLocalPosition({std::cos(angle) * end, std::sin(angle) * end * kHigher});
    sprTimerLine->object->SetActive(passed < 1);
}

void TurnClock::Beat(float strength) {
    constexpr float kFaint = 0.3f, kWider = 0.05f;
    sprTimeBarBack->SetAlpha(Mix(kFaint, 1.f, strength));
    object->SetLocalScale({1 + kWider * strength, 1 + kWider * strength, 1});
}

void TurnClock::Run(float seconds, float passed) {
    Stop();
    sprTimeBar->object->SetActive(true);
    sprTimeBarBack->object->SetActive(true);
    // Blink may have left the bar transparent.
    sprTimeBar->SetAlpha(1);
    running_ = Start(CountDown(seconds, passed + PacketTime::Waited()));
}

void TurnClock::Stop() {
    running_.Stop();
    sprTimeBar->object->SetActive(false);
    sprTimeBarBack->object->SetActive(false);
    Beat(0);
    if (sprTimerLine) sprTimerLine->object->SetActive(false);
}

// If the time is already over, the loop is skipped, so onLate isn't called and the frame is shown
// empty.
Routine TurnClock::CountDown(float seconds, float passed) {
    constexpr float kTwoPi = 6.2831853f;
    const float last = late_ < 1 ? late_ * seconds : late_;  // below 1 it is a share of the turn
    bool warned = false;
    float beats = 0;
    for (float left = seconds - passed; left > 0; left -= Clock::Passed()) {
        const bool late = left <= last;
        // The pulse speeds up from 1 beat a second at `last` to nearly 2.5 at the end. Adding up
        // the beats keeps the wave smooth while its speed changes.
        if (late) beats += Clock::Passed() * (2.5f - 1.5f * left / last);
        Beat((1 - std::cos(beats * kTwoPi)) / 2);
        Show(1 - left / seconds);
        // The exchange comes after `late`, so `warned` is set on the first late frame and onLate
        // runs at most once per countdown.
        if (late && !std::exchange(warned, true) && onLate) onLate();
        co_await NextFrame();
    }
    Show(1);
}

void TurnClock::Blink(float time, int count) {
    Stop();
    sprTimeBar->object->SetActive(true);
    sprTimeBar->SetTint(kGold);
    sprTimeBar->SetFillAmount(1);
    sprTimeBar->SetAlpha(0);
    running_ = Start(RuvoCoroutines::AlphaOnOffLoop(sprTimeBar, time * 0.2f, time * 0.8f, true, false, count));
}
