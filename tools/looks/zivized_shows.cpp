/*
 * Builds the whole table for game 41 and plays one of its big shows on it: the jackpot opening, a
 * jackpot win or a special hand. Each scene calls Table41 first and only then uses the Instance of
 * the plate or of SPJokbo_01.
 */
#include "core/state/global_infos.h"
#include "engine/scene/world.h"
#include "games/table/jackpot/jackpot_plate.h"
#include "games/table/scene_parts.h"
#include "games/zivized/names.h"
#include "games/zivized/table_scene.h"
#include "tools/looks/looks.h"

namespace {

void Table41(Driver& driver) {
    cGlobalInfos::SetGameCode("41");
    AddZivizedTable(TableMiddle(World::Find("UI Root")));
    driver.Run(0.2);
}

void JackpotOpens(Driver& driver) {
    Table41(driver);
    JackpotPlate::Instance->SetJackpotOpen(0.5f, 5'432'100, "The jackpot is open!", 0.5f, 255);
}

void JackpotWon(Driver& driver) {
    Table41(driver);
    // The win needs an open jackpot before it, so this opens one with both times at 0 and runs 0.3
    // before the result is set.
    JackpotPlate::Instance->SetJackpotOpen(0, 5'432'100, "", 0, 255);
    driver.Run(0.3);
    JackpotPlate::Instance->SetResultJackpot(5, 123'456'700, 0.5f, 1, 255, false);
}

void SpecialHand(Driver& driver, PT_ZIVIZED pattern) {
    Table41(driver);
    SPJokbo_01::Instance->SetSPJokbo(static_cast<int>(pattern), true, 1);
}

// The lambdas bind a pattern, because an entry takes a function with the driver alone.
const Looks shows{{"zivized_jackpot_open", JackpotOpens, 3},
                  {"zivized_jackpot", JackpotOpens, 7},
                  {"zivized_jackpot_won", JackpotWon, 2.9},
                  {"zivized_dragon", [](Driver& driver) { SpecialHand(driver, PT_ZIVIZED::PT_STRAIGHT13); }, 2.2},
                  {"zivized_special", [](Driver& driver) { SpecialHand(driver, PT_ZIVIZED::PT_NORMAL_SF); }, 1.6},
                  {"zivized_special_moved", [](Driver& driver) { SpecialHand(driver, PT_ZIVIZED::PT_NORMAL_SF); }, 4}};

}  // namespace
