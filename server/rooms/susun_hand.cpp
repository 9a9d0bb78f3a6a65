#include "server/rooms/susun_hand.h"

#include <algorithm>
#include <numeric>

#include "protocol/room/susun.h"

namespace {

using Cards = SusunHand::Cards;
using Judge = TraceJokbo_05;

// Returns the rank of three or five cards. A single card, which will join a pair in the front line, has none.
int RankOf(std::span<const int> cards) {
    return cards.size() < 3 ? 0 : static_cast<int>(Judge::RankOf(Judge().GetJokboScore(cards)));
}

// Returns the first five cards, or all of them if there are fewer.
std::span<const int> FirstLine(std::span<const int> cards) { return cards.first(std::min<size_t>(cards.size(), 5)); }

// Returns the cards in each order whose first line has the highest rank possible.
std::vector<Cards> BestOrders(std::span<const int> cards) {
    std::vector<bool> taken(cards.size());
    std::fill_n(taken.begin(), FirstLine(cards).size(), true);
    std::vector<Cards> orders;
    Cards order(cards.size());
    int best = 0;
    do {
        auto next = order.begin();
        for (const bool first : {true, false})
            for (size_t i = 0; i < cards.size(); ++i)
                if (taken[i] == first) *next++ = cards[i];
        const int rank = RankOf(FirstLine(order));
        if (rank < best) continue;
        if (rank > best) orders.clear();
        orders.push_back(order);
        best = rank;
    } while (std::prev_permutation(taken.begin(), taken.end()));
    return orders;
}

// Moves five cards of the highest rank to the front. Among hands of this rank, it takes the one that leaves the highest
// rank for the next line, and then the strongest.
void BestFirst(std::span<int> cards) {
    Cards best;
    int bestNext = -1;
    for (const Cards& order : BestOrders(cards)) {
        const int next = RankOf(FirstLine(BestOrders(std::span(order).subspan(5)).front()));
        if (next < bestNext || (next == bestNext && !IsWeaker(FirstLine(best), FirstLine(order)))) continue;
        best = order;
        bestNext = next;
    }
    std::ranges::copy(best, cards.begin());
}

// Fills the back line with a hand of the highest rank, and then the middle line. What is left comes last.
void FillLines(std::span<int> cards) {
    BestFirst(cards);
    BestFirst(cards.subspan(5));
}

// Moves a pair to the front line: the highest one without which the other cards, arranged by `FillLines`, are still
// good enough. Never breaks up a special hand.
void MovePairToFront(Cards& cards) {
    if (Judge().GetSPJokboScore(cards)) return;
    const int back = CheckOrder(cards).ranks[kBackLine];
    // From four of a kind on, the back line counts several times.
    const int needed = back < Judge::kPoker ? std::min<int>(back, Judge::kStraight) : back;
    for (int score = 14; score >= 2; --score) {
        Cards other = cards;
        const auto differs = [=](int card) { return Judge::GetCardScore(card) != score; };
        if (std::ranges::stable_partition(other, differs).size() < 2) continue;
        FillLines(std::span(other).first(11));
        const LineOrder after = CheckOrder(other);
        if (!after.IsInOrder() || after.ranks[kMiddleLine] < Judge::kOnePair || after.ranks[kBackLine] < needed)
            continue;
        cards = other;
        return;
    }
}

// Strengthens the front line with high cards that the other two lines don't need for their ranks.
void StrengthenFront(Cards& cards) {
    const auto tryFront = [&](int slot, int front) {
        if (Judge::GetCardScore(cards[slot]) <= Judge::GetCardScore(cards[front])) return false;
        const LineOrder before = CheckOrder(cards);
        Cards other = cards;
        std::swap(other[slot], other[front]);
        const LineOrder after = CheckOrder(other);
        if (before.hits[slot] || !after.IsInOrder() || after.ranks[kBackLine] != before.ranks[kBackLine] ||
            after.ranks[kMiddleLine] != before.ranks[kMiddleLine] || after.ranks[kFrontLine] < before.ranks[kFrontLine])
            return false;
        cards = other;
        return true;
    };
    for (int slot = 0; slot < 10; ++slot)
        for (int front = 10; front < kSlots; ++front)
            if (tryFront(slot, front)) slot = front = 0;
}

}  // namespace

int SusunHand::GradeOfLine(std::span<const int> cards, int line) {
    constexpr GRADE_POINT_05 kGrades[] = {
        GRADE_POINT_05::TOP,       GRADE_POINT_05::ONEPAIR, GRADE_POINT_05::TWOPAIR,   GRADE_POINT_05::TRIPLE,
        GRADE_POINT_05::STRAIGHT,  GRADE_POINT_05::FLUSH,   GRADE_POINT_05::FULLHOUSE, GRADE_POINT_05::POKER,
        GRADE_POINT_05::NORMAL_SF, GRADE_POINT_05::ROYAL_SF};
    const int rank = RankOf(cards);
    const auto holds = [&](int score) { return std::ranges::count(cards, score, Judge::GetCardScore) > 0; };
    const bool toAce = rank == Judge::kStraight && holds(13) && holds(14);
    const int grade = static_cast<int>(toAce ? GRADE_POINT_05::STRAIGHT_MT : kGrades[rank]);
    return grade + (TimesOfLine(cards, line) > 1 ? 100 : 0);
}

int SusunHand::TimesOfLine(std::span<const int> cards, int line) {
    const int rank = RankOf(cards);
    if (line == kFrontLine) return rank == Judge::kTriple ? 3 : 1;
    const int middle = line == kMiddleLine;
    if (rank == Judge::kFullHouse) return 1 + middle;
    return rank >= Judge::kStraightFlush ? 4 + middle : rank == Judge::kPoker ? 3 + middle : 1;
}

int SusunHand::LineWon(int seat, int other, int line) const {
    if (seat == other || SpecialOf(seat) || SpecialOf(other)) return 0;
    const bool fouled = IsFouled(seat), otherFouled = IsFouled(other);
    const auto own = Line(seat, line), others = Line(other, line);
    if (fouled && otherFouled) return 0;
    if (otherFouled) return TimesOfLine(own, line);
    if (fouled || IsWeaker(own, others)) return -TimesOfLine(others, line);
    return IsWeaker(others, own) ? TimesOfLine(own, line) : 0;
}

bool SusunHand::Scoops(int seat, int other) const {
    for (int line = 0; line < kLines; ++line)
        if (LineWon(seat, other, line) <= 0) return false;
    return true;
}

int SusunHand::SpecialOf(int seat) const {
    const int code = Judge().GetSPJokboScore(hands[seat]);
    return code == 1 || (code >= 3 && code <= 5) ? code : 0;
}

int SusunHand::SpecialTimes(int code) { return code == 1 ? 13 : 3; }

std::vector<Cards> DealSusun(int seats, std::mt19937& random) { return DealSusunWith(seats, -1, {}, random); }

std::vector<Cards> DealSusunWith(int seats, int seat, Cards cards, std::mt19937& random) {
    Cards deck(52);
    std::iota(deck.begin(), deck.end(), 1);
    std::erase_if(deck, [&](int card) { return std::ranges::count(cards, card) > 0; });
    std::ranges::shuffle(deck, random);
    std::vector<Cards> dealt(seats);
    for (int i = 0; i < seats; ++i) {
        if (i == seat) {
            dealt[i] = cards;
            continue;
        }
        dealt[i].assign(deck.end() - kSlots, deck.end());
        deck.resize(deck.size() - kSlots);
    }
    return dealt;
}

Cards Arrange(const Cards& cards) {
    Cards all = cards;
    FillLines(all);
    MovePairToFront(all);
    StrengthenFront(all);
    return all;
}
