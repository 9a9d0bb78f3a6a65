/*
 * Splits a hand into plays that share as few cards as possible. The constructor does all the work:
 * each step builds candidates from the cards that are not yet in placed_, and Take accepts those
 * of five cards and marks their cards as placed. The order of the steps therefore decides which
 * kind gets a card that several could use.
 */
#include "games/zivized/cards/hand_split.h"

#include <algorithm>

namespace {

constexpr size_t kFive = 5;

bool Holds(const CardList& cards, const CardFace& card) { return std::ranges::find(cards, card) != cards.end(); }

bool Overlaps(const CardList& cards, const CardList& others) {
    return std::ranges::any_of(cards, [&](const auto& card) { return Holds(others, card); });
}

void Append(CardList& to, const CardList& cards) { to.insert(to.end(), cards.begin(), cards.end()); }

}  // namespace

CardList RunFrom(size_t start, const CardList& sorted, const RankOrder& rank, bool oneSuit, const CardList& placed) {
    CardList run{sorted[start]};
    // The test comes before the decrement, so the first card looked at is start - 1 and the
    // unsigned index cannot wrap at 0.
    for (size_t i = start; i-- > 0 && run.size() < kFive;) {
        const CardFace& card = sorted[i];
        // Skips instead of stopping, because the next card may have the same rank and still fit:
        // from 9 8 8 7 6 5 the second 8 is passed over and the run becomes 9 8 7 6 5.
        if (rank(card, true) != rank(run.back(), true) - 1 || (oneSuit && card.Type != run.back().Type)) continue;
        if (!Holds(placed, card)) run.push_back(card);
    }
    return run;
}

CardList SuitFrom(size_t start, const CardList& sorted, const CardList& placed) {
    CardList flush{sorted[start]};
    for (size_t i = start; i-- > 0 && flush.size() < kFive;)
        if (sorted[i].Type == flush.front().Type && !Holds(placed, sorted[i])) flush.push_back(sorted[i]);
    return flush;
}

HandSplit::HandSplit(const PlayRules& rules, const CardList& hand)
    : rules_(rules), hand_(hand), sorted_(rules.SortCards(hand)) {
    TakeStraightFlushes();
    TakeFours();
    TakeFullHouses();
    TakeFlushes();
    TakeStraights();
    AddTriples();
    FillUpFours();
}

void HandSplit::Take(const CardList& play, PlayRules::List kind) {
    // RunFrom and SuitFrom never check their first card against `placed`, so a start card that is
    // already used is caught here.
    if (play.size() != kFive || Overlaps(play, placed_)) return;
    plays.push_back({play});
    byKind[kind].push_back({play});
    Append(placed_, play);
}

void HandSplit::TakeStraightFlushes() {
    for (size_t start = sorted_.size(); start-- > 0;) {
        const CardList run = RunFrom(start, sorted_, rules_.rank, true, placed_);
        // IsRoyal is asked about runs of fewer than five cards too; Take drops those afterwards.
        Take(run, rules_.IsRoyal(run) ? PlayRules::kRoyals : PlayRules::kStraightFlushes);
    }
}

void HandSplit::TakeFours() {
    for (const CardList& four : FreeOfOneRank(4)) {
        // Goes past Take, which accepts only five cards. FillUpFours adds the fifth and enters the
        // play in byKind.
        plays.push_back({four});
        Append(placed_, four);
    }
}

void HandSplit::TakeFullHouses() {
    const auto triples = FreeOfOneRank(3);
    // Both lists are made before any house is taken, so Take has to refuse cards used meanwhile.
    // With 3 3 3 4 4 5 5 5, the pair of 3s joins the 5s first; after that both triples overlap and
    // the 4s stay free.
    for (const CardList& pair : FreeOfOneRank(2))
        for (CardList house : triples) {
            if (house.front().No == pair.front().No) continue;
            Append(house, pair);
            Take(house, PlayRules::kFullHouses);
        }
}

void HandSplit::TakeFlushes() {
    for (size_t start = sorted_.size(); start-- > 0;) Take(SuitFrom(start, sorted_, placed_), PlayRules::kFlushes);
}

void HandSplit::TakeStraights() {
    for (size_t start = sorted_.size(); start-- > 0;)
        Take(RunFrom(start, sorted_, rules_.rank, false, placed_), PlayRules::kStraights);
}

void HandSplit::AddTriples() {
    // The cards are not added to placed_, so that FillUpFours may still use one of them.
    for (const CardList& triple : FreeOfOneRank(3)) plays.push_back({triple});
}

// Adds a fifth card to four of a kind: one that no play except a triple needs, or else one that only later plays need.
void HandSplit::FillUpFours() {
    CardList earlier;
    for (Cards& play : plays) {
        Append(earlier, play.cards);
        if (play.cards.size() != 4) continue;
        auto fifth = FirstBeside(placed_);
        if (!fifth) fifth = FirstBeside(earlier);
        if (!fifth) continue;
        // Entering the card in placed_ and `earlier` keeps the next four of a kind from taking it
        // as well.
        for (CardList* cards : {&play.cards, &placed_, &earlier}) cards->push_back(*fifth);
        byKind[PlayRules::kFours].push_back(play);
    }
}

// Returns `count` free cards of each rank that has so many, from the lowest rank on.
std::vector<CardList> HandSplit::FreeOfOneRank(size_t count) const {
    std::vector<CardList> found;
    for (int rank = 2; rank <= 15; ++rank) {
        CardList free;
        for (const CardFace& card : hand_)
            if (rules_.rank(card) == rank && !Holds(placed_, card) && free.size() < count) free.push_back(card);
        if (free.size() == count) found.push_back(free);
    }
    return found;
}

std::optional<CardFace> HandSplit::FirstBeside(const CardList& taken) const {
    const auto found = std::ranges::find_if(sorted_, [&](const auto& card) { return !Holds(taken, card); });
    return found == sorted_.end() ? std::nullopt : std::optional(*found);
}
