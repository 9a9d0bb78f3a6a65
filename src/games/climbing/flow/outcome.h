#pragma once
#include "games/climbing/cards/card.h"
#include "protocol/room/zivized.h"

// What the end of a hand has alike in all climbing games.

// Another's hand opens.
void ShowFaces(const CardRefs& hand, const List<stCARD>& cards);

// The two that a penalty says was held, by its place in the deck; 0 for any other penalty. `suits` as the game ranks
// them, the lowest first.
int HeldTwo(int penalty, const std::array<PENALTY_TYPE_ZIVIZED, 4>& suits);

void SoundOutcome(bool won);
