/*
 * Tests the messages of the two neighbouring servers, 98 and 99, which deal with users, chat,
 * rooms and channels. One list of types drives the generated round-trip and damage tests for both.
 * The last test compares a few messages with bytes written by hand, which is what ties field order
 * and widths to fixed values.
 */
#include "protocol/main/server98.h"
#include "protocol/main/server99.h"
#include "protocol/types.h"
#include "tests/net/message_checks.h"

namespace {

using NeighboursMessages =
    Types<R_98_EC_CONNECTED, R_98_EC_SUCC_AUTHCHANNEL01, R_98_EC_REC_PING01, S_98_EC_REQ_AUTHCHANNEL01,
          S_98_EC_REQ_PING01, S_98_EC_DICONNECTED, S_98_EC_REQ_USERLIST01, R_98_EC_REC_USERLIST01,
          S_98_EC_REQ_UPDATEUSER01, R_98_EC_REC_USERIN01, R_98_EC_REC_USEROUT01, R_98_EC_REC_CHAT01, S_98_EC_REQ_CHAT01,
          R_98_EC_REC_EMOTICON01, S_98_EC_REQ_EMOTICON01, R_99_CR_EXE_SENDMESSAGE_TEXT01, R_99_CR_CONNECTED,
          R_99_CR_SUCC_AUTHCHANNEL01, R_99_CR_REC_PING01, S_99_CR_REQ_AUTHCHANNEL01, S_99_CR_REQ_PING01,
          S_99_CR_DICONNECTED, R_99_CR_EXE_DISCONNECTUSER01, S_99_CR_REQ_DISCONNECTUSER01, S_99_CR_REQ_PASSMESSAGE01,
          R_99_CR_EXE_SENDMESSAGE_IDX01, R_99_CR_SET_CHANNELSERVICE01, S_99_CR_REQ_ROOMLIST01, R_99_CR_REC_ROOMLIST01,
          R_99_CR_REC_ADDROOMLIST01, S_99_CR_REQ_ENTERROOM01, S_99_CR_REQ_CREATEROOM01, R_99_CR_REC_RECON_CHANNEL01,
          S_99_CR_REQ_UPDATEROOM01, S_99_CR_REQ_UPDATECHANNELSTAT01, R_99_CR_REF_UNIFIEDROOMNO01,
          S_99_CR_REQ_CHANGECHANNEL01, R_99_CR_DATA_MOVECHANNEL01, R_99_CR_EXE_DELMOVECHANNELINFO01,
          S_99_CR_REQ_DELMOVECHANNELINFO, S_99_CR_REQ_ANTECCUDATA01, R_99_CR_REF_ANTECCUDATA01,
          S_99_CR_REQ_CHLVCCUDATA01, R_99_CR_REF_CHLVCCUDATA01>;
// Besides the two tests, this defines a constant whose initialiser puts the id of each listed
// message into Checked(). That set is shared by the whole test program and keeps one entry per id,
// so a repeated id leaves no trace there.
CHECK_MESSAGES(NeighboursMessages)

// clang-format off
TEST(NeighboursBodies, MatchTheServerFormat) {
    const st00_PHOTO01 photo{.szPHOTO = "p", .nBIG_PHOTO = 1, .nVIPTYPE = 2};
    // Widths can't be told from the names: in the first message nCLOSESEC takes one byte, while
    // nMSGTYPE takes four and gives 0A000000. Its numbers run from 1 to 10 in field order, so two
    // swapped fields change the bytes. S_98_EC_REQ_UPDATEUSER01 sets only its type, and the four
    // zero bytes after it show that what is left unset is still written.
    checks::ExpectBodies({
        {Body(R_99_CR_EXE_SENDMESSAGE_TEXT01{
             .nTARGETTYPE = 1, .szTARGETID = "ta", .szGAMECODE = "41", .nCHANNELLEVEL = 2, .nCHNO = 3, .nROOMNO = 4,
             .nMESSAGEFORM = 5, .nSKIP = 6, .szTITLE = "ti", .szMESSAGE = "me", .nOKBTNACTION = 7, .szNEXTSCENE = "ne",
             .szOPENURL = "op", .nDISCONNECT = 8, .nCLOSESEC = 9, .nMSGTYPE = 10, .szJACKPOT_PHOTO = "ph",
             .szJACKPOT_MESSAGE = "jm"}),
         "01 'ta' '41' 02 03000000 04000000 05 06 'ti' 'me' 07 'ne' 'op' 08 09 0A000000 'ph' 'jm'"},
        // Requests between servers don't begin with a running number.
        {Body(S_99_CR_REQ_AUTHCHANNEL01{.nCHANNELTYPE = 1, .szIP = "ip", .nPORT = 2, .nCHNO = 3, .szAUTHKEY = "au"}),
         "01 'ip' 02000000 03000000 'au'"},
        {Body(S_98_EC_REQ_UPDATEUSER01{.nUPDATETYPE = 2}), "02 00000000"},
        {Body(R_98_EC_REC_USERIN01{.stUSER = {.szID = "id", .szNICK = "ni", .nSEX = 1, .stPHOTO = photo, .nLEVEL = 3,
                                              .nGCODE = 4, .nCHLV = 5, .nBEFORECHLV = 6}}),
         "'id' 'ni' 01 'p' 01 02 03 04 05 06"},
    });
}
// clang-format on

}  // namespace
