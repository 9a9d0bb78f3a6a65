#pragma once
#include <array>

#include "games/climbing/rules/card_face.h"
#include "protocol/room/zivized.h"

struct stPATTERN {
    CardList lCard;
    int nPattern = 0;
};

// Cards of a hand that belong together, usually one combination.
struct Cards {
    CardList cards;
};

// Knows the kinds of plays, which play lies on the table, and which cards the player has picked for the next one. Each
// game says what beats what, but the server has the last word.
class PlayRules {
public:
    virtual ~PlayRules() = default;

    RankOrder rank;
    // The pattern of the play on the table, and the number, rank and suit of the card to beat; all 0 while there is
    // none.
    int _nPattern = 0, _nNo = 0, _nNoT = 0, _nType = 0;
    CardList _lReg;
    std::vector<stPATTERN> _lPattern;  // all plays since the table was cleared
    CardList lSelect;                  // the raised cards, except those that were sent and still await an answer
    CardList m_vtResultCard;           // the play that was suggested last, if any

    // The kinds of combinations. kFours are four cards of a kind with a fifth card.
    enum List { kStraights, kFlushes, kFullHouses, kFours, kStraightFlushes, kRoyals, kTriples, kPairs, kLists };
    std::array<std::vector<Cards>, kLists> jokboList;

    PT_ZIVIZED Check_pattern(CardList cards) const;
    CardList SortCards(CardList cards) const;
    CardFace GetMostCard(const CardList& cards) const;
    bool IsRoyal(const CardList& run) const;
    int GetPattern() const { return _nPattern; }
    const std::vector<stPATTERN>& GetPatternList() const { return _lPattern; }

    // Whether a card of that rank and suit is higher than the card to beat. With flushes the suit counts first.
    bool CompareJokbo(int nNoT, int nType, bool isFlush) const;

    virtual bool is_Regist(const CardList& cards) const = 0;
    // Records a play that the server has accepted.
    virtual void Record(const CardList& cards, int nPattern);
    virtual void clear();
    // Finds the combinations in a hand.
    virtual void SetJokboList(const CardList& hand) = 0;

protected:
    // Returns the card by which a play is compared with others of its kind.
    CardFace KeyCard(const CardList& cards, PT_ZIVIZED pattern) const;
    void SetKeyCard(const CardFace& card);
    bool BeatsTable(const CardFace& card, bool isFlush = false) const {
        return CompareJokbo(rank(card), card.Type, isFlush);
    }
};
