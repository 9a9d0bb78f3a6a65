/*
 * Holds the enums, small records and message templates that the other message headers build on. An
 * alias picks a PK for a template and so makes a distinct message type without new fields.
 */
#pragma once
#include "protocol/main/pk.h"
#include "protocol/money.h"
#include "protocol/wire/wire.h"

enum class BTNSTATE { INVISIBLE, ENABLE, DISABLE };
enum class CHATTYPE { NORMAL, WHISPER, SYSTEM, NOTICE, JACKPOT, ADMIN };
enum class MESSAGEFORM { POPUP, TOPSCROLL, JACKPOT, QUEST };
enum class OKBTNACTION {
    NONE,
    LOADSCENE,
    EXITPROGRAM,
    SHOW_LOGINUI,
    OPENURL_BROWSER,
    OPENURL_WEBVIEW,
    OPENURL_EXTCALL,
    RELOGIN
};

// Messages with the same fields can share a template whose parameter is the id.
template <PK Id>
struct EmptyMessage {
    static constexpr PK id = Id;
    WIRE()
};
template <PK Id>
struct EmptyRequest {
    // Unlike EmptyMessage this has SENDS(). The S_50 messages combine WIRE with SENDS(), while the
    // S_00 ones use REQUEST.
    static constexpr PK id = Id;
    WIRE()
    SENDS()
};
template <PK Id>
struct BareRequest {
    static constexpr PK id = Id;
    REQUEST()
};
template <PK Id>
struct GameRequest {
    static constexpr PK id = Id;
    Str szGAMECODE;
    REQUEST(szGAMECODE)
};
template <PK Id>
struct ServerAuthRequest {
    // Fields of the login from one server to another; server50.h uses it for
    // S_50_MEC_REQ_AUTHCHANNEL01.
    static constexpr PK id = Id;
    Byte nCHANNELTYPE;
    Str szIP;
    Long nPORT, nCHNO;
    Str szAUTHKEY;
    WIRE(nCHANNELTYPE, szIP, nPORT, nCHNO, szAUTHKEY)
    SENDS()
};

struct st00_PHOTO01 {
    Str szPHOTO;
    Byte nBIG_PHOTO, nVIPTYPE;
    WIRE(szPHOTO, nBIG_PHOTO, nVIPTYPE)
};

struct st00_USERLEVEL01 {
    Byte nCURLEVEL, nCURLEVELPER;
    WIRE(nCURLEVEL, nCURLEVELPER)
};

// An amount offered as a quick-choice button.
struct st00_ADJMONEYITEM01 {
    Long nGAMEMONEY_H, nGAMEMONEY_L;
    WIRE(nGAMEMONEY_H, nGAMEMONEY_L)
};
