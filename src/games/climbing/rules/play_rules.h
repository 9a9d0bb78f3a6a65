#pragma once
#include <array>

#include "games/climbing/rules/card_face.h"
#include "protocol/room/zivized.h"

struct stPATTERN {
    CardList lCard;
    int nPattern = 0;
};

// One combination that a hand holds.
struct Cards {
    CardList cards;
};

// What plays are, which one lies on the table, and what the player has raised for the next one. Each game says what
// beats what; the server has the last word, and this only gates the throw button, the hint and the quick picks.
class PlayRules {
public:
    virtual ~PlayRules() = default;

    RankOrder rank;
    // The play on the table: its pattern and the number, rank and suit of its key card; all 0 while there is none.
    int _nPattern = 0, _nNo = 0, _nNoT = 0, _nType = 0;
    CardList _lReg;
    std::vector<stPATTERN> _lPattern;  // each play since the table was cleared
    CardList lSelect;                  // what the player has raised, in that order
    CardList m_vtResultCard;           // what the last pick found

    // Straights, flushes, full houses, fours with a fifth card, straight flushes, royal ones, triples, pairs.
    enum List { kStraights, kFlushes, kFullHouses, kFours, kStraightFlushes, kRoyals, kTriples, kPairs, kLists };
    std::array<std::vector<Cards>, kLists> jokboList;

    PT_ZIVIZED Check_pattern(CardList cards) const;
    CardList SortCards(CardList cards) const;
    CardFace GetMostCard(const CardList& cards) const;
    bool IsRoyal(const CardList& run) const;
    int GetPattern() const { return _nPattern; }
    const std::vector<stPATTERN>& GetPatternList() const { return _lPattern; }

    // Whether a key card of that rank and suit beats the one on the table. Of flushes the higher suit wins.
    bool CompareJokbo(int nNoT, int nType, bool isFlush) const;

    virtual bool is_Regist(const CardList& cards) const = 0;
    // Takes over a play that the server registered.
    virtual void Record(const CardList& cards, int nPattern);
    virtual void clear();
    // Finds what the own hand holds.
    virtual void SetJokboList(const CardList& hand) = 0;

protected:
    // The card by which a play is compared with others of its kind.
    CardFace KeyCard(const CardList& cards, PT_ZIVIZED pattern) const;
    void SetKeyCard(const CardFace& card);
    bool BeatsTable(const CardFace& card, bool isFlush = false) const {
        return CompareJokbo(rank(card), card.Type, isFlush);
    }
};
