/*
 * Adds audio sources to an object and plays clips on them. Sources are tried in the order they
 * were added, a busy one is never interrupted, and a null clip plays nothing.
 */
#include "core/sound/channels.h"

#include <algorithm>

void Channels::Add(Object& object, int count) {
    while (count-- > 0) push_back(object.Add<AudioSource>());
}

void Channels::Play(AudioClip* clip, float volume) const {
    const auto idle = std::ranges::find_if(*this, [](const auto& channel) { return !channel->IsPlaying(); });
    if (!clip || idle == end()) return;
    (*idle)->SetVolume(volume);
    (*idle)->clip = clip;
    (*idle)->Play();
}

void Channels::Mute(bool mute) const {
    for (const auto& channel : *this) channel->SetMute(mute);
}
