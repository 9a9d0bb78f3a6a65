/*
 * Builds the main screen and keeps it up to date with the server's messages. Build creates the
 * widgets, OnCreate subscribes to the messages, and OnStart fills the widgets from records that
 * cGlobalInfos already holds, then sends the first requests. The setters that OnStart lists read
 * their record from cGlobalInfos and do nothing if there is none, so they serve both OnStart and
 * the messages. The back key leads through OnQUIT and a question to ReturnQuit, which returns to
 * the login scene.
 */
#include "app/lobby/main/main_interface.h"

#include "app/lobby/button_state.h"
#include "app/popup/common_popups.h"
#include "app/popup/loading.h"
#include "core/config.h"
#include "core/global_functions.h"
#include "core/global_infos.h"
#include "core/scene_manager.h"
#include "core/text_table.h"
#include "core/www_manager.h"
#include "engine/device.h"
#include "net/socket_process.h"
#include "ui/anim/ruvo.h"

namespace {

constexpr Vec2 kPhoto{-572, 292}, kSideMenu{505, -10};
// Completed with a language, as in "BTN_STORE_TEXT_" + "ID". SetChangeLanguage pairs these names
// with captions by index, so both must keep the same order.
constexpr const char* kCaptions[] = {"BTN_STORE_TEXT_", "BTN_FREEGOLD_TEXT_", "BTN_QUEST_TEXT_", "BTN_RANKING_TEXT_"};

cSocketProcess& Server() { return *cSocketProcess::_g_Instance; }

}  // namespace

void cMainInterface::Build() {
    BuildOwnInfo();
    BuildSideMenu();
    BuildBottomMenu();
    piggy = Group({40, 298}, "piggy")->Add<PiggyBank>();
    piggy->onBuy = [] { Server().req_SaveMoney(); };
    balloons = Group({}, "balloons")->Add<GuideBalloons>();
}

void cMainInterface::BuildOwnInfo() {
    Image({-392, 298}, "PLATE_DARK", {470, 112});
    m_texPhoto = Photo(kPhoto, {88, 88}, "Textures/PROFILE_MAN");
    // The touch area is 96 wide over a photo of 88, so it reaches 4 units past each edge.
    auto* touch = m_texPhoto->object->Add<Collider>();
    touch->SetSize(96, 96);
    touch->onClick = CALL(OnMyInfo);
    touch->object->name = "OnMyInfo";
    m_lbNick = Text({-512, 322}, 220, {}, Style::Left({26, Style::kIvory, "bold"}));
    m_lbLevel = Text({-200, 322}, 70, {}, Style::Right({24, Style::kGold, "bold"}));
    m_sprLevel = BarAt({-356, 294}, {312, 14});
    m_sprMoney = Image({-496, 268}, "COIN", {32, 32});
    m_lbMoney = Text({-472, 268}, 190, "0", Style::Left(Style::kMoney));
    IconAt({-226, 268}, "REFRESH", [] { Server().req_RefreshMoney(0), Server().req_Refresh(); }, {36, 36})
        ->object->name = "OnRefresh";
}

// Two columns at the right edge.
void cMainInterface::BuildSideMenu() {
    const auto in = In(Group(kSideMenu, "menu"));
    // A caption of 0 or more is an index into kCaptions and captions; -1 makes a button without a
    // caption sprite. The calls below must fill all four places of captions, because
    // SetChangeLanguage goes through each of them.
    const auto icon = [&](Vec2 at, const char* sprite, Call onClick, int caption) {
        Button* button = IconAt(at, sprite, std::move(onClick));
        if (caption >= 0) captions[caption] = Image({at.x, at.y - 54}, std::string(kCaptions[caption]) + "ENG", {}, "Main");
        return button;
    };
    m_btnEvent = icon({-67, 145}, "ICON_EVENT", [] { Server().req_EventWeb(); }, -1);
    m_btnShop = icon({-67, 15}, "ICON_SHOP", [] { Server().req_ShopInfo02(); }, 0);
    // Put together here and not by CountedAt: the caption is the sprite captions[2], and
    // quest.caption stays empty.
    quest.button = icon({-67, -115}, "ICON_QUEST", [] { Server().req_Quest(); }, 2);
    quest.button->object->name = "OnQuest";
    icon({-67, -245}, "ICON_RANKING", CALL(OnList), 3);
    icon({63, -195}, "ICON_FREE_GOLD", [] { Server()._req_FreeChallengerShow(); }, 1)->object->name = "OnFreeCharge";
    quest.badge = Image({-35, -85}, "BADGE");
    quest.count = Text({-35, -85}, 34, {}, {20, Style::kIvory, "bold"});
    m_sprSale = Image({-120, 50}, "ICON_BALLOON_1", {}, "Main");
    m_lbSale = Text({-67, 66}, 150, {}, {20, Style::kGold, "bold"});
    m_sprSale->object->SetActive(false);
    m_lbSale->object->SetActive(false);
    for (auto* badge : {&quest}) ShowCount(*badge, 1, 0);
}

void cMainInterface::BuildBottomMenu() {
    gift = CountedAt({-205, -304}, "ICON_GIFT", LTEXTUIIDX::T_GIFTBOX, [] { Server()._req_GiftInfo(); });
    gift.button->object->name = "OnGift";
    friends = CountedAt({-80, -304}, "ICON_FRIEND", LTEXTUIIDX::T_FRIEND, [] { Server()._req_FriendShow(); });
    friends.button->object->name = "OnFriend";
    option = CountedAt({45, -304}, "ICON_OPTION", LTEXTUIIDX::T_OPTION, [] { Server()._req_OptionInfo(); });
    option.button->object->name = "OnOption";
    safe = CountedAt({170, -304}, "ICON_SAFE", LTEXTUIIDX::T_SAFE_TITLE, [] { Server()._req_SafeOpenCheck(); });
    safe.button->object->name = "OnSafe";
    m_btnShare = IconAt({-330, -292}, "ICON_SHARE", [] { Server().req_ShareApp(); });
    m_btnShare->object->SetActive(false);
    // Lines up with the counted buttons: CountedAt turns a y of -304 into -292 for the button and
    // -346 for its caption.
    m_btnReward = IconAt({295, -292}, "reward_icon", CALL(OnReward), {}, "Main");
    m_lbReward = Text({295, -346}, 120, "Reward", {20, Style::kIvory});
    EnableRewardBtn(0);
}

// Places the button 12 above the given point. The caption, badge and number are made inside it, so
// their positions count from the button. The badge stays hidden until ShowCount gets a count other
// than 0.
cMainInterface::Counted cMainInterface::CountedAt(Vec2 at, const char* icon, Words caption, Call onClick) {
    Counted made;
    made.button = IconAt({at.x, at.y + 12}, icon, std::move(onClick));
    const auto in = In(made.button->object);
    made.caption = Text({0, -54}, 122, std::move(caption), {20, Style::kIvory});
    made.badge = Image({32, 30}, "BADGE");
    made.count = Text({32, 30}, 34, {}, {20, Style::kIvory, "bold"});
    ShowCount(made, 1, 0);
    return made;
}

// A count of 0 hides the badge and the number. Any other value shows them, even a negative one,
// which is why SetQuestCount raises those to 0 first.
void cMainInterface::ShowCount(const Counted& button, int state, int count) {
    ShowButtonState(button.button.get(), state);
    button.badge->object->SetActive(count != 0);
    button.count->object->SetActive(count != 0);
    button.count->SetText(count != 0 ? std::to_string(count) : "");
}

void cMainInterface::OnCreate() {
    g_Instance = this;
    On<R_00_REF_MAINMYINFO01>(&cMainInterface::SetMyInfo);
    On<R_00_REF_MAINMYASSET01>(&cMainInterface::SetMyInfo);
    On<R_00_REF_REFRESHASSET01>(&cMainInterface::SetMyInfo);
    On<R_00_REF_GIFTBOXCOUNT01>(&cMainInterface::SetGiftCount);
    On<R_00_REF_MESSAGECOUNT01>(&cMainInterface::SetMessageCount);
    On<R_00_REF_OPTIONNEWCOUNT01>(&cMainInterface::SetOptionCount);
    On<R_00_REF_SAFESTATE01>(&cMainInterface::SetSafeState);
    On<R_00_REF_SHOPTOOLTIP01>(&cMainInterface::SetShopState);
    On<R_00_REF_QUESTNOTICE01>(&cMainInterface::SetQuestCount);
    On<R_00_REF_MYFEEINFO01>(&cMainInterface::SetSaveMoneyInfo);
    On<R_00_REF_SHAREAPP01>(&cMainInterface::SetShareButton);
    On<R_00_EVENTWEBVIEWBTN01>(&cMainInterface::SetEventButton);
    On<R_00_DATA_MAIUIDEINFO01>(&cMainInterface::SetGuide);
    On<R_00_ADOP_ERR>(&cMainInterface::SetAdError);
}

void cMainInterface::OnStart() {
    cSocketProcess::_bBookReqShop = false;
    SetChangeLanguage();
    // Shows what arrived before this screen was listening; later changes come through the
    // messages.
    for (const auto show : {&cMainInterface::SetMyInfo, &cMainInterface::SetGiftCount, &cMainInterface::SetMessageCount,
                            &cMainInterface::SetOptionCount, &cMainInterface::SetSafeState,
                            &cMainInterface::SetShopState, &cMainInterface::SetQuestCount,
                            &cMainInterface::SetSaveMoneyInfo})
        (this->*show)();
    Server().req_ChangeLanguage();
    if (const auto game = Config::getString(CONFIGIDX::QUICKLOBBY); !game.empty()) {
        Server().req_EnterLobby(game);
        // Cleared once used; otherwise the next start of this screen would enter the same lobby
        // again.
        Config::setString(CONFIGIDX::QUICKLOBBY, "");
    }
    Server()._req_ADOP_SerialKey();
}

void cMainInterface::SetMyInfo() {
    const auto& me = cGlobalInfos::GetMainMyInfo();
    if (!me) return;
    l_money = cGlobalFunctions::Get_INT64(me->nMYMONEY_H, me->nMYMONEY_L);
    m_texPhoto->SetTexture(me->nSEX == 1 ? "Textures/PROFILE_WOMAN" : "Textures/PROFILE_MAN");
    m_lbNick->SetText(me->szNICK);
    // While the nickname is empty the label shows 0, although l_money already holds the real
    // amount.
    m_lbMoney->SetText(cGlobalFunctions::GetMoneyString(me->szNICK.empty() ? 0 : l_money, m_lbMoney.get()));
    m_lbLevel->SetText(std::to_string(me->stMYLEVEL.nCURLEVEL));
    // The bar takes a share and the record a percentage, so 37 becomes 0.37.
    m_sprLevel->SetValue(me->stMYLEVEL.nCURLEVELPER * 0.01f);
}

void cMainInterface::SetGiftCount() {
    if (const auto& record = cGlobalInfos::GetGiftCount()) ShowCount(gift, record->nBTNSTATE, record->nGIFTCOUNT);
}

void cMainInterface::SetMessageCount() {
    if (const auto& record = cGlobalInfos::GetMessageCount())
        ShowCount(friends, record->nBTNSTATE, record->nMESSAGECOUNT);
}

void cMainInterface::SetOptionCount() {
    if (const auto& record = cGlobalInfos::GetOptionCount()) ShowCount(option, record->nBTNSTATE, record->nNEWCNT);
}

void cMainInterface::SetSafeState() {
    if (const auto& record = cGlobalInfos::GetSafeState()) ShowButtonState(safe.button.get(), record->nBTNSTATE);
}

void cMainInterface::SetQuestCount() {
    const auto& record = cGlobalInfos::GetQuestCount();
    if (record) ShowCount(quest, static_cast<int>(BTNSTATE::ENABLE), std::max<int>(record->nREWARDCNT, 0));
}

void cMainInterface::SetSaveMoneyInfo() {
    if (const auto& record = cGlobalInfos::GetSaveMoney()) piggy->Show(*record);
}

void cMainInterface::SetShopState() {
    const auto& record = cGlobalInfos::GetShopTip();
    if (!record) return;
    ShowButtonState(m_btnShop.get(), record->nBTNSTATE);
    const bool sale = record->nONEVENT == 1;
    m_sprSale->object->SetActive(sale);
    m_lbSale->object->SetActive(sale);
    m_lbSale->SetText(record->szTIPMSG);
    // Stopped before a new start, since two running animations would both set frames on the same
    // sprite. Without a sale it stays stopped.
    sale_.Stop();
    if (sale) sale_ = Start(SaleAnimation());
}

// Runs through its eight steps in about 0.8 seconds, rests for 4 seconds on the first frame and
// begins again. It has no end of its own, so SetShopState stops it through sale_.
Routine cMainInterface::SaleAnimation() {
    for (;;) {
        for (const int step : {1, 2, 3, 4, 5, 6, 7, 1}) {
            m_sprSale->SetSprite("ICON_BALLOON_" + std::to_string(step));
            co_await Seconds(0.1);
        }
        co_await Seconds(4);
    }
}

void cMainInterface::SetShareButton(const R_00_REF_SHAREAPP01& share) {
    ShowButtonState(m_btnShare.get(), share.nBTN_SHARE);
}

void cMainInterface::SetEventButton(const R_00_EVENTWEBVIEWBTN01& event) {
    // DISABLE keeps the button in sight but unusable, while INVISIBLE hides it as well.
    const bool usable = event.nBTNSTATE != BTNSTATE::INVISIBLE && event.nBTNSTATE != BTNSTATE::DISABLE;
    m_btnEvent->object->SetActive(event.nBTNSTATE != BTNSTATE::INVISIBLE);
    m_btnEvent->SetUsable(usable);
}

// State 0 hides the button and its label, 1 makes the button usable, and 2 shows it unusable with
// a changed label. Values outside 0 to 2 leave everything as it was.
void cMainInterface::EnableRewardBtn(int state) {
    if (state < 0 || state > 2) return;
    m_btnReward->object->SetActive(state != 0);
    m_lbReward->object->SetActive(state != 0);
    m_btnReward->SetUsable(state == 1);
    m_lbReward->SetText(state == 2 ? "[717171]Reward" : "Reward");
}

// Keeps the record for OnMainGuide. If either first-login flag is 1, nothing is shown yet, because
// those balloons wait for that call; otherwise the quest balloon appears at once.
void cMainInterface::SetGuide(const R_00_DATA_MAIUIDEINFO01& guide) {
    MainGuide = guide;
    if (guide.nISFIRSTLOGIN != 1 && guide.nISDAYFIRSTLOGIN != 1) balloons->SetEnterMain(guide.nQUESTREWARDCNT);
}

// Shows the balloons that SetGuide held back. If both flags are 1, nISFIRSTLOGIN wins. The record
// is kept, so a further call shows them again.
void cMainInterface::OnMainGuide() {
    if (!MainGuide) return;
    if (MainGuide->nISFIRSTLOGIN == 1)
        balloons->SetFirstLogin(*MainGuide);
    else if (MainGuide->nISDAYFIRSTLOGIN == 1)
        balloons->SetTodayFirstLogin(*MainGuide);
}

void cMainInterface::SetChangeLanguage() {
    // 0 selects the sprites ending in ENG, any other value those ending in ID.
    const std::string language = Config::getInt(CONFIGIDX::LANGUAGE) != 0 ? "ID" : "ENG";
    for (size_t i = 0; i < captions.size(); ++i) {
        captions[i]->SetSprite(kCaptions[i] + language);
        captions[i]->MakePixelPerfect();
    }
    piggy->SetLanguage();
    safe.caption->SetText(TextOf(LTEXTUIIDX::T_SAFE_TITLE));
    gift.caption->SetText(TextOf(LTEXTUIIDX::T_GIFTBOX));
    friends.caption->SetText(TextOf(LTEXTUIIDX::T_FRIEND));
    option.caption->SetText(TextOf(LTEXTUIIDX::T_OPTION));
}

// Changes the label and l_money but not the record in cGlobalInfos, so the next SetMyInfo replaces
// this amount with the recorded one.
void cMainInterface::UpdateMoneyInfo(int64_t lGold) {
    l_money = lGold;
    m_lbMoney->SetText(cGlobalFunctions::GetMoneyString(lGold, m_lbMoney.get()));
}

void cMainInterface::OnReward() {
    // OnStart sends the same request without a press. This flag, set before the request goes out,
    // tells that the player asked for it.
    m_btnRewardPressed = true;
    PANEL_Loading::g_Instance->EnableShow(LOADING_TYPE::ONLY_CIRCLE, true);
    Server()._req_ADOP_SerialKey();
}

void cMainInterface::OnMyInfo() {
    if (const auto& me = cGlobalInfos::GetMainMyInfo()) Server().req_UserInfo(me->szNICK);
}

void cMainInterface::OnList() {
    Device::OpenAddress(cWWWManager::_strURL + "/pages/rank/index.html?sid=" +
                        Http::Escape(cGlobalInfos::_g_strLoginPassword));
}

void cMainInterface::OnFrame() {
    if (Input::Released(Key::kBack)) OnQUIT();
}

void cMainInterface::OnQUIT() {
    // An open popup gets the key first; the question about logging out comes only if none took it.
    if (PopupsTakeBackKey()) return;
    PANEL_MessageBox::GetInstance()->Show(true, MESSAGE_WINDOW_TYPE::CLOSE_YES_NO, {}, LTEXTUIIDX::M_WANT_LOGOUT,
                                          {this, [this](QA_ACK ack) { ReturnQuit(ack); }}, true);
}

// Any answer but YES changes nothing. After YES the connection is reset and the stored records are
// cleared before the login scene is loaded.
void cMainInterface::ReturnQuit(QA_ACK ack) {
    if (ack != QA_ACK::YES) return;
    Server().ResetConnection();
    cGlobalInfos::ClearInfos(true);
    PANEL_Loading::g_Instance->EnableShow(LOADING_TYPE::ONLY_CIRCLE, true);
    Config::setInt(CONFIGIDX::FACEBOOKLOGIN_BEFORE, 0);
    cSceneManager::LoadLevel(cGlobalInfos::_g_strLoginSceneName, 0.3f);
}
