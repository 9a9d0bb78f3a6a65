/*
 * Keeps clips by number and plays them on eight sources, with one more source for the music.
 * SetAudioClip has to register a number before PlaySound can use it, and SetBGM has to set the
 * music before PlayBGM.
 */
#include "core/sound/sound_manager.h"

#include <algorithm>

#include "core/only_one.h"

void cSoundManager::Build() {
    _BGMAudioSource = object->Add<AudioSource>();
    std::generate_n(std::back_inserter(_AudioSource), 8, [this] { return object->Add<AudioSource>(); });
}

void cSoundManager::OnCreate() { OnlyOne(g_Instance, this); }

void cSoundManager::OnStart() {
    for (size_t i = 0; i < _AudioSource.size(); ++i) InitializeChannel(static_cast<int>(i));
}

void cSoundManager::InitializeChannel(int nChannel) {
    if (nChannel < 0 || nChannel >= static_cast<int>(_AudioSource.size())) return;
    auto& channel = *_AudioSource[nChannel];
    channel.loop = false;
    channel.pitch = 1;
    // PlaySound doesn't set a volume, so after the start the sounds stay silent until SetVolume is
    // called for them.
    channel.SetVolume(0);
    channel.SetMute(false);
}

AudioSource* cSoundManager::GetEmptyAudioSource() const {
    const auto idle = std::ranges::find_if(_AudioSource, [](const auto& channel) { return !channel->IsPlaying(); });
    return idle == _AudioSource.end() ? nullptr : idle->get();
}

AudioSource* cSoundManager::GetAudioSource(const AudioClip* clip) const {
    // Finds the first channel that holds the clip, whether or not it is still playing.
    const auto found = std::ranges::find_if(_AudioSource, [=](const auto& channel) { return channel->clip == clip; });
    return found == _AudioSource.end() ? nullptr : found->get();
}

AudioClip* cSoundManager::GetAudioClip(int nNumber) const {
    const auto found = _dictAudioClip.find(nNumber);
    return found == _dictAudioClip.end() ? nullptr : found->second.get();
}

void cSoundManager::PlayBGM() {
    if (_BGMAudioSource->IsPlaying()) return;
    _BGMAudioSource->loop = true;
    _BGMAudioSource->Play();
}

void cSoundManager::PlaySound(int nNumber) {
    AudioClip* clip = GetAudioClip(nNumber);
    AudioSource* channel = GetEmptyAudioSource();
    if (!clip || !channel) return;
    channel->clip = clip;
    channel->Play();
}

void cSoundManager::StopSound(const AudioClip* clip) {
    AudioSource* channel = clip ? GetAudioSource(clip) : nullptr;
    if (channel) channel->Stop();
}

void cSoundManager::SetAudioClip(int nNumber, AudioClip* clip) {
    // A null clip is not stored, because it would occupy the number and try_emplace would then
    // refuse the real clip.
    if (clip) _dictAudioClip.try_emplace(nNumber, clip);
}

// The list is a copy, but its references lead to the same sources, so changes made through it take
// effect.
std::vector<Ref<AudioSource>> cSoundManager::ChannelsOf(int nType) const {
    return nType == 1 ? std::vector{_BGMAudioSource} : _AudioSource;
}

void cSoundManager::SetMute(bool bMute, int nType) {
    for (const auto& channel : ChannelsOf(nType)) channel->SetMute(bMute);
}

void cSoundManager::SetVolume(float fVolume, int nType) {
    for (const auto& channel : ChannelsOf(nType)) channel->SetVolume(fVolume);
}
