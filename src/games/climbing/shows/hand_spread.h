#pragma once
#include "games/climbing/cards/card.h"
#include "ui/anim/over.h"

// At the end of a duel the loser's hand is spread out card by card, and each card counts for the winner. Each takes so
// many seconds.
Routine SpreadHand(CardRefs hand, int seat, GroupTimers timer, float card = 0.2f);
