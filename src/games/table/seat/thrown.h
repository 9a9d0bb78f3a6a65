#pragma once
#include "games/table/seat/emoticon_seat.h"

// EffEmoAllHide makes everything invisible that was thrown from a seat and is still on its way; EffEmoAllDelete removes
// it.
void EffEmoAllHide(EmoticonSeat& seat);
void EffEmoAllDelete(EmoticonSeat& seat);
