#pragma once
#include "core/sound/channels.h"
#include "games/table/table_events.h"

// Plays the sounds of a table. Effects and voices have channels of their own; a sound that finds none free is dropped.
class TableSound : public Component {
public:
    static constexpr int kEffects = 32, kVoices = 4;
    static inline Ref<TableSound> Instance;

    // The table's sound for each cue.
    using Cues = std::array<const char*, static_cast<size_t>(TableCue::kCues)>;
    explicit TableSound(const Cues& cues = {}) : cues_(cues) {}

    Channels asEffClip, asVoiceClip;

    void EffPlay(AudioClip* clip, float vol) const { asEffClip.Play(clip, vol); }
    void VoicePlay(AudioClip* clip, float vol) const { asVoiceClip.Play(clip, vol); }

    // Both store the choice in the player's settings. EffMute also mutes the buttons.
    void EffMute(bool bMute);
    void VoiceMute(bool bMute);

    void Build() override;
    void OnCreate() override;

private:
    void OnCue(const TableCue& cue);

    const Cues cues_;
};
