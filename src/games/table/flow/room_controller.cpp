/*
 * Turns the common room messages into changes of seats, panels and the shared table state.
 * `HearTheRoom` fills `m_evtFuncDic`, where the base class looks up the handler for each packet it
 * takes. The seat handlers find seats by server number and keep `nMySerial` and `bPlayMode` up to
 * date, because these two decide whether an exit message means the player and so ends in `Leave`.
 * A request to leave starts a timer, which certain messages cancel through `LeaveAnswered`.
 */
#include "games/table/flow/room_controller.h"

#include "core/state/global_infos.h"
#include "core/store/config.h"
#include "core/text/global_functions.h"
#include "core/text/phrases.h"
#include "core/text/slang_filter.h"
#include "core/text/tables/card_table.h"
#include "engine/device/device.h"
#include "games/table/hud/guide_panel.h"
#include "games/table/hud/profile_panel.h"
#include "games/table/hud/table_chat.h"
#include "games/table/room/room_link.h"
#include "net/session/session_events.h"
#include "protocol/room/seats.h"
#include "protocol/room/social.h"

void RoomController::HearTheRoom() {
    HearConnection();
    HearSeats();
    HearHud();
    HearPlayers();
    On<LobbyWanted>(&RoomController::DisConnectGotoLobby);
    On<AutoPlayWanted>(&RoomController::OnAutoPlayWanted);
    On<LeaveAsked>(&RoomController::OnLeaveAsked);
}

void RoomController::req_Ping() { SendToRoom<S_PING>(); }

void RoomController::HearConnection() {
    HearRoom<R_PING>(m_evtFuncDic, [this](const auto&) { _rec_Ping(); });
    HearRoom<R_CONNECT_ERROR>(m_evtFuncDic, [this](const auto& error) { _rec_ConnetError(error.szERRMSG); });
    HearRoom<R_SESSIONID>(m_evtFuncDic, [this](const auto& session) {
        if (KeepsSessionKey()) cGlobalInfos::SetLoginPassword(session.szSESSIONID);
    });
    // Most tables have no use for these two messages.
    HearRoom<R_LEVELGAGE>(m_evtFuncDic, [](const auto&) {});
    HearRoom<R_CHECKOK>(m_evtFuncDic, [](const auto&) {});
    ForRoom<R_INTOROOMOK>([this]<class Message>(const Message&) {
        // Stored as a raw handler, without parsing, because `TakeNextRoom` reads the body itself.
        m_evtFuncDic[static_cast<int>(Message::id)] = [this](ByteBuffer& body) { TakeNextRoom(body); };
    });
    HearRoom<R_MESSAGE>(m_evtFuncDic, [this](const auto& message) {
        Announce(LoadingShown{false});
        // A text counts as the room's answer, so the timer must not take the player to the lobby
        // while it is being read.
        LeaveAnswered();
        ShowServerText(message, 0);
    });
    HearRoom<R_GAMEMESSAGE>(m_evtFuncDic, [this](const auto& message) {
        LeaveAnswered();
        // A shop request replaces the text: the return skips `ShowServerText`, and with it the
        // check of `nDISCONNECT`.
        if (message.nREQ_GOSHAP == 1) return ShopWanted();
        const int quest = message.nQUEST;
        // Only 1, 10 and 11 are passed on as kinds of quest. Any other number, say 5, becomes 0,
        // because `MsgViewer` would show nothing in the ticker for a kind it doesn't know.
        ShowServerText(message, quest == 1 || quest == 10 || quest == 11 ? quest : 0);
    });
}

void RoomController::HearSeats() {
    HearRoom<R_CHAIRSTATE>(m_evtFuncDic, [this](const auto& chairs) {
        for (const auto& chair : chairs.lCHAIRS) SeatPlayer(chair);
    });
    HearRoom<R_CHAIRMOD>(m_evtFuncDic,
                         [this](const auto& change) { MoveChair(change.nNEXTSTATE, change.stFROM, change.stTO); });
    HearRoom<R_EXIT>(m_evtFuncDic, [this](const auto& exit) { OnExit(exit.stUSER.nSERIAL); });
    HearRoom<R_OTHERPLAYERLEFT>(m_evtFuncDic, [this](const auto& left) { OnOtherLeft(left.stOUT); });
    HearRoom<R_EXITBOOKING>(m_evtFuncDic, [this](const auto& booking) {
        // Only the player's own booking answers the request to leave. Those of others just change
        // the mark on their seats.
        if (booking.stUSER.nSERIAL == State().nMySerial) LeaveAnswered();
        if (TableSeat* seat = Seats::BySerial(booking.stUSER.nSERIAL)) seat->BookingOnOff(booking.nEXIT != 0);
    });
}

void RoomController::SeatPlayer(const SeatedPlayer& player) {
    TableSeat* seat = SeatOf(player.serial);
    if (!seat) return;
    if (player.serial == State().nMySerial) State().bPlayMode = true;
    // An empty seat gets just its number and state, without `TakeSeat`. The number is needed so
    // that `Seats::BySerial` finds the seat when somebody sits down later.
    if (player.state == static_cast<int>(USERSTATE::US_NONE)) {
        seat->nSERIAL = player.serial;
        return seat->PlayerStateSetting(player.state);
    }
    seat->TakeSeat(player);
    seat->PlayerStateSetting(player.state);
    // A seat can have a state but no player id; its user panel then stays away.
    seat->MoveUserPanel(!player.id.empty());
}

// For a player who comes from outside, `from` means nothing: it may be the new seat or, if it is empty, seat 0.
void RoomController::MoveChair(int nextState, const SeatedPlayer& from, const SeatedPlayer& to) {
    TableSeat* seat = Seats::BySerial(to.serial);
    const bool sits = nextState > static_cast<int>(USERSTATE::US_OBSERVER);
    // Tells a newcomer from a mere change of state. If seat 3 holds A and the message names seat 3
    // twice, with B and a sitting state, `comes` is true and B is seated below. With A, or with an
    // empty id, only the state is set.
    const bool comes = seat && sits && !to.id.empty() && to.id != seat->szID();
    if (from.serial == to.serial && !comes) {
        if (seat) seat->PlayerStateSetting(nextState);
        return;
    }
    // The new number belongs to no seat on the screen, so the player gets up from the seat at
    // `from`.
    if (!seat) {
        TableSeat* left = Seats::BySerial(from.serial);
        // If both ids are known and differ, somebody else has the seat by now and must not be
        // removed.
        if (!left || AreTwo(left->szID(), to.id)) return;
        left->MoveUserPanel(false);
        left->PlayerOut();
        left->PlayerStateSetting(static_cast<int>(USERSTATE::US_NONE));
        return;
    }
    seat->TakeSeat(to);
    if (!to.id.empty()) seat->MoveUserPanel(true);
    // A newcomer's `from` can happen to equal the player's own number, so the ids are compared
    // too. An empty id doesn't count as a difference. After a real move the own number has to
    // follow, or later messages about the new seat would not be taken as the player's.
    if (from.serial == State().nMySerial && !AreTwo(to.id, Seats::OwnID())) {
        State().nMySerial = to.serial;
        State().bPlayMode = true;
    }
    seat->PlayerStateSetting(to.state);
}

void RoomController::OnExit(int serial) {
    TableSeat* seat = Seats::BySerial(serial);
    if (seat) seat->PlayerOut();
    // An unknown number ends the stay only if the server may use one for the player and the player
    // has no seat left. With a seat still held, it is taken to mean somebody else.
    if (serial == State().nMySerial || (!seat && !KnowsOwnExit() && !HasSeat())) Leave();
}

// Whether the player still has a seat. The server may empty it before it sends the player away.
bool RoomController::HasSeat() {
    const TableSeat* own = Seats::BySerial(State().nMySerial);
    return State().bPlayMode && own && !own->szID().empty();
}

// The message may come late, when another player already has the seat.
void RoomController::OnOtherLeft(const stUSER_BASE& left) {
    TableSeat* seat = Seats::BySerial(left.nSERIAL);
    // For example, if A left seat 2 and B already sits there, the message about A changes nothing.
    if (seat && AreTwo(left.szID, seat->szID())) return;
    if (seat) seat->PlayerOut();
    // The own number counts if its seat is on the screen, or if the player isn't playing. While
    // `bPlayMode` is set and no seat has that number, the message is ignored.
    if (left.nSERIAL == State().nMySerial && (seat || !State().bPlayMode)) Leave();
}

void RoomController::HearHud() {
    HearRoom<R_BUTTONSET>(m_evtFuncDic, [this](const auto& buttons) {
        // During automatic play the server's button states are skipped, help address included, but
        // the bar is still refreshed.
        if (!State()._bAuto)
            for (const stBUTTONSET& button : buttons.lBTNS) {
                if (button.nINDEX == HelpButton()) SetHelp(button.szMSG);
                ApplyButton(button);
            }
        TableHud::Instance->Refresh();
    });
    HearRoom<R_AUTOSET>(m_evtFuncDic, [](const auto& state) { TableHud::Instance->AutoSet(state.nISAUTO == 1); });
    HearRoom<R_AFK>(m_evtFuncDic, [](const auto& away) { TableHud::Instance->SetAfkPopUp(away.nONOFF == 1); });
}

// The address may lead anywhere, so only that of a web page is kept.
void RoomController::SetHelp(const std::string& address) {
    const bool wanted = Config::getInt(CONFIGIDX::GUIDE_CHECK) == 1;
    if (wanted && Device::IsWebAddress(address)) Config::setString(CONFIGIDX::GUIDE_URL, address);
    // The order of the conditions matters: `guided_` is set by the first address that `ShowsRules`
    // accepts, even if the player doesn't want the guide. Switching the guide on later therefore
    // doesn't make it pop up in the middle of this stay.
    if (ShowsRules(address) && !std::exchange(guided_, true) && wanted) GuidePanel::Instance->EnableWindow(true);
}

std::string RoomController::ProfileGold(int64_t money) const { return cGlobalFunctions::GetMoneyString(money); }

void RoomController::HearPlayers() {
    HearRoom<R_USERINFO>(m_evtFuncDic, [this](const auto& user) {
        for (const stBUTTONSET& button : user.lBTN) ProfilePanel::Instance->BtnSet(button.nINDEX, button.nSTATE);
        const bool mine = user.stUSER.szID == Seats::OwnID();
        ProfilePanel::Instance->UserInfoPanelOn({.id = user.stUSER.szID,
                                                 .photo = user.stPHOTO.szPHOTO,
                                                 .status = user.szSTATUSMSG,
                                                 .gold = ProfileGold(user.stMONEY),
                                                 .level = user.stLV.nLEVEL,
                                                 .sex = user.nSEX,
                                                 .device = user.stPHOTO.nCONN,
                                                 .likes = user.nLIKECNT,
                                                 .progress = static_cast<float>(user.stLV.Gauge()),
                                                 .bigPhoto = user.stPHOTO.nBIG_PHOTO != 0,
                                                 .mine = mine,
                                                 .covered = OnlyLooksAt(mine),
                                                 .befriends = MayBefriend(mine)});
    });
    HearRoom<R_REQ_SENDLIKE>(m_evtFuncDic, [](const auto& answer) {
        // The answer may arrive when there is no profile panel, hence the check.
        if (ProfilePanel::Instance) ProfilePanel::Instance->LikeAnswered(answer.nISSUCCESS == 1);
    });
    HearRoom<R_LEVELUP>(m_evtFuncDic, [](const auto& levels) {
        for (const stLEVELUP& one : levels.lUSERS)
            if (TableSeat* seat = Seats::BySerial(one.stUSER.nSERIAL)) seat->LevelUp();
    });
    HearRoom<R_CHAT>(m_evtFuncDic, [](const auto& line) {
        // Filtered once, so that the chat list and the bubble at the seat show the same text.
        const std::string text = WithoutMarks(CSlangFilter::filterSlang(line.szMSG));
        TableChat::Instance->AddListMsg(line.szMSGID, text, false);
        // A sender without a seat appears in the list only.
        if (TableSeat* seat = Seats::ByID(line.szMSGID)) seat->m_ItemChat->ShowMessage(text);
    });
    HearRoom<R_CHATSTATE>(m_evtFuncDic, [](const auto& state) {
        if (!state.szMSG.empty()) TableChat::Instance->AddListMsg(TextOf(GAMELTEXTUIIDX::T_SYSTEM), state.szMSG, true);
    });
    HearRoom<R_EMOSEND>(m_evtFuncDic, [](const auto& emoticon) {
        if (TableSeat* seat = Seats::ByID(emoticon.szID)) seat->EmoticonOn(emoticon.nEINDEX);
    });
    HearRoom<R_EMO_TOSEND>(m_evtFuncDic, [](const auto& thrown) {
        TableSeat *from = Seats::ByID(thrown.szFROMID), *to = Seats::ByID(thrown.szTOID);
        // A thrown emoticon needs both ends; if either player has no seat, it is dropped.
        if (from && to) from->EffEmoticonOn(*to, thrown.nEMOINDEX);
    });
}
