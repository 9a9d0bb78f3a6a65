/*
 * Picks one of several voice lines at random and plays it in the speaker's voice.
 */
#include "games/zivized/ui/sound.h"

#include "engine/base/random.h"

namespace {

// The M lines come first, then the F ones. VoicePlay uses the enum's values as indices here, so
// both must keep the same order.
constexpr const char* kLines[] = {
#define X(name) #name,
    ZIVIZED_LINES(X, M) ZIVIZED_LINES(X, F)
#undef X
};

}  // namespace

void Sound_01::Build() {
    CardTableSound::Build();
    On<VoiceLine>(&Sound_01::VoicePlay);
}

void Sound_01::VoicePlay(const VoiceLine& line) {
    constexpr int kWoman = static_cast<int>(SOUNDIDX_ZIVIZED::F_FirstGame);
    const int chosen = static_cast<int>(line.first) + Random(line.range);
    const int index = chosen + (line.sex ? kWoman : 0);
    if (index >= 0 && index < static_cast<int>(std::size(kLines)))
        TableSound::VoicePlay(AudioClip::Find(kLines[index]), 1);
}
