/*
 * Turns cues into sounds on the effect channels and keeps the mute settings for effects and
 * voices, which are read back when the table is created.
 */
#include "games/table/hud/table_sound.h"

#include "core/store/config.h"
#include "engine/widgets/button.h"

void TableSound::Build() {
    asEffClip.Add(*object, kEffects);
    asVoiceClip.Add(*object, kVoices);
    On<TableCue>(&TableSound::OnCue);
}

void TableSound::OnCue(const TableCue& cue) {
    // A cue whose entry is null is silent at this table.
    if (const char* name = cues_[static_cast<size_t>(cue)]) EffPlay(AudioClip::Find(name), 1);
}

void TableSound::OnCreate() {
    Instance = this;
    // A stored 1 means on and anything else means muted. The call writes the setting back, so it
    // is 0 or 1 afterwards.
    EffMute(Config::getInt(CONFIGIDX::SOUND_EFF) != 1);
    VoiceMute(Config::getInt(CONFIGIDX::SOUND_VOICE) != 1);
}

void TableSound::EffMute(bool bMute) {
    Config::setInt(CONFIGIDX::SOUND_EFF, !bMute);
    asEffClip.Mute(bMute);
    Button::soundVolume = !bMute;
}

void TableSound::VoiceMute(bool bMute) {
    Config::setInt(CONFIGIDX::SOUND_VOICE, !bMute);
    asVoiceClip.Mute(bMute);
}
