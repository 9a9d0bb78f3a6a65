#pragma once
#include "protocol/main/records.h"

// The steps of a round in both mini games.
enum class TAIXIUSTEP {
    IS_STAY,
    IS_STOP,
    IS_READY,
    IS_BET,
    IS_BET_WAIT,
    IS_BET_END,
    IS_DISPLAY_WAIT,
    IS_DISPLAY_END,
    IS_DICE_RESULT,
    IS_DICE_RESULT_WAIT,
    IS_DICE_RESULT_END,
    IS_PERSONAL_RESULT,
    IS_PERSONAL_RESULT_WAIT,
    IS_PERSONAL_RESULT_END,
    IS_CLEAR,
    IS_STOP_WAIT,
    STEP_MAX,
    IS_SNAIL_RESULT = IS_DICE_RESULT,
    IS_SNAIL_RESULT_WAIT,
    IS_SNAIL_RESULT_END
};
using SNAIL_STEP = TAIXIUSTEP;

// The two sides of the dice game, TAI being the low one, and the three snails.
enum class BetPosition { NONE, TAI, XIU, RED, BLUE, YELLOW };

enum class WINTYPE { WL_NONE, WL_WIN, WL_LOSE, WL_TIE, WL_ERROR };
using WINTYPE_SNAIL = WINTYPE;

struct st00_MINIGAME01 {
    Str szGAMECODE;
    Byte nBTNSTATE;  // 1: the game can be played, unless it is under maintenance; 3: its button is hidden
    Byte nISNEW, nISHOT, nISCOMINGSOON, nISMAINTENANCE;
    WIRE(szGAMECODE, nBTNSTATE, nISNEW, nISHOT, nISCOMINGSOON, nISMAINTENANCE)
};

struct R_00_MINIGAMELIST {
    static constexpr PK id = PK::R_00_MINIGAMELIST;
    List<st00_MINIGAME01> lLIST;
    WIRE(lLIST)
};

using S_00_REQ_OPENMINIGAME = GameRequest<PK::S_00_REQ_OPENMINIGAME>;
using S_00_REQ_CLOSEMINIGAME = GameRequest<PK::S_00_REQ_CLOSEMINIGAME>;
using S_00_REQ_MINI_BET_RESULT_HIS = GameRequest<PK::S_00_REQ_MINI_BET_RESULT_HIS>;

struct R_00_MINI_CLOSEGAME {
    static constexpr PK id = PK::R_00_MINI_CLOSEGAME;
    Str szGAMECODE;
    WIRE(szGAMECODE)
};

struct S_00_REQ_MINI_CHAT {
    static constexpr PK id = PK::S_00_REQ_MINI_CHAT;
    Str szGAMECODE, szMESSAGE;
    REQUEST(szGAMECODE, szMESSAGE)
};

struct R_00_MINI_CHAT {
    static constexpr PK id = PK::R_00_MINI_CHAT;
    Str szGAMECODE;  // empty: both games
    Byte nCHATTYPE;
    Str szNICK, szMESSAGE;
    WIRE(szGAMECODE, nCHATTYPE, szNICK, szMESSAGE)
};

struct R_00_MINI_STEP {
    static constexpr PK id = PK::R_00_MINI_STEP;
    Str szGAMECODE;
    Long nSTEP;
    Long nTIME;  // for the snail race: seconds to bet, or milliseconds that the payout stays
    WIRE(szGAMECODE, nSTEP, nTIME)
};

struct st00_BET_RESULT_HIS {
    st00_INT64 stGAME_IDX;
    Str szDATE;
    Byte nWINTYPE;  // BetPosition that won
    st00_INT64 stRESULT_MONEY;
    WIRE(stGAME_IDX, szDATE, nWINTYPE, stRESULT_MONEY)
};

struct R_00_MINI_BET_RESULT_HIS {
    static constexpr PK id = PK::R_00_MINI_BET_RESULT_HIS;
    Str szGAMECODE;
    List<st00_BET_RESULT_HIS> lHIS;
    WIRE(szGAMECODE, lHIS)
};

// A bet button. Chips have an nINDEX from 7 to 14.
struct st00_BUTTONSET {
    Byte nINDEX, nSTATE;
    Str szMSG;
    st00_INT64 stMONEY;
    WIRE(nINDEX, nSTATE, szMSG, stMONEY)
};
