#pragma once
#include "core/sound/channels.h"

// A table's music, and a channel of its own for effects that must not be dropped.
class TableMusic : public Component {
public:
    Ref<AudioSource> asBGMClip, asEssentialEffClip;

    void BGMPlay(AudioClip* clip);
    void BGMMute(bool bMute) { asBGMClip->SetMute(bMute); }
    // Also mutes the table's effects and voices.
    void AllMute(bool bMute);
    void EssentialEffPlay(AudioClip* clip) { asEssentialEffClip->PlayOneShot(clip); }
    static bool IsEffPlaying(const AudioClip* clip);
    static Routine FadeOut(Ref<AudioSource> source, float totalTime, float loudest = 0.1f);

    void Build() override;
};
