#pragma once
#include <map>

#include "server/connection.h"
#include "server/mini/mini_games.h"

class PracticeServer;
struct Player;

// The main server's side of one client's session.
struct Session {
    Connection& connection;
    Player* player = nullptr;
    bool welcomed = false;  // to the main screen, which asks once by itself
};

// Signs clients in and leads them from the main screen through a lobby to a room.
class MainServer {
public:
    explicit MainServer(PracticeServer& server);
    int Port() const { return frames_.Port(); }
    // Wherever he sees himself.
    void ShowOwnInfo(const Player& player);

private:
    using Handler = std::function<void(MainServer&, Session&, ByteBuffer&)>;
    static const std::map<int, Handler>& Handlers();

    void SignIn(Session& session, ByteBuffer& body);
    void ShowMain(Session& session);
    void ShowLobby(Session& session);
    void SendToRoom(Session& session, Player::Room room, bool create = false);
    // To the table where he still has his seat.
    void LeadBack(Session& session);
    // To a table that costs him something: who brings too little hears how much it takes.
    void Seat(Session& session, const Player::Room& room, bool create = false);

    PracticeServer& server_;
    FrameServer frames_;
    std::map<Connection*, Session> sessions_;
    MiniGames mini_;
};
