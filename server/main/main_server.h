#pragma once
#include <map>

#include "server/connection.h"
#include "server/mini/mini_games.h"

class PracticeServer;
struct Answers;
struct Player;

// The main server's side of one client's session.
struct Session {
    Connection& connection;
    Player* player = nullptr;
    bool welcomed = false;
};

// Signs clients in and leads them from the main screen through a lobby to a room.
class MainServer {
public:
    explicit MainServer(PracticeServer& server);
    int Port() const { return frames_.Port(); }
    // Sends the player's name, photo and money to the main screen and the lobby.
    void ShowOwnInfo(const Player& player);

private:
    static Answers AllAnswers();
    static void AddMainScreen(Answers& answers);
    static void AddLobby(Answers& answers);
    static void AddRooms(Answers& answers);

    void SignIn(Session& session, ByteBuffer& body);
    void ShowMain(Session& session);
    void ShowLobby(Session& session);
    void SendToRoom(Session& session, Player::Room room, bool create = false);
    // Sends the player back to their latest table.
    void LeadBack(Session& session);
    // Sends the player to a room, or says how much gold it takes if the player has too little. A player who is broke
    // gets new gold first.
    void Seat(Session& session, const Player::Room& room, bool create = false);
    // Sends the player to a table of the open tournament with this buy-in.
    void EnterTournament(Session& session, int64_t buyIn);

    PracticeServer& server_;
    FrameServer frames_;
    std::map<Connection*, Session> sessions_;
    MiniGames mini_;
};
