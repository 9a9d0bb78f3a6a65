#pragma once
#include "games/susun/rules/trace_jokbo.h"

enum LINE_05 { kBackLine, kMiddleLine, kFrontLine, kLines };

// The slots of a line: 0 to 4 the back, 5 to 9 the middle, 10 to 12 the front.
constexpr int kSlots = 13;

// How an arrangement of 13 cards stands: no line may be weaker than one before it.
struct LineOrder {
    std::array<bool, kLines> right{true, true, true};
    std::array<int, kLines> ranks{};  // TraceJokbo_05::Rank, 0 for none
    std::array<bool, kSlots> hits{};  // the cards that make the lines what they are
    int weak = -1;                    // the first line that a later one beats; -1 for none
    bool dragon = false;              // a card of each number: any order is right

    bool IsInOrder() const { return right[kBackLine] && right[kMiddleLine] && right[kFrontLine]; }
};

// Whether the other hand of five or three cards beats this one. Any hand with a rank beats one without.
bool IsWeaker(std::span<const int> hand, std::span<const int> other);

// The aces of the jackpot count as aces.
LineOrder CheckOrder(std::span<const int> cards);

// A dragon from its ace to its king. Anything else stays as it lies.
std::vector<int> InDragonOrder(std::vector<int> cards);
