#pragma once
#include <array>
#include <functional>
#include <vector>

#include "games/zivized/cards/card_face.h"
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
class CHECK_ZIVIZED_01 {
public:
    // What it has to know of the table around it.
    std::function<CardList()> ownHand = [] { return CardList{}; };
    std::function<bool()> isDuel = [] { return false; };
    std::function<bool()> someoneHoldsOneCard = [] { return false; };
    RankOrder rank;

    // The play on the table: its pattern and the number, rank and suit of its key card; all 0 while there is none.
    int _nPattern = 0, _nNo = 0, _nNoT = 0, _nType = 0;
    CardList _lReg;
    std::vector<stPATTERN_01> _lPattern;  // each play since the table was cleared
    CardList lSelect;                     // what the player has raised, in that order
    CardList m_vtResultCard;              // what the last pick found

    // Straights, flushes, full houses, fours with a fifth card, straight flushes, royal ones, triples, pairs.
    enum List { kStraights, kFlushes, kFullHouses, kFours, kStraightFlushes, kRoyals, kTriples, kPairs, kLists };
    std::array<std::vector<Cards>, kLists> jokboList;

    PT_ZIVIZED Check_pattern(CardList cards) const;
    bool is_Regist(const CardList& cards) const;
    bool NumCheck(const CardList& cards, PT_ZIVIZED pattern) const;
    int GetPattern() const { return _nPattern; }
    const std::vector<stPATTERN_01>& GetPatternList() const { return _lPattern; }

    // Takes over a play that the server registered.
    void Record(const CardList& cards, int nPattern);
    void clear();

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
