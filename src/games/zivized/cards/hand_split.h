#pragma once
#include <optional>

#include "games/climbing/rules/play_rules.h"

// Both return up to five cards of a sorted hand, from `start` downwards: RunFrom a straight, SuitFrom cards of one
// suit. After the first card, those in `placed` are passed over.
CardList RunFrom(size_t start, const CardList& sorted, const RankOrder& rank, bool oneSuit,
                 const CardList& placed = {});
CardList SuitFrom(size_t start, const CardList& sorted, const CardList& placed = {});

// Takes one play after the other out of a hand, the strongest kinds first. Only the cards of triples, and the fifth
// card beside four of a kind, may also be in another play.
class HandSplit {
public:
    HandSplit(const PlayRules& rules, const CardList& hand);

    std::vector<Cards> plays;
    std::array<std::vector<Cards>, PlayRules::kLists> byKind;  // the plays of five cards

private:
    void TakeStraightFlushes();
    void TakeFours();
    void TakeFullHouses();
    void TakeFlushes();
    void TakeStraights();
    void AddTriples();
    void FillUpFours();

    void Take(const CardList& play, PlayRules::List kind);
    std::vector<CardList> FreeOfOneRank(size_t count) const;
    std::optional<CardFace> FirstBeside(const CardList& taken) const;

    const PlayRules& rules_;
    const CardList hand_, sorted_;
    CardList placed_;
};
