#pragma once
#include "games/mini/entry_button.h"

// The way to the snail race: with the time that is left to bet, and the winner.
class SnailButton : public EntryButton {
public:
    SnailButton() : EntryButton(kSnailKind, "SNAIL") { payoutStays_ = 2.5f; }

    void SetTime(int num) override;
    void SetStart();
    void SetResult(BetPosition winSnail);
    void Build() override;

private:
    Ref<Label> Timer;
};
