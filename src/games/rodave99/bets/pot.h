#pragma once
#include "games/table/seat/money_pad.h"

// The pot in the middle, and beside it the part of it that the player cannot win.
class Pot_39 : public View {
public:
    static inline Ref<Pot_39> instance;

    // After a while, when the chips have landed. Nothing lies there for an amount of 0.
    void SetPotmoney(float delay, int64_t pot, int64_t side);
    void Hide() { SetPotmoney(0, 0, 0); }

protected:
    void Build() override;

private:
    Routine ShowLater(float delay);
    void Show();

    FIELD(MoneyPad, sprPotPad);
    FIELD(MoneyPad, sprSidePad);
    int64_t pot_ = 0, side_ = 0;
    Running showing_;
};
