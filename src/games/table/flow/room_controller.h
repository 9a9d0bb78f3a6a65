#pragma once
#include "games/table/flow/room_table.h"
#include "games/table/hud/table_hud.h"
#include "games/table/room/table_state.h"
#include "games/table/seat/seats.h"
#include "protocol/room/session.h"

// Handles the messages that room servers have in common, such as those about seats, buttons, chat and profiles. Each
// game derives its own controller from this class.
class RoomController : public RoomTable {
public:
    using RoomTable::RoomTable;

protected:
    // Registers the handlers for the common messages. A game can replace one by registering its own afterwards.
    void HearTheRoom();

    virtual TableState& State() = 0;
    // Returns the seat on the screen for a seat number of the server, or null if there is none.
    virtual TableSeat* SeatOf(int serial) = 0;

    // SeatPlayer handles the server's description of one seat, MoveChair a change of player or state.
    virtual void SeatPlayer(const SeatedPlayer& player);
    virtual void MoveChair(int nextState, const SeatedPlayer& from, const SeatedPlayer& to);
    virtual void OnExit(int serial);
    // Called when the server wants the player to be asked whether to go to the shop.
    virtual void ShopWanted() {}
    virtual std::string ProfileGold(int64_t money) const;
    // Whether a profile's emoticons can't be thrown, as in the player's own profile.
    virtual bool OnlyLooksAt(bool mine) const { return mine; }
    // Whether the player may like the profile's owner and make a friend of them.
    virtual bool MayBefriend(bool mine) const { return !OnlyLooksAt(mine); }
    // Applies the server's state of one button.
    virtual void ApplyButton(const stBUTTONSET& button) { TableHud::Instance->BtnSet(button.nINDEX, button.nSTATE); }
    // The server's number for the button that leads to the rules; the button's message holds their address.
    // `ShowsRules` says whether the rules may also open by themselves.
    virtual int HelpButton() const { return static_cast<int>(BTN_IDX_01::BTN_HELP); }
    virtual bool ShowsRules(const std::string& /*address*/) const { return true; }
    // Whether the server names `nMySerial` when it reports that the player has left. Otherwise an unknown seat number
    // can mean the player, too.
    virtual bool KnowsOwnExit() const { return false; }
    // Whether a new session key is kept to sign in to the next server.
    virtual bool KeepsSessionKey() const { return false; }
    // Stores the room into which the server moves the player, and opens its table.
    virtual void TakeNextRoom(ByteBuffer& body) = 0;

    void req_Ping() override;
    void StandUp() override { State().bPlayMode = false; }
    void ShowDisconnected() override { TableHud::Instance->DisconnectMsgOnoff(true); }
    void ShowBox(const std::string& title, const std::string& msg, int okAction, const std::string& scene) override {
        TableHud::Instance->PublicMsgOnoff(true, title, msg, okAction, scene);
    }

    // Ends the wait for the room's answer to the player's wish to leave.
    void LeaveAnswered() { CancelLater(CALLED(DisConnectGotoLobby)); }

    // Whether both ids are known and differ.
    static bool AreTwo(const std::string& one, const std::string& other) {
        return !one.empty() && !other.empty() && one != other;
    }

    bool guided_ = false;  // the rules of this room no longer open by themselves

private:
    static constexpr float kPatience = 6;  // seconds to wait for the answer to a request to leave
    void HearConnection();
    void HearSeats();
    void HearHud();
    void HearPlayers();
    bool HasSeat();
    void OnOtherLeft(const stUSER_BASE& left);
    void SetHelp(const std::string& address);
    // Leaves after `kPatience` seconds if the server doesn't answer.
    void OnLeaveAsked() { Later(kPatience, CALL(DisConnectGotoLobby)); }
    void OnAutoPlayWanted(const AutoPlayWanted& wanted) { State()._bAuto = wanted.on; }
};
