#pragma once
#include <array>
#include <map>
#include <random>
#include <vector>

#include "protocol/room/buttons.h"
#include "protocol/room/holdem.h"

// The best five of a player's cards. Stronger hands compare greater.
struct JudgedHand {
    std::vector<int> strength;    // its rank first
    std::vector<int> five, made;  // values from 1 to 52: all of them, and those that make the hand
    int Rank() const { return strength.front(); }
    auto operator<=>(const JudgedHand& other) const { return strength <=> other.strength; }
    bool operator==(const JudgedHand& other) const { return strength == other.strength; }
};
JudgedHand JudgeHoldem(const std::vector<int>& cards);

// One hand of hold'em by its rules alone: no messages, no time. The turn goes to the next lower chair.
class HoldemHand {
public:
    struct Chair {
        bool plays = false, folded = false, acted = false, wins = false;
        int64_t stack = 0;
        int64_t bet = 0, front = 0;  // of this round; and what of it still lies before him
        int64_t paid = 0, won = 0;   // in the whole hand
        BTN_IDX_03 last = BTN_IDX_03::BTN_MAX;
        std::vector<int> cards;
    };
    // `stacks` by chair; who has none doesn't play.
    HoldemHand(const std::vector<int64_t>& stacks, int button, int64_t bigBlind, std::mt19937& random);

    std::vector<Chair> chairs;
    std::vector<int> board;  // all five; `shown` of them are open
    size_t shown = 0;
    int button, small, big;
    int turn = -1;  // nobody's
    int64_t pot = 0;
    int timesRaised = 0;  // in this round

    // Whoever holds one of them gets the card that lay there.
    void SetBoard(const std::vector<int>& cards);
    void Blinds();
    int64_t CallOf(int chair) const { return std::min(highest_ - chairs[chair].bet, chairs[chair].stack); }
    int64_t ToCall() const { return CallOf(turn); }
    int64_t LeastRaise() const { return std::min(highest_ - chairs[turn].bet + raise_, chairs[turn].stack); }
    // What whoever's turn it is does; what would break the rules becomes the nearest that doesn't. `money`: for a
    // raise, all that he puts in. Returns what he put in.
    int64_t Act(BTN_IDX_03 action, int64_t money);
    void Fold(int chair);
    void Gather();
    void Open();
    size_t Left() const;
    JudgedHand Judge(int chair) const;

    // What each chair gets of a pot. What nobody could call only comes back.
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
