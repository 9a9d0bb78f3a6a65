#pragma once
#include "core/state/global_infos.h"
#include "engine/scene/world.h"
#include "games/table/flow/room_table.h"
#include "net/link/sockets.h"

// Passes a message to the open table as if the room's server had sent it.
template <class Message>
void Tell(const Message& message) {
    ByteBuffer body;
    message.get(body);
    World::First<RoomTable>()->m_evtFuncDic.at(static_cast<int>(Message::id))(body);
}

// Clears what the client knows of the last table.
inline void ForgetRoom() {
    const auto forget = [](auto&... kept) { (kept.reset(), ...); };
    forget(cGlobalInfos::_g_pacIntoRoomOK_36, cGlobalInfos::_g_pacIntoRoomOK_37, cGlobalInfos::_g_pacIntoRoomOK_38,
           cGlobalInfos::_g_pacIntoRoomOK_40, cGlobalInfos::_g_pacIntoRoomOK_41, cGlobalInfos::_g_pacIntoRoomOK_97,
           cGlobalInfos::_g_pacGameChannel);
    SubGameSocket::m_bdisMessage = SubGameSocket::m_bfaileMsg = false;
    cGlobalInfos::SetDeathMatchGame(false);
    cGlobalInfos::SetGameCode("C1");
}
