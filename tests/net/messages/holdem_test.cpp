/*
 * Compares hold'em room messages with bytes written by hand, then tests the helpers that work on
 * their contents: the value and rank of a card, the pace of dealing, and the request that carries
 * the auto-play choices. The byte tests fix the order and width of the fields, while the helper
 * tests fix special values such as hidden cards and empty deals. AutoPlay joins the two halves,
 * since its result is itself a message and is checked through Body and Frame.
 */
#include "protocol/room/holdem.h"

#include "protocol/room/buttons.h"
#include "tests/net/messages/room_checks.h"

CHECK_ROOM_MESSAGES(HoldemMessages, HOLDEM_IDS)

namespace {

using namespace samples;

// clang-format off
TEST(HoldemBodies, MatchTheServerFormat) {
    // An amount given as a plain number takes two four-byte fields, high part first, so 11 in
    // R_38_INTOROOMOK is 00000000 0B000000. Empty braces inside R_38_INTOROOMOK, R_38_CHAIRSTATE
    // and R_38_RESULTJACKPOT fill the position of a member that adds no bytes here. They must
    // stay, or the values after them would move to the wrong members.
    checks::ExpectBodies({
        // Session.
        {Body(R_38_INTOROOMOK{1, 2, 3, 4, 5, 6, 7, 8, 9, 10, 11, 12, {}, 13, 16, 14, 15}),
         "01000000 02000000 03 04 05 06 07 08 09 0A 00000000 0B000000 00000000 0C000000 00000000 0D000000 "
         "00000000 10000000 0E 0F"},
        // Players: the money and the gap are single fields, not an stUSERMONEY record.
        {Body(R_38_CHAIRSTATE{.lCHAIRS = {{{1, "u"}, {2, "p", 3, 4}, 1, {}, money, 9, 2, 3, 4, 5}}}),
         "01000000 01 'u' 02 'p' 03000000 04000000 01 03000000 05000000 00000000 09000000 02 03 04 05"},
        {Body(R_38_SENDTO_TIP{.stUSER = {1, "u"}, .nTIME = 9, .stMONEY = money, .stGAP_MONEY = 6, .stTIP = 4}),
         "01 'u' 09000000 03000000 05000000 00000000 06000000 00000000 04000000 ''"},
        {Body(S_38_SET_VOICE{.nVOICE = 2, .nIDX = 1}), "01000000 02"},
        // Steps and controls.
        {Body(R_38_CURRENTSUN{.stUSER = {3, "u"}, .nTIME = 1}), "03 'u' 01000000"},
        {Body(R_38_CHECKOK{.nSTEP = 14, .stUSER = {3, "u"}}), "0E 03 'u'"},
        {Body(S_38_REQ_AUTOSET{.nBUYIN_IDX = 61, .nKEEP_IDX = 66, .nSTYLE_IDX = 70, .nAUTOSTATE = 1}),
         "00000000 3D 42 46 01"},
        // Buy-ins and bets.
        {Body(R_38_BUYININFO{1, money, 2, 3, 4, 5}),
         "01000000 03000000 05000000 00000000 02000000 00000000 03000000 04000000 05"},
        {Body(R_38_GIVEUP{.stUSER = {3, "u"}, .nMOVETIME = 1, .stBETMONEY = money}),
         "03 'u' 01000000 03000000 05000000"},
        {Body(S_38_REQ_BUYINSET{.nSIT_NO = 1, .stBUYINMONEY = money, .nBUYIN_PER = 50, .nAUTOBUYIN = 1, .nIDX = 2}),
         "02000000 01000000 03000000 05000000 32000000 01"},
        {Body(R_38_CURRENTTURN{15, {1, "u"}, 9, buttons, {buttons, 2, 3, 4, 5}, 6}),
         "0F 01 'u' 09000000 01000000 0B 01 'b' 03000000 05000000 01000000 0B 01 'b' 03000000 05000000 "
         "00000000 02000000 00000000 03000000 04000000 00000000 05000000 00000000 06000000"},
        {Body(R_38_BETTING{{1, "u"}, 19, 0, 2, 3, 9, 4, 5, {1, 6}}),
         "01 'u' 13 00 00000000 02000000 00000000 03000000 09000000 00000000 04000000 00000000 05000000 01 06"},
        // Jackpots: the times are single fields, not a list.
        {Body(R_38_JACKPOTPREVIEW{.nANITIME = 9, .szMSG = "j", .nPER = 80}), "09000000 'j' 50"},
        {Body(R_38_JACKPOTPOS{.nMOVETIME = 9, .nFROM_POS = 1, .nTO_POS = 2, .stMONEY = money}),
         "09000000 01 02 03000000 05000000"},
        {Body(R_38_JACKPOTOPEN{.nANITIME = 8, .stMONEY = money, .szMSG = "j", .nMOVETIME = 9, .nTO_POS = 2}),
         "08000000 03000000 05000000 'j' 09000000 02"},
        {Body(R_38_RESULTJACKPOT{1, 2, 3, {}, 7, 8, 9, 4, money, 5}),
         "01 02000000 03 07000000 08000000 09000000 04 03000000 05000000 00000000 05000000"},
        // Tournaments.
        {Body(S_38_REQ_DMREBUYIN{.nREQCODE = 1, .nIDX = 2}), "02000000 01"},
        {Body(R_38_DMWINNER{1, {{{2, "u"}, money, 3, "p", 1, 4}}, 5, 6, 7}),
         "01 01000000 02 'u' 03000000 05000000 00000000 03000000 'p' 01 00000000 04000000 05000000 06000000 07000000"},
    });
}
// clang-format on

TEST(HoldemCards, AreRankedAndDealt) {
    // The number 53 marks a card that is face down, whatever its type says.
    EXPECT_EQ(HoldemCardValue({.nNO = 53, .nTYPE = 2}), kHiddenCard);
    // This agrees with four runs of thirteen values: (4 - 1) * 13 + 13 = 52.
    EXPECT_EQ(HoldemCardValue({.nNO = 13, .nTYPE = 4}), 52);
    // The first element spells out std::pair so that the type of the list can be deduced; the bare
    // braces after it are then converted. Values 1 and 14 both open a run of thirteen and rank
    // highest, as 14, while 52 closes the last run with 13. A hidden card and the value 0 rank 0,
    // below the real cards.
    for (const auto& [value, rank] : {std::pair(1, 14), {2, 2}, {13, 13}, {14, 14}, {52, 13}, {kHiddenCard, 0}, {0, 0}})
        EXPECT_EQ(HoldemRank(value), rank) << value;

    // Three of the four cards have a nonzero first field. The last one is an empty slot, and an
    // nOPENTIME of 1200 comes out as 0.2 seconds.
    R_38_COMCARDOPEN open{.nOPENTIME = 1200, .lCARDS = {{1}, {1}, {1}, {0}}};
    EXPECT_FLOAT_EQ(DealSeconds(open), 0.2f);
    // With no card to deal the result is exactly 0, so plain EXPECT_EQ is enough.
    open.lCARDS = {{0}};
    EXPECT_EQ(DealSeconds(open), 0);
}

// Choice 0 gives the codes 61, 66 and 70 (3D, 42, 46). Adding the choice works for the first
// group, where 3 gives 61 + 3 = 64 (40), but not for the others: both end at 75 (4B), which
// neither 66 nor 70 reaches by adding 3 or 4. The codes therefore can't be replaced by a plain
// offset. The flag becomes the last byte, and the leading zeros are the running number, still
// unset.
TEST(HoldemCards, AutoPlayChoicesAreSentAsButtonCodes) {
    EXPECT_EQ(Body(AutoPlay(true, 0, 0, 0)), Frame("00000000 3D 42 46 01"));
    EXPECT_EQ(Body(AutoPlay(false, 3, 4, 3)), Frame("00000000 40 4B 4B 00"));
}

}  // namespace
