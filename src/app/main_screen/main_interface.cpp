/*
 * Builds the main screen's buttons and keeps their badges, captions and states in step with what
 * the server reports. Build makes the widgets, OnCreate subscribes to messages, and OnStart shows
 * the records that are already there. Most setters take no argument: they read the stored record
 * from cGlobalInfos and return if there is none, so the same method serves both a message and the
 * start. Clicks mostly go the other way, as requests through SessionRequests. Login guides are
 * held in MainGuide until a GuideWanted event releases them to the balloons.
 */
#include "app/main_screen/main_interface.h"

#include "app/lobby/tournament/tournament_button.h"
#include "app/login/sign_out.h"
#include "app/login/web/web_connect_info.h"
#include "app/main_screen/main_set.h"
#include "app/main_screen/mascot.h"
#include "app/main_screen/question_popups.h"
#include "app/main_screen/sibling_apps.h"
#include "app/popup/common/common_popups.h"
#include "app/popup/loading.h"
#include "app/popup/turns.h"
#include "core/assets/atlas_set.h"
#include "core/state/balance.h"
#include "core/state/global_infos.h"
#include "core/state/scene_manager.h"
#include "core/state/screen_manager.h"
#include "core/store/config.h"
#include "core/text/global_functions.h"
#include "core/text/language.h"
#include "core/text/tables/app.h"
#include "core/web/www_manager.h"
#include "engine/device/device.h"
#include "net/link/sockets.h"
#include "net/session/session_events.h"
#include "net/session/socket_process.h"
#include "platform/device/java_call.h"
#include "platform/social/facebook.h"
#include "platform/social/reward_events.h"
#include "platform/store/inapp_manager.h"
#include "ui/button_state.h"
#include "ui/photo.h"

namespace {

constexpr const char* kCaptions[] = {"BTN_STORE_TEXT", "BTN_FREEGOLD_TEXT", "BTN_QUEST_TEXT", "BTN_RANKING_TEXT",
                                     "BTN_EVENT_TEXT"};
constexpr Style::Type kCount{20, Style::kIvory, "bold"}, kUnder{18, Style::kIvory};

}  // namespace

void cMainInterface::Build() {
    object->Add<Panel>();
    // The set comes first because its menu, girl and otherGames serve as parents for what is built
    // below.
    auto* set = Group({}, "set")->Add<MainSet>();
    BuildFoot();
    BuildOwnInfo(CALL(OnMyInfo));
    {
        const auto foot = In(Held({0, -1}));
        BuildBottomMenu();
    }
    BuildSideMenu(set->menu->object);
    {
        const auto corner = In(Held({-1, 1}));
        piggy = Group({34, 298}, "piggy")->Add<PiggyBank>();
        piggy->onBuy = CALL(OnSaveMoney);
    }
    {
        const auto in = In(set->girl->object);
        Object::Make("mascot", Held({-1, 0}), {-502, 180})->Add<cDoruManager>();
    }
    Object::Make("links", set->otherGames->object, {-70, -62})->Add<cOtherGameLink>();
    balloons = Layer({}, 1)->object->Add<GuideBalloons>();
    set->Setup(object->Parent());
}

// Builds the two columns of buttons at the right edge.
void cMainInterface::BuildSideMenu(Object* edge) {
    const auto in = In(Object::Make("columns", edge, {-136, 14}));
    // The last argument is an index into both captions and kCaptions, so the picture and its name
    // in each language must keep the same number. It is not the order in which the buttons are
    // made.
    const auto icon = [&](Vec2 at, const char* sprite, Call onClick, size_t caption) {
        Button* button = IconAt(at, sprite, std::move(onClick));
        const auto below = In(button->object);
        // Made without a sprite name; SetChangeLanguage fills in the picture for the current
        // language.
        captions[caption] = Image({0, -49}, "", {}, "Main");
        return button;
    };
    event = icon({-67, 180}, "ICON_EVENT", CALL(OnEvent), 4);
    shop = icon({-67, 58}, "ICON_SHOP", CALL(OnShop), 0);
    quest = WithBadge(icon({-67, -68}, "ICON_QUEST", CALL(OnQuest), 2));
    icon({-67, -192}, "ICON_RANKING", CALL(OnList), 3);
    miniGames = {Group({63, 68}, "dice"), Group({63, -65}, "snails")};
    icon({63, -195}, "ICON_FREE_GOLD", CALL(OnFreeCharge), 1);
    Button* others = IconAt({63, 183}, "ICON_HOME", CALL(OnOtherGames));
    others->object->Add<OtherGameActivateChecker>();
    m_sprSale = Image({-112, 89}, "ICON_BALLOON_1", {60, 60}, "Main");
    m_lbSale = Text({-67, -10}, 130, {}, {18, Style::kGold, "bold"});
    // The sale balloon and its text stay hidden until SetShopState finds a sale in the record.
    m_sprSale->object->SetActive(false);
    m_lbSale->object->SetActive(false);
    // The five captions must exist by now, because SetChangeLanguage walks the whole array without
    // checking for missing ones.
    InEveryLanguage([this] { SetChangeLanguage(); });
}

void cMainInterface::BuildBottomMenu() {
    gift = CountedAt(0, "ICON_GIFT", LTEXTUIIDX::T_GIFTBOX, CALL(OnGift));
    friends = CountedAt(1, "ICON_FRIEND", LTEXTUIIDX::T_FRIEND, CALL(OnFriend));
    option = CountedAt(2, "ICON_OPTION", LTEXTUIIDX::T_OPTION, CALL(OnOption));
    safe = BottomButton(3, "ICON_SAFE", LTEXTUIIDX::T_SAFE_TITLE, CALL(OnSafe));
    BottomButton(4, "ICON_TROPHY", LTEXTUIIDX::T_DEATHMATCH, CALL(OnDeathMatch))->object->Add<Btn_DMAni>();
    BottomButton(5, "ICON_ATTEND", LTEXTUIIDX::T_QUEST_DAY, CALL(OnAttendReward), "Main");
    reward = BottomButton(6, "reward_icon", {}, CALL(OnReward), "Main");
    m_lbReward = CaptionOf(reward.get());
    // Needs both the button and its label, as it ends in NameReward, which writes the caption that
    // was left empty above.
    EnableRewardBtn(1);
    share = BottomButton(7, "ICON_SHARE", {}, CALL(OnShare));
    m_lbShare = CaptionOf(share.get());
    // Hidden until the server's share message reaches SetShareButton, which also supplies the
    // caption.
    share->object->SetActive(false);
}

Button* cMainInterface::BottomButton(int place, const char* icon, Words caption, Call onClick, const char* atlas) {
    // Places count from 0 at the left, 98 apart: place 0 lies at x -352, place 3 at -352 + 294 =
    // -58 and place 7 at 334.
    Button* button = IconAt({-352.f + 98 * static_cast<float>(place), -292}, icon, std::move(onClick), {72, 76}, atlas);
    const auto in = In(button->object);
    Text({0, -50}, 116, std::move(caption), kUnder);
    return button;
}

cMainInterface::Counted cMainInterface::CountedAt(int place, const char* icon, Words caption, Call onClick) {
    return WithBadge(BottomButton(place, icon, std::move(caption), std::move(onClick)));
}

cMainInterface::Counted cMainInterface::WithBadge(Button* button) {
    const auto in = In(button->object);
    const Counted made{button, Image({30, 28}, "BADGE"), Text({30, 29}, 32, {}, kCount)};
    // A new badge starts hidden and without a number, so it needs no record from the server to
    // look right.
    ShowCount(made, 0);
    return made;
}

void cMainInterface::ShowCount(const Counted& counted, int count) {
    counted.badge->object->SetActive(count != 0);
    counted.count->object->SetActive(count != 0);
    counted.count->SetText(count != 0 ? std::to_string(count) : "");
}

void cMainInterface::OnCreate() {
    // From here on GetInstance returns this screen.
    g_Instance = this;
    // These handlers ignore the message itself and read the stored record instead. Four different
    // messages lead to SetMyInfo, since each of them calls for the same redraw of the player's own
    // data.
    On<R_00_REF_MAINMYINFO01>(&cMainInterface::SetMyInfo);
    On<R_00_REF_MAINMYASSET01>(&cMainInterface::SetMyInfo);
    On<R_00_REF_REFRESHASSET01>(&cMainInterface::SetMyInfo);
    On<R_00_SUCC_SENDGIFT01>(&cMainInterface::SetMyInfo);
    On<R_00_REF_GIFTBOXCOUNT01>(&cMainInterface::SetGiftCount);
    On<R_00_REF_MESSAGECOUNT01>(&cMainInterface::SetMessageCount);
    On<R_00_REF_OPTIONNEWCOUNT01>(&cMainInterface::SetOptionCount);
    On<R_00_REF_SAFESTATE01>(&cMainInterface::SetSafeState);
    On<R_00_REF_SHOPTOOLTIP01>(&cMainInterface::SetShopState);
    On<R_00_REF_QUESTNOTICE01>(&cMainInterface::SetQuestCount);
    On<R_00_REF_MYFEEINFO01>(&cMainInterface::SetSaveMoneyInfo);
    On<R_00_REF_SHAREAPP01>(&cMainInterface::HearShare);
    On<R_00_EVENTWEBVIEWBTN01>(&cMainInterface::HearEvent);
    On<R_00_DATA_MAIUIDEINFO01>(&cMainInterface::HearGuide);
    On<R_00_ADOP_ERR>(&cMainInterface::HearAdError);
    On<RewardButton>(&cMainInterface::HearRewardButton);
    On<GuideWanted>(&cMainInterface::ShowAround);
    AtlasSet::WidgetSet();
}

void cMainInterface::OnStart() {
    cSocketProcess::_bBookReqShop = false;
    AskForPhotos();
    if (!GameSocket::isActive) webConnectInfo::GetConnectInfo(cGlobalInfos::GetLoginID());
    balloons->Hide();
    // Subscriptions cover only messages that come after OnCreate, so the stored records are shown
    // once here. A setter whose record has not come yet returns without touching its button.
    for (const auto show :
         {&cMainInterface::SetMyInfo, &cMainInterface::SetGiftCount, &cMainInterface::SetMessageCount,
          &cMainInterface::SetOptionCount, &cMainInterface::SetSafeState, &cMainInterface::SetShopState,
          &cMainInterface::SetQuestCount, &cMainInterface::SetSaveMoneyInfo})
        (this->*show)();
    SessionRequests::req_ChangeLanguage();
    m_btnRefreshShop->object->SetActive(false);
    if (const auto game = Config::getString(CONFIGIDX::QUICKLOBBY); !game.empty()) {
        SessionRequests::req_EnterLobby(game);
        // Cleared after use, so that the next start of this screen does not enter the same lobby
        // again.
        Config::setString(CONFIGIDX::QUICKLOBBY, "");
    }
    Announce(RewardVideoReset{});
    SessionRequests::_req_ADOP_SerialKey();
}

// On a phone that is not on a local network, asks once whether to download photos.
void cMainInterface::AskForPhotos() {
    // Returning here leaves the setting untouched, so a player who is on a local network now can
    // still be asked at a later start.
    if (!cGlobalInfos::IsPlatformMobile() || Device::reach == Reach::kLocal) return;
    if (Config::getInt(CONFIGIDX::FRIST_CHECK_3GPHOTODOWN) != 0) return;
    OpenInTurn({this, "AskForPhotos", [] {
                    // Marked as asked when the question's turn comes, not when it is queued: if
                    // the turn is never reached, the next start asks again. Closing the question
                    // without an answer still counts as asked.
                    Config::setInt(CONFIGIDX::FRIST_CHECK_3GPHOTODOWN, 1);
                    PANEL_QuestionPictureDownload::GetInstance()->Show(true);
                }});
}

void cMainInterface::SetMyInfo() {
    const auto& me = cGlobalInfos::GetMainMyInfo();
    if (!me) return;
    ShowOwnInfo(*me);
    const int64_t money = Balance::Shown();
    auto* flight = PANEL_TopDepthEff::instance.get();
    // While a money effect is requested, the new amount is handed to it and the label is left
    // alone, so the number does not jump ahead of the effect.
    if (flight && flight->bReqMoneyEff) {
        flight->l_ReqMoneyEff = money;
        return;
    }
    UpdateMoneyInfo(money);
    // Must follow UpdateMoneyInfo, as it overwrites the amount with zero for a player who has no
    // nickname yet.
    if (me->szNICK.empty()) m_lbMoney->SetText(cGlobalFunctions::GetMoneyString(0));
}

void cMainInterface::SetGiftCount() {
    const auto& record = cGlobalInfos::GetGiftCount();
    if (!record) return;
    ShowButtonState(gift.button.get(), record->nBTNSTATE);
    ShowCount(gift, record->nGIFTCOUNT);
}

void cMainInterface::SetMessageCount() {
    const auto& record = cGlobalInfos::GetMessageCount();
    if (!record) return;
    ShowButtonState(friends.button.get(), record->nBTNSTATE);
    ShowCount(friends, record->nMESSAGECOUNT);
}

void cMainInterface::SetOptionCount() {
    const auto& record = cGlobalInfos::GetOptionCount();
    if (!record) return;
    ShowButtonState(option.button.get(), record->nBTNSTATE);
    ShowCount(option, record->nNEWCNT);
}

void cMainInterface::SetSafeState() {
    if (const auto& record = cGlobalInfos::GetSafeState()) ShowButtonState(safe.get(), record->nBTNSTATE);
}

// If no reward waits, only the badge is hidden, not the button.
void cMainInterface::SetQuestCount() {
    const auto& record = cGlobalInfos::GetQuestCount();
    if (!record) return;
    // The badge is switched here rather than through ShowCount, so a count below 1 hides it. The
    // old number stays in the hidden label and is replaced before it shows again.
    const bool waits = record->nREWARDCNT >= 1;
    quest.badge->object->SetActive(waits);
    quest.count->object->SetActive(waits);
    if (waits) quest.count->SetText(std::to_string(record->nREWARDCNT));
}

void cMainInterface::SetSaveMoneyInfo() {
    if (const auto& record = cGlobalInfos::GetSaveMoney()) piggy->Show(*record);
}

void cMainInterface::SetShopState() {
    const auto& record = cGlobalInfos::GetShopTip();
    if (!record) return;
    ShowButtonState(shop.get(), record->nBTNSTATE);
    const bool sale = record->nONEVENT == 1;
    m_sprSale->object->SetActive(sale);
    m_lbSale->object->SetActive(sale);
    // Stopped before the early return, so the animation ends with the sale, and a repeated message
    // during a sale does not leave two loops changing the same sprite.
    sale_.Stop();
    if (!sale) return;
    m_lbSale->SetText(record->szTIPMSG);
    sale_ = Start(SaleAnimation());
}

// Plays the frames 1 to 7 and returns to 1, eight steps of 0.1 seconds, then rests on frame 1 for
// 4 seconds, so a round takes about 4.8 seconds. The loop has no end of its own; SetShopState
// stops it through sale_.
Routine cMainInterface::SaleAnimation() {
    for (;;) {
        for (const int step : {1, 2, 3, 4, 5, 6, 7, 1}) {
            m_sprSale->SetSprite("ICON_BALLOON_" + std::to_string(step));
            co_await Seconds(0.1);
        }
        co_await Seconds(4);
    }
}

void cMainInterface::SetShareButton(int state, const std::string& strMessage) {
    ShowButtonState(share.get(), state);
    if (state != 0) m_lbShare->SetText(strMessage);
}

// INVISIBLE hides the button, DISABLE leaves it in view but unusable, and other states make it
// both visible and usable.
void cMainInterface::SetEventButton(int state) {
    event->object->SetActive(state != static_cast<int>(BTNSTATE::INVISIBLE));
    event->SetUsable(state != static_cast<int>(BTNSTATE::INVISIBLE) && state != static_cast<int>(BTNSTATE::DISABLE));
}

void cMainInterface::EnableRewardBtn(int state) {
    // A state outside 0 to 2 is ignored and the button keeps its last look. State 0 makes it
    // unusable but leaves rewardState_ and the caption as they were.
    if (state < 0 || state > 2) return;
    ShowButtonState(reward.get(), state);
    if (state == 0) return reward->SetUsable(false);
    reward->SetSprites("reward_icon", "reward_icon_over", "reward_icon", "reward_icon_off");
    // Set before NameReward, which chooses the caption's colour by it.
    rewardState_ = state;
    NameReward();
}

void cMainInterface::HearGuide(const R_00_DATA_MAIUIDEINFO01& guide) {
    SetMainGuide(guide);
    // On a first login, or the first of the day, nothing is shown yet: the guide waits in
    // MainGuide for ShowAround. Otherwise the quest balloon can appear at once.
    if (guide.nISFIRSTLOGIN != 1 && guide.nISDAYFIRSTLOGIN != 1) balloons->SetEnterMain(guide.nQUESTREWARDCNT);
}

void cMainInterface::ShowAround(const GuideWanted& wanted) {
    // At a first login the guide is kept unless the event covers that case too, so a later event
    // can still show it.
    if (!MainGuide || (MainGuide->nISFIRSTLOGIN == 1 && !wanted.alsoAtFirstLogin)) return;
    OnMainGuide();
    // Dropped once used, so further events don't bring the same balloons back.
    MainGuide.reset();
}

void cMainInterface::OnMainGuide() {
    if (!MainGuide) return;
    // If both flags are set, the very first login wins over the first of the day.
    if (MainGuide->nISFIRSTLOGIN == 1)
        balloons->SetFirstLogin(*MainGuide);
    else if (MainGuide->nISDAYFIRSTLOGIN == 1)
        balloons->SetTodayFirstLogin(*MainGuide);
}

// Updates captions that don't follow the language by themselves.
void cMainInterface::SetChangeLanguage() {
    for (size_t i = 0; i < captions.size(); ++i) {
        captions[i]->SetSprite(InLanguage(kCaptions[i]));
        // The sprite keeps its old size when its picture changes, so it is fitted again after each
        // change of language.
        captions[i]->MakePixelPerfect();
    }
    if (m_lbReward) NameReward();
}

void cMainInterface::NameReward() {
    const std::string name = TextOf(LTEXTUIIDX::T_REWARD);
    m_lbReward->SetText(rewardState_ == 1 ? name : "[717171]" + name);
}

void cMainInterface::OnReward() {
    // Announced before the key is requested, so listeners know that the player wants a video by
    // the time an answer comes. OnStart sends the same request after RewardVideoReset instead.
    Announce(RewardVideoWanted{});
    PANEL_Loading::g_Instance->EnableShowWithReturnFunc(LOADING_TYPE::ONLY_CIRCLE, CALL(RewardIsLate));
    SessionRequests::_req_ADOP_SerialKey();
}

void cMainInterface::RewardIsLate() { Announce(RewardVideoLate{}); }

void cMainInterface::OnShop() {
    // Off the PC, the question about downloading assets is raised first; the shop is then opened
    // as usual without waiting for an answer.
    if (!cGlobalInfos::IsPlatformPC()) TestOnShop();
    PlayerScreen::OnShop();
}

void cMainInterface::TestOnShop() { PANEL_QuestionAssetDownload::GetInstance()->Show(false); }

void cMainInterface::ShowDownloadPopup() { PANEL_QuestionAssetDownload::GetInstance()->Show(true); }

void cMainInterface::ShowPendingMessage() {
    if (cInappManager::Instance) cInappManager::Instance->ShowPendingMessage();
}

void cMainInterface::ShowAutoHide() {
    auto& loading = *PANEL_Loading::g_Instance;
    // A loading window that is already up keeps its type, but it too gets the three-second limit.
    if (!loading.IsLoadingActive()) loading.EnableShow(LOADING_TYPE::BLOCK_INPUT, true);
    loading.AutoHide(3);
}

void cMainInterface::OnMyInfo() {
    if (const auto& me = cGlobalInfos::GetMainMyInfo()) SessionRequests::req_UserInfo(me->szNICK);
}

void cMainInterface::OnList() {
    const auto page =
        WithQuery(cWWWManager::_strURL + "/pages/rank/index.html", {{"sid", cGlobalInfos::GetLoginPassword()}});
    Announce(PageWanted{page});
}

void cMainInterface::OnQUIT() {
    PANEL_MessageBox::GetInstance()->Show(true, MESSAGE_WINDOW_TYPE::CLOSE_YES_NO, {}, LTEXTUIIDX::M_WANT_LOGOUT,
                                          {this, &cMainInterface::ReturnQuit}, true);
}

void cMainInterface::ReturnQuit(QA_ACK ack) {
    // Answers other than YES leave the player signed in. On YES, the reward video's state is reset
    // before signing out.
    if (ack != QA_ACK::YES) return;
    Announce(RewardVideoReset{});
    SignOut();
}
