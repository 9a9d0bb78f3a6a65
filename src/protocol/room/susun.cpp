/*
 * Converts between card numbers and the card records in Susun messages, and turns showdown
 * positions and hand numbers into slots and grades. BoardCard and CardOf handle one card, and
 * BoardCards and CardsOf repeat them over a list in the same order. The way back is not exact for
 * jackpot aces: 55 and 1 give the same record, so the 55 is lost.
 */
#include "protocol/room/susun.h"

st36_BCARD BoardCard(int value) {
    const bool jackpotAce = value >= 55 && value <= 58;
    // The aces lie 13 apart, starting at 1: 55 becomes 1, 56 becomes 14, 57 becomes 27 and 58
    // becomes 40.
    return {.stINFO = CardOf(jackpotAce ? (value - 55) * 13 + 1 : value), .nJOKBO = 1};
}

List<st36_BCARD> BoardCards(std::span<const int> values) {
    List<st36_BCARD> cards;
    for (const int value : values) cards.push_back(BoardCard(value));
    return cards;
}

int CardOf(const st36_BCARD& card) { return CardValue(card.stINFO); }

std::vector<int> CardsOf(const List<st36_BCARD>& cards) {
    std::vector<int> values;
    for (const st36_BCARD& card : cards) values.push_back(CardOf(card));
    return values;
}

List<st36_BCARD> ArrangedCards(const R_36_AUTOJOKBO& message) {
    List<st36_BCARD> cards = message.lLINE1;
    cards.insert(cards.end(), message.lLINE2.begin(), message.lLINE2.end());
    cards.insert(cards.end(), message.lLINE3.begin(), message.lLINE3.end());
    // Caps the list so that an index into it is a valid slot. A shorter list is not filled up, so
    // callers must check its size.
    if (cards.size() > 13) cards.resize(13);
    return cards;
}

int ResultSlot(int part, const st36_RESULTCARD& shown, int card) {
    const bool whole = shown.lCARDS.size() == 13;
    // A whole hand is already in slot order. Otherwise the parts start at 0, 5 and 10: card 3 of
    // part 2 is slot 8, and card 3 of part 3 would be 13, which gives -1.
    const int slot = whole ? card : (part - 1) * 5 + card;
    return slot >= 0 && slot < 13 ? slot : -1;
}

std::optional<GRADE_POINT_05> GradeOf(int nJOKBO) {
    // 107 and 7 both mean FULLHOUSE, and 100 means TOP. 99 is not reduced and falls outside the
    // enum, so it gives none.
    const int grade = nJOKBO > 99 ? nJOKBO - 100 : nJOKBO;
    if (grade < 0 || grade > static_cast<int>(GRADE_POINT_05::SPECIAL_ST_FL13)) return {};
    return static_cast<GRADE_POINT_05>(grade);
}
