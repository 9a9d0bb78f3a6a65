#include <map>
#include <set>

#include "message_checks.h"
#include "protocol/main/all.h"

namespace {

using checks::Body, checks::Frame;

TEST(MainMessages, WhatIsWrittenReadsBackTheSame) { checks::WhatIsWrittenReadsBackTheSame<MainMessages>(); }

TEST(MainMessages, DamagedBodiesDoNoHarm) { checks::DamagedBodiesDoNoHarm<MainMessages>(); }

TEST(MainMessages, EveryIdIsUsedOnce) {
    std::set<PK> ids;
    std::map<std::pair<int, bool>, int> perServer;
    MainMessages::Each([&]<class Message>() {
        constexpr bool isRequest = requires(Message m) { m.send(); };
        ids.insert(Message::id);
        ++perServer[{static_cast<int>(Message::id) / 10000, isRequest}];
    });
    EXPECT_EQ(ids.size(), 345u);
    EXPECT_EQ(perServer, (std::map<std::pair<int, bool>, int>{{{0, false}, 152},
                                                              {{99, false}, 15},
                                                              {{98, false}, 8},
                                                              {{50, false}, 27},
                                                              {{0, true}, 108},
                                                              {{99, true}, 14},
                                                              {{98, true}, 7},
                                                              {{50, true}, 14}}));
    EXPECT_EQ(static_cast<int>(PK::PACKET_MAX), 500641);
}

TEST(MainMessages, MoneySplitsTowardZeroAndJoinsIn64Bits) {
    for (const auto& [amount, high, low] : {std::tuple<int64_t, int, int>{250'000'000'000, 2500, 0},
                                            {3'000'000'000, 30, 0},
                                            {123'456'789, 1, 23'456'789},
                                            {-150'000'000, -1, -50'000'000},
                                            {-50'000'000, 0, -50'000'000}}) {
        const st00_INT64 money = amount;
        EXPECT_EQ(money.nHI, high);
        EXPECT_EQ(money.nLO, low);
        EXPECT_EQ(int64_t{money}, amount);
    }
}

// clang-format off
TEST(MainMessages, BodiesAreTheOnesThatTheServersKnow) {
    const st00_PHOTO01 photo{.szPHOTO = "p", .nBIG_PHOTO = 1, .nVIPTYPE = 2};
    const st00_DS_BET bet{.nORDER = 1, .nBETPOS = BetPosition::XIU, .szNICK = "n", .szBETTIME = "t",
                          .stBETMONEY = 300'000'004, .stBOOKING_BET = 500'000'006};
    const struct {
        Bytes body;
        const char* frame;
    } cases[] = {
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

        // Main screen, lobby and rooms.
        {Body(R_00_REF_MAINMYINFO01{.szID = "id", .szNICK = "ni", .nSEX = 1, .stPHOTO = photo,
                                    .nACCOUNTTYPE = ACCOUNTTYPE::FACEBOOK, .szFACEBOOKIDNO = "fb", .nMYMONEY_H = 1,
                                    .nMYMONEY_L = 2, .nMYCASH_H = 3, .nMYCASH_L = 4, .szUSERIP = "ip",
                                    .stMYLEVEL = {.nCURLEVEL = 5, .nCURLEVELPER = 6}}),
         "'id' 'ni' 01 'p' 01 02 01 'fb' 01000000 02000000 03000000 04000000 'ip' 05 06"},
        {Body(R_00_CHECK_ASSETBUNDLE01{.szGAMECODE = "41",
                                       .lBUNDLELIST = {{.szURL = "u", .nVERSIONIDX = 1, .nVOLUME = 2}}}),
         "'41' 01000000 'u' 01000000 02000000"},
        {Body(R_00_REF_GAMEPLAYSET01{
             .lPLAYERLIST = {{.szFILTERNAME = "all"},
                             {.szFILTERNAME = "4", .nCOUNT = 4, .nCURRENTSET = 1, .nCOLOR = 2}},
             .lANTELIST = {{.szFILTERNAME = "a", .nANTEMONEY_H = 1, .nANTEMONEY_L = 2, .nCURRENTSET = 3, .nCOLOR = 4}},
             .lOPTIONLIST = {{.szFILTERNAME = "o", .nOPTIONIDX = 1, .nCURRENTSET = 2, .nCOLOR = 3}},
             .nUSEFILTER_PLAYER = 1, .nUSEFILTER_ANTE = 2, .nUSEFILTER_OPTION = 3}),
         "02000000 'all' 00 00 00 '4' 04 01 02 01000000 'a' 01000000 02000000 03 04"
         "01000000 'o' 01000000 02 03 01 02 03"},
        {Body(S_00_REQ_QUICKJOIN01{.nPLAYERCOUNT = 4, .nANTEMONEY_H = 123, .nANTEMONEY_L = 45, .nOPTIONIDX = 6,
                                   .nIDX = 154322}),
         "D25A0200 04 7B000000 2D000000 06000000"},
        {Body(R_00_REF_ROOMLIST01{.lROOMLIST = {{.nROOMNO = 1, .nANTEMONEY_H = 2, .nANTEMONEY_L = 3, .nOPTIONIDX = 4,
                                                 .nCURCOUNT = 1, .nMAXCOUNT = 4,
                                                 .lUSERLIST = {{.szNICK = "ann", .nSEX = 1, .stPHOTO = photo}}},
                                                {.nROOMNO = 2}}}),
         "02000000 01000000 02000000 03000000 04000000 01 04 01000000 'ann' 01 'p' 01 02"
         "02000000 00000000 00000000 00000000 00 00 00000000"},

        // Social. The hand counts have a narrow count of their own.
        {Body(R_00_REF_USERINFO_GAME01{
             .lRECORDSETLIST = {{.nDEFAULT = 1, .szGAMECODE = "01", .szBESTWINMONEYJOKBO = "a,b", .nBESTWINMONEY_H = 2,
                                 .nBESTWINMONEY_L = 3, .szBESTJOKBOMONTH = "c", .nBESTJOKBOMONEY_H = 4,
                                 .nBESTJOKBOMONEY_L = 5, .nTOTALGAMECOUNT = 6, .nWINGAMECOUNT = 7,
                                 .nDM_WINGAMECOUNT = 8, .lJOKBOCOUNTLIST = {9, 10}}}}),
         "01000000 01 '01' 'a,b' 02000000 03000000 'c' 04000000 05000000 06000000 07000000 08000000"
         "0200 09000000 0A000000"},
        {Body(R_00_SHOW_USERINFO_FRAME01{
             .nISME = 1, .nISBLOCKEDUSER = 2, .szNICK = "ni", .nSEX = 3, .stPHOTO = photo, .nGAMEMONEY_H = 4,
             .nGAMEMONEY_L = 5, .nCASH_H = 6, .nCASH_L = 7, .nLIKECOUNT = 8, .szSTATUSMSG = "st",
             .stUSERLEVEL = {.nCURLEVEL = 9, .nCURLEVELPER = 10}, .nBTN_GIFT = 11, .nISLIKED = 12, .nISFRIEND = 13,
             .nHIDECASH = 14}),
         "01 02 'ni' 03 'p' 01 02 04000000 05000000 06000000 07000000 08000000 'st' 09 0A 0B 0C 0D 0E"},
        {Body(R_00_REF_MESSAGELIST01{.nMAXCOUNT = 50, .nCURRENTCOUNT = 1,
                                     .lMESSAGELIST = {{.nMSGTYPE = MSGTYPE__SYSTEM_NORMAL, .nIDX_H = 1, .nIDX_L = 2,
                                                       .szNICK = "ni", .nSEX = 9, .stPHOTO = photo, .szMESSAGE = "me",
                                                       .szDATE = "da", .szLINK_URL = "li"}}}),
         "32 01 01000000 07 01000000 02000000 'ni' 09 'p' 01 02 'me' 'da' 'li'"},
        {Body(S_00_REQ_ADDFRIEND01{.szNICK = "bob", .nMSG_TYPE = MSGTYPE__INVITE_ACCEPT, .nMSGIDX_H = 1, .nMSGIDX_L = 2,
                                   .nIDX = 1}),
         "01000000 'bob' 00 02 01000000 02000000"},
        {Body(S_00_REQ_DELMESSAGE01{.nDELETEALL = 1, .nIDX = 1}), "01000000 01 00000000 00000000"},
        {Body(R_00_SHOW_GIFTBOX01{.nBTN_ADDFBFRIENDS = 1,
                                  .stREWARDDATA = {.nMAXFBFRIENDCNT = 1, .nCURFBFRIENDCNT = 2, .nREWARDMONEY_L = 3,
                                                   .nREMAINTIMESEC = 4},
                                  .lGIFTLIST = {{.nIDX_H = 1, .nIDX_L = 2, .szNICK = "ni", .nSEX = 3, .stPHOTO = photo,
                                                 .nREWARDMONEY_H = 4, .nREWARDMONEY_L = 5, .szMESSAGE = "me",
                                                 .nBTN_RECEIVE = 6, .nGIFTNO = 7}}}),
         "01 01000000 02000000 03000000 04000000"
         "01000000 01000000 02000000 'ni' 03 'p' 01 02 04000000 05000000 'me' 06 07000000"},
        {Body(R_00_GIFTHISTORY01{.nCURPAGE = 1, .nMAXPAGE = 2,
                                 .lHISTORYLIST = {{.szNICK = "ni", .szDATE = "da", .stGIFTMONEY = 100'000'002}}}),
         "01 02 01000000 'ni' 'da' 01000000 02000000"},

        // Shop and safe box. The order ids have a narrow count, too.
        {Body(S_00_REQ_IABCONSUMEORDER01{.lORDERIDLIST = {"77", "78"}, .nIDX = 1}), "01000000 0200 '77' '78'"},
        {Body(R_00_DATA_IABCONSUMEORDER01{}), "0000"},
        {Body(R_00_SHOW_SHOP02{.nGAMEMONEY_H = 1, .nGAMEMONEY_L = 2, .nCASH_H = 3, .nCASH_L = 4, .nREVIEWMODE = 5,
                               .nBTN_COUPON = 6, .nRECOMMEND = 7, .nBTN_SMS = 8,
                               .lSHOPBTNS = {{.nSTATE = 1, .nTYPE = GOODSTYPE::SMS, .szTEXT = "te"}},
                               .szHELPURL = "he"}),
         "01000000 02000000 03000000 04000000 05 06 07 08 01000000 01 03 'te' 'he'"},
        {Body(R_00_SHOW_SAFE01{.szSAFESESSIONID = "se", .nSAFEMONEY_H = 1, .nSAFEMONEY_L = 2, .nMYMONEY_H = 3,
                               .nMYMONEY_L = 4, .nREMAINCOUNT = 5,
                               .lMONEYITEMLIST = {{.nGAMEMONEY_H = 6, .nGAMEMONEY_L = 7}}}),
         "'se' 01000000 02000000 03000000 04000000 05000000 01000000 06000000 07000000"},
        {Body(S_00_REQ_SAFEINOUT01{.szSAFESESSIONID = "se", .nMOVETYPE = SAFEMOVETYPE::RETRIEVAL, .nMOVEMONEY_H = 1,
                                   .nMOVEMONEY_L = 2, .nIDX = 1}),
         "01000000 'se' 02 01000000 02000000"},
        {Body(R_00_SHOW_FREECHARGEFORM01{.nREMAINCOUNT = 1, .nMIN_MONEY_L = 2, .nMAX_MONEY_L = 3, .nSPEED = 150,
                                         .nBTN_SHOT = 4, .nREMAINTIME = 5}),
         "01 02000000 03000000 96 04 05000000"},

        // Quests and tournaments. A match begins with its winners.
        {Body(R_00_SUCC_QUESTREWARD01{
             .lTABLIST = {{.nTABIDX = QUESTTAB::DAY, .nCOMPLETECNT = 2, .nQUESTCNT = 3, .nREWORDCNT = 4, .nCURTAB = 5}},
             .stREWARDQUEST = {.szQUESTCODE = "q", .szICONCODE = "i", .szTITLE = "t", .szMESSAGE = "m", .nCURVALUE = 1,
                               .nMAXVALUE = 2, .nREWARDMONEY_H = 3, .nREWARDMONEY_L = 4, .nQUESTSTATE = 5},
             .nBEFOREMONEY_H = 6, .nBEFOREMONEY_L = 7, .nAFTERMONEY_H = 8, .nAFTERMONEY_L = 9}),
         "01000000 01 02 03 04 05 'q' 'i' 't' 'm' 01000000 02000000 03000000 04000000 05"
         "06000000 07000000 08000000 09000000"},
        {Body(R_00_SHOW_DMMATCHLIST01{
             .lMATCHLIST = {{.lWINNER = {{.szNICK = "ni", .stPHOTO = photo, .nGETMONEY_H = 1, .nGETMONEY_L = 2}},
                             .nBUYINMONEY_H = 3, .nBUYINMONEY_L = 4, .nPLAYRATEPER = 5, .nBTN_JOINABLE = 6,
                             .nSTART_SEC = -5, .nEND_SEC = 90}},
             .szGUIDEURL = "gu"}),
         "01000000 01000000 'ni' 'p' 01 02 01000000 02000000 03000000 04000000 05000000 06 FBFFFFFF 5A000000 'gu'"},

        // Mini games.
        {Body(R_00_MINI_BET_RESULT_HIS{.szGAMECODE = "52",
                                       .lHIS = {{.stGAME_IDX = 100'000'002, .szDATE = "da",
                                                 .nWINTYPE = BetPosition::RED, .stRESULT_MONEY = -100'000'002}}}),
         "'52' 01000000 01000000 02000000 'da' 03 FFFFFFFF FEFFFFFF"},
        {Body(R_00_DS_GAMEINFO{.szNICK = "ni", .nSTEP = TAIXIUSTEP::IS_BET, .nSEC = 1,
                               .lBTNS = {{.nINDEX = 7, .nSTATE = 2, .szMSG = "ms", .stMONEY = 3}},
                               .stHI = {.stTOTAL = 4, .stUSERBET = {.stTOTAL = 5, .stBOOKING = 6}, .nBETCOUNT = 7},
                               .stLOW = {.nBETCOUNT = 8}, .stGAME_IDX = 9, .stHAVEMONEY = 10}),
         "'ni' 03000000 01000000 01000000 07 02 'ms' 00000000 03000000"
         "00000000 04000000 00000000 05000000 00000000 06000000 07000000"
         "00000000 00000000 00000000 00000000 00000000 00000000 08000000 00000000 09000000 00000000 0A000000"},
        {Body(S_00_REQ_DS_BET{.stBET = bet, .nIDX = 1}),
         "01000000 01000000 02 'n' 't' 03000000 04000000 05000000 06000000"},
        {Body(R_00_SR_RACE_INFO{
             .stGAME_IDX = 1,
             .lSNAIL_RED = {{.nORDER = 1, .nSTARTTIME = 2, .nMOVETIME = 3, .nTRAVELRANGE = 4, .nEVENT = 5}},
             .lSNAIL_YELLOW = {{.nORDER = 6}}, .nWINNER = BetPosition::YELLOW, .nRACE_PAST_SEC = 7}),
         "00000000 01000000 01000000 01 02000000 03000000 04000000 05 00000000"
         "01000000 06 00000000 00000000 00000000 00 05 07000000"},
        {Body(S_00_REQ_SR_BET{.szGAMECODE = "52", .szID = "id", .szNICK = "ni",
                              .stBET = {.nBETPOS = BetPosition::BLUE, .szNICK = "ni", .stBETMONEY = 100}, .nIDX = 1}),
         "01000000 '52' 'id' 'ni' 00000000 04 'ni' '' 00000000 64000000"},

        // The neighbours, whose requests carry no number.
        {Body(R_99_CR_EXE_SENDMESSAGE_TEXT01{
             .nTARGETTYPE = 1, .szTARGETID = "ta", .szGAMECODE = "41", .nCHANNELLEVEL = 2, .nCHNO = 3, .nROOMNO = 4,
             .nMESSAGEFORM = 5, .nSKIP = 6, .szTITLE = "ti", .szMESSAGE = "me", .nOKBTNACTION = 7, .szNEXTSCENE = "ne",
             .szOPENURL = "op", .nDISCONNECT = 8, .nCLOSESEC = 9, .nMSGTYPE = 10, .szJACKPOT_PHOTO = "ph",
             .szJACKPOT_MESSAGE = "jm"}),
         "01 'ta' '41' 02 03000000 04000000 05 06 'ti' 'me' 07 'ne' 'op' 08 09 0A000000 'ph' 'jm'"},
        {Body(S_99_CR_REQ_AUTHCHANNEL01{.nCHANNELTYPE = 1, .szIP = "ip", .nPORT = 2, .nCHNO = 3, .szAUTHKEY = "au"}),
         "01 'ip' 02000000 03000000 'au'"},
        {Body(S_98_EC_REQ_UPDATEUSER01{.nUPDATETYPE = 2}), "02 00000000"},
        {Body(R_98_EC_REC_USERIN01{.stUSER = {.szID = "id", .szNICK = "ni", .nSEX = 1, .stPHOTO = photo, .nLEVEL = 3,
                                              .nGCODE = 4, .nCHLV = 5, .nBEFORECHLV = 6}}),
         "'id' 'ni' 01 'p' 01 02 03 04 05 06"},
        {Body(S_50_MEC_REQ_OPENGAME{.szGAMECODE = "51", .szID = "id", .szNICK = "ni", .nSVR_IDX = 1}),
         "'51' 'id' 'ni' 01000000"},
        {Body(R_50_MEC_DS_BET{.szGAMECODE = "51", .szID = "id", .szNICK = "ni", .stBET = bet}),
         "'51' 'id' 'ni' 01000000 02 'n' 't' 03000000 04000000 05000000 06000000"},
    };
    for (const auto& [body, frame] : cases) EXPECT_EQ(body, Frame(frame)) << frame;
}
// clang-format on

}  // namespace
