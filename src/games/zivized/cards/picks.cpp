#include <algorithm>

#include "games/zivized/cards/checker.h"

// Finds the plays that the own hand holds, and the one to offer for the table.

namespace {

using enum PT_ZIVIZED;
constexpr size_t kFive = 5, kEnough = 3;

bool Holds(const CardList& cards, const CardFace& card) {
    return std::find(cards.begin(), cards.end(), card) != cards.end();
}

bool Overlaps(const CardList& cards, const CardList& others) {
    return std::any_of(cards.begin(), cards.end(), [&](const auto& card) { return Holds(others, card); });
}

void Append(CardList& to, const CardList& cards) { to.insert(to.end(), cards.begin(), cards.end()); }

// The neighbours' groups of a rank in one list: for three cards of a rank the pairs 1 2 2 3.
Cards Groups(const CardList& ofOneRank, size_t size) {
    Cards joined;
    for (size_t i = 0; i + size <= ofOneRank.size(); ++i)
        joined.cards.insert(joined.cards.end(), ofOneRank.begin() + i, ofOneRank.begin() + i + size);
    return joined;
}

CardList First(const CardList& cards, size_t count) {
    return {cards.begin(), cards.begin() + std::min(count, cards.size())};
}

}  // namespace

// A run down from a start card of a sorted hand, as long as five; cards that are placed are passed over.
CardList CHECK_ZIVIZED_01::Run(const CardList& sorted, size_t start, bool oneSuit, const CardList* placed) const {
    CardList run{sorted[start]};
    for (size_t i = start; i-- > 0 && run.size() < kFive;) {
        const CardFace& card = sorted[i];
        if (rank(card, true) != rank(run.back(), true) - 1 || (oneSuit && card.Type != run.back().Type)) continue;
        if (!placed || !Holds(*placed, card)) run.push_back(card);
    }
    return run;
}

CardList CHECK_ZIVIZED_01::SameSuit(const CardList& sorted, size_t start, const CardList* placed) const {
    CardList flush{sorted[start]};
    for (size_t i = start; i-- > 0 && flush.size() < kFive;)
        if (sorted[i].Type == flush.front().Type && (!placed || !Holds(*placed, sorted[i]))) flush.push_back(sorted[i]);
    return flush;
}

// Whether these cards already stand as a straight flush.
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
    for (size_t start = sorted.size(); start-- > 0;)
        if (const auto run = Run(sorted, start, true, nullptr); run.size() == kFive)
            jokboList[IsRoyal(run) ? kRoyals : kStraightFlushes].push_back({run});
    for (int r = 2; r <= 15; ++r) {
        CardList same;
        for (const auto& card : hand)
            if (rank(card) == r) same.push_back(card);
        if (same.size() >= 2) jokboList[kPairs].push_back(Groups(same, 2));
        if (same.size() >= 3) jokboList[kTriples].push_back(Groups(same, 3));
    }
    for (const Cards& pair : jokboList[kPairs]) {
        for (const Cards& triple : jokboList[kTriples]) {
            if (pair.cards[0].No == triple.cards[0].No) continue;
            CardList house = First(triple.cards, 3);
            Append(house, First(pair.cards, 2));
            jokboList[kFullHouses].push_back({house});
        }
        if (jokboList[kFullHouses].size() >= kEnough) break;
    }
    for (size_t start = sorted.size(); start-- > 0 && jokboList[kFlushes].size() < kEnough;)
        if (const auto flush = SameSuit(sorted, start, nullptr); flush.size() == kFive && !Covered(flush))
            jokboList[kFlushes].push_back({flush});
    for (size_t start = sorted.size(); start-- > 0 && jokboList[kStraights].size() < kEnough;)
        if (const auto run = Run(sorted, start, false, nullptr); run.size() == kFive && !Covered(run))
            jokboList[kStraights].push_back({run});
    GetMostJokbo(hand);
}

// Splits the hand into plays that share no card, strongest kinds first, and puts them in front of the lists.
std::vector<Cards> CHECK_ZIVIZED_01::GetMostJokbo(const CardList& hand) {
    const CardList sorted = SortCards(hand);
    std::vector<Cards> result;
    std::array<std::vector<Cards>, kLists> fresh;
    CardList placed;
    const auto place = [&](const CardList& cards, int list) {
        if (cards.size() != kFive || Overlaps(cards, placed)) return;
        result.push_back({cards});
        fresh[list].push_back({cards});
        Append(placed, cards);
    };

    for (size_t start = sorted.size(); start-- > 0;) {
        const auto run = Run(sorted, start, true, &placed);
        place(run, IsRoyal(run) ? kRoyals : kStraightFlushes);
    }
    std::vector<CardList> pairs, triples;
    for (int r = 2; r <= 15; ++r) {
        CardList free;
        for (const auto& card : hand)
            if (rank(card) == r && !Holds(placed, card)) free.push_back(card);
        if (free.size() >= 2) pairs.push_back(First(free, 2));
        if (free.size() >= 3) triples.push_back(First(free, 3));
        if (free.size() == 4) result.push_back({free}), Append(placed, free);
    }
    for (const CardList& pair : pairs)
        for (const CardList& triple : triples) {
            if (pair[0].No == triple[0].No) continue;
            CardList house = triple;
            Append(house, pair);
            place(house, kFullHouses);
        }
    for (size_t start = sorted.size(); start-- > 0;) place(SameSuit(sorted, start, &placed), kFlushes);
    for (size_t start = sorted.size(); start-- > 0;) place(Run(sorted, start, false, &placed), kStraights);
    for (const CardList& triple : triples)
        if (!Overlaps(triple, placed)) result.push_back({triple});

    CardList earlier;
    for (Cards& entry : result) {
        if (entry.cards.size() == 4) {
            auto fifth = std::find_if(sorted.begin(), sorted.end(), [&](const auto& c) { return !Holds(placed, c); });
            if (fifth == sorted.end())
                fifth = std::find_if(sorted.begin(), sorted.end(),
                                     [&](const auto& c) { return !Holds(earlier, c) && !Holds(entry.cards, c); });
            if (fifth != sorted.end()) {
                entry.cards.push_back(*fifth);
                placed.push_back(*fifth);
                fresh[kFours].push_back(entry);
            }
        }
        Append(earlier, entry.cards);
    }
    for (int list = kStraights; list <= kRoyals; ++list) {
        if (fresh[list].empty()) continue;
        for (const Cards& old : jokboList[list])
            if (fresh[list].size() < kEnough) fresh[list].push_back(old);
        jokboList[list] = std::move(fresh[list]);
    }
    return result;
}

PT_ZIVIZED CHECK_ZIVIZED_01::GetAutoJokbo() {
    using Self = CHECK_ZIVIZED_01;
    using Picker = PT_ZIVIZED (Self::*)();
    std::vector<Picker> order;
    switch (PT_ZIVIZED{_nPattern}) {
        case PT_NULL:
            order = {&Self::SetSF,       &Self::SetQuadruple, &Self::SetFullhouse, &Self::SetFlush,
                     &Self::SetStraight, &Self::SetTriple,    &Self::SetPair,      &Self::SetSingle};
            break;
        case PT_SINGLE:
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
            if (_nPattern > 0)
                order = {&Self::SetStraight, &Self::SetFlush, &Self::SetFullhouse, &Self::SetQuadruple, &Self::SetSF};
    }
    m_vtResultCard.clear();
    for (const Picker pick : order)
        if (const PT_ZIVIZED found = (this->*pick)(); found != PT_NULL) return found;
    return PT_NULL;
}

// The first entry of a list that may lie on the table: any on a lower kind, a qualifying one on its own kind.
template <class Qualifies>
PT_ZIVIZED CHECK_ZIVIZED_01::Pick(List list, PT_ZIVIZED pattern, size_t size, Qualifies qualifies) {
    const PT_ZIVIZED table{_nPattern};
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
    return Pick(kFlushes, PT_FLUSH, kFive, [&](const CardList& flush) { return GetMostCard(flush).Type >= _nType; });
}

PT_ZIVIZED CHECK_ZIVIZED_01::SetFullhouse() {
    return Pick(kFullHouses, PT_FULLHOUSE, kFive,
                [&](const CardList& house) { return rank(KeyCard(house, PT_FULLHOUSE)) > _nNoT; });
}

PT_ZIVIZED CHECK_ZIVIZED_01::SetQuadruple() {
    return Pick(kFours, PT_QUADRUPLE, kFive,
                [&](const CardList& four) { return BeatsTable(KeyCard(four, PT_QUADRUPLE)); });
}

// Straight flushes of one kind are told apart by their suit alone.
PT_ZIVIZED CHECK_ZIVIZED_01::SetSF() {
    const auto higherSuit = [&](const CardList& run) { return GetMostCard(run).Type > _nType; };
    if (!jokboList[kRoyals].empty() && _nPattern <= static_cast<int>(PT_ROYAL_SF))
        return Pick(kRoyals, PT_ROYAL_SF, kFive, higherSuit);
    return Pick(kStraightFlushes, PT_NORMAL_SF, kFive, higherSuit);
}

PT_ZIVIZED CHECK_ZIVIZED_01::SetTriple() {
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
    if (found == sorted.end() || !BeatsTable(*found)) return PT_NULL;
    m_vtResultCard = {*found};
    return PT_SINGLE;
}
