#pragma once

// clang-format off
#define SOLO_LINES(X)                                                                                                 \
    X(ENTER_01) X(PASS_01) X(PASS_02) X(PASS_03) X(PASS_04) X(PASS2_01) X(PASS2_02) X(PASS2_03) X(TIMEOVER_01)        \
    X(TIMEOVER_02) X(13STRAIGHT_01) X(13STRAIGHT_02) X(13STRAIGHT_03) X(WIN_1_01) X(WIN_1_02) X(WIN_1_03) X(WIN_2_01) \
    X(WIN_2_02) X(WIN_2_03) X(WIN_3_01) X(WIN_3_02) X(WIN_4_01) X(WIN_4_02) X(WIN_4_03) X(LOSE_1_01) X(LOSE_2_01)     \
    X(LOSE_3_01) X(LOSE_3_02) X(LOSE_4_01) X(LOSE_4_02) X(LASTCARD_01) X(LASTCARD_02) X(LASTCARD_03) X(LASTCARD_04) \
    X(PENALTY_BOMB_01) X(PENALTY_BOMB_02) X(PENALTY_BOMB_03)
// clang-format on

// The players' voice lines. There are a man and a woman from each of two regions, all with the same lines.
enum class SOUNDIDX_VOICE {
#define X(name) M_HA_##name,
    SOLO_LINES(X)
#undef X
};
// Makes a player say one of `takes` lines, from `first` on.
struct SoloVoice {
    SOUNDIDX_VOICE first;
    int sex, takes;
};
