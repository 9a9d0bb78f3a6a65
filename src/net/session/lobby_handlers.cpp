/*
 * Registers what happens on each of these messages and keeps the stored player data in step with
 * them. The main screen and the lobby each have their own copy of the player's info, while Balance
 * holds one amount of money for both. Messages with the full info fill these copies; the smaller
 * updates change a copy only if it is there already.
 */
#include "core/state/balance.h"
#include "core/state/global_infos.h"
#include "core/text/global_functions.h"
#include "engine/scene/world.h"
#include "net/session/session_events.h"
#include "net/session/session_handlers.h"
#include "protocol/main/rooms.h"
#include "protocol/main/social.h"

// Handles messages for the main screen and the lobby.

namespace {

void RefreshOwnInfo(const R_00_REF_MAINMYASSET01& news) {
    auto& me = cGlobalInfos::GetMainMyInfo();
    // News that comes before the full info is dropped, balance included.
    if (!me) return;
    me->szNICK = news.szNICK;
    me->nSEX = news.nSEX;
    me->stPHOTO.szPHOTO = news.stPHOTO.szPHOTO;
    me->nMYMONEY_H = news.nMYMONEY_H;
    me->nMYMONEY_L = news.nMYMONEY_L;
    // Uses the same two halves as the stored info, so both hold the same amount.
    Balance::Set(cGlobalFunctions::Get_INT64(news.nMYMONEY_H, news.nMYMONEY_L));
    me->nMYCASH_H = news.nMYCASH_H;
    me->nMYCASH_L = news.nMYCASH_L;
    me->stMYLEVEL = news.stMYLEVEL;
}

void LetIn(const R_00_REF_LOBBYUSERIN01& visitor) {
    const auto& me = cGlobalInfos::GetLobbyMyInfo();
    // Without stored lobby info the player's own name is unknown, so each visitor is announced.
    if (!me || visitor.stUSER.szNICK != me->szNICK) Announce(visitor);
}

}  // namespace

void DropOwnPhoto() {
    // Reads the photo's name from the main screen's info, so nothing is announced before that
    // exists.
    if (const auto& me = cGlobalInfos::GetMainMyInfo()) Announce(OwnPhotoStale{me->stPHOTO.szPHOTO});
}

void StoreBalance(Long moneyHigh, Long moneyLow, Long cashHigh, Long cashLow) {
    // Set in any scene; the copies below change only on their own screen, so the other one keeps
    // its older amounts.
    Balance::Set(cGlobalFunctions::Get_INT64(moneyHigh, moneyLow));
    const auto& scene = World::CurrentScene();
    if (auto& me = cGlobalInfos::GetMainMyInfo(); me && scene == cGlobalInfos::_g_strMainSceneName) {
        me->nMYMONEY_H = moneyHigh, me->nMYMONEY_L = moneyLow;
        me->nMYCASH_H = cashHigh, me->nMYCASH_L = cashLow;
    }
    // The lobby's info names its cash fields nCASH, unlike nMYCASH above.
    if (auto& me = cGlobalInfos::GetLobbyMyInfo(); me && scene == cGlobalInfos::_g_strLobbySceneName) {
        me->nMYMONEY_H = moneyHigh, me->nMYMONEY_L = moneyLow;
        me->nCASH_H = cashHigh, me->nCASH_L = cashLow;
    }
}

void cSocketProcess::AddLobbyHandlers() {
    ROW(R_00_REF_MAINMYINFO01, _rec_MainMyInfo, cGlobalInfos::SetMainMyInfo);
    ROW(R_00_REF_MAINMYASSET01, _rec_RefreshMainMyInfo, RefreshOwnInfo);
    ROW(R_00_REF_REFRESHASSET01, _rec_RefreshMoney,
        [](auto& news) { StoreBalance(news.nGAMEMONEY_H, news.nGAMEMONEY_L, news.nCASH_H, news.nCASH_L); });
    KEEP(R_00_REF_MAINGAMELIST01, _rec_GameList, _g_pacGameList);
    KEEP(R_00_REF_GIFTBOXCOUNT01, _rec_GiftBoxCount, _g_pacGiftBoxCount);
    KEEP(R_00_REF_MESSAGECOUNT01, _rec_MessageCount, _g_pacMessageCount);
    KEEP(R_00_REF_SAFESTATE01, _rec_SafeState, _g_pacSafeState);
    KEEP(R_00_REF_OPTIONNEWCOUNT01, _rec_OptionNewCount, _g_pacOptionNewCount);
    KEEP(R_00_REF_SHOPTOOLTIP01, _rec_ShopToolTip, _g_pacShopTooltip);
    KEEP(R_00_REF_REMAINPLAYTIME01, _rec_PlayTime, _g_pacPlayTime);
    ROW(R_00_SHOW_OTHERGAMES01, _rec_ShowOtherGames);
    ROW(R_00_DATA_OTHERGAMES01, _rec_OtherGameLink);
    ROW(R_00_CHECK_ASSETBUNDLE01, _rec_CheckAssetBundle);
    ROW(R_00_REF_GAMECCUDATA01, _rec_GameCCUData);
    ROW(R_00_REF_DORUSTATE01, _rec_DoruState);
    ROW(R_00_SHOW_DORUSPEAKING01, _rec_DoruSpeak);

    // cGameSocketProcess builds the scene's name from this code, and PacketStacker picks the
    // recording's game by it.
    ROW(R_00_REF_LOBBYINFO01, _rec_LobbyInfo, [](auto& lobby) { cGlobalInfos::_g_strGameCode = lobby.szGAMECODE; });
    ROW(R_00_REF_LOBBYMYINFO01, _rec_LobbyMyInfo, [](auto& me) {
        cGlobalInfos::SetLobbyMyInfo(me);
        // Reads and clears the booking in one step, so one booking leads to a single shop request.
        if (std::exchange(_bBookReqShop, false)) req_ShopInfo02();
    });
    ROW(R_00_REF_GAMEPLAYSET01, _rec_GamePlaySet);
    ROW(R_00_REF_CHANNELLEVEL01, _rec_ChannelLevel, [](auto&) { DropOwnPhoto(); });
    ROW(R_00_REF_CHLVCCUINFO01, _rec_ChannelPorogress);
    ROW(R_00_REF_LOBBYUSERLIST01, _rec_UserListInfo);
    // LetIn makes the announcement itself, since it leaves out the player's own arrival.
    OWN(R_00_REF_LOBBYUSERIN01, _rec_UserIn, LetIn);
    ROW(R_00_REF_LOBBYUSEROUT01, _rec_UserOut);
    ROW(R_00_REF_LOBBYCHAT01, _rec_ChatMessage);
    ROW(R_00_SHOW_LOBBYEMOTICON01, _rec_ChatEmoticon);
    ROW(R_00_REF_LOBBYCHATLOCK, _rec_ChatLock);
    ROW(R_00_SHOW_ROOMLIST01, _rec_RoomList);
    ROW(R_00_REF_ROOMLIST01, _rec_RefreshRoomList);
    ROW(R_00_ADD_ROOMLIST01, _rec_AddRoomList);
    ROW(R_00_REF_RECENTROOM01, _rec_ReconnectRoom);
    ROW(R_00_REF_ANTECCUDATA01, _rec_AnteData);
    ROW(R_00_SHOW_MAKEROOMFORM01, _rec_MakeRoomInfo);
}
