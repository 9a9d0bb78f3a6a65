#pragma once
#include <optional>

#include "games/climbing/rules/play_rules.h"

// From a card of a sorted hand downwards, until there are five; what is placed is passed over.
CardList RunFrom(size_t start, const CardList& sorted, const RankOrder& rank, bool oneSuit,
                 const CardList& placed = {});
CardList SuitFrom(size_t start, const CardList& sorted, const CardList& placed = {});

// Takes one play after the other out of a hand, the strongest kinds first. Only triples may lie in others, too.
class HandSplit {
public:
    HandSplit(const PlayRules& rules, const CardList& hand);

    std::vector<Cards> plays;
    std::array<std::vector<Cards>, PlayRules::kLists> byKind;  // those of five cards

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
