/*
 * Shows the moments around a hand of Rodave99: the shuffle and the cut, the pairing of bones, the
 * history, the jackpot, a side pot and waiting for the next hand. Table prepares the seated table
 * and stops it at IS_STOP, and a small function then tells the messages of one moment. Those
 * functions rely on the seats that Table has filled, and the player sits in seat 0.
 */
#include "engine/device/window.h"
#include "engine/input/input.h"
#include "engine/scene/world.h"
#include "games/rodave99/shows/shuffle.h"
#include "games/rodave99/table/table_events.h"
#include "games/rodave99/ui/history.h"
#include "protocol/room/jackpot.h"
#include "tests/games/rodave99/rodave99_stage.h"
#include "tools/looks/looks.h"

// Pictures of what happens around a hand of Rodave99, such as the shuffle and the jackpot.
namespace {

using namespace Rodave39;
using enum GAME_STEP_RODAVE99;

// Returns a function that keeps its own copies of the script and the number of chairs. Five chairs
// are the default, and the entries that show the row of cards for cutting ask for seven.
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

void Cutting(Driver&) {
    Step(IS_USER_SHUFFLE, false, 0, 5'000);
    // Puts the pointer on the card at index 9, as if the player were about to cut there. The
    // divisor has to be a float, since the integer division 1 / 360 would give 0 and lose the
    // position.
    Input::MovePointer(Window::ToPixels(CARD_SHUFFLE_DIVIDE::GetCardPos(9) * (1 / 360.f)));
}

void RowFades(Driver& driver) {
    Cutting(driver);
    // The row must be on the screen before it can fade, because the next line uses the first one
    // found without a check.
    driver.Run(1);
    World::First<CARD_SHUFFLE_DIVIDE>()->AlphaDeck(true);
}

void Cut(Driver& driver) {
    // Seat 2 cuts here, so the player only looks on, while in Cutting the player's own seat 0 has
    // the turn.
    Step(IS_USER_SHUFFLE, false, 2, 5'000);
    driver.Run(1);
    Tell(R_39_SHUFFLEANI{5, 9, 10, 15});
}

void History(Driver& driver) {
    // The sums cancel out as in a real hand: 120 won against 40 and 80 lost.
    Tell(R_39_HISTORYMSG{{"Ana: +120G", "Budi: -40G", "Citra: -80G"}});
    driver.Frames(1);
    PANEL_HISTORY::GetInstance()->OnOpen();
}

void JackpotOpens(Driver&) {
    Tell(R_JACKPOTOPEN<97>{.stMONEY = 5'432'100, .szMSG = "The jackpot is open!", .nTO_POS = 2});
}

void JackpotWon(Driver&) {
    // The new balance is seat 0's money plus the jackpot, and the second figure is the gain alone.
    // The amount appears three times and must be the same in each.
    Tell(R_RESULTJACKPOT<97>{.nISJACKPOT = 1,
                             .nTO_POS = 0,
                             .stJACKPOTMONEY = 5'432'100,
                             .stHAVEMONEY = {MoneyOf(0) + 5'432'100, 5'432'100}});
    Step(IS_RESULT_JACKPOT);
}

// The part of the pot that the player can't win lies apart.
void SidePot(Driver& driver) {
    Step(IS_BLIND_BETTING);
    Step(IS_DIVIDE);
    Deal(R_39_DIVIDE{}, &R_39_DIVIDE::lUSERS,
         {{0, {{6, 6}, {3, 4}, {1, 2}}}, {1, List<stBONE>(3, kCovered)}, {2, List<stBONE>(3, kCovered)}});
    driver.Run(3);
    Step(IS_TURN_BET_1ST, false, 1);
    Bet(1, BTN_IDX_RODAVE99::BTN_RAISE_X5, 876'500);
    Bet(2, BTN_IDX_RODAVE99::BTN_CALL, 876'500);
    // The player calls with everything that is left, read from the table after the earlier steps.
    // The side pot appears only while that is less than 876,500: with 500,000, for instance,
    // 376,500 of each opponent's bet would be out of reach.
    Bet(0, BTN_IDX_RODAVE99::BTN_CALL, PlayerUI::At(0)->user.HaveMoney);
    driver.Run(1);
    Step(IS_TURN_BET_1ST_END);
}

// The player waits while others play a hand.
void Waits(Driver&) {
    R_39_GAMESTATE state{.nSTEP = IS_TURN_BET_1ST, .stSUN = {2, ""}, .stPOTMONEY = 83'000};
    // One message describes the running hand, so no earlier step is replayed. Seats 1 to 3 take
    // part, seat 2 has already folded, and seat 0 is left out because the player isn't in this
    // hand.
    for (int serial = 1; serial < 4; ++serial)
        state.lUSERSTATE.push_back({.stUSER = {serial, ""},
                                    .nDIE = serial == 2,
                                    .lBONES = List<stBONE>(3, kCovered),
                                    .stCURBET = {.stHAVEMONEY = {460'000, -40'000}, .stTOTALBETMONEY = 20'000}});
    Tell(state);
}

// rodave_jackpot_open and rodave_jackpot_held share a script and differ only in their number, 2
// against 9.
const Looks shows{{"rodave_shuffle_offer", Table(Offered), 0.2},
                  {"rodave_shuffle", Table(Cutting, 7), 1},
                  {"rodave_shuffle_fades", Table(RowFades, 7), 0.15},
                  {"rodave_cut", Table(Cut), 1.5},
                  {"rodave_pairing", Table([](Driver&) { Step(IS_CARD_SET, false, kNoSeat, 10'000); }), 2},
                  {"rodave_history", Table(History)},
                  {"rodave_jackpot_open", Table(JackpotOpens), 2},
                  {"rodave_jackpot_held", Table(JackpotOpens), 9},
                  {"rodave_jackpot_won", Table(JackpotWon), 2.2},
                  {"rodave_side_pot", Table(SidePot), 2},
                  {"rodave_waits", Table(Waits), 1}};

}  // namespace
