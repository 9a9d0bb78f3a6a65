#pragma once
#include "server/mini/mini_round.h"

// Both mini games. At the player's next request, the wish "mini rest" takes them away, "mini maintenance" shows them as
// under maintenance, and "mini open" brings them back. After "mini silence" the next call of `Join` does nothing.
class MiniGames {
public:
    explicit MiniGames(PracticeServer& server);
    // Called whenever the player comes to the main screen or a lobby.
    void Join(Connection& client, Player& player);
    void Leave(Connection& client);
    void Receive(Connection& client, int id, ByteBuffer& body);

private:
    R_00_MINIGAMELIST Offer() const;

    PracticeServer& server_;
    std::vector<std::unique_ptr<MiniRound>> games_;
    bool rest_ = false, maintenance_ = false;
};
