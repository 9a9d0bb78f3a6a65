/*
 * Compares the room messages of servers 39 and 97 with bytes written by hand, then tests the rules
 * for the bones. Bones are numbered and scored first, since the order of a hand depends on the
 * scores of its pairs, and cutting the deck is tested last. The bone tests compare lists and
 * requests through Body, so the order of the items counts as well as their values.
 */
#include "protocol/room/rodave99.h"

#include "tests/net/messages/room_checks.h"

CHECK_ROOM_MESSAGES(Rodave99Messages, RODAVE99_IDS)
CHECK_ROOM_MESSAGES(FrameworkMessages, COMMON_IDS)

namespace {

using namespace samples;

// clang-format off
TEST(Rodave99Bodies, MatchTheServerFormat) {
    // The '' in front of many R_97 bodies is the game code left empty: a text of length 0 still
    // takes two bytes. In requests the running number comes even before it. R_39_GIVEUP and
    // R_97_GIVEUP differ only in that text. The empty braces in R_39_BETTING fill the positions of
    // members that add no bytes, and keep the later values in their places.
    checks::ExpectBodies({
        // Session: the messages of server 97 name the game.
        {Body(R_97_CONNECTED{.szGAMECODE = "39"}), "'39'"},
        {Body(S_97_PING{.szGAMECODE = "39", .nIDX = 154321}), "D15A0200 '39'"},
        {Body(S_97_CONNECT_INFO{.szID = "ann", .szPWD = "key", .nCHANNELNO = 101, .nOSTYPE = 3, .nLANG = 1,
                                .szVERSION = "1.0", .szPROVIDEID = "p", .stUSER_ANTE = money, .nUSER_OPT = 4,
                                .nUSER_PLAYCNT = 5, .nMAKE = 1, .stINFO = {9, 1, 2, 3, 4, 5, money, 6, 7},
                                .nROOMMOVE = 1, .nFROMCHANNEL = 8, .nIDX = 1}),
         "01000000 '' 'ann' 'key' 65000000 03 01 '1.0' 'p' 03000000 05000000 04 05 01 "
         "09000000 01 02 03 04 05 03000000 05000000 06 07 01 08000000"},
        {Body(R_97_MESSAGE{.szMSG = "m", .nTYPE = 1, .nDISCONNECT = 2, .nREQ_GOSHOP = 4, .nCLOSESEC = 3}),
         "'' 'm' 01 02 04 03"},
        // Players: a photo has a VIP type.
        {Body(R_97_CHAIRSTATE{.lCHAIRS = {{{1, "u"}, {2, "p", 3, 4, 6}, 1, balance, {}, {}, 2, 3, 4, 5}}}),
         "'' 01000000 01 'u' 02 'p' 03000000 04000000 06000000 01 03000000 05000000 FFFFFFFF FEFFFFFF 02 03 04 05"},
        {Body(R_97_SENDTO_TIP{.stUSER = {1, "u"}, .stHAVEMONEY = balance, .stTIP = 4, .szGAMECODE = "39"}),
         "'39' 01 'u' 03000000 05000000 FFFFFFFF FEFFFFFF 00000000 04000000 ''"},
        // Steps and controls.
        {Body(R_97_GAMESTEP{.nSTEP = 2, .nSTEPTIME = 2500, .nSTART_END = 1, .stUSER = {3, "u"}}),
         "'' 02 C4090000 01 03 'u'"},
        {Body(R_97_CHECKOK{.stUSER = {3, "u"}}), "'' 03 'u'"},
        {Body(S_97_REQ_AUTOSET{.nAUTOSTATE = 1, .nAUTO_TYPE = 2}), "00000000 '' 01 02"},
        // Buy-ins, bets, results and cheats. The history has a count of two bytes.
        {Body(R_97_BUYININFO{1, money, 2, 3, 4}),
         "'' 01000000 03000000 05000000 00000000 02000000 00000000 03000000 04000000"},
        {Body(R_39_GIVEUP{.stUSER = {3, "u"}, .stBETMONEY = money}), "03 'u' 03000000 05000000"},
        {Body(R_97_GIVEUP{.stUSER = {3, "u"}, .stBETMONEY = money}), "'' 03 'u' 03000000 05000000"},
        {Body(S_39_BETTING{.nBTNIDX = 13, .nIDX = 1}), "01000000 0D 00000000 00000000"},
        {Body(R_39_BETTING{{1, "u"}, 19, 0, 2, 3, {}, 4, 5, {}, 6}),
         "01 'u' 13 00 00000000 02000000 00000000 03000000 00000000 04000000 00000000 05000000 00000000 06000000"},
        {Body(R_39_HISTORYMSG{.lMSGLIST = {"a", "bc"}}), "0200 'a' 'bc'"},
        {Body(R_39_GAMERESULT{{{{1, "u"}, balance, 7, 2, {{1, "u"}, 5, {{3, 4}}}}}, money}),
         "01000000 01 'u' 03000000 05000000 FFFFFFFF FEFFFFFF 00000000 07000000 02 01 'u' 05 "
         "01000000 03000000 04000000 03000000 05000000"},
        {Body(S_97_REQ_CHEAT{.szCHEATSTRING = "c", .szGAMECODE = "39", .nIDX = 1}), "01000000 '39' 'c'"},
        // Jackpots: these messages have no times.
        {Body(R_97_JACKPOTPREVIEW{.szMSG = "j", .nPER = 80, .nISPLAYING = 1}), "'' 'j' 50 01"},
        {Body(R_97_JACKPOTPOS{.nFROM_POS = 1, .nTO_POS = 2, .stMONEY = money}), "'' 01 02 03000000 05000000"},
        {Body(R_97_JACKPOTOPEN{.stMONEY = money, .szMSG = "j", .nTO_POS = 2, .nISPLAYING = 1}),
         "'' 03000000 05000000 'j' 02 01"},
        {Body(R_97_RESULTJACKPOT{{}, {}, 3, {}, {}, {}, {}, 4, money, 5, balance}),
         "'' 03 04 03000000 05000000 00000000 05000000 03000000 05000000 FFFFFFFF FEFFFFFF"},
    });
}
// clang-format on

TEST(Rodave99Bones, AreNumberedAndScored) {
    std::vector<int> numbers;
    // Starting second at first visits each bone once, 7 + 6 + ... + 1 = 28 in total. Numbers
    // follow this order: {0, 0} is 0, {0, 6} is 6, {1, 1} is 7 and {6, 6} is 27.
    for (int first = 0; first <= 6; ++first)
        for (int second = first; second <= 6; ++second) {
            numbers.push_back(BoneNumber({first, second}));
            EXPECT_EQ(GetCardCount(numbers.back()), first + second);
        }
    for (int i = 0; i < 28; ++i) EXPECT_EQ(numbers[i], i);
    // Values outside 0 to 6 must give numbers beyond 27, so that they can't be mistaken for a real
    // bone.
    EXPECT_EQ(BoneNumber({7, 2}), 101);
    EXPECT_EQ(BoneNumber({1, INT32_MAX}), 99);
    EXPECT_EQ(GetCardCount(-1), 0);
    // The values add up to 7 + 12 = 19, and only the last digit counts.
    EXPECT_EQ(PairScore({3, 4}, {6, 6}), 9);
}

TEST(Rodave99Bones, TheHigherPairGoesFirst) {
    const auto order = [](List<stBONE> bones) { return Body(ArrangeBones(std::move(bones)).lBONES); };
    const auto same = [](const List<stBONE>& bones) { return Body(bones); };
    // The first pair scores 3 + 3 = 6 and the second 9 + 8 = 17, so 7. The pairs change places,
    // but the bones within each keep their order.
    EXPECT_EQ(order({{1, 2}, {0, 3}, {4, 5}, {2, 6}}), same({{4, 5}, {2, 6}, {1, 2}, {0, 3}}));
    // Both pairs score 6, and a tie leaves the hand as it is.
    EXPECT_EQ(order({{1, 2}, {0, 3}, {0, 6}, {0, 0}}), same({{1, 2}, {0, 3}, {0, 6}, {0, 0}}));
    // Three bones don't make two pairs, so nothing moves.
    EXPECT_EQ(order({{1, 2}, {0, 3}, {4, 5}}), same({{1, 2}, {0, 3}, {4, 5}}));
}

TEST(Rodave99Bones, CutTargetMustLieOutsideTheRun) {
    // The run is 5 to 9. The last two bytes are the stretch between target and run, lower end
    // first: a target of 2 gives 2 to 4, and a target of 12 gives 10 to 12. On an empty result
    // value() throws, which fails the test.
    EXPECT_EQ(Body(CutDeck(5, 9, 2).value()), Frame("00000000 05 09 02 04"));
    EXPECT_EQ(Body(CutDeck(5, 9, 12).value()), Frame("00000000 05 09 0A 0C"));
    // The ends 5 and 9 belong to the run. The check passes only if both calls return nothing.
    EXPECT_FALSE(CutDeck(5, 9, 5) || CutDeck(5, 9, 9));
}

}  // namespace
