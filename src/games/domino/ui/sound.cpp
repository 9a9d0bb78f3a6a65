/*
 * Turns announced sounds and voice lines into clips and passes them to TableSound, which plays
 * them.
 */
#include "games/domino/ui/sound.h"

namespace {

// The names come from the lists in order, and ClipOf uses the enum's value as an index, so both
// orders must agree.
constexpr const char* kClips[] = {
#define X(name) #name,
    DOMINO_LINES(X) DOMINO_SOUNDS(X)
#undef X
};
AudioClip* ClipOf(SOUNDIDX_37 sound, int offset = 0) {
    // The cast makes a negative index huge, so one comparison covers both ends.
    const auto index = static_cast<size_t>(static_cast<int>(sound) + offset);
    return index < std::size(kClips) ? AudioClip::Find(kClips[index]) : nullptr;
}

}  // namespace

Sound_37::Sound_37()
    : TableSound({"E_click", "E_NS_OUT_VOL", "E_NS_OUT_CAN", "E_AUTO_ON", "E_AUTO_OFF", "E_MovingMoney", nullptr,
                  "E_Lighting", "E_Dragon", "E_Jackpot_mark_Centermove", "E_Jackpot_mark_move", "E_Jackpot_winner",
                  nullptr, nullptr, "E_Rolling_sound", "E_Last_rolling_sound"}) {}

void Sound_37::Build() {
    TableSound::Build();
    On<SOUNDIDX_37>(&Sound_37::EffPlay);
    On<BoneVoice>(&Sound_37::VoicePlay);
}

void Sound_37::EffPlay(const SOUNDIDX_37& sound) { TableSound::EffPlay(ClipOf(sound), 1); }

void Sound_37::EffRandomPlay(SOUNDIDX_37 index, int offset, float vol) const {
    TableSound::EffPlay(ClipOf(index, offset), vol);
}

void Sound_37::VoiceRandomPlay(SOUNDIDX_37 index, int offset, float vol) const {
    TableSound::VoicePlay(ClipOf(index, offset), vol);
}

void Sound_37::VoicePlay(const BoneVoice& voice) {
    constexpr int kWoman = static_cast<int>(SOUNDIDX_37::W_Lose);
    if (voice.sex != 0 && voice.sex != 1) return;
    // Sex 0 adds nothing and sex 1 adds the position of W_Lose, which leads to the same line in
    // the woman's block.
    VoiceRandomPlay(voice.line, voice.sex * kWoman, 1);
}
