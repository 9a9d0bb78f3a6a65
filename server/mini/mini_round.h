#pragma once
#include <asio/awaitable.hpp>
#include <asio/steady_timer.hpp>
#include <random>

#include "protocol/main/snails.h"
#include "server/practice_server.h"

// One of the two betting games. Its rounds run all the time.
class MiniRound {
public:
    MiniRound(PracticeServer& server, std::string code);
    virtual ~MiniRound() = default;

    void Join(Connection& client, Player& player);
    // Called when the connection has ended. The player's bets stay.
    void Leave(Connection& client);
    // Returns whether this game has handled the request.
    bool Receive(Connection& client, int id, ByteBuffer& body);

protected:
    struct Guest {
        Connection* client = nullptr;  // null while the player is away
        Player* player = nullptr;
        std::map<int, int64_t> bets;  // by side
        int64_t booked = 0;           // part of the bets that is shown as waiting; only in the dice game
        List<st00_BET_RESULT_HIS> results;

        template <class Message>
        void Send(const Message& message) const {
            if (client) client->Send(message);
        }
    };
    struct OtherBet {
        int side;
        const char* nick;
        int64_t money;
    };

    virtual asio::awaitable<void> Course() = 0;
    // Sends the seconds left to bet, or the race that is running.
    virtual void ShowRound(Guest& guest) = 0;
    virtual void Open(Guest& guest) = 0;
    virtual bool Answer(Guest& guest, int id, ByteBuffer& body) = 0;

    void Start();
    asio::awaitable<void> Pause(int ms);
    template <class Message>
    void Tell(const Message& message) {
        for (const auto& [player, guest] : guests_) guest.Send(message);
    }
    void Step(TAIXIUSTEP step, int time = 0);
    // Takes a bet from the player's money, or returns false if that isn't possible.
    bool TakeBet(Guest& guest, int side, int64_t money);
    // Makes up bets of other players on the `sides` sides from `first` on.
    std::vector<OtherBet> BetsOfOthers(int first, int sides);
    void Keep(Guest& guest, int winner, int64_t money);
    static List<st00_BUTTONSET> Buttons();
    static List<st00_DS_RANK> Ranking();
    static std::string Now();
    int Random(int from, int to) { return from + static_cast<int>(random_() % static_cast<unsigned>(to - from + 1)); }

    PracticeServer& server_;
    const std::string code_;
    std::map<const Player*, Guest> guests_;
    int64_t round_;
    int seconds_ = 0;  // left to bet
    TAIXIUSTEP step_ = TAIXIUSTEP::IS_STOP;

private:
    std::mt19937 random_;
    asio::steady_timer timer_;
};

std::unique_ptr<MiniRound> MakeDice(PracticeServer& server);
std::unique_ptr<MiniRound> MakeSnails(PracticeServer& server);
