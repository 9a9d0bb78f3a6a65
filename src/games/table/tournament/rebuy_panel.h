#pragma once
#include "app/popup/popup_base.h"
#include "protocol/room/tournament.h"

// Lets the player buy in again for a tournament's next round, or give up. When the time is over the server decides.
class Panel_DMBuyIn : public Popup<Panel_DMBuyIn> {
public:
    void SetInfo(const R_DMREBUYIN<38>& info);
    bool IsOpen() const { return object->ActiveSelf(); }
    void EnableWindow(bool on) override;
    void OnMoney();
    void OnCash();
    void OnGiveUp() { Answer(0); }

    void Build() override;
    void OnFrame() override;

private:
    void BuildCash();
    void PlaceButtons();
    void Answer(int code);
    // Flies coins from the pressed button to the player's money.
    void FlyCoins(const Button& pressed) const;

    FIELD(Label, m_lbMyGold);
    FIELD(Label, m_lbMyCash);
    FIELD(Label, m_lbAnti);
    FIELD(Label, m_lbBuyIn);
    FIELD(Label, m_lbBuyInMoney);
    FIELD(Label, m_lbBuyInCash);
    FIELD(Label, m_lbGiveUpMsg);
    FIELD(Button, m_btnMoney);
    FIELD(Button, m_btnCash);
    FIELD(Button, m_btnGiveUp);
    FIELD(Sprite, m_sprTimer);
    float _fTime = -1;
};
