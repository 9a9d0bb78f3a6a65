/*
 * Plays sounds through SDL_mixer and keeps a record of who started what on which channel. Clips
 * are loaded once and kept by a lowercase key in a single Mixer, which opens the sound device when
 * it is first needed. Play, PlayOneShot and PlayOnce all go through Begin, which picks an idle
 * channel and fills in its Voice. Sources later use these records to find their own channels when
 * the volume changes or they stop. Whether a source is playing is judged by the clock and not by
 * the mixer, and Advance keeps the rounds of the assigned clip up to date.
 */
#include "engine/device/audio.h"

#include <SDL.h>
#include <SDL_mixer.h>

#include <algorithm>
#include <array>
#include <cmath>
#include <map>
#include <memory>

#include "engine/base/clock.h"
#include "engine/base/log.h"
#include "engine/base/text.h"
#include "engine/draw/resources.h"
#include "engine/motion/moving.h"

namespace {

constexpr int kChannels = 64;

// The sound on a channel: its source (null if it has none), its share of the source's volume, whether it is the
// source's assigned clip, and the frame in which it began.
struct Voice {
    const AudioSource* who = nullptr;
    float volume = 1;
    bool assigned = false;
    long frame = -1;
};

bool Open() { return Mix_OpenAudio(44100, MIX_DEFAULT_FORMAT, 2, 1024) == 0; }

struct Mixer {
    std::map<std::string, std::unique_ptr<AudioClip>> clips;
    std::array<Voice, kChannels> voices;

    Mixer() {
        if (!Open()) {
            EngineLog::Line("no sound device: {}", SDL_GetError());
            // With the dummy driver everything runs as usual but silently, so no other code has to
            // ask whether there is a device. The override priority makes the hint win over an
            // environment variable.
            SDL_SetHintWithPriority(SDL_HINT_AUDIODRIVER, "dummy", SDL_HINT_OVERRIDE);
            Open();
        }
        Mix_AllocateChannels(kChannels);
    }
    ~Mixer() {
        // Members are destroyed only after this body, so without this line the chunks would be
        // freed after the audio is closed.
        clips.clear();
        Mix_CloseAudio();
    }
};

Mixer& Sounds() {
    static Mixer mixer;
    return mixer;
}

// "Sound/CLICK" becomes "click". Without a slash, rfind gives npos, which plus 1 is 0, so the
// whole name is kept.
std::string Key(std::string_view name) { return Lower(name.substr(name.rfind('/') + 1)); }

Mix_Chunk* Load(const std::string& key) {
    for (const char* kind : {".wav", ".ogg"})
        if (const auto file = Resources::FindFile("sound/" + key + kind)) return Mix_LoadWAV(file->c_str());
    return nullptr;
}

float Seconds(const Mix_Chunk& sound) {
    int rate = 0, channels = 0;
    Uint16 format = 0;
    Mix_QuerySpec(&rate, &format, &channels);
    // Bytes per second in the format that the device really has. With 44100 Hz, 2 channels and 16
    // bits it is 176400, so a sound of 88200 bytes lasts 0.5 seconds.
    const int second = rate * channels * SDL_AUDIO_BITSIZE(format) / 8;
    return second > 0 ? static_cast<float>(sound.alen) / second : 0;
}

int Steps(float volume) { return static_cast<int>(std::clamp(volume, 0.f, 1.f) * MIX_MAX_VOLUME); }

void SetLoudness(int channel, float volume) { Mix_Volume(channel, Steps(volume)); }

// Whether this sound has already begun in this frame, at least as loud.
bool HasBegun(const Mix_Chunk* sound, float volume) {
    for (int i = 0; i < kChannels; ++i)
        if (Sounds().voices[i].frame == Clock::Frame() && Mix_GetChunk(i) == sound &&
            Mix_Volume(i, -1) >= Steps(volume))
            return true;
    return false;
}

// Plays a sound if a channel is idle, and usually only once in a frame, because several copies together would be
// distorted.
void Begin(Mix_Chunk* sound, int repeats, float volume, Voice voice) {
    if (!repeats && HasBegun(sound, volume)) return;
    voice.frame = Clock::Frame();
    // If all channels are busy, the sound is dropped without a sign. The volume is set before
    // playing, so that the sound does not start at the volume of the channel's last one.
    for (int i = 0; i < kChannels; ++i) {
        if (Mix_Playing(i)) continue;
        Sounds().voices[i] = voice;
        SetLoudness(i, volume);
        Mix_PlayChannel(i, sound, repeats);
        return;
    }
}

}  // namespace

AudioClip::AudioClip(std::string name, Mix_Chunk* sound)
    : name(std::move(name)), seconds(Seconds(*sound)), sound_(sound) {}

AudioClip::~AudioClip() { Mix_FreeChunk(sound_); }

AudioClip* AudioClip::Find(std::string_view name) {
    const std::string key = Key(name);
    auto& clips = Sounds().clips;
    if (const auto known = clips.find(key); known != clips.end()) return known->second.get();
    Mix_Chunk* sound = Load(key);
    // A null is kept too, so the files of an unknown sound are searched for only once. Add can
    // still replace it.
    return (clips[key] = sound ? std::unique_ptr<AudioClip>(new AudioClip(std::string(name), sound)) : nullptr).get();
}

AudioClip* AudioClip::Add(std::string_view name, std::string_view bytes) {
    auto& clip = Sounds().clips[Key(name)];
    Mix_Chunk* sound = Mix_LoadWAV_RW(SDL_RWFromConstMem(bytes.data(), static_cast<int>(bytes.size())), 1);
    clip.reset(sound ? new AudioClip(std::string(name), sound) : nullptr);
    return clip.get();
}

void AudioClip::PlayOnce(std::string_view name, float volume) {
    if (const AudioClip* clip = Find(name)) Begin(clip->sound_, 0, volume, {});
}

void AudioSource::Play() {
    if (!clip) return;
    Halt(true);
    repeats_ = loop;
    round_ = clip->seconds;
    roundEnds_ = Clock::Real() + round_;
    Begin(clip->sound_, loop ? -1 : 0, Loudness(), {this, 1, true});
    Moving<AudioSource>::Add(this);
}

void AudioSource::PlayOneShot(AudioClip* sound, float volume) {
    if (!sound) return;
    // Holds the latest end of all one-shots: a sound of 3 seconds begun at 10 sets 13, and one of
    // 1 second begun at 11 leaves it there.
    endsAt_ = std::max(endsAt_, Clock::Real() + sound->seconds);
    Begin(sound->sound_, 0, Loudness() * volume, {this, volume, false});
}

void AudioSource::Stop() {
    if (IsPlaying()) Halt(false);
    round_ = 0;
    endsAt_ = 0;
}

// Goes by time alone, so a sound counts as playing even if it is muted or found no idle channel.
bool AudioSource::IsPlaying() const {
    return (round_ > 0 && (loop || Clock::Real() < roundEnds_)) || Clock::Real() < endsAt_;
}

void AudioSource::SetVolume(float volume) {
    volume_ = volume;
    Mix();
}

void AudioSource::SetMute(bool mute) {
    mute_ = mute;
    Mix();
}

void AudioSource::Mix() const {
    if (!IsPlaying()) return;
    const auto& voices = Sounds().voices;
    for (int i = 0; i < kChannels; ++i)
        if (voices[i].who == this) SetLoudness(i, Loudness() * voices[i].volume);
}

void AudioSource::Halt(bool onlyAssigned) {
    auto& voices = Sounds().voices;
    for (int i = 0; i < kChannels; ++i)
        if (voices[i].who == this && (voices[i].assigned || !onlyAssigned)) {
            Mix_HaltChannel(i);
            voices[i] = {};
        }
}

// Reacts to changes of `loop` while the clip plays. Returns whether the clip is still playing.
bool AudioSource::Advance(float) {
    const double now = Clock::Real();
    if (round_ > 0 && now >= roundEnds_) {
        if (loop && repeats_) {
            // Skips the rounds that ended since the last call and stays in step with the mixer.
            // With a round of 2 seconds that ended at 10 and a time of 15, fmod gives 1 and the
            // next end is 16.
            roundEnds_ = now + round_ - std::fmod(now - roundEnds_, round_);
        } else {
            round_ = 0;
            if (loop) Play();
        }
    }
    // The mixer was told to repeat forever, so its channel gets a time limit for the rest of this
    // round, such as 250 ms for 0.25 seconds. It must be at least 1, because 0 or less would
    // remove the limit.
    if (round_ > 0 && repeats_ && !loop) {
        repeats_ = false;
        const auto& voices = Sounds().voices;
        for (int i = 0; i < kChannels; ++i)
            if (voices[i].who == this && voices[i].assigned)
                Mix_ExpireChannel(i, std::max(1, static_cast<int>((roundEnds_ - now) * 1000)));
    }
    return round_ > 0;
}
