#include "games/rodave99/sound.h"

#include <algorithm>

#include "core/store/config.h"

namespace {

constexpr int kEffects = 8, kVoices = 3;
constexpr float kMusicVolume = 0.2f;

constexpr const char* kNames[] = {
#define X(name) #name,
    SOUND_NAMES(X)
#undef X
};

AudioClip* ClipOf(SOUNDIDX soundNum) {
    const auto index = static_cast<size_t>(soundNum);
    return index < std::size(kNames) ? AudioClip::Find(kNames[index]) : nullptr;
}

}  // namespace

void Sound::Build() {
    asEffClip.Add(*object, kEffects);
    asVoiceClip.Add(*object, kVoices);
    for (auto* one : {&asEssentialEffClip, &asDMWINClip, &asDMBGMClip, &asDMLoopBGMClip})
        *one = object->Add<AudioSource>();
}

void Sound::OnCreate() {
    Instance = this;
    EffMute(Config::getInt(CONFIGIDX::SOUND_EFF) != 1);
    VoiceMute(Config::getInt(CONFIGIDX::SOUND_VOICE) != 1);
}

void Sound::EffPlay(SOUNDIDX soundNum, float vol) { asEffClip.Play(ClipOf(soundNum), vol); }
void Sound::VoicePlay(SOUNDIDX soundNum, float vol) { asVoiceClip.Play(ClipOf(soundNum), vol); }
void Sound::EssentialEffPlay(SOUNDIDX soundNum) { asEssentialEffClip->PlayOneShot(ClipOf(soundNum)); }

bool Sound::IsEffPlaying(SOUNDIDX soundNum) const {
    const auto* clip = ClipOf(soundNum);
    return clip && std::ranges::any_of(
                       asEffClip, [=](const auto& channel) { return channel->IsPlaying() && channel->clip == clip; });
}

void Sound::EffMute(bool bMute) {
    Config::setInt(CONFIGIDX::SOUND_EFF, !bMute);
    bEffMute = bMute;
    asEffClip.Mute(bMute);
}

void Sound::VoiceMute(bool bMute) {
    Config::setInt(CONFIGIDX::SOUND_VOICE, !bMute);
    bVoiceMute = bMute;
    asVoiceClip.Mute(bMute);
}

void Sound::AllMute(bool bMute) {
    VoiceMute(bMute);
    BGMMute(bMute);
    EffMute(bMute);
}

void Sound::DMWinPlay(SOUNDIDX soundNum, float vol) { Channels{asDMWINClip}.Play(ClipOf(soundNum), vol); }
void Sound::DMBGPlay() { PlayMusic(*asDMBGMClip); }
void Sound::DMLoopBG() { PlayMusic(*asDMLoopBGMClip); }

void Sound::PlayMusic(AudioSource& channel) {
    if (channel.IsPlaying()) return;
    channel.loop = true;
    Channels{&channel}.Play(ClipOf(SOUNDIDX::DM_BG), kMusicVolume);
}

void Sound::EndDMLoopBG() {
    if (!asDMLoopBGMClip->IsPlaying() || asDMLoopBGMClip->clip != ClipOf(SOUNDIDX::DM_BG)) return;
    asDMLoopBGMClip->loop = false;
    Start(FadeOut(asDMLoopBGMClip, 3));
}

Routine Sound::FadeOut(Ref<AudioSource> asDMBG, float totalTime) {
    co_await EndOfFrame();
    for (Progress passed{totalTime}; asDMBG && !passed.Done(); co_await EndOfFrame())
        asDMBG->SetVolume((1 - passed.Step()) * kMusicVolume);
}

int Sound::assetSoundcClipSount(const BundleItems& objAsset) {
    const auto isSound = [](const auto& name) { return name.starts_with("sound/"); };
    return static_cast<int>(std::ranges::count_if(objAsset, isSound));
}
