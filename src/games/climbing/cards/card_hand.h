#pragma once
#include "games/climbing/cards/card.h"

// The cards that a seat holds, in the order in which they lie, and a few facts about the seat's player.
struct CardHand {
    static constexpr size_t kMost = 13;

    int pos = 0;
    std::string szID;  // empty while the seat is free
    bool bPlaying = false, _bIs_Turn = false;
    CardRefs lHand;

    // Adds the seat's next card. With `bSetPos` it lies in its place at once, otherwise it is ready to be dealt there.
    void add_card(CardFace face, bool bSetPos, int maxCardNum);
    // Takes a card out of the hand. With `bGet_Last` it takes the last one and gives it that face, because the faces of
    // other players' cards are unknown. Returns null if there is no such card.
    Card* get_card(CardFace face, bool bGet_Last);
    void findMoveBack(const Card* pCard);
    void EnableHandCard(bool bEnalbe);
    void SetCardColor(Color color) const;
    bool isMyCard(const Sprite* spr) const { return Find(spr); }
    Card* Find(const Sprite* spr) const;
    Card* Find(CardFace face) const;
    // Returns -1 for a card that the hand doesn't hold.
    int FindIndex(const Card* card) const;
};

// Events for Announce.
struct SelectionChanged {};  // the selection or the turn may have changed
struct HandChanged {         // a seat's hand got or lost a card; not announced when the whole hand is cleared
    int pos;
};
struct PlaysFound {};         // the player's hand was searched for plays
struct SortOrReturnAsked {};  // a right click, which sorts the hand or lowers the cards
