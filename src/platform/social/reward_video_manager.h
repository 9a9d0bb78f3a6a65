#pragma once
#include "app/popup/message_box.h"
#include "platform/social/reward_events.h"
#include "platform/social/rewarded_video.h"
#include "protocol/main/session.h"

// Shows videos of the advertising network and collects the player's rewards with a key from the main server.
class RewardVideoManager : public Component {
public:
    static inline bool bDebug = false;  // whether a video's steps are written to the log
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

    // Asks the advertiser's page for the last video's reward.
    void RewardCallBack();
    Routine AskForReward();
    void ReadReward(const std::string& page);
    void NotYetArrived();
    void OnAskAgain(QA_ACK ack);
    void OnWatchAgain(QA_ACK);

    Ref<RewardedVideo> reward;
    std::string serialkey;  // key for the player's rewards; empty: none
    bool rewardLoading = false, showAfterLoaded = false, m_btnRewardPressed = false;
    bool completed = false;  // the last video was seen to its end
    bool retrying = false;
    // While this is 0, an error shows only if the player wants a video.
    int m_adopActionCount = 0;
    int adopRewardRefreshCount = 0;  // how often the player was told that the reward is delayed
    Running asking_;
};
