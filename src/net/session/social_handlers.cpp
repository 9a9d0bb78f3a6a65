#include <fmt/chrono.h>

#include "core/state/balance.h"
#include "core/state/global_infos.h"
#include "core/store/config.h"
#include "core/text/global_functions.h"
#include "net/session/session_handlers.h"
#include "protocol/main/gifts.h"
#include "protocol/main/safe.h"
#include "protocol/main/shop.h"
#include "protocol/main/social.h"

// Handles messages about social features, the shop and the safe box.

namespace {

// Whether the shop was already recommended today; if not, stores that it now is.
bool ShownToday() {
    const auto today = fmt::format("{:%Y%m%d}", fmt::localtime(std::time(nullptr)));
    if (Config::getString(CONFIGIDX::REC_SHOP_RECOMMEND) == today) return true;
    Config::setString(CONFIGIDX::REC_SHOP_RECOMMEND, today);
    return false;
}

void OpenShop(const R_00_SHOW_SHOP02& shop) {
    StoreBalance(shop.nGAMEMONEY_H, shop.nGAMEMONEY_L, shop.nCASH_H, shop.nCASH_L);
    if (shop.nRECOMMEND == 0 || !ShownToday()) Announce(shop);
}

}  // namespace

void cSocketProcess::AddSocialHandlers() {
    ROW(R_00_SHOW_NICKNAMESET01, _rec_NickName);
    ROW(R_00_SUCC_SETNICKNAME01, _rec_SuccessSetNickname);
    ROW(R_00_SHOW_GIFTBOX01, _rec_ShowGift);
    ROW(R_00_SUCC_FBFRIENDREWARD01, _rec_FBFriendReward);
    ROW(R_00_SUCC_RECEIVEGIFT01, _rec_ReceiveGift);
    ROW(R_00_REF_GIFTBOX01, _rec_GiftBoxUpdate);
    ROW(R_00_GIFTHISTORY01, _rec_ShowGiftHistory);
    ROW(R_00_SHOW_FRIENDFRAME01, _rec_ShowFriend);
    ROW(R_00_REF_FRIENDLIST01, _rec_FriendList);
    ROW(R_00_REF_ADDFRIEND01, _rec_AddFriend);
    ROW(R_00_REF_DELFRIEND01, _rec_DeleteFriend);
    ROW(R_00_REF_MESSAGELIST01, _rec_MessageList);
    ROW(R_00_REF_ADDMESSAGELIST01, _rec_AddMessage);
    ROW(R_00_REF_DELMESSAGE01, _rec_DeleteMessage);
    ROW(R_00_DATA_JOKBOSHAREINFO01, _rec_FacebookShare_Jokbo);
    ROW(R_00_REF_BLOCKLIST01, _rec_BlockList);
    ROW(R_00_REF_DELBLOCKFRIEND01, _rec_DeleteBlock);
    ROW(R_00_SHOW_USERINFO_FRAME01, _rec_ShowUserInfo);
    ROW(R_00_REF_USERINFO_GAME01, _rec_UserGameInfo);
    ROW(R_00_REF_USERINFO_GAME02, _rec_UserGameInfo2);
    ROW(R_00_REF_PHOTOSTATE01, _rec_UserPhotoInfo);
    ROW(R_00_SUCC_USERBLOCK01, _rec_SuccessBlock);
    ROW(R_00_SUCC_USERLIKE01, _rec_SuccessLike);
    ROW(R_00_REF_SENDGIFTFORM01, _rec_PresentInfo);
    ROW(R_00_SUCC_SENDGIFT01, _rec_SuccessSendPresent,
        [](auto& news) { Balance::Set(cGlobalFunctions::Get_INT64(news.nMYMONEY_H, news.nMYMONEY_L)); });
    ROW(R_00_REF_SHAREAPP01, _rec_ShareButtonState);
    ROW(R_00_DATA_SHAREAPPINFO01, _rec_ShareApp);

    ROW(R_00_DATA_IABKEY01, _rec_AndroidInappKey);
    ROW(R_00_SHOW_SHOP, _rec_ShowShop);
    OWN(R_00_SHOW_SHOP02, _rec_ShowShop02, OpenShop);
    ROW(R_00_REF_GOODSLIST01, _rec_UpdateShopList);
    ROW(R_00_SHOW_FREECHARGEFORM01, _rec_ShowFreeChallenger);
    ROW(R_00_SUCC_FREECHARGE01, _rec_SuccessFreeChallenger);
    ROW(R_00_FAIL_FREECHARGE01, _rec_FailedFreeChallenger);
    ROW(R_00_DATA_IABCONSUMEORDER01, _rec_ConsumeOrder, [](auto& orders) {
        // An empty id would be part of every order id.
        std::erase(orders.lORDERIDLIST, "");
    });
    ROW(R_00_SUCC_SAVEINAPPLOG01, _rec_SuccessSaveInappLog, [](auto&) { _bProcessPing = true; });
    KEEP(R_00_REF_MYFEEINFO01, _rec_SaveMoney, _g_pacSaveMoneyInfo);
    ROW(R_00_SHOW_MYFEEBUY01, _rec_SaveMoneyPopUp);
    ROW(R_00_SHOW_FREEMONEYLINK01, _rec_FreeGoldGuide);
    ROW(R_00_SHOW_INAPPGOODSLIST01, _rec_InAppInfo);
    ROW(R_00_SHOW_SMSGOODSLIST01, _rec_SMSInfo);

    ROW(R_00_SHOW_SETSAFEPASS01, _rec_SetSafePass);
    ROW(R_00_SHOW_INPUTSAFEPASS01, _rec_InputSafePass);
    ROW(R_00_SHOW_SAFE01, _rec_ShowSafe);
    ROW(R_00_REF_SAFEHISTORY01, _rec_SafeHistory);
    ROW(R_00_ADD_SAFEHISTORY01, _rec_AddSafeHistory);
    ROW(R_00_REF_SAFESAFE01, _rec_SafeInfo);
    ROW(R_00_SUCC_SAFEINOUT01, _rec_SuccessSafeInOut);
}
