#pragma once

// clang-format off
#define HOLDEM_SOUNDS(X)                                                                                              \
    X(CS_CLICK) X(GS_CARDCHECK) X(GS_CARDMOVE) X(GS_CARDMOVE2) X(GS_DEALERCARDOPEN) X(GS_GOLDMOVE) X(GS_JOKBO)        \
    X(GS_JOKBOTRIPLE) X(GS_SMALLBET) X(GS_MIDDLEBET) X(GS_LARGEBET) X(GS_LEVELUP) X(GS_OTHERCARDOPEN) X(GS_TIMEREND)  \
    X(GS_MYTURN) X(GS_WIN) X(GS_ROUND) X(DM_ENTER) X(DM_LASTPANG)
#define HOLDEM_ACTIONS(X, who) X(who##_FOLD) X(who##_CALL) X(who##_CHECK) X(who##_RAISE) X(who##_ALLIN)
#define HOLDEM_HANDS(X, who)                                                                                          \
    X(who##_HIGH) X(who##_ONE) X(who##_TWO) X(who##_TRIPLE) X(who##_STR) X(who##_FLUSH) X(who##_FULL) X(who##_FOUR)   \
    X(who##_STF) X(who##_RTF)
#define HOLDEM_VOICES(X)                                                                                              \
    HOLDEM_ACTIONS(X, VS_EN_M) HOLDEM_ACTIONS(X, VS_EN_W) HOLDEM_ACTIONS(X, VS_IN_M) HOLDEM_ACTIONS(X, VS_IN_W)       \
    HOLDEM_HANDS(X, VS_EN_M) HOLDEM_HANDS(X, VS_EN_W) HOLDEM_HANDS(X, VS_IN_M) HOLDEM_HANDS(X, VS_IN_W)
// clang-format on

// The names of the sounds. To play one, the table announces it: Announce(SOUNDIDX_03::GS_CARDMOVE).
enum class SOUNDIDX_03 {
#define X(name) name,
    HOLDEM_SOUNDS(X) HOLDEM_VOICES(X)
#undef X
        S_MAX
};

// Spoken lines: what somebody does with a turn, or which hand they hold.
struct ActionVoice {
    int button, sex;
};
struct HandVoice {
    int rank, sex;
};
