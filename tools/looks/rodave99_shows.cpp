#include "engine/scene/world.h"
#include "games/rodave99/table/table_events.h"
#include "games/rodave99/ui/history.h"
#include "tests/games/rodave99/rodave99_stage.h"
#include "tools/looks/looks.h"

// What is shown around a hand of Rodave99.
namespace {

using namespace Rodave39;
using enum GAME_STEP_RODAVE99;

std::function<void(Driver&)> Table(std::function<void(Driver&)> then, int chairs = 5) {
    return [=](Driver& driver) {
        Open(World::Find("UI Root"), 0, chairs);
        driver.Frames(2);
        Sit(chairs);
        driver.Run(1.5);
        Step(IS_STOP);
        then(driver);
    };
}

void Offered(Driver& driver) {
    Step(IS_BASIC_SHUFFLE);
    driver.Run(0.1);
    Tell(R_39_SHUFFLEBTN{1});
}

void Cutting(Driver&) { Step(IS_USER_SHUFFLE, false, 0, 5'000); }

void Cut(Driver& driver) {
    Step(IS_USER_SHUFFLE, false, 2, 5'000);
    driver.Run(1);
    Tell(R_39_SHUFFLEANI{5, 9, 10, 15});
}

void History(Driver& driver) {
    Tell(R_39_HISTORYMSG{{"Ana: +120G", "Budi: -40G", "Citra: -80G"}});
    driver.Frames(1);
    PANEL_HISTORY::GetInstance()->OnOpen();
}

const Looks shows{{"rodave_shuffle_offer", Table(Offered), 0.2},
                  {"rodave_shuffle", Table(Cutting, 7), 1},
                  {"rodave_cut", Table(Cut), 1.5},
                  {"rodave_pairing", Table([](Driver&) { Step(IS_CARD_SET, false, kNoSeat, 10'000); }), 2},
                  {"rodave_history", Table(History)}};

}  // namespace
