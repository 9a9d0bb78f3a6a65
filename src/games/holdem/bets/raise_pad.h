#pragma once
#include "games/holdem/bets/step_slider.h"
#include "protocol/room/buttons.h"
#include "protocol/room/holdem.h"

// Lets the player choose how much to raise. The slider only chooses an amount, which the bar's OK button sends; the
// buttons for all in and for multiples of the pot bet at once.
class RaisePadManager_03 : public View {
public:
    static inline Ref<RaisePadManager_03> Instance;

    void RaisePadSet(const st38_RAISE_BTN& raise, int64_t callMoney, int64_t myMoney);
    // Whether the player began the turn with more money than a call costs.
    bool isPadOpenByCallMoney() const { return callMoney_ < myMoney_; }
    // Whether the pad has a usable button for all in or for a multiple of the pot. The pad itself may be closed.
    bool HasBets() const;
    // Opens or closes the pad. Closing also hides the buttons for multiples of the pot.
    void RaisePadOnoff(bool onoff);
    bool IsOpen() const { return pad_->object->ActiveSelf(); }
    void BtnSet(BTN_IDX_03 idx, int state, int64_t money);
    int64_t RaiseMoney() const { return l_RaiseMoney; }

protected:
    void Build() override;

private:
    static constexpr int kButtons = 5;  // all in, and four multiples of the pot
    void BetClick(int button);
    void SetRaiseLabel(int step);
    void BuildSlider(Vec2 at);
    void BuildButtons(Vec2 at);
    void Ground(Vec2 at, Vec2 size);

    Ref<Panel> pad_;
    Ref<StepSlider> slider_;
    std::array<Ref<Button>, kButtons> spr_btn;
    std::array<Ref<Label>, kButtons> lb_btn;
    std::array<int64_t, kButtons> money_{};
    std::array<bool, kButtons> allowed_{};
    int64_t l_MinMoney = 0, l_MaxMoney = 0, l_GradeMoney = 0, l_RaiseMoney = 0, callMoney_ = 0, myMoney_ = 0;
};
