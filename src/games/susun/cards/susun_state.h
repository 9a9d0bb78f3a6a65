#pragma once
#include <limits>

#include "games/susun/rules/line_order.h"
#include "games/table/room/table_state.h"
#include "protocol/room/steps.h"
#include "protocol/room/susun.h"

// The state of the hand that all parts of the table share.
struct SusunState : TableState {
    static constexpr double kNever = std::numeric_limits<double>::infinity();

    GAME_STEP_05 gStep = GAME_STEP_05::IS_STOP;
    double makeEnds = kNever;  // when the time to arrange the cards ends, by `Clock::Real()`
    int m_nResultNum = 0;      // counts the parts of the showdown, and begins again after the special hands
    // How many parts of the showdown counted as shown when the player entered; 0 once a part has arrived.
    int ReconnectResultcount = 0;
    bool bMiddleJoin = false;  // the player came during the hand and has no cards
    bool recJokbo = false;     // the server has confirmed the player's cards; only valid during the arranging
    bool MobileChat = false;   // the player has cards and the arranging isn't over, which blocks the chat's button
    bool bMaubinhh = false;    // the show of the special hands has begun, or the player has missed it
    bool AllPlayerFailed = false;
    std::array<bool, 4> jackpotAces{};  // by suit: whether the ace gets its jackpot face
    bool ReconnectCardSet = false;      // the next jackpot preview also marks the aces on the table

    bool IsBetween(GAME_STEP_05 first, GAME_STEP_05 last) const { return gStep >= first && gStep <= last; }
};

inline SusunState& Susun() {
    static SusunState table;
    return table;
}

// Announced after the player's lines have been checked. Without `final`, the player can't confirm them yet.
struct OrderChecked {
    LineOrder order;
    bool final = true;
};
