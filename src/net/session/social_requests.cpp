#include "core/text/global_functions.h"
#include "net/session/session_requests.h"
#include "net/session/session_sending.h"
#include "net/session/socket_process.h"
#include "protocol/main/gifts.h"
#include "protocol/main/safe.h"
#include "protocol/main/shop.h"
#include "protocol/main/social.h"

void SessionRequests::_req_SetNickname(int nSex, const std::string& strNick) {
    Ask(S_00_REQ_SETNICKNAME01{.nSEX = nSex, .szNICK = strNick});
}
void SessionRequests::req_UserInfo(const std::string& strNick) { Ask(S_00_REQ_USERINFO01{strNick}); }
void SessionRequests::req_UserPhotoInfo() { Ask(S_00_REQ_PHOTOSTATE01{}); }
void SessionRequests::req_SetStatusMessage(const std::string& strStatus) {
    Ask(S_00_REQ_SETSTATUSMSG01{.szSTATUSMSG = strStatus});
}
void SessionRequests::req_UserBlock(const std::string& strNick) { Ask(S_00_REQ_BLOCKUSER01{strNick}); }
void SessionRequests::req_UnBlock(const std::string& strNick) { Ask(S_00_REQ_UNBLOCKFRIEND01{strNick}); }
void SessionRequests::req_UserLike(const std::string& strNick) { Ask(S_00_REQ_USERLIKE01{strNick}); }
void SessionRequests::req_BlockList() { Ask(S_00_REQ_BLOCKLIST01{}); }
void SessionRequests::req_SendMessage(const std::string& strNick, const std::string& strMessage) {
    Ask(S_00_REQ_SENDMESSAGE01{.szNICK = strNick, .szMESSAGE = strMessage});
}
void SessionRequests::req_SendBeggin(const std::string& strNick) { Ask(S_00_REQ_SENDBEGGING01{.szNICK = strNick}); }
void SessionRequests::req_ReplyInvite(const std::string& strNick, int nReply, int MsgIdxH, int MsgIdxL) {
    Ask(S_00_REQ_ADDFRIEND01{.szNICK = strNick, .nMSG_TYPE = nReply, .nMSGIDX_H = MsgIdxH, .nMSGIDX_L = MsgIdxL});
}
void SessionRequests::_req_FriendShow() { Ask(S_00_REQ_FRIENDFRAME01{}); }
void SessionRequests::_req_FriendList() { Ask(S_00_REQ_FRIENDLIST01{}); }
void SessionRequests::_req_MessageList() { Ask(S_00_REQ_MESSAGELIST01{}); }
void SessionRequests::_req_DeleteFriend(const std::string& strNick) { Ask(S_00_REQ_DELFRIEND01{strNick}); }
void SessionRequests::_req_FollowFriend(const std::string& strNick) { Ask(S_00_REQ_CHASEFRIEND01{strNick}); }
void SessionRequests::_req_FindFriend(const std::string& strNick) { Ask(S_00_REQ_SEARCHUSER01{strNick}); }
void SessionRequests::_req_DeleteMessageList(int nDeleteAll, int nIdx_H, int nIdx_L) {
    Ask(S_00_REQ_DELMESSAGE01{.nDELETEALL = nDeleteAll, .nMESSAGEIDX_H = nIdx_H, .nMESSAGEIDX_L = nIdx_L});
}

void SessionRequests::req_PresentInfo() { Ask(S_00_REQ_SENDGIFTFORM01{}); }
void SessionRequests::req_SendPresent(const std::string& strNick, int64_t lMoney) {
    Ask(S_00_REQ_SENDGIFT01{.szNICK = strNick,
                            .nGAMEMONEY_H = cGlobalFunctions::Get_HighMoney(lMoney),
                            .nGAMEMONEY_L = cGlobalFunctions::Get_LowMoney(lMoney)});
}
void SessionRequests::_req_GiftInfo() { Ask(S_00_REQ_GIFTBOXINFO01{}); }
void SessionRequests::_req_ReceiveGift(int nReceiveAll, int nGiftIdx_H, int nGiftIdx_L) {
    Ask(S_00_REQ_RECEIVEGIFT01{.nRECEIVEALL = nReceiveAll, .nGIFTIDX_H = nGiftIdx_H, .nGIFTIDX_L = nGiftIdx_L});
}
void SessionRequests::_req_FacebookFriendReward() { Ask(S_00_REQ_FBFRIENDREWARD01{}); }
void SessionRequests::req_GiftHistory(int nIdx) { Ask(S_00_REQ_GIFTHISTORY01{.nREQPAGE = nIdx}); }
void SessionRequests::_req_FacebookShare(int nIdx_H, int nIdx_L) {
    Ask(S_00_REQ_JOKBOSHAREINFO01{.nMESSAGEIDX_H = nIdx_H, .nMESSAGEIDX_L = nIdx_L});
}
void SessionRequests::_req_FacebookShareReward_Jokbo(const std::string& strFacebookID, int nIdx_H, int nIdx_L) {
    S_00_REQ_JOKBOSHAREREWARD01 request;
    request.szFACEBOOKIDNO = strFacebookID;
    request.nMESSAGEIDX_H = nIdx_H;
    request.nMESSAGEIDX_L = nIdx_L;
    Ask(request);
}
void SessionRequests::_req_FacebookShareReward_App(const std::string& strFacebookID, const std::string& strAppCode) {
    req_ShareReward(strAppCode, strFacebookID);
}
void SessionRequests::req_ShareReward(const std::string& strShareCode, const std::string& strFacebookNumber) {
    S_00_REQ_SHAREAPPREWARD01 request;
    request.szSHARECODE = strShareCode;
    request.szFACEBOOKIDNO = strFacebookNumber;
    Ask(request);
}
void SessionRequests::req_ShareApp() { Ask(S_00_REQ_SHAREAPPINFO01{}); }

void SessionRequests::req_ShopInfo02() { Ask(S_00_REQ_SHOPINFO01{}); }
void SessionRequests::req_ShopInfo02(int nType) { Ask(S_00_REQ_GOODSLIST01{.nGOODSTYPE = nType}); }
void SessionRequests::req_ShopInApp() { Ask(S_00_REQ_INAPPGOODSLIST01{}); }
void SessionRequests::req_ShopSMS() { Ask(S_00_REQ_SMSGOODSLIST01{}); }
void SessionRequests::req_BronzeInfo() { Announce(LoadingShown{true}); }
void SessionRequests::req_ConsumeOrder(const std::vector<std::string>& listOrher) {
    S_00_REQ_IABCONSUMEORDER01 request;
    for (const auto& order : listOrher)
        if (!order.empty()) request.lORDERIDLIST.push_back(order);
    Ask(request);
}
// Switches off the check for a silent server, because the answer may take longer than that check allows.
void SessionRequests::req_SaveInappLog(PLATFORMCODE ePlatform, const std::string& strProductID,
                                       const std::string& strOrderID, const std::string& strPackageName,
                                       const std::string& strProductToken) {
    cSocketProcess::_bProcessPing = false;
    S_00_REQ_SAVEINAPPLOG01 request;
    request.nPLATFORM = ePlatform;
    request.szORDERID = strOrderID;
    request.szPACKAGENAME = strPackageName;
    request.szPRODUCTID = strProductID;
    request.szAND_PRODUCTTOKEN = strProductToken;
    Tell(request);
}
void SessionRequests::_req_FreeChallengerShow() { Ask(S_00_REQ_FREECHARGEFORM01{}); }
void SessionRequests::_req_FreeChallenger(int nMoney) {
    Ask(S_00_REQ_FREECHARGE01{.nSHOT_MONEY_L = nMoney});
    Announce(RewardAsked{});
}
void SessionRequests::req_SaveMoney() { Ask(S_00_REQ_MYFEEBUYINFO01{}); }
void SessionRequests::req_Refresh() { Ask(S_00_REQ_REFMYFEEINFO01{}); }

void SessionRequests::_req_SafeOpenCheck() { Ask(S_00_REQ_SAFEOPENCHECK01{}); }
void SessionRequests::_req_SafeOpen() { Ask(S_00_REQ_SAFEOPEN01{}); }
void SessionRequests::_req_SafeInfo() { Ask(S_00_REQ_SAFESAFE01{}); }
void SessionRequests::_req_SafeHistory() { Ask(S_00_REQ_SAFEHISTORY01{}); }
void SessionRequests::_req_MoreSafeHistory(int nReqPage) { Ask(S_00_REQ_SAFEHISTORYMORE01{.nREQPAGE = nReqPage}); }
void SessionRequests::_req_SafeInOut(int nType, const std::string& strSessionID, int nMoney_H, int nMoney_L) {
    Ask(S_00_REQ_SAFEINOUT01{strSessionID, nType, nMoney_H, nMoney_L});
}
