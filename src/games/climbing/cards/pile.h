#pragma once
#include "games/climbing/cards/deck.h"

// The plays of the current trick, which lie on the table.
class Pile : public Deck {
public:
    struct stCard_Stack {
        CardRefs lCard;
    };
    std::vector<stCard_Stack> lStack;  // the oldest one first

    void ClearAllCard() override;
    void ClearStack();
    Running StackCard(CardRefs play, float delay, float cardDown, bool bPlay);
    // Lays the last play out in a row and fades the others out.
    void SummaryCard(float moveTime);
};
