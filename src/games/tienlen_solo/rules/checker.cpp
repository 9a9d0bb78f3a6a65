/*
 * Tests plays against the table and finds plays in a hand. is_Regist compares a play with the
 * pattern and key card that Record stored. SetJokboList sorts the hand's combinations into
 * jokboList, one list for each kind. _checkFiveCard refreshes those lists and picks from them,
 * while Get_auto_jokbo adds pairs and triples, guided by the raised cards in lSelect. Both leave
 * their pick in m_vtResultCard.
 */
#include "games/tienlen_solo/rules/checker.h"

#include <algorithm>

namespace {

using enum PT_ZIVIZED;
constexpr size_t kFive = 5;

// Returns the cards of a rank, without the first card of the list.
CardList OfRank(const CardList& cards, int wanted, const RankOrder& rank) {
    CardList same;
    for (size_t i = 1; i < cards.size(); ++i)
        if (rank(cards[i]) == wanted) same.push_back(cards[i]);
    return same;
}

// Returns all groups of five neighbours.
std::vector<Cards> Windows(const CardList& cards) {
    std::vector<Cards> windows;
    // Adding to i, instead of taking five from the unsigned size, keeps a short list from wrapping
    // around. Seven cards give three groups, four give none.
    for (size_t i = 0; i + kFive <= cards.size(); ++i)
        windows.push_back({{cards.begin() + i, cards.begin() + i + kFive}});
    return windows;
}

}  // namespace

bool CHECK_ZIVIZED_02::is_Regist(const CardList& cards) const {
    const PT_ZIVIZED mine = Check_pattern(cards), table{_nPattern};
    if (mine == PT_NULL || table == PT_NULL) return mine != PT_NULL;
    if (mine == table) return BeatsTable(KeyCard(cards, mine));
    // The kinds differ here, so only a stronger kind can win, and only over a play of five cards:
    // a full house beats a straight, but a triple doesn't beat a pair.
    return table >= PT_STRAIGHT && table <= PT_ROYAL_SF && mine > table;
}

void CHECK_ZIVIZED_02::Record(const CardList& cards, int nPattern) {
    // Copied first, because the base method can replace both fields. A No of 0 means that there is
    // no earlier card to keep.
    const CardFace before{_nNo, _nType};
    PlayRules::Record(cards, nPattern);
    const bool setsAnew = nPattern == static_cast<int>(PT_FULLHOUSE) || nPattern == static_cast<int>(PT_QUADRUPLE);
    if (before.No && !setsAnew && BeatsTable(before)) SetKeyCard(before);
}

void CHECK_ZIVIZED_02::clear() {
    PlayRules::clear();
    jokboList = {};
}

void CHECK_ZIVIZED_02::SetJokboList(const CardList& hand) {
    // A shorter hand leaves the lists as they were; clear() still empties them.
    if (hand.size() < kFive) return;
    jokboList = {};
    for (const Cards& five : Windows(hand)) {
        // Searches for a step that isn't exactly one rank up. Ranks 5 6 7 8 9 have none and count
        // as a straight, 5 6 6 7 8 don't.
        const bool rises = std::ranges::adjacent_find(five.cards, [&](const auto& a, const auto& b) {
                               return rank(b) != rank(a) + 1;
                           }) == five.cards.end();
        if (rises) jokboList[kStraights].push_back(five);
    }
    for (int suit = 1; suit <= 4; ++suit) {
        CardList suited;
        std::ranges::copy_if(hand, std::back_inserter(suited), [&](const auto& card) { return card.Type == suit; });
        std::ranges::copy(Windows(suited), std::back_inserter(jokboList[kFlushes]));
        // Sorted here, so that neighbours within the suit are also neighbours in rank; the flushes
        // above keep the order of the hand.
        for (const Cards& five : Windows(SortCards(suited)))
            if (const PT_ZIVIZED pattern = Check_pattern(five.cards); pattern >= PT_NORMAL_SF)
                jokboList[pattern == PT_ROYAL_SF ? kRoyals : kStraightFlushes].push_back(five);
    }
    FindSameNumbers(hand);
}

// Follows runs of equal numbers, so equal cards must lie side by side in the hand. Each push
// copies the run so far: four equal cards add a pair, a triple and a four.
void CHECK_ZIVIZED_02::FindSameNumbers(const CardList& hand) {
    CardList same;
    for (const CardFace& card : hand) {
        if (!same.empty() && same.back().No != card.No) same.clear();
        same.push_back(card);
        if (same.size() == 2) jokboList[kPairs].push_back({same});
        if (same.size() == 3) jokboList[kTriples].push_back({same});
        // Four of a kind is played as five cards, and the first card with another number fills it
        // up.
        const auto fifth = std::ranges::find_if(hand, [&](const auto& other) { return other.No != card.No; });
        if (same.size() != 4 || fifth == hand.end()) continue;
        jokboList[kFours].push_back({same});
        jokboList[kFours].back().cards.push_back(*fifth);
    }
    for (const Cards& triple : jokboList[kTriples])
        for (const Cards& pair : jokboList[kPairs]) {
            // The cards of a triple are in the list of pairs too, and would be used twice here.
            // Two triples and a separate pair give four full houses.
            if (pair.cards.front().No == triple.cards.front().No) continue;
            Cards& house = jokboList[kFullHouses].emplace_back(triple);
            house.cards.insert(house.cards.end(), pair.cards.begin(), pair.cards.end());
        }
}

bool CHECK_ZIVIZED_02::IsTooLow(const Cards& play, PT_ZIVIZED pattern) const {
    if (_nPattern != static_cast<int>(pattern)) return false;
    const CardFace& first = play.cards.front();
    if (pattern == PT_FLUSH) return _nType > first.Type;
    if (pattern == PT_STRAIGHT) return _nNoT > rank(first) || (_nNoT == rank(first) && _nType < first.Type);
    return !is_Regist(play.cards);
}

// Takes the first play of the list that isn't too low. A failed search doesn't touch
// m_vtResultCard, which _checkFiveCard has emptied before.
PT_ZIVIZED CHECK_ZIVIZED_02::Pick(List list, PT_ZIVIZED pattern) {
    const auto& plays = jokboList[list];
    const auto found = std::ranges::find_if(plays, [&](const Cards& play) { return !IsTooLow(play, pattern); });
    if (found == plays.end()) return PT_NULL;
    m_vtResultCard = found->cards;
    return pattern;
}

PT_ZIVIZED CHECK_ZIVIZED_02::_checkFiveCard(const CardList& hand) {
    m_vtResultCard.clear();
    if (hand.size() < kFive) return PT_NULL;
    SetJokboList(hand);
    // Runs from weak to strong and skips kinds below the table's. With a flush on the table, full
    // houses get their turn only if the hand has no flush.
    constexpr std::pair<List, PT_ZIVIZED> kOrder[] = {
        {kStraights, PT_STRAIGHT}, {kFlushes, PT_FLUSH}, {kFullHouses, PT_FULLHOUSE}, {kFours, PT_QUADRUPLE}};
    // If the pick fails, no later kind is tried.
    for (const auto& [list, pattern] : kOrder)
        if (!jokboList[list].empty() && _nPattern <= static_cast<int>(pattern)) return Pick(list, pattern);
    return PT_NULL;
}

PT_ZIVIZED CHECK_ZIVIZED_02::PickSame(const CardList& cards, PT_ZIVIZED pattern) {
    const size_t size = pattern == PT_TRIPLE ? 3 : 2;
    // Starts at the table's own rank, because a pair can still win there by its suit; a triple
    // needs a higher rank.
    for (int r = std::max(_nNoT, 3); r <= 15; ++r) {
        const CardList raised = OfRank(lSelect, r, rank), held = OfRank(cards, r, rank);
        const bool beats = r > _nNoT || (pattern == PT_PAIR && !raised.empty() && raised.front().Type > _nType);
        if (raised.size() < size || !beats) continue;
        // The raised cards choose the rank, but the play is taken from the cards handed in, so
        // both need enough of them.
        if (held.size() < size) return PT_NULL;
        m_vtResultCard.assign(held.begin(), held.begin() + size);
        return pattern;
    }
    return PT_NULL;
}

PT_ZIVIZED CHECK_ZIVIZED_02::Get_auto_jokbo(const CardList& cards) {
    m_vtResultCard.clear();
    const PT_ZIVIZED table{_nPattern};
    if (table == PT_PAIR || table == PT_TRIPLE) return PickSame(cards, table);
    if (table != PT_NULL) return PT_NULL;
    if (const PT_ZIVIZED five = _checkFiveCard(cards); five != PT_NULL) return five;
    // Triples come first, because three raised cards of a rank would also pass as a pair.
    for (const PT_ZIVIZED same : {PT_TRIPLE, PT_PAIR})
        if (PickSame(cards, same) != PT_NULL) return same;
    return PT_NULL;
}
