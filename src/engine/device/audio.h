#pragma once
#include <string>
#include <string_view>

#include "engine/scene/object.h"

struct Mix_Chunk;

// A sound from the data folder, found by file name whatever its case. An unknown one is silence.
class AudioClip : public Mortal {
public:
    std::string name;
    float seconds = 0;
    ~AudioClip() override;
    // "CLICK", or as a resource, "Sound/CLICK". None for an unknown one.
    static AudioClip* Find(std::string_view name);
    // What a bundle brings: a WAV or OGG file's bytes. None when they cannot be read.
    static AudioClip* Add(std::string_view name, std::string_view bytes);
    // Once, at a volume, with no source of its own.
    static void PlayOnce(std::string_view name, float volume = 1);

private:
    friend class AudioSource;
    AudioClip(std::string name, Mix_Chunk* sound);
    Mix_Chunk* const sound_;
};

// One channel. Muted it still plays and counts as busy.
class AudioSource : public Component {
public:
    Ref<AudioClip> clip;
    bool loop = false;  // may change while it plays: the current round is played to its end
    float pitch = 1;

    void Play();
    void PlayOneShot(AudioClip* sound, float volume = 1);  // on top; the assigned clip stays
    void Stop();
    bool IsPlaying() const;
    void SetVolume(float volume);
    float Volume() const { return volume_; }
    void SetMute(bool mute);
    bool Mute() const { return mute_; }
    ~AudioSource() override { Stop(); }
    bool Advance(float seconds);

private:
    float Loudness() const { return mute_ ? 0 : volume_; }
    void Mix() const;
    void Halt(bool onlyAssigned);

    float volume_ = 1;
    bool mute_ = false;
    bool repeats_ = false;               // the mixer plays the assigned clip round after round
    float round_ = 0;                    // seconds of the assigned clip, 0 when it does not play
    double roundEnds_ = 0, endsAt_ = 0;  // by the real clock: the assigned clip, the one-shots
};
