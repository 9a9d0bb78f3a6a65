#pragma once
#include "games/table/room/table_state.h"
#include "protocol/room/steps.h"

// The state of the Rodave99 table, which all its parts can read.
struct Rodave99State : TableState {
    GAME_STEP_RODAVE99 currentStep = GAME_STEP_RODAVE99::IS_NONE;
    int nRule = 0;
    int nDealer = -1;           // the server's number of the seat with the dealer's button; -1 for none
    int64_t _potMoney = 0;      // the whole pot
    int64_t _sideMoney = 0;     // the part of the pot that the player can't win for lack of money
    int64_t _ownMoney = 0;      // the player's money when the server last set the buttons
    bool _isSideMoeny = false;  // whether the side pot was shown separately after the last bet
    bool IsGameState = false;   // the player joined a running hand, and the jackpot has not moved or opened since

    bool IsSeat(int serial) const { return serial >= 0 && serial < nMaxPeople; }
    bool IsBetween(GAME_STEP_RODAVE99 first, GAME_STEP_RODAVE99 last) const {
        return currentStep >= first && currentStep <= last;
    }
};

inline Rodave99State& Rodave99() {
    static Rodave99State table;
    return table;
}
