#include "engine/base/log.h"
#include "message_checks.h"
#include "protocol/room/all.h"
#include "protocol/room/buttons.h"
#include "protocol/room/times.h"

#define SAME_ID(dir, server, kind, n) static_assert(dir##_##server##_##kind::id == server * 10000 + n);
ROOM_IDS(SAME_ID)

namespace {

using checks::Body, checks::Frame;

TEST(RoomMessages, WhatIsWrittenReadsBackTheSame) { checks::WhatIsWrittenReadsBackTheSame<RoomMessages>(); }

TEST(RoomMessages, DamagedBodiesDoNoHarm) { checks::DamagedBodiesDoNoHarm<RoomMessages>(); }

TEST(RoomMessages, AnIdTellsItsName) {
    for (const auto& [id, name] : {std::pair(360001, "R_36_CONNECTED"),
                                   {370137, "R_37_CHAIRSTATE"},
                                   {370237, "R_37_DMROUND"},
                                   {380144, "S_38_SET_VOICE"},
                                   {380238, "R_38_DMGIVEUPBUYIN"},
                                   {390136, "R_39_GAMERESULT"},
                                   {400150, "R_40_LASTCARDSCORE"},
                                   {410150, ""},
                                   {970400, "S_97_REQ_CHEAT"}})
        EXPECT_EQ(RoomMessageName(id), name);
}

TEST(RoomMessages, BodiesAreTheOnesThatTheServersKnow) {
    const stINT64 money = 300'000'005;
    const stUSERMONEY balance{money, -100'000'002};
    const stLEVEL level{7, 1, 2, 3, 1};
    const List<stTIME> times{{2, 500}};
    const List<stBUTTONSET> buttons{{11, 1, "b", money}};
    const List<stCARD> cards{{1, 4}, {13, 1}};
    // clang-format off
    const struct {
        Bytes body;
        const char* frame;
    } cases[] = {
        // Session: only the framework server names the game.
        {Body(R_36_CONNECTED{}), ""},
        {Body(R_97_CONNECTED{.szGAMECODE = "39"}), "'39'"},
        {Body(S_41_PING{.nIDX = 154321}), "D15A0200"},
        {Body(S_97_PING{.szGAMECODE = "39", .nIDX = 154321}), "D15A0200 '39'"},
        {Body(S_97_CONNECT_INFO{.szID = "ann", .szPWD = "key", .nCHANNELNO = 101, .nOSTYPE = 3, .nLANG = 1,
                                .szVERSION = "1.0", .szPROVIDEID = "p", .stUSER_ANTE = money, .nUSER_OPT = 4,
                                .nUSER_PLAYCNT = 5, .nMAKE = 1, .stINFO = {9, 1, 2, 3, 4, 5, money, 6, 7},
                                .nROOMMOVE = 1, .nFROMCHANNEL = 8, .nIDX = 1}),
         "01000000 '' 'ann' 'key' 65000000 03 01 '1.0' 'p' 03000000 05000000 04 05 01 "
         "09000000 01 02 03 04 05 03000000 05000000 06 07 01 08000000"},
        {Body(R_41_MESSAGE{.szMSG = "m", .nTYPE = 1, .nDISCONNECT = 2, .nCLOSESEC = 3}), "'m' 01 02 03"},
        {Body(R_97_MESSAGE{.szMSG = "m", .nTYPE = 1, .nDISCONNECT = 2, .nREQ_GOSHOP = 4, .nCLOSESEC = 3}),
         "'' 'm' 01 02 04 03"},
        {Body(R_36_INTOROOMOK{1, 2, 3, 4, 5, 6, 7, 8, 9, 10, 11, 12, 13, {}, {}, 14, 15}),
         "01000000 02000000 03 04 05 06 07 08 09 0A 00000000 0B000000 00000000 0C000000 00000000 0D000000 0E 0F"},
        {Body(R_38_INTOROOMOK{1, 2, 3, 4, 5, 6, 7, 8, 9, 10, 11, 12, {}, 13, 16, 14, 15}),
         "01000000 02000000 03 04 05 06 07 08 09 0A 00000000 0B000000 00000000 0C000000 00000000 0D000000 "
         "00000000 10000000 0E 0F"},
        {Body(R_40_EXIT{.stUSER = {2, "u"}, .szIP = "::1", .nPORT = 9000, .nCHNO = 4}),
         "02 'u' '::1' 28230000 04000000"},

        // Players: the framework server's photo has a VIP type, hold'em sends a balance as two amounts.
        {Body(R_37_USERINFO{.stUSER = {1, "u"}, .nSEX = 1, .stLV = level, .stPHOTO = {2, "p", 3, 4}, .stMONEY = money,
                            .szSTATUSMSG = "hi", .nBLOCK = 1, .nLIKE = 2, .nADDFRIEND = 3, .nLIKECNT = 4,
                            .lBTN = buttons}),
         "01 'u' 01 07 00000000 01000000 00000000 02000000 00000000 03000000 01 02 'p' 03000000 04000000 "
         "03000000 05000000 'hi' 01 02 03 04000000 01000000 0B 01 'b' 03000000 05000000"},
        {Body(R_36_CHAIRSTATE{.lCHAIRS = {{{1, "u"}, {2, "p", 3, 4}, 1, balance, {}, {}, 2, 3, 4, 5}}}),
         "01000000 01 'u' 02 'p' 03000000 04000000 01 03000000 05000000 FFFFFFFF FEFFFFFF 02 03 04 05"},
        {Body(R_38_CHAIRSTATE{.lCHAIRS = {{{1, "u"}, {2, "p", 3, 4}, 1, {}, money, 9, 2, 3, 4, 5}}}),
         "01000000 01 'u' 02 'p' 03000000 04000000 01 03000000 05000000 00000000 09000000 02 03 04 05"},
        {Body(R_97_CHAIRSTATE{.lCHAIRS = {{{1, "u"}, {2, "p", 3, 4, 6}, 1, balance, {}, {}, 2, 3, 4, 5}}}),
         "'' 01000000 01 'u' 02 'p' 03000000 04000000 06000000 01 03000000 05000000 FFFFFFFF FEFFFFFF 02 03 04 05"},
        {Body(R_41_CHAIRMOD{.stUSER = {1, "u"}, .nNEXTSTATE = 300, .stTO = {.stUSER = {1, "u"}, .nSTATE = 2}}),
         "01 'u' 2C010000 00 '' 00 '' 00000000 00000000 00 00000000 00000000 00000000 00000000 00 00 00 00 "
         "01 'u' 00 '' 00000000 00000000 00 00000000 00000000 00000000 00000000 02 00 00 00"},
        {Body(R_36_SENDTO_TIP{.stUSER = {1, "u"}, .nTIME = 9, .stHAVEMONEY = balance, .stTIP = 4, .szTIP_MSG = "t"}),
         "01 'u' 09000000 03000000 05000000 FFFFFFFF FEFFFFFF 00000000 04000000 't'"},
        {Body(R_38_SENDTO_TIP{.stUSER = {1, "u"}, .nTIME = 9, .stMONEY = money, .stGAP_MONEY = 6, .stTIP = 4}),
         "01 'u' 09000000 03000000 05000000 00000000 06000000 00000000 04000000 ''"},
        {Body(R_97_SENDTO_TIP{.stUSER = {1, "u"}, .stHAVEMONEY = balance, .stTIP = 4, .szGAMECODE = "39"}),
         "'39' 01 'u' 03000000 05000000 FFFFFFFF FEFFFFFF 00000000 04000000 ''"},
        {Body(S_38_SET_VOICE{.nVOICE = 2, .nIDX = 1}), "01000000 02"},

        // Steps and controls.
        {Body(R_41_GAMESTEP{.nSTEP = 2, .nSTEPTIME = 2500}), "02 C4090000"},
        {Body(R_97_GAMESTEP{.nSTEP = 2, .nSTEPTIME = 2500, .nSTART_END = 1, .stUSER = {3, "u"}}),
         "'' 02 C4090000 01 03 'u'"},
        {Body(R_36_CURRENTSUN{.stUSER = {3, "u"}}), "03 'u'"},
        {Body(R_38_CURRENTSUN{.stUSER = {3, "u"}, .nTIME = 1}), "03 'u' 01000000"},
        {Body(R_38_CHECKOK{.nSTEP = 14, .stUSER = {3, "u"}}), "0E 03 'u'"},
        {Body(R_97_CHECKOK{.stUSER = {3, "u"}}), "'' 03 'u'"},
        {Body(S_36_REQ_AUTOSET{.nAUTOSTATE = 1}), "00000000 01"},
        {Body(S_38_REQ_AUTOSET{.nBUYIN_IDX = 61, .nKEEP_IDX = 66, .nSTYLE_IDX = 70, .nAUTOSTATE = 1}),
         "00000000 3D 42 46 01"},
        {Body(S_97_REQ_AUTOSET{.nAUTOSTATE = 1, .nAUTO_TYPE = 2}), "00000000 '' 01 02"},
        {Body(R_38_BUYININFO{1, money, 2, 3, 4, 5}),
         "01000000 03000000 05000000 00000000 02000000 00000000 03000000 04000000 05"},
        {Body(R_97_BUYININFO{1, money, 2, 3, 4}),
         "'' 01000000 03000000 05000000 00000000 02000000 00000000 03000000 04000000"},
        {Body(R_38_GIVEUP{.stUSER = {3, "u"}, .nMOVETIME = 1, .stBETMONEY = money}),
         "03 'u' 01000000 03000000 05000000"},
        {Body(R_39_GIVEUP{.stUSER = {3, "u"}, .stBETMONEY = money}), "03 'u' 03000000 05000000"},
        {Body(R_97_GIVEUP{.stUSER = {3, "u"}, .stBETMONEY = money}), "'' 03 'u' 03000000 05000000"},

        // Zivized: the duel adds its card score and the mission's multiplier.
        {Body(S_41_CARDREG{.stREG = {{0, "u"}, cards, 0}, .nIDX = 1}), "01000000 00 'u' 02000000 01 04 0D 01 00"},
        {Body(R_41_CARDREG{16, 9, times, {{1, "u"}, cards, 2}, 3, 1}),
         "10 09000000 01000000 02 F4010000 01 'u' 02000000 01 04 0D 01 02 03 01"},
        {Body(R_40_CARDREG{16, 9, times, {{1, "u"}, cards, 2}, 3, 1, 7, 8}),
         "10 09000000 01000000 02 F4010000 01 'u' 02000000 01 04 0D 01 02 03 01 07000000 08000000"},
        {Body(R_41_GAMEPASS{.nSTEP = 21, .stUSER = {1, "u"}, .lANITIME = times}), "15 01 'u' 01000000 02 F4010000"},
        {Body(R_40_GAMEPASS{.nSTEP = 21, .stUSER = {1, "u"}, .stCARDSCORE = {{2, "v"}, 3, 4}, .lANITIME = times}),
         "15 01 'u' 02 'v' 03000000 04000000 01000000 02 F4010000"},
        {Body(R_40_SETMISSION{.nSTEP = 11, .lANITIME = times, .nMISSION_TYPE = 4, .nMISSION_MULTI = 2}),
         "0B 01000000 02 F4010000 04 02"},
        {Body(R_40_MISSIONSTATE{1, 2, {kNoSeat, ""}, {3, "u"}, 4, times}),
         "01 02 FF '' 03 'u' 04 01000000 02 F4010000"},
        {Body(R_40_CARDOPEN{1, 2, {{{3, "u"}, times, {{1, 4}}, {{9, 2, {{51}}}}, 6}}}),
         "01 02000000 01000000 03 'u' 01000000 02 F4010000 01000000 01 04 01000000 09 02 01000000 33 06000000"},
        {Body(R_41_GAMESTATE{1, 2, {3, "s"}, {{{4, "u"}, 3, 1, 0, 1, money, cards}}, {{1, {{2, 3}}}}, 5, {}, {6, "h"},
                             7}),
         "01 02000000 03 's' 01000000 04 'u' 03 01 00 01 03000000 05000000 02000000 01 04 0D 01 "
         "01000000 01 01000000 02 03 05 06 'h' 07"},
        {Body(R_40_GAMESTATE{1, 2, {3, "s"}, {{{4, "u"}, 3, 1, 0, 1, money, {}, 9}}, {}, 5, 8, {6, "h"}, 7, 10}),
         "01 02000000 03 's' 01000000 04 'u' 03 01 00 01 03000000 05000000 00000000 09000000 00000000 05 08 06 'h' 07 "
         "0A000000"},

        // Susun.
        {Body(S_36_SETJOKBO{.nOVER = 0, .lCARDS = {BoardCard(40), BoardCard(55)}, .nIDX = 1}),
         "01000000 00 02000000 01 04 01 01 01 01"},
        {Body(R_36_RESULTPART{20, 9, 1, times, {{{1, "u"}, 2, {BoardCard(1)}}},
                              {{{1, "u"}, {}, 3, 4, {{{2, "v"}, 5, 6, 7, 8, 9, 10, 11, balance}}}}}),
         "14 09000000 01 01000000 02 F4010000 01000000 01 'u' 02 01000000 01 01 01 "
         "01000000 01 'u' 00000000 03 04 01000000 02 'v' 05 06 07 08 09 00000000 0A000000 00000000 0B000000 "
         "03000000 05000000 FFFFFFFF FEFFFFFF"},
        {Body(R_36_RESULTALLKILL{.nSTEP = 27, .lKILLINFO = {{{1, "u"}, 2, 3, balance, {{{4, "v"}, 5, 6, {}, {}}}}}}),
         "1B 00000000 00000000 01000000 01 'u' 00000000 02000000 00000000 03000000 03000000 05000000 FFFFFFFF FEFFFFFF "
         "01000000 04 'v' 00000000 05000000 00000000 06000000 00000000 00000000 00000000 00000000 00000000"},

        // Domino: the opened hands have their time in one byte.
        {Body(S_37_BONEREG{.stREG = {{1, "u"}, {5, 6, 27}}, .nREPLACE_NO = 2, .nIDX = 1}),
         "01000000 01 'u' 05000000 06000000 1B000000 02000000"},
        {Body(R_37_BONEREG{24, {{1, "u"}, {5, 6, 27}}, 9, times,
                           {{5, 6, 27}, {27, -1, 0, 3, 1}, {{1, 27, 2}}, {}, {4, 3, 1}}}),
         "18 01 'u' 05000000 06000000 1B000000 09000000 01000000 02 F4010000 05000000 06000000 1B000000 "
         "1B000000 FFFFFFFF 00 03000000 01 01000000 01000000 1B000000 02 00000000 00000000 00 00000000 00 "
         "04000000 03000000 01"},
        {Body(R_37_BONEOPEN{32, 5, times, {{{1, "u"}, {{5, 6, 27}}}}}),
         "20 05 01000000 02 F4010000 01000000 01 'u' 01000000 05000000 06000000 1B000000"},

        // Hold'em.
        {Body(S_38_REQ_BUYINSET{.nSIT_NO = 1, .stBUYINMONEY = money, .nBUYIN_PER = 50, .nAUTOBUYIN = 1, .nIDX = 2}),
         "02000000 01000000 03000000 05000000 32000000 01"},
        {Body(R_38_CURRENTTURN{15, {1, "u"}, 9, buttons, {buttons, 2, 3, 4, 5}, 6}),
         "0F 01 'u' 09000000 01000000 0B 01 'b' 03000000 05000000 01000000 0B 01 'b' 03000000 05000000 "
         "00000000 02000000 00000000 03000000 04000000 00000000 05000000 00000000 06000000"},
        {Body(R_38_BETTING{{1, "u"}, 19, 0, 2, 3, 9, 4, 5, {1, 6}}),
         "01 'u' 13 00 00000000 02000000 00000000 03000000 09000000 00000000 04000000 00000000 05000000 01 06"},

        // Rodave99: the history is the only list with a short count.
        {Body(S_39_BETTING{.nBTNIDX = 13, .nIDX = 1}), "01000000 0D 00000000 00000000"},
        {Body(R_39_BETTING{{1, "u"}, 19, 0, 2, 3, {}, 4, 5, {}, 6}),
         "01 'u' 13 00 00000000 02000000 00000000 03000000 00000000 04000000 00000000 05000000 00000000 06000000"},
        {Body(R_39_HISTORYMSG{.lMSGLIST = {"a", "bc"}}), "0200 'a' 'bc'"},
        {Body(R_39_GAMERESULT{{{{1, "u"}, balance, 7, 2, {{1, "u"}, 5, {{3, 4}}}}}, money}),
         "01000000 01 'u' 03000000 05000000 FFFFFFFF FEFFFFFF 00000000 07000000 02 01 'u' 05 "
         "01000000 03000000 04000000 03000000 05000000"},
        {Body(S_97_REQ_CHEAT{.szCHEATSTRING = "c", .szGAMECODE = "39", .nIDX = 1}), "01000000 '39' 'c'"},

        // Jackpots: times as a list, as fields and not at all.
        {Body(R_41_JACKPOTPREVIEW{.lANITIME = times, .szMSG = "j", .nPER = 80}), "01000000 02 F4010000 'j' 50"},
        {Body(R_38_JACKPOTPREVIEW{.nANITIME = 9, .szMSG = "j", .nPER = 80}), "09000000 'j' 50"},
        {Body(R_97_JACKPOTPREVIEW{.szMSG = "j", .nPER = 80, .nISPLAYING = 1}), "'' 'j' 50 01"},
        {Body(R_36_JACKPOTPOS{.lANITIME = times, .nFROM_POS = 1, .nTO_POS = kNoSeat, .stMONEY = money}),
         "01000000 02 F4010000 01 FF 03000000 05000000"},
        {Body(R_38_JACKPOTPOS{.nMOVETIME = 9, .nFROM_POS = 1, .nTO_POS = 2, .stMONEY = money}),
         "09000000 01 02 03000000 05000000"},
        {Body(R_97_JACKPOTPOS{.nFROM_POS = 1, .nTO_POS = 2, .stMONEY = money}), "'' 01 02 03000000 05000000"},
        {Body(R_37_JACKPOTOPEN{.stMONEY = money, .szMSG = "j", .nTO_POS = 2, .lANITIME = times}),
         "03000000 05000000 'j' 02 01000000 02 F4010000"},
        {Body(R_38_JACKPOTOPEN{.nANITIME = 8, .stMONEY = money, .szMSG = "j", .nMOVETIME = 9, .nTO_POS = 2}),
         "08000000 03000000 05000000 'j' 09000000 02"},
        {Body(R_97_JACKPOTOPEN{.stMONEY = money, .szMSG = "j", .nTO_POS = 2, .nISPLAYING = 1}),
         "'' 03000000 05000000 'j' 02 01"},
        {Body(R_40_RESULTJACKPOT{1, 2, 3, times, {}, {}, {}, 4, money, 5, balance}),
         "01 02000000 03 01000000 02 F4010000 04 03000000 05000000 00000000 05000000 03000000 05000000 "
         "FFFFFFFF FEFFFFFF"},
        {Body(R_38_RESULTJACKPOT{1, 2, 3, {}, 7, 8, 9, 4, money, 5}),
         "01 02000000 03 07000000 08000000 09000000 04 03000000 05000000 00000000 05000000"},
        {Body(R_97_RESULTJACKPOT{{}, {}, 3, {}, {}, {}, {}, 4, money, 5, balance}),
         "'' 03 04 03000000 05000000 00000000 05000000 03000000 05000000 FFFFFFFF FEFFFFFF"},
        {Body(R_41_SYSTEMJACKPOT{1, 2, 3, times, {4, "u"}, money, 5, balance}),
         "01 02000000 03 01000000 02 F4010000 04 'u' 03000000 05000000 00000000 05000000 03000000 05000000 "
         "FFFFFFFF FEFFFFFF"},

        // Tournaments.
        {Body(S_38_REQ_DMREBUYIN{.nREQCODE = 1, .nIDX = 2}), "02000000 01"},
        {Body(R_38_DMWINNER{1, {{{2, "u"}, money, 3, "p", 1, 4}}, 5, 6, 7}),
         "01 01000000 02 'u' 03000000 05000000 00000000 03000000 'p' 01 00000000 04000000 05000000 06000000 07000000"},
        {Body(R_37_DMRESULTINFO{1, 2, {{{3, "u"}, 4, 5, {{6, 7}}}}}),
         "01 02000000 01000000 03 'u' 00000000 04000000 00000000 05000000 01000000 06 00000000 07000000"},
    };
    // clang-format on
    for (const auto& [body, frame] : cases) EXPECT_EQ(body, Frame(frame)) << frame;
}

TEST(RoomMessages, ARequestThatDoesNotFitIsNotSent) {
    const S_36_SETJOKBO cards{.nOVER = 1, .lCARDS = {BoardCard(1), BoardCard(2)}};
    EXPECT_EQ(wire::SizeOf(cards), Body(cards).size());

    std::string logged;
    const auto log = std::exchange(EngineLog::sink, [&](const std::string& line) { logged = line; });
    const auto sent = [](size_t id, size_t text) {
        S_41_REQ_CHAT chat{.szREQID = std::string(id, 'i'), .szMSG = std::string(text, 't')};
        chat.send();
        return chat.nIDX != 0;
    };
    EXPECT_TRUE(sent(16'000, 16'760));
    EXPECT_FALSE(sent(16'000, 16'761));
    EXPECT_NE(logged.find("410013"), std::string::npos);
    EXPECT_FALSE(sent(0, 32'768));
    EngineLog::sink = log;
}

TEST(RoomMessages, SusunScoopsAreReadToALimitedDepth) {
    st36_ALLKILL kill;
    const auto read = [&] {
        ByteBuffer body;
        R_36_RESULTALLKILL{.lKILLINFO = {kill}}.get(body);
        return Parse<R_36_RESULTALLKILL>(body);
    };
    for (int i = 0; i < 4; ++i) kill = {.lTOUSER = {kill}};
    EXPECT_EQ(read().lKILLINFO[0].lTOUSER[0].lTOUSER.size(), 1u);
    for (int i = 0; i < 8; ++i) kill = {.lTOUSER = {kill}};
    EXPECT_THROW(read(), std::runtime_error);
}

TEST(RoomRecords, TheLevelGaugeStaysBetweenEmptyAndFull) {
    for (const auto& [point, from, to, gauge] :
         {std::tuple(150, 100, 300, 0.25), {50, 100, 300, 0.}, {400, 100, 300, 1.}, {5, 100, 100, 0.}})
        EXPECT_EQ((stLEVEL{.stPOINT = point, .stMIN_POINT = from, .stMAX_POINT = to}.Gauge()), gauge);
}

TEST(RoomRecords, TimesAreTakenByPlaceOrKeptByKey) {
    const List<stTIME> times{{2, 500}, {25, 1500}, {200, 7}};
    EXPECT_FLOAT_EQ(SecondsAt(times, 1), 1.5f);
    EXPECT_EQ(SecondsAt(times, 3), 0);

    StoredTimes<EM_TIME> stored;
    stored.Store(times);
    stored.Store({{2, 250}});
    EXPECT_FLOAT_EQ(stored.Get(EM_TIME::MONEY_MOVE), 0.25f);
    EXPECT_FLOAT_EQ(stored.Get(EM_TIME::CARD_OPEN), 1.5f);
    EXPECT_FLOAT_EQ(stored.Get(EM_TIME::JOKBO_VIEW, 0.1f), 0.1f);
}

TEST(RoomCards, HaveANumberInTheDeck) {
    for (const auto& [no, type, value] :
         {std::tuple(1, 1, 1), {13, 4, 52}, {1, 4, 40}, {0, 3, 0}, {14, 1, 0}, {2, 5, 0}, {53, 1, 0}})
        EXPECT_EQ(CardValue(stCARD{no, type}), value);
    for (int value = 1; value <= 52; ++value) EXPECT_EQ(CardValue(CardOf(value)), value);
    EXPECT_EQ(CardValue(CardOf(53)), 0);
    EXPECT_EQ(CardValue(st41_PT_CARD{0}), 1);
    EXPECT_EQ(CardValue(st41_PT_CARD{51}), 52);
    EXPECT_EQ(CardValue(st41_PT_CARD{52}), 0);
}

TEST(SusunCards, GoToTheirSlots) {
    EXPECT_EQ(CardValue(BoardCard(57).stINFO), 27);

    const auto line = [](int first, int count) {
        List<st36_BCARD> cards;
        for (int i = 0; i < count; ++i) cards.push_back(BoardCard(first + i));
        return cards;
    };
    const auto inThree = ArrangedCards({.lLINE1 = line(1, 5), .lLINE2 = line(6, 5), .lLINE3 = line(11, 3)});
    const auto inOne = ArrangedCards({.lLINE1 = line(1, 13), .lLINE2 = line(30, 5)});
    EXPECT_EQ(Body(inThree), Body(line(1, 13)));
    EXPECT_EQ(Body(inOne), Body(line(1, 13)));

    const st36_RESULTCARD five{.lCARDS = line(1, 5)}, whole{.lCARDS = line(1, 13)};
    EXPECT_EQ(ResultSlot(2, five, 4), 9);
    EXPECT_EQ(ResultSlot(3, five, 2), 12);
    EXPECT_EQ(ResultSlot(3, five, 3), -1);
    EXPECT_EQ(ResultSlot(4, five, 0), -1);
    EXPECT_EQ(ResultSlot(2, whole, 12), 12);

    EXPECT_EQ(GradeOf(10), GRADE_POINT_05::ROYAL_SF);
    EXPECT_EQ(GradeOf(111), GRADE_POINT_05::SPECIAL_PAIR6);
    EXPECT_EQ(GradeOf(16), std::nullopt);
    EXPECT_EQ(GradeOf(200), std::nullopt);
}

TEST(HoldemCards, AreRankedAndDealt) {
    EXPECT_EQ(HoldemCardValue({.nNO = 53, .nTYPE = 2}), kHiddenCard);
    EXPECT_EQ(HoldemCardValue({.nNO = 13, .nTYPE = 4}), 52);
    for (const auto& [value, rank] : {std::pair(1, 14), {2, 2}, {13, 13}, {14, 14}, {52, 13}, {kHiddenCard, 0}, {0, 0}})
        EXPECT_EQ(HoldemRank(value), rank) << value;

    R_38_COMCARDOPEN open{.nOPENTIME = 1200, .lCARDS = {{1}, {1}, {1}, {0}}};
    EXPECT_FLOAT_EQ(DealSeconds(open), 0.2f);
    open.lCARDS = {{0}};
    EXPECT_EQ(DealSeconds(open), 0);
}

TEST(HoldemCards, AutoPlayNamesItsChoicesAsButtons) {
    EXPECT_EQ(Body(AutoPlay(true, 0, 0, 0)), Frame("00000000 3D 42 46 01"));
    EXPECT_EQ(Body(AutoPlay(false, 3, 4, 3)), Frame("00000000 40 4B 4B 00"));
}

const List<st37_BONE> kLaid{{3, 5, 7}};
const List<st37_REGPLACE> kEnds{{1, 7, 1}, {2, 7, 2}};

TEST(DominoChain, TakesABoneWhereItFits) {
    const auto place = [](st37_BONE bone, int at = 7) { return ChoosePlace(bone, at, true, kEnds, kLaid); };
    EXPECT_EQ(place({5, 6, 20}), 2);
    EXPECT_EQ(place({0, 3, 3}), 1);
    EXPECT_EQ(place({3, 5, 8}), 1);
    EXPECT_EQ(place({2, 6, 17}), std::nullopt);
    EXPECT_EQ(place({5, 6, 20}, 8), std::nullopt);
    EXPECT_EQ(ChoosePlace({2, 6, 17}, 0, true, {}, {}), 0);
    EXPECT_FALSE(Fits({3, 5, 8}, {3, 9, 1}, kLaid));

    const List<st37_BONE> loneDouble{{4, 4, 7}};
    EXPECT_EQ(ChoosePlace({4, 6, 21}, 7, true, kEnds, loneDouble), 1);
    EXPECT_EQ(ChoosePlace({4, 6, 21}, 7, false, kEnds, loneDouble), 2);
    EXPECT_EQ(ChoosePlace({5, 6, 21}, 7, false, kEnds, loneDouble), std::nullopt);
}

TEST(DominoChain, FollowsTheServersUpdates) {
    List<st37_REGPLACE> places;
    const auto first = UpdateChain(places, {.stREG_BONE = {3, 5, 7},
                                            .stREG_CHAIN_INFO = {7, -1, 0, -1, 0},
                                            .lNEW_PLACE_INFOS = kEnds,
                                            .stTARGET_PLACE_INFO = {9, 4, 1}});
    EXPECT_EQ(first.nONTO, -1);
    EXPECT_EQ(places.size(), 2u);

    const auto second = UpdateChain(places, {.stREG_BONE = {5, 6, 20},
                                             .stREG_CHAIN_INFO = {20, 7, 2, -1, 0},
                                             .lNEW_PLACE_INFOS = {{3, 20, 2}},
                                             .stTARGET_PLACE_INFO = {2, 7, 2}});
    EXPECT_EQ(second.nONTO, 7);
    EXPECT_EQ(second.nHALF, emBONESEQ_37::BS_SECOND);
    EXPECT_EQ(Body(places), Body(List<st37_REGPLACE>{{1, 7, 1}, {3, 20, 2}}));
}

TEST(DominoChain, IsRebuiltWithoutBonesThatJoinNone) {
    const auto chain = RebuildChain({
        .lREG_BONES = {{3, 5, 7}, {5, 6, 20}, {0, 1, 1}, {1, 3, 8}, {6, 6, 27}},
        // The fourth bone names a later neighbour first; the third names one that was never laid; the last has no node.
        .lCHAIN_INFOS = {{7, 8, 2, 20, 1}, {20, 7, 2, 27, 1}, {1, 99, 1, -1, 0}, {8, 1, 2, 7, 1}},
    });
    ASSERT_EQ(chain.size(), 3u);
    EXPECT_EQ(chain[0].nONTO, -1);
    EXPECT_EQ(chain[1].nONTO, 7);
    EXPECT_EQ(chain[1].nHALF, emBONESEQ_37::BS_SECOND);
    EXPECT_EQ(chain[2].stBONE.nIDX, 8);
    EXPECT_EQ(chain[2].nONTO, 7);
    EXPECT_EQ(chain[2].nHALF, emBONESEQ_37::BS_FIRST);
}

TEST(Rodave99Bones, AreNumberedAndScored) {
    std::vector<int> numbers;
    for (int first = 0; first <= 6; ++first)
        for (int second = first; second <= 6; ++second) {
            numbers.push_back(BoneNumber({first, second}));
            EXPECT_EQ(GetCardCount(numbers.back()), first + second);
        }
    for (int i = 0; i < 28; ++i) EXPECT_EQ(numbers[i], i);
    EXPECT_EQ(BoneNumber({7, 2}), 101);
    EXPECT_EQ(BoneNumber({1, INT32_MAX}), 99);
    EXPECT_EQ(GetCardCount(-1), 0);
    EXPECT_EQ(PairScore({3, 4}, {6, 6}), 9);
}

TEST(Rodave99Bones, TheHigherPairGoesFirst) {
    const auto order = [](List<stBONE> bones) { return Body(ArrangeBones(std::move(bones)).lBONES); };
    const auto same = [](const List<stBONE>& bones) { return Body(bones); };
    EXPECT_EQ(order({{1, 2}, {0, 3}, {4, 5}, {2, 6}}), same({{4, 5}, {2, 6}, {1, 2}, {0, 3}}));
    EXPECT_EQ(order({{1, 2}, {0, 3}, {0, 6}, {0, 0}}), same({{1, 2}, {0, 3}, {0, 6}, {0, 0}}));
    EXPECT_EQ(order({{1, 2}, {0, 3}, {4, 5}}), same({{1, 2}, {0, 3}, {4, 5}}));
}

TEST(Rodave99Bones, TheDeckIsCutOutsideTheRun) {
    EXPECT_EQ(Body(CutDeck(5, 9, 2).value()), Frame("00000000 05 09 02 04"));
    EXPECT_EQ(Body(CutDeck(5, 9, 12).value()), Frame("00000000 05 09 0A 0C"));
    EXPECT_FALSE(CutDeck(5, 9, 5) || CutDeck(5, 9, 9));
}

}  // namespace
