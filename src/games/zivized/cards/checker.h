#pragma once
#include <array>
#include <functional>
#include <vector>

#include "games/climbing/cards/play_rules.h"
#include "protocol/room/zivized.h"

struct stPATTERN_01 {
    CardList lCard;
    int nPattern = 0;
};

// One combination that a hand holds.
struct Cards {
    CardList cards;
};

// Judges which selections may be thrown on the play that lies on the table, and finds plays in the own hand. The
// server has the last word; this only gates the throw button, the hint and the quick picks.
class CHECK_ZIVIZED_01 : public PlayRules {
public:
    // What it has to know of the table around it.
    std::function<CardList()> ownHand = [] { return CardList{}; };
    std::function<bool()> isDuel = [] { return false; };
    std::function<bool()> someoneHoldsOneCard = [] { return false; };

    CardList _lReg;
    std::vector<stPATTERN_01> _lPattern;  // each play since the table was cleared

    // Straights, flushes, full houses, fours with a fifth card, straight flushes, royal ones, triples, pairs.
    enum List { kStraights, kFlushes, kFullHouses, kFours, kStraightFlushes, kRoyals, kTriples, kPairs, kLists };
    std::array<std::vector<Cards>, kLists> jokboList;

    PT_ZIVIZED Check_pattern(CardList cards) const;
    bool is_Regist(const CardList& cards) const override;
    bool NumCheck(const CardList& cards, PT_ZIVIZED pattern) const;
    int GetPattern() const { return _nPattern; }
    const std::vector<stPATTERN_01>& GetPatternList() const { return _lPattern; }

    void Record(const CardList& cards, int nPattern) override;
    void clear() override;

    void SetJokboList(const CardList& hand);
    std::vector<Cards> GetMostJokbo(const CardList& hand);
    // Fills m_vtResultCard with a play for this table; PT_NULL, and no cards, when there is none.
    PT_ZIVIZED GetAutoJokbo();
    CardList SortCards(CardList cards) const;
    CardFace GetMostCard(const CardList& cards) const;

private:
    CardFace KeyCard(const CardList& cards, PT_ZIVIZED pattern) const;
    bool BeatsTable(const CardFace& card) const;
    bool LastCardRule() const { return someoneHoldsOneCard() && !isDuel(); }
    CardList Run(const CardList& sorted, size_t start, bool oneSuit, const CardList* placed) const;
    CardList SameSuit(const CardList& sorted, size_t start, const CardList* placed) const;
    bool IsRoyal(const CardList& run) const;
    bool Covered(const CardList& cards) const;
    template <class Qualifies>
    PT_ZIVIZED Pick(List list, PT_ZIVIZED pattern, size_t size, Qualifies qualifies);
    PT_ZIVIZED SetStraight();
    PT_ZIVIZED SetFlush();
    PT_ZIVIZED SetFullhouse();
    PT_ZIVIZED SetQuadruple();
    PT_ZIVIZED SetSF();
    PT_ZIVIZED SetTriple();
    PT_ZIVIZED SetPair();
    PT_ZIVIZED SetSingle();
};
