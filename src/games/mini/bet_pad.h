#pragma once
#include "engine/device/audio.h"
#include "engine/motion/tween.h"
#include "games/mini/chips.h"

// The drawer below a game's window, in which the player builds a bet out of chips.
class BetPad : public View {
public:
    static constexpr Vec2 kSize{640, 240};
    int64_t NowBet = 0;
    int64_t minimum = 0;  // the smallest bet allowed, which the game checks; 0 means the smallest chip
    int64_t maximum = std::numeric_limits<int64_t>::max();
    std::function<int64_t()> balance;  // returns what the player can still bet

    void InitButton(const List<st00_BUTTONSET>& lBTNS) { chips_->InitButton(lBTNS); }
    int64_t LargestChip() const { return chips_->Largest(); }
    void BetMoneyPlus(int64_t money);
    void ClearBet();
    // Lights up the amount for a moment.
    void PointOut();
    // Tells the player that they don't have enough gold.
    static void TellOverGold();

    void OpenWindow() { Slide(true); }
    void CloseMove() { Slide(false); }
    bool IsOpen() const { return open_; }
    // The row above the chips, where each game adds its own buttons.
    Object* Head() const { return head_.get(); }

    void Build() override;

private:
    void Slide(bool open);
    void PutAway();
    void ReleasePlace() { place_->SetEnabled(false); }

    Ref<Object> drawer_, head_;
    Ref<Collider> place_;
    Ref<Button> clear_;
    Ref<Chips> chips_;
    Ref<Sprite> BetLabelBG;
    FIELD(Label, NowBet_Label);
    Tween moving_;
    Running nowBetRolling;
    bool open_ = false;
};
