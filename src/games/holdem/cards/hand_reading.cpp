#include "games/holdem/cards/hand_reading.h"

#include <algorithm>
#include <array>

#include "protocol/room/holdem.h"

int TopCard(const std::vector<int>& cards) {
    const auto top = std::ranges::max_element(cards, {}, HoldemRank);
    return top == cards.end() ? 0 : *top;
}

std::string MarkOfSuit(int value) {
    if (value < 1 || value >= kHiddenCard) return "C";
    return std::string(1, "CDHS"[(value - 1) / 13]);
}

std::string MarkOfRank(int value) {
    constexpr std::array kPictures{"J", "Q", "K", "A"};
    const int rank = HoldemRank(value);
    return rank > 10 ? kPictures[rank - 11] : std::to_string(rank);
}
