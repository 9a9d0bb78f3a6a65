/*
 * Declares the messages between the main server and the mini-game server: S_50 types are sent to
 * it and R_50 types come back. Where the fields equal those of the client's message, a type
 * derives from the R_00 one and changes just the id. Replies meant for one player are written out
 * in full, since they add szID and, in many cases, nSVR_IDX. The st50 names are aliases, so a
 * change to an st00 record changes both protocols at once.
 */
#pragma once
#include "protocol/main/snails.h"

// The mini-game server, to which no client connects. Many of its messages are like those of the main server.

using R_50_MEC_CONNECTED = EmptyMessage<PK::R_50_MEC_CONNECTED>;
using R_50_MEC_SUCC_AUTHCHANNEL01 = EmptyMessage<PK::R_50_MEC_SUCC_AUTHCHANNEL01>;
using R_50_MEC_REC_PING01 = EmptyMessage<PK::R_50_MEC_REC_PING01>;
using S_50_MEC_REQ_AUTHCHANNEL01 = ServerAuthRequest<PK::S_50_MEC_REQ_AUTHCHANNEL01>;
using S_50_MEC_REQ_PING01 = EmptyRequest<PK::S_50_MEC_REQ_PING01>;
using S_50_MEC_DICONNECTED = EmptyRequest<PK::S_50_MEC_DICONNECTED>;

// The replies for game info, history, rank and bet list repeat szID, szNICK and nSVR_IDX, which
// lets each be matched to the player who asked.
template <PK Id>
struct MiniServerRequest {
    static constexpr PK id = Id;
    Str szGAMECODE, szID, szNICK;
    Long nSVR_IDX;
    WIRE(szGAMECODE, szID, szNICK, nSVR_IDX)
    SENDS()
};
using S_50_MEC_REQ_OPENGAME = MiniServerRequest<PK::S_50_MEC_REQ_OPENGAME>;
using S_50_MEC_REQ_DS_HISTORY = MiniServerRequest<PK::S_50_MEC_REQ_DS_HISTORY>;
using S_50_MEC_REQ_DS_RANK = MiniServerRequest<PK::S_50_MEC_REQ_DS_RANK>;
using S_50_MEC_REQ_DS_BETLIST = MiniServerRequest<PK::S_50_MEC_REQ_DS_BETLIST>;
using S_50_MEC_REQ_SR_HISTORY = MiniServerRequest<PK::S_50_MEC_REQ_SR_HISTORY>;
using S_50_MEC_REQ_SR_RANK = MiniServerRequest<PK::S_50_MEC_REQ_SR_RANK>;
using S_50_MEC_REQ_SR_BETLIST = MiniServerRequest<PK::S_50_MEC_REQ_SR_BETLIST>;

// Holds the fields for both directions, since S_50_MEC_MINI_CHAT derives from it.
struct R_50_MEC_MINI_CHAT {
    static constexpr PK id = PK::R_50_MEC_MINI_CHAT;
    Str szGAMECODE, szID, szNICK;
    Byte nCHATTYPE;
    Str szMESSAGE;
    WIRE(szGAMECODE, szID, szNICK, nCHATTYPE, szMESSAGE)
};

struct S_50_MEC_MINI_CHAT : R_50_MEC_MINI_CHAT {
    // Hides the id of the base. Code that handles the object as an R_50_MEC_MINI_CHAT would see
    // the other id, so pass it by its own type.
    static constexpr PK id = PK::S_50_MEC_MINI_CHAT;
    SENDS()
};

struct R_50_MEC_ERROR_MSG {
    static constexpr PK id = PK::R_50_MEC_ERROR_MSG;
    Str szGAMECODE, szID, szNICK;
    Long nMSGTYPE;
    Byte nCLOSE;
    Str szMSG;
    WIRE(szGAMECODE, szID, szNICK, nMSGTYPE, nCLOSE, szMSG)
};

// Built like S_50_MEC_MINI_CHAT: inherited fields, an id of its own and SENDS().
struct S_50_MEC_ERROR_MSG : R_50_MEC_ERROR_MSG {
    static constexpr PK id = PK::S_50_MEC_ERROR_MSG;
    SENDS()
};

// Inherits the fields and WIRE, so a field added to R_00_MINI_STEP appears in this message too.
struct R_50_MEC_MINI_STEP : R_00_MINI_STEP {
    static constexpr PK id = PK::R_50_MEC_MINI_STEP;
};

using st50_INT64 = st00_INT64;
using st50_BUTTONSET = st00_BUTTONSET;

// Dice.

using st50_DS_USERBETINFO = st00_DS_USERBETINFO;
using st50_DS_TOTALBETINFO = st00_DS_TOTALBETINFO;
using st50_DS_BET = st00_DS_BET;
using st50_DS_BETLIST = st00_DS_BETLIST;
using st50_DS_HISTORY = st00_DS_HISTORY;
using st50_DS_RANK = st00_DS_RANK;

// This and the next two concern the round and not a player, so they need no szID and can reuse the
// client's messages.
struct R_50_MEC_DS_SEC : R_00_DS_SEC {
    static constexpr PK id = PK::R_50_MEC_DS_SEC;
};
struct R_50_MEC_DS_RESULT_DICE : R_00_DS_RESULT_DICE {
    static constexpr PK id = PK::R_50_MEC_DS_RESULT_DICE;
};
struct R_50_MEC_DS_GAMESTART : R_00_DS_GAMESTART {
    static constexpr PK id = PK::R_50_MEC_DS_GAMESTART;
};

// Not derived from R_00_DS_RESULT_MONEY, because szID comes before the shared fields.
struct R_50_MEC_DS_RESULT_MONEY {
    static constexpr PK id = PK::R_50_MEC_DS_RESULT_MONEY;
    Str szID, szNICK;
    Long nWINLOSE;
    Str szTIME;
    st50_INT64 stRESULTMONEY, stHAVEMONEY;
    WIRE(szID, szNICK, nWINLOSE, szTIME, stRESULTMONEY, stHAVEMONEY)
};

// The fields of R_00_DS_GAMEINFO in the same order, with szID in front and nSVR_IDX at the end.
// Keep the two in step when one changes.
struct R_50_MEC_DS_GAMEINFO {
    static constexpr PK id = PK::R_50_MEC_DS_GAMEINFO;
    Str szID, szNICK;
    Long nSTEP, nSEC;
    List<st50_BUTTONSET> lBTNS;
    st50_DS_TOTALBETINFO stHI, stLOW;
    st50_INT64 stGAME_IDX, stHAVEMONEY;
    Long nSVR_IDX;
    WIRE(szID, szNICK, nSTEP, nSEC, lBTNS, stHI, stLOW, stGAME_IDX, stHAVEMONEY, nSVR_IDX)
};

// The part of the game info that is the same for everyone: no player, no buttons and no money.
struct R_50_MEC_DS_STATE {
    static constexpr PK id = PK::R_50_MEC_DS_STATE;
    st50_INT64 stGAME_IDX;
    Long nSTEP, nSEC;
    WIRE(stGAME_IDX, nSTEP, nSEC)
};

// Follows the pattern of the game info: the client's fields between szID and nSVR_IDX. The rank
// and bet list below do the same.
struct R_50_MEC_DS_HISTORY {
    static constexpr PK id = PK::R_50_MEC_DS_HISTORY;
    Str szID, szNICK;
    Long nHICNT, nLOWCNT;
    List<st50_DS_HISTORY> lHISTORYS;
    Long nSVR_IDX;
    WIRE(szID, szNICK, nHICNT, nLOWCNT, lHISTORYS, nSVR_IDX)
};

struct R_50_MEC_DS_RANK {
    static constexpr PK id = PK::R_50_MEC_DS_RANK;
    Str szID, szNICK;
    List<st50_DS_RANK> lRANKS;
    Long nSVR_IDX;
    WIRE(szID, szNICK, lRANKS, nSVR_IDX)
};

struct R_50_MEC_DS_BETLIST {
    static constexpr PK id = PK::R_50_MEC_DS_BETLIST;
    Str szID, szNICK;
    Byte nCUR, nTOTAL;
    List<st50_DS_BETLIST> lLIST;
    Long nSVR_IDX;
    WIRE(szID, szNICK, nCUR, nTOTAL, lLIST, nSVR_IDX)
};

// Used only in S_50_MEC_REQ_DS_BET. A dice bet needs three sequence numbers, while a snail bet has
// the single nBETSEQ.
struct st50_DS_BETSEQ {
    Long nSEQ_HI, nSEQ_LOW, nSEQ_LIST;
    WIRE(nSEQ_HI, nSEQ_LOW, nSEQ_LIST)
};

struct S_50_MEC_REQ_DS_BET {
    static constexpr PK id = PK::S_50_MEC_REQ_DS_BET;
    Str szGAMECODE;
    // Ties the bet to one round; the same number appears in the game info, the start and the
    // result.
    st50_INT64 stGAME_IDX;
    Str szID, szNICK;
    st50_DS_BET stBET;
    st50_DS_BETSEQ stBET_SEQ;
    WIRE(szGAMECODE, stGAME_IDX, szID, szNICK, stBET, stBET_SEQ)
    SENDS()
};

struct R_50_MEC_DS_BET {
    static constexpr PK id = PK::R_50_MEC_DS_BET;
    Str szGAMECODE, szID, szNICK;
    st50_DS_BET stBET;
    WIRE(szGAMECODE, szID, szNICK, stBET)
};

// Lacks the szGAMECODE of R_50_MEC_DS_BET, so the two can't share a template as the client's
// versions do.
struct R_50_MEC_DS_BETCHANGE {
    static constexpr PK id = PK::R_50_MEC_DS_BETCHANGE;
    Str szID, szNICK;
    st50_DS_BET stBET;
    WIRE(szID, szNICK, stBET)
};

// Snail race.

using st50_SR_BET = st00_SR_BET;
using st50_SR_HISTORY = st00_SR_HISTORY;
using st50_SR_RACE = st00_SR_RACE;
using st50_SR_RANK = st00_SR_RANK;
using st50_SR_RESULT = st00_SR_RESULT;
using st50_SR_TOTALBETINFO = st00_SR_TOTALBETINFO;

struct R_50_MEC_SR_SEC : R_00_SR_SEC {
    static constexpr PK id = PK::R_50_MEC_SR_SEC;
};
// Derives from the client's message, whereas the dice result of the same kind is written out
// above.
struct R_50_MEC_SR_RESULT_MONEY : R_00_SR_RESULT_MONEY {
    static constexpr PK id = PK::R_50_MEC_SR_RESULT_MONEY;
};
struct R_50_MEC_SR_BETSTART : R_00_SR_BETSTART {
    static constexpr PK id = PK::R_50_MEC_SR_BETSTART;
};
struct R_50_MEC_SR_BET : R_00_SR_BET {
    static constexpr PK id = PK::R_50_MEC_SR_BET;
};

struct R_50_MEC_SR_RACE_INFO {
    static constexpr PK id = PK::R_50_MEC_SR_RACE_INFO;
    Str szID, szNICK;
    Long nSVR_IDX;
    st50_INT64 stGAME_IDX;
    // One list for each snail, in the order RED, BLUE, YELLOW of BetPosition. The three have the
    // same type, so a swap would go unnoticed by the compiler.
    List<st50_SR_RACE> lSNAIL_RED, lSNAIL_BLUE, lSNAIL_YELLOW;
    Byte nWINNER;
    Long nRACE_PAST_SEC;
    WIRE(szID, szNICK, nSVR_IDX, stGAME_IDX, lSNAIL_RED, lSNAIL_BLUE, lSNAIL_YELLOW, nWINNER, nRACE_PAST_SEC)
};

// The amounts bet come as a list here, where the dice game has two fixed fields for its sides.
struct R_50_MEC_SR_GAMEINFO {
    static constexpr PK id = PK::R_50_MEC_SR_GAMEINFO;
    Str szID, szNICK;
    Long nSTEP, nRAST_SEC, nRACERANGESEC;
    List<st50_BUTTONSET> lBTNS;
    List<st50_SR_TOTALBETINFO> lBETINFO;
    st50_INT64 stGAME_IDX, stHAVEMONEY, stMIN_BET, stMAX_BET;
    Long nWIN_MULT, nBETEND_SEC, nSVR_IDX;
    WIRE(szID, szNICK, nSTEP, nRAST_SEC, nRACERANGESEC, lBTNS, lBETINFO, stGAME_IDX, stHAVEMONEY, stMIN_BET, stMAX_BET,
         nWIN_MULT, nBETEND_SEC, nSVR_IDX)
};

struct R_50_MEC_SR_STATE {
    static constexpr PK id = PK::R_50_MEC_SR_STATE;
    st50_INT64 stGAME_IDX;
    // The steps of both games share one enum: 8 is IS_SNAIL_RESULT here and IS_DICE_RESULT for
    // dice. nRACE_PAST_SEC has no counterpart in the dice state.
    Long nSTEP, nRAST_SEC, nRACE_PAST_SEC;
    WIRE(stGAME_IDX, nSTEP, nRAST_SEC, nRACE_PAST_SEC)
};

struct R_50_MEC_SR_HISTORY {
    static constexpr PK id = PK::R_50_MEC_SR_HISTORY;
    Str szID, szNICK;
    // One value for each snail, in place of the two counts of the dice history.
    Byte nRED_PER, nBLUE_PER, nYELLOW_PER;
    List<st50_SR_HISTORY> lHISTORYS;
    Long nSVR_IDX;
    WIRE(szID, szNICK, nRED_PER, nBLUE_PER, nYELLOW_PER, lHISTORYS, nSVR_IDX)
};

struct R_50_MEC_SR_RANK {
    static constexpr PK id = PK::R_50_MEC_SR_RANK;
    Str szID, szNICK;
    List<st50_SR_RANK> lRANKS;
    Long nSVR_IDX;
    WIRE(szID, szNICK, lRANKS, nSVR_IDX)
};

struct R_50_MEC_SR_BETLIST {
    static constexpr PK id = PK::R_50_MEC_SR_BETLIST;
    Str szID, szNICK;
    Byte nCUR, nTOTAL;
    // Lists the same record that a bet is placed with; dice has a separate one, st50_DS_BETLIST.
    List<st50_SR_BET> lLIST;
    Long nSVR_IDX;
    WIRE(szID, szNICK, nCUR, nTOTAL, lLIST, nSVR_IDX)
};

// Parallel to S_50_MEC_REQ_DS_BET field by field, except for the types of the bet and of its
// sequence.
struct S_50_MEC_REQ_SR_BET {
    static constexpr PK id = PK::S_50_MEC_REQ_SR_BET;
    Str szGAMECODE;
    st50_INT64 stGAME_IDX;
    Str szID, szNICK;
    st50_SR_BET stBET;
    Long nBETSEQ;
    WIRE(szGAMECODE, stGAME_IDX, szID, szNICK, stBET, nBETSEQ)
    SENDS()
};
