/*
 * Keeps received messages in static slots that the whole program shares, one optional per message
 * type. Callers hand a message to the matching setter and read it back through the getter. A new
 * message replaces the previous one whole, and a slot stays empty until something is put in it.
 */
#pragma once
#include <optional>

#include "protocol/main/lobby.h"
#include "protocol/main/main_screen.h"
#include "protocol/main/rewards.h"
#include "protocol/main/safe.h"
#include "protocol/main/session.h"
#include "protocol/main/shop.h"
#include "protocol/main/tournament.h"
#include "protocol/room/session.h"

// The latest message of each kind listed here, if any. Other messages also update the stored info about the player.
class StoredRecords {
public:
// The getter returns a reference to the slot itself, so a caller can also change or reset it, and
// must test it for a value before use.
#define KEPT(Message, field, get, set)                     \
    static inline std::optional<Message> field;            \
    static std::optional<Message>& get() { return field; } \
    static void set(Message message) { field = std::move(message); }

    // In the room slots at the end, each getter carries its server's name, while the setters share
    // one name and are told apart by the message type.
    KEPT(R_00_REF_MAINGAMELIST01, _g_pacGameList, GetGameList, SetGameList)
    KEPT(R_00_REF_MAINMYINFO01, _g_pacMainMyInfo, GetMainMyInfo, SetMainMyInfo)
    KEPT(R_00_REF_GIFTBOXCOUNT01, _g_pacGiftBoxCount, GetGiftCount, SetGiftCount)
    KEPT(R_00_REF_MESSAGECOUNT01, _g_pacMessageCount, GetMessageCount, SetMessageCount)
    KEPT(R_00_REF_SAFESTATE01, _g_pacSafeState, GetSafeState, SetSafeState)
    KEPT(R_00_REF_OPTIONNEWCOUNT01, _g_pacOptionNewCount, GetOptionCount, SetOptionCount)
    KEPT(R_00_REF_SHOPTOOLTIP01, _g_pacShopTooltip, GetShopTip, SetShopTip)
    KEPT(R_00_REF_REMAINPLAYTIME01, _g_pacPlayTime, GetPlayTime, SetPlayTime)
    KEPT(R_00_REF_LOBBYMYINFO01, _g_pacLobbyMyInfo, GetLobbyMyInfo, SetLobbyMyInfo)
    KEPT(R_00_RECON_GAMECHANNEL01, _g_pacGameChannel, GetGameChannelInfo, SetGameChannelInfo)
    KEPT(R_00_REF_DMWINNERLIST01, _g_pacDMWinnserlist, GetDMWinnerlist, SetDMWinnerlist)
    KEPT(R_00_REF_MYFEEINFO01, _g_pacSaveMoneyInfo, GetSaveMoney, SetSaveMoneyInfo)
    KEPT(R_00_REF_QUESTNOTICE01, _g_pacQuestCount, GetQuestCount, SetQuestCount)

#define KEPT_ROOM(server) \
    KEPT(R_INTOROOMOK<server>, _g_pacIntoRoomOK_##server, GetIntoRoomInfo_##server, SetIntoRoomInfo)
    GAME_SERVERS(KEPT_ROOM)
#undef KEPT_ROOM
#undef KEPT
};
