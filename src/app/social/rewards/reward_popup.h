#pragma once
#include <deque>

#include "app/popup/popup_base.h"
#include "platform/social/reward_events.h"
#include "protocol/main/rewards.h"

// Tells of gold that the server has given, one reward after the other, and sends it to the player's balance.
class PANEL_Reward : public Popup<PANEL_Reward> {
public:
    FIELD(Label, m_lbMessage);
    FIELD(Sprite, m_EffImg);

    void Show(const R_00_SHOW_MONEYREWARD01& reward);
    void OnOK();
    // Lets a picture swell so many times.
    static Routine ImgScaler(Ref<Sprite> img, float plusScale, int cnt, float scaleTime);

    void Build() override;
    void OnCreate() override;
    void EnableWindow(bool bIsEnable) override;
    void OnClose() override { OnOK(); }

private:
    void Hear(const R_00_SHOW_MONEYREWARD01& reward);
    void ShowLater(const R_00_SHOW_MONEYREWARD01& reward, double seconds);

    std::deque<R_00_SHOW_MONEYREWARD01> queue_RewardShow;
    int64_t nowPopupStartMoney = 0, nowPopupEndMoney = 0;
    bool waits_ = false;      // one is on its way
    bool told_ = false;       // one is on the screen
    bool goldFlies_ = false;  // it brings the balance
};

// Tells of the gold that a video has earned.
class PANEL_ADOPReward : public Popup<PANEL_ADOPReward> {
public:
    FIELD(Label, phrase);

    void Open(const RewardEarned& reward);

    void Build() override;
    void OnCreate() override;
    void EnableWindow(bool bIsEnable) override;
};
