#pragma once
#include <array>

#include "games/table/room/table_state.h"
#include "protocol/room/steps.h"

// The state that the parts of the hold'em table share.
struct HoldemState : TableState {
    GAME_STEP_03 gStep = GAME_STEP_03::IS_STOP;
    int nMyPos = -1;             // the player's seat; -1 for a watcher
    int nSunPlayer = -1;         // the seat that the server last gave the dealer's button; -1 for none
    int64_t l_callMoney = 0;     // price of a call, as the server last sent it
    int64_t l_gamePotMoney = 0;  // the pot, without bets that still lie at the seats
    bool bPotCollect = false;    // set when the bets go to the pot, until the next bet
    bool bResultAni = false;     // set when the winning cards are shown, and reset by the final payout
    bool bTournament = false;
    bool bSpecialRule = false;
    int nRuleCardOption = 0;            // 1: a lifted card stays up until the next turn
    std::array<bool, 5> jackpotAces{};  // by suit, 1 to 4: whether the ace shows its jackpot face

    bool IsBetween(GAME_STEP_03 first, GAME_STEP_03 last) const { return gStep >= first && gStep <= last; }
    bool InHand() const { return IsBetween(GAME_STEP_03::IS_START_WAIT, GAME_STEP_03::IS_LAST_ANI_WAIT); }
    bool WaitsForPlayers() const { return gStep == GAME_STEP_03::IS_STOP || gStep == GAME_STEP_03::IS_STOP_WAIT; }
    int Chairs() const { return nMaxPeople - 1; }
};

inline HoldemState& Holdem() {
    static HoldemState table;
    return table;
}
