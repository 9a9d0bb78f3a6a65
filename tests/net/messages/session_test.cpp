/*
 * Checks the main server's session messages in two ways: CHECK_MESSAGES is given a list of message
 * types, and ExpectBodies compares the bodies of a few filled messages with text written out by
 * hand. Body is called on a message built in place, so no socket or running server takes part. The
 * hand-written text fixes the order and width of the fields, so a field moved, widened or dropped
 * in a compared message shows up as a difference.
 */
#include "protocol/main/session.h"

#include "protocol/main/main_screen.h"
#include "protocol/types.h"
#include "tests/net/message_checks.h"

namespace {

using SessionMessages =
    Types<R_00_CONNECTED, R_00_SUCC_LOGIN01, S_00_REQ_DISOTHERCONNECT01, S_00_REQ_LOGIN01, S_00_REQ_RELOGIN_MAIN01,
          S_00_REQ_RELOGIN_LOBBY01, S_00_DICONNECTED, R_00_SHOW_ALREADYCONNECTED01, R_00_REF_AUTHINFO01,
          R_00_DATA_TIMEOUT, S_00_REQ_PING01, R_00_REF_PING01, S_00_REQ_DELAYPING01, R_00_SHOW_NOTICEMSG01,
          R_00_SHOW_SCENE01, R_00_OFF_LOADINGCIRCLE01, R_00_SHOW_INCOMIUI, R_00_SHOW_WEBURL01, S_00_REQ_EVENTWEBVIEW01,
          S_00_REQ_NPCMSG01, R_00_EVENTWEBVIEWBTN01, R_00_EVENTWEBVIEW01, R_00_NPCMSG01, R_00_RANK_URL01,
          R_00_DATA_MAIUIDEINFO01, S_00_REQ_CHANGELANG, R_00_REF_CHANGELANG, S_00_REQ_TUTORIALSTART01,
          S_00_REQ_TUTORIALPOP01, R_00_SHOW_TUTORIALPOP01, R_00_SHOW_RECONNECTGAME01, S_00_REQ_RECONNECTGAME01,
          R_00_RECON_GAMECHANNEL01, S_00_REQ_ADOP_SERIALKEY, R_00_ADOP_STATE, R_00_ADOP_SERIALKEY, R_00_ADOP_ERR,
          R_00_REF_MAINMYINFO01, R_00_REF_MAINMYASSET01, S_00_REQ_REFRESHASSET01, R_00_REF_REFRESHASSET01,
          R_00_REF_USERINFO_GAME02, S_00_REQ_GAMELIST01, R_00_REF_MAINGAMELIST01, R_00_REF_GAMECCUDATA01,
          S_00_REQ_ENTERGAME01, S_00_REQ_BUNDLECHECKDONE01, R_00_CHECK_ASSETBUNDLE01, S_00_REQ_OTHERGAMES01,
          R_00_SHOW_OTHERGAMES01, R_00_DATA_OTHERGAMES01>;
// The types are gathered under one name first, because the preprocessor would split a bare
// Types<...> at its commas and pass it as many macro arguments. A message that is not in the list
// gets no check from this line.
CHECK_MESSAGES(SessionMessages)

// clang-format off
TEST(SessionBodies, MatchTheServerFormat) {
    // Used inside R_00_REF_MAINMYINFO01 below, where it comes out as 'p' 01 02 between the sex and
    // the account type. A nested struct is written in place, with no count or length before it.
    const st00_PHOTO01 photo{.szPHOTO = "p", .nBIG_PHOTO = 1, .nVIPTYPE = 2};
    // In the expected text, strings stand in quotes and numbers are hex bytes, lowest byte first:
    // 154321 is 0x25AD1, so four bytes give D15A0200, and port 9000 is 0x2328, so 28230000. A
    // one-byte -1 is FF. Designated initialisers follow the order of declaration, so nIDX is
    // declared last in the login request, yet it leads the body. A list starts with a four-byte
    // count, as in the 01000000 before the bundle's 'u'. The fields mostly have different values,
    // so that two swapped fields change the text.
    checks::ExpectBodies({
        // Session.
        {Body(R_00_CONNECTED{}), ""},
        {Body(S_00_DICONNECTED{}), ""},
        {Body(S_00_REQ_PING01{.nIDX = 154321}), "D15A0200"},
        {Body(S_00_REQ_LOGIN01{.szID = "ann", .szSID = "key", .nCLIENTCODE = CLIENTCODE::BOARD1,
                               .nPLATFORMCODE = PLATFORMCODE::PC, .nLANGCODE = LANGCODE::LOCAL, .szVERSION = "1.0",
                               .szPARTNERID = "pa", .szIMEICODE = "im", .szDEVICEINFO = "[a][b]c",
                               .szPUSHDEVICEID = "", .nNETWORKTYPE = NETWORKTYPE::LAN, .nCURSCENECODE = -1,
                               .szGAMECODE = "41", .nFORCELOGIN = 1, .szDEVICEID = "dev", .nIDX = 154321}),
         "D15A0200 'ann' 'key' 01 03 01 '1.0' 'pa' 'im' '[a][b]c' '' 01 FF '41' 01 'dev'"},
        {Body(R_00_SHOW_NOTICEMSG01{.nMESSAGEFORM = MESSAGEFORM::JACKPOT, .nSKIP = 1, .szTITLE = "ti",
                                    .szMESSAGE = "me", .nOKBTNACTION = OKBTNACTION::RELOGIN, .szNEXTSCENE = "Login",
                                    .szOPENURL = "url",
                                    .nDISCONNECT = 1, .nCLOSESEC = 5, .szJACKPOT_PHOTO = "ph",
                                    .szJACKPOT_MESSAGE = "jm"}),
         "02 01 'ti' 'me' 07 'Login' 'url' 01 05 'ph' 'jm'"},
        {Body(R_00_RECON_GAMECHANNEL01{.szIP = "::1", .nPORT = 9000, .nCHNO = 101, .nISCREATE = 1, .nANTE_H = 2,
                                       .nANTE_L = 3, .nOPTIONIDX = 4, .nPLAYERCNT = 5, .nROOMNO = 6, .szGAMECODE = "41",
                                       .nUS_ANTE_H = 7, .nUS_ANTE_L = 8, .nUS_OPTIONIDX = 9, .nUS_PLAYERCNT = 10}),
         "'::1' 28230000 65000000 01 02000000 03000000 04000000 05 06000000 '41' 07000000 08000000 09000000 0A000000"},
        {Body(R_00_DATA_MAIUIDEINFO01{.nISFIRSTLOGIN = 1, .nISDAYFIRSTLOGIN = 2, .nSAFEUSELEVEL = 3, .nUNLOCKEDSAFE = 4,
                                      .nSAFEMONEY_H = 5, .nSAFEMONEY_L = 6, .nINPHOTOREVIEW = 7, .nBUYMYFEE = 8,
                                      .nQUESTREWARDCNT = 9}),
         "01 02 03 04 05000000 06000000 07 08 09000000"},
        {Body(R_00_ADOP_SERIALKEY{.szSERIALKEY = "k", .nBTNSTATE = 1, .nRETRY = 2}), "'k' 01 02"},
        // Main screen.
        {Body(R_00_REF_MAINMYINFO01{.szID = "id", .szNICK = "ni", .nSEX = 1, .stPHOTO = photo,
                                    .nACCOUNTTYPE = ACCOUNTTYPE::FACEBOOK, .szFACEBOOKIDNO = "fb", .nMYMONEY_H = 1,
                                    .nMYMONEY_L = 2, .nMYCASH_H = 3, .nMYCASH_L = 4, .szUSERIP = "ip",
                                    .stMYLEVEL = {.nCURLEVEL = 5, .nCURLEVELPER = 6}}),
         "'id' 'ni' 01 'p' 01 02 01 'fb' 01000000 02000000 03000000 04000000 'ip' 05 06"},
        {Body(R_00_CHECK_ASSETBUNDLE01{.szGAMECODE = "41",
                                       .lBUNDLELIST = {{.szURL = "u", .nVERSIONIDX = 1, .nVOLUME = 2}}}),
         "'41' 01000000 'u' 01000000 02000000"},
    });
}
// clang-format on

}  // namespace
