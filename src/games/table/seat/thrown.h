#pragma once
#include "games/table/seat/emoticon_seat.h"

// EffEmoAllHide makes the things in a seat's `objEffEmoPull` invisible; EffEmoAllDelete removes them.
void EffEmoAllHide(EmoticonSeat& seat);
void EffEmoAllDelete(EmoticonSeat& seat);
