/*
 * Measures level progress and converts cards to deck numbers and back.
 */
#include "protocol/room/records.h"

#include <algorithm>

double stLEVEL::Gauge() const {
    const int64_t way = stMAX_POINT - stMIN_POINT;
    // Equal limits would otherwise divide by zero.
    if (way == 0) return 0;
    return std::clamp(static_cast<double>(stPOINT - stMIN_POINT) / static_cast<double>(way), 0.0, 1.0);
}

int CardValue(const stCARD& card) {
    const bool known = card.nNO >= 1 && card.nNO <= 13 && card.nTYPE >= 1 && card.nTYPE <= 4;
    // The queen of suit 3 is 2 * 13 + 12 = 38, and CardOf(38) reverses this.
    return known ? (card.nTYPE - 1) * 13 + card.nNO : 0;
}

stCARD CardOf(int value) {
    if (value < 1 || value > 52) return {};
    return {.nNO = (value - 1) % 13 + 1, .nTYPE = (value - 1) / 13 + 1};
}
