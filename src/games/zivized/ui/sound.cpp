#include "games/zivized/ui/sound.h"

#include <algorithm>
#include <cstdlib>

namespace {

constexpr const char* kSounds[] = {
#define X(name) #name,
    CARD_SOUNDS(X)
#undef X
};
constexpr const char* kLines[] = {
#define X(name) #name,
    ZIVIZED_LINES(X, M) ZIVIZED_LINES(X, F)
#undef X
};

template <size_t count>
AudioClip* ClipOf(const char* const (&names)[count], int index) {
    return index >= 0 && index < static_cast<int>(count) ? AudioClip::Find(names[index]) : nullptr;
}

}  // namespace

Sound_01::Sound_01()
    : TableSound({"CS_CLICK", "GS_EXIT_BOOKING", "GS_EXIT_BOOKING_CANCLE", "GS_AUTO_ON", "GS_AUTO_OFF",
                  "GS_MOVING_MONEY", "GS_RESULT_MONEY", "JP_START", "JP_LIGHT", "JP_DRAGON", "JP_CENTERMOVER",
                  "JP_MOVE", "JP_WINNER", "JP_SPRING", "JP_GOLD", "JP_ROLL", "JP_LAST_ROLL"}) {}

void Sound_01::Build() {
    TableSound::Build();
    On<SOUNDIDX_01>(&Sound_01::EffPlay);
    On<VoiceLine>(&Sound_01::VoicePlay);
}

void Sound_01::EffPlay(const SOUNDIDX_01& sound) { TableSound::EffPlay(ClipOf(kSounds, static_cast<int>(sound)), 1); }

void Sound_01::VoicePlay(const VoiceLine& line) {
    constexpr int kWoman = static_cast<int>(SOUNDIDX_ZIVIZED::F_FirstGame);
    const int chosen = static_cast<int>(line.first) + std::rand() % std::max(line.range, 1);
    TableSound::VoicePlay(ClipOf(kLines, chosen + (line.sex ? kWoman : 0)), 1);
}
