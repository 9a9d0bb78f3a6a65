#pragma once

// clang-format off
#define ZIVIZED_LINES(X, sex)                                                                                         \
    X(sex##_FirstGame) X(sex##_MyTurnStart_1) X(sex##_MyTurnStart_2) X(sex##_MyTurnStart_3) X(sex##_Pass_1)           \
    X(sex##_Pass_2) X(sex##_Win_1) X(sex##_Win_2) X(sex##_Win_3) X(sex##_Win_4) X(sex##_Defeat_1) X(sex##_Defeat_2)   \
    X(sex##_Time_1) X(sex##_Time_2)
// clang-format on

// The players' voice lines, named like their sounds: first all of a man, then the same of a woman.
enum class SOUNDIDX_ZIVIZED {
#define X(name) name,
    ZIVIZED_LINES(X, M) ZIVIZED_LINES(X, F)
#undef X
        MAX
};
// Makes a player say one of `range` lines from `first` on, in the voice of that sex. `first` is always a man's line.
struct VoiceLine {
    SOUNDIDX_ZIVIZED first;
    int sex, range;
};
