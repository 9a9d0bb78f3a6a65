/*
 * Judges cards by rank and suit, and names the signs for sparks.
 */
#include "games/holdem/cards/hand_reading.h"

#include <algorithm>
#include <array>

#include "protocol/room/holdem.h"

int TopCard(const std::vector<int>& cards) {
    const auto top = std::ranges::max_element(cards, {}, HoldemRank);
    return top == cards.end() ? 0 : *top;
}

bool MyChanceCheck(int first, int second) {
    constexpr int kAce = 0, kJack = 10, kKing = 12;
    if (MarkOfSuit(first) == MarkOfSuit(second)) return true;
    // The braces make minmax return copies; with two plain arguments it would return references to
    // temporaries. Ranks run from ace 0 to king 12, so 11 and 26 give 10 and 12: jack and king,
    // which passes.
    const auto [low, high] = std::minmax({(first - 1) % 13, (second - 1) % 13});
    return high - low <= 1 || (high == kKing && (low == kAce || low == kJack));
}

std::string MarkOfSuit(int value) {
    if (value < 1 || value >= kHiddenCard) return "C";
    // Card 14 gives index 1, "D".
    return std::string(1, "CDHS"[(value - 1) / 13]);
}

std::string MarkOfRank(int value) {
    constexpr std::array kPictures{"J", "Q", "K", "A"};
    const int rank = HoldemRank(value);
    return rank > 10 ? kPictures[rank - 11] : std::to_string(rank);
}
