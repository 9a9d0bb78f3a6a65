#pragma once
#include "games/climbing/cards/card.h"
#include "ui/anim/over.h"

// In seconds: for each card, for each half of the own hand's turning over, and for its rest after that.
struct SpreadPace {
    float card = 0.2f, turn = 0.2f, rest = 0.3f;
};
// At the end of a duel the loser's hand is spread out card by card, and each card counts for the winner.
Routine SpreadHand(CardRefs hand, int seat, GroupTimers timer, SpreadPace pace = {});
