/*
 * Tests the messages of the mini games, dice and snail race, for two sets of messages: those with
 * 00 in their names and those with 50. Both sets share one list of types, which drives the
 * generated round-trip and damage tests. The last test compares selected messages with bytes
 * written by hand, and uses one dice bet in a message of each set to show that the nested record
 * has the same bytes in both.
 */
#include "protocol/main/mini.h"

#include "protocol/main/dice.h"
#include "protocol/main/server50.h"
#include "protocol/main/snails.h"
#include "protocol/types.h"
#include "tests/net/message_checks.h"

namespace {

using MiniMessages =
    Types<R_00_MINIGAMELIST, S_00_REQ_OPENMINIGAME, S_00_REQ_CLOSEMINIGAME, S_00_REQ_MINI_BET_RESULT_HIS,
          R_00_MINI_CLOSEGAME, S_00_REQ_MINI_CHAT, R_00_MINI_CHAT, R_00_MINI_STEP, R_00_MINI_BET_RESULT_HIS,
          R_00_DS_GAMEINFO, R_00_DS_GAMESTART, R_00_DS_SEC, R_00_DS_RESULT_DICE, R_00_DS_RESULT_MONEY, S_00_REQ_DS_BET,
          R_00_DS_BET, R_00_DS_BETCHANGE, R_00_DS_OTHERBET, S_00_REQ_DS_HISTORY, S_00_REQ_DS_RANK, S_00_REQ_DS_BETLIST,
          R_00_DS_HISTORY, R_00_DS_RANK, R_00_DS_BETLIST, R_00_SR_GAMEINFO, R_00_SR_BETSTART, R_00_SR_SEC,
          R_00_SR_RACE_INFO, R_00_SR_RESULT_MONEY, S_00_REQ_SR_BET, R_00_SR_BET, R_00_SR_OTHERBET, S_00_REQ_SR_HISTORY,
          S_00_REQ_SR_RANK, S_00_REQ_SR_BETLIST, R_00_SR_HISTORY, R_00_SR_RANK, R_00_SR_BETLIST, R_50_MEC_CONNECTED,
          R_50_MEC_SUCC_AUTHCHANNEL01, R_50_MEC_REC_PING01, S_50_MEC_REQ_AUTHCHANNEL01, S_50_MEC_REQ_PING01,
          S_50_MEC_DICONNECTED, S_50_MEC_REQ_OPENGAME, S_50_MEC_REQ_DS_HISTORY, S_50_MEC_REQ_DS_RANK,
          S_50_MEC_REQ_DS_BETLIST, S_50_MEC_REQ_SR_HISTORY, S_50_MEC_REQ_SR_RANK, S_50_MEC_REQ_SR_BETLIST,
          R_50_MEC_MINI_CHAT, S_50_MEC_MINI_CHAT, R_50_MEC_ERROR_MSG, S_50_MEC_ERROR_MSG, R_50_MEC_MINI_STEP,
          R_50_MEC_DS_SEC, R_50_MEC_DS_RESULT_DICE, R_50_MEC_DS_GAMESTART, R_50_MEC_DS_RESULT_MONEY,
          R_50_MEC_DS_GAMEINFO, R_50_MEC_DS_STATE, R_50_MEC_DS_HISTORY, R_50_MEC_DS_RANK, R_50_MEC_DS_BETLIST,
          S_50_MEC_REQ_DS_BET, R_50_MEC_DS_BET, R_50_MEC_DS_BETCHANGE, R_50_MEC_SR_SEC, R_50_MEC_SR_RESULT_MONEY,
          R_50_MEC_SR_BETSTART, R_50_MEC_SR_BET, R_50_MEC_SR_RACE_INFO, R_50_MEC_SR_GAMEINFO, R_50_MEC_SR_STATE,
          R_50_MEC_SR_HISTORY, R_50_MEC_SR_RANK, R_50_MEC_SR_BETLIST, S_50_MEC_REQ_SR_BET>;
// For each type, the damage test reads every shorter cut of the sample body and then 20 bodies of
// 200 random bytes. About three quarters of those bytes are zero, so that counts and lengths are
// often small and reading gets further into the message. Only std::runtime_error is accepted, so
// an exception outside that family fails the test. The generator has a fixed seed, so a failure
// comes back on the next run.
CHECK_MESSAGES(MiniMessages)

// clang-format off
TEST(MiniBodies, MatchTheServerFormat) {
    // Amounts are split at 100 million into a high and a low number: 300'000'004 becomes 3 and 4,
    // and 500'000'006 becomes 5 and 6. With smaller amounts the high part would be 0, and a
    // mistake there could go unnoticed.
    const st00_DS_BET bet{.nORDER = 1, .nBETPOS = BetPosition::XIU, .szNICK = "n", .szBETTIME = "t",
                          .stBETMONEY = 300'000'004, .stBOOKING_BET = 500'000'006};
    // A negative amount is split with the sign on both parts: -100'000'002 gives -1 and -2, so
    // FFFFFFFF FEFFFFFF. A bet position takes one byte, but the step of R_00_DS_GAMEINFO takes
    // four. In R_00_SR_RACE_INFO the lone 00000000 between the red and yellow entries is the count
    // of a list left empty. S_00_REQ_DS_BET and S_00_REQ_SR_BET start with nIDX, whereas
    // S_50_MEC_REQ_OPENGAME starts with its game code, and the 1 at its end is nSVR_IDX.
    checks::ExpectBodies({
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
        {Body(S_50_MEC_REQ_OPENGAME{.szGAMECODE = "51", .szID = "id", .szNICK = "ni", .nSVR_IDX = 1}),
         "'51' 'id' 'ni' 01000000"},
        {Body(R_50_MEC_DS_BET{.szGAMECODE = "51", .szID = "id", .szNICK = "ni", .stBET = bet}),
         "'51' 'id' 'ni' 01000000 02 'n' 't' 03000000 04000000 05000000 06000000"},
    });
}
// clang-format on

}  // namespace
