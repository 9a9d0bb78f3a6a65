#pragma once
#include <string>
#include <string_view>

#include "engine/scene/object.h"

struct Mix_Chunk;

// A sound, found by its file name regardless of case. An unknown sound plays nothing.
class AudioClip : public Mortal {
public:
    std::string name;
    float seconds = 0;
    ~AudioClip() override;
    // Finds a sound by a name such as "CLICK" or "Sound/CLICK". Returns null if there is none.
    static AudioClip* Find(std::string_view name);
    // Removes any sound of this name and adds one from the bytes of a WAV or OGG file. Returns null if the bytes can't
    // be read.
    static AudioClip* Add(std::string_view name, std::string_view bytes);
    // Plays a sound once, without an AudioSource.
    static void PlayOnce(std::string_view name, float volume = 1);

private:
    friend class AudioSource;
    AudioClip(std::string name, Mix_Chunk* sound);
    Mix_Chunk* const sound_;
};

// Plays an assigned clip, and one-shot sounds beside it. While muted it still counts as playing.
class AudioSource : public Component {
public:
    Ref<AudioClip> clip;
    bool loop = false;  // may change while the clip plays, and takes effect when the current round ends
    float pitch = 1;

    void Play();
    void PlayOneShot(AudioClip* sound, float volume = 1);  // plays beside the assigned clip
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
    bool repeats_ = false;               // whether the mixer repeats the assigned clip by itself
    float round_ = 0;                    // length of the assigned clip in seconds, 0 when it isn't playing
    double roundEnds_ = 0, endsAt_ = 0;  // by Clock::Real(): end of the assigned clip's round, end of the one-shots
};
