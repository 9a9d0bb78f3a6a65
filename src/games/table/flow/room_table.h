#pragma once
#include <limits>

#include "games/table/room/packet_handlers.h"
#include "protocol/main/server99.h"
#include "ui/view.h"

enum class EGAMELIST;

// What every table does with its room: it takes the server's packets in turn, keeps the connection alive, tells the
// player when it is lost, and leaves for the lobby.
class RoomTable : public View {
public:
    // So many packets at once, and then none for so many seconds.
    struct Pace {
        int packets = 10;
        float rest = 0;
    };
    static constexpr float kPingEvery = 4, kLongestSilence = 15;  // seconds

    // Recordings of these games can be played to the table.
    explicit RoomTable(std::vector<EGAMELIST> games) : RoomTable(std::move(games), Pace()) {}
    RoomTable(std::vector<EGAMELIST> games, Pace pace);

    PacketHandlers m_evtFuncDic;
    bool _bBlockSocket = false;            // no more packets are taken
    bool bBlockSocketFromOutside = false;  // a recording plays: the table stands still by itself

    void DisConnectGotoLobby();
    // Types 1 and 3 are a line of the ticker, whose kind says what it is about; any other is a box.
    void MsgViewer(int pTtpe, const std::string& msg, const std::string& title, int time, int ScrollKind);

    void OnCreate() override;
    void OnStart() override;
    void OnFrame() override;
    void OnPause(bool paused) override;
    void OnFocus(bool focused) override;
    void OnDestroy() override;

protected:
    virtual void req_Ping() = 0;
    // What is on show when the app comes or goes jumps to its end.
    virtual bool FocusEndsShows() const { return false; }
    // Each frame, after the packets.
    virtual void Tick() {}
    // The player has no seat any more.
    virtual void StandUp() = 0;
    virtual void ShowDisconnected() = 0;
    // `okAction` says what the box's button does: 0 nothing more, 1 go to that scene, 2 end the app.
    virtual void ShowBox(const std::string& title, const std::string& msg, int okAction, const std::string& scene) = 0;

    void _rec_Ping() { pingReqCheck = 0; }
    // The room lets nobody in.
    virtual void _rec_ConnetError(const std::string& /*why*/) { Leave(); }
    // What the room has said ends the stay.
    virtual void SendAway(const std::string& why) { why.empty() ? Leave() : Dismiss(why); }
    void _rec_SendMsg(const R_99_CR_EXE_SENDMESSAGE_TEXT01& text);
    // A text of the room server; it may send the player away.
    template <class Message>
    void ShowServerText(const Message& message, int kind) {
        MsgViewer(message.nTYPE, message.szMSG, "", message.nCLOSESEC, kind);
        if (message.nDISCONNECT == 1) SendAway(message.szMSG);
    }
    void Leave() { StandUp(), DisConnectGotoLobby(); }
    // The stay is over. The player reads why, and the box's button leads to the lobby.
    void Dismiss(const std::string& why);
    // A text for everybody ends the stay: what stands there stays to be read.
    virtual void EndStay();
    // The server has taken the player to another room of the same game: the table is built anew for it.
    void OpenNextRoom();
    // The player was at the same game's table before, in another room.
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
    double focusTime = kNever;  // the app is away: from when on it was away too long
    bool returned_ = false, leaving_ = false, opensNextRoom_ = false;
    static inline bool roomFollows_ = false;
};
