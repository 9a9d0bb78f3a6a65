/*
 * Plays a clip for a CardSound event: Build subscribes OnSound, which uses the event's value as an
 * index into the clip names and ignores values beyond them.
 */
#include "games/climbing/card_table_sound.h"

namespace {

// CardSound's values have to follow the order of CARD_SOUNDS.
constexpr const char* kSounds[] = {
#define X(name) #name,
    CARD_SOUNDS(X)
#undef X
};

}  // namespace

CardTableSound::CardTableSound()
    : TableSound({"CS_CLICK", "GS_EXIT_BOOKING", "GS_EXIT_BOOKING_CANCLE", "GS_AUTO_ON", "GS_AUTO_OFF",
                  "GS_MOVING_MONEY", "JP_START", "JP_LIGHT", "JP_DRAGON", "JP_CENTERMOVER", "JP_MOVE", "JP_WINNER",
                  "JP_SPRING", "JP_GOLD", "JP_ROLL", "JP_LAST_ROLL"}) {}

void CardTableSound::Build() {
    TableSound::Build();
    On<CardSound>(&CardTableSound::OnSound);
}

void CardTableSound::OnSound(const CardSound& sound) {
    const auto index = static_cast<size_t>(sound);
    if (index < std::size(kSounds)) EffPlay(AudioClip::Find(kSounds[index]), 1);
}
