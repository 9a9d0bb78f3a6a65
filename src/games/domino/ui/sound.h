#pragma once
#include "games/domino/sounds.h"
#include "games/table/hud/table_sound.h"

// Plays what the table announces: SOUNDIDX_37 and BoneVoice.
class Sound_37 : public TableSound {
public:
    Sound_37();
    void Build() override;

private:
    void EffPlay(const SOUNDIDX_37& sound);
    void VoicePlay(const BoneVoice& voice);
};
