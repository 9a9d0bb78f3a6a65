/*
 * Turns the sounds and spoken lines that the table announces into audio clips, found by name, and
 * hands them to TableSound to play.
 */
#include "games/susun/ui/sound.h"

#include "core/text/language.h"

namespace {

// Made from the same list as SOUNDIDX_05, so a sound's number is also the index of its name.
constexpr const char* kSounds[] = {
#define X(name) #name,
    SUSUN_SOUNDS(X)
#undef X
};

}  // namespace

Sound_05::Sound_05()
    : TableSound({"GS_CLICK", "GS_NS_OUT_VOL", "GS_NS_OUT_CAN", "GS_AUTO_ON", "GS_AUTO_OFF", "GS_MOVINGMONEY_1",
                  "GS_JACKPOT_START", "GS_LIGHTNING", "GS_DRAGON", "GS_JACKPT_MARK_CENTERMOVE", "GS_JACKPT_MARK_MOVE",
                  "GS_JACKPOT_WINNER", "GS_ROLLINGMONEY_SHOT", "GS_GOLD_SOUND", "GS_ROLLING_SOUND",
                  "GS_LAST_ROLLING_SOUND"}) {}

void Sound_05::Build() {
    TableSound::Build();
    On<SOUNDIDX_05>(&Sound_05::EffPlay);
    On<FarSound_05>(&Sound_05::FarPlay);
    On<VoiceLine_05>(&Sound_05::VoicePlay);
}

void Sound_05::Play(SOUNDIDX_05 sound, float vol) {
    const auto index = static_cast<size_t>(sound);
    // S_MAX equals the size of the list, so it and anything above it stay silent.
    if (index < std::size(kSounds)) TableSound::EffPlay(AudioClip::Find(kSounds[index]), vol);
}

std::string Sound_05::NameOf(const VoiceLine_05& line) {
    // Any `sex` other than 0 selects the female voice.
    return InLanguage(line.sex ? "I_KV_F" : "I_KV_M", Ending::kVoice) + "_" + line.line;
}

void Sound_05::VoicePlay(const VoiceLine_05& line) { TableSound::VoicePlay(AudioClip::Find(NameOf(line)), 1); }
