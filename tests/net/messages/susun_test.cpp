/*
 * Tests the messages of room server 36 and the helpers that place its cards. The bodies are
 * compared with hand-written text, and the recursive scoop list is also parsed back to show that
 * its depth is limited. The card tests then follow a card from its number to a hand of three lines
 * and to one of thirteen slots.
 */
#include "protocol/room/susun.h"

#include "tests/net/messages/room_checks.h"

// The numbers are checked while compiling: an entry with server 36 and number 5 must have the id
// 360005, or the build stops.
CHECK_ROOM_MESSAGES(SusunMessages, SUSUN_IDS)

namespace {

using namespace samples;

// clang-format off
TEST(SusunBodies, MatchTheServerFormat) {
    // Money is sent as two signed four-byte halves in units of 100,000,000: 300,000,005 becomes 3
    // and 5, and -100,000,002 becomes -1 and -2, hence FFFFFFFF FEFFFFFF. A board card takes three
    // bytes, and cards 1 and 55 both give 01 01 01. kNoSeat is the single byte FF.
    checks::ExpectBodies({
        // Session.
        {Body(R_36_CONNECTED{}), ""},
        {Body(R_36_INTOROOMOK{1, 2, 3, 4, 5, 6, 7, 8, 9, 10, 11, 12, 13, {}, {}, 14, 15}),
         "01000000 02000000 03 04 05 06 07 08 09 0A 00000000 0B000000 00000000 0C000000 00000000 0D000000 0E 0F"},
        // Players.
        {Body(R_36_CHAIRSTATE{.lCHAIRS = {{{1, "u"}, {2, "p", 3, 4}, 1, balance, {}, {}, 2, 3, 4, 5}}}),
         "01000000 01 'u' 02 'p' 03000000 04000000 01 03000000 05000000 FFFFFFFF FEFFFFFF 02 03 04 05"},
        {Body(R_36_SENDTO_TIP{.stUSER = {1, "u"}, .nTIME = 9, .stHAVEMONEY = balance, .stTIP = 4, .szTIP_MSG = "t"}),
         "01 'u' 09000000 03000000 05000000 FFFFFFFF FEFFFFFF 00000000 04000000 't'"},
        // Steps and controls.
        {Body(R_36_CURRENTSUN{.stUSER = {3, "u"}}), "03 'u'"},
        {Body(S_36_REQ_AUTOSET{.nAUTOSTATE = 1}), "00000000 01"},
        // Cards and results.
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
        // Jackpots.
        {Body(R_36_JACKPOTPOS{.lANITIME = times, .nFROM_POS = 1, .nTO_POS = kNoSeat, .stMONEY = money}),
         "01000000 02 F4010000 01 FF 03000000 05000000"},
    });
}
// clang-format on

TEST(SusunBodies, ScoopsAreReadToALimitedDepth) {
    st36_ALLKILL kill;
    // Captures by reference, so each call writes and parses kill as it stands at that moment.
    const auto read = [&] {
        ByteBuffer body;
        R_36_RESULTALLKILL{.lKILLINFO = {kill}}.get(body);
        return Parse<R_36_RESULTALLKILL>(body);
    };
    // Each round puts the old value inside a new one; the right side is complete before the
    // assignment, so kill never contains itself. Four levels must still parse.
    for (int i = 0; i < 4; ++i) kill = {.lTOUSER = {kill}};
    EXPECT_EQ(read().lKILLINFO[0].lTOUSER[0].lTOUSER.size(), 1u);
    // Eight more rounds make twelve levels. The reader has to throw here, since the depth of its
    // recursion is set by the data it reads.
    for (int i = 0; i < 8; ++i) kill = {.lTOUSER = {kill}};
    EXPECT_THROW(read(), std::runtime_error);
}

TEST(SusunCards, GoToTheirSlots) {
    EXPECT_EQ(CardValue(BoardCard(57).stINFO), 27);

    const auto line = [](int first, int count) {
        List<st36_BCARD> cards;
        for (int i = 0; i < count; ++i) cards.push_back(BoardCard(first + i));
        return cards;
    };
    const auto inThree = ArrangedCards({.lLINE1 = line(1, 5), .lLINE2 = line(6, 5), .lLINE3 = line(11, 3)});
    // Thirteen cards in the first line are already the whole hand, so the five cards of the second
    // line must not appear in the result.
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
    // The known grades have gaps, so a number is looked up and not just cast: 16 lies between two
    // valid grades and still gives nullopt.
    EXPECT_EQ(GradeOf(16), std::nullopt);
    EXPECT_EQ(GradeOf(200), std::nullopt);
}

}  // namespace
