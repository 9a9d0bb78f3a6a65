#pragma once
#include "games/climbing/seats/player.h"
#include "games/climbing/shows/play_show.h"
#include "games/climbing/sounds.h"

// This table's own names for what it shares with the other climbing game.
using Card_02 = Card;
using CARD_STATE_02 = CARD_STATE;
using SORT_STATE_02 = SORT_STATE;
using PSTEP_02 = PSTEP;
using SOUNDIDX_02 = CardSound;
