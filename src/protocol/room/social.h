/*
 * Declares what players exchange beside the game itself: requests that mostly name the other
 * player by a text id, and the answers that report the outcome. As templates over the server
 * number they can differ from table to table, through Only<condition, T> or through a record such
 * as PHOTO_INFO that takes the number itself. Fields are read by position, so an answer has to be
 * parsed with the Server that sent it.
 */
#pragma once
#include "protocol/room/records.h"

// Profiles, likes, friends, chat, emoticons, levels and tips.

constexpr std::string_view kDealerId = "NPC_DEALER";

template <int Server>
struct S_REQ_USERINFO {
    Str szID;
    ROOM_REQUEST(Server, S_REQ_USERINFO, szID)
};
ON_ALL(S, REQ_USERINFO)

template <int Server>
struct R_USERINFO {
    stUSER_BASE stUSER;
    Byte nSEX;
    stLEVEL stLV;
    // The layout of this record depends on the server, so with the wrong Server the fields from
    // stMONEY on would be read from the wrong place.
    PHOTO_INFO<Server> stPHOTO;
    stINT64 stMONEY;
    Str szSTATUSMSG;
    Byte nBLOCK, nLIKE, nADDFRIEND;
    Long nLIKECNT;
    // If the message ends early, reading stops before the first button for which there are no
    // bytes, whatever the count says.
    List<stBUTTONSET> lBTN;
    ANSWER(Server, R_USERINFO, stUSER, nSEX, stLV, stPHOTO, stMONEY, szSTATUSMSG, nBLOCK, nLIKE, nADDFRIEND, nLIKECNT,
           lBTN)
};
ON_ALL(R, USERINFO)

template <int Server>
struct S_REQ_SENDLIKE {
    Str szREQID;
    ROOM_REQUEST(Server, S_REQ_SENDLIKE, szREQID)
};
ON_ALL(S, REQ_SENDLIKE)

template <int Server>
struct R_REQ_SENDLIKE {
    Byte nISSUCCESS;
    // Both texts are part of the message whatever nISSUCCESS holds; an empty one still takes the
    // two bytes of its count.
    Str szRESULTMSG, szSUCCESSID;
    ANSWER(Server, R_REQ_SENDLIKE, nISSUCCESS, szRESULTMSG, szSUCCESSID)
};
ON_ALL(R, REQ_SENDLIKE)

template <int Server>
struct S_REQ_ADDFRIEND {
    Str szREQID;
    ROOM_REQUEST(Server, S_REQ_ADDFRIEND, szREQID)
};
ON_ALL(S, REQ_ADDFRIEND)

template <int Server>
struct S_REQ_USERBLOCK {
    Str szREQID;
    ROOM_REQUEST(Server, S_REQ_USERBLOCK, szREQID)
};
ON_ALL(S, REQ_USERBLOCK)

template <int Server>
struct S_REQ_CHAT {
    // Each text takes two bytes plus its length. A request above 32768 bytes in total is refused
    // as a whole and not shortened, so long input has to be limited before it gets here.
    Str szREQID, szMSG;
    ROOM_REQUEST(Server, S_REQ_CHAT, szREQID, szMSG)
};
ON_ALL(S, REQ_CHAT)

template <int Server>
struct R_CHAT {
    Str szMSGID, szMSG;
    ANSWER(Server, R_CHAT, szMSGID, szMSG)
};
ON_ALL(R, CHAT)

template <int Server>
struct R_CHATSTATE {
    Str szMSG;
    Byte nBLOCK;
    ANSWER(Server, R_CHATSTATE, szMSG, nBLOCK)
};
ON_ALL(R, CHATSTATE)

template <int Server>
struct S_EMOSEND {
    Str szID;
    // One byte on the wire, so an index has to stay within 0 to 255; 256 would arrive as 0.
    Byte nEINDEX;
    ROOM_REQUEST(Server, S_EMOSEND, szID, nEINDEX)
};
ON_ALL(S, EMOSEND)

template <int Server>
struct R_EMOSEND {
    Str szID;
    Byte nEINDEX;
    ANSWER(Server, R_EMOSEND, szID, nEINDEX)
};
ON_ALL(R, EMOSEND)

template <int Server>
struct S_EMO_TOSEND {
    Str szTOID;
    Byte nEMOINDEX;
    ROOM_REQUEST(Server, S_EMO_TOSEND, szTOID, nEMOINDEX)
};
ON_ALL(S, EMO_TOSEND)

template <int Server>
struct R_EMO_TOSEND {
    // The answer has the sender's id in front of szTOID, which the request lacks, so the two
    // layouts differ although the other fields match.
    Str szFROMID, szTOID;
    Byte nEMOINDEX;
    ANSWER(Server, R_EMO_TOSEND, szFROMID, szTOID, nEMOINDEX)
};
ON_ALL(R, EMO_TOSEND)

template <int Server>
struct R_LEVELUP {
    // One message can raise several players, while R_LEVELGAGE is about a single one.
    List<stLEVELUP> lUSERS;
    ANSWER(Server, R_LEVELUP, lUSERS)
};
ON_ALL(R, LEVELUP)

template <int Server>
struct R_LEVELGAGE {
    stUSER_BASE stUSER;
    stLEVEL stLV;
    ANSWER(Server, R_LEVELGAGE, stUSER, stLV)
};
ON_ALL(R, LEVELGAGE)

template <int Server>
struct S_REQ_SENDTO_TIP {
    ROOM_REQUEST(Server, S_REQ_SENDTO_TIP)
};
ON_ALL(S, REQ_SENDTO_TIP)

template <int Server>
struct R_SENDTO_TIP {
    stUSER_BASE stUSER;
    // There are three layouts. Server 97 has stHAVEMONEY and no time, server 38 has the time with
    // stMONEY and stGAP_MONEY, and the others have the time with stHAVEMONEY. The tip and its text
    // close the message on all of them.
    Only<Server != 97, Long> nTIME;
    Only<Server != 38, stUSERMONEY> stHAVEMONEY;
    Only<Server == 38, stINT64> stMONEY, stGAP_MONEY;
    stINT64 stTIP;
    Str szTIP_MSG;
    ANSWER(Server, R_SENDTO_TIP, stUSER, nTIME, stHAVEMONEY, stMONEY, stGAP_MONEY, stTIP, szTIP_MSG)
};
ON_ALL(R, SENDTO_TIP)

template <int Server>
struct S_SETVOICE {
    Byte nVOICE;
    ROOM_REQUEST(Server, S_SETVOICE, nVOICE)
};
// The alias below gives server 38 a second spelling of the same type, so a change to S_SETVOICE
// reaches both names.
ON_ALL(S, SETVOICE)
using S_38_SET_VOICE = S_SETVOICE<38>;
