/*
 * Defines the messages of a betting game on a race of three snails: red, blue and yellow.
 * R_00_SR_GAMEINFO describes the round as a whole, and smaller messages then report the start of
 * betting, the seconds, the bets, the race and the money won or lost. A bet has the same record,
 * st00_SR_BET, wherever it appears. Amounts and round numbers are st00_INT64, and stGAME_IDX ties
 * the start of betting, the race and the history to a round.
 */
#pragma once
#include "protocol/main/dice.h"

struct st00_SR_TOTALBETINFO {
    Byte nSNAIL;
    st00_INT64 stTOTAL, stUSERBET;
    // For example, 455 means 45.5 per cent.
    Long nPER;  // tenths of a per cent
    WIRE(nSNAIL, stTOTAL, stUSERBET, nPER)
};

struct R_00_SR_GAMEINFO {
    static constexpr PK id = PK::R_00_SR_GAMEINFO;
    Str szID, szNICK;
    Long nSTEP, nRAST_SEC, nRACERANGESEC;
    List<st00_BUTTONSET> lBTNS;
    List<st00_SR_TOTALBETINFO> lBETINFO;
    // Each of these splits at 100,000,000: a stake of 250,000,000 travels as nHI 2 and nLO
    // 50,000,000.
    st00_INT64 stGAME_IDX, stHAVEMONEY, stMIN_BET, stMAX_BET;
    // For example, 2850 means 2.85 times.
    Long nWIN_MULT;  // thousandths
    Long nBETEND_SEC;
    WIRE(szID, szNICK, nSTEP, nRAST_SEC, nRACERANGESEC, lBTNS, lBETINFO, stGAME_IDX, stHAVEMONEY, stMIN_BET, stMAX_BET,
         nWIN_MULT, nBETEND_SEC)
};

struct R_00_SR_BETSTART {
    static constexpr PK id = PK::R_00_SR_BETSTART;
    st00_INT64 stGAME_IDX;
    Long nRAST_SEC;
    WIRE(stGAME_IDX, nRAST_SEC)
};

struct R_00_SR_SEC {
    static constexpr PK id = PK::R_00_SR_SEC;
    Long nRAST_SEC, nRACE_PAST_SEC;
    WIRE(nRAST_SEC, nRACE_PAST_SEC)
};

// One stretch of a snail's run. It doesn't say whose it is; that follows from the list in
// R_00_SR_RACE_INFO that holds it.
struct st00_SR_RACE {
    Byte nORDER;
    Long nSTARTTIME, nMOVETIME, nTRAVELRANGE;
    Byte nEVENT;
    WIRE(nORDER, nSTARTTIME, nMOVETIME, nTRAVELRANGE, nEVENT)
};

struct R_00_SR_RACE_INFO {
    static constexpr PK id = PK::R_00_SR_RACE_INFO;
    st00_INT64 stGAME_IDX;
    List<st00_SR_RACE> lSNAIL_RED, lSNAIL_BLUE, lSNAIL_YELLOW;
    Byte nWINNER;
    // Comes along with the complete runs, so a receiver can take up a race that is already under
    // way.
    Long nRACE_PAST_SEC;
    WIRE(stGAME_IDX, lSNAIL_RED, lSNAIL_BLUE, lSNAIL_YELLOW, nWINNER, nRACE_PAST_SEC)
};

// The outcome for one snail; R_00_SR_RESULT_MONEY lists these beside the total. nSNAIL is a Long
// here but a Byte in st00_SR_TOTALBETINFO.
struct st00_SR_RESULT {
    Long nSNAIL;
    // A negative amount splits into two parts that are both negative or zero: -250,000,000 gives
    // -2 and -50,000,000, which add up again.
    st00_INT64 stRESULTMONEY;
    Long nWINLOSE;
    WIRE(nSNAIL, stRESULTMONEY, nWINLOSE)
};

struct R_00_SR_RESULT_MONEY {
    static constexpr PK id = PK::R_00_SR_RESULT_MONEY;
    Str szID, szNICK;
    Long nWINLOSE;  // WINTYPE_SNAIL
    Str szTIME;
    st00_INT64 stRESULTMONEY, stHAVEMONEY;
    List<st00_SR_RESULT> lBETSNAIL;
    WIRE(szID, szNICK, nWINLOSE, szTIME, stRESULTMONEY, stHAVEMONEY, lBETSNAIL)
};

// Shared by the bet request, its answer, the bets of others and the bet list, so a change to the
// fields alters all four messages.
struct st00_SR_BET {
    Long nORDER;
    Byte nBETPOS;
    Str szNICK, szBETTIME;
    st00_INT64 stBETMONEY;
    WIRE(nORDER, nBETPOS, szNICK, szBETTIME, stBETMONEY)
};

struct S_00_REQ_SR_BET {
    static constexpr PK id = PK::S_00_REQ_SR_BET;
    Str szGAMECODE, szID, szNICK;
    st00_SR_BET stBET;
    REQUEST(szGAMECODE, szID, szNICK, stBET)
};

struct R_00_SR_BET {
    static constexpr PK id = PK::R_00_SR_BET;
    Str szGAMECODE, szID, szNICK;
    st00_SR_BET stBET;
    WIRE(szGAMECODE, szID, szNICK, stBET)
};

struct R_00_SR_OTHERBET {
    static constexpr PK id = PK::R_00_SR_OTHERBET;
    List<st00_SR_BET> lBET;
    WIRE(lBET)
};

template <PK Id>
struct SnailRequest {
    static constexpr PK id = Id;
    Str szGAMECODE, szID, szNICK;
    REQUEST(szGAMECODE, szID, szNICK)
};
using S_00_REQ_SR_HISTORY = SnailRequest<PK::S_00_REQ_SR_HISTORY>;
using S_00_REQ_SR_RANK = SnailRequest<PK::S_00_REQ_SR_RANK>;
using S_00_REQ_SR_BETLIST = SnailRequest<PK::S_00_REQ_SR_BETLIST>;

struct st00_SR_HISTORY {
    st00_INT64 stGAME_IDX;
    Byte nWINNER, nSECOND, nTHIRD;
    WIRE(stGAME_IDX, nWINNER, nSECOND, nTHIRD)
};

struct R_00_SR_HISTORY {
    static constexpr PK id = PK::R_00_SR_HISTORY;
    Str szID, szNICK;
    // Single bytes, so they can't count tenths as nPER does: 100 per cent would be 1000.
    Byte nRED_PER, nBLUE_PER, nYELLOW_PER;
    List<st00_SR_HISTORY> lHISTORYS;
    WIRE(szID, szNICK, nRED_PER, nBLUE_PER, nYELLOW_PER, lHISTORYS)
};

using st00_SR_RANK = st00_DS_RANK;

struct R_00_SR_RANK {
    static constexpr PK id = PK::R_00_SR_RANK;
    Str szID, szNICK;
    List<st00_SR_RANK> lRANKS;
    WIRE(szID, szNICK, lRANKS)
};

struct R_00_SR_BETLIST {
    static constexpr PK id = PK::R_00_SR_BETLIST;
    Str szID, szNICK;
    Byte nCUR, nTOTAL;
    List<st00_SR_BET> lLIST;
    WIRE(szID, szNICK, nCUR, nTOTAL, lLIST)
};
