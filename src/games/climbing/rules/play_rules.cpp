/*
 * Classifies cards as a pattern and compares them with the play that lies on the table.
 * Check_pattern sorts first, because its tests for equal ranks and runs look only at the ends or
 * at neighbours. Record makes the key card of an accepted play the card to beat, and CompareJokbo
 * measures later cards against it until clear resets it. The shared rank member decides the order
 * throughout, so its twoDown setting affects sorting, runs and comparisons alike.
 */
#include "games/climbing/rules/play_rules.h"

#include <algorithm>
#include <tuple>

namespace {

using enum PT_ZIVIZED;

// Separates the cards with the number of the first one from the others.
std::pair<CardList, CardList> SplitByFirst(const CardList& cards) {
    CardList same, others;
    for (const CardFace& card : cards) (card.No == cards.front().No ? same : others).push_back(card);
    return {same, others};
}

// Recognises five cards of two numbers: three and two, or four and one.
PT_ZIVIZED SameNumbers(const CardList& cards) {
    const auto [a, b] = SplitByFirst(cards);
    // An empty second group means that all cards have one number, which is no pattern here. 7 7 7
    // 9 9 splits into three and two, a full house; 7 9 9 9 9 splits into one and four.
    if (b.empty() || !std::all_of(b.begin(), b.end(), [&](const auto& card) { return card.No == b.front().No; }))
        return PT_NULL;
    return a.size() == 1 || b.size() == 1 ? PT_QUADRUPLE : PT_FULLHOUSE;
}

bool OneSuit(const CardList& cards) {
    return std::all_of(cards.begin(), cards.end(), [&](const auto& card) { return card.Type == cards.front().Type; });
}

// Whether all suits are from the lower half, or all from the higher half.
bool OneHalf(const CardList& cards) {
    return std::all_of(cards.begin(), cards.end(),
                       [&](const auto& card) { return (card.Type > 2) == (cards.front().Type > 2); });
}

}  // namespace

CardList PlayRules::SortCards(CardList cards) const {
    std::sort(cards.begin(), cards.end(), [&](const auto& a, const auto& b) { return rank.Less(a, b); });
    return cards;
}

CardFace PlayRules::GetMostCard(const CardList& cards) const {
    if (cards.empty()) return {};
    return *std::max_element(cards.begin(), cards.end(), [&](const auto& a, const auto& b) { return rank.Less(a, b); });
}

PT_ZIVIZED PlayRules::Check_pattern(CardList cards) const {
    if (cards.empty()) return PT_NULL;
    cards = SortCards(std::move(cards));
    const bool equal = rank(cards.front()) == rank(cards.back());
    // The two ranks as 15 unless twoDown is set, so J Q K A 2 is a run of 11 to 15, while 2 3 4 5
    // 6 is one only with twoDown.
    const bool run = std::adjacent_find(cards.begin(), cards.end(), [&](const auto& a, const auto& b) {
                         return rank(b) != rank(a) + 1;
                     }) == cards.end();
    switch (cards.size()) {
        case 1:
            return PT_SINGLE;
        case 2:
            return equal ? PT_PAIR : PT_NULL;
        case 3:
            return equal ? PT_TRIPLE : PT_NULL;
        case 5:
            if (run && OneSuit(cards)) return IsRoyal(cards) ? PT_ROYAL_SF : PT_NORMAL_SF;
            if (OneSuit(cards)) return PT_FLUSH;
            return run ? PT_STRAIGHT : SameNumbers(cards);
        case 13:
            return !run ? PT_NULL : OneHalf(cards) ? PT_STRAIGHT13 : PT_STRAIGHT13_FLUSH;
        default:
            return PT_NULL;
    }
}

bool PlayRules::IsRoyal(const CardList& run) const {
    // A run of five stays within 10 to 14 only as 10 J Q K A. The suit isn't tested here, so the
    // caller has to do that first.
    return std::all_of(run.begin(), run.end(), [&](const auto& card) { return rank(card) >= 10 && rank(card) <= 14; });
}

CardFace PlayRules::KeyCard(const CardList& cards, PT_ZIVIZED pattern) const {
    if (cards.empty()) return {};
    if (pattern != PT_FULLHOUSE && pattern != PT_QUADRUPLE) return GetMostCard(cards);
    const auto [same, others] = SplitByFirst(cards);
    // The bigger group decides: for 9 9 9 4 4 this is the nine of the highest suit.
    return GetMostCard(same.size() > others.size() ? same : others);
}

void PlayRules::SetKeyCard(const CardFace& card) {
    _nNo = card.No;
    _nNoT = rank(card);
    _nType = card.Type;
}

bool PlayRules::CompareJokbo(int nNoT, int nType, bool isFlush) const {
    // Equal cards don't beat each other. Among flushes, suit 3 with rank 9 beats suit 2 with rank
    // 14; otherwise rank 14 wins.
    return isFlush ? std::tie(nType, nNoT) > std::tie(_nType, _nNoT) : std::tie(nNoT, nType) > std::tie(_nNoT, _nType);
}

void PlayRules::Record(const CardList& cards, int nPattern) {
    if (cards.empty()) return;
    SetKeyCard(KeyCard(cards, PT_ZIVIZED{nPattern}));
    _nPattern = nPattern;
    _lReg = cards;
    _lPattern.push_back({cards, nPattern});
}

void PlayRules::clear() {
    // Against zeros, any card of the deck compares as higher.
    _nPattern = _nNo = _nNoT = _nType = 0;
    _lReg.clear();
    _lPattern.clear();
}
