#pragma once
#include <random>

#include "protocol/room/domino.h"

// The rules of one hand of dominoes, without messages or timing. Seats count from 0 in playing order.
class DominoHand {
public:
    DominoHand(int seats, emRULE_37 rule, int lead, std::mt19937& random);

    const emRULE_37 rule;
    const int lead;
    std::vector<List<st37_BONE>> hands;
    List<st37_BONE> deck;
    st37_STATE_BONECHAIN chain;
    int turn;         // the seat whose turn it is
    int passes = 0;   // since the latest play
    int player = -1;  // the seat that made the latest play

    int mission = 0;         // the number that the die chose; 0: no mission
    std::vector<int> multi;  // the factor on each seat's winnings

    struct Play {
        int nIDX, nREPLACE_NO;
    };
    bool MayPlay(const Play& play) const;
    // Chooses the computer's play. Returns none if no bone fits.
    std::optional<Play> Pick() const;
    st37_UPDATE_BONECHAIN Lay(const Play& play);
    // If the rule allows it, draws bones from the boneyard until one fits, or `all` of them.
    List<st37_BONE> Draw(bool all = false);
    void Pass();

    bool IsOver() const { return hands[Winner()].empty() || IsBlocked(); }
    bool IsBlocked() const { return passes >= static_cast<int>(hands.size()); }
    // The seat with an empty hand, or else with the fewest points. Of tied seats, the first one from `lead` on.
    int Winner() const;
    bool IsTied() const;
    int Points(int seat) const;
    // Returns each seat's win or loss. Nobody pays more than they have.
    std::vector<int64_t> Settle(int64_t ante, const std::vector<int64_t>& money) const;

private:
    const st37_REGPLACE* Place(int nREPLACE_NO) const;
    std::pair<bool, int> Rank(int seat) const;
    void Next() { turn = (turn + 1) % static_cast<int>(hands.size()); }

    int places_ = 0;
};

// All 28 bones, from 0-0 and 0-1 to 6-6.
List<st37_BONE> DominoSet();
