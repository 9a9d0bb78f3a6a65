/*
 * Turns a request for a spoken line into a clip name, such as F_HO_PASS_01, and hands that clip to
 * the table sound.
 */
#include "games/tienlen_solo/ui/sound.h"

#include "core/store/config.h"
#include "engine/base/random.h"

namespace {

constexpr const char* kLines[] = {
#define X(name) #name,
    SOLO_LINES(X)
#undef X
};

}  // namespace

void Sound_02::Build() {
    CardTableSound::Build();
    On<SoloVoice>(&Sound_02::VoicePlay);
}

void Sound_02::VoicePlay(const SoloVoice& voice) {
    const size_t line = static_cast<size_t>(voice.first) + Random(voice.takes);
    // An index past the last line plays nothing.
    if (line >= std::size(kLines)) return;
    const std::string speaker =
        std::string(voice.sex ? "F_" : "M_") + (Config::getInt(CONFIGIDX::SOUND_AREA) == 1 ? "HO_" : "HA_");
    TableSound::VoicePlay(AudioClip::Find(speaker + kLines[line]), 1);
}
