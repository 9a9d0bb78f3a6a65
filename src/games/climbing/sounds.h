/*
 * Keeps the names of the sounds in one macro and expands that list into an enum. The list stays
 * defined after the enum, so another definition of X can turn the same names into, for example,
 * strings.
 */
#pragma once

// clang-format off
#define CARD_SOUNDS(X)                                                                                             \
    X(CS_CLICK) X(CS_CHAT_CLICK) X(GS_CARDMOVE) X(GS_CARDMOVE_SP) X(GS_CARDOPEN) X(GS_CARDSUFFLE) X(GS_CARDSORT)      \
    X(GS_CARDCOLLECT) X(GS_ONECARD) X(GS_PAIR) X(GS_STRAIGHT) X(GS_TRIPLE) X(GS_3PAIR) X(GS_2) X(GS_SP_ONECARD)       \
    X(GS_SP_PAIR) X(GS_SP_TRIPLE) X(GS_SP_STRAIGHT) X(GS_LASTCARD) X(GS_EXIT_BOOKING) X(GS_EXIT_BOOKING_CANCLE)       \
    X(GS_WIN) X(GS_LOSE) X(GS_MISSION_START) X(GS_MISSION_MOVE) X(GS_BOMB_MOVE) X(GS_BOMB) X(GS_TIMER)                \
    X(GS_SUN_TIMER) X(GS_TURN) X(GS_AUTO_ON) X(GS_AUTO_OFF) X(GS_13STRAIGHT) X(GS_SPJOKBO) X(GS_J_WIN) X(GS_J_LOSE)   \
    X(GS_RESULT_MONEY) X(GS_RESULT_HEART) X(GS_MOVING_MONEY) X(GS_VIEW_CARD) X(GS_ALLCARD) X(JP_DRAGON)               \
    X(JP_DRAGON_DIS) X(JP_CENTERMOVER) X(JP_START) X(JP_LIGHT) X(JP_MOVE) X(JP_WINNER) X(JP_SPRING) X(JP_GOLD)        \
    X(JP_ROLL) X(JP_LAST_ROLL) X(GS_COMBO_0) X(GS_COMBO_1) X(GS_COMBO_2) X(GS_COMBO_3) X(GS_COMBO_4) X(GS_COMBO_5)    \
    X(GS_COMBO_6) X(GS_COMBO_7) X(GS_COMBO_8) X(GS_COMBO_10) X(GS_SHOWPENALTY) X(GS_GROWTH) X(GS_PENALTY_MOVE)
// clang-format on

// Each value is the name of a sound, which is played when the value is announced: Announce(CardSound::GS_CARDMOVE).
enum class CardSound {
// The values count up from 0 in the order of the list, and S_MAX behind them equals the number of
// sounds. Don't calculate with the numbers in the names: GS_COMBO_0 + 9 is GS_COMBO_10.
#define X(name) name,
    CARD_SOUNDS(X)
#undef X
        S_MAX
};
