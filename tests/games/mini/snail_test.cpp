/*
 * Drives the snail game from both ends: the tests tap as the player and send messages as the
 * server. Open must come first, because it supplies the round, the balance and the limits of a
 * bet. A bet is normally confirmed by Take, and a test that leaves this out keeps the bet waiting.
 * StartBets and Race move the round on. The lengths passed to Pass matter, since answers, payouts
 * and closing windows are checked both before and after their delay.
 */
#include "core/text/tables/app.h"
#include "engine/base/main_thread.h"
#include "tests/games/mini/mini_stage.h"

namespace {

using enum TAIXIUSTEP;

struct SnailTest : MiniStage {
    void Open(TAIXIUSTEP step = IS_BET) {
        driver.Wait("mainButton#1", 5);
        driver.Tap("mainButton#1");
        EXPECT_EQ(server.Await<S_00_REQ_OPENMINIGAME>().szGAMECODE, "52");
        // The numbers in the tests rest on this message: round 77, a balance of 400,000, and bets
        // from 20,000 to 350,000. Opening again sets the balance back to 400,000.
        Announce(R_00_SR_GAMEINFO{
            "ana", "Ana", static_cast<int>(step), 15, 20, Chips(), {}, 77, kMoney, 20'000, 350'000, 1950, 5});
        Pass(0.3);
    }
    void StartBets(int64_t round) {
        Announce(R_00_SR_BETSTART{round, 20});
        Step("52", IS_BET, 20);
        Pass(0.3);
    }
    static void Race(int64_t round, BetPosition winner, int past = 0) {
        // The stretches take 1.5 + 1.5 + 1 = 4 seconds. All snails get the same plan, so only the
        // winner named in the message decides who arrives first.
        const List<st00_SR_RACE> plan{{0, 0, 1500, 10, 0}, {1, 0, 1500, 10, 1}, {2, 0, 1000, 30, 0}};
        Step("52", IS_BET_END);
        Announce(R_00_SR_RACE_INFO{round, plan, plan, plan, winner, past});
    }
    // Waits for the player's bet, checks its side and confirms exactly the amount that was asked
    // for. The half second afterwards lets the window show the new balance.
    int64_t Take(int side) {
        const auto bet = server.Await<S_00_REQ_SR_BET>().stBET;
        EXPECT_EQ(bet.nBETPOS, side);
        Announce(R_00_SR_BET{"52", "ana", "Ana", {0, side, "Ana", "12:00", bet.stBETMONEY}});
        Pass(0.5);
        return bet.stBETMONEY;
    }
};

TEST_F(SnailTest, OneBetOnEachColourWithinTheLimits) {
    Open();
    driver.Tap("OnRed");
    Pass(0.6);
    driver.Tap("Chip");
    driver.Tap("OnBet");  // below the smallest bet
    // This chip alone is worth 1,000,000, so the stake is cut to the largest bet, 350,000.
    driver.Tap("Chip#2");
    Pass(0.5);
    driver.Expect("NowBet_Label", "3,500G");
    driver.Tap("OnBet");
    EXPECT_EQ(Take(3), 350'000);
    EXPECT_EQ(Money(), "500G");
    driver.Expect("HaveMoneyLabel#1", "500G");
    EXPECT_FALSE(driver.CanTap("OnRed"));
    driver.Tap("OnYellow");
    Pass(0.6);
    driver.Tap("Chip#2");
    Pass(0.5);
    // Now the balance is the tighter limit: 400,000 - 350,000 leaves 50,000, or 500G.
    driver.Expect("NowBet_Label", "500G");
    driver.Tap("OnBet");
    EXPECT_EQ(Take(5), 50'000);
}

// The tiles below the window open a game's lobby, so a late tap must not reach them.
TEST_F(SnailTest, ALateTapReachesNothingBelowTheWindow) {
    Open();
    // Both positions are read while the window is open, so that the same points can be probed
    // after it has closed.
    const Vec2 pad = snails->object->Find("pad")->Position();
    const Vec2 cross = Find<Button>("CloseWindow", snails)->object->Position();
    // True if a tap at this place would get past the window, with neither a part of a mini game
    // nor the lateTap object in its way.
    const auto below = [](Vec2 place) {
        const auto* reached = Collider::Topmost(place);
        return !reached || (!reached->object->Above<MiniWindow>() && reached->object->name != "lateTap");
    };
    EXPECT_TRUE(below(pad));  // nothing is chosen, so the bet pad is hidden
    driver.Tap("OnRed");
    Pass(0.6);
    driver.Tap("Chip#1");
    driver.Tap("OnBet");
    Pass(1);
    EXPECT_FALSE(below(pad));
    Pass(4);
    EXPECT_TRUE(below(pad));
    driver.Tap("CloseWindow");
    // The places stay covered right after the tap on the cross, and become free only once the
    // window has had time to close.
    for (const Vec2 place : {pad, cross}) EXPECT_FALSE(below(place));
    Pass(0.6);
    for (const Vec2 place : {pad, cross}) EXPECT_TRUE(below(place));
}

TEST_F(SnailTest, LargeBetNeedsConfirmation) {
    Open();
    // Raises the balance and the largest bet so that the chip of 1,000,000 is not cut. The list of
    // chips is empty here, yet the chips from Open stay in use.
    Announce(R_00_SR_GAMEINFO{"ana", "Ana", 3, 15, 20, {}, {}, 77, 9'000'000, 20'000, 5'000'000, 1950, 5});
    driver.Tap("OnRed");
    Pass(0.6);
    driver.Tap("Chip#2");
    driver.Tap("OnBet");
    Pass(0.2);
    // While the question is open, the buttons behind it must not change the bet or close the
    // window.
    for (const char* button : {"Chip", "OnBet", "OnBlue", "OnBack", "CloseWindow"}) EXPECT_FALSE(driver.CanTap(button));
    driver.Tap("OnCancle");
    // Cancelling keeps the colour and the stake, so the bet can be sent again without choosing a
    // chip.
    driver.Tap("OnBet");
    Pass(0.2);
    driver.Tap("OnOK");
    EXPECT_EQ(Take(3), 1'000'000);
}

TEST_F(SnailTest, MutingTheRaceDoesNotMuteTheNextScreen) {
    Open();
    driver.Tap("MuteBtnClick");
    EXPECT_EQ(Button::soundVolume, 0);
    World::Load("Main");
    driver.Frames(3);
    // The volume is static and outlives the scene, so it has to be restored when the muted window
    // goes away.
    EXPECT_EQ(Button::soundVolume, 1);
}

TEST_F(SnailTest, ABetWithoutAnAnswerIsGivenBack) {
    Open();
    driver.Tap("OnRed");
    Pass(0.6);
    driver.Tap("Chip#2");
    driver.Tap("OnBet");
    Pass(2.5);
    // After 2.5 seconds the bet still waits and blocks its colour; after 3.5 seconds it has been
    // given up.
    EXPECT_FALSE(driver.CanTap("OnRed"));
    Pass(1);
    driver.Tap("OnRed");
    Pass(0.6);
    driver.Tap("Chip#2");
    Pass(0.5);
    // If the lost bet still counted, only 50,000 would be left and this would read 500G.
    driver.Expect("NowBet_Label", "3,500G");
}

// Both games bet from one balance.
TEST_F(SnailTest, ABetThatCannotBePaidAnyMoreIsExplained) {
    Open();
    driver.Tap("OnRed");
    Pass(0.6);
    driver.Tap("Chip#2");
    // The dice take 300,000 after the stake of 350,000 was chosen here, which leaves 100,000. The
    // stake has to be checked again when the bet is sent.
    Announce(R_00_DS_BET{"Ana", {0, 1, "Ana", "12:00", 300'000, 0}});
    driver.Tap("OnBet");
    driver.Frames(1);
    EXPECT_TRUE(PANEL_ScrollMessage::g_Instance->IsSameMessage(TextOf(LTEXTUIIDX::MINIGAME_OVER_GOLD)));
}

TEST_F(SnailTest, EachBetWaitsForItsOwnAnswer) {
    const auto bet = [this](const char* color) {
        driver.Tap(color);
        Pass(0.6);
        driver.Tap("Chip#1");
        driver.Tap("OnBet");
    };
    Open();
    bet("OnRed");
    Pass(0.5);
    Step("52", IS_CLEAR);
    StartBets(78);
    bet("OnRed");
    Pass(1.8);  // the time for an answer to the first bet is over
    // The first bet is now about 3.2 seconds old and the second only 1.8, so the timer of the
    // first must not release the second.
    EXPECT_FALSE(driver.CanTap("OnRed"));
    driver.Tap("OnBlue");
    Pass(1.5);
    EXPECT_TRUE(driver.CanTap("OnRed"));
}

TEST_F(SnailTest, TenRacesEndAsTheServerSays) {
    Open();
    int64_t money = kMoney;
    for (int64_t round = 78; round < 88; ++round) {
        const int64_t told = round % 2 ? round : 0;  // the server may leave out the round's number
        StartBets(told);
        // In even rounds the message says 0, and the client has to count on from the round before.
        driver.Expect("GameNumber#1", "#" + std::to_string(round));
        driver.Tap("OnRed");
        Pass(0.6);
        // Three chips of 10,000 add up to 30,000; a single one would be below the smallest bet.
        for (int i = 0; i < 3; ++i) driver.Tap("Chip");
        driver.Tap("OnBet");
        EXPECT_EQ(Take(3), 30'000);
        // Red is 3, blue 4 and yellow 5. Round 78 gives 3 + 0, so red wins it, and blue and yellow
        // follow in rounds 79 and 80.
        const auto winner = static_cast<BetPosition>(3 + round % 3);
        Race(told, winner);
        const bool won = winner == BetPosition::RED;
        const int64_t before = money - 30'000;
        money += won ? 28'500 : -30'000;
        // The result comes too early, and waits for the last snail.
        Announce(R_00_SR_RESULT_MONEY{"", "Ana", won ? 1 : 2, "12:00", won ? 28'500 : 30'000, money});
        // The race takes 4 seconds, so after 3 the balance may show the stake taken off but not
        // yet the outcome.
        Pass(3);
        EXPECT_EQ(Money(), cGlobalFunctions::GetSeptString(before / 100) + "G");
        Pass(6);
        EXPECT_EQ(Money(), cGlobalFunctions::GetSeptString(money / 100) + "G");
        EXPECT_EQ(snails->object->FirstBelow<ResultStrip>()->Results().back().winner, winner);
        Step("52", IS_CLEAR);
        Pass(0.5);
    }
    const auto* history = snails->object->FirstBelow<HistoryPanel>();
    EXPECT_EQ(history->ResultHistorys().size(), 10u);
    std::string shares;  // percentages of the races that red, yellow and blue have won
    for (const Label* label : history->object->AllBelow<Label>())
        if (label->Text().ends_with('%')) shares += label->Text();
    // Red wins rounds 78, 81, 84 and 87, which is 4 of 10; the other two win 3 each.
    EXPECT_EQ(shares, "40%30%30%");
}

TEST_F(SnailTest, ARaceJoinedInTheMiddleEndsLikeTheOthers) {
    Open(IS_SNAIL_RESULT);
    Race(77, BetPosition::BLUE, 1);  // the race is shown from 3 seconds on, and the winner takes 4
    Pass(0.5);
    EXPECT_TRUE(snails->object->FirstBelow<ResultStrip>()->Results().empty());
    const auto* crawling = snails->object->FirstBelow<RaceTrack>()->object->Get<AudioSource>();
    EXPECT_TRUE(crawling->IsPlaying());
    // From 3.5 seconds this leads to 5, past the arrival of the last snail, so the crawling sound
    // must have ended.
    Pass(1.5);
    EXPECT_FALSE(crawling->IsPlaying());
    EXPECT_EQ(snails->object->FirstBelow<ResultStrip>()->Results().back().winner, BetPosition::BLUE);
    // So much of this race is over that its result has to appear within two frames, without any
    // crawling.
    Race(78, BetPosition::RED, 5000);
    driver.Frames(2);
    EXPECT_EQ(snails->object->FirstBelow<ResultStrip>()->Results().back().winner, BetPosition::RED);
}

TEST_F(SnailTest, SlowPhoneShowsTheWholeRaceWithItsSounds) {
    // Stands in for the receiver of the track's sounds and counts the hits.
    struct Ears : Component {
        void Hear(const char* clip) { hits += std::string_view(clip) == "SnailHit"; }
        int hits = 0;
    };
    Open();
    auto* track = snails->object->FirstBelow<RaceTrack>();
    auto* ears = Object::Make("ears")->Add<Ears>();
    track->onSound = {ears, &Ears::Hear};
    MainThread::Post([] { Race(77, BetPosition::BLUE); });  // the winner takes 4 seconds, the others a little more
    // With frames of a whole second, a snail can pass from one stretch to the next between two
    // frames. The sounds that belong there must still be played.
    for (int i = 0; i < 5; ++i) World::Frame(1), World::EndFrame();
    EXPECT_TRUE(track->IsRace());
    EXPECT_FALSE(track->AllFinished());
    // One hit for each of the three snails.
    EXPECT_EQ(ears->hits, 3);
    Pass(1);
    EXPECT_TRUE(track->AllFinished());
}

TEST_F(SnailTest, APayoutWithoutARaceIsInTheBalanceByTheNextRound) {
    Open();
    Announce(R_00_SR_RESULT_MONEY{"", "Ana", 1, "12:00", 10'000, kMoney + 10'000});
    Pass(5);
    // The payout is held back for a race that never comes.
    EXPECT_EQ(Money(), "4,000G");
    // Clearing the round releases it: 400,000 + 10,000 is 4,100G.
    Step("52", IS_CLEAR);
    Pass(0.5);
    EXPECT_EQ(Money(), "4,100G");
    Announce(R_00_MINI_BET_RESULT_HIS{"52", {{77, "12:00", 3, 10'000}}});
    EXPECT_EQ(snails->object->FirstBelow<HistoryPanel>()->ResultHistorys().size(), 1u);
    StartBets(78);
    Race(78, BetPosition::BLUE);
    Pass(8);
    // The later race must not pay it a second time, which would show 4,200G.
    EXPECT_EQ(Money(), "4,100G");
}

TEST_F(SnailTest, BetsOfAnEarlierRoundDoNotCount) {
    Open();
    // The last bet is on side 9, which is no snail and must not disturb the others.
    Announce(R_00_SR_OTHERBET{{{0, 3, "Bo", "", 50'000}, {0, 4, "Cy", "", 50'000}, {0, 9, "Cy", "", 50'000}}});
    Pass(0.7);
    StartBets(78);
    Step("52", IS_CLEAR);
    Pass(3);
    driver.Expect("Total#2", "0");
    driver.Expect("Share", "0.00%");
    Announce(R_00_SR_OTHERBET{{{0, 3, "Bo", "", 50'000}}});
    Pass(0.9);  // the bet counts as soon as it starts to fly
    driver.Expect("Total#2", "500G");
    // Had the 50,000 on blue from the earlier round been kept, red would have only 50.00%.
    driver.Expect("Share", "100.00%");
    // This message opens the window, with the shares as the server has counted them.
    Announce(R_00_SR_GAMEINFO{.szNICK = "Ana", .nSTEP = 3, .lBETINFO = {{3, 50'000, 0, 333}, {2, 50'000, 0, 500}}});
    driver.Frames(1);
    // The server's 333 means 33.30%. A share worked out from the amounts would differ, and the
    // entry for side 2 belongs to no snail.
    driver.Expect("Share", "33.30%");
}

TEST_F(SnailTest, ReopenedWindowRemembersEarlierBets) {
    Open();
    driver.Tap("OnRed");
    Pass(0.6);
    driver.Tap("Chip#2");
    driver.Tap("OnBet");  // the answer never comes
    Open();
    Announce(R_00_SR_BETLIST{"ana", "Ana", 1, 1, {{0, 4, "Ana", "12:00", 50'000}, {1, 5, "Bo", "12:00", 50'000}}});
    driver.Frames(1);
    // Of the two listed bets only the one on blue is Ana's, so it blocks that colour for her.
    EXPECT_FALSE(driver.CanTap("OnBlue"));
    driver.Tap("OnRed");
    Pass(0.6);
    driver.Tap("Chip#2");
    Pass(0.5);
    driver.Expect("NowBet_Label", "3,500G");
    driver.Tap("OnBet");
    EXPECT_EQ(Take(3), 350'000);
    Open();  // the server leaves out the player's bet
    // Unlike the unanswered bet before, a confirmed one is remembered when the window opens again
    // in the same round.
    EXPECT_FALSE(driver.CanTap("OnRed"));
    driver.Expect("MyBet", "3,500G");
}

TEST_F(SnailTest, ExtremeAmountsDoNoHarm) {
    constexpr int64_t kMost = std::numeric_limits<int32_t>::max() * st00_INT64::kUnit;
    Open();
    R_00_SR_OTHERBET others;
    // Sixty of these add up to far more units than 32 bits can hold, so the totals need a wider
    // type.
    for (int i = 0; i < 60; ++i) others.lBET.push_back({0, 3, "Bo", "", kMost});
    others.lBET.push_back({0, 4, "Cy", "", -kMost});
    Announce(others);
    Announce(R_00_SR_BET{"52", "ana", "Ana", {0, 5, "Ana", "12:00", -kMost}});
    Pass(1);
    // The negative bet on blue must not count; with it, red would have 60 / 59, or more than 100%.
    driver.Expect("Share", "100.00%");
    // A negative bet of the player's own must not add to the balance either.
    EXPECT_EQ(Money(), "4,000G");
}

TEST_F(SnailTest, AClosedWindowTakesNoTapsInAnyStep) {
    for (int step = 0; step <= 17; ++step) {
        Open(static_cast<TAIXIUSTEP>(step));
        // Where betting is possible, a colour is chosen first, so that the window also closes with
        // its bet pad open.
        if (driver.CanTap("OnRed")) driver.Tap("OnRed");
        if (step == 8) Race(77, BetPosition::RED);
        Pass(0.3);
        Announce(R_00_MINI_CLOSEGAME{"52"});
        // One frame is too short for the window to disappear, so its buttons must be dead from the
        // moment it starts to close.
        driver.Frames(1);
        for (const char* button : {"OnRed", "OnBet", "Chip", "CloseWindow"})
            EXPECT_FALSE(driver.CanTap(button)) << step << button;
    }
}

TEST_F(SnailTest, OnlyTheFrontWindowPlaysSoundAndTakesTheBackKey) {
    Device::platform = PlatformKind::kAndroid;
    Open();
    // The dice open last and therefore lie in front of the snails.
    Announce(R_00_DS_GAMEINFO{.szNICK = "Ana"});
    Pass(0.3);
    const auto plays = [](MiniWindow* game) { return game->object->Get<AudioSource>()->IsPlaying(); };
    EXPECT_TRUE(plays(dice));
    EXPECT_FALSE(plays(snails));
    driver.Key("back");
    EXPECT_FALSE(dice->bOpen);
    EXPECT_TRUE(snails->bOpen);
    // Closing the front window hands the sound and the next back key to the one behind it.
    EXPECT_TRUE(plays(snails));
    driver.Key("back");
    EXPECT_FALSE(snails->bOpen);
}

TEST_F(SnailTest, SendButtonOpensTheKeyboardIfNothingIsWritten) {
    Device::platform = PlatformKind::kAndroid;
    Open();
    driver.Tap("OnChat");
    // The message is still empty, so this tap moves the focus to the input field; with text in it,
    // the same button sends.
    driver.Tap("SendMsg");
    EXPECT_TRUE(snails->object->FirstBelow<MiniChat>()->m_inputMessage->HasFocus());
    driver.Type("Hello");
    driver.Tap("SendMsg");
    EXPECT_EQ(server.Await<S_00_REQ_MINI_CHAT>().szMESSAGE, "Hello");
}

TEST_F(SnailTest, EachSnailHasItsVoice) {
    Open();
    for (const auto& [color, clip] : {std::pair{BetPosition::RED, "SnailMove"}, {BetPosition::YELLOW, "SnailWin"}})
        EXPECT_EQ(snails->PlayVoice(4, color), AudioClip::Find(clip)->seconds);
    // The result is the length of the clip in seconds, or -1 for a side that is no snail.
    EXPECT_EQ(snails->PlayVoice(4, BetPosition::TAI), -1);
}

}  // namespace
