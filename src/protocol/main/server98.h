/*
 * Defines the messages exchanged with server 98, requests named S_ and answers named R_. A message
 * is a plain struct whose id gives its PK number and whose WIRE list names its fields. Lobby users
 * travel as one shared record: as a list in the user-list answer and the update request, singly in
 * the USERIN and USEROUT messages. Chat and emoticons use one layout in both directions.
 */
#pragma once
#include "protocol/main/records.h"

// The lobby-user and chat server, to which no client connects.

using R_98_EC_CONNECTED = EmptyMessage<PK::R_98_EC_CONNECTED>;
using R_98_EC_SUCC_AUTHCHANNEL01 = EmptyMessage<PK::R_98_EC_SUCC_AUTHCHANNEL01>;
using R_98_EC_REC_PING01 = EmptyMessage<PK::R_98_EC_REC_PING01>;
using S_98_EC_REQ_AUTHCHANNEL01 = ServerAuthRequest<PK::S_98_EC_REQ_AUTHCHANNEL01>;
using S_98_EC_REQ_PING01 = EmptyRequest<PK::S_98_EC_REQ_PING01>;
using S_98_EC_DICONNECTED = EmptyRequest<PK::S_98_EC_DICONNECTED>;

using st98_EC_PHOTO01 = st00_PHOTO01;

struct st98_EC_LOBBYUSER01 {
    Str szID, szNICK;
    Byte nSEX;
    st98_EC_PHOTO01 stPHOTO;
    Byte nLEVEL, nGCODE, nCHLV, nBEFORECHLV;
    WIRE(szID, szNICK, nSEX, stPHOTO, nLEVEL, nGCODE, nCHLV, nBEFORECHLV)
};

// The answer brings back szTARGETID but not szGAMECODE or nCHANNELLEVEL, so outside its user
// records it doesn't say which game or channel was asked for.
struct S_98_EC_REQ_USERLIST01 {
    static constexpr PK id = PK::S_98_EC_REQ_USERLIST01;
    Str szTARGETID, szGAMECODE;
    Byte nCHANNELLEVEL;
    WIRE(szTARGETID, szGAMECODE, nCHANNELLEVEL)
    SENDS()
};

struct R_98_EC_REC_USERLIST01 {
    static constexpr PK id = PK::R_98_EC_REC_USERLIST01;
    Str szTARGETID;
    List<st98_EC_LOBBYUSER01> lUSERLIST;
    WIRE(szTARGETID, lUSERLIST)
};

// One nUPDATETYPE covers the whole list, so users with different kinds of update need separate
// requests.
struct S_98_EC_REQ_UPDATEUSER01 {
    static constexpr PK id = PK::S_98_EC_REQ_UPDATEUSER01;
    Byte nUPDATETYPE;
    List<st98_EC_LOBBYUSER01> lUSERLIST;
    WIRE(nUPDATETYPE, lUSERLIST)
    SENDS()
};

template <PK Id>
struct LobbyUserMessage {
    static constexpr PK id = Id;
    st98_EC_LOBBYUSER01 stUSER;
    WIRE(stUSER)
};
using R_98_EC_REC_USERIN01 = LobbyUserMessage<PK::R_98_EC_REC_USERIN01>;
using R_98_EC_REC_USEROUT01 = LobbyUserMessage<PK::R_98_EC_REC_USEROUT01>;

struct R_98_EC_REC_CHAT01 {
    static constexpr PK id = PK::R_98_EC_REC_CHAT01;
    Str szREQID, szGAMECODE;
    Byte nCHANNELLEVEL;
    Str szNICK;
    Byte nCHATTYPE;
    Str szMESSAGE;
    WIRE(szREQID, szGAMECODE, nCHANNELLEVEL, szNICK, nCHATTYPE, szMESSAGE)
};

// Inherits the fields and their WIRE list, so a field added to the answer is in the request too.
// The id below hides the inherited one; without it, S_98_EC_REQ_CHAT01::id would be the number of
// the answer.
struct S_98_EC_REQ_CHAT01 : R_98_EC_REC_CHAT01 {
    static constexpr PK id = PK::S_98_EC_REQ_CHAT01;
    SENDS()
};

struct R_98_EC_REC_EMOTICON01 {
    static constexpr PK id = PK::R_98_EC_REC_EMOTICON01;
    Str szREQID, szGAMECODE;
    Byte nCHANNELLEVEL;
    Str szNICK;
    Byte nEMOTICONIDX;
    WIRE(szREQID, szGAMECODE, nCHANNELLEVEL, szNICK, nEMOTICONIDX)
};

struct S_98_EC_REQ_EMOTICON01 : R_98_EC_REC_EMOTICON01 {
    static constexpr PK id = PK::S_98_EC_REQ_EMOTICON01;
    SENDS()
};
