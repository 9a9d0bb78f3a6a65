#include <algorithm>

#include "core/state/balance.h"
#include "core/state/global_infos.h"
#include "core/text/global_functions.h"
#include "core/text/slang_filter.h"
#include "engine/device/device.h"
#include "net/session/session_events.h"
#include "net/session/session_handlers.h"
#include "protocol/main/dice.h"
#include "protocol/main/mini.h"
#include "protocol/main/rewards.h"
#include "protocol/main/snails.h"
#include "protocol/main/tournament.h"

// Handles messages about rewards, options, quests, tournaments, mini games and rewarded videos.

namespace {

void StoreReward(const R_00_SHOW_MONEYREWARD01& reward) {
    Balance::Set(cGlobalFunctions::Get_INT64(reward.nAFTER_H, reward.nAFTER_L));
    const auto store = [&](auto& me) {
        if (me) me->nMYMONEY_H = reward.nAFTER_H, me->nMYMONEY_L = reward.nAFTER_L;
    };
    store(cGlobalInfos::GetMainMyInfo());
    store(cGlobalInfos::GetLobbyMyInfo());
}

void RefreshMatches(const R_00_REF_DMMATCHLIST01& matches) {
    const auto closed = [](const auto& match) { return match.nBTN_JOINABLE == 2; };
    if (!std::ranges::all_of(matches.lMATCHLIST, closed)) return Announce(matches);
    Announce(TournamentsClosed{});
    SessionRequests::req_DMBtnState(1);
}

}  // namespace

void cSocketProcess::AddRewardHandlers() {
    ROW(R_00_SHOW_ATTENDINFO01, _rec_AttendInfo);
    ROW(R_00_SHOW_OPTION01, _rec_ShowOption);
    ROW(R_00_REF_OPTION01, _rec_RefreshOption);
    ROW(R_00_SHOW_MONEYREWARD01, _rec_LoginReward, StoreReward);
    ROW(R_00_SHOW_COUPONFORM01, _rec_ShowCouponPopup);
    ROW(R_00_SUCC_COUPONREWARD01, _rec_SuccessRecCoupon);
    ROW(R_00_SHOW_APPREVIEW01, _rec_ShowReviewPopup);
    ROW(R_00_DATA_APPREVIEWURL01, _rec_ShowReviewWeb, [](auto& page) { Device::OpenStorePage(page.szREVIEWURL); });
    ROW(R_00_SHOW_QUESTFRAME01, _rec_QuestInfo);
    KEEP(R_00_REF_QUESTNOTICE01, _rec_QuestCount, _g_pacQuestCount);
    ROW(R_00_REF_QUESTLIST01, _rec_QuestTab);
    ROW(R_00_SUCC_QUESTREWARD01, _rec_QuestRewardSucc,
        [](auto& reward) { Balance::Set(cGlobalFunctions::Get_INT64(reward.nAFTERMONEY_H, reward.nAFTERMONEY_L)); });

    ROW(R_00_SHOW_DMMATCHLIST01, _rec_DeathMatch);
    OWN(R_00_REF_DMMATCHLIST01, _rec_DeathMatchReflash, RefreshMatches);
    KEEP(R_00_REF_DMWINNERLIST01, _rec_DeathMatchList, _g_pacDMWinnserlist);
    ROW(R_00_DMCCUDATA01, _rec_DMCCUGage);
    ROW(R_00_REF_DEATHMATCHBTN01, _rec_DMButton);

    ROW(R_00_MINIGAMELIST, _rec_MiniGameList);
    ROW(R_00_MINI_CHAT, _rec_MiniGameChat,
        [](auto& chat) { chat.szMESSAGE = CSlangFilter::filterSlang(chat.szMESSAGE); });
    ROW(R_00_MINI_STEP, _rec_MiniGameStep);
    ROW(R_00_MINI_CLOSEGAME, _rec_MiniGameClose);
    ROW(R_00_MINI_BET_RESULT_HIS, _rec_BetResultHistory);
    ROW(R_00_DS_GAMESTART, _rec_TaiXiuGameStart);
    ROW(R_00_DS_SEC, _rec_TaiXiuTime);
    ROW(R_00_DS_GAMEINFO, _rec_TaiXiuGameInfo);
    ROW(R_00_DS_RESULT_DICE, _rec_TaiXiuResultDice);
    ROW(R_00_DS_RESULT_MONEY, _rec_TaiXiuResultMoney);
    ROW(R_00_DS_HISTORY, _rec_TaiXiuHistory);
    ROW(R_00_DS_RANK, _rec_TaiXiuRank);
    ROW(R_00_DS_BETLIST, _rec_TaiXiBetList);
    ROW(R_00_DS_BET, _rec_TaiXiuBet);
    ROW(R_00_DS_OTHERBET, _rec_TaiXiuOtherBet);
    ROW(R_00_DS_BETCHANGE, _rec_TaiXiuBetChange);
    ROW(R_00_SR_SEC, _rec_SnailTime);
    ROW(R_00_SR_RACE_INFO, _rec_SnailRaceInfo);
    ROW(R_00_SR_RESULT_MONEY, _rec_SnailResultMoney);
    ROW(R_00_SR_GAMEINFO, _rec_SnailGameInfo, [](auto&) { Announce(LoadingShown{false}); });
    ROW(R_00_SR_HISTORY, _rec_SnailHistory);
    ROW(R_00_SR_RANK, _rec_SnailRank);
    ROW(R_00_SR_BETLIST, _rec_SnailBetList);
    ROW(R_00_SR_BET, _rec_SnailBet);
    ROW(R_00_SR_OTHERBET, _rec_SnailOtherBet);
    ROW(R_00_SR_BETSTART, _rec_BetStart);

    ROW(R_00_ADOP_STATE, _rec_ADOPState);
    ROW(R_00_ADOP_SERIALKEY, _rec_ADOP_SerialKey);
    ROW(R_00_ADOP_ERR, _rec_ADOP_Error);
}
