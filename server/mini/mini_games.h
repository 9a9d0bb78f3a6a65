#pragma once
#include "server/mini/mini_round.h"

// Both games. They sleep or are under repair when that is wished for: "mini rest", "mini maintenance"; "mini open"
// brings them back. The next player to come hears nothing of them after "mini silence".
class MiniGames {
public:
    explicit MiniGames(PracticeServer& server);
    // Also when he comes to another screen.
    void Join(Connection& client, Player& player);
    void Leave(Connection& client);
    void Receive(Connection& client, int id, ByteBuffer& body);

private:
    R_00_MINIGAMELIST Offer() const;

    PracticeServer& server_;
    std::vector<std::unique_ptr<MiniRound>> games_;
    bool rest_ = false, maintenance_ = false;
};
