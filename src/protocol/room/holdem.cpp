/*
 * Gives hold'em cards their numbers and ranks, paces the dealing animation and fills in the
 * auto-play request.
 */
#include "protocol/room/holdem.h"

#include <algorithm>

#include "protocol/room/buttons.h"

int HoldemCardValue(const st38_CARD& card) {
    const int value = CardValue(card);
    return value ? value : kHiddenCard;
}

int HoldemRank(int value) {
    // The ace is number 1 of each suit but ranks highest: 14 % 13 = 1 becomes 14, while the king's
    // 13 % 13 = 0 becomes 13.
    if (value < 1 || value >= kHiddenCard) return 0;
    const int rank = value % 13;
    return rank < 2 ? rank + 13 : rank;
}

float DealSeconds(const R_38_COMCARDOPEN& message) {
    const auto cards = std::ranges::count_if(message.lCARDS, [](const auto& card) { return card.nISNEW == 1; });
    // Three new cards in 3000 ms take 0.5 seconds each; with no new card the division is skipped.
    return cards ? message.nOPENTIME * 0.001f / cards / 2 : 0;
}

S_38_REQ_AUTOSET AutoPlay(bool on, int buyIn, int keep, int style) {
    using enum BTN_IDX_03;
    const auto button = [](BTN_IDX_03 first, int count, int choice) {
        // A choice outside its group is sent as BTN_MAX.
        return choice >= 0 && choice < count ? static_cast<int>(first) + choice : static_cast<int>(BTN_MAX);
    };
    return {.nBUYIN_IDX = button(BTN_AUTO_BUYIN_1, 4, buyIn),
            .nKEEP_IDX = button(BTN_AUTO_KEEP_1, 4, keep),
            .nSTYLE_IDX = button(BTN_AUTO_STYLE_1, 3, style),
            .nAUTOSTATE = on};
}
