/*
 * Adds a countdown to the entry button and switches its animation for start and result; a negative
 * time empties the countdown, which SetStart uses when a race begins.
 */
#include "games/mini/snail/snail_button.h"

#include "core/text/phrases.h"

void SnailButton::Build() {
    EntryButton::Build();
    Timer = Text({0, -28}, 96, {}, {28, Style::kIvory, "bold"});
    Timer->SetEffect({0, 0, 0}, 3);
}

void SnailButton::SetTime(int num) { Timer->SetText(num < 0 ? "" : InMinutes(num)); }

void SnailButton::SetStart() {
    SetTime(-1);
    SetAni("start", "start2");
}

void SnailButton::SetResult(BetPosition winSnail) {
    const std::string face = std::string("result_") + SideName(winSnail);
    SetAni(face.c_str(), face.c_str());
}
