/*
 * Plays short made-up clips on simulated time to check how sounds get a channel, how muting is
 * remembered and how music fades. Sound has separate channels for effects, voices and the looping
 * tournament music, while cSoundManager plays clips by number on a shared set of channels. Time
 * moves only through Frames, so a clip ends when enough of them have run.
 */
#include "core/sound/sound_manager.h"
#include "core/store/config.h"
#include "games/rodave99/sound.h"
#include "tests/core/core_fixture.h"
#include "tests/core/made_files.h"

namespace {

struct CoreSoundTest : FreshDevice {
    void SetUp() override {
        FreshDevice::SetUp();
        // Clips last half a second, five frames of the default length. The waiting times in the
        // tests rest on this.
        for (const char* name : {"game_bet", "GAME_IN", "DM_BG"}) AudioClip::Add(name, Wave(0.5));
    }
    static void Frames(int count, double seconds = 0.1) {
        for (int i = 0; i < count; ++i) {
            World::Frame(seconds);
            World::EndFrame();
        }
    }
    static int Playing(const std::vector<Ref<AudioSource>>& channels) {
        return static_cast<int>(std::ranges::count_if(channels, [](const auto& one) { return one->IsPlaying(); }));
    }
};

TEST_F(CoreSoundTest, AnEffectWithoutAFreeChannelIsDropped) {
    auto* sound = Object::Make("sound")->Add<Sound>();
    sound->asEffClip.resize(3);
    // Muted effects still take up channels, so the three calls below fill all of them.
    sound->EffMute(true);
    EXPECT_FALSE(sound->IsEffPlaying(SOUNDIDX::GAME_BET));
    for (int i = 0; i < 3; ++i) sound->EffPlay(SOUNDIDX::GAME_BET, 1);
    EXPECT_TRUE(sound->IsEffPlaying(SOUNDIDX::GAME_BET));
    // A sound that finds no free channel is dropped; it doesn't cut off one that is playing.
    sound->EffPlay(SOUNDIDX::GAME_IN, 1);
    EXPECT_FALSE(sound->IsEffPlaying(SOUNDIDX::GAME_IN));
    sound->VoicePlay(SOUNDIDX::GAME_IN, 0.5f);
    EXPECT_EQ(Playing(sound->asVoiceClip), 1);
    Frames(6);
    // Both numbers lie outside the list of sounds and must be ignored.
    sound->EffPlay(SOUNDIDX::NS_MAX, 1);
    sound->EffPlay(static_cast<SOUNDIDX>(-1), 1);
    EXPECT_EQ(Playing(sound->asEffClip), 0);
    sound->EffPlay(SOUNDIDX::GAME_IN, 0.5f);
    EXPECT_TRUE(sound->IsEffPlaying(SOUNDIDX::GAME_IN));
    EXPECT_EQ(sound->asEffClip[0]->Volume(), 0.5f);
}

TEST_F(CoreSoundTest, MutedSoundStaysMutedAtTheNextTable) {
    // Makes a new Sound, as the next table would, and reads the mute state it starts with from the
    // stored settings.
    const auto muted = [] {
        auto* sound = Object::Make("sound")->Add<Sound>();
        return std::pair{sound->asEffClip[0]->Mute(), sound->asVoiceClip[0]->Mute()};
    };
    EXPECT_EQ(muted(), std::pair(false, false));
    Sound::Instance->EffMute(true);
    EXPECT_EQ(Config::getInt(CONFIGIDX::SOUND_EFF), 0);
    EXPECT_EQ(muted(), std::pair(true, false));
    Sound::Instance->AllMute(false);
    EXPECT_EQ(muted(), std::pair(false, false));
}

TEST_F(CoreSoundTest, TournamentMusicFadesOutWithItsLastRound) {
    auto* sound = Object::Make("sound")->Add<Sound>();
    auto& loop = *sound->asDMLoopBGMClip;
    // Nothing is playing yet, so this must not start a fade: the volume stays at 1.
    sound->EndDMLoopBG();
    Frames(1);
    EXPECT_EQ(loop.Volume(), 1);
    sound->DMLoopBG();
    // Two seconds are four times a clip's length, so the music must be repeating.
    Frames(20);
    EXPECT_TRUE(loop.IsPlaying());
    EXPECT_EQ(loop.Volume(), 0.2f);
    sound->EndDMLoopBG();
    // After 1.6 s the running round is over and the volume has gone from 0.2 to 0.1. At that pace
    // the rest needs another 1.6 s, so the 20 frames below are enough.
    Frames(16);
    EXPECT_FALSE(loop.IsPlaying());
    EXPECT_NEAR(loop.Volume(), 0.1f, 0.02f);
    Frames(20);
    EXPECT_EQ(loop.Volume(), 0);
}

TEST_F(CoreSoundTest, NumberedSoundsShareTheChannels) {
    auto* sounds = Object::Make("sounds")->Add<cSoundManager>();
    Frames(1);
    EXPECT_EQ(sounds->_AudioSource[0]->Volume(), 0);
    // The clip was added as "game_bet": the folder is dropped and case is ignored.
    sounds->SetAudioClip("Sound/GAME_BET", 5);
    sounds->SetAudioClip("Sound/none", 6);
    // Number 5 is taken, so the first clip stays.
    sounds->SetAudioClip(5, AudioClip::Find("GAME_IN"));
    EXPECT_EQ(sounds->GetAudioClip(5), AudioClip::Find("GAME_BET"));
    EXPECT_FALSE(sounds->IsInClipList(6));
    sounds->PlaySound(6);
    // Twenty calls are meant to exceed the channels; the surplus is dropped.
    for (int i = 0; i < 20; ++i) sounds->PlaySound(5);
    EXPECT_EQ(Playing(sounds->_AudioSource), static_cast<int>(sounds->_AudioSource.size()));
    EXPECT_EQ(sounds->GetEmptyAudioSource(), nullptr);
    sounds->StopSound(6);
    sounds->StopSound(5);
    EXPECT_EQ(sounds->GetEmptyAudioSource(), sounds->_AudioSource[0]);

    // The second argument picks the target: 1 mutes the music, 2 the numbered sounds.
    sounds->SetMute(true, 1);
    EXPECT_TRUE(sounds->_BGMAudioSource->Mute());
    EXPECT_FALSE(sounds->_AudioSource[0]->Mute());
    sounds->SetMute(true, 2);
    EXPECT_TRUE(sounds->_AudioSource[0]->Mute());
    sounds->SetBGM(AudioClip::Find("DM_BG"));
    sounds->PlayBGM();
    // 1.2 s is longer than the clip, so the music must repeat until it is stopped.
    Frames(12);
    EXPECT_TRUE(sounds->_BGMAudioSource->IsPlaying());
    sounds->StopBGM();
    EXPECT_FALSE(sounds->_BGMAudioSource->IsPlaying());
}

}  // namespace
