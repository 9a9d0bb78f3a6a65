/*
 * Plays the game's sounds by number on groups of audio sources, all on one object: effects,
 * voices, and single sources for essential effects, the win sound and two kinds of music. ClipOf
 * turns a number into a clip, and PlayOnIdle puts it on a free source. The mute settings are kept
 * in Config and applied again by OnCreate, which needs the sources that Build makes.
 */
#include "core/sound.h"

#include <algorithm>

#include "core/config.h"

namespace {

constexpr int kEffects = 8, kVoices = 3;
constexpr float kMusicVolume = 0.2f;

// SOUNDIDX values index this array, so its order has to be that of the enum.
constexpr const char* kNames[] = {
#define X(name) #name,
    SOUND_NAMES(X)
#undef X
};

AudioClip* ClipOf(SOUNDIDX soundNum) {
    // As a size_t, a negative number becomes huge, so one comparison refuses both ends.
    const auto index = static_cast<size_t>(soundNum);
    return index < std::size(kNames) ? AudioClip::Find(kNames[index]) : nullptr;
}

void PlayOnIdle(const Sound::Channels& channels, AudioClip* clip, float volume) {
    // A sound never cuts off another: while eight effects play, a ninth is dropped.
    const auto idle = std::ranges::find_if(channels, [](const auto& channel) { return !channel->IsPlaying(); });
    if (!clip || idle == channels.end()) return;
    (*idle)->SetVolume(volume);
    (*idle)->clip = clip;
    (*idle)->Play();
}

void Mute(const Sound::Channels& channels, bool mute) {
    for (const auto& channel : channels) channel->SetMute(mute);
}

}  // namespace

void Sound::Build() {
    const auto channel = [this] { return object->Add<AudioSource>(); };
    std::generate_n(std::back_inserter(asEffClip), kEffects, channel);
    std::generate_n(std::back_inserter(asVoiceClip), kVoices, channel);
    for (auto* one : {&asEssentialEffClip, &asDMWINClip, &asDMBGMClip, &asDMLoopBGMClip}) *one = channel();
}

void Sound::OnCreate() {
    Instance = this;
    // Only 1 means on. EffMute writes the setting back, so any other value, such as 5, is stored
    // as 0.
    EffMute(Config::getInt(CONFIGIDX::SOUND_EFF) != 1);
    VoiceMute(Config::getInt(CONFIGIDX::SOUND_VOICE) != 1);
}

void Sound::EffPlay(SOUNDIDX soundNum, float vol) { PlayOnIdle(asEffClip, ClipOf(soundNum), vol); }
void Sound::VoicePlay(SOUNDIDX soundNum, float vol) { PlayOnIdle(asVoiceClip, ClipOf(soundNum), vol); }
// EffMute and VoiceMute leave this source alone.
void Sound::EssentialEffPlay(SOUNDIDX soundNum) { asEssentialEffClip->PlayOneShot(ClipOf(soundNum)); }

bool Sound::IsEffPlaying(SOUNDIDX soundNum) const {
    const auto* clip = ClipOf(soundNum);
    // A source keeps its clip after the sound has ended, so the clip alone would not show that it
    // is playing.
    return clip && std::ranges::any_of(
                       asEffClip, [=](const auto& channel) { return channel->IsPlaying() && channel->clip == clip; });
}

void Sound::EffMute(bool bMute) {
    Config::setInt(CONFIGIDX::SOUND_EFF, !bMute);
    bEffMute = bMute;
    Mute(asEffClip, bMute);
}

void Sound::VoiceMute(bool bMute) {
    Config::setInt(CONFIGIDX::SOUND_VOICE, !bMute);
    bVoiceMute = bMute;
    Mute(asVoiceClip, bMute);
}

void Sound::AllMute(bool bMute) {
    VoiceMute(bMute);
    BGMMute(bMute);
    EffMute(bMute);
}

void Sound::DMWinPlay(SOUNDIDX soundNum, float vol) { PlayOnIdle({asDMWINClip}, ClipOf(soundNum), vol); }
void Sound::DMBGPlay() { PlayMusic(*asDMBGMClip); }
void Sound::DMLoopBG() { PlayMusic(*asDMLoopBGMClip); }

void Sound::PlayMusic(AudioSource& channel) {
    // Returns before `loop` is touched, so a call during the fade of EndDMLoopBG doesn't make the
    // music repeat again.
    if (channel.IsPlaying()) return;
    channel.loop = true;
    PlayOnIdle({&channel}, ClipOf(SOUNDIDX::DM_BG), kMusicVolume);
}

void Sound::EndDMLoopBG() {
    if (!asDMLoopBGMClip->IsPlaying() || asDMLoopBGMClip->clip != ClipOf(SOUNDIDX::DM_BG)) return;
    asDMLoopBGMClip->loop = false;
    Start(FadeOut(asDMLoopBGMClip, 3));
}

Routine Sound::FadeOut(Ref<AudioSource> asDMBG, float totalTime) {
    co_await EndOfFrame();
    // The volume falls evenly from 0.2 to 0, with 0.1 at half time. The source is tested on each
    // frame, because it may be destroyed during the fade.
    for (Progress passed{totalTime}; asDMBG && !passed.Done(); co_await EndOfFrame())
        asDMBG->SetVolume((1 - passed.Step()) * kMusicVolume);
}

int Sound::assetSoundcClipSount(const BundleItems& objAsset) {
    const auto isSound = [](const auto& name) { return name.starts_with("sound/"); };
    return static_cast<int>(std::ranges::count_if(objAsset, isSound));
}
