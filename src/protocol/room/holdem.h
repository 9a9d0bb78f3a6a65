#pragma once
#include "protocol/room/betting.h"
#include "protocol/room/seats.h"

// Messages that only Texas hold'em has.

// clang-format off
enum class JOKBO1_03 {
    TOP, ONEPAIR, TWOPAIR, TRIPLE, STRAIGHT, FLUSH, FULLHOUSE, POKER, NORMAL_SF, ROYAL_SF, JOKBO_MAX
};
// clang-format on

struct st38_BET_DATA {
    stUSER_BASE stUSER;
    stINT64 stMONEY, stGAP_MONEY, stTOTALBETMONEY;
    Long nBEFOREBETTYPE;
    WIRE(stUSER, stMONEY, stGAP_MONEY, stTOTALBETMONEY, nBEFOREBETTYPE)
};

struct st38_COMCARD {
    Byte nISNEW;
    st38_CARD stCARD;
    WIRE(nISNEW, stCARD)
};

struct st38_DIVIDEDATA {
    stUSER_BASE stUSER;
    Long nMOVE_TIME, nDELAY_TIME;
    Byte nJOKBO1, nTOPNO;
    List<st38_CARD> lCARDS;
    WIRE(stUSER, nMOVE_TIME, nDELAY_TIME, nJOKBO1, nTOPNO, lCARDS)
};

struct st38_OPENDATA {
    stUSER_BASE stUSER;
    Long nTIME;
    Byte nJOKBO, nWIN;
    List<st38_CARD> lCARDS;
    WIRE(stUSER, nTIME, nJOKBO, nWIN, lCARDS)
};

struct st38_RAISE_BTN {
    List<stBUTTONSET> lBTN;
    stINT64 stBUYIN_MONEY, stRAISE_MONEY;
    Long nGAGE_CELL_COUNT;
    stINT64 stGAGE_CELL_MONEY;
    WIRE(lBTN, stBUYIN_MONEY, stRAISE_MONEY, nGAGE_CELL_COUNT, stGAGE_CELL_MONEY)
};

struct st38_RESULTANI {
    stUSER_BASE stUSER;
    Byte nWINLOSE, nJOKBO;
    List<st38_CARD> lJOKBOCARD, lRESULTCARD;
    WIRE(stUSER, nWINLOSE, nJOKBO, lJOKBOCARD, lRESULTCARD)
};

struct st38_RESULTDATA {
    stUSER_BASE stUSER;
    stINT64 stMONEY, stGAP_MONEY;
    Byte nWINLOSE;
    Long nMOVETIME;
    Byte nJOKBO;
    stINT64 stRESULTMONEY;
    WIRE(stUSER, stMONEY, stGAP_MONEY, nWINLOSE, nMOVETIME, nJOKBO, stRESULTMONEY)
};

struct st38_STATE_PLAYER {
    stUSER_BASE stUSER;
    Byte nISPLAYER, nDIS, nDIE, nGIVEUP, nISOPEN, nJOKBO, nRANK, nRESULT_STATE;
    stINT64 stRESULTMONEY;
    List<st38_CARD> lCARDS;
    st38_BET_DATA stCURBET;
    WIRE(stUSER, nISPLAYER, nDIS, nDIE, nGIVEUP, nISOPEN, nJOKBO, nRANK, nRESULT_STATE, stRESULTMONEY, lCARDS, stCURBET)
};

struct R_38_BLINDBET {
    Byte nSTEP;
    Long nBETTIME, nMOVETIME, nBBDELAY;
    List<st38_BET_DATA> lBLINDBET;
    ANSWER(38, R_BLINDBET, nSTEP, nBETTIME, nMOVETIME, nBBDELAY, lBLINDBET)
};

struct R_38_DIVIDE {
    Byte nSTEP;
    Long nDIVIDETIME, nCHECKTIME;
    List<st38_DIVIDEDATA> lUSERS;
    ANSWER(38, R_DIVIDE, nSTEP, nDIVIDETIME, nCHECKTIME, lUSERS)
};

// Has the players' whole hands, not only the added cards.
struct R_38_CARDADD {
    Byte nSTEP;
    Long nDIVIDETIME, nCHECKTIME;
    List<st38_DIVIDEDATA> lUSER;
    ANSWER(38, R_CARDADD, nSTEP, nDIVIDETIME, nCHECKTIME, lUSER)
};

struct R_38_CURRENTTURN {
    Byte nSTEP;
    stUSER_BASE stUSER;
    Long nTIME;
    List<stBUTTONSET> lBTNS;
    st38_RAISE_BTN stRAISE;
    stINT64 stCALL_MONEY;
    ANSWER(38, R_CURRENTTURN, nSTEP, stUSER, nTIME, lBTNS, stRAISE, stCALL_MONEY)
};

struct R_38_BETBUTTON {
    List<stBUTTONSET> lBTNS;
    ANSWER(38, R_BETBUTTON, lBTNS)
};

// All community cards so far; those with nISNEW 1 are opened now.
struct R_38_COMCARDOPEN {
    Byte nSTEP;
    Long nOPENTIME, nDELAYTIME;
    List<st38_COMCARD> lCARDS;
    ANSWER(38, R_COMCARDOPEN, nSTEP, nOPENTIME, nDELAYTIME, lCARDS)
};

struct R_38_CARDOPEN {
    Byte nSTEP;
    Long nOPENTIME;
    List<st38_OPENDATA> lUSER;
    ANSWER(38, R_CARDOPEN, nSTEP, nOPENTIME, lUSER)
};

struct R_38_RESULTANI {
    Byte nSTEP;
    Long nANITIME;
    List<st38_RESULTANI> lANIUSER;
    ANSWER(38, R_RESULTANI, nSTEP, nANITIME, lANIUSER)
};

struct R_38_RESULTINFO {
    Byte nSTEP;
    Long nTIME;
    stINT64 stPOTMONEY;
    List<st38_RESULTDATA> lRESULT;
    ANSWER(38, R_RESULTINFO, nSTEP, nTIME, stPOTMONEY, lRESULT)
};

struct R_38_GAMESTATE {
    Byte nSTEP;
    Long nTIME;
    stINT64 stPOTMONEY;
    stUSER_BASE stSUN, stTURN;
    List<st38_STATE_PLAYER> lUSERSTATE;
    ANSWER(38, R_GAMESTATE, nSTEP, nTIME, stPOTMONEY, stSUN, stTURN, lUSERSTATE)
};

// The rank of the player's hand: of the hole cards alone (nISHAND 1), or together with the community cards.
struct R_38_JOKBONOTICE {
    Byte nISHAND;
    Str szHAND;
    Byte nHANDLEVEL, nJOKBO, nJOKBOLEVEL;
    List<st38_CARD> lJOKBOCARD;
    ANSWER(38, R_JOKBONOTICE, nISHAND, szHAND, nHANDLEVEL, nJOKBO, nJOKBOLEVEL, lJOKBOCARD)
};

struct R_38_STARTPLAYER {
    List<stUSER_BASE> lUSER;
    ANSWER(38, R_STARTPLAYER, lUSER)
};

struct S_38_REQ_BUYINSET {
    Long nSIT_NO;
    stINT64 stBUYINMONEY;
    Long nBUYIN_PER;
    Byte nAUTOBUYIN;
    ROOM_REQUEST(38, S_REQ_BUYINSET, nSIT_NO, stBUYINMONEY, nBUYIN_PER, nAUTOBUYIN)
};

struct R_38_BUYIN {
    stUSER_BASE stUSER;
    stINT64 stBUYIN;
    ANSWER(38, R_BUYIN, stUSER, stBUYIN)
};

struct S_38_REQ_AUTOINFO {
    ROOM_REQUEST(38, S_REQ_AUTOINFO)
};

struct R_38_AUTOINFO {
    List<stBUTTONSET> lBTNS;
    ANSWER(38, R_AUTOINFO, lBTNS)
};

struct S_38_REQ_MOVEROOM {
    ROOM_REQUEST(38, S_REQ_MOVEROOM)
};

// Where the new room is, and values that the client passes on to its server.
struct R_38_MOVEOK {
    Byte nRECONNECT;
    Str szIP;
    Long nPORT, nCHNO, nROOMNO;
    stINT64 stUSER_ANTE;
    Byte nUSER_OPT, nUSER_PLAYCNT, nMAKE;
    stROOM_MAKE stROOMINFO;
    Long nFROMCHANNEL;
    ANSWER(38, R_MOVEOK, nRECONNECT, szIP, nPORT, nCHNO, nROOMNO, stUSER_ANTE, nUSER_OPT, nUSER_PLAYCNT, nMAKE,
           stROOMINFO, nFROMCHANNEL)
};

constexpr int kHiddenCard = 53;
// Returns a card's number from 1 to 52, or kHiddenCard for a card that is not shown.
int HoldemCardValue(const st38_CARD& card);
// Returns the rank of the card with this number, from 2 to 14 for the ace; 0 for a hidden card.
int HoldemRank(int value);
// Returns how many seconds each new community card flies: half of its share of the opening time.
float DealSeconds(const R_38_COMCARDOPEN& message);
// Returns the request that switches auto play on or off, with the choices made on its panel. Each choice counts from 0.
S_38_REQ_AUTOSET AutoPlay(bool on, int buyIn, int keep, int style);
