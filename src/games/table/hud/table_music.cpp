/*
 * Plays a looping track on one channel and one-shot effects on another, and mutes these together
 * with the channels of TableSound.
 */
#include "games/table/hud/table_music.h"

#include <algorithm>

#include "games/table/hud/table_sound.h"

void TableMusic::Build() {
    for (auto* source : {&asBGMClip, &asEssentialEffClip}) *source = object->Add<AudioSource>();
}

void TableMusic::BGMPlay(AudioClip* clip) {
    asBGMClip->clip = clip;
    asBGMClip->loop = true;
    asBGMClip->Play();
}

void TableMusic::AllMute(bool bMute) {
    BGMMute(bMute);
    asEssentialEffClip->SetMute(bMute);
    // TableSound must exist by now. Its two calls also store the choice in the settings, while
    // muting the music stores nothing here.
    TableSound::Instance->EffMute(bMute);
    TableSound::Instance->VoiceMute(bMute);
}

// Looks through the effect channels of TableSound, not the essential one. A null clip counts as
// not playing, even if an idle channel has no clip.
bool TableMusic::IsEffPlaying(const AudioClip* clip) {
    const auto plays = [=](const auto& channel) { return channel->IsPlaying() && channel->clip == clip; };
    return clip && std::ranges::any_of(TableSound::Instance->asEffClip, plays);
}

Routine TableMusic::FadeOut(Ref<AudioSource> source, float totalTime, float loudest) {
    co_await EndOfFrame();
    // The source is tested again in each frame, since it can vanish during the fade. Halfway, a
    // `loudest` of 0.1 gives a volume of 0.05.
    for (Progress passed{totalTime}; source && !passed.Done(); co_await EndOfFrame())
        source->SetVolume((1 - passed.Step()) * loudest);
}
