#pragma once
#include <string>
#include <vector>

#include "protocol/main/records.h"
#include "protocol/main/session.h"

// The requests to the main server, and `req_ConnectGame` to a room's server. Most of them show the loading circle. A
// request made while the server is not connected may be lost.
class SessionRequests {
public:
    // Session, main screen and lobby.
    static void req_Ping();
    static void req_DelayPing();
    static void _req_GameReconnect(int nReconnect);
    static void req_ChangeLanguage();
    static void req_ShowPopupTutorial();
    static void req_StartTutorial();
    static void req_TutorialReward(bool bIsSuccess);
    static void req_EventWeb();
    static void req_ConnectGame();
    static void req_RefreshMoney(int type);
    static void req_EnterLobby(const std::string& strGameCode);
    static void req_CompleteCheckAsset(const std::string& strGameCode);
    static void _req_OtherGames();
    static void req_ExitLobby();
    static void req_QuickJoin(int nPlayerCount, int nAnti_H, int nAnti_L, int nOptionIdx);
    static void req_MakeRoom(int nMoney_H, int nMoney_L, int nOptionIdx, int nPlayerCount);
    static void req_ChangePlaySet(int nMoney_H, int nMoney_L, int nOptionIdx, int nPlayerCount);
    static void req_JoinRoom(int nRoomNO);
    static void req_RefreshRoomList();
    static void req_RoomList();
    static void req_RecentRoom();
    static void req_ChangeChannel(int nChannelLevel);
    static void req_ChatMessage(const std::string& strMessage);
    static void req_ChatEmoticon(int nIdx);

    // Profiles, messages, friends.
    static void _req_SetNickname(int nSex, const std::string& strNick);
    static void req_UserInfo(const std::string& strNick);
    static void req_UserPhotoInfo();
    static void req_SetStatusMessage(const std::string& strStatus);
    static void req_UserBlock(const std::string& strNick);
    static void req_UnBlock(const std::string& strNick);
    static void req_UserLike(const std::string& strNick);
    static void req_BlockList();
    static void req_SendMessage(const std::string& strNick, const std::string& strMessage);
    static void req_SendBeggin(const std::string& strNick);
    static void req_AddFriend(const std::string& strNick) { req_ReplyInvite(strNick, 1, 0, 0); }
    static void req_ReplyInvite(const std::string& strNick, int nReply, int MsgIdxH, int MsgIdxL);
    static void _req_FriendShow();
    static void _req_FriendList();
    static void _req_MessageList();
    static void _req_DeleteFriend(const std::string& strNick);
    static void _req_FollowFriend(const std::string& strNick);
    static void _req_FindFriend(const std::string& strNick);
    static void _req_DeleteMessageList(int nDeleteAll, int nIdx_H, int nIdx_L);

    // Gifts and sharing.
    static void req_PresentInfo();
    static void req_SendPresent(const std::string& strNick, int64_t lMoney);
    static void _req_GiftInfo();
    static void _req_ReceiveGift(int nReceiveAll, int nGiftIdx_H, int nGiftIdx_L);
    static void _req_FacebookFriendReward();
    static void req_GiftHistory(int nIdx);
    static void _req_FacebookShare(int nIdx_H, int nIdx_L);
    static void _req_FacebookShareReward_Jokbo(const std::string& strFacebookID, int nIdx_H, int nIdx_L);
    static void _req_FacebookShareReward_App(const std::string& strFacebookID, const std::string& strAppCode);
    static void req_ShareReward(const std::string& strShareCode, const std::string& strFacebookNumber);
    static void req_ShareApp();

    // Shop, free gold, piggy bank, safe box.
    static void req_ShopInfo02();
    static void req_ShopInfo02(int nType);
    static void req_ShopInfo() { req_ShopInfo02(); }
    static void req_ShopInfo(int nType) { req_ShopInfo02(nType); }
    static void req_ShopInApp();
    static void req_ShopSMS();
    static void req_BronzeInfo();
    static void req_ConsumeOrder(const std::vector<std::string>& listOrher);
    static void req_SaveInappLog(PLATFORMCODE ePlatform, const std::string& strProductID, const std::string& strOrderID,
                                 const std::string& strPackageName, const std::string& strProductToken);
    static void _req_FreeChallengerShow();
    static void _req_FreeChallenger(int nMoney);
    static void req_SaveMoney();
    static void req_Refresh();
    static void _req_SafeOpenCheck();
    static void _req_SafeOpen();
    static void _req_SafeInfo();
    static void _req_SafeHistory();
    static void _req_MoreSafeHistory(int nReqPage);
    static void _req_SafeInOut(int nType, const std::string& strSessionID, int nMoney_H, int nMoney_L);

    // Rewards, options, quests, tournaments.
    static void _req_AttendInfo();
    static void req_AttendReward(int nStep);
    static void _req_OptionInfo();
    static void _req_Notice();
    static void req_OptionChange();
    static void req_ShowCouponPopup();
    static void req_ReceiveCoupon(const std::string& strCouponCode);
    static void req_Review();
    static void req_NextReview();
    static void req_Quest();
    static void req_QuestReward(const std::string& strCode);
    static void req_DeathMatch();
    static void req_PlayDeathMatch(int BuyinH, int BuyinL);
    static void req_DMBtnState(int nState);
    static void _req_ADOP_SerialKey();

    // Mini games.
    static void req_OpenMiniGame(const std::string& gameCode);
    static void req_CloseMiniGame(const std::string& gameCode);
    static void req_BetResultHistory(const std::string& gameCode);
    static void req_SendMiniChatChat(const std::string& gameCode, const std::string& message);
    static void req_TaiXiuHistory();
    static void req_TaiXiuRank();
    static void req_TaiXiuBetList();
    static void req_TaiXiuBet(const std::string& strNick, int betPos, st00_INT64 stBet, st00_INT64 stScheduleBet,
                              const std::string& gameIdx);
    static void req_SnailHistory();
    static void req_SnailRank();
    static void req_SnailBetList();
    static void req_SnailBet(const std::string& strNick, int betPos, st00_INT64 stBet, const std::string& gameIdx);
};
