/*
 * Seats four players at a table and lets one or two of them win, or shows the jackpot on that same
 * table. Wins returns a set-up for the given seat, and Share, Preview and Change call Wins(1)
 * first and go on from the table it leaves. Speech needs no table and puts two boxes straight on
 * the UI root.
 */
#include "core/state/global_infos.h"
#include "engine/scene/world.h"
#include "games/table/hud/speech_box.h"
#include "games/table/jackpot/jackpot_plate.h"
#include "games/table/scene_parts.h"
#include "games/table/seat/seats.h"
#include "games/table/winner_show.h"
#include "games/zivized/table_scene.h"
#include "tools/looks/looks.h"

namespace {

std::function<void(Driver&)> Wins(int place) {
    return [place](Driver& driver) {
        cGlobalInfos::SetGameCode("41");
        AddZivizedTable(TableMiddle(World::Find("UI Root")));
        driver.Run(0.2);
        int seat = 0;
        for (const char* name : {"Ana", "Budi", "Citra Maharani Dewi", "Dewi"}) {
            SeatedPlayer player;
            player.serial = seat;
            player.id = name;
            player.sex = seat != 1;
            player.money = 250'000;
            Seats::At(seat)->TakeSeat(player);
            // The number goes up only after this use, so both calls reach the player just seated.
            Seats::At(seat++)->MoveUserPanel(true);
        }
        driver.Run(2);
        Seats::At(place)->Win(1'234'500, 0, 3);
    };
}

void Share(Driver& driver) {
    // Wins only returns a function, which is called at once here. No time passes after its last
    // call, so seats 1 and 3 win in the same frame.
    Wins(1)(driver);
    Seats::At(3)->Win(1'234'500, 0, 3);
}

// Parts of the jackpot that no table uses today.
void Preview(Driver& driver) {
    Wins(1)(driver);
    // Ends the show that Wins(1) has just started, which leaves the jackpot alone in the picture.
    WinnerShow::Instance->Clear();
    JackpotPlate::Instance->_MiniRollingPos(1'234'500);
    JackpotPlate::Instance->_AniJackpot(1);
    driver.Run(2);
    JackpotPlate::Instance->JackPotAllClear();
    JackpotPlate::Instance->SetJackpotPreview(1, "Three aces win the jackpot!");
}

void Change(Driver& driver) {
    Wins(1)(driver);
    WinnerShow::Instance->Clear();
    JackpotPlate::Instance->ShowChange(-1'234'500, 0, 0.5f);
}

void Speech(Driver& driver) {
    Object* root = World::Find("UI Root");
    for (const bool left : {true, false}) {
        auto* box = Object::Make("PanCBox", root, {left ? -300.f : 300.f, 100})->Add<PanCBox>();
        driver.Frames(2);
        box->SetPointVector(left);
        box->SetStepPoint(left ? 0 : 1);
        box->SetScaleVector(left);
        box->EnableBox(true);
        box->AddMsg("Well played!");
        if (!left) box->AddMsg("Whoever has a tile that fits must play it, also when he would rather keep it.");
    }
}

const Looks winner{{"winner_own", Wins(0), 0.8, true}, {"winner_right", Wins(1), 0.8},  {"winner_shared", Share, 0.8},
                   {"winner_top", Wins(2), 0.8, true}, {"jackpot_preview", Preview, 1}, {"jackpot_change", Change, 1},
                   {"speech_box", Speech, 1}};

}  // namespace
