#pragma once
#include <array>

#include "games/climbing/rules/card_face.h"
#include "games/table/room/table_state.h"
#include "protocol/room/steps.h"

// What the parts of the table know of the hand. Its flow keeps it up to date.
struct ClimbingState : TableState {
    GAME_STEP_ZIVIZED gStep = GAME_STEP_ZIVIZED::IS_STOP;
    int sunIdx = -1;  // the seat that leads; none before it was drawn for
    bool CheckDuel = false;
    std::array<bool, 5> jackpotAces{};          // by suit: that ace shows its jackpot face
    std::array<int, 5> suitArt{0, 1, 2, 3, 4};  // by suit: its place among the pictures
    std::vector<HeldCards> JPCardList;          // what stays in a hand and costs a penalty

    int nRuleCardOption = 0;
    bool bReggingCard = false;  // the own play is on its way onto the table
    bool spReg = false;         // special hands ended this hand before it began: nobody pays a penalty

    bool IsBetween(GAME_STEP_ZIVIZED first, GAME_STEP_ZIVIZED last) const { return gStep >= first && gStep <= last; }
    bool IsPlaying() const { return IsBetween(GAME_STEP_ZIVIZED::IS_FIRST_REG, GAME_STEP_ZIVIZED::IS_REJECT_WAIT); }
};

inline ClimbingState& Table() {
    static ClimbingState table;
    return table;
}
