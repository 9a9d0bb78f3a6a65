#pragma once
#include "protocol/money.h"
#include "protocol/room/message.h"

using stINT64 = st00_INT64;
RECORD_ON_ALL(INT64)

struct stTIME {
    Byte nINDEX;
    Long nTIME;
    WIRE(nINDEX, nTIME)
};
RECORD_ON_ALL(TIME)

// nSERIAL is usually the number of the player's seat. A watcher's number may belong to no seat.
struct stUSER_BASE {
    Byte nSERIAL;
    Str szID;
    WIRE(nSERIAL, szID)
};
RECORD_ON_ALL(USER_BASE)

constexpr int kNoSeat = 255;

struct stUSERIDLIST {
    Str szUSERID;
    WIRE(szUSERID)
};
RECORD_ON_ALL(USERIDLIST)

struct stROOM_MAKE {
    Long nROOMNO;
    Byte nRULE1, nRULE2, nRULE3, nRULE4, nRULE5;
    stINT64 stMIN_BETMONEY;
    Byte nMAXUSER, nIPBLOCK;
    WIRE(nROOMNO, nRULE1, nRULE2, nRULE3, nRULE4, nRULE5, stMIN_BETMONEY, nMAXUSER, nIPBLOCK)
};
RECORD_ON_ALL(ROOM_MAKE)

struct stLEVEL {
    Byte nLEVEL;
    stINT64 stPOINT, stMIN_POINT, stMAX_POINT;
    Byte nISLEVELUP;
    WIRE(nLEVEL, stPOINT, stMIN_POINT, stMAX_POINT, nISLEVELUP)

    // Returns how much of the way to the next level is done, from 0 to 1.
    double Gauge() const;
};
RECORD_ON_ALL(LEVEL)

struct stLEVELUP {
    stUSER_BASE stUSER;
    stLEVEL stLV;
    stINT64 stBONUSMONEY, stFREEMONEY;
    WIRE(stUSER, stLV, stBONUSMONEY, stFREEMONEY)
};
RECORD_ON_ALL(LEVELUP)

struct stVOICE {
    Byte nSEX, nVOICE;
    WIRE(nSEX, nVOICE)
};
RECORD_ON_ALL(VOICE)

// A player's money at the table, and what that player won or lost since joining it.
struct stUSERMONEY {
    stINT64 stHAVEMONEY, stGAPMONEY;
    WIRE(stHAVEMONEY, stGAPMONEY)
};
RECORD_ON(36, USERMONEY)
RECORD_ON(37, USERMONEY)
RECORD_ON(40, USERMONEY)
RECORD_ON(41, USERMONEY)

struct stBUTTONSET {
    Byte nINDEX, nSTATE;
    Str szMSG;
    stINT64 stMONEY;
    WIRE(nINDEX, nSTATE, szMSG, stMONEY)
};
RECORD_ON_ALL(BUTTONSET)

// nNO is the rank, from 1 for the ace to 13 for the king; nTYPE is the suit, 1 to 4, in an order that differs by game.
struct stCARD {
    Byte nNO, nTYPE;
    WIRE(nNO, nTYPE)
};
RECORD_ON_ALL(CARD)

// Returns a card's number in the deck, suit by suit from 1 to 52; 0 for a card that is face down or in no deck.
int CardValue(const stCARD& card);
stCARD CardOf(int value);

template <int Server>
struct PHOTO_INFO {
    Byte nCONN;
    Str szPHOTO;
    Long nPHOTOVER, nBIG_PHOTO;
    Only<Server == 97, Long> nVIPTYPE;
    WIRE(nCONN, szPHOTO, nPHOTOVER, nBIG_PHOTO, nVIPTYPE)
};

template <int Server>
struct SESSIONUSERINFO {
    stUSER_BASE stUSER;
    Byte nUSERSTATE, nISHOST;
    stLEVEL stLV;
    PHOTO_INFO<Server> stPHOTO;
    Byte nSEX;
    stINT64 stMONEY;
    Str szUSERIP;
    WIRE(stUSER, nUSERSTATE, nISHOST, stLV, stPHOTO, nSEX, stMONEY, szUSERIP)
};

// One seat and its player; an empty id means that the seat is free.
template <int Server>
struct CHAIR {
    stUSER_BASE stUSER;
    PHOTO_INFO<Server> stPHOTO;
    Byte nSEX;
    Only<Server != 38, stUSERMONEY> stHAVEMONEY;
    Only<Server == 38, stINT64> stMONEY, stGAP_MONEY;
    Byte nSTATE, nEXIT, nSTANDUP, nHIDDEN;
    WIRE(stUSER, stPHOTO, nSEX, stHAVEMONEY, stMONEY, stGAP_MONEY, nSTATE, nEXIT, nSTANDUP, nHIDDEN)
};

#define RECORD_NAME(server, kind) using st##server##_##kind = kind<server>;
#define RECORD_NAMES(kind) GAME_SERVERS(RECORD_NAME, kind) using st##kind = kind<97>;
RECORD_NAMES(PHOTO_INFO)
RECORD_NAMES(SESSIONUSERINFO)
RECORD_NAMES(CHAIR)
#undef RECORD_NAMES
#undef RECORD_NAME
