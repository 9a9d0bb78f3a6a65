/*
 * Rates the three lines of an arrangement with one judge and compares them in pairs. Jackpot aces
 * become plain ones first, since the judge works out suit and number from the card's number. A
 * dragon skips the comparison.
 */
#include "games/susun/rules/line_order.h"

#include <algorithm>

bool IsWeaker(std::span<const int> hand, std::span<const int> other) {
    using Judge = TraceJokbo_05;
    Judge judge;
    const uint32_t score = judge.GetJokboScore(hand), others = judge.GetJokboScore(other);
    // The score of a flush leaves out all numbers but the highest.
    if (Judge::RankOf(score) == Judge::kFlush && Judge::RankOf(others) == Judge::kFlush)
        return Judge::SortCardsTopBottm(hand) < Judge::SortCardsTopBottm(other);
    if (score == others) return Judge::isBigAforTopCard(other, hand);
    // Scores without a rank are larger numbers, so comparing them directly works only within a
    // group. A pair of twos scores 0x10200 and still beats ace high, which starts at 0xD00000.
    const bool nothing = score >= Judge::kNoHand, othersNothing = others >= Judge::kNoHand;
    return nothing == othersNothing ? score < others : nothing;
}

LineOrder CheckOrder(std::span<const int> cards) {
    std::vector<int> plain(cards.begin(), cards.end());
    std::ranges::transform(plain, plain.begin(), PlainCard);
    LineOrder order;
    // With the wrong number of cards or one outside the deck, no line is right, but `weak` stays
    // -1.
    if (plain.size() != kSlots || !std::ranges::all_of(plain, InDeck)) return order.right.fill(false), order;

    TraceJokbo_05 judge;
    order.dragon = judge.GetSPJokboScore(plain) == 1;
    const std::span<const int> all(plain);
    const std::array lines{all.subspan(0, 5), all.subspan(5, 5), all.subspan(10, 3)};
    for (int line = 0; line < kLines; ++line) {
        // Ranks and hits must be read here, since valuing the next line replaces them in the
        // judge.
        order.ranks[line] = TraceJokbo_05::RankOf(judge.GetJokboScore(lines[line]));
        for (size_t i = 0; i < lines[line].size(); ++i) order.hits[line * 5 + i] = judge.isHitCard(i);
    }
    if (order.dragon) return order.hits.fill(true), order;
    for (const auto& [line, later] :
         {std::pair{kBackLine, kMiddleLine}, {kBackLine, kFrontLine}, {kMiddleLine, kFrontLine}})
        if (IsWeaker(lines[line], lines[later])) {
            order.right[line] = order.right[later] = false;
            if (order.weak < 0) order.weak = line;
        }
    return order;
}

std::vector<int> InDragonOrder(std::vector<int> cards) {
    if (CheckOrder(cards).dragon) std::ranges::sort(cards, {}, [](int card) { return (PlainCard(card) - 1) % 13; });
    return cards;
}
