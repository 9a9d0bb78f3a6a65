#pragma once
#include <optional>
#include <set>

#include "server/rooms/practice_table.h"

// clang-format off
enum class TournamentPhase {
    kNone, kGather, kCountdown, kDraw, kRound, kHands, kBuyIns, kGiveUp, kSettle, kPutOut, kPrize, kWinner, kOver
};
// clang-format on

// A table that can play a tournament: a countdown, then up to five rounds with rising antes. Between two rounds,
// players with too little money for the next one buy in again or give up what they have left. Whoever has the most at
// the end gets everything. A game plays its hands as always and calls
//   co_await BetweenHands()  before it deals; true: the player has left,
//   HandOver()               when the money of a hand is in people_,
//   SendTournament()         when a player comes in,
// and plays for Ante(). Without a tournament, these three calls do nothing.
// A table plays a tournament if the player joined one at the main server, or if somebody wished for one (see
// PracticeServer::Wish).
template <int Server>
class TournamentTable : public PracticeTableOf<Server> {
public:
    // `hands`: hands in each round.
    TournamentTable(PracticeServer& server, Player& player, const S_CONNECT_INFO<Server>& info, int seats, int hands);
    void Receive(int id, ByteBuffer& body) override;
    void Leave() override;
    const Tournament* CurrentTournament() const override;

protected:
    using Base = PracticeTableOf<Server>;
    static constexpr int kLastRound = 5;

    bool IsTournament() const { return phase_ != Phase::kNone; }
    // Whether this is a tournament whose first round has not begun yet.
    bool IsGathering() const { return IsTournament() && round_ == 0; }
    bool IsLastHand() const { return phase_ == Phase::kHands && round_ == kLastRound && played_ + 1 == hands_; }
    int64_t Ante() const { return AnteOf(round_); }
    int64_t BuyIn() const { return 50 * this->ante_; }

    asio::awaitable<bool> BetweenHands();
    void HandOver();
    void SendTournament();

    // The hands of a tournament don't count, because nobody owns their winnings yet.
    bool CountsHand() const override { return !IsTournament() && Base::CountsHand(); }
    bool HasJackpot() const override { return !IsTournament() && Base::HasJackpot(); }
    // Called with the seat that was drawn to lead the first hand, or at hold'em to be its dealer.
    virtual void BeginWith(int seat) = 0;
    // Number of seats that play. Any seats after them only watch.
    virtual int Places() const { return this->Seats(); }
    // Called to free the seat of somebody who is out of the tournament.
    virtual void PutOut(int seat);

private:
    using Phase = TournamentPhase;

    int64_t AnteOf(int round) const { return this->ante_ << std::max(0, round - 1); }
    std::vector<int> Playing() const;
    // The seat with the most money, among the players who go on if there are any. Money just added by buying in again
    // doesn't count.
    int Richest() const;
    // Whether the player has won and is not paid yet.
    bool HasWon() const;
    void DrawFirst();
    asio::awaitable<void> AskForBuyIns();
    void Offer();
    int PriceInPember() const;
    // Takes the price of another buy-in from the player: with code 1 in gold, with 2 in Pember. Returns false if the
    // player gives up or has too little.
    bool Pays(int code);
    void Answer(int seat, bool buys);
    void SendCounts();
    void SendGiveUps();
    // Gives the losers' money to the player at the seat `Richest()`.
    void Settle(const std::vector<int>& losers);
    void SettleAll();
    void SendWinner();

    const int hands_;
    Tournament* const tournament_;  // the one that the player joined at the main server, or null
    int64_t paid_ = 0;              // the player's first buy-in
    Phase phase_ = Phase::kNone;
    int round_ = 0, played_ = 0, answers_ = 0;
    std::set<int> out_;          // seats that give up after this round, until they are free
    std::set<int> answered_;     // seats that have answered the offer to buy in again after this round
    std::map<int, int> bought_;  // how often each seat has bought in again
    std::optional<int> answer_;  // the player's answer: 0 gives up, 1 pays in gold, 2 in Pember
};
