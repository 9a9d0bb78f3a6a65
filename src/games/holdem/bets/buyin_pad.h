#pragma once
#include "games/holdem/bets/step_slider.h"
#include "protocol/room/seats.h"

// Asks how much gold the player brings to the chosen seat. If the slider is beyond the part that the player can pay,
// the OK button leads to the shop instead.
class ByInPad_03 : public View {
public:
    static inline Ref<ByInPad_03> Instance;
    static constexpr int kSteps = 100;

    void SetByInPad(const R_BUYININFO<38>& info);
    void ByInPadOnoff(bool onoff) { pad_->object->SetActive(onoff); }
    bool IsOpen() const { return pad_->object->ActiveSelf(); }
    int64_t ByInMoney() const;
    // Returns how many of the steps from `least` to `most` can be paid with `money`.
    static int Affordable(int64_t money, int64_t least, int64_t most);

    void OKBtnClick();
    void CloseBtnClick();

protected:
    void Build() override;

private:
    void MinByInBtnClick() { Choose(0); }
    void MaxByInBtnClick() { Choose(myMoneyPer); }
    void Choose(int step);
    void SetByInLabel();
    bool TooMuch() const { return slider_->Step() > myMoneyPer; }

    Ref<Panel> pad_;
    Ref<StepSlider> slider_;
    Ref<Bar> spr_MyMoneyGage;
    FIELD(Label, lb_ByInMoney);
    FIELD(Label, lb_MyMoney);
    Ref<Label> ok_;
    FIELD(Toggle, spr_AutoBuyInMark);
    int64_t l_MinMoney = 0, l_MaxMoney = 0;
    int myMoneyPer = 0, nSitNum = -1;
};
