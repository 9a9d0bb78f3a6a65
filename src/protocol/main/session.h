/*
 * Defines the messages of a client's session: signing in, pings, notices and scene changes, the
 * way to a game room, and rewarded videos. The requests list their fields with REQUEST, the
 * answers with WIRE, and messages without fields of their own are aliases of shared templates.
 * Codes such as the platform or the language are declared as enums but travel as Byte fields, so
 * whoever reads them has to convert and check the range. A lost session is taken up again with a
 * shorter form of the login, and a room is reached through the address in
 * R_00_RECON_GAMECHANNEL01.
 */
#pragma once
#include "protocol/main/records.h"

// In these enums the values count from 0, so a closing MAX equals the number of values before it,
// here 2. A new value belongs just before MAX: put further up, it would renumber the values after
// it, which the other side knows by number.
enum class CLIENTCODE { CARD1, BOARD1, MAX };
enum class PLATFORMCODE { UNIDENTIFIED, IOS, WEB, PC, FACEBOOK, ANDROID, EDITOR, MAX };
enum class LANGCODE { EN, LOCAL, MAX };
enum class NETWORKTYPE { CDN, LAN, MAX };
enum class SCENECODE { LOGIN, MAIN, LOBBY, MAX };
enum class PINGDELAYTYPE { IAB, HOME, MAX };
// Has no MAX, unlike the enums above, so a range check has to name EXTERNALCALL (3) as the last
// value.
enum class WEBOPENTYPE { OPENURL, WEBVIEW_BASIC, WEBVIEW_SIMPLE, EXTERNALCALL };

// Connecting and signing in.

using R_00_CONNECTED = EmptyMessage<PK::R_00_CONNECTED>;
using R_00_SUCC_LOGIN01 = EmptyMessage<PK::R_00_SUCC_LOGIN01>;
using S_00_REQ_DISOTHERCONNECT01 = BareRequest<PK::S_00_REQ_DISOTHERCONNECT01>;

// The full login. A reader of nCURSCENECODE must allow for 255, which lies outside SCENECODE
// (LOGIN 0, MAIN 1, LOBBY 2), before using it as an index or casting it.
struct S_00_REQ_LOGIN01 {
    static constexpr PK id = PK::S_00_REQ_LOGIN01;
    Str szID, szSID;
    Byte nCLIENTCODE, nPLATFORMCODE, nLANGCODE;
    Str szVERSION, szPARTNERID, szIMEICODE, szDEVICEINFO, szPUSHDEVICEID;
    Byte nNETWORKTYPE;
    Byte nCURSCENECODE;  // SCENECODE; in any other scene -1, which arrives as 255
    Str szGAMECODE;
    Byte nFORCELOGIN;
    Str szDEVICEID;
    REQUEST(szID, szSID, nCLIENTCODE, nPLATFORMCODE, nLANGCODE, szVERSION, szPARTNERID, szIMEICODE, szDEVICEINFO,
            szPUSHDEVICEID, nNETWORKTYPE, nCURSCENECODE, szGAMECODE, nFORCELOGIN, szDEVICEID)
};

// Repeats the first seven fields of S_00_REQ_LOGIN01 and then nNETWORKTYPE, leaving out the device
// fields, the scene, the game code and nFORCELOGIN. The two aliases differ in nothing but their
// id, so a change here alters both.
template <PK Id>
struct ReloginRequest {
    static constexpr PK id = Id;
    Str szID, szSID;
    Byte nCLIENTCODE, nPLATFORMCODE, nLANGCODE;
    Str szVERSION, szPARTNERID;
    Byte nNETWORKTYPE;
    REQUEST(szID, szSID, nCLIENTCODE, nPLATFORMCODE, nLANGCODE, szVERSION, szPARTNERID, nNETWORKTYPE)
};
using S_00_REQ_RELOGIN_MAIN01 = ReloginRequest<PK::S_00_REQ_RELOGIN_MAIN01>;
using S_00_REQ_RELOGIN_LOBBY01 = ReloginRequest<PK::S_00_REQ_RELOGIN_LOBBY01>;

using S_00_DICONNECTED = EmptyRequest<PK::S_00_DICONNECTED>;

struct R_00_SHOW_ALREADYCONNECTED01 {
    static constexpr PK id = PK::R_00_SHOW_ALREADYCONNECTED01;
    Byte nBTN_CHANGEPASS;
    Str szMESSAGE;
    WIRE(nBTN_CHANGEPASS, szMESSAGE)
};

// The same two fields that open the login and relogin requests.
struct R_00_REF_AUTHINFO01 {
    static constexpr PK id = PK::R_00_REF_AUTHINFO01;
    Str szID, szSID;
    WIRE(szID, szSID)
};

// Times in milliseconds.
struct R_00_DATA_TIMEOUT {
    static constexpr PK id = PK::R_00_DATA_TIMEOUT;
    Long nLOADING, nWAITPING, nDISPINGTIME, nINAPPAUTH;
    WIRE(nLOADING, nWAITPING, nDISPINGTIME, nINAPPAUTH)
};

using S_00_REQ_PING01 = BareRequest<PK::S_00_REQ_PING01>;
using R_00_REF_PING01 = EmptyMessage<PK::R_00_REF_PING01>;

struct S_00_REQ_DELAYPING01 {
    static constexpr PK id = PK::S_00_REQ_DELAYPING01;
    // A PINGDELAYTYPE: 0 for IAB, 1 for HOME.
    Byte nPINGDELAYTYPE;
    REQUEST(nPINGDELAYTYPE)
};

// Notices, scenes, pages, the language and the tutorial.

struct R_00_SHOW_NOTICEMSG01 {
    static constexpr PK id = PK::R_00_SHOW_NOTICEMSG01;
    Byte nMESSAGEFORM, nSKIP;
    Str szTITLE, szMESSAGE;
    Byte nOKBTNACTION;
    Str szNEXTSCENE, szOPENURL;
    Byte nDISCONNECT, nCLOSESEC;
    Str szJACKPOT_PHOTO, szJACKPOT_MESSAGE;
    WIRE(nMESSAGEFORM, nSKIP, szTITLE, szMESSAGE, nOKBTNACTION, szNEXTSCENE, szOPENURL, nDISCONNECT, nCLOSESEC,
         szJACKPOT_PHOTO, szJACKPOT_MESSAGE)
};

// Carries two fields that R_00_SHOW_NOTICEMSG01 has as well, without a text to show.
struct R_00_SHOW_SCENE01 {
    static constexpr PK id = PK::R_00_SHOW_SCENE01;
    Str szNEXTSCENE;
    Byte nDISCONNECT;
    WIRE(szNEXTSCENE, nDISCONNECT)
};

using R_00_OFF_LOADINGCIRCLE01 = EmptyMessage<PK::R_00_OFF_LOADINGCIRCLE01>;
using R_00_SHOW_INCOMIUI = EmptyMessage<PK::R_00_SHOW_INCOMIUI>;

// One page to open. nWEBOPENTYPE is a WEBOPENTYPE, so 0 stands for OPENURL and 3 for EXTERNALCALL.
struct st00_WEBOPENDATA01 {
    Byte nWEBOPENTYPE, nREFRESH;
    Str szURL;
    WIRE(nWEBOPENTYPE, nREFRESH, szURL)
};

struct R_00_SHOW_WEBURL01 {
    static constexpr PK id = PK::R_00_SHOW_WEBURL01;
    // A list, so one message can name several pages, each with its own way of opening and its own
    // nREFRESH.
    List<st00_WEBOPENDATA01> lOPENURLLIST;
    WIRE(lOPENURLLIST)
};

using S_00_REQ_EVENTWEBVIEW01 = BareRequest<PK::S_00_REQ_EVENTWEBVIEW01>;
using S_00_REQ_NPCMSG01 = BareRequest<PK::S_00_REQ_NPCMSG01>;

struct R_00_EVENTWEBVIEWBTN01 {
    static constexpr PK id = PK::R_00_EVENTWEBVIEWBTN01;
    Byte nBTNSTATE, nISEVENT;
    // Both names come together, and no field says which one to show; the receiver chooses.
    Str szNAME_LC, szNAME_EN;
    WIRE(nBTNSTATE, nISEVENT, szNAME_LC, szNAME_EN)
};

struct R_00_EVENTWEBVIEW01 {
    static constexpr PK id = PK::R_00_EVENTWEBVIEW01;
    Str szLINK_URL;
    WIRE(szLINK_URL)
};

struct R_00_NPCMSG01 {
    static constexpr PK id = PK::R_00_NPCMSG01;
    Str szNOTICE;
    WIRE(szNOTICE)
};

struct R_00_RANK_URL01 {
    static constexpr PK id = PK::R_00_RANK_URL01;
    Str szLINK_URL;
    WIRE(szLINK_URL)
};

struct R_00_DATA_MAIUIDEINFO01 {
    static constexpr PK id = PK::R_00_DATA_MAIUIDEINFO01;
    Byte nISFIRSTLOGIN, nISDAYFIRSTLOGIN, nSAFEUSELEVEL, nUNLOCKEDSAFE;
    // One amount in two plain Longs. Unlike st00_INT64, they have no conversion that joins them,
    // so code must read and write both parts together.
    Long nSAFEMONEY_H, nSAFEMONEY_L;
    Byte nINPHOTOREVIEW, nBUYMYFEE;
    Long nQUESTREWARDCNT;
    WIRE(nISFIRSTLOGIN, nISDAYFIRSTLOGIN, nSAFEUSELEVEL, nUNLOCKEDSAFE, nSAFEMONEY_H, nSAFEMONEY_L, nINPHOTOREVIEW,
         nBUYMYFEE, nQUESTREWARDCNT)
};

struct S_00_REQ_CHANGELANG {
    static constexpr PK id = PK::S_00_REQ_CHANGELANG;
    Byte nLANGCODE;
    REQUEST(nLANGCODE)
};

struct R_00_REF_CHANGELANG {
    static constexpr PK id = PK::R_00_REF_CHANGELANG;
    Byte nLANGCODE;
    WIRE(nLANGCODE)
};

using S_00_REQ_TUTORIALSTART01 = BareRequest<PK::S_00_REQ_TUTORIALSTART01>;
using S_00_REQ_TUTORIALPOP01 = BareRequest<PK::S_00_REQ_TUTORIALPOP01>;

struct R_00_SHOW_TUTORIALPOP01 {
    static constexpr PK id = PK::R_00_SHOW_TUTORIALPOP01;
    Str szTITLE, szMESSAGE;
    WIRE(szTITLE, szMESSAGE)
};

// How the client gets to a game-room server.

struct R_00_SHOW_RECONNECTGAME01 {
    static constexpr PK id = PK::R_00_SHOW_RECONNECTGAME01;
    Str szGAMENAME, szGAMECODE;
    Byte nCHANNELLEVEL;
    Long nROOMNO;
    Str szMESSAGE;
    WIRE(szGAMENAME, szGAMECODE, nCHANNELLEVEL, nROOMNO, szMESSAGE)
};

// Names neither the game nor the room; those stand in R_00_SHOW_RECONNECTGAME01.
struct S_00_REQ_RECONNECTGAME01 {
    static constexpr PK id = PK::S_00_REQ_RECONNECTGAME01;
    Byte nRECONNECT;
    REQUEST(nRECONNECT)
};

// The room to make or enter. The fields with nUS_ hold what the player asked for.
struct R_00_RECON_GAMECHANNEL01 {
    static constexpr PK id = PK::R_00_RECON_GAMECHANNEL01;
    Str szIP;
    Long nPORT, nCHNO;
    Byte nISCREATE;
    Long nANTE_H, nANTE_L, nOPTIONIDX;
    Byte nPLAYERCNT;
    Long nROOMNO;
    Str szGAMECODE;
    // nUS_PLAYERCNT is a Long although nPLAYERCNT is a Byte, so the two groups of fields differ in
    // layout and can't be read by the same code.
    Long nUS_ANTE_H, nUS_ANTE_L, nUS_OPTIONIDX, nUS_PLAYERCNT;
    WIRE(szIP, nPORT, nCHNO, nISCREATE, nANTE_H, nANTE_L, nOPTIONIDX, nPLAYERCNT, nROOMNO, szGAMECODE, nUS_ANTE_H,
         nUS_ANTE_L, nUS_OPTIONIDX, nUS_PLAYERCNT)
};

// Rewarded videos.

using S_00_REQ_ADOP_SERIALKEY = BareRequest<PK::S_00_REQ_ADOP_SERIALKEY>;

// Has the same three fields as R_00_ADOP_SERIALKEY but in another order: here the key comes last,
// there first. The two WIRE lists are therefore not interchangeable.
struct R_00_ADOP_STATE {
    static constexpr PK id = PK::R_00_ADOP_STATE;
    Byte nBTNSTATE, nRETRY;
    Str szSERIALKEY;
    WIRE(nBTNSTATE, nRETRY, szSERIALKEY)
};

struct R_00_ADOP_SERIALKEY {
    static constexpr PK id = PK::R_00_ADOP_SERIALKEY;
    Str szSERIALKEY;
    Byte nBTNSTATE;  // 1: the video can be shown
    Byte nRETRY;
    WIRE(szSERIALKEY, nBTNSTATE, nRETRY)
};

struct R_00_ADOP_ERR {
    static constexpr PK id = PK::R_00_ADOP_ERR;
    Str szMSG;
    Byte nTYPE;  // MESSAGE_WINDOW_TYPE
    Byte nBTNSTATE;
    WIRE(szMSG, nTYPE, nBTNSTATE)
};
