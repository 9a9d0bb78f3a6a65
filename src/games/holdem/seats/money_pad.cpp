/*
 * Picks the pad, sign and words for a bet from its button and, for one button, the total.
 */
#include "games/holdem/seats/money_pad.h"

BetLook LookOf(BTN_IDX_03 button, int64_t total) {
    using enum BTN_IDX_03;
    using enum LTEXTHOLDEMIDX;
    constexpr BetLook kCheck{"PAD_BETCHECK", "CHECK1", T_BET_BTN_CHECK, false},
        kCall{"PAD_BETCALL", "CALL", T_BET_BTN_CALL};
    // Relies on the raise buttons standing together in the enum, from BTN_RAISE to BTN_RAISE_OK.
    if (button >= BTN_RAISE && button <= BTN_RAISE_OK) return {"PAD_BETRAISE", "RAISE", T_BET_BTN_RAISE};
    if (button == BTN_CHECK || button == BTN_CHECKFOLD) return kCheck;
    if (button == BTN_CALL) return kCall;
    // With nothing to call this is a check: a total of 0 gives kCheck, 500 gives kCall.
    if (button == BTN_ANYCALL) return total > 0 ? kCall : kCheck;
    if (button == BTN_FOLD) return {"PAD_BETMONEY", "FOLD", T_BET_BTN_FOLD};
    return {};
}
