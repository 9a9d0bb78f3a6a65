/*
 * Carries a table's seating and the course of its hand between server and client: S_ messages ask,
 * R_ messages answer or report. Each message is a template over the server number, and a field
 * typed Only<condition, T> belongs to the servers for which the condition holds, so one name can
 * stand for several layouts. There is no behaviour here; ANSWER and ROOM_REQUEST are given the
 * fields in wire order, and reading and writing follow that list. A new field therefore has to be
 * declared and also named in the list, at the place where the server expects it.
 */
#pragma once
#include "protocol/room/records.h"

// Seats, steps, buttons, auto play and, where players choose their seats, sitting down, buying in and standing up.

enum class USERSTATE { US_NONE, US_OBSERVER, US_SIT, US_PLAY, US_DIS, US_INIT };
using USERSTATE_01 = USERSTATE;
using USERSTATE_02 = USERSTATE;
using USERSTATE_03 = USERSTATE;
using USERSTATE_05 = USERSTATE;
using USERSTATE_37 = USERSTATE;

template <int Server>
struct R_CHAIRSTATE {
    // CHAIR depends on the server number too, so the items have to be read with the Server of the
    // table that sent them.
    List<CHAIR<Server>> lCHAIRS;
    ANSWER(Server, R_CHAIRSTATE, lCHAIRS)
};
ON_ALL(R, CHAIRSTATE)

template <int Server>
struct R_CHAIRMOD {
    stUSER_BASE stUSER;
    // A WireInt turns into an enum by a plain explicit cast, so a number outside the enum survives
    // the cast and needs a case of its own.
    Long nNEXTSTATE;
    CHAIR<Server> stFROM, stTO;
    ANSWER(Server, R_CHAIRMOD, stUSER, nNEXTSTATE, stFROM, stTO)
};
ON_ALL(R, CHAIRMOD)

template <int Server>
struct R_GAMESTEP {
    // A Byte is read back as 0 to 255, so a step of -1 would arrive as 255.
    Byte nSTEP;
    Long nSTEPTIME;
    // These two stay in the ANSWER list for every server; their type settles which servers have
    // them.
    Only<Server == 97, Byte> nSTART_END;
    Only<Server == 97, stUSER_BASE> stUSER;
    ANSWER(Server, R_GAMESTEP, nSTEP, nSTEPTIME, nSTART_END, stUSER)
};
ON_ALL(R, GAMESTEP)

template <int Server>
struct S_GAMESYNC {
    Byte nSTEP;
    ROOM_REQUEST(Server, S_GAMESYNC, nSTEP)
};
ON_ALL(S, GAMESYNC)

template <int Server>
struct R_BUTTONSET {
    // Reading clears the list first, so a message object that is read twice holds just the latest
    // buttons.
    List<stBUTTONSET> lBTNS;
    ANSWER(Server, R_BUTTONSET, lBTNS)
};
ON_ALL(R, BUTTONSET)

template <int Server>
struct R_CURRENTSUN {
    stUSER_BASE stUSER;
    Only<Server == 38, Long> nTIME;
    ANSWER(Server, R_CURRENTSUN, stUSER, nTIME)
};
ON_ALL(R, CURRENTSUN)

template <int Server>
struct R_CHECKOK {
    // This byte comes first, so stUSER starts one byte later on servers other than 97.
    Only<Server != 97, Byte> nSTEP;
    stUSER_BASE stUSER;
    ANSWER(Server, R_CHECKOK, nSTEP, stUSER)
};
ON_ALL(R, CHECKOK)

template <int Server>
struct S_REQ_AUTOSET {
    // Server 38 has three bytes in front of nAUTOSTATE, server 97 has one behind it, and other
    // servers have nAUTOSTATE alone.
    Only<Server == 38, Byte> nBUYIN_IDX, nKEEP_IDX, nSTYLE_IDX;
    Byte nAUTOSTATE;
    Only<Server == 97, Byte> nAUTO_TYPE;
    ROOM_REQUEST(Server, S_REQ_AUTOSET, nBUYIN_IDX, nKEEP_IDX, nSTYLE_IDX, nAUTOSTATE, nAUTO_TYPE)
};
ON_ALL(S, REQ_AUTOSET)

template <int Server>
struct R_AUTOSET {
    Byte nISAUTO;
    List<stBUTTONSET> lBTNS;
    ANSWER(Server, R_AUTOSET, nISAUTO, lBTNS)
};
ON_ALL(R, AUTOSET)

template <int Server>
struct S_REQ_AFKOFF {
    Byte nONAUTO;
    ROOM_REQUEST(Server, S_REQ_AFKOFF, nONAUTO)
};
ON_ALL(S, REQ_AFKOFF)

template <int Server>
struct R_AFK {
    Byte nONOFF;
    ANSWER(Server, R_AFK, nONOFF)
};
ON_ALL(R, AFK)

#define WHERE_SEATS_ARE_CHOSEN(dir, kind) ON_SERVER(38, dir, kind) ON_SERVER(97, dir, kind)

template <int Server>
struct S_REQ_SITDOWN {
    Byte nSERIAL;
    ROOM_REQUEST(Server, S_REQ_SITDOWN, nSERIAL)
};
// The macro names servers 38 and 97, so the messages from here on are registered for those two
// tables.
WHERE_SEATS_ARE_CHOSEN(S, REQ_SITDOWN)

template <int Server>
struct R_SITERR {
    Str szERRMSG;
    Byte nCLOSESEC;
    ANSWER(Server, R_SITERR, szERRMSG, nCLOSESEC)
};
WHERE_SEATS_ARE_CHOSEN(R, SITERR)

template <int Server>
struct S_REQ_STANDUP {
    ROOM_REQUEST(Server, S_REQ_STANDUP)
};
WHERE_SEATS_ARE_CHOSEN(S, REQ_STANDUP)

template <int Server>
struct R_STANDUPBOOKING {
    stUSER_BASE stUSER;
    Byte nSTANDUP;
    ANSWER(Server, R_STANDUPBOOKING, stUSER, nSTANDUP)
};
WHERE_SEATS_ARE_CHOSEN(R, STANDUPBOOKING)

template <int Server>
struct R_STANDUPERR {
    Str szERRMSG;
    ANSWER(Server, R_STANDUPERR, szERRMSG)
};
WHERE_SEATS_ARE_CHOSEN(R, STANDUPERR)

template <int Server>
struct S_REQ_BUYIN_INFO {
    // The seat is a Long here and in R_BUYININFO, but S_REQ_SITDOWN sends nSERIAL as a single
    // byte. Having nSIT_NO in both lets an answer be matched to the seat that was asked about.
    Long nSIT_NO;
    ROOM_REQUEST(Server, S_REQ_BUYIN_INFO, nSIT_NO)
};
WHERE_SEATS_ARE_CHOSEN(S, REQ_BUYIN_INFO)

template <int Server>
struct R_BUYININFO {
    Long nSIT_NO;
    stINT64 stMONEY, stMIN_BUYIN, stMAX_BUYIN;
    Long nBUYIN_PER;
    Only<Server == 38, Byte> nAUTOBUYIN;
    ANSWER(Server, R_BUYININFO, nSIT_NO, stMONEY, stMIN_BUYIN, stMAX_BUYIN, nBUYIN_PER, nAUTOBUYIN)
};
WHERE_SEATS_ARE_CHOSEN(R, BUYININFO)

#undef WHERE_SEATS_ARE_CHOSEN
