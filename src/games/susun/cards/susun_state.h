#pragma once
#include <limits>

#include "games/susun/rules/line_order.h"
#include "games/table/room/table_state.h"
#include "protocol/room/steps.h"
#include "protocol/room/susun.h"

// What the parts of the table know of the hand. Its flow keeps it up to date.
struct SusunState : TableState {
    static constexpr double kNever = std::numeric_limits<double>::infinity();

    GAME_STEP_05 gStep = GAME_STEP_05::IS_STOP;
    double makeEnds = kNever;      // when all have to be done with their cards, by `Clock::Real()`
    int m_nResultNum = 0;          // the part of the showdown that is on show, 1 to 3
    int ReconnectResultcount = 0;  // parts that were over when the player came back
    bool bMiddleJoin = false;      // he came when the hand had begun, without cards
    bool recJokbo = false;         // the server has his arrangement
    bool MobileChat = false;       // he has cards to arrange, and no time to talk
    bool bMaubinhh = false;        // somebody's special hand was paid
    bool AllPlayerFailed = false;
    std::array<bool, 4> jackpotAces{};  // by suit: that ace is dealt with its jackpot face
    bool ReconnectCardSet = false;      // the next word on the jackpot tells which of the cards on the table have it

    bool IsBetween(GAME_STEP_05 first, GAME_STEP_05 last) const { return gStep >= first && gStep <= last; }
};

inline SusunState& Susun() {
    static SusunState table;
    return table;
}

inline int CardOf(const st36_BCARD& card) { return CardValue(card.stINFO); }

// How the own cards stand after each change; `final` when nothing is on its way any more.
struct OrderChecked {
    LineOrder order;
    bool final = true;
};
