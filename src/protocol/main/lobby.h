/*
 * Declares the messages of the lobby: the player's own data, play settings, channels and how full
 * they are, the other players, and the chat. The S_ types are requests built with REQUEST; the R_
 * types carry data for the client and use WIRE alone. Messages that differ only in meaning share a
 * template and are told apart by their id. Amounts of money are split over two Long fields ending
 * in _H and _L.
 */
#pragma once
#include "protocol/main/records.h"

// The values count from 0, so SHOP is 2. A new entry belongs at the end, or the numbers after it
// shift.
enum class REQPACKET { NONE, FREECHALLENGER, SHOP };

struct R_00_REF_LOBBYINFO01 {
    static constexpr PK id = PK::R_00_REF_LOBBYINFO01;
    Str szGAMECODE, szCHANNELNAME;
    Byte nCHANNELLEVEL, nBTN_SHOP, nBTN_FREECHARGE, nSHOW_TUTORIALMSG;
    Str szTUTORIALMSG;
    WIRE(szGAMECODE, szCHANNELNAME, nCHANNELLEVEL, nBTN_SHOP, nBTN_FREECHARGE, nSHOW_TUTORIALMSG, szTUTORIALMSG)
};

struct R_00_REF_LOBBYMYINFO01 {
    static constexpr PK id = PK::R_00_REF_LOBBYMYINFO01;
    Str szNICK;
    Byte nSEX;
    st00_PHOTO01 stPHOTO;
    // The two halves of an amount belong together; neither is the amount by itself.
    Long nMYMONEY_H, nMYMONEY_L, nCASH_H, nCASH_L;
    st00_USERLEVEL01 stMYLEVEL;
    WIRE(szNICK, nSEX, stPHOTO, nMYMONEY_H, nMYMONEY_L, nCASH_H, nCASH_L, stMYLEVEL)
};

using S_00_REQ_EXITLOBBY01 = BareRequest<PK::S_00_REQ_EXITLOBBY01>;

struct S_00_REQ_TUTORIALREWARD01 {
    static constexpr PK id = PK::S_00_REQ_TUTORIALREWARD01;
    Byte nISFINISHED;
    REQUEST(nISFINISHED)
};

// Carries a text to show together with a number that names a request.
struct R_00_SHOW_ANTENOTICE01 {
    static constexpr PK id = PK::R_00_SHOW_ANTENOTICE01;
    Str szMESSAGE;
    Byte nREQPACKET;
    WIRE(szMESSAGE, nREQPACKET)
};

// Play settings. The first entry of each list means "any".

struct st00_GPSPLAYER01 {
    Str szFILTERNAME;
    Byte nCOUNT, nCURRENTSET, nCOLOR;
    WIRE(szFILTERNAME, nCOUNT, nCURRENTSET, nCOLOR)
};

// Like st00_GPSPLAYER01, but with an amount in two halves in place of the count.
struct st00_GPSANTE01 {
    Str szFILTERNAME;
    Long nANTEMONEY_H, nANTEMONEY_L;
    Byte nCURRENTSET, nCOLOR;
    WIRE(szFILTERNAME, nANTEMONEY_H, nANTEMONEY_L, nCURRENTSET, nCOLOR)
};

struct st00_GPSOPTION01 {
    Str szFILTERNAME;
    Long nOPTIONIDX;
    Byte nCURRENTSET, nCOLOR;
    WIRE(szFILTERNAME, nOPTIONIDX, nCURRENTSET, nCOLOR)
};

// The saved settings and the form for a new room offer the same three lists, so both messages have
// one layout.
template <PK Id>
struct PlaySettingsMessage {
    static constexpr PK id = Id;
    List<st00_GPSPLAYER01> lPLAYERLIST;
    List<st00_GPSANTE01> lANTELIST;
    List<st00_GPSOPTION01> lOPTIONLIST;
    // One switch for each list, in the order of the lists above.
    Byte nUSEFILTER_PLAYER, nUSEFILTER_ANTE, nUSEFILTER_OPTION;
    WIRE(lPLAYERLIST, lANTELIST, lOPTIONLIST, nUSEFILTER_PLAYER, nUSEFILTER_ANTE, nUSEFILTER_OPTION)
};
using R_00_REF_GAMEPLAYSET01 = PlaySettingsMessage<PK::R_00_REF_GAMEPLAYSET01>;
using R_00_SHOW_MAKEROOMFORM01 = PlaySettingsMessage<PK::R_00_SHOW_MAKEROOMFORM01>;

// Saving settings, joining quickly, creating a room and asking about one all send the same choice;
// the id alone says what to do with it. The ante and nOPTIONIDX have the form they have in
// st00_GPSANTE01 and st00_GPSOPTION01.
template <PK Id>
struct PlayRequest {
    static constexpr PK id = Id;
    Byte nPLAYERCOUNT;
    Long nANTEMONEY_H, nANTEMONEY_L, nOPTIONIDX;
    REQUEST(nPLAYERCOUNT, nANTEMONEY_H, nANTEMONEY_L, nOPTIONIDX)
};
using S_00_REQ_SAVEGAMEPLAYSET01 = PlayRequest<PK::S_00_REQ_SAVEGAMEPLAYSET01>;
using S_00_REQ_QUICKJOIN01 = PlayRequest<PK::S_00_REQ_QUICKJOIN01>;
using S_00_REQ_CREATEROOM01 = PlayRequest<PK::S_00_REQ_CREATEROOM01>;
using S_00_REQ_MAKEROOMINFO01 = PlayRequest<PK::S_00_REQ_MAKEROOMINFO01>;

// Channels and quick-entry slots, with how crowded they are.

struct S_00_REQ_CHANGECHANNEL01 {
    // Names the channel by its level, the same field that identifies the entries of
    // R_00_REF_CHANNELLEVEL01.
    static constexpr PK id = PK::S_00_REQ_CHANGECHANNEL01;
    Byte nCHANNELLEVEL;
    REQUEST(nCHANNELLEVEL)
};

struct st00_CHANNELLEVEL01 {
    Byte nCHANNELLEVEL;
    Str szCHANNELNAME;
    Byte nCURRENTSET;
    WIRE(nCHANNELLEVEL, szCHANNELNAME, nCURRENTSET)
};

struct R_00_REF_CHANNELLEVEL01 {
    static constexpr PK id = PK::R_00_REF_CHANNELLEVEL01;
    List<st00_CHANNELLEVEL01> lCHLVLIST;
    WIRE(lCHLVLIST)
};

struct st00_CHLVCCU01 {
    // The percentage is sent beside the two user counts, not worked out here, so a sender has to
    // fill in all three consistently.
    Byte nCHLV, nPERCENT;
    Long nMAXUSER, nCURUSER;
    WIRE(nCHLV, nPERCENT, nMAXUSER, nCURUSER)
};

struct R_00_REF_CHLVCCUINFO01 {
    static constexpr PK id = PK::R_00_REF_CHLVCCUINFO01;
    List<st00_CHLVCCU01> lCHLVCCULIST;
    WIRE(lCHLVCCULIST)
};

// Fixes the number of players and the option but no ante, because the answer has an entry for each
// ante.
struct S_00_REQ_ANTECCUINFO01 {
    static constexpr PK id = PK::S_00_REQ_ANTECCUINFO01;
    Byte nPLAYERCOUNT;
    Long nOPTIONIDX;
    REQUEST(nPLAYERCOUNT, nOPTIONIDX)
};

struct st00_ANTECCU01 {
    Long nANTEMONEY_H, nANTEMONEY_L;
    Byte nPERCENT;
    WIRE(nANTEMONEY_H, nANTEMONEY_L, nPERCENT)
};

// With n entries, slot i takes entry n - 1 - i: out of four, the first slot takes index 3 and the
// last one index 0.
struct R_00_REF_ANTECCUDATA01 {
    static constexpr PK id = PK::R_00_REF_ANTECCUDATA01;
    List<st00_ANTECCU01> lANTECCULIST;  // in reverse order: the last entry belongs to the first slot
    WIRE(lANTECCULIST)
};

// The players in the lobby, and the chat.

struct st00_LOBBYUSER01 {
    Str szNICK;
    Byte nSEX;
    st00_PHOTO01 stPHOTO;
    Byte nLEVEL;
    WIRE(szNICK, nSEX, stPHOTO, nLEVEL)
};

struct R_00_REF_LOBBYUSERLIST01 {
    static constexpr PK id = PK::R_00_REF_LOBBYUSERLIST01;
    List<st00_LOBBYUSER01> lUSERLIST;
    WIRE(lUSERLIST)
};

struct R_00_REF_LOBBYUSERIN01 {
    static constexpr PK id = PK::R_00_REF_LOBBYUSERIN01;
    st00_LOBBYUSER01 stUSER;
    WIRE(stUSER)
};

struct R_00_REF_LOBBYUSEROUT01 {
    static constexpr PK id = PK::R_00_REF_LOBBYUSEROUT01;
    // The nick is all there is to find the entry to remove, so it has to match szNICK of
    // st00_LOBBYUSER01.
    Str szNICK;
    WIRE(szNICK)
};

// The request has no nick; the message that shows the emoticon names the player.
struct S_00_REQ_LOBBYEMOTICON01 {
    static constexpr PK id = PK::S_00_REQ_LOBBYEMOTICON01;
    Byte nEMOTICONIDX;
    REQUEST(nEMOTICONIDX)
};

struct R_00_SHOW_LOBBYEMOTICON01 {
    static constexpr PK id = PK::R_00_SHOW_LOBBYEMOTICON01;
    Str szNICK;
    Byte nEMOTICONIDX;
    WIRE(szNICK, nEMOTICONIDX)
};

// Holds just the text. The type of chat and the nick appear only in R_00_REF_LOBBYCHAT01.
struct S_00_REQ_LOBBYCHAT01 {
    static constexpr PK id = PK::S_00_REQ_LOBBYCHAT01;
    Str szMESSAGE;
    REQUEST(szMESSAGE)
};

struct R_00_REF_LOBBYCHAT01 {
    static constexpr PK id = PK::R_00_REF_LOBBYCHAT01;
    Byte nCHATTYPE;
    Str szNICK, szMESSAGE;
    WIRE(nCHATTYPE, szNICK, szMESSAGE)
};

// The value reads against the field's name, since 1 stands for an open chat and not for a locked
// one.
struct R_00_REF_LOBBYCHATLOCK {
    static constexpr PK id = PK::R_00_REF_LOBBYCHATLOCK;
    Byte nBTN_LOCK;  // 1: chatting is allowed
    WIRE(nBTN_LOCK)
};
