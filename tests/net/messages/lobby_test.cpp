/*
 * Tests the lobby, room list and tournament messages in two ways. The list of types feeds the
 * generated tests, which write sample bodies, read them back and damage them. Those samples follow
 * the records' own field order, so they show that reading and writing agree with each other, but
 * not that the order is the one the server uses. The bytes written by hand in the last test pin
 * that down for a few messages.
 */
#include "protocol/main/lobby.h"

#include "protocol/main/rooms.h"
#include "protocol/main/tournament.h"
#include "protocol/types.h"
#include "tests/net/message_checks.h"

namespace {

using LobbyMessages =
    Types<R_00_REF_LOBBYINFO01, R_00_REF_LOBBYMYINFO01, S_00_REQ_EXITLOBBY01, S_00_REQ_TUTORIALREWARD01,
          R_00_SHOW_ANTENOTICE01, R_00_REF_GAMEPLAYSET01, R_00_SHOW_MAKEROOMFORM01, S_00_REQ_SAVEGAMEPLAYSET01,
          S_00_REQ_QUICKJOIN01, S_00_REQ_CREATEROOM01, S_00_REQ_MAKEROOMINFO01, S_00_REQ_CHANGECHANNEL01,
          R_00_REF_CHANNELLEVEL01, R_00_REF_CHLVCCUINFO01, S_00_REQ_ANTECCUINFO01, R_00_REF_ANTECCUDATA01,
          R_00_REF_LOBBYUSERLIST01, R_00_REF_LOBBYUSERIN01, R_00_REF_LOBBYUSEROUT01, S_00_REQ_LOBBYEMOTICON01,
          R_00_SHOW_LOBBYEMOTICON01, S_00_REQ_LOBBYCHAT01, R_00_REF_LOBBYCHAT01, R_00_REF_LOBBYCHATLOCK,
          S_00_REQ_ROOMLIST01, S_00_REQ_ROOMLISTREF01, R_00_SHOW_ROOMLIST01, R_00_REF_ROOMLIST01, R_00_ADD_ROOMLIST01,
          S_00_REQ_ENTERROOM01, S_00_REQ_RECENTROOM01, R_00_REF_RECENTROOM01, S_00_REQ_DEATHMATCH01,
          R_00_SHOW_DMMATCHLIST01, R_00_REF_DMMATCHLIST01, S_00_REQ_PLAYDEATHMATCH01, S_00_REQ_REF_DEATHMATCH01,
          R_00_REF_DMWINNERLIST01, R_00_REF_DEATHMATCHBTN01, R_00_DMCCUDATA01, R_00_SHOW_FBINVITEOPEN>;
// The macro pastes this name into a variable and uses it as the name of the test suite, so it
// needs a single identifier. The bare Types<...> would not do, as its commas would split it into
// several macro arguments. A message missing from the list gets neither generated test.
CHECK_MESSAGES(LobbyMessages)

// clang-format off
TEST(LobbyBodies, MatchTheServerFormat) {
    // The values differ from each other, so a swap of the two numbers would show up as 02 01.
    const st00_PHOTO01 photo{.szPHOTO = "p", .nBIG_PHOTO = 1, .nVIPTYPE = 2};
    // Neighbouring string literals join without a space, as in "04" and "01000000". Frame reads a
    // word two digits at a time, so that does no harm after hex, but a literal that ends in a
    // quoted text would need a space. The nIDX 154322 is 25AD2 in hex and becomes D25A0200. The
    // second room sets only its number: its other fields are written as zeros, and its empty user
    // list as a count of 0. An nSTART_SEC of -5 is written as FBFFFFFF.
    checks::ExpectBodies({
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
        {Body(R_00_SHOW_DMMATCHLIST01{
             .lMATCHLIST = {{.lWINNER = {{.szNICK = "ni", .stPHOTO = photo, .nGETMONEY_H = 1, .nGETMONEY_L = 2}},
                             .nBUYINMONEY_H = 3, .nBUYINMONEY_L = 4, .nPLAYRATEPER = 5, .nBTN_JOINABLE = 6,
                             .nSTART_SEC = -5, .nEND_SEC = 90}},
             .szGUIDEURL = "gu"}),
         "01000000 01000000 'ni' 'p' 01 02 01000000 02000000 03000000 04000000 05000000 06 FBFFFFFF 5A000000 'gu'"},
    });
}
// clang-format on

}  // namespace
