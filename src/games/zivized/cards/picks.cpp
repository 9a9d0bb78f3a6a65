/*
 * SetJokboList fills jokboList, one list for each kind of play, and must run again whenever the
 * hand changes. GetAutoJokbo then tries the Set methods in an order that depends on the table, and
 * the first one that succeeds leaves its cards in m_vtResultCard. All but SetSingle go through
 * Pick and read the lists; SetSingle reads ownHand() directly. Within a list the order matters,
 * because Pick takes the first entry that will do.
 */
#include <algorithm>

#include "games/zivized/cards/checker.h"
#include "games/zivized/cards/hand_split.h"

// Finds the plays in the player's hand, and picks the one to suggest, depending on the play on the table.

namespace {

using enum PT_ZIVIZED;
constexpr size_t kFive = 5, kEnough = 3;

bool Holds(const CardList& cards, const CardFace& card) {
    return std::find(cards.begin(), cards.end(), card) != cards.end();
}

void Append(CardList& to, const CardList& cards) { to.insert(to.end(), cards.begin(), cards.end()); }

// Joins all groups of `size` neighbours among cards of one rank: the pairs of three cards become 1 2 2 3.
Cards Groups(const CardList& ofOneRank, size_t size) {
    Cards joined;
    // With fewer than `size` cards the loop does not run and the result is empty. Four cards in
    // pairs give 1 2 2 3 3 4.
    for (size_t i = 0; i + size <= ofOneRank.size(); ++i)
        joined.cards.insert(joined.cards.end(), ofOneRank.begin() + i, ofOneRank.begin() + i + size);
    return joined;
}

CardList First(const CardList& cards, size_t count) {
    return {cards.begin(), cards.begin() + std::min(count, cards.size())};
}

}  // namespace

// Whether these cards are already listed as a straight flush.
bool CHECK_ZIVIZED_01::Covered(const CardList& cards) const {
    const auto holds = [&](const Cards& entry) {
        return std::all_of(entry.cards.begin(), entry.cards.end(),
                           [&](const auto& card) { return Holds(cards, card); });
    };
    return std::any_of(jokboList[kStraightFlushes].begin(), jokboList[kStraightFlushes].end(), holds) ||
           std::any_of(jokboList[kRoyals].begin(), jokboList[kRoyals].end(), holds);
}

void CHECK_ZIVIZED_01::SetJokboList(const CardList& hand) {
    const CardList sorted = SortCards(hand);
    for (auto& list : jokboList) list.clear();
    // Straight flushes come first because Covered looks them up for the flushes and straights
    // below. Nothing is passed as placed, so plays may overlap: 4 to 9 of one suit gives 9 8 7 6 5
    // and 8 7 6 5 4.
    for (size_t start = sorted.size(); start-- > 0;)
        if (const auto run = RunFrom(start, sorted, rank, true); run.size() == kFive)
            jokboList[IsRoyal(run) ? kRoyals : kStraightFlushes].push_back({run});
    // Ranks rise, so the lowest pairs and triples stand first and are suggested first.
    for (int r = 2; r <= 15; ++r) {
        CardList same;
        for (const auto& card : hand)
            if (rank(card) == r) same.push_back(card);
        if (same.size() >= 2) jokboList[kPairs].push_back(Groups(same, 2));
        if (same.size() >= 3) jokboList[kTriples].push_back(Groups(same, 3));
    }
    for (const Cards& pair : jokboList[kPairs]) {
        for (const Cards& triple : jokboList[kTriples]) {
            // A pair and a triple of the same rank would share cards.
            if (pair.cards[0].No == triple.cards[0].No) continue;
            CardList house = First(triple.cards, 3);
            Append(house, First(pair.cards, 2));
            jokboList[kFullHouses].push_back({house});
        }
        // Checked only after a pair has met every triple, so the list can grow past kEnough: with
        // two triples it may go from two houses to four.
        if (jokboList[kFullHouses].size() >= kEnough) break;
    }
    for (size_t start = sorted.size(); start-- > 0 && jokboList[kFlushes].size() < kEnough;)
        if (const auto flush = SuitFrom(start, sorted); flush.size() == kFive && !Covered(flush))
            jokboList[kFlushes].push_back({flush});
    for (size_t start = sorted.size(); start-- > 0 && jokboList[kStraights].size() < kEnough;)
        if (const auto run = RunFrom(start, sorted, rank, false); run.size() == kFive && !Covered(run))
            jokboList[kStraights].push_back({run});
    // Called for its effect on jokboList; the returned plays are not needed here. The list kFours
    // gets its entries only through this call, so a hand of four equal cards and nothing else
    // lists none.
    GetMostJokbo(hand);
}

// Also puts the five-card plays at the front of their lists in `jokboList`. Those lists may lose entries at the end.
std::vector<Cards> CHECK_ZIVIZED_01::GetMostJokbo(const CardList& hand) {
    HandSplit split(*this, hand);
    for (int kind = kStraights; kind <= kRoyals; ++kind) {
        auto& found = split.byKind[kind];
        if (found.empty()) continue;
        // Older entries only fill up to kEnough: one play from the split and five older ones leave
        // three. A kind for which the split found nothing keeps its list unchanged.
        for (const Cards& before : jokboList[kind])
            if (found.size() < kEnough) found.push_back(before);
        jokboList[kind] = std::move(found);
    }
    return split.plays;
}

PT_ZIVIZED CHECK_ZIVIZED_01::GetAutoJokbo() {
    using Self = CHECK_ZIVIZED_01;
    using Picker = PT_ZIVIZED (Self::*)();
    std::vector<Picker> order;
    switch (PT_ZIVIZED{_nPattern}) {
        case PT_NULL:
            // On an empty table the strongest kind is tried first. Against a five-card play the
            // order below is reversed, so that the weakest kind that wins is spent.
            order = {&Self::SetSF,       &Self::SetQuadruple, &Self::SetFullhouse, &Self::SetFlush,
                     &Self::SetStraight, &Self::SetTriple,    &Self::SetPair,      &Self::SetSingle};
            break;
        case PT_SINGLE:
            // A single two may also be beaten by four of a kind or a straight flush, as in
            // is_Regist. These are tried before a higher single.
            if (_nNo == 2) order = {&Self::SetQuadruple, &Self::SetSF};
            order.push_back(&Self::SetSingle);
            break;
        case PT_PAIR:
            order = {&Self::SetPair};
            break;
        case PT_TRIPLE:
            order = {&Self::SetTriple};
            break;
        default:
            // For other values `order` stays empty, and the result is PT_NULL with no cards.
            if (_nPattern > 0)
                order = {&Self::SetStraight, &Self::SetFlush, &Self::SetFullhouse, &Self::SetQuadruple, &Self::SetSF};
    }
    m_vtResultCard.clear();
    for (const Picker pick : order)
        if (const PT_ZIVIZED found = (this->*pick)(); found != PT_NULL) return found;
    return PT_NULL;
}

// Picks the first play of a list, or the first that qualifies if the same kind lies on the table.
template <class Qualifies>
PT_ZIVIZED CHECK_ZIVIZED_01::Pick(List list, PT_ZIVIZED pattern, size_t size, Qualifies qualifies) {
    const PT_ZIVIZED table{_nPattern};
    // A weaker kind than the one on the table can never win. A stronger one wins whatever its
    // cards are, so `qualifies` is asked only when the kinds are equal.
    if (table > pattern) return PT_NULL;
    for (const Cards& entry : jokboList[list]) {
        if (table == pattern && !qualifies(entry.cards)) continue;
        m_vtResultCard = First(entry.cards, size);
        return pattern;
    }
    return PT_NULL;
}

PT_ZIVIZED CHECK_ZIVIZED_01::SetStraight() {
    return Pick(kStraights, PT_STRAIGHT, kFive, [&](const CardList& run) { return BeatsTable(GetMostCard(run)); });
}

PT_ZIVIZED CHECK_ZIVIZED_01::SetFlush() {
    return Pick(kFlushes, PT_FLUSH, kFive, [&](const CardList& flush) { return BeatsTable(GetMostCard(flush), true); });
}

PT_ZIVIZED CHECK_ZIVIZED_01::SetFullhouse() {
    // Only the rank of the key card is compared, and it must be strictly higher; suits play no
    // part.
    return Pick(kFullHouses, PT_FULLHOUSE, kFive,
                [&](const CardList& house) { return rank(KeyCard(house, PT_FULLHOUSE)) > _nNoT; });
}

PT_ZIVIZED CHECK_ZIVIZED_01::SetQuadruple() {
    // Asks for the key card instead of the highest one, since the fifth card may outrank the four,
    // as in 3 3 3 3 9.
    return Pick(kFours, PT_QUADRUPLE, kFive,
                [&](const CardList& four) { return BeatsTable(KeyCard(four, PT_QUADRUPLE)); });
}

// Compares straight flushes only by suit, whereas is_Regist compares the rank first.
PT_ZIVIZED CHECK_ZIVIZED_01::SetSF() {
    const auto higherSuit = [&](const CardList& run) { return GetMostCard(run).Type > _nType; };
    // Once this branch is taken its answer is final. The other straight flushes are looked at only
    // if no royal is listed or the table's pattern is above PT_ROYAL_SF.
    if (!jokboList[kRoyals].empty() && _nPattern <= static_cast<int>(PT_ROYAL_SF))
        return Pick(kRoyals, PT_ROYAL_SF, kFive, higherSuit);
    return Pick(kStraightFlushes, PT_NORMAL_SF, kFive, higherSuit);
}

PT_ZIVIZED CHECK_ZIVIZED_01::SetTriple() {
    // All cards of an entry have one rank, so the first speaks for the whole entry.
    return Pick(kTriples, PT_TRIPLE, 3, [&](const CardList& same) { return rank(same.front()) > _nNoT; });
}

PT_ZIVIZED CHECK_ZIVIZED_01::SetPair() {
    return Pick(kPairs, PT_PAIR, 2, [&](const CardList& same) { return BeatsTable(GetMostCard(same)); });
}

PT_ZIVIZED CHECK_ZIVIZED_01::SetSingle() {
    const CardList sorted = SortCards(ownHand());
    if (sorted.empty()) return PT_NULL;
    const auto found =
        LastCardRule() ? sorted.end() - 1
                       : std::find_if(sorted.begin(), sorted.end(), [&](const auto& card) { return BeatsTable(card); });
    // The highest card was chosen without a comparison, so it is tested here. The check for the
    // end must come first, because the iterator is dereferenced after it.
    if (found == sorted.end() || !BeatsTable(*found)) return PT_NULL;
    m_vtResultCard = {*found};
    return PT_SINGLE;
}
