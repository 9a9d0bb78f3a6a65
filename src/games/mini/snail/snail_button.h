#pragma once
#include "games/mini/entry_button.h"

// The button that opens the snail race. It shows the time that is left to bet, and the winner.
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
