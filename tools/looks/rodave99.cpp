/*
 * Plays one hand of Rodave99 up to a chosen moment by telling the table the messages of each
 * stage. The stages are nested: Dealt starts with Antes, Bets with Dealt, Fourth with Bets, Opened
 * with Fourth and Paid with Opened, while Booking branches off after Dealt. A change to an early
 * stage, in its bets, seats or pauses, therefore reaches the later pictures too. Most stages are
 * templates on the number of chairs, so that the same hand can be shown at tables of seven and
 * five.
 */
#include "engine/scene/world.h"
#include "tests/games/rodave99/rodave99_stage.h"
#include "tools/looks/looks.h"

// Pictures of a hand of Rodave99.
namespace {

using namespace Rodave39;
using enum GAME_STEP_RODAVE99;
using enum BTN_IDX_RODAVE99;

// The second hand must begin with the three bones of the first, because Fourth deals it to the
// same player as the first hand plus one more bone.
const List<stBONE> kOwn{{6, 6}, {3, 4}, {1, 2}}, kOwnFour{{6, 6}, {3, 4}, {1, 2}, {0, 5}};

template <int Chairs>
void Watch(Driver& driver) {
    Open(World::Find("UI Root"), kWatcher, Chairs);
    driver.Frames(2);
    // Passes 3 rather than Chairs, so both table sizes are watched with the same number given to
    // Sit.
    Sit(3);
    driver.Run(1.5);
}

template <int Chairs>
void Antes(Driver& driver) {
    Open(World::Find("UI Root"), 0, Chairs);
    driver.Frames(2);
    Sit(Chairs);
    driver.Run(1.5);
    Step(IS_STOP);
    Tell(R_CURRENTSUN<97>{.stUSER = {2, ""}});
    Step(IS_BLIND_BETTING);
}

List<stBONE> Covered(size_t count) { return List<stBONE>(count, kCovered); }

template <int Chairs>
void Dealt(Driver& driver) {
    Antes<Chairs>(driver);
    driver.Run(1);
    Step(IS_BLIND_BETTING, true);
    driver.Run(1);
    Step(IS_DIVIDE);
    // Only seat 0, the player's own, gets open bones. With seven chairs, seats 1 to 6 get three
    // covered ones each.
    std::map<int, List<stBONE>> hands{{0, kOwn}};
    for (int serial = 1; serial < Chairs; ++serial) hands[serial] = Covered(3);
    // The member pointer tells Deal which list of the message to fill, since the list is called
    // lUSERS here but lUSER in the message for the fourth bone.
    Deal(R_39_DIVIDE{}, &R_39_DIVIDE::lUSERS, hands);
}

void Grey(BTN_IDX_RODAVE99 button) { Tell(R_BUTTONSET<97>{{{.nINDEX = button, .nSTATE = BTN_STATE::BTN_DISABLE}}}); }

template <int Chairs>
void Bets(Driver& driver) {
    Dealt<Chairs>(driver);
    driver.Run(5);
    Step(IS_DIVIDE, true);
    Bet(3, BTN_RAISE_POT, 7'000);
    Bet(4, BTN_CALL, 7'000);
    Bet(1, BTN_FOLD, 0);
    // This raise sets the price of the player's call: the same 163,000 is offered below and paid
    // in Fourth, so the three must change together.
    Bet(2, BTN_RAISE_X3, 163'000);
    driver.Run(0.8);
    Step(IS_TURN_BET_1ST, false, 0);
    Offer({BTN_FOLD, BTN_RAISE});
    Grey(BTN_CHECK);
    Offer({BTN_CALL}, 163'000);
}

void Booking(Driver& driver) {
    Dealt<7>(driver);
    driver.Run(5);
    Step(IS_DIVIDE, true);
    // The turn belongs to seat 3, not to the player in seat 0, which is why the booking buttons
    // are offered here instead of the usual ones.
    Step(IS_TURN_BET_1ST, false, 3);
    Offer({BTN_BOOKINGFOLD, BTN_BOOKINGANYCALL});
    Grey(BTN_BOOKINGCHECK);
    Offer({BTN_BOOKINGCALL}, 7'000);
    Tell(R_BET_BOOKING<39>{.nBTNIDX = BTN_BOOKINGCALL, .nISBOOKING = 1});
}

template <int Chairs>
void Fourth(Driver& driver) {
    Bets<Chairs>(driver);
    Bet(0, BTN_CALL, 163'000);
    driver.Run(0.8);
    Step(IS_TURN_BET_1ST_END);
    driver.Run(0.8);
    Step(IS_REC_4CARD);
    std::map<int, List<stBONE>> hands{{0, kOwnFour}};
    // Starts at 2 because seat 1 folded in Bets and gets no fourth bone.
    for (int serial = 2; serial < Chairs; ++serial) hands[serial] = Covered(4);
    Deal(R_39_CARDADD{}, &R_39_CARDADD::lUSER, hands);
    driver.Run(3);
    Step(IS_REC_4CARD, true);
}

template <int Chairs>
void Opened(Driver& driver) {
    Fourth<Chairs>(driver);
    // The index is the seat. Seat 1 folded, so its list is empty and the loop passes over it. At a
    // table of five the last two hands go unused.
    const List<stBONE> shown[] = {kOwnFour,
                                  {},
                                  {{4, 5}, {0, 0}, {3, 6}, {0, 0}},
                                  {{1, 1}, {2, 2}, {3, 3}, {5, 5}},
                                  {{0, 1}, {0, 2}, {0, 3}, {0, 4}},
                                  {{2, 6}, {4, 4}, {1, 5}, {1, 4}},
                                  {{5, 6}, {1, 6}, {2, 3}, {4, 6}}};
    // Takes the pot from the table itself, so the result agrees with whatever the earlier stages
    // have bet.
    const int64_t pot = Rodave99()._potMoney;
    R_39_GAMERESULT result{.stPOTMONEY = pot};
    for (int serial = 0; serial < Chairs; ++serial) {
        if (shown[serial].empty()) continue;
        const int64_t won = serial == 3 ? pot : 0;
        const Rodave99User& user = PlayerUI::At(serial)->user;
        const JOKBO hand = serial == 3 ? JOKBO::TWIN : serial == 4 ? JOKBO::SMALL : JOKBO::NONE;
        // Seat 3 takes everything: its money and its gain both grow by the pot, and its rank is 1.
        // The others win 0, so their figures stay as the bets left them, with rank 0.
        result.lRESULT.push_back({.stUSER = {serial, ""},
                                  .stHAVEMONEY = {user.HaveMoney + won, user.Gapmoney + won},
                                  .stRESULTMONEY = won,
                                  .nRANK = won > 0,
                                  .stOPENDATA = {.nJOKBO = hand, .lBONES = shown[serial]}});
    }
    Tell(result);
    Step(IS_BONE_OPEN);
}

void Paid(Driver& driver) {
    Opened<7>(driver);
    Tell(R_PING<97>());  // keeps the connection alive
    driver.Run(2);
    Step(IS_WINNER_ANI, false, 1);
}

const Looks rodave99{
    {"rodave_watch", Watch<7>},        {"rodave_watch_5", Watch<5>},      {"rodave_antes", Antes<7>},
    {"rodave_deal", Dealt<7>, 1.5},    {"rodave_turn", Bets<7>, 1, true}, {"rodave_turn_5", Bets<5>},
    {"rodave_booking", Booking},       {"rodave_fourth", Fourth<7>},      {"rodave_open", Opened<7>, 1.5},
    {"rodave_open_5", Opened<5>, 1.5}, {"rodave_paid", Paid, 1.5}};

}  // namespace
