#pragma once
#include "games/domino/sounds.h"
#include "games/table/hud/table_sound.h"

// Plays what the table announces: TableCue, SOUNDIDX_37 and BoneVoice.
class Sound_37 : public TableSound {
public:
    Sound_37();
    void Build() override;

    // Both play the sound that stands `offset` places after `index` in the list.
    void EffRandomPlay(SOUNDIDX_37 index, int offset, float vol) const;
    void VoiceRandomPlay(SOUNDIDX_37 index, int offset, float vol) const;

private:
    void EffPlay(const SOUNDIDX_37& sound);
    void VoicePlay(const BoneVoice& voice);
};
