#pragma once
#include <algorithm>
#include <array>
#include <map>
#include <random>
#include <vector>

#include "protocol/room/buttons.h"
#include "protocol/room/holdem.h"

// The best five of a player's cards. Stronger hands compare greater.
struct JudgedHand {
    std::vector<int> strength;    // the hand's rank, then the values that decide between equal ranks
    std::vector<int> five, made;  // cards from 1 to 52: all five, and those that form the rank
    int Rank() const { return strength.front(); }
    auto operator<=>(const JudgedHand& other) const { return strength <=> other.strength; }
    bool operator==(const JudgedHand& other) const { return strength == other.strength; }
};
JudgedHand JudgeHoldem(const std::vector<int>& cards);

// The rules of one hand of hold'em, without messages or timing. The turn goes to the next lower seat.
class HoldemHand {
public:
    struct Chair {
        bool plays = false, folded = false, acted = false, wins = false;
        int64_t stack = 0;
        int64_t bet = 0, front = 0;  // the bet of this round, and the part of it that is not in the pot yet
        int64_t paid = 0, won = 0;   // paid in the whole hand; won, but not in `stack` yet
        BTN_IDX_03 last = BTN_IDX_03::BTN_MAX;
        std::vector<int> cards;
        bool CanBet() const { return plays && !folded && stack > 0; }
    };
    // `stacks`: money by seat. Seats without any don't play.
    HoldemHand(const std::vector<int64_t>& stacks, int button, int64_t bigBlind, std::mt19937& random);

    std::vector<Chair> chairs;
    std::vector<int> board;  // all five; `shown` of them are open
    size_t shown = 0;
    int button, small, big;
    int turn = -1;  // the seat whose turn it is; -1: nobody's
    int64_t pot = 0;
    int timesRaised = 0;  // in this round

    // Sets the first community cards. A player who holds one of them gets the card that it replaces.
    void SetBoard(const std::vector<int>& cards);
    void Blinds();
    int64_t CallOf(int chair) const { return std::min(highest_ - chairs[chair].bet, chairs[chair].stack); }
    int64_t ToCall() const { return CallOf(turn); }
    int64_t LeastRaise() const { return std::min(highest_ - chairs[turn].bet + raise_, chairs[turn].stack); }
    // Returns how much a raise by the pot puts in: the call, and then as much as lies on the table.
    int64_t PotRaise() const;
    // Whether a call costs more than a quarter of the player's chips, and more than the player has already put in.
    bool IsDear(int chair) const { return CallOf(chair) > std::max(chairs[chair].stack / 4, chairs[chair].paid); }
    // Acts for the player whose turn it is, and corrects an invalid action. `money`: what a raise puts in, including
    // the call. Returns what was put in.
    int64_t Act(BTN_IDX_03 action, int64_t money);
    void Fold(int chair);
    void Gather();
    void Open();
    size_t Left() const;
    // Returns how many players can still bet.
    size_t Able() const { return std::ranges::count_if(chairs, &Chair::CanBet); }
    JudgedHand Judge(int chair) const;
    // Rates a player's cards together with the open community cards: 0 is weak, 1 a single pair below a community card,
    // 2 a higher pair or two pairs. Better hands count as their rank.
    int Worth(int chair) const;

    // Each seat's share of a pot. `returned`: nobody called this money.
    struct Pot {
        std::map<int, int64_t> shares;
        bool returned = false;
    };
    std::vector<Pot> Pots() const;  // the main one first

private:
    int Next(int chair) const;
    void Put(int chair, int64_t money);
    void AdvanceTurn();

    const int64_t bigBlind_;
    int64_t highest_ = 0, raise_;
};
