#pragma once
#include "games/rodave99/bets/chips.h"
#include "games/table/seat/money_pad.h"

// The pot in the middle of the table. The part of it that the player cannot win may be shown apart, beside it.
class Pot_39 : public View {
public:
    static inline Ref<Pot_39> instance;

    // Sets both amounts, and after `delay` seconds shows those set last. An amount of 0 isn't shown.
    void SetPotmoney(float delay, int64_t pot, int64_t side);
    void Hide() { SetPotmoney(0, 0, 0); }

protected:
    void Build() override;

private:
    // An amount on its pad, and the gold behind it.
    struct Heap {
        Ref<Object> place;
        Ref<Sprite> sprPotPadOver;
        Ref<MoneyPad> pad;
        Ref<PF_BETTING_GOLD> gold;
        int64_t shown = 0;
    };
    Heap MakeHeap(const char* name);
    void Show(Heap& heap, int64_t money, float x);
    void Flash(const Heap& heap);
    Routine ShowLater(float delay);
    void Show();

    Heap main_, apart_;
    int64_t pot_ = 0, side_ = 0;
};
