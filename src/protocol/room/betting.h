/*
 * Defines the betting messages once for two games, as templates over the server number. Below each
 * template, a macro names it for both servers. Where the games differ, Only ties a field to one
 * server, so a single field list serves both.
 */
#pragma once
#include "protocol/room/records.h"

// Bets, shared by hold'em (38) and Rodave99 (39).

#define WHERE_PLAYERS_BET(dir, kind) ON_SERVER(38, dir, kind) ON_SERVER(39, dir, kind)

template <int Server>
struct S_BETTING {
    Byte nBTNIDX;
    stINT64 stBETMONEY;
    ROOM_REQUEST(Server, S_BETTING, nBTNIDX, stBETMONEY)
};
WHERE_PLAYERS_BET(S, BETTING)

template <int Server>
struct R_BETTING {
    stUSER_BASE stUSER;
    Byte nBTNIDX, nISDIE;
    stINT64 stMONEY, stGAP_MONEY;
    // Belongs to server 38. It stays in the common ANSWER list at its place in the order, as
    // stPOTMONEY does for server 39.
    Only<Server == 38, Long> nMOVETIME;
    stINT64 stBETMONEY, stTOTALBETMONEY;
    Only<Server == 38, stVOICE> stVOICETYPE;
    Only<Server == 39, stINT64> stPOTMONEY;
    ANSWER(Server, R_BETTING, stUSER, nBTNIDX, nISDIE, stMONEY, stGAP_MONEY, nMOVETIME, stBETMONEY, stTOTALBETMONEY,
           stVOICETYPE, stPOTMONEY)
};
WHERE_PLAYERS_BET(R, BETTING)

// Chooses an action before the player's turn, or takes the choice back.
template <int Server>
struct S_BET_BOOKING {
    Byte nBTNIDX;
    ROOM_REQUEST(Server, S_BET_BOOKING, nBTNIDX)
};
WHERE_PLAYERS_BET(S, BET_BOOKING)

template <int Server>
struct R_BET_BOOKING {
    Byte nBTNIDX, nISBOOKING;
    ANSWER(Server, R_BET_BOOKING, nBTNIDX, nISBOOKING)
};
WHERE_PLAYERS_BET(R, BET_BOOKING)

template <int Server>
struct R_GIVEUP {
    stUSER_BASE stUSER;
    // The condition is false for 39 and also for 97, which shares this message though not the
    // other betting messages.
    Only<Server == 38, Long> nMOVETIME;
    stINT64 stBETMONEY;
    ANSWER(Server, R_GIVEUP, stUSER, nMOVETIME, stBETMONEY)
};
WHERE_PLAYERS_BET(R, GIVEUP)
ON_SERVER(97, R, GIVEUP)

#undef WHERE_PLAYERS_BET
