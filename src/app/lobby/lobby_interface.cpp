/*
 * Builds the lobby screen and ties it to the server's messages. Build lays out the controls,
 * OnCreate subscribes the handlers, and OnStart shows what is already known and locks the choices
 * until the settings arrive. The handlers write into the controls, while most taps go out as
 * requests. The entries link both ways: EntySetting stores an ante and a crowd share in each,
 * EntyEff raises the gauges to those shares, and a tap sends the stored ante with the selected
 * options. What differs from game to game goes through GetCurrentLobby.
 */
#include "app/lobby/lobby_interface.h"

#include "app/lobby/crowd/crowd_manager.h"
#include "app/lobby/tournament/tournament_button.h"
#include "app/login/web/web_connect_info.h"
#include "app/popup/common/common_popups.h"
#include "app/social/chat/chat_manager.h"
#include "core/assets/atlas_set.h"
#include "core/state/balance.h"
#include "core/state/global_infos.h"
#include "core/state/scene_intro.h"
#include "core/state/screen_manager.h"
#include "core/store/config.h"
#include "core/text/slang_filter.h"
#include "core/text/tables/app.h"
#include "net/link/sockets.h"
#include "net/session/session_sending.h"
#include "protocol/main/all.h"
#include "ui/button_state.h"

namespace {

constexpr Vec2 kEntry{190, 210};
constexpr float kEntryStep = 202, kEntryY = -4, kMenuY = -292;
// The controls above and below the entries are as wide as two entries.
constexpr Vec2 kHalf{392, 76};
// The first two entries stand at x = -303 and -101 and are 190 wide, so together they reach from
// -398 to -6. That is 392 wide with the middle at -202, one step from the centre.
constexpr float kHalfX = kEntryStep, kHeadY = 150, kChoiceY = -162;
constexpr Style::Type kUnder{20, Style::kIvory}, kAnte{34, Color{}, "bold"};

cPlayInfomationManager* Play() { return cPlayInfomationManager::GetInstance(); }

}  // namespace

void cLobbyInterface::Build() {
    object->Add<Panel>();
    hall_ = Ground("Textures/LOBBY");
    BuildFoot();
    BuildOwnInfo(CALL(OnMyPhotoClick));
    {
        const auto corner = In(Held({-1, 1}));
        piggy = Group({34, 298}, "piggy")->Add<PiggyBank>();
        piggy->onBuy = CALL(OnSaveMoney);
        constexpr int kOneLine = 520;  // fits most messages on one line
        m_myBalloon = Group({-576, 298}, "balloon")->Add<ItemChatBalloon>(-36, 40, 0, kOneLine);
    }
    {
        const auto corner = In(Held({1, 1}));
        m_BtnScreen = IconAt({500, 298}, "ICON_FULL", CALL(OnScreen), {}, "Lobby");
        IconAt({588, 298}, "ICON_EXIT", CALL(OnExitLobby));
        miniGames = {Group({306, 306}, "dice"), Group({404, 306}, "snails")};
        for (const auto& place : miniGames) place->SetLocalScale({0.88f, 0.88f, 1});
    }
    // The chat handlers use this manager's instance without a check, so it has to exist before the
    // first chat message arrives.
    Group({}, "crowd")->Add<cLobbyCrowdManager>();
    {
        const auto middle = In(Held({}, "middle"));
        // The sprite names of pattern and title stay empty until SetGameTitle knows the game.
        m_sprBg = Image({0, 20}, "", {560, 560}, "LobbyGames");
        m_sprBg->SetAlpha(0.25f);
        m_sprGameTitle = Image({-kHalfX, kHeadY}, "", {}, "LobbyGames");
        BuildEntries();
        lb_Option1 = SelectorAt({-kHalfX, kChoiceY}, LTEXTUIIDX::T_TYPE, CALL(OnOption1Btn), kHalf);
        lb_Option2 = SelectorAt({kHalfX, kChoiceY}, LTEXTUIIDX::T_PLAYER, CALL(OnOption2Btn), kHalf);
        Group({kHalfX, kHeadY}, "channels")->Add<cChannelButtonManager>();
    }
    BuildMenu();
}

void cLobbyInterface::BuildEntries() {
    auto* intro = object->Add<SceneAniMgr>();
    for (int i = 0; i < static_cast<int>(entries.size()); ++i) {
        Entry& entry = entries[i];
        const Vec2 at{kEntryStep * (static_cast<float>(i) - 1.5f), kEntryY};
        entry.m_btnAnti = IconAt(at, "QUICK", CALL(OnEntyBtnLevel, i), kEntry, "Lobby");
        Object* slot = entry.m_btnAnti->object;
        auto* arrival = slot->Add<SceneAniItem>();
        arrival->topSprite = slot->Get<Sprite>();
        arrival->groupNum = i;
        arrival->startPos = {0, -60};
        intro->aniItem.push_back(arrival);

        const auto in = In(slot);
        // The number in the sprite name doubles from entry to entry: 1, 2, 4 and so on.
        Image({0, 52}, "MENU_GOLD_" + std::to_string(1 << i), {112, 90}, "Panels");
        entry.m_lbEntyValue = Text({0, -10}, 170, {}, kAnte);
        Text({0, -39}, 170, LTEXTUIIDX::T_ANTI, {18, Style::kIvory});
        Image({-66, -66}, "GLYPH_PERSON", {26, 26});
        entry.m_sprEntyGageBar = BarAt({16, -66}, {124, 18}, "BAR_FILL_GOLD");
        entry.m_sprAntiCover = Image({}, "QUICK_OFF", kEntry, "Lobby");
        // The cover has a collider of its own, so that a tap on an entry without an ante lands on
        // the cover and not on the button under it.
        auto* cover = entry.m_sprAntiCover->object->Add<Collider>();
        cover->SetDepth(entry.m_sprAntiCover->Depth());
        cover->SetSize(static_cast<int>(kEntry.x), static_cast<int>(kEntry.y));
    }
}

void cLobbyInterface::BuildMenu() {
    // Puts the button into the group that is open at the time of the call, so each call has to
    // stay in the scope of its corner.
    const auto icon = [&](float x, const char* sprite, LTEXTUIIDX caption, Call onClick) {
        Button* button = IconAt({x, kMenuY}, sprite, std::move(onClick), {72, 76});
        const auto in = In(button->object);
        Text({0, -50}, 116, caption, kUnder);
        return button;
    };
    {
        const auto corner = In(Held({-1, -1}));
        icon(-580, "ICON_SHOP", LTEXTUIIDX::T_SHOP, CALL(OnShop));
        auto* cups = icon(-460, "ICON_TROPHY", LTEXTUIIDX::T_DEATHMATCH, CALL(OnDeathMatch))->object->Add<Btn_DMAni>();
        cups->m_lbTime->object->SetLocalPosition({-38, 50});  // below the crowd, left of the chat window
        m_btnRejoin = icon(-340, "ICON_HOME", LTEXTUIIDX::T_REJOIN, CALL(OnReJoin));
        // Hidden until SetReconnectRoom hears of a room to return to.
        m_btnRejoin->object->SetActive(false);
    }
    const auto corner = In(Held({1, -1}));
    ButtonAt({484, kMenuY - 8}, LTEXTUIIDX::T_MAKEROOM, CALL(OnRoomList), {280, 88});
}

void cLobbyInterface::OnCreate() {
    _g_Instance = this;
    // Handlers without a parameter, such as this one and SetMyInfo, read cGlobalInfos instead of
    // the message, so they rely on it being up to date when they run.
    On<R_00_REF_LOBBYINFO01>(&cLobbyInterface::SetGameTitle);
    On<R_00_REF_LOBBYMYINFO01>(&cLobbyInterface::HearMyInfo);
    On<R_00_REF_REFRESHASSET01>(&cLobbyInterface::SetMyInfo);
    On<R_00_REF_MAINMYINFO01>(&cLobbyInterface::SetMyInfo);
    On<R_00_SUCC_SENDGIFT01>(&cLobbyInterface::SetMyInfo);
    On<R_00_REF_MYFEEINFO01>(&cLobbyInterface::SetSaveMoneyInfo);
    On<R_00_REF_GAMEPLAYSET01>(&cLobbyInterface::SetPlaySettings);
    On<R_00_REF_ANTECCUDATA01>(&cLobbyInterface::EntySetting);
    On<R_00_REF_RECENTROOM01>(&cLobbyInterface::SetReconnectRoom);
    On<R_00_REF_LOBBYCHAT01>(&cLobbyInterface::ReceiveChatMessage);
    On<R_00_SHOW_LOBBYEMOTICON01>(&cLobbyInterface::ReceiveChatEmoticon);
    On<R_00_SHOW_INCOMIUI>(&cLobbyInterface::PlayEntry);
    On<R_00_SHOW_ROOMLIST01>(&cLobbyInterface::RoomShow);
    On<R_00_REF_ROOMLIST01>(&cLobbyInterface::RoomRefresh);
    On<R_00_ADD_ROOMLIST01>(&cLobbyInterface::RoomAdd);
    On<R_00_SHOW_MAKEROOMFORM01>(&cLobbyInterface::ShowMakeRoom);
    On<R_00_REF_CHANNELLEVEL01>(&cLobbyInterface::CloseRooms);
    AtlasSet::WidgetSet();
}

void cLobbyInterface::OnStart() {
    // A player who comes from a table may have no connection to the main server.
    if (!GameSocket::isActive) webConnectInfo::GetConnectInfo(cGlobalInfos::GetLoginID());
    m_btnRefreshShop->object->SetActive(false);
    ShowScreenButton();
    SetFilter(0, 0, 0);  // locked until the server sends the choices
    SetGameTitle();
    SetMyInfo();
}

// Looks the game up anew at each call, so the result follows the current game code. Callers have
// to check for null.
const LobbyCustomizer* cLobbyInterface::GetCurrentLobby() { return LobbyCustomizer::Of(cGlobalInfos::GetGameCode()); }

void cLobbyInterface::SetGameTitle() {
    const auto* lobby = GetCurrentLobby();
    // For a game without a lobby, the title, pattern and background stay as they were.
    if (!lobby) return EngineLog::Line("game '{}' has no lobby", cGlobalInfos::GetGameCode());
    // Code 37, for example, leads to TITLE_DOMINO and PATTERN_DOMINO, but the background goes by
    // the code itself: Textures/LOBBY_37.
    m_sprGameTitle->SetSprite(std::string("TITLE_") + lobby->GameName);
    // The title was built without a size and takes it from the sprite, so this has to follow
    // SetSprite.
    m_sprGameTitle->MakePixelPerfect();
    m_sprBg->SetSprite(std::string("PATTERN_") + lobby->GameName);
    hall_->SetTexture("Textures/LOBBY_" + cGlobalInfos::GetGameCode());
}

// Serves several messages as well as OnStart, which may run before the player's data is there;
// then it leaves everything as it is.
void cLobbyInterface::SetMyInfo() {
    const auto& me = cGlobalInfos::GetLobbyMyInfo();
    if (!me) return;
    ShowOwnInfo(*me);
    UpdateMoneyInfo(Balance::Shown());
    SetSaveMoneyInfo();
}

// Only this message leads to the tutorial check. The other messages that refresh the player's data
// call SetMyInfo directly and so don't bring up the tutorial again.
void cLobbyInterface::HearMyInfo() {
    SetMyInfo();
    CheckFirstJoinLobby();
}

void cLobbyInterface::CheckFirstJoinLobby() {
    static const std::map<std::string, int> taught{{"01", CONFIGIDX::TUTORIAL_SHOW_GAME_01},
                                                   {"02", CONFIGIDX::TUTORIAL_SHOW_GAME_02},
                                                   {"03", CONFIGIDX::TUTORIAL_SHOW_GAME_03}};
    const auto game = taught.find(cGlobalInfos::GetGameCode());
    // Asks for the tutorial only while the game's setting is still 0. Games that are not in the
    // map never ask.
    if (game != taught.end() && Config::getInt(game->second) == 0) SessionRequests::req_ShowPopupTutorial();
}

void cLobbyInterface::SetSaveMoneyInfo() {
    if (const auto& record = cGlobalInfos::GetSaveMoney()) piggy->Show(*record);
}

void cLobbyInterface::SetPlaySettings(const R_00_REF_GAMEPLAYSET01& settings) {
    // Has to come first, because the captions below are read back from the selection.
    Play()->SetInfo(settings);
    lb_Option1->SetText(Play()->GetSelectOption().szFILTERNAME);
    lb_Option2->SetText(Play()->GetSelectPlayer().szFILTERNAME);
    SetFilter(settings.nUSEFILTER_ANTE, settings.nUSEFILTER_OPTION, settings.nUSEFILTER_PLAYER);
}

// A value of 1 unlocks a choice; any other locks it.
void cLobbyInterface::SetFilter(int nAnti, int nOption, int nPlayer) {
    for (const Entry& entry : entries) entry.m_btnAnti->SetUsable(nAnti == 1);
    // The label lies inside its button, so the button is searched for upwards from the label.
    lb_Option1->object->Above<Button>()->SetUsable(nOption == 1);
    lb_Option2->object->Above<Button>()->SetUsable(nPlayer == 1);
}

// Shows the antes in reverse order.
void cLobbyInterface::EntySetting(const R_00_REF_ANTECCUDATA01& info) {
    const auto& antes = info.lANTECCULIST;
    const auto& intro = *object->Get<SceneAniMgr>();
    // Before the intro the gauges jump straight to their values. While it runs they stay at 0
    // until its end calls SceneAniEndEntyEff, and after it they rise from 0 through the call at
    // the end of this method.
    const bool atOnce = !intro.bAniStart && !intro.bUsed;
    for (size_t slot = 0; slot < entries.size(); ++slot) {
        Entry& entry = entries[slot];
        const bool used = slot < antes.size();
        // With three antes, slot 0 shows the last one, slot 2 the first, and the slots after that
        // get zeros and a cover. If there are more antes than entries, the first ones in the list
        // are left out.
        const st00_ANTECCU01 ante = used ? antes[antes.size() - 1 - slot] : st00_ANTECCU01{};
        // The ante travels as two halves and is kept as one number here; OnEntyBtnLevel splits it
        // again for the request.
        entry.m_EntyLongValue = cGlobalFunctions::Get_INT64(ante.nANTEMONEY_H, ante.nANTEMONEY_L);
        // The gauge takes a share, so 45 percent becomes 0.45.
        entry.m_EntyPercent = static_cast<float>(ante.nPERCENT) / 100;
        entry.m_lbEntyValue->SetText(used ? GetEntyMoneyString(entry.m_EntyLongValue) : "");
        entry.m_sprEntyGageBar->SetValue(atOnce ? entry.m_EntyPercent : 0);
        entry.m_sprAntiCover->object->SetActive(!used);
    }
    if (intro.bUsed) SceneAniEndEntyEff();
}

// Writes an amount with colour marks, where 100 silver make one gold: 50 gives 50S, 250 gives 2G
// 50S, and 300 gives just 3. Zero and negative amounts give 0.
std::string cLobbyInterface::GetEntyMoneyString(int64_t money) {
    constexpr int64_t kGold = 100, kOnlyGold = 1'000'000;
    if (money <= 0) return "[FFC937]0";
    if (money < kGold) return "[E7E7E7]" + std::to_string(money) + "S";
    const std::string gold = "[FFC937]" + cGlobalFunctions::GetSeptString(money / kGold);
    // From 1,000,000 on the silver is dropped to keep the text short enough to read, so 1,000,050
    // shows only its 10,000 gold.
    if (money >= kOnlyGold || money % kGold == 0) return gold;
    return gold + "G [FF7000]" + std::to_string(money % kGold) + "[E7E7E7]S";
}

void cLobbyInterface::PlayEntry() {
    auto& intro = *object->Get<SceneAniMgr>();
    // Once the intro has been used, a further message must not empty the gauges or play it again.
    if (intro.bUsed) return;
    for (const Entry& entry : entries) entry.m_sprEntyGageBar->SetValue(0);
    intro.AniPlay(CALL(SceneAniEndEntyEff));
}

void cLobbyInterface::SceneAniEndEntyEff() {
    // Two routines at once would write different values into the same gauges, so the earlier one
    // ends first.
    entyEff_.Stop();
    entyEff_ = Start(EntyEff());
}

// Lets the gauges rise, each a moment later than the one before.
Routine cLobbyInterface::EntyEff() {
    constexpr float kApart = 0.1f, kRise = 0.25f;
    // Long enough for the last gauge to fill. Four entries take 0.4 + 0.25 = 0.65 seconds: the
    // first gauge starts at 0.1 and the fourth at 0.4.
    const float whole = kApart * static_cast<float>(entries.size()) + kRise;
    for (Progress time{whole}; !time.Done();) {
        co_await NextFrame();
        // Turns the share of the whole time that has passed into seconds.
        float since = time.Step() * whole;
        for (const Entry& entry : entries) {
            since -= kApart;
            // The clamp holds a gauge at 0 before its turn and at its full value afterwards. After
            // 0.3 seconds the first gauge is at 0.8 of its value, the second at 0.4 and the third
            // still at 0.
            entry.m_sprEntyGageBar->SetValue(entry.m_EntyPercent * std::clamp(since / kRise, 0.f, 1.f));
        }
    }
}

void cLobbyInterface::SetReconnectRoom(const R_00_REF_RECENTROOM01& news) {
    ShowButtonState(m_btnRejoin.get(), news.nBTN_RECENTROOM);
    // Overrides the state from the server, because OnReJoin does nothing without the channel info.
    if (!cGlobalInfos::GetGameChannelInfo()) m_btnRejoin->object->SetActive(false);
}

void cLobbyInterface::OnEntyBtnLevel(int slot) {
    const int64_t ante = entries[slot].m_EntyLongValue;
    SessionRequests::req_QuickJoin(Play()->GetSelectPlayer().nCOUNT, cGlobalFunctions::Get_HighMoney(ante),
                                   cGlobalFunctions::Get_LowMoney(ante), Play()->GetSelectOption().nOPTIONIDX);
}

void cLobbyInterface::OnOption1Btn() {
    Play()->ClickOptionBtn();
    // The tap has just moved the selection, so the caption is read only now.
    lb_Option1->SetText(Play()->GetSelectOption().szFILTERNAME);
    AskForCrowds();
}

void cLobbyInterface::OnOption2Btn() {
    Play()->ClickPlayerBtn();
    lb_Option2->SetText(Play()->GetSelectPlayer().szFILTERNAME);
    AskForCrowds();
}

// The request carries both choices, so a change of either one sends it again.
void cLobbyInterface::AskForCrowds() {
    Ask(S_00_REQ_ANTECCUINFO01{Play()->GetSelectPlayer().nCOUNT, Play()->GetSelectOption().nOPTIONIDX});
}

void cLobbyInterface::OnReJoin() {
    if (cGlobalInfos::GetGameChannelInfo()) SessionRequests::req_RecentRoom();
}

// Sends the same request as a tap on another player in the crowd, but with the player's own nick.
void cLobbyInterface::OnMyPhotoClick() {
    if (const auto& me = cGlobalInfos::GetLobbyMyInfo()) SessionRequests::req_UserInfo(me->szNICK);
}

void cLobbyInterface::OnScreen() {
    // A value other than 0 means that this tap goes to full screen, just as ShowScreenButton reads
    // it. The button is drawn again afterwards to offer the mode that is then next.
    cScreenMgr::SetFullScreen(Config::getInt(CONFIGIDX::FULL_SCREEN) != 0);
    ShowScreenButton();
}

// Shows on the button which mode a tap switches to.
void cLobbyInterface::ShowScreenButton() {
    const std::string icon = Config::getInt(CONFIGIDX::FULL_SCREEN) != 0 ? "ICON_FULL" : "ICON_MINI";
    // There is no choice of screen mode on mobile, so the button is hidden there.
    m_BtnScreen->object->SetActive(!cGlobalInfos::IsPlatformMobile());
    m_BtnScreen->SetSprites(icon, icon + "_OVER", icon + "_OVER", icon);
}

// Like the other room handlers below, passes the message to the popup of the current game and
// drops it if that game has no lobby.
void cLobbyInterface::RoomShow(const R_00_SHOW_ROOMLIST01& rooms) {
    if (const auto* lobby = GetCurrentLobby()) lobby->Show(rooms.lROOMLIST);
}

void cLobbyInterface::RoomRefresh(const R_00_REF_ROOMLIST01& rooms) {
    if (const auto* lobby = GetCurrentLobby()) lobby->Refresh(rooms.lROOMLIST);
}

void cLobbyInterface::RoomAdd(const R_00_ADD_ROOMLIST01& rooms) {
    if (const auto* lobby = GetCurrentLobby()) lobby->Add(rooms.lROOMLIST);
}

void cLobbyInterface::ShowMakeRoom(const R_00_SHOW_MAKEROOMFORM01& form) {
    if (const auto* lobby = GetCurrentLobby()) lobby->ShowMakeRoom(form);
}

// Closes the room list, because its rooms may belong to another channel.
void cLobbyInterface::CloseRooms() {
    if (const auto* lobby = GetCurrentLobby()) lobby->CloseRooms();
}

void cLobbyInterface::ReceiveChatMessage(const R_00_REF_LOBBYCHAT01& chat) {
    // Only these two types count as written by a player. Text of any other type keeps its colour
    // marks and is not filtered.
    const bool fromPlayer = chat.nCHATTYPE == CHATTYPE::NORMAL || chat.nCHATTYPE == CHATTYPE::WHISPER;
    // A modified client could send colour marks to pass its text off as a message of the service.
    const std::string text = fromPlayer ? WithoutMarks(CSlangFilter::filterSlang(chat.szMESSAGE)) : chat.szMESSAGE;
    const auto& me = cGlobalInfos::GetLobbyMyInfo();
    // The player's own words appear in the balloon at the own photo, not in the crowd, which gives
    // no place to the own nick. Until the own data has arrived, every message goes to the crowd.
    if (me && me->szNICK == chat.szNICK)
        m_myBalloon->ShowMessage(text);
    else
        cLobbyCrowdManager::GetInstance()->ShowMessage(chat.szNICK, text);
    // The chat window gets the same cleaned text as the balloon, also when the sender is not on
    // the crowd's list and no balloon appears.
    cChatManager::GetInstance()->AddChatMessage(static_cast<CHATTYPE>(chat.nCHATTYPE), chat.szNICK, text);
}

void cLobbyInterface::ReceiveChatEmoticon(const R_00_SHOW_LOBBYEMOTICON01& news) {
    const auto& me = cGlobalInfos::GetLobbyMyInfo();
    // Without the player's own data, nobody can be recognised as the player, so the emoticon goes
    // to the crowd.
    if (!me || me->szNICK != news.szNICK)
        return cLobbyCrowdManager::GetInstance()->ShowEmoticon(news.szNICK, news.nEMOTICONIDX);
    m_myBalloon->ShowEmoticon(true, news.nEMOTICONIDX);
    cChatManager::GetInstance()->ShowEmoticon();
}

// Returns true if the key has been used up. The base class goes first, then each press closes one
// window: with both open, the first press closes the emoticons and the second the chat.
bool cLobbyInterface::OthersTakeBackKey() {
    if (PlayerScreen::OthersTakeBackKey()) return true;
    auto& chat = *cChatManager::GetInstance();
    // Both states are read before anything closes, because the result has to tell what was open at
    // the time of the press.
    const bool emoticons = chat.m_panelEmoticonWindow->object->ActiveSelf(), lines = chat.IsEnableChatWindow();
    if (emoticons)
        chat.EnableEmoticonWindow(false);
    else if (lines)
        chat.EnableChatWindow(false);
    return emoticons || lines;
}
