#include "core/state/global_infos.h"
#include "engine/scene/world.h"
#include "games/table/scene_parts.h"
#include "games/table/seat/seats.h"
#include "games/zivized/table_scene.h"
#include "tools/looks/looks.h"

namespace {

std::function<void(Driver&)> Wins(int place) {
    return [place](Driver& driver) {
        cGlobalInfos::SetGameCode("41");
        AddZivizedTable(TableMiddle(World::Find("UI Root")));
        driver.Run(0.2);
        int seat = 0;
        for (const char* name : {"Ana", "Budi", "Citra", "Dewi"}) {
            SeatedPlayer player;
            player.serial = seat;
            player.id = name;
            player.sex = seat != 1;
            player.money = 250'000;
            Seats::At(seat)->TakeSeat(player);
            Seats::At(seat++)->MoveUserPanel(true);
        }
        driver.Run(2);
        Seats::At(place)->Win(1'234'500, 0, 3);
    };
}

const Looks winner{{"winner_own", Wins(0), 0.8}, {"winner_right", Wins(1), 0.8}, {"winner_top", Wins(2), 0.8}};

}  // namespace
