#pragma once
#include "games/holdem/bets/time_board.h"
#include "games/table/hud/fresh_buttons.h"
#include "protocol/room/buttons.h"
#include "ui/view.h"

// The bar at the foot of the table with which the player checks, calls, raises and folds, or books it ahead while
// others think. Each of its three buttons keeps the number that the server gave it: its words say nothing.
class BetManager_03 : public View {
public:
    static inline Ref<BetManager_03> Instance;
    enum Slot { kFold, kCall, kRaise, kSlots };

    // New buttons are about to come: for the own turn, or to book ahead.
    void SetBetBtnText(bool betTurn);
    void BtnSet(BTN_IDX_03 idx, int state);
    // The player can do that now.
    bool Offers(BTN_IDX_03 idx) const { return slots_[SlotOf(idx)].idx == idx && slots_[SlotOf(idx)].box->Usable(); }
    // It has buttons for the own turn, and waits for one of them.
    bool IsMyTurn() const {
        return !bBoxOver && TakesTaps() && slots_[kFold].box->object->Active() && slots_[kFold].box->Usable();
    }
    bool TakesTaps() const { return fresh_.TakeTaps(); }
    void Disable();
    void Hide();
    // The third button sends the amount that the raise pad has chosen, and tells it.
    void SetOK();
    void ShowRaise(int64_t money);
    // Those that there are, from the left.
    std::vector<Ref<Object>> Boxes() const;

    // What the server keeps for the player's next turn.
    void SetBetOverOnoff(BTN_IDX_03 idx, bool onoff);
    void BetOverOff();
    bool IsBooked() const { return nbooking < kSlots; }

    void BetBtnClick(int slot);

    // A time that runs out above the bar.
    void BetTimeBoardOn(float time);
    void TimerEnd() { BetPanelOff(); }
    void BetPanelOff() { timeBoard_->object->SetActive(false); }

    // How a bet sounds: the chips, by how many minimum bets it is worth.
    static void BetSound(int64_t minBet, int64_t totalBet);

protected:
    void Build() override;

private:
    struct Button03 {
        Ref<Button> box;
        Ref<Label> label, amount;
        Ref<Sprite> light, over;  // it can be booked; it is booked
        BTN_IDX_03 idx = BTN_IDX_03::BTN_MAX;
    };
    static Slot SlotOf(BTN_IDX_03 idx);
    void Name(Slot slot, BTN_IDX_03 idx);
    void Use(Slot slot, bool usable);
    void ShowLights();
    Routine RunOut(float time);
    void ShowAmount(Slot slot, int64_t money);  // below the word

    std::array<Button03, kSlots> slots_;
    bool bBoxOver = true;  // others think
    int nbooking = kSlots;
    FreshButtons fresh_{*this};
    Ref<TimeBoard_03> timeBoard_;
    Running time_;
};
