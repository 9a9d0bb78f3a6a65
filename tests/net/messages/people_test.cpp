/*
 * Tests the messages about people: profiles, friends, blocked users, mail, gifts and sharing
 * rewards. The list of types drives generated tests that write a sample of each message, read it
 * back and damage it. The last test compares selected messages with bytes written by hand, mainly
 * those with nested records and lists, where a wrong width or order would shift the fields that
 * follow.
 */
#include "protocol/main/gifts.h"
#include "protocol/main/social.h"
#include "protocol/types.h"
#include "tests/net/message_checks.h"

namespace {

using PeopleMessages = Types<
    S_00_REQ_USERINFO01, S_00_REQ_SEARCHUSER01, S_00_REQ_BLOCKUSER01, S_00_REQ_USERLIKE01, S_00_REQ_DELFRIEND01,
    S_00_REQ_CHASEFRIEND01, S_00_REQ_UNBLOCKFRIEND01, R_00_SUCC_USERBLOCK01, R_00_REF_DELFRIEND01,
    R_00_REF_DELBLOCKFRIEND01, R_00_SHOW_NICKNAMESET01, S_00_REQ_SETNICKNAME01, R_00_SUCC_SETNICKNAME01,
    S_00_REQ_DORUSTATECHANGE01, R_00_REF_DORUSTATE01, R_00_SHOW_DORUSPEAKING01, R_00_SHOW_USERINFO_FRAME01,
    R_00_REF_USERINFO_GAME01, S_00_REQ_PHOTOSTATE01, R_00_REF_PHOTOSTATE01, S_00_REQ_SETSTATUSMSG01,
    R_00_SUCC_USERLIKE01, S_00_REQ_SENDMESSAGE01, S_00_REQ_SENDBEGGING01, S_00_REQ_ADDFRIEND01, S_00_REQ_FRIENDFRAME01,
    S_00_REQ_FRIENDLIST01, R_00_SHOW_FRIENDFRAME01, R_00_REF_FRIENDLIST01, R_00_REF_ADDFRIEND01, R_00_REF_MODFRIEND01,
    S_00_REQ_MESSAGELIST01, R_00_REF_MESSAGELIST01, R_00_REF_ADDMESSAGELIST01, S_00_REQ_DELMESSAGE01,
    R_00_REF_DELMESSAGE01, S_00_REQ_BLOCKLIST01, R_00_REF_BLOCKLIST01, S_00_REQ_SENDGIFTFORM01, R_00_REF_SENDGIFTFORM01,
    S_00_REQ_SENDGIFT01, R_00_SUCC_SENDGIFT01, S_00_REQ_GIFTHISTORY01, R_00_GIFTHISTORY01, S_00_REQ_GIFTBOXINFO01,
    S_00_REQ_FBFRIENDREWARD01, R_00_SHOW_GIFTBOX01, R_00_REF_GIFTBOX01, S_00_REQ_RECEIVEGIFT01, R_00_SUCC_RECEIVEGIFT01,
    R_00_SUCC_FBFRIENDREWARD01, S_00_REQ_JOKBOSHAREINFO01, R_00_DATA_JOKBOSHAREINFO01, S_00_REQ_JOKBOSHAREREWARD01,
    S_00_REQ_SHAREAPPINFO01, R_00_REF_SHAREAPP01, R_00_DATA_SHAREAPPINFO01, S_00_REQ_SHAREAPPREWARD01>;
// The samples hold two items in each list, also in lists within lists, so R_00_REF_USERINFO_GAME01
// is tried with two records of two hand counts each. After reading, the buffer must be empty: a
// reader that stops too early fails even if the fields it did read are right.
CHECK_MESSAGES(PeopleMessages)

// clang-format off
TEST(PeopleBodies, MatchTheServerFormat) {
    // Shared by the messages below that nest a photo; it adds 'p' 01 02 in the middle of their
    // bytes.
    const st00_PHOTO01 photo{.szPHOTO = "p", .nBIG_PHOTO = 1, .nVIPTYPE = 2};
    // In the first message the outer list has a count of four bytes, 01000000, and the inner one a
    // count of two, 0200, though its items take four bytes each. Fields that end in _H and _L are
    // given as separate halves, while stGIFTMONEY is one amount that is split on writing:
    // 100'000'002 becomes 1 and 2. The message types are one byte, 07 for MSGTYPE__SYSTEM_NORMAL
    // and 02 for MSGTYPE__INVITE_ACCEPT. In S_00_REQ_ADDFRIEND01 the 00 before that 02 is a field
    // left unset. Deleting all messages still sends both halves of a message index, as zeros.
    checks::ExpectBodies({
        // The list of hand counts has a count of two bytes.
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
    });
}
// clang-format on

}  // namespace
