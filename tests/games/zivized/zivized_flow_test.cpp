/*
 * Checks four helpers of a card table in turn: reading the messages of two games into common
 * types, queueing the player's requests, playing music and effects, and counting up a result. Time
 * stands still until a test calls Frames, so expectations hold at a known moment, counted in
 * quarter seconds. Each test hangs its components on a host object of its own, while the game code
 * is static and has to be put back afterwards.
 */
#include <gtest/gtest.h>

#include "core/text/global_functions.h"
#include "games/climbing/messages.h"
#include "games/table/hud/table_music.h"
#include "games/table/hud/table_sound.h"
#include "games/table/room/input_queue.h"
#include "games/zivized/names.h"

namespace {

struct ZivizedFlow : testing::Test {
    Object* host = Object::Make("host");

    void SetUp() override { Frames(1); }
    void TearDown() override {
        cGlobalInfos::SetGameCode("C1");
        World::Clear();
    }
    // One frame lasts 0.25 seconds, so Frames(5) covers 1.25 seconds.
    static void Frames(int count) {
        while (count-- > 0) World::Frame(0.25), World::EndFrame();
    }
};

TEST_F(ZivizedFlow, TableReadsDuelAndNormalMessagesAlike) {
    // The code has to be set before the body is read, because it decides which game's layout
    // ReadFromTable expects. Here get writes the message into the body.
    const auto read = [](const char* code, auto message) {
        cGlobalInfos::SetGameCode(code);
        ByteBuffer body;
        message.get(body);
        return ReadFromTable<zivized::R_GAMESTATE>(body);
    };
    R_41_GAMESTATE four;
    four.nSTEP = 20;
    four.nNO2DOWN = 1;
    four.lREG = {{2, {{3, 1}, {3, 4}}}};
    four.lUSERSTATE.push_back({.stUSER = {2, "ann"}, .nISPLAYER = 3, .lCARDS = {{13, 4}}});
    const auto seen = read("41", four);
    EXPECT_EQ(seen.nSTEP, 20);
    EXPECT_EQ(seen.nNO2DOWN, 1);
    ASSERT_EQ(seen.lREG.size(), 1u);
    EXPECT_EQ(seen.lREG[0].lCARDS[1].nTYPE, 4);
    ASSERT_EQ(seen.lUSERSTATE.size(), 1u);
    EXPECT_EQ(seen.lUSERSTATE[0].stUSER.szID, "ann");
    EXPECT_EQ(seen.lUSERSTATE[0].lCARDS[0].nNO, 13);
    EXPECT_EQ(seen.lUSERSTATE[0].nTOT_REGSCORE, 0);

    R_40_GAMESTATE duel;
    duel.lUSERSTATE.push_back({.stUSER = {1, "bob"}, .nTOT_REGSCORE = 70});
    duel.nTABLECARDSCORE = 5;
    EXPECT_EQ(read("40", duel).lUSERSTATE[0].nTOT_REGSCORE, 70);
    EXPECT_EQ(read("40", duel).nTABLECARDSCORE, 5);

    cGlobalInfos::SetGameCode("41");
    ByteBuffer body;
    R_41_CARDOPEN open;
    open.lUSER.push_back({.lPENALTY = {{9, 2, {{51}}}}});
    open.get(body);
    EXPECT_EQ(ReadFromTable<zivized::R_CARDOPEN>(body).lUSER.at(0).lPENALTY.at(0).lCARDS.at(0).nCARD_IDX, 51);
}

TEST_F(ZivizedFlow, RequestsRunOneAfterTheOtherAndOnceEach) {
    struct Ask {
        // A coroutine keeps copies of its parameters, whereas the captures of a lambda would last
        // only as long as the lambda itself.
        static Routine Run(std::string* ran, char name, bool fails) {
            *ran += name;
            co_await NextFrame();
            if (fails) throw std::runtime_error("no such card");
            *ran += '.';
        }
    };
    auto* queue = host->Add<InputQueue>();
    std::string ran;
    // The name decides what counts as a duplicate: 'c' is dropped because "Sort" is still running
    // as 'a', and 'd' because "Hint" is already waiting as 'b'. 'a' starts inside Enqueue, throws
    // before it writes its dot and must not hold up 'b', which gives "ab.".
    queue->Enqueue(Ask::Run(&ran, 'a', true), "Sort");
    queue->Enqueue(Ask::Run(&ran, 'b', false), "Hint");
    queue->Enqueue(Ask::Run(&ran, 'c', false), "Sort");
    queue->Enqueue(Ask::Run(&ran, 'd', false), "Hint");
    EXPECT_EQ(ran, "a");
    Frames(5);
    EXPECT_EQ(ran, "ab.");
    queue->Enqueue(Ask::Run(&ran, 'e', false), "Sort");
    EXPECT_EQ(ran, "ab.e");

    // If the queue is hidden while a request runs, it takes new requests as soon as it is shown again.
    host->SetActive(false);
    host->SetActive(true);
    queue->Enqueue(Ask::Run(&ran, 'f', false), "Sort");
    queue->Enqueue([&ran] { ran += 'g'; }, "Tell");
    Frames(4);
    // 'e' has no dot because hiding the host ended it halfway. 'g' is a plain function, yet it
    // still waits until 'f' is done.
    EXPECT_EQ(ran, "ab.ef.g");
}

TEST_F(ZivizedFlow, MusicCanBeMutedAndFadedOut) {
    auto* sounds = host->Add<TableSound>();
    auto* music = host->Add<TableMusic>();
    music->BGMPlay(AudioClip::Find("CLICK"));
    EXPECT_TRUE(music->asBGMClip->IsPlaying());
    EXPECT_FALSE(TableMusic::IsEffPlaying(music->asBGMClip->clip.get())) << "music doesn't count as an effect";
    music->EssentialEffPlay(AudioClip::Find("CLICK"));
    EXPECT_TRUE(music->asEssentialEffClip->IsPlaying());
    music->AllMute(true);
    // Muting through the music also has to reach the effect sources of TableSound.
    EXPECT_TRUE(music->asBGMClip->Mute() && sounds->asEffClip.front()->Mute());
    music->AllMute(false);
    // The fade of 0.2 seconds is shorter than a single frame, so the volume must end at exactly 0
    // and not overshoot.
    music->Start(TableMusic::FadeOut(music->asBGMClip, 0.2f));
    Frames(5);
    EXPECT_EQ(music->asBGMClip->Volume(), 0);
}

struct Counted : Component {
    int sounds = 0;
    void Build() override { On<SOUNDIDX_01>(&Counted::Count); }
    void Count() { ++sounds; }
};

TEST_F(ZivizedFlow, JackpotIsAddedToTheCountedResult) {
    auto* heard = Object::Make("ear")->Add<Counted>();
    int64_t shown = 0;
    auto* number = host->Add<ResultNum>([&](int64_t amount, const std::string&, float) { shown = amount; });
    // The two times add up to 1.5 seconds: nothing shows after one frame (0.25), and the full
    // amount is there after eight (2.0).
    number->ResultNumSet(1, 0.5f, 1234);
    Frames(1);
    EXPECT_EQ(shown, 0);
    Frames(7);
    EXPECT_EQ(shown, 1234);
    EXPECT_EQ(heard->sounds, 1);
    number->ResultNumAdd(0.5f, 0, 70, true);
    Frames(5);
    EXPECT_EQ(shown, 1304);
    number->Clear();
    EXPECT_EQ(shown, 0);
    // Earlier counts may have made sounds too, so only the difference from here on tells whether
    // an amount of 0 stays silent.
    const int before = heard->sounds;
    number->ResultNumSet(0.5f, 0, 0);
    Frames(4);
    EXPECT_EQ(heard->sounds, before) << "nothing was won or lost";

    auto* label = Object::Make("money")->Add<Label>();
    number->labelSet(100, 123'456'789);
    number->labelRolling(label, 0.5f, 0);
    Frames(5);
    EXPECT_EQ(label->Text(), cGlobalFunctions::GetMoneyString(123'456'789));
    number->labelSet(-1, 250);
    // After two frames (0.5 seconds) the roll of one second is still under way; after seven (1.75)
    // it must have reached its target.
    number->labelRolling(label, 1, 0);
    Frames(2);
    EXPECT_NE(label->Text(), cGlobalFunctions::GetMoneyString(250));
    Frames(5);
    EXPECT_EQ(label->Text(), cGlobalFunctions::GetMoneyString(250));
}

}  // namespace
