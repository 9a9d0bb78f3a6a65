#include "core/state/global_infos.h"
#include "core/store/config.h"
#include "net/session/session_requests.h"
#include "net/session/session_sending.h"
#include "protocol/main/dice.h"
#include "protocol/main/mini.h"
#include "protocol/main/rewards.h"
#include "protocol/main/snails.h"
#include "protocol/main/tournament.h"

void SessionRequests::_req_AttendInfo() { Ask(S_00_REQ_ATTENDINFO01{}); }
void SessionRequests::req_AttendReward(int nStep) {
    Ask(S_00_REQ_ATTENDREWARD01{.nSTEP = nStep});
    Announce(RewardAsked{});
}
void SessionRequests::_req_OptionInfo() { Ask(S_00_REQ_OPTIONINFO01{}); }
void SessionRequests::_req_Notice() { Ask(S_00_REQ_NOTICEINFO01{}); }
void SessionRequests::req_OptionChange() {
    S_00_REQ_OPTIONCHANGE01 request;
    request.nRECEIVEMESSAGE = Config::getInt(CONFIGIDX::OPTION_MESSAGE);
    request.nRECEIVEINVITE = Config::getInt(CONFIGIDX::OPTION_INVITE);
    request.nRECEIVEPUSH = Config::getInt(CONFIGIDX::OPTION_PUSH);
    request.szPUSHDEVICEID = cGlobalInfos::_g_strPushDeviceId;
    Ask(request);
}
void SessionRequests::req_ShowCouponPopup() { Ask(S_00_REQ_COUPONFORM01{}); }
void SessionRequests::req_ReceiveCoupon(const std::string& strCouponCode) {
    Ask(S_00_REQ_COUPONREWARD01{.szCOUPONCODE = strCouponCode});
}
void SessionRequests::req_Review() { Ask(S_00_REQ_APPREVIEWREWARD01{}); }
void SessionRequests::req_NextReview() { Ask(S_00_REQ_APPREVIEWSKIP01{}); }
void SessionRequests::req_Quest() { Ask(S_00_REQ_QUESTLIST01{}); }
void SessionRequests::req_QuestReward(const std::string& strCode) {
    Ask(S_00_REQ_QUESTREWARD01{.szQUESTCODE = strCode});
}

void SessionRequests::req_DeathMatch() { Ask(S_00_REQ_DEATHMATCH01{}); }
void SessionRequests::req_PlayDeathMatch(int BuyinH, int BuyinL) {
    Ask(S_00_REQ_PLAYDEATHMATCH01{.nBUYINMONEY_H = BuyinH, .nBUYINMONEY_L = BuyinL});
    cGlobalInfos::_g_bDeathMatch = true;
}
void SessionRequests::req_DMBtnState(int nState) { Ask(S_00_REQ_REF_DEATHMATCH01{.nBTNSTATE = nState}); }
void SessionRequests::_req_ADOP_SerialKey() { Tell(S_00_REQ_ADOP_SERIALKEY{}); }

void SessionRequests::req_OpenMiniGame(const std::string& gameCode) {
    Tell(S_00_REQ_OPENMINIGAME{gameCode});
    Announce(LoadingShown{true});
}
void SessionRequests::req_CloseMiniGame(const std::string& gameCode) { Tell(S_00_REQ_CLOSEMINIGAME{gameCode}); }
void SessionRequests::req_BetResultHistory(const std::string& gameCode) {
    Tell(S_00_REQ_MINI_BET_RESULT_HIS{gameCode});
}
void SessionRequests::req_SendMiniChatChat(const std::string& gameCode, const std::string& message) {
    Tell(S_00_REQ_MINI_CHAT{.szGAMECODE = gameCode, .szMESSAGE = WithoutMarks(message)});
}

void SessionRequests::req_TaiXiuHistory() { Tell(S_00_REQ_DS_HISTORY{}); }
void SessionRequests::req_TaiXiuRank() { Tell(S_00_REQ_DS_RANK{}); }
void SessionRequests::req_TaiXiuBetList() { Tell(S_00_REQ_DS_BETLIST{}); }
void SessionRequests::req_TaiXiuBet(const std::string& strNick, int betPos, st00_INT64 stBet, st00_INT64 stScheduleBet,
                                    const std::string& gameIdx) {
    S_00_REQ_DS_BET request;
    request.stBET.nBETPOS = betPos;
    request.stBET.szNICK = strNick;
    request.stBET.stBETMONEY = stBet;
    request.stBET.stBOOKING_BET = stScheduleBet;
    Tell(request);
    Config::setInt(CONFIGIDX::DICE_LASTBET_CHECK, 0);
    Config::setString(CONFIGIDX::DICE_LASTBET_GAME, gameIdx);
}

void SessionRequests::req_SnailHistory() { Tell(S_00_REQ_SR_HISTORY{}); }
void SessionRequests::req_SnailRank() { Tell(S_00_REQ_SR_RANK{}); }
void SessionRequests::req_SnailBetList() { Tell(S_00_REQ_SR_BETLIST{}); }
void SessionRequests::req_SnailBet(const std::string& strNick, int betPos, st00_INT64 stBet,
                                   const std::string& gameIdx) {
    S_00_REQ_SR_BET request;
    request.szGAMECODE = "52";
    request.szID = cGlobalInfos::_g_strLoginID;
    request.szNICK = strNick;
    request.stBET.nBETPOS = betPos;
    request.stBET.szNICK = strNick;
    request.stBET.stBETMONEY = stBet;
    Tell(request);
    Config::setInt(CONFIGIDX::SNAIL_LASTBET_CHECK, 0);
    Config::setString(CONFIGIDX::SNAIL_LASTBET_GAME, gameIdx);
}
