#pragma once
#include "engine/device/audio.h"
#include "engine/motion/tween.h"
#include "games/mini/chips.h"

// The drawer below a game's window in which the player builds a bet out of chips. It is never more than he owns.
class BetPad : public View {
public:
    static constexpr Vec2 kSize{640, 240};
    int64_t NowBet = 0;
    int64_t minimum = 0;  // without a smaller one: the smallest chip
    int64_t maximum = std::numeric_limits<int64_t>::max();
    std::function<int64_t()> balance;  // what is left to bet

    void InitButton(const List<st00_BUTTONSET>& lBTNS) { chips_->InitButton(lBTNS); }
    int64_t LargestChip() const { return chips_->Largest(); }
    void BetMoneyPlus(int64_t money);
    void ClearBet();
    // Nothing was chosen yet: the eye is led to where it will stand.
    void PointOut();
    // The player has less than that.
    static void TellOverGold();

    void OpenWindow() { Slide(true); }
    void CloseMove() { Slide(false); }
    bool IsOpen() const { return open_; }
    // What a game adds stands in the row above the chips.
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
