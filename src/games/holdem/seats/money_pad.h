#pragma once
#include "core/text/tables/holdem.h"
#include "games/table/seat/money_pad.h"
#include "protocol/room/buttons.h"

struct MoneyPad_03 : MoneyPad {
    MoneyPad_03() : MoneyPad("Holdem") {}
};
struct PadFlights_03 : PadFlights {
    PadFlights_03() : PadFlights("Holdem") {}
};

// How a bet looks: the sprite of its pad, and the words and colour of the seat's sign. Blinds have no sign.
struct BetLook {
    const char* pad = "PAD_BETMONEY";
    const char* sign = "";
    LTEXTHOLDEMIDX words = LTEXTHOLDEMIDX::T_BET_BTN_FOLD;
    bool told = true;  // whether the pad shows the amount
};
BetLook LookOf(BTN_IDX_03 button, int64_t total);
