/*
 * Keeps the room's seats in step with the server: who sits where, which seat is the player's own,
 * and how to get to the next room. ReadRoom fills Holdem() before the seats are built; Build
 * registers the handlers, and OnStart asks the server for the state of the game. Chair messages
 * change nMyPos, nMySerial and bPlayMode, after which SetUserListFixMove turns the table to suit.
 * A room move either keeps the connection or ends it, connects again after a pause and logs in
 * with the data kept in backupMoveOk. Messages about the hand itself go to HandFlow_03.
 */
#include <algorithm>

#include "core/state/global_infos.h"
#include "core/store/config.h"
#include "core/text/global_functions.h"
#include "core/text/tables/holdem.h"
#include "engine/device/audio.h"
#include "engine/device/device.h"
#include "games/holdem/bets/bet_manager.h"
#include "games/holdem/bets/buyin_pad.h"
#include "games/holdem/flow/game_main.h"
#include "games/holdem/table_sounds.h"
#include "games/holdem/ui/auto_panel.h"
#include "games/holdem/ui/card_check.h"
#include "games/holdem/ui/hud.h"
#include "games/table/layers.h"
#include "games/table/seat/seats.h"
#include "games/table/seat/thrown.h"
#include "net/link/sockets.h"
#include "net/session/session_events.h"

// The room: who sits where, buy-ins, and the way into the next room.

namespace {

bool IsChair(int serial) { return serial >= 0 && serial < Holdem().Chairs(); }
// Whether the button can only book an action.
bool IsBooking(const stBUTTONSET& button) {
    return button.nINDEX == BTN_IDX_03::BTN_ANYCALL || button.nINDEX == BTN_IDX_03::BTN_CHECKFOLD;
}

}  // namespace

GameMain_03::GameMain_03() : SeatChoiceController({EGAMELIST::GAME38_HOLDEM}) {}

void GameMain_03::ReadRoom() {
    constexpr int kMostChairs = 9;
    // Starts from an empty state, so that nothing of the previous room remains.
    Holdem() = {};
    HoldemState& table = Holdem();
    table.bTournament = cGlobalInfos::IsDeathMatch();
    table.nMaxPeople = kMostChairs + 1;
    const auto& room = cGlobalInfos::_g_pacIntoRoomOK_38;
    if (!room) return;
    // nMaxPeople counts the dealer as well: a room for 6 gives 7, while 0 is raised to 2 and 12 is
    // cut to 10. Without room data it stays at 10.
    table.nMaxPeople = std::clamp<int>(room->nMAXUSER, 1, kMostChairs) + 1;
    table.nMySerial = room->nSERIAL;
    table.bSpecialRule = room->nRULE1 != 1;
    table.nRuleCardOption = room->nRULE2;
    table.stAnte = room->stMIN_BETMONEY;
}

void GameMain_03::Build() {
    Instance = this;
    // hand_ comes first, because the tournament takes it and HearTheTable registers one of its
    // methods.
    hand_ = Group({}, "HandFlow_03")->Add<HandFlow_03>(m_evtFuncDic);
    tournament_ = Group({}, "DeathMatch")->Add<DeathMatch_03>(m_evtFuncDic, hand_);
    HearTheRoom();
    HearTheTable();
    HearJackpot();
    BuildCloth();
    On<TournamentBegun>(&GameMain_03::OnTournament);
    On<SeatEmptied>(&GameMain_03::ShowFreeSeats);
}

void GameMain_03::OnTournament() {
    // Set before the calls below, since MaySitDown refuses a seat in a tournament.
    Holdem().bTournament = true;
    m_objAnti->SetActive(false);  // the tournament shows its own ante there
    ShowFreeSeats();
    UIManager_03::Instance->Refresh();
}

void GameMain_03::BuildCloth() {
    const auto in = In(Layer({}, TableLayer::kCloth)->object);
    Photo({}, {1600, 1200}, "Textures/TABLE_38");
    sprTableLight = Image({0, 20}, "TABLE_LIGHT", {1100, 560}, "Holdem");
    sprTableLight->SetAlpha(0);
    m_sprLogoChange = Image({0, -52}, "TITLEGAME_Holdem", {}, "Holdem");
    m_sprLogoChange->SetAlpha(0);
    const auto atEdge = In(Held({-1, 1}));
    m_objAnti = Group({});
    const auto inPlate = In(m_objAnti.get());
    m_sprAntiBG = Image({}, "PLATE_DARK", {190, 46});
    m_lbBGEnty = Text({0, 1}, 400, {}, {20, Style::kIvory, "bold"});
    m_lbBGEnty->SetFlow(Label::Flow::kFree);
    // The plate is fitted to the printed text, so another language has to run TellMinimum again.
    InEveryLanguage([this] { TellMinimum(); });
}

void GameMain_03::TellMinimum() {
    constexpr float kLeft = -628, kTop = 325;
    std::string text = TextOf(LTEXTHOLDEMIDX::T_ROOMINFOANI) + " " + cGlobalFunctions::GetMoneyString(Holdem().stAnte);
    if (Holdem().bSpecialRule) text += "[FFFFFF] / " + TextOf(LTEXTHOLDEMIDX::T_GAMETYPE);
    m_lbBGEnty->SetText(text);
    const float width = m_lbBGEnty->PrintedSize().x + 36;
    m_sprAntiBG->SetWidth(static_cast<int>(width));
    // The plate is placed by its middle, so adding half the width keeps its left edge at -628: a
    // text 164 wide gives a plate of 200 with its middle at -528.
    m_objAnti->SetLocalPosition(Vec2{kLeft + width / 2, kTop});
}

void GameMain_03::OnStart() {
    RoomController::OnStart();
    // Forgets the last room's address; _rec_BtnSet stores the one for this room.
    Config::setString(CONFIGIDX::GUIDE_URL, "");
    S_GAMESYNC<38>().send();
    AutoPanel_03::Wish(false).send();
    SetUserListFixMove(false);
    if (FollowsRoom()) {
        constexpr float kLocked = 3;
        AudioClip::PlayOnce("SceneAniSound", Button::soundVolume);
        UIManager_03::Instance->EnableRoomMove(kLocked);
    }
}

void GameMain_03::HearTheTable() {
    HearRefusals<38>();
    Hear(m_evtFuncDic, this, &GameMain_03::_rec_ChairState);
    Hear(m_evtFuncDic, this, &GameMain_03::_rec_ChatState);
    Hear(m_evtFuncDic, this, &GameMain_03::_rec_GameStat);
    Hear(m_evtFuncDic, this, &GameMain_03::_rec_GameStep);
    Hear(m_evtFuncDic, this, &GameMain_03::_rec_BtnSet);
    Hear(m_evtFuncDic, this, &GameMain_03::_rec_StandUpBooking);
    Hear(m_evtFuncDic, this, &GameMain_03::_rec_BuyInInfo);
    Hear(m_evtFuncDic, this, &GameMain_03::_rec_BuyIn);
    Hear(m_evtFuncDic, this, &GameMain_03::_rec_AutoInfo);
    Hear(m_evtFuncDic, this, &GameMain_03::_rec_AutoSet);
    Hear(m_evtFuncDic, this, &GameMain_03::_rec_TipToNPC);
    Hear(m_evtFuncDic, this, &GameMain_03::_rec_RoomMoveOk);
    Hear(m_evtFuncDic, this, &GameMain_03::_rec_Connected);
    Hear(m_evtFuncDic, this, &GameMain_03::_rec_ConnectedError);
    // The room controller ignores this message, but the hand needs it.
    Hear(m_evtFuncDic, hand_.get(), &HandFlow_03::_rec_CheckOK);
    // Empty handlers take these messages without doing anything.
    for (const int id : {static_cast<int>(R_CONNECT_OK<38>::id), static_cast<int>(R_AFK<38>::id)})
        m_evtFuncDic[id] = [](ByteBuffer&) {};
}

void GameMain_03::_rec_ChairState(const R_CHAIRSTATE<38>& chairs) {
    HoldemState& table = Holdem();
    table.bChairsTold = true;
    table.nMyPos = -1;
    const size_t count = std::min<size_t>(chairs.lCHAIRS.size(), table.Chairs());
    // An empty chair is recognised by its missing id, so that its number is not mistaken for the
    // player's own.
    for (size_t i = 0; i < count; ++i)
        if (!chairs.lCHAIRS[i].stUSER.szID.empty() && chairs.lCHAIRS[i].stUSER.nSERIAL == table.nMySerial)
            table.nMyPos = static_cast<int>(i);
    table.bPlayMode = table.nMyPos >= 0;
    // Runs after nMyPos is known, because filling a seat may depend on whether it is the player's
    // own.
    for (size_t i = 0; i < count; ++i) {
        const SeatedPlayer player = chairs.lCHAIRS[i];
        Player_03& seat = *Player_03::At(static_cast<int>(i));
        seat.TakeSeat(player);
        seat.PlayerStateSetting(player.state);
    }
    SetUserListFixMove(true);
}

void GameMain_03::_rec_ChatState(const R_CHATSTATE<38>& state) {
    if (!state.szMSG.empty()) TableChat::Instance->AddListMsg(TextOf(LTEXTHOLDEMIDX::T_SYSTEM), state.szMSG, true);
    for (auto* input : TableChat::Instance->object->AllBelow<InputField>()) input->SetEnabled(state.nBLOCK == 0);
}

// Called when the player enters the room during a hand.
void GameMain_03::_rec_GameStat(const R_38_GAMESTATE& state) {
    hand_->_rec_GameStat(state);
    // Asked only after hand_ has stored the server's step.
    GameLight(Holdem().InHand());
}

void GameMain_03::SetUserListFixMove(bool wander) {
    const HoldemState& table = Holdem();
    const int chairs = table.Chairs();
    // The base seat gets place 0, at the bottom. With 9 chairs and the player on seat 4, seat 4
    // gets place 0, seat 5 place 1 and seat 3 place 8. A watcher in such a room, with nMaxPeople
    // 10, also gets base 4. The dealer takes the place after the last chair.
    const int base = table.nMyPos >= 0 ? table.nMyPos : chairs - table.nMaxPeople / 2;
    for (const auto& seat : Player_03::players)
        seat->SetPlace(seat->bNpc ? chairs : (seat->index - base + chairs) % chairs, wander);
    hand_->PlaceDealerMark();
    ShowFreeSeats();
    UIManager_03::Instance->Refresh();
}

void GameMain_03::ShowFreeSeats() {
    SeatChoiceController::ShowFreeSeats();
    if (!Holdem().bPlayMode) BetManager_03::Instance->Hide();
}

// `from` and `to` carry seat numbers; a watcher's number belongs to no seat. For a player who comes from outside,
// `from` may be empty or carry the number of the new seat; otherwise equal numbers mean that the player stays on the
// seat.
void GameMain_03::MoveChair(int nextState, const SeatedPlayer& from, const SeatedPlayer& to) {
    const bool sits = nextState >= static_cast<int>(USERSTATE_03::US_SIT), mine = from.serial == Holdem().nMySerial;
    // In a tournament, the seat of a player who is out has already lost its number.
    Player_03* left = mine ? Player_03::Me() : Player_03::FindBySerial(from.serial);
    // The seat found may already hold the newcomer under the new number. Such a player counts as
    // arriving, not as staying, and the seat is not treated as the player's own.
    const bool comes = left && from.id.empty() && AreTwo(left->szID(), to.id);
    if (comes) left = nullptr;
    if (!sits) {
        if (left) LeaveChair(left->index, to.serial);
        return;
    }
    if (!IsChair(to.serial)) return;
    const bool stays = from.serial == to.serial;
    // Without an id in `to` there is nobody new to seat, so just the state changes.
    if (stays && to.id.empty()) {
        if (left) left->PlayerStateSetting(nextState);
        return UIManager_03::Instance->Refresh();
    }
    // The old seat is emptied before the new one is filled, so the player is not shown on two.
    if (left && !stays) left->PlayerStandUp();
    SitDown(*Player_03::At(to.serial), to, mine && !comes, left && stays);
}

void GameMain_03::SitDown(Player_03& seat, const SeatedPlayer& player, bool mine, bool stays) {
    HoldemState& table = Holdem();
    // Set before the seat is filled, so that it already counts as the player's own by then.
    if (mine) {
        table.nMyPos = seat.index;
        table.nMySerial = player.serial;
        table.bPlayMode = true;
    }
    if (table.bTournament && !stays) Announce(SOUNDIDX_03::DM_ENTER);
    seat.TakeSeat(player);
    seat.PlayerStateSetting(player.state);
    if (!mine) return UIManager_03::Instance->Refresh();
    SetUserListFixMove(true);
    // Marks the player's new place, unless the player was there already or goes straight into a
    // hand.
    if (!stays && player.state != static_cast<int>(USERSTATE_03::US_PLAY)) seat.MyPosEff();
}

// Empties a seat. If it is the player's own, the player watches from now on and has the number `watcher`.
void GameMain_03::LeaveChair(int chair, int watcher) {
    Player_03& seat = *Player_03::At(chair);
    // Read first, because an emptied seat may no longer count as the player's own.
    const bool mine = seat.IsMe();
    if (mine) CardCheckPanel_03::Instance->GameEndInit();
    seat.PlayerStandUp();
    if (chair == Holdem().nSunPlayer) hand_->ShowDealerMark(false);
    if (!mine) return;
    Seats::Each(EffEmoAllHide);
    StandUp();
    // MoveChair recognises the player by this number from now on. StandUp has already cleared
    // nMyPos, so the table then turns to the watcher's view.
    Holdem().nMySerial = watcher;
    SetUserListFixMove(true);
}

void GameMain_03::StandUp() {
    Holdem().bPlayMode = false;
    Holdem().nMyPos = -1;
    ShowFreeSeats();
}

void GameMain_03::_rec_StandUpBooking(const R_STANDUPBOOKING<38>& booking) {
    if (Player_03* seat = Player_03::FindBySerial(booking.stUSER.nSERIAL)) seat->StandUpBooking(booking.nSTANDUP != 0);
}

void GameMain_03::_rec_BuyInInfo(const R_BUYININFO<38>& info) { ByInPad_03::Instance->SetByInPad(info); }

void GameMain_03::_rec_BuyIn(const R_38_BUYIN& buyIn) {
    if (Player_03* seat = Player_03::FindBySerial(buyIn.stUSER.nSERIAL)) seat->ReByIn(buyIn.stBUYIN);
}

void GameMain_03::_rec_TipToNPC(const R_SENDTO_TIP<38>& tip) {
    Player_03* seat = Player_03::FindBySerial(tip.stUSER.nSERIAL);
    if (!seat) return;
    Announce(SOUNDIDX_03::GS_GOLDMOVE);
    seat->MoneyEff(tip.stMONEY, tip.stMONEY, 0);
    seat->TipAction(tip.stTIP, static_cast<float>(tip.nTIME) * 0.001f);
}

// Applies the server's button states. The help button's address could lead anywhere, so only a web address is kept.
void GameMain_03::_rec_BtnSet(const R_BUTTONSET<38>& buttons) {
    // Buttons that book an action belong to the time before the player's turn, so the texts are
    // switched as in _rec_BetBtn.
    if (std::ranges::any_of(buttons.lBTNS, IsBooking)) BetManager_03::Instance->SetBetBtnText(false);
    hand_->ApplyButtons(buttons.lBTNS);
    for (const stBUTTONSET& button : buttons.lBTNS) {
        if (button.nINDEX != HelpButton()) continue;
        if (Device::IsWebAddress(button.szMSG)) Config::setString(CONFIGIDX::GUIDE_URL, button.szMSG);
        // guided_ is set at the first help button, so a repeated one does not open the guide
        // again.
        if (!std::exchange(guided_, true) && Config::getInt(CONFIGIDX::GUIDE_CHECK) == 1)
            GuidePanel::Instance->EnableWindow(true);
    }
}

void GameMain_03::_rec_AutoInfo(const R_38_AUTOINFO& info) {
    hand_->ApplyButtons(info.lBTNS);
    AutoPanel_03::GetInstance()->AutoPanelOpen();
}

void GameMain_03::_rec_AutoSet(const R_AUTOSET<38>& state) {
    const bool on = state.nISAUTO == 1;
    if (on != Holdem()._bAuto) UIManager_03::Instance->AutoSet(on);
    hand_->ApplyButtons(state.lBTNS);
    // Either the server's automatic play or the player's own setting turns this on, so the end of
    // automatic play does not undo the setting.
    if (Holdem().bPlayMode) CardCheckPanel_03::Instance->SetAutoCheck(on || Config::getInt(CONFIGIDX::GAME_AUTO));
}

// The new room may need a new connection, which then replaces this one.
void GameMain_03::_rec_RoomMoveOk(const R_38_MOVEOK& move) {
    // Kept, because DelayConnect and _rec_Connected need it after this message is gone.
    backupMoveOk = move;
    if (move.nRECONNECT == 0) return Announce(LoadingShown{false});
    SubGameSocket::End();
    Start(DelayConnect());
}

Routine GameMain_03::DelayConnect() {
    constexpr float kPause = 3;
    co_await Seconds(kPause);
    // If this works, _rec_Connected carries on with the login.
    if (!SubGameSocket::Connect(backupMoveOk.szIP, backupMoveOk.nPORT)) ShowDisconnected();
}

void GameMain_03::_rec_Connected(const R_CONNECTED<38>&) {
    // Without channel data the rules below take the defaults of an empty record; the room number
    // and the player's options come from backupMoveOk either way.
    const auto channel = cGlobalInfos::GetGameChannelInfo().value_or(R_00_RECON_GAMECHANNEL01{});
    S_CONNECT_INFO<38> info;
    info.szID = cGlobalInfos::_g_strLoginID;
    info.szPWD = cGlobalInfos::_g_strLoginPassword;
    info.nCHANNELNO = backupMoveOk.nCHNO;
    info.nOSTYPE = cGlobalInfos::_g_ePlatformCode;
    info.nLANG = cGlobalInfos::_g_curLanguage;
    info.szVERSION = cGlobalInfos::_g_strVersion;
    info.szPROVIDEID = cGlobalInfos::_g_strPartnerID;
    info.stUSER_ANTE = backupMoveOk.stUSER_ANTE;
    info.nUSER_OPT = backupMoveOk.nUSER_OPT;
    info.nUSER_PLAYCNT = backupMoveOk.nUSER_PLAYCNT;
    info.nMAKE = backupMoveOk.nMAKE;
    info.stINFO.nROOMNO = backupMoveOk.nROOMNO;
    info.stINFO.nRULE1 = channel.nOPTIONIDX.value;
    info.stINFO.stMIN_BETMONEY.nHI = channel.nANTE_H;
    info.stINFO.stMIN_BETMONEY.nLO = channel.nANTE_L;
    info.stINFO.nMAXUSER = channel.nPLAYERCNT;
    info.nROOMMOVE = 1;
    info.nFROMCHANNEL = backupMoveOk.nFROMCHANNEL;
    info.send();
}

void GameMain_03::_rec_ConnectedError(const R_CONNECT_ERROR<38>&) { ShowDisconnected(); }

void GameMain_03::TakeNextRoom(ByteBuffer& body) {
    // Stored before the next room opens, since ReadRoom takes its rules from the stored room data.
    cGlobalInfos::SetIntoRoomInfo(Parse<R_INTOROOMOK<38>>(body));
    OpenNextRoom();
}
