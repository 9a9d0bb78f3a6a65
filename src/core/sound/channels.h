#pragma once
#include <vector>

#include "engine/device/audio.h"

// Sources that play side by side.
struct Channels : std::vector<Ref<AudioSource>> {
    using vector::vector;
    void Add(Object& object, int count);
    // On the first idle one; dropped when there is none.
    void Play(AudioClip* clip, float volume) const;
    void Mute(bool mute) const;
};
