/*
 * Tests the seats around a table by calling their methods directly; just the profile request at
 * the end needs a server. The fixture fills four seats, and a listener on the table records the
 * sounds, voice lines and other events they send. Two clocks matter: the driver runs frames, which
 * move the animations, while Tick() advances the table's own time, which the ticking of a
 * countdown follows. Results are read from the named parts below a seat or from the recorded
 * events.
 */
#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "core/text/global_functions.h"
#include "engine/device/device.h"
#include "games/climbing/messages.h"
#include "games/climbing/seats/rank_mark.h"
#include "games/zivized/names.h"
#include "games/zivized/seats/player.h"
#include "games/zivized/ui/sound.h"
#include "net/link/sockets.h"
#include "tests/games/table_stage.h"
#include "tests/happens.h"
#include "tests/loopback.h"
#include "ui/anim/action_emoticon.h"
#include "ui/anim/ruvo.h"

namespace {

using testing::ElementsAre;
using enum USERSTATE_01;

struct Heard : Component {
    std::vector<SOUNDIDX_01> sounds;
    std::vector<SOUNDIDX_ZIVIZED> voices;
    std::vector<std::string> left;
    int popups = 0;
    void Build() override {
        On<SOUNDIDX_01>(&Heard::Sound);
        On<VoiceLine>(&Heard::Voice);
        On<SeatEmptied>(&Heard::Left);
        On<SidePopupOpened>(&Heard::Popup);
    }
    void Sound(const SOUNDIDX_01& sound) { sounds.push_back(sound); }
    void Voice(const VoiceLine& line) { voices.push_back(line.first); }
    void Left(const SeatEmptied& seat) { left.push_back(seat.szID); }
    void Popup(const SidePopupOpened&) { ++popups; }
    int64_t Count(SOUNDIDX_01 sound) const { return std::ranges::count(sounds, sound); }
};

// Four seats around a table, with player0 to player3 on them. Their serials are 2, 3, 0 and 1.
struct ZivizedSeats : TableStage {
    Heard* heard = nullptr;

    void SetUp() override {
        TableStage::SetUp();
        cGlobalInfos::SetGameCode("41");
        Object* table = Object::Make("table", root);
        table->Add<RuvoCoroutines>();
        table->Add<AcEmoCol>();
        table->Add<CardManager_01>();
        heard = table->Add<Heard>();
        for (int seat = 0; seat < 4; ++seat) {
            Object::Make("Player_01", root)->Add<Player_01>(seat);
            At(seat).TakeSeat(Chair(seat, 100'000));
            At(seat).PlayerStateSetting(static_cast<int>(US_PLAY));
            At(seat).MoveUserPanel(true);
        }
        // Lets the panels finish moving, so that the tests start from a table at rest.
        driver.Run(2);
    }

    static Player_01& At(int seat) { return *Player_01::players[seat]; }
    static CHAIR<40> Chair(int seat, int money) {
        CHAIR<40> chair;
        // Seat and serial differ at all four seats, so a method that mixes them up fails. Seat 3,
        // for example, has serial (3 + 2) % 4 = 1.
        chair.stUSER.nSERIAL = (seat + 2) % 4;
        chair.stUSER.szID = "player" + std::to_string(seat);
        chair.stHAVEMONEY.stHAVEMONEY.nLO = money;
        return chair;
    }
    template <class T = Object>
    static T* Part(int seat, std::string_view name) {
        T* found = nullptr;
        At(seat).object->Walk([&](Object& part) {
            if (part.name != name) return;
            if constexpr (std::same_as<T, Object>)
                found = &part;
            else
                found = part.Get<T>();
        });
        return found;
    }
    // Advances the table's clock, and updates the seats ten times a second.
    static void Tick(double seconds) {
        // Half a step is taken off so that a rounding error can't add one: 12 seconds give i <
        // 119.5 and thus 120 steps.
        for (int i = 0; i < seconds * 10 - 0.5; ++i) {
            Table().fSysTime += 0.1f;
            for (int seat = 0; seat < 4; ++seat) At(seat).Process();
        }
    }
};

TEST_F(ZivizedSeats, ACountdownIsHeardFiveTimesForAllSeatsTogether) {
    using enum PSTEP_01;
    for (const int seat : {0, 2}) At(seat).set_Stage(REG_TURN, 10'000);
    EXPECT_TRUE(At(0).Hand()._bIs_Turn);
    EXPECT_EQ(heard->Count(SOUNDIDX_01::GS_TURN), 1);
    driver.Run(5);
    EXPECT_NEAR(Part<Sprite>(0, "sprTimeBar")->FillAmount(), 0.5, 0.01);
    for (const bool away : {true, false}) World::Pause(away);
    World::Frame(2);  // the time that the app was away
    // Five seconds ran before the pause and two more while the app was away, so (10 - 7) / 10 =
    // 0.3 of the bar is left.
    EXPECT_NEAR(Part<Sprite>(0, "sprTimeBar")->FillAmount(), 0.3, 0.01);
    Tick(12);
    EXPECT_EQ(heard->Count(SOUNDIDX_01::GS_TIMER), 5);
    // A player who has let two turns run out says a line when time gets short again. A play resets the count.
    EXPECT_TRUE(heard->voices.empty());
    // The countdown above has already run out once, so these are the second and the third. The
    // line comes in the third, after two that ran out.
    for (int turn = 0; turn < 2; ++turn) {
        At(0).set_Stage(REG_TURN, 10'000);
        Tick(12);
    }
    EXPECT_THAT(heard->voices, ElementsAre(SOUNDIDX_ZIVIZED::M_Time_1));
    At(0).timeCnt = 0;
    At(0).set_Stage(REG_TURN, 10'000);
    Tick(12);
    EXPECT_EQ(heard->voices.size(), 1u);

    // With `bReset` the ticking still counts from the start of the last countdown.
    At(0).set_Stage(SUN_CHOICE, 10'000);
    Tick(5);
    At(0).set_Stage(SUN_CHOICE, 10'000, true);
    // The countdown stands at 5 seconds here, so the next two fall into its ticking part. Had it
    // started anew, 2 of 10 seconds would be too early for a sound.
    heard->sounds.clear();
    Tick(2);
    EXPECT_EQ(heard->Count(SOUNDIDX_01::GS_TIMER), 2);
    At(0).set_Stage(STOP);
    Tick(9);
    EXPECT_EQ(heard->Count(SOUNDIDX_01::GS_TIMER), 2);
    EXPECT_FALSE(Part(0, "sprTimeBar")->Active());
}

TEST_F(ZivizedSeats, PlayersComeWaitAndLeave) {
    EXPECT_EQ(Player_01::FindIdxBySerial(1), 3);
    EXPECT_EQ(Player_01::FindIdxByID("player2"), 2);
    EXPECT_EQ(Player_01::FindBySerial(-1), nullptr);
    EXPECT_EQ(Part(1, "movePanel")->LocalPosition(), Vec3());
    EXPECT_FALSE(Part(1, "sprReady")->Active());

    At(1).enableReadyMark();
    At(1).PlayerStateSetting(static_cast<int>(US_SIT));
    driver.Run(1);
    EXPECT_NEAR(Part<Sprite>(1, "sprReady")->Alpha(), 1, 0.1);
    EXPECT_FALSE(At(1).Hand().bPlaying);
    At(1).PlayerStateSetting(static_cast<int>(US_NONE));
    driver.Run(2);
    EXPECT_EQ(Part<Sprite>(1, "sprReady")->Alpha(), 0);
    EXPECT_GT(Part(1, "movePanel")->LocalPosition().x, 200);
    EXPECT_THAT(heard->left, ElementsAre("player1"));
    EXPECT_EQ(Player_01::FindIdxByID("player1"), -1);
    EXPECT_EQ(Player_01::FindIdxByID(""), -1);
    EXPECT_EQ(Player_01::FindIdxBySerial(3), 1);  // the empty seat keeps its serial

    // No frame runs between the three states, so the last one has to win over whatever the earlier
    // two have started.
    for (const auto state : {US_PLAY, US_NONE, US_SIT}) At(1).PlayerStateSetting(static_cast<int>(state));
    driver.Run(1);
    EXPECT_TRUE(Part(1, "sprReady")->Active())
        << "a new player waits, even on a seat where another one has just played";
}

TEST_F(ZivizedSeats, SeatHoldsUpToThirteenCardsAndShowsTheCount) {
    const auto shown = [] {
        std::string digits;
        for (const char* name : {"Num10", "Num1"})
            if (const auto* digit = Part<Sprite>(2, name); digit->object->Active())
                digits += digit->SpriteName().back();
        return digits;
    };
    EXPECT_EQ(shown(), "0");
    // The 14th card doesn't fit into a hand of 13 and must change neither the hand nor the count.
    for (int i = 0; i < 14; ++i) At(2).Hand().add_card({}, true, 13);
    EXPECT_EQ(At(2).Hand().lHand.size(), 13u);
    EXPECT_EQ(shown(), "13");
    for (int i = 0; i < 4; ++i) At(2).Hand().get_card({}, true);
    EXPECT_EQ(shown(), "9");
    At(2).clear();
    EXPECT_EQ(shown(), "0");
}

TEST_F(ZivizedSeats, MoneyEndsOnTheServersAmount) {
    const auto money = [](int seat) { return At(seat).lbMoney->PlainText(); };
    // The label shows a hundredth of the amount: 100'000 reads 1,000G and 12'345'678'900 reads
    // 123,456,789G.
    EXPECT_EQ(money(0), "1,000G");
    At(0).MoneyEff(1'000, 12'345'678'900, 1);
    driver.Run(0.5);
    EXPECT_NE(money(0), "123,456,789G");
    driver.Run(0.6);
    EXPECT_EQ(money(0), "123,456,789G");
    At(0).MoneyEff(1'000, 2'000, 0);
    driver.Frames(2);
    EXPECT_EQ(money(0), "20G");

    zivized::RESULT result;
    result.stRESULTMONEY.nLO = 2'500;
    result.stHAVEMONEY.stHAVEMONEY.nLO = 102'300;  // not 102'500, because another 200 was taken off meanwhile
    At(1).set_Result(result, 1, 0.5f);
    driver.Run(0.9);
    EXPECT_EQ(money(1), "1,000G");
    const auto* outcome = At(1).object->FirstBelow<OutcomePlate>();
    EXPECT_FALSE(outcome->IsShown());
    driver.Run(0.8);
    EXPECT_EQ(money(1), "1,023G");
    // Unlike the label, the plate keeps the amount undivided. The jackpot below is added to it:
    // 2'500 + 1'000 = 3'500.
    EXPECT_EQ(outcome->Amount(), 2'500);
    At(1).AddJackpotResult(1'000, 0.1f);
    driver.Run(0.3);
    EXPECT_EQ(outcome->Amount(), 3'500);

    // Once another player sits down, the previous player's money no longer counts up.
    At(1).MoneyEff(0, 500, 1);
    // The count was heading for 500, which reads 5G. Taking the seat has to stop it, or it would
    // overwrite the new player's 77G.
    At(1).TakeSeat(Chair(1, 7'700));
    driver.Run(1.2);
    EXPECT_EQ(money(1), "77G");
}

TEST_F(ZivizedSeats, AnEmoticonRunsItsPhasesAndUnknownOnesShowNothing) {
    auto* face = Part<Sprite>(0, "sprEmoticon");
    At(0).EmoticonOn(3);
    // This is false while an emoticon is on show and true once it has ended, so it must stay true
    // for the unknown numbers below.
    EXPECT_FALSE(At(0).emoticonAction);
    driver.Run(1.1);
    EXPECT_EQ(face->SpriteName().substr(0, 11), "EMOTICON_3_");
    EXPECT_EQ(face->Alpha(), 1);
    driver.Run(4.2);  // the emoticon's twelve frames play three times
    EXPECT_LT(face->Alpha(), 1);
    EXPECT_FALSE(At(0).emoticonAction);
    driver.Run(1);
    EXPECT_TRUE(At(0).emoticonAction);
    At(0).EmoticonOn(14);
    EXPECT_FALSE(At(0).emoticonAction);
    driver.Run(1);
    EXPECT_TRUE(At(0).emoticonAction);
    for (const int unknown : {-1, 0, 25, 255}) {
        At(0).EmoticonOn(unknown);
        At(0).EffEmoticonOn(At(1), unknown);
        EXPECT_TRUE(At(0).emoticonAction) << unknown;
    }
    driver.Frames(2);
    EXPECT_FALSE(Part(0, "aniEmoticon")->Active());
    EXPECT_FALSE(At(0).objEffEmoPull[0]);
}

TEST_F(ZivizedSeats, ThrownThingsFlyLandAndFreeTheirSlots) {
    Player_01& from = At(1);
    // The counter is static and would otherwise still hold the buzzes of earlier tests.
    Device::vibrations = 0;
    const auto flying = [&] {
        return std::ranges::count_if(from.objEffEmoPull, [](const auto& slot) { return !!slot; });
    };
    from.EffEmoticonOn(At(0), 10);
    Sprite* look = from.objEffEmoPull[0]->FirstBelow<Sprite>();
    driver.Run(0.5);
    EXPECT_EQ(look->object->LocalPosition(), Vec3(0, -50));
    EXPECT_EQ(look->SpriteName().substr(0, 11), "E_YELLOW_1_");
    driver.Run(1.5);  // the item flies from about 1.5 s to 2.5 s
    EXPECT_EQ(look->SpriteName().substr(0, 14), "E_YELLOW_MOVE_");
    EXPECT_EQ(Device::vibrations, 0);
    driver.Run(0.8);
    EXPECT_EQ(look->SpriteName().substr(0, 11), "E_YELLOW_2_");
    EXPECT_LT((look->object->Position() - At(0).EmoticonPos()).Length(), 1e-5);
    EXPECT_EQ(Device::vibrations, 1);
    for (int i = 0; i < 5; ++i) from.EffEmoticonOn(At(2), 1 + i);
    EXPECT_EQ(flying(), 5);  // the sixth item flies without a slot
    driver.Run(2.5);
    EXPECT_EQ(flying(), 4);
    driver.Run(5);
    EXPECT_EQ(flying(), 0);
    // Seat 3 has thrown nothing, so an equal number of sprites shows that no thrown item stayed
    // behind, not even the one without a slot.
    EXPECT_EQ(from.object->AllBelow<Sprite>().size(), At(3).object->AllBelow<Sprite>().size());
    // The five items that hit seat 2 landed without a buzz; the one counted here hit seat 0, the
    // own seat.
    EXPECT_EQ(Device::vibrations, 1);

    from.EffEmoticonOn(At(0), 13);  // one buzz when it is thrown, one when it lands
    driver.Run(3);
    EXPECT_EQ(Device::vibrations, 3);
}

TEST_F(ZivizedSeats, TheJackpotsMarkFliesToThePlate) {
    Object* plate = Object::Make("plate", World::Find("UI Root"), {100, 200});
    // Each case gives the time to pass in and when the two callbacks are due, in seconds from the
    // start. With the short time both are due together.
    for (const auto& [time, near, there] : {std::tuple(0.5f, 1.4, 1.75), std::tuple(0.1f, 0.1, 0.1)}) {
        std::vector<double> calls;
        const double start = Clock::Now();
        const auto call = [&] { calls.push_back(Clock::Now() - start); };
        At(3).PlayerJackpot(time, plate, call, call);
        driver.Run(2.5);
        ASSERT_EQ(calls.size(), 2u);
        EXPECT_NEAR(calls[0], near, 0.1);
        EXPECT_NEAR(calls[1], there, 0.15);
        EXPECT_FALSE(Part(3, "m_sprPlayerJackpotPad")->Active());
    }
}

TEST_F(ZivizedSeats, OtherPlayersCardsAreGathered) {
    for (const int seat : {0, 1, 2}) At(seat).Hand().add_card({3, seat + 1}, true, 1);
    At(1).PlayerStateSetting(static_cast<int>(US_SIT));
    const auto place = [](int seat) { return At(seat).Hand().lHand[0]->object->LocalPosition(); };
    const Vec3 own = place(0);
    CardPlayer::HideCard(0.2f);
    // Seat 3 gets its card after HideCard() was called, so its hand has to be gathered by a call
    // of its own.
    At(3).Hand().add_card({3, 4}, true, 1);
    At(3).HandCollecting(0.2f);
    driver.Run(0.3);
    EXPECT_EQ(place(0), own);
    // A gathered card ends on the circle around its seat, at the angle given here for that seat.
    for (const auto& [seat, degrees] : {std::pair{1, 360.f}, {2, 270.f}, {3, 0.f}}) {
        const Vec3 end = Card_01::OnCircle(PositionManager_01::Instance->GetPos(seat)->LocalPosition(), degrees);
        EXPECT_NEAR(place(seat).x, end.x, 0.1) << seat;
        EXPECT_NEAR(place(seat).y, end.y, 0.1) << seat;
    }
    // PlayersComeWaitAndLeave expects bPlaying to be false after US_SIT, so it has to be true
    // again once the cards are gathered.
    EXPECT_TRUE(At(1).Hand().bPlaying);
}

TEST_F(ZivizedSeats, ObjectFollowsAnotherForASetTime) {
    Object *go = Object::Make("go", root), *target = Object::Make("target", root);
    At(1).object->Add<RankMark>(Vec2{}, Vec2{})->chaseObjMove(go, target, 0.3f);
    for (const float x : {10.f, 20.f}) {
        target->SetLocalPosition({x, 0});
        driver.Frames(2);
        EXPECT_EQ(go->LocalPosition().x, x);
    }
    // This takes the time past the 0.3 seconds, so the object stays at 20 when its target moves on
    // to 30.
    driver.Run(0.4);
    target->SetLocalPosition({30, 0});
    driver.Frames(2);
    EXPECT_EQ(go->LocalPosition().x, 20);
}

TEST_F(ZivizedSeats, TappingASeatRequestsItsProfile) {
    std::string asked;  // outlives the server that writes it
    Loopback loop;
    loop.server.onPacket = [&](Connection&, int id, ByteBuffer& packet) {
        asked = std::to_string(id) + " " + Parse<S_41_REQ_USERINFO>(packet).szID;
    };
    ASSERT_TRUE(SubGameSocket::Connect("127.0.0.1", loop.server.Port()));
    driver.Tap("UserInfoCall#2");
    EXPECT_TRUE(Happens([&] {
        // The server's callback writes asked, so the test reads it through loop.Do() instead of
        // directly, and asks again until the request has arrived.
        bool came = false;
        loop.Do([&] { came = asked == "410009 player2"; });
        return came;
    }));
    SubGameSocket::End();
    EXPECT_EQ(heard->popups, 1);
}

}  // namespace
