#pragma once
#include <array>

#include "games/table/room/table_state.h"
#include "protocol/room/steps.h"

// What the parts of the hold'em table know of the hand. Its flow keeps it up to date.
struct HoldemState : TableState {
    GAME_STEP_03 gStep = GAME_STEP_03::IS_STOP;
    int nMyPos = -1;             // the own chair; none for a watcher
    int nSunPlayer = -1;         // the chair with the dealer's button
    int64_t l_callMoney = 0;     // what a call costs
    int64_t l_gamePotMoney = 0;  // what was gathered in the middle
    bool bPotCollect = false;    // the round's bets are on their way there
    bool bResultAni = false;     // the winners are on show
    bool bTournament = false;
    bool bSpecialRule = false;
    int nRuleCardOption = 0;            // 1: raised cards stay so until the next turn
    std::array<bool, 5> jackpotAces{};  // by suit: that ace shows its jackpot face

    bool IsBetween(GAME_STEP_03 first, GAME_STEP_03 last) const { return gStep >= first && gStep <= last; }
    bool InHand() const { return IsBetween(GAME_STEP_03::IS_START_WAIT, GAME_STEP_03::IS_LAST_ANI_WAIT); }
    // The table waits for players.
    bool WaitsForPlayers() const { return gStep == GAME_STEP_03::IS_STOP || gStep == GAME_STEP_03::IS_STOP_WAIT; }
    int Chairs() const { return nMaxPeople - 1; }
};

inline HoldemState& Holdem() {
    static HoldemState table;
    return table;
}
