#pragma once
#include "protocol/room/rodave99.h"

// A player's hand and money as the server tells them. Nothing of it is drawn.
struct Rodave99User {
    List<stBONE> Handcard;  // two pairs, the higher one first
    JOKBO Jokbo = JOKBO::NONE;
    bool IsBlindBet = false, IsFold = false;
    int64_t HaveMoney = 0, Gapmoney = 0;  // what he has, and what he won or lost here
    int64_t FrontBetMoeny = 0, Paid = 0;  // bet in this round, and in the hand
    int WinType = 0;                      // his rank in the result; 0 for none
    int64_t WinMoney = 0;                 // what he gets from the pot
    int64_t ResultHaveMoney = -1, ResultGapMoney = -1;

    bool InHand() const { return !Handcard.empty() && !IsFold; }
    // His money stays, his hand is over.
    void GameEnd() { *this = {.HaveMoney = HaveMoney, .Gapmoney = Gapmoney}; }
};

// The last digits of the pips of both pairs; with three bones the last one stands alone.
struct MixBone {
    int LeftSum = 0, RightSum = 0;
    explicit MixBone(const List<stBONE>& bones);
    bool operator==(const MixBone&) const = default;
};

// Pairs the bones anew until a score changes, with at most five swaps. `phase` goes on from one time to the next.
List<stBONE> Mixed(List<stBONE> bones, int& phase);

// One of those who bet in this round, as the side pot counts him.
struct Bettor {
    int64_t have, bet;
};
// What the others have bet beyond all that `own` could put against it.
int64_t SideMoney(const Bettor& own, const std::vector<Bettor>& others);
