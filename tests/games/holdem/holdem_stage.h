/*
 * Plays the server's part for a hold'em scene by building messages and handing them to `Tell`.
 * `Open` describes the room and builds the table, `Sit` fills the chairs, and the other helpers
 * then deal, offer a turn, report a bet or open the board. `Deal` and `Bet` read the seats that
 * the client holds, so the chairs must be filled before either is called. One number serves as a
 * player's serial, chair index and position in `kNames`.
 */
#pragma once
#include <algorithm>

#include "games/holdem/flow/game_main.h"
#include "games/holdem/table_scene.h"
#include "games/table/scene_parts.h"
#include "tests/games/tell.h"

// Opens the hold'em table, and sends it what a server would.
namespace Holdem38 {

constexpr const char* kNames[] = {"Ana", "Budi", "Citra", "Dewi", "Eka", "Fajar", "Gita", "Hendra", "Intan"};
// Has no entry in `kNames`, so it must not be passed to `Chair`.
constexpr int kWatcher = 100;

// `serial` picks one of nine names and must be 0 to 8. It sets the money, too: serial 2 gets
// 3'703'500.
inline CHAIR<38> Chair(int serial, int state = 2) {
    CHAIR<38> chair{.stUSER = {serial, kNames[serial]}, .nSEX = serial % 2, .nSTATE = state};
    chair.stMONEY = 1'234'500 * (serial + 1);
    return chair;
}

// Opens the table below `root`. Run a frame before the first message, so that the table has started.
inline void Open(Object* root, int own = 0, int chairs = 9) {
    cGlobalInfos::SetGameCode("38");
    cGlobalInfos::SetIntoRoomInfo(R_38_INTOROOMOK{.nMAXUSER = chairs, .nSERIAL = own, .stMIN_BETMONEY = 10'000});
    AddHoldemTable(TableMiddle(root));
}

// Fills all seats except those in `free`.
inline void Sit(std::vector<int> free = {}, int state = 2) {
    R_CHAIRSTATE<38> chairs;
    for (int serial = 0; serial < Holdem().Chairs(); ++serial) {
        const bool empty = std::ranges::count(free, serial);
        chairs.lCHAIRS.push_back(empty ? CHAIR<38>{.stUSER = {kNoSeat, ""}} : Chair(serial, state));
    }
    Tell(chairs);
}

inline void Step(GAME_STEP_03 step, int ms = 400) { Tell(R_GAMESTEP<38>{.nSTEP = step, .nSTEPTIME = ms}); }

inline List<stCARD> Wire(const std::vector<int>& cards) {
    List<stCARD> all;
    for (const int card : cards) all.push_back(card == kHiddenCard ? stCARD{53, 1} : CardOf(card));
    return all;
}

// Deals these cards to the player, and hidden ones to everybody else.
inline void Deal(std::vector<int> own) {
    // Both lists are built from the same seats in the same order, and empty chairs and `bNpc`
    // seats are left out.
    R_38_STARTPLAYER players;
    R_38_DIVIDE deal{.nSTEP = GAME_STEP_03::IS_DIVIDE};
    for (const auto& seat : Player_03::players) {
        if (seat->bNpc || seat->szID().empty()) continue;
        players.lUSER.push_back({seat->index, ""});
        deal.lUSERS.push_back({.stUSER = {seat->index, ""},
                               .nMOVE_TIME = 300,
                               .nDELAY_TIME = 120,
                               .lCARDS = Wire(seat->IsMe() ? own : std::vector{kHiddenCard, kHiddenCard})});
    }
    Tell(players);
    Tell(R_CURRENTSUN<38>{.stUSER = {2, ""}});
    Tell(deal);
}

inline stBUTTONSET Offer(BTN_IDX_03 idx, int64_t money = 0, BTN_STATE_03 state = BTN_STATE_03::BTN_ENABLE) {
    return {.nINDEX = idx, .nSTATE = state, .stMONEY = money};
}

// A `call` of 0 offers a check in place of a call. The amounts for raising are fixed and don't
// depend on `call`.
inline void Turn(int serial, int64_t call) {
    using enum BTN_IDX_03;
    R_38_CURRENTTURN turn{.stUSER = {serial, ""}, .nTIME = 20'000, .stCALL_MONEY = call};
    turn.lBTNS = {Offer(BTN_FOLD), Offer(call ? BTN_CALL : BTN_CHECK, call), Offer(BTN_RAISE)};
    turn.stRAISE = {
        .stBUYIN_MONEY = 620'000, .stRAISE_MONEY = 100'000, .nGAGE_CELL_COUNT = 10, .stGAGE_CELL_MONEY = 50'000};
    for (const auto& [button, money] :
         std::initializer_list<std::pair<BTN_IDX_03, int64_t>>{{BTN_RAISE_ALLIN, 0},
                                                               {BTN_RAISE_POT, 80'000},
                                                               {BTN_RAISE_POTX5, 400'000},
                                                               {BTN_RAISE_POTX10, 800'000},
                                                               {BTN_RAISE_POTX20, 1'200'000}})
        turn.stRAISE.lBTN.push_back(Offer(button, money));
    Tell(turn);
}

// `money` is what this bet takes from the chips that the seat holds now: with 500'000 chips, a bet
// of 80'000 reports 420'000 left. `total` is sent as given.
inline void Bet(int serial, BTN_IDX_03 button, int64_t money, int64_t total) {
    const int64_t left = Player_03::At(serial)->l_Money - money;
    Tell(R_BETTING<38>{.stUSER = {serial, ""},
                       .nBTNIDX = button,
                       .nISDIE = button == BTN_IDX_03::BTN_FOLD,
                       .stMONEY = left,
                       .nMOVETIME = 300,
                       .stBETMONEY = money,
                       .stTOTALBETMONEY = total});
}

// `cards` is the whole board, and the last `fresh` of them are marked as new. With four cards and
// `fresh` 1, only index 3 passes the test, since 3 + 1 >= 4.
inline void Board(const std::vector<int>& cards, size_t fresh) {
    R_38_COMCARDOPEN open{.nSTEP = GAME_STEP_03::IS_OPEN_COM_CARD, .nOPENTIME = 900};
    for (size_t i = 0; i < cards.size(); ++i) open.lCARDS.push_back({i + fresh >= cards.size(), CardOf(cards[i])});
    Tell(open);
}

}  // namespace Holdem38
