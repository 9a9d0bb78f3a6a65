/*
 * Takes a rewarded video from loading to the reward, driven by the server's announcements and the
 * video's own calls. The first key loads a video in advance; later news with a usable button shows
 * it, or loads one to be shown when ready. Once a video seen to its end has closed, the
 * advertiser's page is asked with the key, and its answer leads to the gold, another try or an
 * error box. The flags rewardLoading, showAfterLoaded and m_btnRewardPressed connect these
 * separate calls.
 */
#include "platform/social/reward_video_manager.h"

#include <charconv>

#include "app/popup/loading.h"
#include "core/state/global_infos.h"
#include "core/store/launch_settings.h"
#include "core/store/logs.h"
#include "core/text/tables/app.h"
#include "core/web/www_manager.h"
#include "engine/scene/world.h"
#include "net/session/session_events.h"

using enum LTEXTUIIDX;

namespace {

constexpr int kUsable = 1, kGreyed = 2;
constexpr auto kOk = MESSAGE_WINDOW_TYPE::OK, kOkClose = MESSAGE_WINDOW_TYPE::OK_CLOSE;

void ShowBox(MESSAGE_WINDOW_TYPE type, Words title, Words message, MessageBox::returnFunc answer = {}) {
    PANEL_MessageBox::g_Instance->Show(true, type, std::move(title), std::move(message), std::move(answer));
}

// An error while writing, such as a full disk, must not stop the video.
void LogStep(const std::string& step) {
    if (RewardVideoManager::bDebug) Guarded("the log", [&] { QZLogger::Log("reward video: " + step); });
}

std::optional<int64_t> Gold(const std::string& text) {
    int64_t gold = 0;
    const auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), gold);
    // The whole text must be a number in range: "250" gives 250 and "25x" gives none. An empty
    // text counts as 0.
    if (!text.empty() && (error != std::errc() || end != text.data() + text.size())) return {};
    return gold;
}

}  // namespace

void RewardVideoManager::ShowZoneID() { LogStep(cGlobalInfos::GetZoneID()); }

void RewardVideoManager::OnCreate() {
    On<RewardVideoReset>(&RewardVideoManager::Clear);
    On<RewardVideoWanted>(&RewardVideoManager::Want);
    On<RewardVideoLate>(&RewardVideoManager::OnRewardVideoLoadTimeOut);
    On<RewardSeen>(&RewardVideoManager::Seen);
    On<R_00_ADOP_STATE>(&RewardVideoManager::SetRewardBtn);
    On<R_00_ADOP_SERIALKEY>(&RewardVideoManager::SetRewardSerialKey);
    On<R_00_ADOP_ERR>(&RewardVideoManager::OnError);
}

void RewardVideoManager::Clear() {
    if (reward) reward->object->Destroy();
    serialkey.clear();
    rewardLoading = showAfterLoaded = m_btnRewardPressed = completed = retrying = false;
    m_adopActionCount = adopRewardRefreshCount = 0;
}

void RewardVideoManager::SetRewardBtn(const R_00_ADOP_STATE& news) {
    Announce(RewardButton{news.nBTNSTATE});
    // The key is stored before RewardCallBack, which does nothing without one. News without a key
    // keeps the earlier key.
    if (!news.szSERIALKEY.empty()) serialkey = news.szSERIALKEY;
    if (news.nRETRY != 1) return;
    RewardCallBack();
    retrying = true;
}

// If there was no key yet, loads a video in advance. Otherwise it may show the video or request the reward.
void RewardVideoManager::SetRewardSerialKey(const R_00_ADOP_SERIALKEY& news) {
    if (serialkey.empty()) {
        serialkey = news.szSERIALKEY;
        return LoadRewardAd();
    }
    ++m_adopActionCount;
    // While retrying is set, which lasts until RewardSeen or a reset, the reward is not requested
    // here again. Such news can then still show a video if the button is usable.
    if (news.nRETRY == 1 && !retrying) {
        RewardCallBack();
        retrying = true;
    } else if (news.nBTNSTATE == kUsable) {
        adopRewardRefreshCount = 0;
        ShowRewardAd();
    }
}

void RewardVideoManager::OnError(const R_00_ADOP_ERR& error) {
    const bool asked = std::exchange(m_btnRewardPressed, false);
    // The first error passes silently unless the player asked for a video, but it is counted, so
    // the next one is shown.
    if (m_adopActionCount++ == 0 && !asked) return;
    PANEL_Loading::g_Instance->StopLoading();
    // The server may ask for a message without buttons, so this one can be closed in any case.
    PANEL_MessageBox::g_Instance->Show(true, static_cast<MESSAGE_WINDOW_TYPE>(error.nTYPE), {}, error.szMSG, {}, true);
}

void RewardVideoManager::LoadRewardAd() {
    LogStep("load");
    if (reward) reward->object->Destroy();
    reward = RewardedVideo::Make(cGlobalInfos::GetZoneID());
    if (!reward) return;
    reward->loaded = CALL(OnLoaded);
    reward->shown = CALL(OnShown);
    reward->failed = CALL(OnFailed);
    reward->completed = [this] { completed = true; };
    reward->skipped = [this] { completed = false; };
    reward->closed = CALL(OnClosed);
    // Set before Load, like the handlers, so that an answer given during the call would not be
    // overwritten. For the login "ann" and the key "K7", the network receives "ann|K7".
    rewardLoading = true;
    reward->Load(cGlobalInfos::GetLoginID() + "|" + serialkey);
}

void RewardVideoManager::ShowRewardAd() {
    LogStep("show");
    // A ready video is shown at once. One that is still loading is only marked, and OnLoaded shows
    // it later. Otherwise a new load starts.
    showAfterLoaded = !reward || !reward->IsLoaded();
    if (!showAfterLoaded)
        reward->Show();
    else if (!reward || !rewardLoading)
        LoadRewardAd();
}

void RewardVideoManager::OnLoaded() {
    LogStep("loaded");
    rewardLoading = false;
    const bool wanted = showAfterLoaded || m_btnRewardPressed;
    // Outside the main scene the video stays loaded and the flags stay set, so a later
    // ShowRewardAd can show it without loading.
    if (!wanted || World::CurrentScene() != cGlobalInfos::GetMainSceneName()) return;
    showAfterLoaded = m_btnRewardPressed = false;
    reward->Show();
}

void RewardVideoManager::OnShown() {
    LogStep("shown");
    PANEL_Loading::g_Instance->StopLoading();
    m_btnRewardPressed = completed = false;
}

// If a video is still to be shown, tries again after a second, because a new one is rarely available at once.
void RewardVideoManager::OnFailed() {
    LogStep("failed");
    rewardLoading = false;
    Later(1, {this, "TryAgain", [this] {
                  // Checked after the delay, because by then a timeout may have dropped the wish
                  // or another load may have begun.
                  if (showAfterLoaded && !rewardLoading) LoadRewardAd();
              }});
}

void RewardVideoManager::OnClosed() {
    LogStep("closed");
    m_btnRewardPressed = false;
    // The video calls `completed` or `skipped` before `closed`, so the flag is settled here.
    completed ? RewardCallBack() : ShowBox(kOk, T_REWARD, M_REWARD_CANCELLED);
}

void RewardVideoManager::OnRewardVideoLoadTimeOut() {
    ShowBox(kOk, T_VIDEO_ERROR, M_VIDEO_ERROR);
    if (reward) reward->object->Destroy();
    // Clearing showAfterLoaded also ends the repeated attempts of OnFailed.
    rewardLoading = showAfterLoaded = m_btnRewardPressed = false;
}

void RewardVideoManager::RewardCallBack() {
    if (serialkey.empty()) return;
    Announce(RewardButton{kGreyed});
    Announce(LoadingShown{true});
    // A request still under way is stopped, so that its answer is not handled besides the new one.
    asking_.Stop();
    asking_ = Start(AskForReward());
}

Routine RewardVideoManager::AskForReward() {
    const auto address = LaunchSettings::all["advertiser"] + "/mobile_renew_json/adop_clientcallback.html";
    const Http page = CustomWWW::Make(WithQuery(address, {{"callkey", serialkey}}));
    co_await page.Finished();
    Announce(LoadingShown{false});
    ReadReward(page.Body());
}

void RewardVideoManager::ReadReward(const std::string& page) {
    const auto reply = JsonText::Read(page);
    const auto gold = reply ? Gold((*reply)["jsonrtn1"]) : std::nullopt;
    // An unreadable reply leaves gold empty, so this test comes first and keeps the others from
    // using a missing reply.
    if (!gold || !reply->Has("jsonrtn0") || !reply->Has("jsonrtn1") || !reply->Has("jsonrtn2"))
        return ShowBox(kOk, T_ADOP_REWARD_ERROR_TITLE, M_CAN_NOT_JOIN_SERVER);
    const auto code = (*reply)["jsonrtn0"], message = (*reply)["jsonrtn2"];
    // Code "0" pays the reward and "4" means that it is delayed. Another code, such as "7", is
    // added to the box's title as " : 7".
    if (code == "0") return Announce(RewardEarned{*gold, message});
    if (code == "4") return NotYetArrived();
    ShowBox(kOk, TextOf(T_ADOP_REWARD_ERROR_TITLE) + " : " + code, message);
}

void RewardVideoManager::NotYetArrived() {
    constexpr int kRetries = 3;
    // With the count at 0, 1 and 2 the player may ask again. The fourth delayed answer finds 3 and
    // offers a new video instead.
    if (adopRewardRefreshCount >= kRetries)
        return ShowBox(kOkClose, T_ADOP_REWARD_ERROR_TITLE, T_ADOP_REWARD_ERROR_COUNT_MAX,
                       {this, &RewardVideoManager::OnWatchAgain});
    ++adopRewardRefreshCount;
    ShowBox(kOkClose, T_ADOP_REWARD_ERROR_TITLE, T_ADOP_REWARD_WATCH_DATA_DELAYED,
            {this, &RewardVideoManager::OnAskAgain});
}

void RewardVideoManager::OnAskAgain(QA_ACK ack) {
    if (ack == QA_ACK::OK) RewardCallBack();
}

void RewardVideoManager::OnWatchAgain(QA_ACK) {
    // If no video comes in time, the loading panel calls the timeout handler, which drops the
    // video and the wish to show it.
    PANEL_Loading::g_Instance->EnableShowWithReturnFunc(LOADING_TYPE::ONLY_CIRCLE, CALL(OnRewardVideoLoadTimeOut));
    LoadRewardAd();
    showAfterLoaded = true;
    Announce(RewardButton{kUsable});
}
