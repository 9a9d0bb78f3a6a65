#pragma once
#include "games/zivized/table_sounds.h"
#include "ui/view.h"

// What a player is heard to say: a man's lines, then a woman's.
enum class SOUNDIDX_ZIVIZED {
    M_FirstGame,
    M_MyTurnStart_1,
    M_MyTurnStart_2,
    M_MyTurnStart_3,
    M_Pass_1,
    M_Pass_2,
    M_Win_1,
    M_Win_2,
    M_Win_3,
    M_Win_4,
    M_Defeat_1,
    M_Defeat_2,
    M_Time_1,
    M_Time_2,
    F_FirstGame,
    F_MyTurnStart_1,
    F_MyTurnStart_2,
    F_MyTurnStart_3,
    F_Pass_1,
    F_Pass_2,
    F_Win_1,
    F_Win_2,
    F_Win_3,
    F_Win_4,
    F_Defeat_1,
    F_Defeat_2,
    F_Time_1,
    F_Time_2,
    MAX
};
// One of `range` lines from `first` on, in the voice of that sex.
struct VoiceLine {
    SOUNDIDX_ZIVIZED first;
    int sex, range;
};

// Plays what the table announces: SOUNDIDX_01 and VoiceLine.
class Sound_01 : public View {
public:
    static inline Ref<Sound_01> Instance;
    void OnCreate() override { Instance = this; }
    void EffMute(bool /*mute*/) {}
    void VoiceMute(bool /*mute*/) {}
};
