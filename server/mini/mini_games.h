#pragma once
#include "server/mini/mini_round.h"

// Both mini games. The wish "mini rest" takes them away, "mini maintenance" shows them as under maintenance, and "mini
// open" brings them back. "mini silence" skips one call of `Join`.
class MiniGames {
public:
    explicit MiniGames(PracticeServer& server);
    // Offers the games to the player, and sends news of their rounds until `Leave` is called.
    void Join(Connection& client, Player& player);
    void Leave(Connection& client);
    void Receive(Connection& client, int id, ByteBuffer& body);

private:
    R_00_MINIGAMELIST Offer() const;

    PracticeServer& server_;
    std::vector<std::unique_ptr<MiniRound>> games_;
    bool rest_ = false, maintenance_ = false;
};
