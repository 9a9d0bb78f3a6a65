/*
 * Defines the messages for listing and joining tournaments and for showing their winners. A match
 * list holds st00_DMMATCH01 records, each with its winners, buy-in and times, and the same layout
 * serves to show the list and to refresh it. To join, the client sends back a buy-in amount. Money
 * is split into fields ending in _H and _L, which belong together.
 */
#pragma once
#include "protocol/main/records.h"

using S_00_REQ_DEATHMATCH01 = BareRequest<PK::S_00_REQ_DEATHMATCH01>;

// Has no buy-in, since the st00_DMMATCH01 around it gives that once for all its winners.
// st00_DMWINNER01, which is listed outside a match, carries its own.
struct st00_DMWINNER02 {
    Str szNICK;
    st00_PHOTO01 stPHOTO;
    Long nGETMONEY_H, nGETMONEY_L;
    WIRE(szNICK, stPHOTO, nGETMONEY_H, nGETMONEY_L)
};

struct st00_DMMATCH01 {
    List<st00_DMWINNER02> lWINNER;
    Long nBUYINMONEY_H, nBUYINMONEY_L, nPLAYRATEPER;
    Byte nBTN_JOINABLE;
    Long nSTART_SEC, nEND_SEC;
    WIRE(lWINNER, nBUYINMONEY_H, nBUYINMONEY_L, nPLAYRATEPER, nBTN_JOINABLE, nSTART_SEC, nEND_SEC)
};

template <PK Id>
struct MatchListMessage {
    static constexpr PK id = Id;
    List<st00_DMMATCH01> lMATCHLIST;
    Str szGUIDEURL;
    WIRE(lMATCHLIST, szGUIDEURL)
};
using R_00_SHOW_DMMATCHLIST01 = MatchListMessage<PK::R_00_SHOW_DMMATCHLIST01>;
using R_00_REF_DMMATCHLIST01 = MatchListMessage<PK::R_00_REF_DMMATCHLIST01>;

// The buy-in is all that this request says about the wanted tournament, so both parts must come
// from the same st00_DMMATCH01.
struct S_00_REQ_PLAYDEATHMATCH01 {
    static constexpr PK id = PK::S_00_REQ_PLAYDEATHMATCH01;
    Long nBUYINMONEY_H, nBUYINMONEY_L;
    REQUEST(nBUYINMONEY_H, nBUYINMONEY_L)
};

struct S_00_REQ_REF_DEATHMATCH01 {
    static constexpr PK id = PK::S_00_REQ_REF_DEATHMATCH01;
    Byte nBTNSTATE;  // 0 asks for the list of tournaments, 1 for the state of the tournament button
    REQUEST(nBTNSTATE)
};

struct st00_DMWINNER01 {
    Str szNICK;
    st00_PHOTO01 stPHOTO;
    Long nGETMONEY_H, nGETMONEY_L, nBUYINMONEY_H, nBUYINMONEY_L;
    WIRE(szNICK, stPHOTO, nGETMONEY_H, nGETMONEY_L, nBUYINMONEY_H, nBUYINMONEY_L)
};

struct R_00_REF_DMWINNERLIST01 {
    static constexpr PK id = PK::R_00_REF_DMWINNERLIST01;
    Str szGAMECODE, szDATE;
    Byte nRANKTYPE;  // 1 daily, 2 weekly, 3 monthly, 4 event
    Byte nALL_LIST_BTN;
    Str szLINK_URL;
    List<st00_DMWINNER01> lWINNERLIST;
    WIRE(szGAMECODE, szDATE, nRANKTYPE, nALL_LIST_BTN, szLINK_URL, lWINNERLIST)
};

struct R_00_REF_DEATHMATCHBTN01 {
    static constexpr PK id = PK::R_00_REF_DEATHMATCHBTN01;
    Byte nBTNSTATE;
    // The same pair as in st00_DMMATCH01, here without naming a match.
    Long nSTART_SEC, nEND_SEC;
    WIRE(nBTNSTATE, nSTART_SEC, nEND_SEC)
};

struct st00_DMCCU01 {
    Str szGAMECODE;
    Long nANTE_H, nANTE_L, nPART1, nPART2, nCURUSER;
    WIRE(szGAMECODE, nANTE_H, nANTE_L, nPART1, nPART2, nCURUSER)
};

struct R_00_DMCCUDATA01 {
    static constexpr PK id = PK::R_00_DMCCUDATA01;
    List<st00_DMCCU01> lDMCCULIST;
    WIRE(lDMCCULIST)
};

using R_00_SHOW_FBINVITEOPEN = EmptyMessage<PK::R_00_SHOW_FBINVITEOPEN>;
