#pragma once
#include <random>

#include "protocol/room/domino.h"

// One hand of dominoes by its rules alone: no messages, no time. Seats are counted from 0 in playing order.
class DominoHand {
public:
    DominoHand(int seats, emRULE_37 rule, int lead, std::mt19937& random);

    const emRULE_37 rule;
    const int lead;
    std::vector<List<st37_BONE>> hands;
    List<st37_BONE> deck;
    st37_STATE_BONECHAIN chain;
    int turn;         // whose it is
    int passes = 0;   // since the latest play
    int player = -1;  // who made that

    int mission = 0;         // the number that the die chose
    std::vector<int> multi;  // how many times more each seat's win counts

    struct Play {
        int nIDX, nREPLACE_NO;
    };
    bool MayPlay(const Play& play) const;
    // What the computer lays; nothing where no bone fits.
    std::optional<Play> Pick() const;
    st37_UPDATE_BONECHAIN Lay(const Play& play);
    // Bones from the deck, up to one that fits, or `all` of them.
    List<st37_BONE> Draw(bool all = false);
    void Pass();

    bool IsOver() const { return hands[Winner()].empty() || IsBlocked(); }
    bool IsBlocked() const { return passes >= static_cast<int>(hands.size()); }
    // Who holds the fewest points; of equals who led, or who sits next after him.
    int Winner() const;
    bool IsTied() const;
    int Points(int seat) const;
    // What each wins or loses. Nobody pays more than he has.
    std::vector<int64_t> Settle(int64_t ante, const std::vector<int64_t>& money) const;

private:
    const st37_REGPLACE* Place(int nREPLACE_NO) const;
    std::pair<bool, int> Rank(int seat) const;
    void Next() { turn = (turn + 1) % static_cast<int>(hands.size()); }

    int places_ = 0;
};

// All 28, from 0-0 and 0-1 to 6-6.
List<st37_BONE> DominoSet();
