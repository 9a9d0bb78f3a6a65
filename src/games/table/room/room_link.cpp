/*
 * Derives the open room's server number and game code from the global state.
 */
#include "games/table/room/room_link.h"

#include "core/state/global_infos.h"

int RoomFamily() {
    const std::string& game = cGlobalInfos::GetGameCode();
    int family = game.find("39") != game.npos ? 97 : 40;
    ForEachServer([&]<int Server>() {
        // The last server whose number occurs in the code wins; otherwise 97 or 40 stays.
        if (game.find(std::to_string(Server)) != game.npos) family = Server;
    });
    return family;
}

std::string RoomGame() {
    const auto& room = cGlobalInfos::_g_pacIntoRoomOK_97;
    return room && !room->szGAMECODE.empty() ? std::string(room->szGAMECODE) : cGlobalInfos::GetGameCode();
}
