/*
 * Declares the messages of the dice game: the state of a round, bets and their results, and the
 * history, rank and bet lists. Types with an id are messages; the st00 records have none and
 * travel inside them. Each WIRE or REQUEST list names the fields in the order of their
 * declaration, and a change to a shared record reaches every message that holds it.
 */
#pragma once
#include "protocol/main/mini.h"

struct st00_DS_USERBETINFO {
    st00_INT64 stTOTAL;
    st00_INT64 stBOOKING;  // placed, not yet in play
    WIRE(stTOTAL, stBOOKING)
};

struct st00_DS_TOTALBETINFO {
    st00_INT64 stTOTAL;
    st00_DS_USERBETINFO stUSERBET;
    Long nBETCOUNT;
    WIRE(stTOTAL, stUSERBET, nBETCOUNT)
};

struct R_00_DS_GAMEINFO {
    static constexpr PK id = PK::R_00_DS_GAMEINFO;
    Str szNICK;
    // nSTEP is a TAIXIUSTEP by number, such as 3 for IS_BET.
    Long nSTEP, nSEC;
    List<st00_BUTTONSET> lBTNS;
    // Both sides use the same record, so only the field tells them apart.
    st00_DS_TOTALBETINFO stHI, stLOW;
    st00_INT64 stGAME_IDX, stHAVEMONEY;
    WIRE(szNICK, nSTEP, nSEC, lBTNS, stHI, stLOW, stGAME_IDX, stHAVEMONEY)
};

struct R_00_DS_GAMESTART {
    static constexpr PK id = PK::R_00_DS_GAMESTART;
    st00_INT64 stGAME_IDX;
    Long nSEC;
    WIRE(stGAME_IDX, nSEC)
};

struct R_00_DS_SEC {
    static constexpr PK id = PK::R_00_DS_SEC;
    Long nSEC;
    WIRE(nSEC)
};

struct R_00_DS_RESULT_DICE {
    static constexpr PK id = PK::R_00_DS_RESULT_DICE;
    st00_INT64 stGAME_IDX;
    Byte nDICE1, nDICE2, nDICE3, nSCORE;
    Byte nWINTYPE;  // BetPosition that won
    Long nTIME;
    WIRE(stGAME_IDX, nDICE1, nDICE2, nDICE3, nSCORE, nWINTYPE, nTIME)
};

struct R_00_DS_RESULT_MONEY {
    static constexpr PK id = PK::R_00_DS_RESULT_MONEY;
    Str szNICK;
    // The number is the place in the enum: 1 is WL_WIN, 2 WL_LOSE. Don't mix it up with nWINTYPE
    // of the dice result, where 1 is TAI.
    Long nWINLOSE;  // WINTYPE
    Str szTIME;
    st00_INT64 stRESULTMONEY, stHAVEMONEY;
    WIRE(szNICK, nWINLOSE, szTIME, stRESULTMONEY, stHAVEMONEY)
};

// The same record serves the player's request, the replies and the list of others' bets, and
// server50.h uses it under the name st50_DS_BET.
struct st00_DS_BET {
    Long nORDER;
    Byte nBETPOS;
    Str szNICK, szBETTIME;
    st00_INT64 stBETMONEY;
    st00_INT64 stBOOKING_BET;  // money that is not yet in play
    WIRE(nORDER, nBETPOS, szNICK, szBETTIME, stBETMONEY, stBOOKING_BET)
};

struct S_00_REQ_DS_BET {
    static constexpr PK id = PK::S_00_REQ_DS_BET;
    st00_DS_BET stBET;
    REQUEST(stBET)
};

// A new bet and a changed one have the same fields, so the receiver can tell them apart only by
// the id.
template <PK Id>
struct DiceBetMessage {
    static constexpr PK id = Id;
    Str szNICK;
    st00_DS_BET stBET;
    WIRE(szNICK, stBET)
};
using R_00_DS_BET = DiceBetMessage<PK::R_00_DS_BET>;
using R_00_DS_BETCHANGE = DiceBetMessage<PK::R_00_DS_BETCHANGE>;

struct R_00_DS_OTHERBET {
    static constexpr PK id = PK::R_00_DS_OTHERBET;
    List<st00_DS_BET> lBET;
    WIRE(lBET)
};

using S_00_REQ_DS_HISTORY = BareRequest<PK::S_00_REQ_DS_HISTORY>;
using S_00_REQ_DS_RANK = BareRequest<PK::S_00_REQ_DS_RANK>;
using S_00_REQ_DS_BETLIST = BareRequest<PK::S_00_REQ_DS_BETLIST>;

// Repeats the fields of R_00_DS_RESULT_DICE except nTIME.
struct st00_DS_HISTORY {
    st00_INT64 stGAME_IDX;
    Byte nDICE1, nDICE2, nDICE3, nSCORE, nWINTYPE;
    WIRE(stGAME_IDX, nDICE1, nDICE2, nDICE3, nSCORE, nWINTYPE)
};

struct R_00_DS_HISTORY {
    static constexpr PK id = PK::R_00_DS_HISTORY;
    Str szNICK;
    Long nHICNT, nLOWCNT;
    List<st00_DS_HISTORY> lHISTORYS;
    WIRE(szNICK, nHICNT, nLOWCNT, lHISTORYS)
};

struct st00_DS_RANK {
    Long nRANK;
    Str szNICK, szPHOTO;
    st00_INT64 stBETMONEY;
    WIRE(nRANK, szNICK, szPHOTO, stBETMONEY)
};

struct R_00_DS_RANK {
    static constexpr PK id = PK::R_00_DS_RANK;
    Str szNICK;
    List<st00_DS_RANK> lRANKS;
    WIRE(szNICK, lRANKS)
};

struct st00_DS_BETLIST {
    Long nORDER;
    Byte nBETPOS;
    // The time comes before the nick here, the reverse of st00_DS_BET. Both are Str, so swapping
    // them would still compile.
    Str szTIME, szNICK;
    st00_INT64 stBETMONEY;
    Byte nIN_BETTING;
    WIRE(nORDER, nBETPOS, szTIME, szNICK, stBETMONEY, nIN_BETTING)
};

struct R_00_DS_BETLIST {
    static constexpr PK id = PK::R_00_DS_BETLIST;
    Str szNICK;
    Byte nCUR, nTOTAL;
    List<st00_DS_BETLIST> lLIST;
    WIRE(szNICK, nCUR, nTOTAL, lLIST)
};
