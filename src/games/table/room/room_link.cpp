#include "games/table/room/room_link.h"

#include "core/state/global_infos.h"

int RoomFamily() {
    const std::string& game = cGlobalInfos::GetGameCode();
    for (const int server : {36, 37, 38, 41})
        if (game.find(std::to_string(server)) != game.npos) return server;
    return game.find("39") != game.npos ? 97 : 40;
}

std::string RoomGame() {
    const auto& room = cGlobalInfos::_g_pacIntoRoomOK_97;
    return room && !room->szGAMECODE.empty() ? std::string(room->szGAMECODE) : cGlobalInfos::GetGameCode();
}
