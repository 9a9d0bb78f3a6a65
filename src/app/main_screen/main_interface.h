/*
 * Declares the main screen, which ties the server's news to buttons and the buttons' clicks to
 * requests. The Set methods redraw one part each, mostly from records in cGlobalInfos, while the
 * Hear methods unpack messages that carry their data with them and pass it to a setter. The On
 * methods answer clicks and mostly just send a request. Build has to run before OnStart and the
 * setters, since they use its widgets without checking them.
 */
#pragma once
#include "app/lobby/piggy_bank.h"
#include "app/lobby/player_screen.h"
#include "app/main_screen/guide_balloons.h"
#include "app/popup/message_box.h"
#include "app/popup/popup_events.h"
#include "core/state/global_infos.h"
#include "net/session/session_requests.h"
#include "platform/social/reward_events.h"
#include "protocol/main/all.h"

// The main screen. Most of its buttons only send a request to the main server, whose answer opens a window.
class cMainInterface : public PlayerScreen {
public:
    // Null until OnCreate has run, so callers that may come earlier must check.
    static cMainInterface* GetInstance() { return g_Instance.get(); }

    // The guide that still waits to be shown. HearGuide fills it and ShowAround empties it, so an
    // empty value means there is nothing to show.
    std::optional<R_00_DATA_MAIUIDEINFO01> MainGuide;

    // A button with a number on a red badge.
    struct Counted {
        Ref<Button> button;
        Ref<Sprite> badge;
        Ref<Label> count;
    };
    // The first three sit in the bottom row; quest belongs to the side columns and gets its number
    // from SetQuestCount.
    Counted gift, friends, option, quest;
    Ref<Button> safe, shop, event, share, reward;
    FIELD(Label, m_lbShare);
    FIELD(Label, m_lbReward);
    FIELD(Sprite, m_sprSale);
    FIELD(Label, m_lbSale);
    // The order must match kCaptions, since SetChangeLanguage pairs the two by index.
    std::array<Ref<Sprite>, 5> captions;  // store, free gold, quest, ranking, event
    Ref<PiggyBank> piggy;
    Ref<GuideBalloons> balloons;

    void SetMyInfo();
    void SetGiftCount();
    void SetMessageCount();
    void SetOptionCount();
    void SetSafeState();
    void SetShopState();
    void SetQuestCount();
    void SetSaveMoneyInfo();
    void SetShareButton(int state, const std::string& strMessage);
    void SetEventButton(int state);
    // Takes 0 to 2 and ignores other values.
    void EnableRewardBtn(int state);
    void SetChangeLanguage();
    void SetMainGuide(std::optional<R_00_DATA_MAIUIDEINFO01> guide) { MainGuide = std::move(guide); }
    const std::optional<R_00_DATA_MAIUIDEINFO01>& GetMainGuide() const { return MainGuide; }
    // Shows the stored guide without dropping it; ShowAround is the one that also clears it.
    void OnMainGuide();

    void OnLobby() { SessionRequests::req_EnterLobby(cGlobalInfos::GetGameCode()); }
    void OnOption() { SessionRequests::_req_OptionInfo(); }
    void OnReward();
    void OnSafe() { SessionRequests::_req_SafeOpenCheck(); }
    void OnGift() { SessionRequests::_req_GiftInfo(); }
    void OnShop() override;
    void OnAttendReward() { SessionRequests::_req_AttendInfo(); }
    void OnFreeCharge() { SessionRequests::_req_FreeChallengerShow(); }
    void OnFriend() { SessionRequests::_req_FriendShow(); }
    void OnOtherGames() { SessionRequests::_req_OtherGames(); }
    void OnMyInfo();
    void OnShare() { SessionRequests::req_ShareApp(); }
    void OnSaveMoney() { SessionRequests::req_SaveMoney(); }
    void OnQuest() { SessionRequests::req_Quest(); }
    void OnDeathMatch() { SessionRequests::req_DeathMatch(); }
    void OnEvent() { SessionRequests::req_EventWeb(); }
    void OnList();
    // Blocks touches for three seconds.
    void ShowAutoHide();
    void ShowDownloadPopup();
    // Tells the player that a purchase is not paid yet, if the window that used the store is still open.
    void ShowPendingMessage();
    void TestOnShop();
    void OnQUIT() override;

    void Build() override;
    void OnCreate() override;
    void OnStart() override;

private:
    static inline Ref<cMainInterface> g_Instance;

    void BuildBottomMenu();
    void BuildSideMenu(Object* edge);
    // Pass an empty caption if the text is set later through CaptionOf, as for reward and share.
    Button* BottomButton(int place, const char* icon, Words caption, Call onClick, const char* atlas = "Common");
    Counted CountedAt(int place, const char* icon, Words caption, Call onClick);
    Counted WithBadge(Button* button);
    static void ShowCount(const Counted& counted, int count);

    void HearShare(const R_00_REF_SHAREAPP01& news) { SetShareButton(news.nBTN_SHARE, news.szMESSAGE); }
    void HearEvent(const R_00_EVENTWEBVIEWBTN01& news) { SetEventButton(news.nBTNSTATE); }
    void HearAdError(const R_00_ADOP_ERR& error) { EnableRewardBtn(error.nBTNSTATE); }
    void HearRewardButton(const RewardButton& button) { EnableRewardBtn(button.state); }
    void HearGuide(const R_00_DATA_MAIUIDEINFO01& guide);
    void ShowAround(const GuideWanted& wanted);
    void AskForPhotos();
    Routine SaleAnimation();
    void NameReward();
    void RewardIsLate();
    void ReturnQuit(QA_ACK ack);

    // The last state other than 0, so it is 1 or 2. NameReward shows the plain name for 1 and the
    // coloured one for 2.
    int rewardState_ = 1;
    // The running SaleAnimation, kept so that SetShopState can stop it.
    Running sale_;
};
