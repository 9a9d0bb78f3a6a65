#pragma once
#include <deque>

#include "app/social/rewards/gold_message.h"
#include "platform/social/reward_events.h"
#include "protocol/main/rewards.h"

// Shows the gold that the server has given, one reward after another.
class PANEL_Reward : public Popup<PANEL_Reward, GoldMessage> {
public:
    FIELD(Label, m_lbMessage);

    void Show(const R_00_SHOW_MONEYREWARD01& reward);
    void OnOK();
    // Lets a picture grow `cnt` times in a row, each time from its normal size. In the end it stays enlarged.
    static Routine ImgScaler(Ref<Sprite> img, float plusScale, int cnt, float scaleTime);

    void Build() override;
    void OnCreate() override;
    void EnableWindow(bool bIsEnable) override;
    void OnClose() override { OnOK(); }

private:
    void Hear(const R_00_SHOW_MONEYREWARD01& reward);
    void ShowLater(const R_00_SHOW_MONEYREWARD01& reward, double seconds);

    std::deque<R_00_SHOW_MONEYREWARD01> queue_RewardShow;
    int64_t nowPopupStartMoney = 0;
    bool waits_ = false;      // a reward waits for its delay
    bool told_ = false;       // a reward is on screen
    bool goldFlies_ = false;  // flying gold updates the balance
};

// Shows the gold that a video has earned.
class PANEL_ADOPReward : public Popup<PANEL_ADOPReward, GoldMessage> {
public:
    FIELD(Label, phrase);

    void Open(const RewardEarned& reward);

    void Build() override;
    void OnCreate() override;
    void EnableWindow(bool bIsEnable) override;
};
