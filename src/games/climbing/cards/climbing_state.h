#pragma once
#include <array>

#include "games/climbing/rules/card_face.h"
#include "games/table/room/table_state.h"
#include "protocol/room/steps.h"

// The state that the parts of a climbing game share.
struct ClimbingState : TableState {
    GAME_STEP_ZIVIZED gStep = GAME_STEP_ZIVIZED::IS_STOP;
    int sunIdx = -1;  // the seat that leads the hand; -1 while that is unknown
    bool CheckDuel = false;
    std::array<bool, 5> jackpotAces{};          // by suit: whether its ace gets the jackpot face
    std::array<int, 5> suitArt{0, 1, 2, 3, 4};  // by suit: its number in the pictures' own order
    std::vector<HeldCards> JPCardList;          // combinations that stayed in a hand and cost a penalty

    int nRuleCardOption = 0;
    bool bReggingCard = false;  // the player's own play is on its way onto the table
    bool spReg = false;         // special hands have ended this hand before its first play

    bool IsBetween(GAME_STEP_ZIVIZED first, GAME_STEP_ZIVIZED last) const { return gStep >= first && gStep <= last; }
    bool IsPlaying() const { return IsBetween(GAME_STEP_ZIVIZED::IS_FIRST_REG, GAME_STEP_ZIVIZED::IS_REJECT_WAIT); }
};

inline ClimbingState& Table() {
    static ClimbingState table;
    return table;
}
