/*
 * Declares the messages for listing rooms and entering one. A room record holds its users, and
 * three list messages carry such records under different ids. A room is entered by nROOMNO, so
 * that number links an entry to the request.
 */
#pragma once
#include "protocol/main/records.h"

struct st00_ROOMUSER01 {
    Str szNICK;
    Byte nSEX;
    st00_PHOTO01 stPHOTO;
    WIRE(szNICK, nSEX, stPHOTO)
};

struct st00_ROOM01 {
    Long nROOMNO, nANTEMONEY_H, nANTEMONEY_L, nOPTIONIDX;
    /* nCURCOUNT is sent in addition to lUSERLIST and isn't derived from it here. */
    Byte nCURCOUNT, nMAXCOUNT;
    List<st00_ROOMUSER01> lUSERLIST;
    WIRE(nROOMNO, nANTEMONEY_H, nANTEMONEY_L, nOPTIONIDX, nCURCOUNT, nMAXCOUNT, lUSERLIST)
};

using S_00_REQ_ROOMLIST01 = BareRequest<PK::S_00_REQ_ROOMLIST01>;
using S_00_REQ_ROOMLISTREF01 = BareRequest<PK::S_00_REQ_ROOMLISTREF01>;

/* Showing, refreshing and adding to the list use the same layout; a handler must go by the id to
   know whether to replace or extend. */
template <PK Id>
struct RoomListMessage {
    static constexpr PK id = Id;
    List<st00_ROOM01> lROOMLIST;
    WIRE(lROOMLIST)
};
using R_00_SHOW_ROOMLIST01 = RoomListMessage<PK::R_00_SHOW_ROOMLIST01>;
using R_00_REF_ROOMLIST01 = RoomListMessage<PK::R_00_REF_ROOMLIST01>;
using R_00_ADD_ROOMLIST01 = RoomListMessage<PK::R_00_ADD_ROOMLIST01>;

struct S_00_REQ_ENTERROOM01 {
    static constexpr PK id = PK::S_00_REQ_ENTERROOM01;
    Long nROOMNO;
    REQUEST(nROOMNO)
};

using S_00_REQ_RECENTROOM01 = BareRequest<PK::S_00_REQ_RECENTROOM01>;

struct R_00_REF_RECENTROOM01 {
    static constexpr PK id = PK::R_00_REF_RECENTROOM01;
    Byte nBTN_RECENTROOM;
    WIRE(nBTN_RECENTROOM)
};
