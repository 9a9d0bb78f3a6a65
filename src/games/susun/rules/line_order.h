#pragma once
#include "games/susun/rules/trace_jokbo.h"

enum LINE_05 { kBackLine, kMiddleLine, kFrontLine, kLines };

// Slots 0 to 4 are the back line, 5 to 9 the middle line and 10 to 12 the front line.
constexpr int kSlots = 13;

// The result of checking an arrangement of 13 cards: no line may be weaker than a later one.
struct LineOrder {
    std::array<bool, kLines> right{true, true, true};
    std::array<int, kLines> ranks{};  // TraceJokbo_05::Rank, 0 for none
    std::array<bool, kSlots> hits{};  // whether each card is highlighted, like the two cards of a pair
    int weak = -1;                    // the first line that a later one beats; -1 for none
    bool dragon = false;              // one card of each number, which is right in any order

    bool IsInOrder() const { return right[kBackLine] && right[kMiddleLine] && right[kFrontLine]; }
};

// Whether the other hand of five or three cards beats this one. Any hand with a rank beats one without.
bool IsWeaker(std::span<const int> hand, std::span<const int> other);

// Checks an arrangement of 13 cards. Jackpot aces count as plain aces.
LineOrder CheckOrder(std::span<const int> cards);

// Sorts a dragon from its ace to its king. Any other arrangement keeps its order.
std::vector<int> InDragonOrder(std::vector<int> cards);
