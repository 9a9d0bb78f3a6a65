#pragma once
#include <string>

// clang-format off
#define SUSUN_SOUNDS(X)                                                                                               \
    X(GS_CLICK) X(GS_E_CARD_LOW) X(GS_TIME) X(GS_E_CARD) X(GS_E_TIME) X(GS_E_TIMEREND) X(GS_E_ENROLLMENT) X(GS_ROUND) \
    X(GS_ALLKILL_1) X(GS_ALLKILL_2) X(GS_MOVINGMONEY_1) X(GS_DEFEAT_DISPLAY) X(GS_CARD_RESTORE) X(GS_WIN) X(GS_LOSE)  \
    X(GS_I_MAUBIN_1) X(GS_MOVINGMAUBIN) X(GS_LIGHTNING) X(GS_DOOR_OPEN) X(GS_DRAGON) X(GS_JACKPOT_START)              \
    X(GS_JACKPOT_WINNER) X(GS_GOLD_SOUND) X(GS_ROLLING_SOUND) X(GS_LAST_ROLLING_SOUND) X(GS_NS_OUT_VOL)               \
    X(GS_NS_OUT_CAN) X(GS_NS_OUT) X(GS_LEVELUP) X(GS_AUTO_ON) X(GS_AUTO_OFF) X(GS_ROLLINGMONEY)                       \
    X(GS_JACKPT_MARK_MOVE) X(GS_JACKPT_MARK_CENTERMOVE) X(GS_BINHLUNG) X(GS_READY_MONEY_ROLLING)                      \
    X(GS_ROLLINGMONEY_SHOT) X(GS_ROLLINGMONEY_LONG) X(GS_SPECIAL_PEDIGREE) X(GS_SPECIAL_PEDIGREE1)                    \
    X(GS_SPECIAL_PEDIGREE3) X(GS_PADMOVE) X(GS_SPECIALGOLD) X(GS_SPECIALGOLDEFF) X(GS_ANTIROLLINGMONEY)
// clang-format on

// Each entry is named like its sound. The table's parts announce what is to be played:
// Announce(SOUNDIDX_05::GS_E_CARD).
enum class SOUNDIDX_05 {
#define X(name) name,
    SUSUN_SOUNDS(X)
#undef X
        S_MAX
};

// A sound from another player's seat, which is played quietly.
struct FarSound_05 {
    SOUNDIDX_05 sound;
};

// A line that the player says, like "WIN_ONEPAIR". It is heard in the voice for `sex` and in the player's language.
struct VoiceLine_05 {
    std::string line;
    int sex;
};
