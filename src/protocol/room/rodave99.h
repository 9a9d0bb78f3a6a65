#pragma once
#include <optional>

#include "protocol/room/betting.h"
#include "protocol/room/seats.h"

// A hand of Rodave99: three, then four bones that make two pairs. Messages that all tables have carry the server number
// 97 here.

enum class JOKBO { NONE, DOUBLE, BIG, SMALL, TWIN, SIXDEVIL };

struct stBONE {
    Long nFIRST, nSECOND;
    WIRE(nFIRST, nSECOND)
};

struct st39_BET_DATA {
    stUSER_BASE stUSER;
    stUSERMONEY stHAVEMONEY;
    stINT64 stTOTALBETMONEY;
    WIRE(stUSER, stHAVEMONEY, stTOTALBETMONEY)
};

struct st39_DIVIDEDATA {
    stUSER_BASE stUSER;
    Byte nJOKBO;
    List<stBONE> lBONES;
    WIRE(stUSER, nJOKBO, lBONES)
};
using st39_OPENDATA = st39_DIVIDEDATA;

struct st39_RESULTDATA {
    stUSER_BASE stUSER;
    stUSERMONEY stHAVEMONEY;
    stINT64 stRESULTMONEY;
    Byte nRANK;
    st39_OPENDATA stOPENDATA;
    WIRE(stUSER, stHAVEMONEY, stRESULTMONEY, nRANK, stOPENDATA)
};

struct st39_STATE_PLAYER {
    stUSER_BASE stUSER;
    Byte nISPLAYER, nDIS, nDIE, nGIVEUP, nJOKBO;
    List<stBONE> lBONES;
    st39_BET_DATA stCURBET;
    WIRE(stUSER, nISPLAYER, nDIS, nDIE, nGIVEUP, nJOKBO, lBONES, stCURBET)
};

struct R_39_BLINDBET {
    List<st39_BET_DATA> lBLINDBET;
    ANSWER(39, R_BLINDBET, lBLINDBET)
};

struct R_39_DIVIDE {
    List<st39_DIVIDEDATA> lUSERS;
    ANSWER(39, R_DIVIDE, lUSERS)
};

// Has the players' whole hands, not only the added bones.
struct R_39_CARDADD {
    List<st39_DIVIDEDATA> lUSER;
    ANSWER(39, R_CARDADD, lUSER)
};

struct R_39_HISTORYMSG {
    List<Str, Short> lMSGLIST;
    ANSWER(39, R_HISTORYMSG, lMSGLIST)
};

struct R_39_SHUFFLEBTN {
    Byte nVISIBLE;
    ANSWER(39, R_SHUFFLEBTN, nVISIBLE)
};

struct S_39_REQ_DOSHUFFLE {
    ROOM_REQUEST(39, S_REQ_DOSHUFFLE)
};

struct S_39_REQ_SHUFFLEDONE {
    Byte nSTARTPOINT, nENDPOINT, nSELECTSTART, nSELECTEND;
    ROOM_REQUEST(39, S_REQ_SHUFFLEDONE, nSTARTPOINT, nENDPOINT, nSELECTSTART, nSELECTEND)
};

struct R_39_SHUFFLEANI {
    Byte nSTARTPOINT, nENDPOINT, nSELECTSTART, nSELECTEND;
    ANSWER(39, R_SHUFFLEANI, nSTARTPOINT, nENDPOINT, nSELECTSTART, nSELECTEND)
};

struct S_39_REQ_BONEMOD {
    List<stBONE> lBONES;
    ROOM_REQUEST(39, S_REQ_BONEMOD, lBONES)
};

struct R_39_BONEREMOD {
    stUSER_BASE stUSER;
    Byte nJOKBO;
    List<stBONE> lBONES;
    ANSWER(39, R_BONEREMOD, stUSER, nJOKBO, lBONES)
};

struct R_39_GAMESTATE {
    Byte nSTEP;
    Long nTIME;
    stUSER_BASE stSUN;
    List<st39_STATE_PLAYER> lUSERSTATE;
    stINT64 stPOTMONEY;
    ANSWER(39, R_GAMESTATE, nSTEP, nTIME, stSUN, lUSERSTATE, stPOTMONEY)
};

struct R_39_GAMERESULT {
    List<st39_RESULTDATA> lRESULT;
    stINT64 stPOTMONEY;
    ANSWER(39, R_GAMERESULT, lRESULT, stPOTMONEY)
};

struct S_97_REQ_CHEAT {
    Str szCHEATSTRING;
    ROOM_REQUEST(97, S_REQ_CHEAT, szCHEATSTRING)
};

// BoneNumber() returns 0 to 27, or at least 99 for a bone that lies face down. A bone's number is its larger half plus
// GetBoneFristIdx() of the smaller one.
int GetBoneFristIdx(int lValue);
int BoneNumber(const stBONE& bone);
// Returns the pips of the bone with this number; 0 for an unknown bone.
int GetCardCount(int nCount);
int PairScore(const stBONE& a, const stBONE& b);

// Returns the request that puts the player's bones into a new order. Of two pairs the higher one goes first.
S_39_REQ_BONEMOD ArrangeBones(List<stBONE> bones);
// Returns the request that cuts the row of bones: the run that was swiped over changes places with the bones beside
// it, up to the tapped one. None if the tapped bone lies in the run.
std::optional<S_39_REQ_SHUFFLEDONE> CutDeck(int nSTARTPOINT, int nENDPOINT, int tapped);
