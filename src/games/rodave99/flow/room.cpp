/*
 * Sets up the room and keeps its seats in step with the server. ReadRoom() fills the shared
 * Rodave99() state from the data of entry, Build() creates the parts and enters their message
 * handlers, and OnStart() turns the seats into place or leaves. Afterwards SeatPlayer() and
 * MoveChair() fill and empty seats. A new serial of the player goes through SetMySerial() first,
 * because the places of the seats and the play mode are worked out from it.
 */
#include <algorithm>

#include "core/state/global_infos.h"
#include "core/text/global_functions.h"
#include "core/text/tables/rodave99.h"
#include "games/rodave99/bets/bet_manager.h"
#include "games/rodave99/flow/game_main.h"
#include "games/rodave99/sound.h"
#include "games/rodave99/table/table_events.h"
#include "games/table/hud/profile_panel.h"
#include "games/table/hud/table_chat.h"
#include "games/table/layers.h"
#include "games/table/seat/seats.h"

// The room and its seats.

namespace {

constexpr int kMostChairs = 7;

// US_DIS is not included. SeatPlayer() adds it for itself, whereas MoveChair() ignores a change to
// that state.
bool Sits(int state) {
    return state == static_cast<int>(USERSTATE::US_SIT) || state == static_cast<int>(USERSTATE::US_PLAY);
}
// Relies on the order of USERSTATE: each state up to US_OBSERVER counts as having no seat.
bool Leaves(int state) { return state <= static_cast<int>(USERSTATE::US_OBSERVER); }

// Returns the picture of the table's cloth. Its colour depends on the kind of channel.
const char* Cloth() {
    const auto channel = cGlobalInfos::GetGameChannelInfo();
    // The hundreds of the channel number decide: 230 / 100 is 2 and gives TABLE_39_2. Without a
    // channel, or with other hundreds, the plain cloth is used.
    const int kind = channel ? channel->nCHNO / 100 : 0;
    return kind == 1 ? "Textures/TABLE_39_1" : kind == 2 ? "Textures/TABLE_39_2" : "Textures/TABLE_39";
}

}  // namespace

Rodave99GameMain::Rodave99GameMain() : SeatChoiceController({EGAMELIST::GAME39_RODAVE99}) {}

void Rodave99GameMain::ReadRoom() {
    // Drops everything left from an earlier room. If there is no data for the new one, nMaxPeople
    // stays 0, and OnStart() goes back to the lobby.
    Rodave99() = {};
    Rodave99State& table = Rodave99();
    const auto& room = cGlobalInfos::_g_pacIntoRoomOK_97;
    table.nMaxPeople = room ? std::clamp<int>(room->nMAXUSER, 0, kMostChairs) : 0;
    if (!room) return;
    table.nMySerial = room->nSERIAL;
    table.bPlayMode = table.IsSeat(table.nMySerial);
    table.nRule = room->nRULE1;
    table.stAnte = room->stANTE;
}

void Rodave99GameMain::Build() {
    Instance = this;
    // Has to exist before game states are handled, because _rec_GameState() calls it directly.
    hand_ = Group({}, "HandFlow_39")->Add<HandFlow_39>(m_evtFuncDic);
    HearTheRoom();
    Group({}, "JackpotFlow_39")->Add<JackpotFlow_39>(m_evtFuncDic);
    Hear(m_evtFuncDic, this, &Rodave99GameMain::_rec_GameStep);
    Hear(m_evtFuncDic, this, &Rodave99GameMain::_rec_CurrentSun);
    Hear(m_evtFuncDic, this, &Rodave99GameMain::_rec_GameState);
    Hear(m_evtFuncDic, this, &Rodave99GameMain::_rec_Message);
    HearRefusals<97>();
    // This table ignores these messages. It has no auto play.
    for (const int id :
         {static_cast<int>(R_CONNECT_OK<97>::id), static_cast<int>(R_AFK<97>::id), static_cast<int>(R_AUTOSET<97>::id)})
        m_evtFuncDic[id] = [](ByteBuffer&) {};
    Hear(m_evtFuncDic, this, &Rodave99GameMain::_rec_Tip);
    Hear(m_evtFuncDic, this, &Rodave99GameMain::_rec_Thrown);
    dealer_ = Group({}, "Dealer")->Add<Dealer_39>();
    // This message and the two below become events, so parts that know nothing of the handlers can
    // listen for them.
    m_evtFuncDic[static_cast<int>(R_39_HISTORYMSG::id)] = [](ByteBuffer& body) {
        Announce(Parse<R_39_HISTORYMSG>(body));
    };
    m_evtFuncDic[static_cast<int>(R_39_SHUFFLEANI::id)] = [](ByteBuffer& body) {
        Announce(Parse<R_39_SHUFFLEANI>(body));
    };
    m_evtFuncDic[static_cast<int>(R_39_SHUFFLEBTN::id)] = [](ByteBuffer& body) {
        Announce(ShuffleOffered{Parse<R_39_SHUFFLEBTN>(body).nVISIBLE == 1});
    };
    BuildCloth();
}

void Rodave99GameMain::BuildCloth() {
    const auto in = In(Layer({}, TableLayer::kCloth)->object);
    Photo({}, {1600, 1200}, Cloth());
    const auto atEdge = In(Held({-1, 1}));
    Image({-523, 325}, "PLATE_DARK", {210, 46});
    lbOption = Text({-523, 326}, 194, {}, {20, Style::kIvory, "bold"});
    // The text is put together inside the function, so that the word for the rule is looked up
    // again whenever the function runs.
    InEveryLanguage([this] {
        const std::string rule = Rodave99().nRule == 1 ? TextOf(LTEXTRODAVE99IDX::T_OPTION) : "NORMAL";
        lbOption->SetText(rule + " / " + cGlobalFunctions::GetMoneyString(Rodave99().stAnte));
    });
}

// A room without seats can't be played in, so the player goes back to the lobby.
void Rodave99GameMain::OnStart() {
    RoomController::OnStart();
    // Has to come before SetUserListFixMove(), which divides by nMaxPeople.
    if (Rodave99().nMaxPeople == 0) return DisConnectGotoLobby();
    const auto& info = cGlobalInfos::_g_pacMainMyInfo;
    Announce(info && info->nSEX != 0 ? SOUNDIDX::GAME_IN_F : SOUNDIDX::GAME_IN_M);
    SetUserListFixMove(false);
    OfferStandingUp();
}

// Changes only the number and what follows from it. The caller still has to turn the seats with
// SetUserListFixMove().
void Rodave99GameMain::SetMySerial(int serial) {
    Rodave99().nMySerial = serial;
    Rodave99().bPlayMode = Rodave99().IsSeat(serial);
    if (!Rodave99().bPlayMode) BetManager::instance->Hide();
    OfferStandingUp();
}

void Rodave99GameMain::OfferStandingUp() {
    const BTN_STATE state = Rodave99().bPlayMode ? BTN_STATE::BTN_ENABLE : BTN_STATE::BTN_DISABLE;
    TableHud::Instance->BtnSet(static_cast<int>(BTN_IDX_RODAVE99::BTN_STANDUP), static_cast<int>(state));
}

// Turns the seats so that the player's own gets place 0. With seven chairs and serial 5, seat 5
// gets (5 + 7 - 5) % 7 = 0, seat 6 gets 1 and seat 0 gets 2. An observer has base 0, so each seat
// keeps its own number.
void Rodave99GameMain::SetUserListFixMove(bool wander) {
    const Rodave99State& table = Rodave99();
    const int base = table.bPlayMode ? table.nMySerial : 0;
    for (const auto& seat : PlayerUI::players)
        seat->SetPlace((seat->Idx + table.nMaxPeople - base) % table.nMaxPeople, wander);
    ShowFreeSeats();
}

// A disconnected player keeps the seat.
void Rodave99GameMain::SeatPlayer(const SeatedPlayer& player) {
    Rodave99().bChairsTold = true;
    PlayerUI* seat = PlayerUI::At(player.serial);
    // A state that neither sits nor leaves changes no seat.
    const bool sits = Sits(player.state) || player.state == static_cast<int>(USERSTATE::US_DIS);
    // The same player again: only the money is updated, so a repeated message doesn't seat anybody
    // anew.
    if (seat && sits && seat->szID() == player.id)
        seat->UpdateUserMoney(player.money, player.gap);
    else if (seat && (Leaves(player.state) || sits))
        seat->ExitPlayer(false);
    // Tested after the exit above, so a seat that has changed hands can be emptied and filled in
    // one call.
    if (seat && sits && seat->szID().empty() && !player.id.empty()) seat->EnterPlayer(player, false);
    ShowFreeSeats();
}

// Handles coming, leaving and changing chairs. If the player moves from 2 to 5, SetMySerial(5)
// comes first, then seat 2 is emptied, seat 5 is filled, and finally the seats turn until seat 5
// is at place 0.
void Rodave99GameMain::MoveChair(int nextState, const SeatedPlayer& from, const SeatedPlayer& to) {
    if (!Leaves(nextState) && !Sits(nextState)) return;
    PlayerUI* left = PlayerUI::BySerial(from.serial);
    const bool comes = Sits(nextState) && left && from.id.empty();  // `from` names nobody: a newcomer
    // A newcomer's `from` may carry the player's own number, which must not count as a move of the
    // player.
    const bool mine = !comes && from.serial == Rodave99().nMySerial;
    // Nobody is to be taken out of a seat if a newcomer arrives or the chair stays the same.
    if (comes || (Sits(nextState) && from.serial == to.serial)) left = nullptr;
    if (mine && from.serial != to.serial) SetMySerial(to.serial);
    if (left) left->ExitPlayer(true);
    PlayerUI* taken = Sits(nextState) ? PlayerUI::At(to.serial) : nullptr;
    // A seat that is still taken is left alone, and so is one for which `to` names nobody.
    if (taken && taken->szID().empty() && !to.id.empty()) taken->EnterPlayer(to, true);
    if (mine) SetUserListFixMove(true);
    ShowFreeSeats();
    if (mine) ShowWaiting();
}

// Shows a sign at the player's seat if the player has to wait for the next hand.
void Rodave99GameMain::ShowWaiting() {
    PlayerUI* me = PlayerUI::Me();
    // Also called when there is nothing to wait for, so that the sign is switched off again.
    // Relies on the order of the steps.
    if (me) me->SetWaitingMsg(!me->Plays() && Rodave99().currentStep >= GAME_STEP_RODAVE99::IS_BLIND_BETTING);
}

void Rodave99GameMain::SetDealer(int serial) {
    Rodave99().nDealer = serial;
    // Runs over all the seats, so the former dealer loses the mark. A free seat gets none, even if
    // its number matches.
    for (const auto& seat : PlayerUI::players) seat->SetDealerMark(seat->Idx == serial && !seat->szID().empty());
}

void Rodave99GameMain::_rec_GameState(const R_39_GAMESTATE& state) {
    hand_->_rec_GameState(state);
    SetDealer(state.stSUN.nSERIAL);
    ShowWaiting();
    // A player who joins this late has missed the beginning of the jackpot step, so it is
    // announced here. JackpotFlow_39 shows something only if it has kept a result.
    if (Rodave99().currentStep >= GAME_STEP_RODAVE99::IS_RESULT_JACKPOT) Announce(JackpotStep{});
}

// The server's states of the menu's buttons are ignored.
void Rodave99GameMain::ApplyButton(const stBUTTONSET& button) {
    const auto idx = static_cast<BTN_IDX_RODAVE99>(button.nINDEX.value);
    using enum BTN_IDX_RODAVE99;
    const PlayerUI* me = PlayerUI::Me();
    // Refreshed before the button is set, and 0 for a player without a seat.
    Rodave99()._ownMoney = me ? me->user.HaveMoney : 0;
    // The ranges here and below rely on the order of BTN_IDX_RODAVE99. A button outside them is
    // dropped without notice.
    if (idx >= BTN_FOLD && idx <= BTN_BOOKINGANYCALL)
        BetManager::instance->BtnSet(idx, button.nSTATE, button.stMONEY);
    else if (idx == BTN_EMO_CHAT)
        TableChat::Instance->emoticonBtn->SetUsable(button.nSTATE == 1);
    else if (idx >= BTN_LIKE && idx <= BTN_SEND_EMO9)
        ProfilePanel::Instance->BtnSet(button.nINDEX, button.nSTATE);
}

void Rodave99GameMain::_rec_Tip(const R_SENDTO_TIP<97>& tip) {
    if (PlayerUI* seat = PlayerUI::BySerial(tip.stUSER.nSERIAL))
        seat->UpdateUserMoney(tip.stHAVEMONEY.stHAVEMONEY, tip.stHAVEMONEY.stGAPMONEY);
}

void Rodave99GameMain::_rec_Thrown(const R_EMO_TOSEND<97>& thrown) {
    const TableSeat* to = Seats::ByID(thrown.szTOID);
    if (!to) return;
    // The dealer is no seat, so this id has to be caught before the search among the seats.
    if (thrown.szFROMID == "NPC_DEALER") return dealer_->Throw(*to, thrown.nEMOINDEX);
    if (TableSeat* from = Seats::ByID(thrown.szFROMID)) from->EffEmoticonOn(*to, thrown.nEMOINDEX);
}

void Rodave99GameMain::_rec_Message(const R_MESSAGE<97>& message) {
    LeaveAnswered();
    // Only a message that asks for the shop goes on. The notice of a lost connection below is
    // therefore shown just for those.
    if (message.nREQ_GOSHOP != 1) return ShowServerText(message, 0);
    TableHud::Instance->GoShopRegMsgOnoff(true);
    if (message.nDISCONNECT == 1) ShowDisconnected();
}
