#pragma once
#include <optional>
#include <set>

#include "server/rooms/practice_table.h"

// clang-format off
enum class TournamentPhase {
    kNone, kGather, kCountdown, kDraw, kRound, kHands, kBuyIns, kGiveUp, kSettle, kPutOut, kPrize, kWinner, kOver
};
// clang-format on

// A table that can play a tournament: a countdown, five rounds with rising antes, and after each of them whoever cannot
// pay for the next one buys in again or gives up what he has left. Who has most at the end gets all of it. A game plays
// its hands as always and calls
//   co_await BetweenHands()  before it deals; true: the tournament is over and the player has left,
//   HandOver()               once the money of a hand is in people_,
//   SendTournament()         to whoever comes back,
// and plays for Ante(). At a table without a tournament none of them does anything.
// The next table becomes one when "tournament" is wished for, or when the player joins one at the main server.
template <int Server>
class TournamentTable : public PracticeTableOf<Server> {
public:
    // `hands`: how many a round has.
    TournamentTable(PracticeServer& server, Player& player, const S_CONNECT_INFO<Server>& info, int seats, int hands);
    void Receive(int id, ByteBuffer& body) override;
    void Leave() override;
    const Tournament* CurrentTournament() const override;

protected:
    using Base = PracticeTableOf<Server>;
    static constexpr int kLastRound = 5;

    bool IsTournament() const { return phase_ != Phase::kNone; }
    // Its first round has not begun: nobody sees what the others have.
    bool IsGathering() const { return IsTournament() && round_ == 0; }
    bool IsLastHand() const { return phase_ == Phase::kHands && round_ == kLastRound && played_ + 1 == hands_; }
    int64_t Ante() const { return AnteOf(round_); }
    int64_t BuyIn() const { return 50 * this->ante_; }

    asio::awaitable<bool> BetweenHands();
    void HandOver();
    void SendTournament();

    // What is won in a tournament is no gold yet.
    bool CountsHand() const override { return !IsTournament() && Base::CountsHand(); }
    bool HasJackpot() const override { return !IsTournament() && Base::HasJackpot(); }
    // Who was drawn to begin the first hand.
    virtual void BeginWith(int seat) = 0;
    // The first of the seats; others only watch.
    virtual int Places() const { return this->Seats(); }
    // He is out. His money is gone already, his place becomes free.
    virtual void PutOut(int seat);

private:
    using Phase = TournamentPhase;

    int64_t AnteOf(int round) const { return this->ante_ << std::max(0, round - 1); }
    std::vector<int> Playing() const;
    // Of those who go on, if anybody does. What somebody has just paid again does not count.
    int Richest() const;
    // The player: the last hand is over, or all others have given up, and he is still to be paid.
    bool HasWon() const;
    void DrawFirst();
    asio::awaitable<void> AskForBuyIns();
    void Offer();
    int PriceInPember() const;
    // The player does so for his place in the next round: 1 with game money, 2 with cash.
    bool Pays(int code);
    void Answer(int seat, bool buys);
    void SendCounts();
    void SendGiveUps();
    // The money of the others goes to the richest.
    void Settle(const std::vector<int>& losers);
    void SettleAll();
    void SendWinner();

    const int hands_;
    Tournament* const tournament_;  // none when it was only wished for
    int64_t paid_ = 0;              // by the player, for his seat
    Phase phase_ = Phase::kNone;
    int round_ = 0, played_ = 0, answers_ = 0;
    std::set<int> out_;          // who gives up after this round, until his place is free
    std::set<int> answered_;     // who has said after this round whether he buys in again: once, even if still short
    std::map<int, int> bought_;  // how often each seat has bought in again
    std::optional<int> answer_;  // of the player
};
