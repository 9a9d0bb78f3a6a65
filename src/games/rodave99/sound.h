#pragma once
#include "core/assets/bundle_holder.h"
#include "games/table/hud/table_sound.h"
#include "protocol/room/buttons.h"
#include "protocol/room/rodave99.h"

// clang-format off
#define SOUND_NAMES(X)                                                                                          \
    X(BET_ALLIN_M) X(BET_ALLIN_W) X(BET_CALL_M) X(BET_CALL_W) X(BET_CHECK_M) X(BET_CHECK_W) X(BET_FOLD_M)       \
    X(BET_FOLD_W) X(BET_RAISE_M) X(BET_RAISE_W) X(JOKBO_BIG_M) X(JOKBO_BIG_W) X(CARD_SUFFLE) X(CARD_SPREAD)     \
    X(CARD_TURN) X(DM_BG) X(JOKBO_DOUBLE_M) X(JOKBO_DOUBLE_W) X(DISCONNECT) X(EMO_BEER) X(EMO_BUCKET)           \
    X(EMO_CLAP) X(EMO_HAMMER) X(EMO_HEART) X(EMO_MOVE) X(EMO_SPRAY) X(SHUFFLE_CARD) X(GAME_BET) X(GAME_IN)      \
    X(GAME_OUT) X(GAME_START) X(GAME_TIMER) X(GAME_TURN) X(GAME_IN_F) X(GAME_IN_M) X(JACKPOT_DRAGON)            \
    X(JACKPOT_DRAGONDISPLAY) X(JACKPOT_GOLD_SOUND) X(JACKPOT_LAST_ROLLING_SOUND) X(JACKPOT_LIGHTING)            \
    X(JACKPOT_MARK_CENTERMOVE) X(JACKPOT_MARK_MOVE) X(JACKPOT_ROLLING_SOUND) X(JACKPOT_SPRING)                  \
    X(JACKPOT_START) X(JACKPOT_WINNER) X(LEVELUP) X(RESULT_GET) X(RESULT_LOSE) X(RESULT_WIN)                    \
    X(SHUFFLE_CARD_END) X(JOKBO_SIXDEVIL_M) X(JOKBO_SIXDEVIL_W) X(JOKBO_SMALL_M) X(JOKBO_SMALL_W)               \
    X(JOKBO_TWIN_M) X(JOKBO_TWIN_W)
// clang-format on

// The names of the sounds. _M is for a man, _W or _F for a woman.
enum class SOUNDIDX {
#define X(name) name,
    SOUND_NAMES(X)
#undef X
        NS_MAX,
    S_CNT
};

// Spoken lines: what somebody does with a turn, or which hand they hold.
struct BetVoice {
    BTN_IDX_RODAVE99 button;
    int sex;
};
struct JokboVoice {
    JOKBO jokbo;
    int sex;
};

// Plays the sounds, voices and music of the Rodave99 table.
class Sound : public TableSound {
public:
    static inline Ref<Sound> Instance;
    Sound();

    Ref<AudioSource> asEssentialEffClip, asDMWINClip, asDMBGMClip, asDMLoopBGMClip;
    bool bBgmMute = false;

    void EffPlay(SOUNDIDX soundNum, float vol);
    void VoicePlay(SOUNDIDX soundNum, float vol);
    // Plays a sound on a separate channel, without stopping what already plays there.
    void EssentialEffPlay(SOUNDIDX soundNum);
    bool IsEffPlaying(SOUNDIDX soundNum) const;

    void BGMMute(bool bMute) { bBgmMute = bMute; }
    void AllMute(bool bMute);

    void DMWinPlay(SOUNDIDX soundNum, float vol);
    void DMBGPlay();
    void DMLoopBG();
    void EndDMLoopBG();
    static Routine FadeOut(Ref<AudioSource> asDMBG, float totalTime);

    static int assetSoundcClipSount(const BundleItems& objAsset);

    void Build() override;
    void OnCreate() override;

    // Return the sound of a spoken line; NS_MAX for a hand without a name.
    static SOUNDIDX VoiceOf(const BetVoice& voice);
    static SOUNDIDX VoiceOf(const JokboVoice& voice);

private:
    void OnSound(const SOUNDIDX& sound) { EffPlay(sound, 1); }
    void OnBet(const BetVoice& voice) { VoicePlay(VoiceOf(voice), 1); }
    void OnJokbo(const JokboVoice& voice) { VoicePlay(VoiceOf(voice), 1); }
    void PlayMusic(AudioSource& channel);
};
