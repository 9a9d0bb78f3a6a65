#pragma once
#include "games/table/seat/emoticon_seat.h"

// What was thrown from a seat and is still on its way: it goes on unseen, or is gone.
void EffEmoAllHide(EmoticonSeat& seat);
void EffEmoAllDelete(EmoticonSeat& seat);
