#pragma once
#include <string>
#include <vector>

// What the client itself reads from cards. They are values from 1 to 52, as `HoldemCardValue` has them; which hand
// somebody holds, the server tells.

// The highest of them, aces above all; of equal ones the first. 0 where there is none.
int TopCard(const std::vector<int>& cards);
// Two hole cards that promise something: a pair, one suit, neighbours, or a king with an ace or a jack.
bool MyChanceCheck(int first, int second);
// The material that stands for a suit or a rank: "C" for spades, "D" for clubs, "H" for diamonds, "S" for hearts; and
// "2" to "A".
std::string MarkOfSuit(int value);
std::string MarkOfRank(int value);
