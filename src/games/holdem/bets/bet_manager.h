#pragma once
#include "games/holdem/bets/time_board.h"
#include "games/table/hud/fresh_buttons.h"
#include "protocol/room/buttons.h"
#include "ui/view.h"

// The bar at the bottom of the table, with which the player checks, calls, raises and folds, or books an action ahead
// while other players think. Pressing raise only prepares the amount.
class BetManager_03 : public View {
public:
    static inline Ref<BetManager_03> Instance;
    enum Slot { kFold, kCall, kRaise, kSlots };

    // Prepares the bar for new buttons: for the player's own turn, or to book an action ahead.
    void SetBetBtnText(bool betTurn);
    void BtnSet(BTN_IDX_03 idx, int state);
    // Whether one of the buttons is for this action and isn't disabled. It may be hidden.
    bool Offers(BTN_IDX_03 idx) const { return slots_[SlotOf(idx)].idx == idx && slots_[SlotOf(idx)].box->Usable(); }
    // Whether it is the player's turn and the bar takes taps.
    bool IsMyTurn() const {
        return !bBoxOver && TakesTaps() && slots_[kFold].box->object->Active() && slots_[kFold].box->Usable();
    }
    bool TakesTaps() const { return fresh_.TakeTaps(); }
    void Disable();
    void Hide();
    // Turns the third button into the one that shows and sends the amount chosen on the raise pad.
    void SetOK();
    void ShowRaise(int64_t money);
    // Returns the buttons, from the left.
    std::vector<Ref<Object>> Boxes() const;

    // Marks the action that the server keeps for the player's next turn, or takes the mark away.
    void SetBetOverOnoff(BTN_IDX_03 idx, bool onoff);
    void BetOverOff();
    bool IsBooked() const { return nbooking < kSlots; }

    void BetBtnClick(int slot);

    // Shows a countdown of so many seconds above the bar.
    void BetTimeBoardOn(float time);
    void TimerEnd() { BetPanelOff(); }
    void BetPanelOff() { timeBoard_->object->SetActive(false); }

    // Plays the sound of a bet: a small, middle or large heap of chips, depending on how many minimum bets `totalBet`
    // is worth.
    static void BetSound(int64_t minBet, int64_t totalBet);

protected:
    void Build() override;

private:
    struct Button03 {
        Ref<Button> box;
        Ref<Label> label, amount;
        Ref<Sprite> light, over;  // light: the action can be booked; over: it is booked
        BTN_IDX_03 idx = BTN_IDX_03::BTN_MAX;
    };
    static Slot SlotOf(BTN_IDX_03 idx);
    void Name(Slot slot, BTN_IDX_03 idx);
    void Use(Slot slot, bool usable);
    void ShowLights();
    Routine RunOut(float time);
    void ShowAmount(Slot slot, int64_t money);  // shown below the button's word, unless it is 0

    std::array<Button03, kSlots> slots_;
    bool bBoxOver = true;  // whether the buttons book an action ahead
    int nbooking = kSlots;
    FreshButtons fresh_{*this};
    Ref<TimeBoard_03> timeBoard_;
    Running time_;
};
