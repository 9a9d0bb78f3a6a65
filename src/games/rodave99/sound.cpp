/*
 * Finds a clip by the name of its SOUNDIDX and plays it on the channel for its kind: effects,
 * voices, wins or music. Announced sounds go straight to the effects, while spoken lines pass
 * through VoiceOf, which picks the man's or the woman's recording. Both music channels share
 * PlayMusic and the DM_BG clip, but only the looping one has a fade at its end.
 */
#include "games/rodave99/sound.h"

#include <algorithm>

#include "games/table/hud/table_music.h"

namespace {

constexpr float kMusicVolume = 0.2f;

// Made from the same list as the enum, so a sound's number is also the index of its name.
constexpr const char* kNames[] = {
#define X(name) #name,
    SOUND_NAMES(X)
#undef X
};

AudioClip* ClipOf(SOUNDIDX soundNum) {
    const auto index = static_cast<size_t>(soundNum);
    // NS_MAX and anything beyond it have no name and give null. A negative number becomes huge in
    // the cast and ends up there, too.
    return index < std::size(kNames) ? AudioClip::Find(kNames[index]) : nullptr;
}

// Relies on the woman's line standing right after the man's in SOUND_NAMES. Any sex but 0 picks
// the second, so BET_CALL_M with 1 becomes BET_CALL_W.
SOUNDIDX After(SOUNDIDX man, int sex) { return static_cast<SOUNDIDX>(static_cast<int>(man) + (sex != 0)); }

}  // namespace

Sound::Sound()
    : TableSound({"CLICK", "GAME_OUT", "GAME_IN", "CLICK", "CLICK", "GAME_BET", "JACKPOT_START", "JACKPOT_LIGHTING",
                  "JACKPOT_DRAGON", "JACKPOT_MARK_CENTERMOVE", "JACKPOT_MARK_MOVE", "JACKPOT_WINNER", "JACKPOT_SPRING",
                  "JACKPOT_GOLD_SOUND", "JACKPOT_ROLLING_SOUND", "JACKPOT_LAST_ROLLING_SOUND"}) {}

void Sound::Build() {
    TableSound::Build();
    for (auto* one : {&asEssentialEffClip, &asDMWINClip, &asDMBGMClip, &asDMLoopBGMClip})
        *one = object->Add<AudioSource>();
    On<SOUNDIDX>(&Sound::OnSound);
    On<BetVoice>(&Sound::OnBet);
    On<JokboVoice>(&Sound::OnJokbo);
}

void Sound::OnCreate() {
    Instance = this;
    TableSound::OnCreate();
}

SOUNDIDX Sound::VoiceOf(const BetVoice& voice) {
    using enum BTN_IDX_RODAVE99;
    SOUNDIDX man = SOUNDIDX::BET_FOLD_M;
    if (voice.button == BTN_CHECK) man = SOUNDIDX::BET_CHECK_M;
    if (voice.button == BTN_CALL) man = SOUNDIDX::BET_CALL_M;
    // The raise buttons share one voice. This needs their values to lie together in the enum, from
    // BTN_RAISE to BTN_RAISE_X5.
    if (voice.button >= BTN_RAISE && voice.button <= BTN_RAISE_X5) man = SOUNDIDX::BET_RAISE_M;
    return After(man, voice.sex);
}

SOUNDIDX Sound::VoiceOf(const JokboVoice& voice) {
    // Indexed by the value of JOKBO, so the order here must follow that enum.
    constexpr SOUNDIDX kMen[] = {SOUNDIDX::NS_MAX,        SOUNDIDX::JOKBO_DOUBLE_M, SOUNDIDX::JOKBO_BIG_M,
                                 SOUNDIDX::JOKBO_SMALL_M, SOUNDIDX::JOKBO_TWIN_M,   SOUNDIDX::JOKBO_SIXDEVIL_M};
    const auto hand = static_cast<size_t>(voice.jokbo);
    // NS_MAX is returned without After, which would move it on to S_CNT for a woman.
    return hand == 0 || hand >= std::size(kMen) ? SOUNDIDX::NS_MAX : After(kMen[hand], voice.sex);
}

void Sound::EffPlay(SOUNDIDX soundNum, float vol) { asEffClip.Play(ClipOf(soundNum), vol); }
void Sound::VoicePlay(SOUNDIDX soundNum, float vol) { asVoiceClip.Play(ClipOf(soundNum), vol); }
void Sound::EssentialEffPlay(SOUNDIDX soundNum) { asEssentialEffClip->PlayOneShot(ClipOf(soundNum)); }

bool Sound::IsEffPlaying(SOUNDIDX soundNum) const { return TableMusic::IsEffPlaying(ClipOf(soundNum)); }

void Sound::AllMute(bool bMute) {
    VoiceMute(bMute);
    BGMMute(bMute);
    EffMute(bMute);
}

void Sound::DMWinPlay(SOUNDIDX soundNum, float vol) { Channels{asDMWINClip}.Play(ClipOf(soundNum), vol); }
void Sound::DMBGPlay() { PlayMusic(*asDMBGMClip); }
void Sound::DMLoopBG() { PlayMusic(*asDMLoopBGMClip); }

void Sound::PlayMusic(AudioSource& channel) {
    // Calling this again while the music plays doesn't restart it.
    if (channel.IsPlaying()) return;
    // Needed each time, because EndDMLoopBG switches the loop off.
    channel.loop = true;
    Channels{&channel}.Play(ClipOf(SOUNDIDX::DM_BG), kMusicVolume);
}

void Sound::EndDMLoopBG() {
    // Without this test, every call would start another fade, even in silence or over a different
    // clip.
    if (!asDMLoopBGMClip->IsPlaying() || asDMLoopBGMClip->clip != ClipOf(SOUNDIDX::DM_BG)) return;
    asDMLoopBGMClip->loop = false;
    Start(FadeOut(asDMLoopBGMClip, 3));
}

Routine Sound::FadeOut(Ref<AudioSource> asDMBG, float totalTime) {
    return TableMusic::FadeOut(std::move(asDMBG), totalTime, kMusicVolume);
}

int Sound::assetSoundcClipSount(const BundleItems& objAsset) {
    const auto isSound = [](const auto& name) { return name.starts_with("sound/"); };
    return static_cast<int>(std::ranges::count_if(objAsset, isSound));
}
