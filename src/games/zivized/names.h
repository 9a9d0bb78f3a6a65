#pragma once
#include "games/climbing/ante.h"
#include "games/climbing/events.h"
#include "games/climbing/messages.h"
#include "games/climbing/seats/card_count.h"
#include "games/climbing/seats/choice_sun.h"
#include "games/climbing/seats/mission.h"
#include "games/climbing/seats/player.h"
#include "games/climbing/seats/result_num.h"
#include "games/climbing/shows/play_show.h"
#include "games/climbing/shows/result_penalty.h"
#include "games/climbing/shows/special_hand.h"
#include "games/climbing/sounds.h"

// This table's own names for what it shares with the other climbing game.
using ANTE_01 = AnteTable;
using Card_01 = Card;
using Hand_01 = CardHand;
using CardList_01 = HeldCards;
using CONST_NUM_01 = CONST_NUM;
using CARD_STATE_01 = CARD_STATE;
using PENALTY_COLOR_01 = PENALTY_COLOR;
using SORT_STATE_01 = SORT_STATE;
using PSTEP_01 = PSTEP;
using SOUNDIDX_01 = CardSound;
using PositionManager_01 = ClimbingPositions;
using PlayShow_01 = PlayShow;
using ChoiceSun_01 = ChoiceSun;
using Heart_01 = Heart;
using ViewCnt_01 = ViewCnt;
using ResultPenalty_01 = ResultPenalty;
using SPJokbo_01 = SPJokbo;
using CardWinEff_01 = CardWinEff;

// Whether the table has four seats, and not the two of a duel.
inline bool IsFourSeatTable() { return SpeaksWith41(); }
