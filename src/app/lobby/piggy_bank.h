#pragma once
#include "protocol/main/shop.h"
#include "ui/view.h"

// Shows the gold that was saved while playing, and a button that buys it.
class PiggyBank : public View {
public:
    FIELD(Label, m_lbSaveMoney);
    FIELD(Sprite, m_sprPiggy);
    FIELD(Sprite, m_sprSaveMoney);
    FIELD(Bar, m_sprSaveProgress);
    FIELD(Sprite, m_sprSaveEff);
    FIELD(Label, m_lbSaveTitle);
    FIELD(Button, OnSaveMoney);

    Call onBuy;

    void Show(const R_00_REF_MYFEEINFO01& record);
    void Build() override;

private:
    void FirstAniSaveMoney();
    void SecAniSaveMoney();
    void EndAniSaveMoney();
    // Plays the frames of a sprite for as long as the bank is full.
    Routine SpriteSaveMoneyAni(int nextFrame, int maxFrame, std::string frameName, Ref<Sprite> sprite);
    Running spin_, moving_;
};
