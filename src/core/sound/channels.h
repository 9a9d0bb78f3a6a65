#pragma once
#include <vector>

#include "engine/device/audio.h"

// Audio sources that can play at the same time.
struct Channels : std::vector<Ref<AudioSource>> {
    using vector::vector;
    void Add(Object& object, int count);
    // Plays a clip on the first idle source, or not at all if none is idle.
    void Play(AudioClip* clip, float volume) const;
    void Mute(bool mute) const;
};
