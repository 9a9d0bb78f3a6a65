#pragma once
#include <random>

#include "games/susun/rules/line_order.h"

// One hand of Susun by its rules alone: no messages, no time.
class SusunHand {
public:
    using Cards = std::vector<int>;

    explicit SusunHand(std::vector<Cards> dealt) : hands(std::move(dealt)), set(hands.size()) {}

    std::vector<Cards> hands;  // as each player has arranged them
    std::vector<bool> set;     // whose arrangement is confirmed

    int Seats() const { return static_cast<int>(hands.size()); }
    bool IsFouled(int seat) const { return !SpecialOf(seat) && !CheckOrder(hands[seat]).IsInOrder(); }
    // What one wins from the other in a line, in antes; below 0 what he loses. Special hands take no part in it.
    int LineWon(int seat, int other, int line) const;
    bool Scoops(int seat, int other) const;
    // The code of a hand that is paid by itself, or 0, and how many antes it brings from each.
    int SpecialOf(int seat) const;
    static int SpecialTimes(int code);
    // The grade of a line as players are told, with a bonus from 100 on, and how many times it counts.
    static int GradeOfLine(std::span<const int> cards, int line);
    static int TimesOfLine(std::span<const int> cards, int line);
    std::span<const int> Line(int seat, int line) const {
        return std::span(hands[seat]).subspan(line * 5, line == kFrontLine ? 3 : 5);
    }
};

std::vector<SusunHand::Cards> DealSusun(int seats, std::mt19937& random);
// The same, but that seat gets the 13 cards.
std::vector<SusunHand::Cards> DealSusunWith(int seats, int seat, SusunHand::Cards cards, std::mt19937& random);
// The strongest back that the cards allow, of the rest the strongest middle, and in front what neither needs.
SusunHand::Cards Arrange(const SusunHand::Cards& cards);
