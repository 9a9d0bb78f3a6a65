#pragma once
#include "app/popup/message_box.h"
#include "platform/social/reward_events.h"
#include "platform/social/rewarded_video.h"
#include "protocol/main/session.h"

// Shows videos of the advertising network and collects what the player earns by them. The main server hands out a key
// for each, and says when a reward that got lost is to be asked for again.
class RewardVideoManager : public Component {
public:
    static inline bool bDebug = false;  // each step is written to the log; neither keys nor names are
    static void ShowZoneID();

    void OnCreate() override;

private:
    void Clear();
    void Want() { m_btnRewardPressed = true; }
    void Seen() { retrying = false; }
    void OnRewardVideoLoadTimeOut();
    void SetRewardBtn(const R_00_ADOP_STATE& news);
    void SetRewardSerialKey(const R_00_ADOP_SERIALKEY& news);
    void OnError(const R_00_ADOP_ERR& error);

    void LoadRewardAd();
    void ShowRewardAd();
    void OnLoaded();
    void OnShown();
    void OnFailed();
    void OnClosed();

    // Asks the partner's page for what the last video brought.
    void RewardCallBack();
    Routine AskForReward();
    void ReadReward(const std::string& page);
    void NotYetArrived();
    void OnAskAgain(QA_ACK ack);
    void OnWatchAgain(QA_ACK);

    Ref<RewardedVideo> reward;
    std::string serialkey;  // none before the first
    bool rewardLoading = false, showAfterLoaded = false, m_btnRewardPressed = false;
    bool completed = false;  // the last video was seen to its end
    bool retrying = false;
    int m_adopActionCount = 0;       // an error before the player did anything is not shown
    int adopRewardRefreshCount = 0;  // how often this reward had not arrived
    Running asking_;
};
