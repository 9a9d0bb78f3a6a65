/*
 * Turns announced events into clips. Build subscribes one handler for plain sounds and two for
 * voices; the voice handlers first let VoiceOf choose a line by language and sex, and all three
 * find the clip through ClipOf.
 */
#include "games/holdem/ui/sound.h"

#include "core/text/language.h"
#include "protocol/room/buttons.h"

namespace {

// ClipOf uses the enum value as an index into this list, so SOUNDIDX_03 has to keep the same order
// as the two macros.
constexpr const char* kSounds[] = {
#define X(name) #name,
    HOLDEM_SOUNDS(X) HOLDEM_VOICES(X)
#undef X
};

AudioClip* ClipOf(SOUNDIDX_03 sound) { return AudioClip::Find(kSounds[static_cast<size_t>(sound)]); }

SOUNDIDX_03 After(SOUNDIDX_03 first, int language, int sex, int lines, int line) {
    return static_cast<SOUNDIDX_03>(static_cast<int>(first) + (2 * (language != 0) + (sex != 0)) * lines + line);
}

}  // namespace

Sound_03::Sound_03()
    : TableSound({"CS_CLICK", "GS_EXIT_BOOKING", "GS_EXIT_BOOKING_CANCLE", "GS_AUTO_ON", "GS_AUTO_OFF", "GS_GOLDMOVE",
                  "JP_START", "JP_LIGHT", "JP_DRAGON", "JP_CENTERMOVER", "JP_MOVE", "JP_WINNER", "JP_SPRING", "JP_GOLD",
                  "JP_ROLL", "JP_LAST_ROLL"}) {}

void Sound_03::Build() {
    TableSound::Build();
    On<SOUNDIDX_03>(&Sound_03::OnSound);
    On<ActionVoice>(&Sound_03::OnAction);
    On<HandVoice>(&Sound_03::OnHand);
}

SOUNDIDX_03 Sound_03::VoiceOf(const ActionVoice& voice, int language) {
    using enum BTN_IDX_03;
    enum Line { kFold, kCall, kCheck, kRaise, kAllIn, kLines };
    const auto button = static_cast<BTN_IDX_03>(voice.button);
    // Buttons that match none of the tests below are spoken as a fold.
    Line line = kFold;
    if (button >= BTN_RAISE && button <= BTN_RAISE_OK) line = button == BTN_RAISE_ALLIN ? kAllIn : kRaise;
    if (button == BTN_CHECK || button == BTN_CHECKFOLD) line = kCheck;
    if (button == BTN_CALL || button == BTN_ANYCALL) line = kCall;
    return After(SOUNDIDX_03::VS_EN_M_FOLD, language, voice.sex, kLines, line);
}

SOUNDIDX_03 Sound_03::VoiceOf(const HandVoice& voice, int language) {
    constexpr int kHands = 10;
    // An unknown rank gets the very first hand voice, whatever the language and sex, instead of an
    // index outside the block.
    if (voice.rank < 0 || voice.rank >= kHands) return SOUNDIDX_03::VS_EN_M_HIGH;
    return After(SOUNDIDX_03::VS_EN_M_HIGH, language, voice.sex, kHands, voice.rank);
}

void Sound_03::OnSound(const SOUNDIDX_03& sound) { EffPlay(ClipOf(sound), 1); }
void Sound_03::OnAction(const ActionVoice& voice) { VoicePlay(ClipOf(VoiceOf(voice, PlayerLanguage())), 1); }
void Sound_03::OnHand(const HandVoice& voice) { VoicePlay(ClipOf(VoiceOf(voice, PlayerLanguage())), 1); }
