/*
 * Declares the messages for connecting, entering a room, keeping the connection alive, showing
 * notices and leaving. They are templates over the server number, and where tables differ,
 * Only<condition, T> picks the fields. Several messages have no fields, so their arrival is the
 * whole content. Nothing on the wire names a field or gives its type, so both sides depend on the
 * same Server and the same field order.
 */
#pragma once
#include "protocol/room/records.h"

// Entering a room, staying connected and leaving.

template <int Server>
struct R_CONNECTED {
    ANSWER(Server, R_CONNECTED)
};
ON_ALL(R, CONNECTED)

template <int Server>
struct S_CONNECT_INFO {
    // The texts count towards the size limit of a request. One text above 32767 bytes makes
    // wire::Send refuse the whole request, so no connect information goes out and there is just a
    // log line.
    Str szID, szPWD;
    Long nCHANNELNO;
    Byte nOSTYPE, nLANG;
    Str szVERSION, szPROVIDEID;
    stINT64 stUSER_ANTE;
    Byte nUSER_OPT, nUSER_PLAYCNT, nMAKE;
    // This record is in the field list without a condition, so it is sent whatever nMAKE holds;
    // leaving it out would shift nROOMMOVE and nFROMCHANNEL.
    stROOM_MAKE stINFO;
    Byte nROOMMOVE;
    Long nFROMCHANNEL;
    ROOM_REQUEST(Server, S_CONNECT_INFO, szID, szPWD, nCHANNELNO, nOSTYPE, nLANG, szVERSION, szPROVIDEID, stUSER_ANTE,
                 nUSER_OPT, nUSER_PLAYCNT, nMAKE, stINFO, nROOMMOVE, nFROMCHANNEL)
};
ON_ALL(S, CONNECT_INFO)

template <int Server>
struct R_CONNECT_OK {
    Byte nCHLVL;
    Str szCHNNAME;
    ANSWER(Server, R_CONNECT_OK, nCHLVL, szCHNNAME)
};
ON_ALL(R, CONNECT_OK)

template <int Server>
struct R_CONNECT_ERROR {
    Byte nTYPE;
    Str szERRMSG;
    Byte nCLOSESEC;
    ANSWER(Server, R_CONNECT_ERROR, nTYPE, szERRMSG, nCLOSESEC)
};
ON_ALL(R, CONNECT_ERROR)

template <int Server>
struct S_DISCONNECTED {
    ROOM_REQUEST(Server, S_DISCONNECTED)
};
ON_ALL(S, DISCONNECTED)

template <int Server>
struct S_PING {
    ROOM_REQUEST(Server, S_PING)
};
ON_ALL(S, PING)

template <int Server>
struct R_PING {
    ANSWER(Server, R_PING)
};
ON_ALL(R, PING)

template <int Server>
struct R_MESSAGE {
    Str szMSG;
    Byte nTYPE, nDISCONNECT;
    // Stands between two other bytes: nCLOSESEC is the fourth byte after the text on server 97 and
    // the third elsewhere.
    Only<Server == 97, Byte> nREQ_GOSHOP;
    Byte nCLOSESEC;
    ANSWER(Server, R_MESSAGE, szMSG, nTYPE, nDISCONNECT, nREQ_GOSHOP, nCLOSESEC)
};
ON_ALL(R, MESSAGE)

template <int Server>
struct R_GAMEMESSAGE {
    Str szMSG;
    // Unlike R_MESSAGE, this layout has nBUYIN and has nREQ_GOSHAP on every server, so the two
    // messages can't be read as each other.
    Byte nTYPE, nDISCONNECT, nBUYIN, nREQ_GOSHAP, nCLOSESEC;
    Long nQUEST;
    ANSWER(Server, R_GAMEMESSAGE, szMSG, nTYPE, nDISCONNECT, nBUYIN, nREQ_GOSHAP, nCLOSESEC, nQUEST)
};
ON_ALL(R, GAMEMESSAGE)

template <int Server>
struct R_SESSIONID {
    Str szSESSIONID;
    ANSWER(Server, R_SESSIONID, szSESSIONID)
};
ON_ALL(R, SESSIONID)

template <int Server>
struct S_INTOROOM {
    // A number, whereas R_SESSIONID brings a text; the two can't stand in for each other.
    Long nSESSIONINDEX;
    ROOM_REQUEST(Server, S_INTOROOM, nSESSIONINDEX)
};
ON_ALL(S, INTOROOM)

template <int Server>
struct R_INTOROOMOK {
    Long nROOMIDX, nNO;
    Byte nMAXUSER, nCURCNT, nSERIAL;
    Byte nRULE1, nRULE2, nRULE3, nRULE4, nRULE5;
    stINT64 stMIN_LIMIT, stMAX_LIMIT;
    // Server 38 has a lowest and a highest bet where the others have one ante. Code that is shared
    // by the tables must settle the server before it uses any of the three.
    Only<Server != 38, stINT64> stANTE;
    Only<Server == 38, stINT64> stMIN_BETMONEY, stMAX_BETMONEY;
    Byte nCURVIEWPEOPLE, nMAXVIEWPEOPLE;
    ANSWER(Server, R_INTOROOMOK, nROOMIDX, nNO, nMAXUSER, nCURCNT, nSERIAL, nRULE1, nRULE2, nRULE3, nRULE4, nRULE5,
           stMIN_LIMIT, stMAX_LIMIT, stANTE, stMIN_BETMONEY, stMAX_BETMONEY, nCURVIEWPEOPLE, nMAXVIEWPEOPLE)
};
ON_ALL(R, INTOROOMOK)

template <int Server>
struct R_OTHERPLAYERLEFT {
    stUSER_BASE stOUT, stHOST;
    ANSWER(Server, R_OTHERPLAYERLEFT, stOUT, stHOST)
};
ON_ALL(R, OTHERPLAYERLEFT)

template <int Server>
struct S_OUTTOSESSIONROOM {
    ROOM_REQUEST(Server, S_OUTTOSESSIONROOM)
};
ON_ALL(S, OUTTOSESSIONROOM)

template <int Server>
struct R_EXIT {
    stUSER_BASE stUSER;
    Str szIP;
    // The port needs a Long, because a Short is signed: port 40000 would be read as -25536.
    Long nPORT, nCHNO;
    ANSWER(Server, R_EXIT, stUSER, szIP, nPORT, nCHNO)
};
ON_ALL(R, EXIT)

// A player will leave after this hand at the latest, or stays after all.
template <int Server>
struct R_EXITBOOKING {
    stUSER_BASE stUSER;
    Byte nEXIT;
    ANSWER(Server, R_EXITBOOKING, stUSER, nEXIT)
};
ON_ALL(R, EXITBOOKING)
