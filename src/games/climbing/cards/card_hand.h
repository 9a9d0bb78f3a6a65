#pragma once
#include "games/climbing/cards/card.h"

// The cards that a seat holds, in the order in which they lie, and what they know of who sits there.
struct CardHand {
    static constexpr size_t kMost = 13;

    int pos = 0;
    std::string szID;  // nobody sits there while it is empty
    bool bPlaying = false, _bIs_Turn = false;
    CardRefs lHand;

    // The seat's next card, put at its place, or made ready to be dealt there.
    void add_card(CardFace face, bool bSetPos, int maxCardNum);
    // Takes a card out. With `bGet_Last` any will do: it takes that face. None where it isn't held.
    Card* get_card(CardFace face, bool bGet_Last);
    void findMoveBack(const Card* pCard);
    void EnableHandCard(bool bEnalbe);
    void SetCardColor(Color color) const;
    bool isMyCard(const Sprite* spr) const { return Find(spr); }
    Card* Find(const Sprite* spr) const;
    Card* Find(CardFace face) const;
    // -1 for one that it doesn't hold.
    int FindIndex(const Card* card) const;
};

// What the cards announce.
struct SelectionChanged {};  // what is raised, or where a touch ended: buttons look again at what they allow
struct HandChanged {         // how many cards a seat holds
    int pos;
};
struct PlaysFound {};         // the plays that the own hand holds were looked for anew
struct SortOrReturnAsked {};  // the right mouse button: what shows of the two buttons is meant
