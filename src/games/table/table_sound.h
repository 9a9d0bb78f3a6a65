#pragma once
#include "core/channels.h"

// The sounds of a table. Effects and voices have a few channels each: what comes on top of them is dropped. What the
// player mutes stays so at the next table.
class TableSound : public Component {
public:
    static constexpr int kEffects = 8, kVoices = 4;
    static inline Ref<TableSound> Instance;

    Channels asEffClip, asVoiceClip;
    Ref<AudioSource> asBGMClip, asEssentialEffClip;
    bool bBgmMute = false, bEffMute = false, bVoiceMute = false;

    void EffPlay(AudioClip* clip, float vol) const { asEffClip.Play(clip, vol); }
    void VoicePlay(AudioClip* clip, float vol) const { asVoiceClip.Play(clip, vol); }
    // Also over what the channel plays already.
    void EssentialEffPlay(AudioClip* clip) const { asEssentialEffClip->PlayOneShot(clip); }
    void BGMPlay(AudioClip* clip) const;

    // Those of the buttons go with the effects.
    void EffMute(bool bMute);
    void VoiceMute(bool bMute);
    void BGMMute(bool bMute);
    void AllMute(bool bMute);

    void Build() override;
    void OnCreate() override;
};
