#pragma once
#include "games/holdem/bets/step_slider.h"
#include "protocol/room/buttons.h"
#include "protocol/room/holdem.h"

// How much to raise: a slider from the smallest to the largest amount in the server's steps, all in, and parts of the
// pot. The slider only chooses; the bar's OK tells the amount and sends it. The buttons send at once. All of it lies
// beside the players.
class RaisePadManager_03 : public View {
public:
    static inline Ref<RaisePadManager_03> Instance;

    void RaisePadSet(const st38_RAISE_BTN& raise, int64_t callMoney, int64_t myMoney);
    // There is something left to raise with.
    bool isPadOpenByCallMoney() const { return callMoney_ < myMoney_; }
    // All in, or a part of the pot, can be bet.
    bool HasBets() const;
    // Closing takes the parts of the pot away until the server sends new ones.
    void RaisePadOnoff(bool onoff);
    bool IsOpen() const { return pad_->object->ActiveSelf(); }
    void BtnSet(BTN_IDX_03 idx, int state, int64_t money);
    int64_t RaiseMoney() const { return l_RaiseMoney; }

protected:
    void Build() override;

private:
    static constexpr int kButtons = 5;  // all in, and four parts of the pot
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
