#pragma once
#include <string>
#include <vector>

// Things that the client works out from cards by itself. The server says which hand a player holds. Cards are the
// values that `HoldemCardValue` returns.

// Returns the highest card, with aces high, and the first one among equals. 0 if there are no cards.
int TopCard(const std::vector<int>& cards);
// Whether two hole cards are promising: a pair, one suit, neighbours, or a king with an ace or a jack.
bool MyChanceCheck(int first, int second);
// Return the signs that stand for a card's suit and rank in the names of spark sprites: "C" for spades, "D" for
// clubs, "H" for diamonds, "S" for hearts; and "2" to "A".
std::string MarkOfSuit(int value);
std::string MarkOfRank(int value);
