#pragma once
#include <random>

#include "games/susun/rules/line_order.h"

// The rules of one hand of Susun, without messages or timing.
class SusunHand {
public:
    using Cards = std::vector<int>;

    explicit SusunHand(std::vector<Cards> dealt) : hands(std::move(dealt)), set(hands.size()) {}

    std::vector<Cards> hands;  // each player's cards, in their current order
    std::vector<bool> set;     // whether each player's arrangement is confirmed

    int Seats() const { return static_cast<int>(hands.size()); }
    bool IsFouled(int seat) const { return !SpecialOf(seat) && !CheckOrder(hands[seat]).IsInOrder(); }
    // The antes that `seat` wins from `other` in a line; below 0 if it loses. Special hands take no part in this.
    int LineWon(int seat, int other, int line) const;
    bool Scoops(int seat, int other) const;
    // Returns the special hand that the arrangement counts as: 1 is a dragon, 3 three flushes, 4 three straights, 5 six
    // pairs, and 0 none.
    int SpecialOf(int seat) const;
    // Returns how many antes a special hand brings from each opponent.
    static int SpecialTimes(int code);
    // Returns the grade of a line as the client knows it, 100 higher if the line counts more than once.
    static int GradeOfLine(std::span<const int> cards, int line);
    // Returns how many times a line counts.
    static int TimesOfLine(std::span<const int> cards, int line);
    std::span<const int> Line(int seat, int line) const {
        return std::span(hands[seat]).subspan(line * 5, line == kFrontLine ? 3 : 5);
    }
};

std::vector<SusunHand::Cards> DealSusun(int seats, std::mt19937& random);
// Deals as `DealSusun` does, but gives these 13 cards to `seat`.
std::vector<SusunHand::Cards> DealSusunWith(int seats, int seat, SusunHand::Cards cards, std::mt19937& random);
// Returns the cards arranged without a foul. The back line gets the highest rank possible, and then the middle line,
// but they give a pair that they can spare to the front line.
SusunHand::Cards Arrange(const SusunHand::Cards& cards);
