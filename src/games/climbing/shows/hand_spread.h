#pragma once
#include "games/climbing/cards/card.h"
#include "ui/anim/over.h"

// Seconds for each card, for each half of turning over the player's own hand, and for the pause after that.
struct SpreadPace {
    float card = 0.2f, turn = 0.2f, rest = 0.3f;
};
// After a hand of a duel, spreads out the cards that a player still holds, one by one, and adds each card's points to
// the count.
Routine SpreadHand(CardRefs hand, int seat, GroupTimers timer, SpreadPace pace = {});
