#pragma once
#include "games/susun/table_sounds.h"
#include "games/table/hud/table_sound.h"

// Plays what the table announces, such as SOUNDIDX_05, FarSound_05 and VoiceLine_05.
class Sound_05 : public TableSound {
public:
    Sound_05();
    void Build() override;
    static void SpecialEffSound() { Announce(SOUNDIDX_05::GS_SPECIAL_PEDIGREE1); }

    // Returns the name of the sound for a spoken line, like "I_KV_F_EN_HIGHA" for a woman's English line.
    static std::string NameOf(const VoiceLine_05& line);

private:
    void EffPlay(const SOUNDIDX_05& sound) { Play(sound, 1); }
    void FarPlay(const FarSound_05& far) { Play(far.sound, 0.25f); }
    void Play(SOUNDIDX_05 sound, float vol);
    void VoicePlay(const VoiceLine_05& line);
};
