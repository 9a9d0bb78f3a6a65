/*
 * Shows the countdown for mixing: a MixTime event starts or stops it, and Count() redraws it every
 * frame until the time is up.
 */
#include "games/rodave99/shows/mix_timer.h"

#include "core/text/tables/rodave99.h"
#include "games/table/layers.h"
#include "games/table/room/packet_time.h"

void Panel_MixTimer::Build() {
    panel_mixTimer = Layer({0, -24}, TableLayer::kMarks)->object;
    {
        const auto in = In(panel_mixTimer.get());
        Image({}, "PLATE_DARK", {560, 128});
        sprTimer = Image({0, 36}, "", {56, 48}, "Digits");
        Text({0, -4}, 530, LTEXTRODAVE99IDX::T_CARDMIX, {24, Style::kIvory});
        sprGage = BarAt({0, -40}, {500, 20}, "BAR_FILL_GOLD");
    }
    panel_mixTimer->SetActive(false);
    On<MixTime>(&Panel_MixTimer::Active);
}

void Panel_MixTimer::Active(const MixTime& time) {
    // An older countdown would otherwise go on drawing and hide the panel when it ran out.
    counting_.Stop();
    panel_mixTimer->SetActive(time.on);
    if (time.on) counting_ = Start(Count(time.seconds));
}

// Shows the time left on the gauge, and in whole seconds down to 1.
Routine Panel_MixTimer::Count(float seconds) {
    const int first = std::clamp(static_cast<int>(seconds), 1, 60);
    // Starts with the time left after the packet's wait, while the gauge still measures against
    // the full time: 10 seconds with 2 waited start at 0.8.
    for (float left = seconds - PacketTime::Waited(); left > 0; left -= Clock::Passed()) {
        sprGage->SetValue(left / seconds);
        // Rounds up but never above the first number: with 10 seconds, 10.0 shows 10 rather than
        // 11, 9.4 shows 10 and 0.3 shows 1.
        sprTimer->SetSprite("timer_num_" + std::to_string(std::clamp(static_cast<int>(left) + 1, 1, first)));
        co_await NextFrame();
    }
    panel_mixTimer->SetActive(false);
}
