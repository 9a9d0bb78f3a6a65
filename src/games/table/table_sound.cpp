/*
 * Sets up a table's sound sources and mutes them by the player's settings. OnCreate needs the
 * sources from Build, since muting reaches into them. The mutes of effects and voices are written
 * back to Config, whereas that of the music lasts as long as this object.
 */
#include "games/table/table_sound.h"

#include "core/config.h"
#include "engine/input.h"

void TableSound::Build() {
    asEffClip.Add(*object, kEffects);
    asVoiceClip.Add(*object, kVoices);
    asBGMClip = object->Add<AudioSource>();
    asEssentialEffClip = object->Add<AudioSource>();
}

void TableSound::OnCreate() {
    Instance = this;
    // EffMute stores 0 or 1 again, so a setting of 2 mutes the effects and becomes 0.
    EffMute(Config::getInt(CONFIGIDX::SOUND_EFF) != 1);
    VoiceMute(Config::getInt(CONFIGIDX::SOUND_VOICE) != 1);
}

void TableSound::BGMPlay(AudioClip* clip) const {
    asBGMClip->clip = clip;
    asBGMClip->loop = true;
    asBGMClip->Play();
}

void TableSound::EffMute(bool bMute) {
    bEffMute = bMute;
    Config::setInt(CONFIGIDX::SOUND_EFF, !bMute);
    asEffClip.Mute(bMute);
    asEssentialEffClip->SetMute(bMute);
    Button::soundVolume = !bMute;
}

void TableSound::VoiceMute(bool bMute) {
    bVoiceMute = bMute;
    Config::setInt(CONFIGIDX::SOUND_VOICE, !bMute);
    asVoiceClip.Mute(bMute);
}

void TableSound::BGMMute(bool bMute) {
    bBgmMute = bMute;
    asBGMClip->SetMute(bMute);
}

void TableSound::AllMute(bool bMute) {
    BGMMute(bMute);
    EffMute(bMute);
    VoiceMute(bMute);
}
