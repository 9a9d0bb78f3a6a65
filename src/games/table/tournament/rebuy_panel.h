#pragma once
#include "app/popup/popup_base.h"
#include "protocol/room/tournament.h"

// The player is out of money in a tournament: he buys in again or gives up. When his time is over the server decides.
class Panel_DMBuyIn : public Popup<Panel_DMBuyIn> {
public:
    void SetInfo(const R_DMREBUYIN<38>& info);
    bool IsOpen() const { return object->ActiveSelf(); }
    void OnMoney() { Answer(1); }
    void OnGiveUp() { Answer(0); }

    void Build() override;
    void OnFrame() override;

private:
    void Answer(int code);

    Ref<Label> m_lbMyGold, m_lbAnti, m_lbBuyInMoney;
    FIELD(Button, m_btnMoney);
    FIELD(Sprite, m_sprTimer);
    float _fTime = -1;
};
