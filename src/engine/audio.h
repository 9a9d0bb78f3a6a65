#pragma once
#include <string>
#include <string_view>

#include "engine/object.h"

// A sound from the data folder, found by file name whatever its case. An unknown one is silence.
class AudioClip : public Mortal {
public:
    std::string name;
    float seconds = 0;
    static AudioClip* Find(std::string_view name);
    // Once, at a volume, with no source of its own.
    static void PlayOnce(std::string_view name, float volume = 1);
};

// One channel. Muted it still plays and counts as busy.
class AudioSource : public Component {
public:
    Ref<AudioClip> clip;
    bool loop = false;
    float pitch = 1;

    void Play();
    void PlayOneShot(AudioClip* sound, float volume = 1);  // on top; the assigned clip stays
    void Stop();
    bool IsPlaying() const;
    void SetVolume(float volume);
    float Volume() const { return volume_; }
    void SetMute(bool mute);
    bool Mute() const { return mute_; }
    void OnDestroy() override { Stop(); }

private:
    float volume_ = 1;
    bool mute_ = false;
    double endsAt_ = 0;
    int channel_ = -1;
};
