#pragma once
#include "games/zivized/cards/card.h"
#include "protocol/room/steps.h"

// What the parts of the table know of it. Whoever runs the table keeps it up to date.
struct CardTable {
    GAME_STEP_ZIVIZED gStep = GAME_STEP_ZIVIZED::IS_STOP;
    bool _bAuto = false;  // the computer plays for the player
    int sunIdx = -1;      // the seat that leads; none before it was drawn for
    int nMaxPeople = 4;
    bool CheckDuel = false;
    std::array<bool, 5> jackpotAces{};    // by suit: that ace shows its jackpot face
    std::vector<CardList_01> JPCardList;  // what stays in a hand and costs a penalty

    float fSysTime = 0;  // seconds since the table began
    int nMySerial = -1;  // the server's number of the own seat
    int64_t stAnte = 0;
    int nRuleCardOption = 0;
    bool bPlayMode = false;     // the player sits at the table
    bool bReggingCard = false;  // the own play is on its way onto the table
    bool spReg = false;         // special hands ended this hand before it began: nobody pays a penalty

    bool IsBetween(GAME_STEP_ZIVIZED first, GAME_STEP_ZIVIZED last) const { return gStep >= first && gStep <= last; }
    bool IsPlaying() const { return IsBetween(GAME_STEP_ZIVIZED::IS_FIRST_REG, GAME_STEP_ZIVIZED::IS_REJECT_WAIT); }
};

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
