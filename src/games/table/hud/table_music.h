#pragma once
#include "core/sound/channels.h"

// What a table can play beside its effects and voices: music that goes round, and an effect that is heard however busy
// the channels are.
class TableMusic : public Component {
public:
    Ref<AudioSource> asBGMClip, asEssentialEffClip;

    void BGMPlay(AudioClip* clip);
    void BGMMute(bool bMute) { asBGMClip->SetMute(bMute); }
    // With the table's effects and voices.
    void AllMute(bool bMute);
    void EssentialEffPlay(AudioClip* clip) { asEssentialEffClip->PlayOneShot(clip); }
    static bool IsEffPlaying(const AudioClip* clip);
    static Routine FadeOut(Ref<AudioSource> source, float totalTime, float loudest = 0.1f);

    void Build() override;
};
