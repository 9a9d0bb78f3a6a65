#pragma once
#include <limits>

#include "games/table/room/packet_handlers.h"
#include "protocol/main/server99.h"
#include "ui/view.h"

enum class EGAMELIST;

// Does what every table does with its room: takes the server's packets in order, keeps the connection alive, tells the
// player when it is lost, and leaves for the lobby.
class RoomTable : public View {
public:
    // How many packets are taken in one frame at most, and how many seconds the table then takes none.
    struct Pace {
        int packets = 10;
        float rest = 0;
    };
    static constexpr float kPingEvery = 4, kLongestSilence = 15;  // seconds

    // `games`: the games whose recordings can be played at this table.
    explicit RoomTable(std::vector<EGAMELIST> games) : RoomTable(std::move(games), Pace()) {}
    RoomTable(std::vector<EGAMELIST> games, Pace pace);

    PacketHandlers m_evtFuncDic;
    bool _bBlockSocket = false;            // while set, no more packets are taken
    bool bBlockSocketFromOutside = false;  // a recording plays, so the table does nothing by itself

    void DisConnectGotoLobby();
    // Shows a text of the server: types 1 and 3 in the ticker, any other type in a box. In the ticker, a `ScrollKind`
    // of 1, 10 or 11 adds marks of quests to the text, and 0 adds none; with any other value nothing is shown.
    void MsgViewer(int pTtpe, const std::string& msg, const std::string& title, int time, int ScrollKind);

    void OnCreate() override;
    void OnStart() override;
    void OnFrame() override;
    void OnPause(bool paused) override;
    void OnFocus(bool focused) override;
    void OnDestroy() override;

protected:
    virtual void req_Ping() = 0;
    // Whether running shows jump to their end when the app is left or comes back.
    virtual bool FocusEndsShows() const { return false; }
    // Called each frame after the packets, except while a recording plays.
    virtual void Tick() {}
    // Notes that the player has no seat.
    virtual void StandUp() = 0;
    virtual void ShowDisconnected() = 0;
    // `okAction` says what the box's button does: 0 nothing more, 1 go to that scene, 2 end the app.
    virtual void ShowBox(const std::string& title, const std::string& msg, int okAction, const std::string& scene) = 0;

    void _rec_Ping() { pingReqCheck = 0; }
    // Called when the room reports a connection error while the table is open.
    virtual void _rec_ConnetError(const std::string& /*why*/) { Leave(); }
    // Ends the stay because a message of the room says so.
    virtual void SendAway(const std::string& why) { why.empty() ? Leave() : Dismiss(why); }
    void _rec_SendMsg(const R_99_CR_EXE_SENDMESSAGE_TEXT01& text);
    // Shows a text of the room server, which may also send the player away.
    template <class Message>
    void ShowServerText(const Message& message, int kind) {
        MsgViewer(message.nTYPE, message.szMSG, "", message.nCLOSESEC, kind);
        if (message.nDISCONNECT == 1) SendAway(message.szMSG);
    }
    void Leave() { StandUp(), DisConnectGotoLobby(); }
    // Ends the stay. A box says why, or that the connection is lost if `why` is empty.
    void Dismiss(const std::string& why);
    // Ends the stay. By default the table stays open, so that the last message can be read.
    virtual void EndStay();
    // Builds the table anew, because the server has moved the player to another room of the same game.
    void OpenNextRoom();
    // Whether the player comes directly from another room of the same game.
    static bool FollowsRoom() { return roomFollows_; }

private:
    static constexpr double kNever = std::numeric_limits<double>::infinity();

    void Take(int id);
    void Socket_Process();
    void PingProcess();
    void Lose();

    const std::vector<EGAMELIST> games_;
    const Pace pace_;
    float resting_ = 0;
    float pingTickCount = 0, pingReqCheck = 0;
    double focusTime = kNever;  // the time, by Clock::Real(), after which the app has been away too long
    bool returned_ = false, leaving_ = false, opensNextRoom_ = false;
    static inline bool roomFollows_ = false;
};
