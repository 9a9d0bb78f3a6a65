/*
 * Takes the room's packets and passes each to the seat, panel or board it concerns. Seats are
 * looked up by serial or by ID, and these lookups can fail, so a packet about someone without a
 * seat often changes nothing. Chair moves wait in the packet queue, while the others act on
 * arrival. The player's own serial and the play mode are shared by the seat handlers: they tell a
 * move or exit of his own from that of somebody else.
 */
#include "core/store/config.h"
#include "games/table/room/packet_queue.h"
#include "games/zivized/flow/game_main.h"
#include "games/zivized/ui/chat_panel.h"
#include "games/zivized/ui/guide_panel.h"
#include "games/zivized/ui/hud.h"
#include "games/zivized/ui/user_info_panel.h"
#include "net/session/session_events.h"

// Everything around the hand: who sits where, what the server says, and what players tell each other.

void GameMain_01::_rec_ChairState(const R_CHAIRSTATE<40>& chairs) {
    for (const Chair& chair : chairs.lCHAIRS) {
        Player_01* player = SeatOf(chair.stUSER.nSERIAL);
        if (!player) continue;
        if (chair.stUSER.nSERIAL == Table().nMySerial) Table().bPlayMode = true;
        // In this state the seat gets just the serial and the state; TakeSeat is skipped and the
        // panel stays where it is.
        if (chair.nSTATE == static_cast<int>(USERSTATE_01::US_NONE)) {
            player->nSERIAL = chair.stUSER.nSERIAL;
            player->PlayerStateSetting(chair.nSTATE);
            continue;
        }
        player->TakeSeat(chair);
        player->PlayerStateSetting(chair.nSTATE);
        // An empty ID marks a chair without a user, so its panel moves out instead of in.
        player->MoveUserPanel(!chair.stUSER.szID.empty());
    }
}

// The show of what came before it ends first.
void GameMain_01::_rec_ChairMod(const R_CHAIRMOD<40>& change) {
    // The change is captured by value, because the packet may be gone when its turn comes.
    PacketQueue::Instance()->Enqueue([this, change] { MoveChair(change); });
}

// Three cases are told apart: the same serial on both sides is only a change of state, a new
// serial without a seat means that the old one left, and any other change puts the user on the new
// chair.
void GameMain_01::MoveChair(const R_CHAIRMOD<40>& change) {
    const Chair &from = change.stFROM, &to = change.stTO;
    Player_01* player = Player_01::FindBySerial(to.stUSER.nSERIAL);
    if (from.stUSER.nSERIAL == to.stUSER.nSERIAL) {
        if (player) player->PlayerStateSetting(change.nNEXTSTATE);
        return;
    }
    // The seat of the one who left is known only by the old serial, so that is looked up instead.
    if (!player) {
        Player_01* left = Player_01::FindBySerial(from.stUSER.nSERIAL);
        if (!left) return;
        left->MoveUserPanel(false);
        left->PlayerOut();
        left->PlayerStateSetting(from.nSTATE);
        return;
    }
    player->TakeSeat(to);
    if (!to.stUSER.szID.empty()) player->MoveUserPanel(true);
    // The player's own serial changes along with his chair. Without this, later packets about him
    // would be taken for someone else's.
    if (from.stUSER.nSERIAL == Table().nMySerial) {
        Table().nMySerial = to.stUSER.nSERIAL;
        Table().bPlayMode = true;
    }
    player->PlayerStateSetting(to.nSTATE);
}

// Whoever has no seat here is the player himself, who was already taken from it.
void GameMain_01::_rec_Exit(const R_EXIT<40>& exit) {
    const int serial = exit.stUSER.nSERIAL;
    if (Player_01* player = Player_01::FindBySerial(serial)) {
        player->PlayerOut();
        // For anyone else, emptying the seat is all; the player's own exit goes on to leave the
        // room.
        if (serial != Table().nMySerial) return;
    }
    Leave();
}

void GameMain_01::_rec_ExitBooking(const R_EXITBOOKING<40>& booking) {
    if (Player_01* player = Player_01::FindBySerial(booking.stUSER.nSERIAL)) player->BookingOnOff(booking.nEXIT != 0);
}

void GameMain_01::_rec_OtherPlayerOut(const R_OTHERPLAYERLEFT<40>& left) {
    const int serial = left.stOUT.nSERIAL;
    Player_01* player = Player_01::FindBySerial(serial);
    if (player) player->PlayerOut();
    // The player leaves the room if he had a seat, or if he was not in play mode. In play mode
    // without a seat he stays.
    if (serial == Table().nMySerial && (player || !Table().bPlayMode)) Leave();
}

// The packet's type depends on the server number, so the body is parsed here rather than before
// the call. Both types end up in the same shared room info.
template <int Server>
void GameMain_01::_rec_IntoRoomOK_01(ByteBuffer& body) {
    cGlobalInfos::SetIntoRoomInfo(Parse<R_INTOROOMOK<Server>>(body));
    OpenNextRoom();
}
// The template's body is in this source only, so both servers' versions must be instantiated here
// for other sources to link to them.
template void GameMain_01::_rec_IntoRoomOK_01<40>(ByteBuffer&);
template void GameMain_01::_rec_IntoRoomOK_01<41>(ByteBuffer&);

void GameMain_01::_rec_Msg(const R_MESSAGE<40>& message) {
    Announce(LoadingShown{false});
    ShowServerText(message, 0);
}

void GameMain_01::_rec_GameMsg(const R_GAMEMESSAGE<40>& message) {
    // A request to go to the shop opens its own window, and the text of the message is not shown.
    if (message.nREQ_GOSHAP == 1) return UIManager_01::Instance->GoShopRegMsgOnoff(true);
    const int quest = message.nQUEST;
    // Only the questions 1, 10 and 11 are passed on; with any other number the text is shown with
    // 0, as in _rec_Msg.
    ShowServerText(message, quest == 1 || quest == 10 || quest == 11 ? quest : 0);
}

void GameMain_01::_rec_BtnSet(const R_BUTTONSET<40>& buttons) {
    auto* hud = UIManager_01::Instance.get();
    // While the automatic mode is on, the states of the buttons are not applied, but the board is
    // still refreshed.
    if (!Table()._bAuto)
        for (const stBUTTONSET& button : buttons.lBTNS) {
            // The help button can also bring up the guide, if the setting asks for it. Its message
            // is the guide's address and is stored before the window opens.
            if (button.nINDEX == static_cast<int>(BTN_IDX_01::BTN_HELP) &&
                Config::getInt(CONFIGIDX::GUIDE_CHECK) == 1) {
                Config::setString(CONFIGIDX::GUIDE_URL, button.szMSG);
                Panel_Guide_01::Instance->EnableWindow(true);
            }
            hud->BtnSet(button.nINDEX, button.nSTATE);
        }
    hud->Refresh();
}

void GameMain_01::_rec_Autoset(const R_AUTOSET<40>& state) { UIManager_01::Instance->AutoSet(state.nISAUTO == 1); }
void GameMain_01::_rec_setAfk(const R_AFK<40>& away) { UIManager_01::Instance->SetAfkPopUp(away.nONOFF == 1); }

void GameMain_01::_rec_UserInfo(const R_USERINFO<40>& user) {
    auto* panel = UserInfoPanel_01::Instance.get();
    // The buttons get their states before the panel is turned on with the user's data.
    for (const stBUTTONSET& button : user.lBTN) panel->BtnSet(button.nINDEX, button.nSTATE);
    panel->UserInfoPanelOn(user);
}

void GameMain_01::_rec_LevelUp(const R_LEVELUP<40>& levels) {
    for (const stLEVELUP& one : levels.lUSERS)
        if (Player_01* player = Player_01::FindBySerial(one.stUSER.nSERIAL)) player->LevelUp();
}

void GameMain_01::_rec_ChatMsg(const R_CHAT<40>& line) {
    auto* chat = Panel_Chat_01::Instance.get();
    chat->AddListMsg(line.szMSGID, line.szMSG, false);
    // The line is in the list even if its sender has no seat; the balloon then gets a negative
    // index.
    chat->ChatBallon(Player_01::FindIdxByID(line.szMSGID), line.szMSG);
}

void GameMain_01::_rec_ChatState(const R_CHATSTATE<40>& state) {
    if (!state.szMSG.empty()) Panel_Chat_01::Instance->AddListMsg("System", state.szMSG, true);
}

void GameMain_01::_rec_Emoticon(const R_EMOSEND<40>& emoticon) {
    const int seat = Player_01::FindIdxByID(emoticon.szID);
    if (seat >= 0) Player_01::players[seat]->EmoticonOn(emoticon.nEINDEX);
}

void GameMain_01::_rec_SendEmoticon(const R_EMO_TOSEND<40>& thrown) {
    // A thrown emoticon needs both ends at the table; if either has no seat, nothing flies.
    const int from = Player_01::FindIdxByID(thrown.szFROMID), to = Player_01::FindIdxByID(thrown.szTOID);
    if (from >= 0 && to >= 0) Player_01::players[from]->EffEmoticonOn(to, thrown.nEMOINDEX);
}
