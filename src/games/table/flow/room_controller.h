#pragma once
#include "games/table/flow/room_table.h"
#include "games/table/hud/table_hud.h"
#include "games/table/room/table_state.h"
#include "games/table/seat/seats.h"
#include "protocol/room/session.h"

// What every room server tells its table around the hand: who sits where, what the server has to say, buttons, auto
// play, chat, emoticons, profiles and levels. A game's controller says where its seats are, and hears the messages of
// its hand itself.
class RoomController : public RoomTable {
public:
    using RoomTable::RoomTable;

protected:
    // Hears them all. What a game does otherwise it hears itself afterwards.
    void HearTheRoom();

    virtual TableState& State() = 0;
    // The seat on the screen that belongs to a seat of the server. None where the table has no such seat.
    virtual TableSeat* SeatOf(int serial) = 0;

    // All chairs, one after the other; and one chair that changes hands or state.
    virtual void SeatPlayer(const SeatedPlayer& player);
    virtual void MoveChair(int nextState, const SeatedPlayer& from, const SeatedPlayer& to);
    virtual void OnExit(int serial);
    // The server sends the player to the shop: he lacks the money.
    virtual void ShopWanted() {}
    virtual std::string ProfileGold(int64_t money) const;
    // A profile with which the player can do nothing: always his own.
    virtual bool OnlyLooksAt(bool mine) const { return mine; }
    // Whom he may like and make a friend.
    virtual bool MayBefriend(bool mine) const { return !OnlyLooksAt(mine); }
    // The server's word on one button.
    virtual void ApplyButton(const stBUTTONSET& button) { TableHud::Instance->BtnSet(button.nINDEX, button.nSTATE); }
    // The server's number for the button that leads to the rules; it brings their address. Who wants to be shown the
    // rules sees them then, once in a room.
    virtual int HelpButton() const { return static_cast<int>(BTN_IDX_01::BTN_HELP); }
    virtual bool ShowsRules(const std::string& /*address*/) const { return true; }
    // Exits of seats that the table doesn't know concern others. Elsewhere they are the player's own, unless he has a
    // seat.
    virtual bool KnowsOwnExit() const { return false; }
    // A new key for the session holds for the next server, too.
    virtual bool KeepsSessionKey() const { return false; }
    // The room into which the server moves the player is stored, and its table opens.
    virtual void TakeNextRoom(ByteBuffer& body) = 0;

    void req_Ping() override;
    void StandUp() override { State().bPlayMode = false; }
    void ShowDisconnected() override { TableHud::Instance->DisconnectMsgOnoff(true); }
    void ShowBox(const std::string& title, const std::string& msg, int okAction, const std::string& scene) override {
        TableHud::Instance->PublicMsgOnoff(true, title, msg, okAction, scene);
    }

    // Whatever the room says after the player has asked to leave is its answer.
    void LeaveAnswered() { CancelLater("DisConnectGotoLobby"); }

    // Both ids are told, and aren't the same.
    static bool AreTwo(const std::string& one, const std::string& other) {
        return !one.empty() && !other.empty() && one != other;
    }

    bool guided_ = false;  // this room has told of the rules

private:
    static constexpr float kPatience = 6;  // seconds
    void HearConnection();
    void HearSeats();
    void HearHud();
    void HearPlayers();
    bool HasSeat();
    void OnOtherLeft(const stUSER_BASE& left);
    void SetHelp(const std::string& address);
    // A server that does not even answer holds nobody back.
    void OnLeaveAsked() { Later(kPatience, CALL(DisConnectGotoLobby)); }
    void OnAutoPlayWanted(const AutoPlayWanted& wanted) { State()._bAuto = wanted.on; }
};
