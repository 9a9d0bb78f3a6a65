#pragma once
#include "games/table/room/table_state.h"
#include "games/zivized/cards/card.h"
#include "protocol/room/steps.h"

// What the parts of the table know of the hand. Its flow keeps it up to date.
struct CardTable : TableState {
    GAME_STEP_ZIVIZED gStep = GAME_STEP_ZIVIZED::IS_STOP;
    int sunIdx = -1;      // the seat that leads; none before it was drawn for
    bool CheckDuel = false;
    std::array<bool, 5> jackpotAces{};    // by suit: that ace shows its jackpot face
    std::vector<CardList_01> JPCardList;  // what stays in a hand and costs a penalty

    int nRuleCardOption = 0;
    bool bReggingCard = false;  // the own play is on its way onto the table
    bool spReg = false;         // special hands ended this hand before it began: nobody pays a penalty

    bool IsBetween(GAME_STEP_ZIVIZED first, GAME_STEP_ZIVIZED last) const { return gStep >= first && gStep <= last; }
    bool IsPlaying() const { return IsBetween(GAME_STEP_ZIVIZED::IS_FIRST_REG, GAME_STEP_ZIVIZED::IS_REJECT_WAIT); }
};

inline CardTable& Table() {
    static CardTable table;
    return table;
}

// The cards that a seat holds, in the order in which they lie, and what they know of who sits there.
struct Hand_01 {
    static constexpr size_t kMost = 13;

    int pos = 0;
    std::string szID;  // nobody sits there while it is empty
    bool bPlaying = false, _bIs_Turn = false;
    CardRefs lHand;

    // The seat's next card, put at its place, or made ready to be dealt there.
    void add_card(CardFace face, bool bSetPos, int maxCardNum);
    // Takes a card out. With `bGet_Last` any will do: it takes that face. None where it isn't held.
    Card_01* get_card(CardFace face, bool bGet_Last);
    void findMoveBack(const Card_01* pCard);
    void EnableHandCard(bool bEnalbe);
    bool isMyCard(const Sprite* spr) const { return Find(spr); }
    Card_01* Find(const Sprite* spr) const;
    Card_01* Find(CardFace face) const;
    // -1 for one that it doesn't hold.
    int FindIndex(const Card_01* card) const;
};

// What the cards announce.
struct SelectionChanged {};  // what is raised, or where a touch ended: buttons look again at what they allow
struct HandChanged {         // how many cards a seat holds
    int pos;
};
struct SortOrReturnAsked {};  // the right mouse button: what shows of the two buttons is meant
