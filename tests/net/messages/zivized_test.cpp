/*
 * Tests the messages of two related room servers: 41, with four seats, and 40, for duels. Their id
 * lists are checked first, then filled messages are compared with hand-written bodies. Where both
 * servers have a message of the same kind, the two bodies often stand next to each other, so the
 * fields that only one of them sends are easy to see.
 */
#include "protocol/room/zivized.h"

#include "tests/net/messages/room_checks.h"

// CHECK_ROOM_MESSAGES calls its list with one argument, but ZIVIZED_IDS also needs the server's
// number. This wrapper fills in the 41.
#define FOUR_SEAT_IDS(X) ZIVIZED_IDS(X, 41)
// For server 41, an entry numbered 102 must have the id 410102. This is a static_assert, so a
// wrong number stops the build.
CHECK_ROOM_MESSAGES(ZivizedMessages, FOUR_SEAT_IDS)
CHECK_ROOM_MESSAGES(DuelMessages, DUAL_IDS)

namespace {

using namespace samples;

// clang-format off
TEST(ZivizedBodies, MatchTheServerFormat) {
    // An empty {} can mean two things. For a list it writes a count of zero, 00000000. For a field
    // that the server's version of a message lacks it writes nothing: in R_41_GAMESTATE the {}
    // after 5 leaves no bytes, while R_40_GAMESTATE has 8 in that place and writes 08. The three
    // {} in R_40_RESULTJACKPOT leave no bytes either. A struct that is left out altogether is
    // still written in full, so R_41_CHAIRMOD has a run of zeros and empty strings before its
    // stTO. Amounts are split at 100,000,000, so 300,000,005 is 03000000 05000000.
    checks::ExpectBodies({
        // Session.
        {Body(S_41_PING{.nIDX = 154321}), "D15A0200"},
        {Body(R_41_MESSAGE{.szMSG = "m", .nTYPE = 1, .nDISCONNECT = 2, .nCLOSESEC = 3}), "'m' 01 02 03"},
        {Body(R_40_EXIT{.stUSER = {2, "u"}, .szIP = "::1", .nPORT = 9000, .nCHNO = 4}),
         "02 'u' '::1' 28230000 04000000"},
        // Players.
        {Body(R_41_CHAIRMOD{.stUSER = {1, "u"}, .nNEXTSTATE = 300, .stTO = {.stUSER = {1, "u"}, .nSTATE = 2}}),
         "01 'u' 2C010000 00 '' 00 '' 00000000 00000000 00 00000000 00000000 00000000 00000000 00 00 00 00 "
         "01 'u' 00 '' 00000000 00000000 00 00000000 00000000 00000000 00000000 02 00 00 00"},
        // Steps.
        {Body(R_41_GAMESTEP{.nSTEP = 2, .nSTEPTIME = 2500}), "02 C4090000"},
        // Cards: the duel server 40 adds its card score and the mission's multiplier.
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
        // Jackpots.
        {Body(R_41_JACKPOTPREVIEW{.lANITIME = times, .szMSG = "j", .nPER = 80}), "01000000 02 F4010000 'j' 50"},
        {Body(R_40_RESULTJACKPOT{1, 2, 3, times, {}, {}, {}, 4, money, 5, balance}),
         "01 02000000 03 01000000 02 F4010000 04 03000000 05000000 00000000 05000000 03000000 05000000 "
         "FFFFFFFF FEFFFFFF"},
        {Body(R_41_SYSTEMJACKPOT{1, 2, 3, times, {4, "u"}, money, 5, balance}),
         "01 02000000 03 01000000 02 F4010000 04 'u' 03000000 05000000 00000000 05000000 03000000 05000000 "
         "FFFFFFFF FEFFFFFF"},
    });
}
// clang-format on

}  // namespace
