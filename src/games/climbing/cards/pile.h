#pragma once
#include "games/climbing/cards/deck.h"

// The plays of the trick that lie on the table.
class Pile : public Deck {
public:
    struct stCard_Stack {
        CardRefs lCard;
    };
    std::vector<stCard_Stack> lStack;  // the oldest one first

    void ClearAllCard() override;
    void ClearStack();
    Running StackCard(CardRefs play, float delay, float cardDown, bool bPlay);
    // The last play in a row, without the others.
    void SummaryCard(float moveTime);
};
