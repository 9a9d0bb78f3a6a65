/*
 * Attaches the reward windows to a given root object, with the lobby's smaller set serving as the
 * first part of the full set.
 */
#include "app/social/rewards/reward_windows.h"

#include "app/social/rewards/attend_reward.h"
#include "app/social/rewards/free_challenger.h"
#include "app/social/rewards/free_gold_guide.h"
#include "app/social/rewards/gift.h"
#include "app/social/rewards/gift_history.h"
#include "app/social/rewards/quest.h"
#include "app/social/rewards/reward_popup.h"
#include "app/social/shop/get_gold.h"

void AddLobbyRewardWindows(Object* uiRoot) {
    ADD(PANEL_Reward, uiRoot);
    ADD(PANEL_ADOPReward, uiRoot);
    ADD(PANEL_GiftHistory, uiRoot);
}

void AddRewardWindows(Object* uiRoot) {
    // A window added to the lobby's set therefore appears here too, and adding it below as well
    // would create it twice.
    AddLobbyRewardWindows(uiRoot);
    ADD(PANEL_AttendReward, uiRoot);
    ADD(PANEL_FreeChallenger, uiRoot);
    ADD(PANEL_FreeGoldGuide, uiRoot);
    ADD(PANEL_Quest, uiRoot);
    ADD(PANEL_Gift, uiRoot);
    ADD(cGetGoldManager, uiRoot);
}
