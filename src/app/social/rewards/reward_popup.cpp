/*
 * Shows gold rewards in two popups, one for gifts from the server and one for gold earned by a
 * video. A server reward is shown at once, after a delay run by the session, or from a queue if
 * another one is waiting or on screen. Closing that window either lets flying gold bring the
 * balance up to date or shows the balance directly, and then schedules the next reward from the
 * queue.
 */
#include "app/social/rewards/reward_popup.h"

#include "app/popup/common/top_depth_eff.h"
#include "app/popup/loading.h"
#include "app/popup/popup_events.h"
#include "core/state/balance.h"
#include "core/text/global_functions.h"
#include "engine/scene/world.h"
#include "net/session/socket_process.h"
#include "ui/anim/ruvo.h"

void PANEL_Reward::Build() { m_lbMessage = GoldWindow(" ", CALL(OnOK)); }

void PANEL_Reward::OnCreate() {
    Popup::OnCreate();
    On<R_00_SHOW_MONEYREWARD01>(&PANEL_Reward::Hear);
}

void PANEL_Reward::Hear(const R_00_SHOW_MONEYREWARD01& reward) {
    if (waits_ || object->ActiveSelf())
        queue_RewardShow.push_back(reward);
    else
        ShowLater(reward, reward.nDELAYSEC);
}

// The session runs the delay, because it outlives the scenes.
void PANEL_Reward::ShowLater(const R_00_SHOW_MONEYREWARD01& reward, double seconds) {
    if (seconds <= 0) return Show(reward);
    waits_ = true;
    cSocketProcess::GetInstance()->Later(seconds, [reward] {
        if (auto* popup = GetInstance()) popup->Show(reward);
    });
}

void PANEL_Reward::Show(const R_00_SHOW_MONEYREWARD01& reward) {
    // Another reward may have opened during the delay, so this one goes back to the queue instead
    // of overwriting it.
    if (object->ActiveSelf()) return queue_RewardShow.push_back(reward);
    waits_ = false;
    nowPopupStartMoney = cGlobalFunctions::Get_INT64(reward.nBEFORE_H, reward.nBEFORE_L);
    SetTitle(reward.szTITLE);
    m_lbMessage->SetText(reward.szMESSAGE);
    Open(false);
}

void PANEL_Reward::OnOK() {
    if (auto* screen = World::First<MoneyScreen>()) {
        goldFlies_ = true;
        // The flight starts from the larger amount: with 500 before the reward and 800 already on
        // screen, 800 is passed.
        PANEL_TopDepthEff::instance->RewardAnimation(std::max(nowPopupStartMoney, screen->l_money), screen->m_lbMoney);
    }
    Popup::OnClose();
}

Routine PANEL_Reward::ImgScaler(Ref<Sprite> img, float plusScale, int cnt, float scaleTime) {
    for (int i = 0; i < cnt; ++i) co_await RuvoCoroutines::ScaleChange(img, true, 1, 1 + plusScale, scaleTime);
}

void PANEL_Reward::EnableWindow(bool bIsEnable) {
    Popup::EnableWindow(bIsEnable);
    // Passes only when the window goes from shown to hidden, so hiding it twice can't take two
    // rewards from the queue.
    if (!std::exchange(told_, bIsEnable) || bIsEnable) return;
    if (!std::exchange(goldFlies_, false)) PANEL_TopDepthEff::ShowBalance(Balance::Shown());
    Announce(GuideWanted{});
    if (queue_RewardShow.empty()) return;
    const auto next = queue_RewardShow.front();
    queue_RewardShow.pop_front();
    ShowLater(next, 1);
}

void PANEL_ADOPReward::Build() { phrase = GoldWindow({}, CALL(OnClose)); }

void PANEL_ADOPReward::OnCreate() {
    Popup::OnCreate();
    On<RewardEarned>(&PANEL_ADOPReward::Open);
}

void PANEL_ADOPReward::Open(const RewardEarned& reward) {
    constexpr std::string_view kMark = "[[GOLD]]";
    const std::string amount = "[FFC937]" + std::to_string(reward.gold) + "G[FFFFFF]";
    std::string text = reward.msg;
    // Continues the search behind the inserted amount, so every mark is replaced and the new text
    // is never searched again.
    for (size_t at = 0; (at = text.find(kMark, at)) != text.npos; at += amount.size())
        text.replace(at, kMark.size(), amount);
    SessionRequests::req_RefreshMoney(2);
    phrase->SetText(text);
    PANEL_Loading::g_Instance->EnableShow(LOADING_TYPE::ONLY_CIRCLE, false);
    Popup::Open(false);
}

void PANEL_ADOPReward::EnableWindow(bool bIsEnable) {
    Popup::EnableWindow(bIsEnable);
    if (!bIsEnable) Announce(RewardSeen{});
}
