#pragma once
#include "games/climbing/cards/card.h"
#include "protocol/room/zivized.h"

// Parts of a hand's end that all climbing games share.

// Gives another player's cards the faces that the server has revealed, without turning them over.
void ShowFaces(const CardRefs& hand, const List<stCARD>& cards);

// If the penalty is for a two that was left in the hand, returns that card's number in the deck: 2, 15, 28 or 41.
// Otherwise returns 0. `suits` are in the game's order, the lowest first.
int HeldTwo(int penalty, const std::array<PENALTY_TYPE_ZIVIZED, 4>& suits);

void SoundOutcome(bool won);
