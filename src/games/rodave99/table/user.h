#pragma once
#include "protocol/room/rodave99.h"

// A player's hand and money. Drawing them is left to the seat.
struct Rodave99User {
    List<stBONE> Handcard;  // the first two are one pair, the others the second
    JOKBO Jokbo = JOKBO::NONE;
    bool IsBlindBet = false, IsFold = false;
    int64_t HaveMoney = 0, Gapmoney = 0;  // money left, and won or lost here so far
    int64_t FrontBetMoeny = 0, Paid = 0;  // the bet in front of the seat, and all bets of the hand
    int WinType = 0;                      // rank in the result; 0 for none, or once paid
    int64_t WinMoney = 0;                 // won from the pot
    int64_t ResultHaveMoney = -1, ResultGapMoney = -1;

    bool InHand() const { return !Handcard.empty() && !IsFold; }
    // Ends the hand. Only the money is kept.
    void GameEnd() { *this = {.HaveMoney = HaveMoney, .Gapmoney = Gapmoney}; }
};

// The scores of both pairs: the last digits of their pips. Of three bones the last one counts alone.
struct MixBone {
    int LeftSum = 0, RightSum = 0;
    explicit MixBone(const List<stBONE>& bones);
    bool operator==(const MixBone&) const = default;
};

// Pairs the bones anew until a score changes, with at most five swaps. `phase` remembers which swap comes next.
List<stBONE> Mixed(List<stBONE> bones, int& phase);

// The money that a player has left and has bet, to work out the side pot.
struct Bettor {
    int64_t have, bet;
};
// Returns how much the others have bet beyond all that `own` could put against it.
int64_t SideMoney(const Bettor& own, const std::vector<Bettor>& others);
