/*
 * Drives the dice window as a player would and plays the server's part by announcing its messages.
 * A typical test opens the window, taps chips and a side, waits for the bet request, answers it
 * with Take and moves the round on with Step and Throw. The results are then read from labels,
 * buttons and history lists. Amounts in messages are a hundred times the gold shown, so 400,000
 * appears as 4,000G. Side 1 is OnTai and side 2 is OnXiu. Time moves only as far as a test lets
 * it, so checks on animations depend on the seconds passed before them.
 */
#include "core/text/tables/app.h"
#include "games/mini/dice/betting_view.h"
#include "games/mini/dice/open_btn.h"
#include "games/mini/dice/tester.h"
#include "games/mini/sides/last_results.h"
#include "net/session/session_events.h"
#include "tests/games/mini/mini_stage.h"

namespace {

using enum TAIXIUSTEP;

struct DiceTest : MiniStage {
    // Taps the game's button, makes sure that the server is asked for game 51 and then gives the
    // server's answer. The answer sets the running round to 101 and the balance to kMoney, on
    // which later round numbers and sums are based.
    void Open(TAIXIUSTEP step = IS_BET, int seconds = 15, List<st00_BUTTONSET> chips = Chips()) {
        driver.Wait("mainButton", 5);
        driver.Tap("mainButton");
        EXPECT_EQ(server.Await<S_00_REQ_OPENMINIGAME>().szGAMECODE, "51");
        Announce(R_00_DS_GAMEINFO{"Ana", static_cast<int>(step), seconds, std::move(chips), {}, {}, 101, kMoney});
        Pass(0.6);
    }
    // Plays the server's acceptance of a bet. The booked part is contained in money: 300,000 with
    // 100,000 booked leaves 200,000 in play.
    void Take(int side, int64_t money, int64_t booked = 0) {
        Announce(R_00_DS_BET{"Ana", {0, side, "Ana", "12:00", money, booked}});
        Pass(0.6);
    }
    // Derives the winning side from the sum: up to 10 it is side 1, above that side 2, so 6, 6, 6
    // gives 18 and side 2. The 4.5 seconds let the dice come to rest.
    void Throw(int64_t round, std::array<int, 3> numbers) {
        const int score = numbers[0] + numbers[1] + numbers[2];
        Announce(R_00_DS_RESULT_DICE{round, numbers[0], numbers[1], numbers[2], score, score > 10 ? 2 : 1, 1});
        Pass(4.5);
    }
};

TEST_F(DiceTest, BetIsLimitedToTheBalanceAndCountsOnceAccepted) {
    Open();
    driver.Tap("Chip#2");  // a chip of 10,000 gold
    Pass(0.5);
    // The chip is worth more than the balance, so the bet is cut down to the 4,000G the player
    // has.
    driver.Expect("NowBet_Label", "4,000G");
    driver.Tap("OnTai");
    const auto bet = server.Await<S_00_REQ_DS_BET>().stBET;
    EXPECT_EQ(bet.nBETPOS, 1);
    EXPECT_EQ(int64_t{bet.stBETMONEY}, kMoney);
    Pass(0.5);
    driver.Expect("MyBet", "Waiting");
    driver.Expect("Schedule", "4,000G");
    // An unanswered bet doesn't lower the balance on display yet. That happens when the server
    // accepts it.
    driver.Expect("HaveMoneyLabel", "4,000G");

    // The whole balance is in the bet that waits for its answer.
    driver.Tap("Chip");
    Pass(0.3);
    driver.Expect("NowBet_Label", "0");
    EXPECT_TRUE(PANEL_ScrollMessage::g_Instance->IsSameMessage(TextOf(LTEXTUIIDX::MINIGAME_OVER_GOLD)));
    EXPECT_FALSE(driver.CanTap("OnXiu"));

    // Of the 400,000 bet, 300,000 is accepted, and 100,000 of that is only booked. So 2,000G is in
    // play, 1,000G booked plus 1,000G unanswered is scheduled, and 1,000G remains as the balance.
    Take(1, 300'000, 100'000);
    driver.Expect("MyBet", "2,000G");
    driver.Expect("Schedule", "2,000G");  // the part that is only booked, and the part without an answer
    driver.Expect("HaveMoneyLabel", "1,000G");
    EXPECT_EQ(Money(), "1,000G");
    // With nothing booked any more, all 300,000 counts as in play. The change for Bo that follows
    // must not touch Ana's figures.
    Announce(R_00_DS_BETCHANGE{"Ana", {0, 1, "Ana", "", 300'000, 0}});
    Announce(R_00_DS_BETCHANGE{"Bo", {0, 1, "Bo", "", 1, 0}});
    Pass(0.5);
    driver.Expect("MyBet", "3,000G");
}

TEST_F(DiceTest, ReopenedWindowAllowsBetsOnTheEarlierSideOnly) {
    Open();
    for (const bool low : {true, false}) {
        const st00_DS_TOTALBETINFO own{.stUSERBET = {.stTOTAL = 10'000}}, none;
        // The first of the two totals belongs to OnXiu and the second to OnTai, the reverse of the
        // side numbers. Swapping them would reopen the wrong side.
        Announce(R_00_DS_GAMEINFO{"Ana", 3, 15, Chips(), low ? none : own, low ? own : none, 101, kMoney});
        driver.Frames(1);
        EXPECT_EQ(driver.CanTap("OnTai"), low);
        EXPECT_EQ(driver.CanTap("OnXiu"), !low);
    }
}

TEST_F(DiceTest, UnknownStepLeavesBettingOpen) {
    Open();
    Announce(R_00_MINI_STEP{"51", 16, 0});
    driver.Frames(1);
    EXPECT_TRUE(driver.CanTap("OnTai"));
}

TEST_F(DiceTest, UnansweredBetIsDroppedWhenTheRoundCloses) {
    Open();
    driver.Tap("Chip");
    driver.Tap("OnTai");
    Step("51", IS_BET_END);
    Pass(0.5);
    // The end of betting alone doesn't drop the bet, because its answer may still be on the way.
    // The next step, IS_DISPLAY_END, does, and the player gets a message about it.
    driver.Expect("MyBet", "Waiting");
    Step("51", IS_DISPLAY_END);
    Pass(0.5);
    driver.Expect("MyBet", "0");
    EXPECT_FALSE(PANEL_ScrollMessage::g_Instance->IsEmpty());
}

TEST_F(DiceTest, OtherPlayersBetsFlyOneAtATimePerSide) {
    Open();
    Announce(R_00_DS_OTHERBET{
        {{0, 1, "Bo", "12:00", 50'000}, {0, 1, "Cy", "12:00", 50'000}, {0, 2, "Di", "12:00", 70'000}}});
    Pass(0.6);
    // Three bets arrive together, but just one per side is in the air: Bo's and Di's. Cy's waits
    // for Bo's to land.
    EXPECT_EQ(dice->object->FirstBelow<FlyingBets>()->object->Children().size(), 2u);
    driver.Expect("Total", "0");
    Pass(1.2);
    // Bo's 50,000 has landed and Cy's hasn't been added yet, so the total is 500G and not 1,000G.
    driver.Expect("Total", "500G");
    driver.Expect("Total#1", "700G");
}

TEST_F(DiceTest, ExtremeAmountsDoNoHarm) {
    constexpr int64_t kMost = std::numeric_limits<int32_t>::max() * st00_INT64::kUnit;
    Open();
    R_00_DS_OTHERBET others;
    for (int i = 0; i < 60; ++i) others.lBET.push_back({0, 2, "Bo", "", kMost});
    Announce(others);
    // A negative amount must not add to the balance, and the huge bets below must stop it at 0
    // instead of making it negative.
    Take(1, -kMost);
    EXPECT_EQ(Money(), "4,000G");
    for (int i = 0; i < 60; ++i) Take(1, kMost);
    driver.Expect("HaveMoneyLabel", "0");
}

TEST_F(DiceTest, BetPadKeepsItsFirstEightChips) {
    Open(IS_BET, 15, Chips({3, 7, 8, 9, 10, 11, 12, 13, 14, 14, 15}));
    EXPECT_EQ(Shown("Chip"), 8u);
    // A later game info with a single chip doesn't rebuild the pad, so the eight chips stay.
    Announce(R_00_DS_GAMEINFO{"Ana", 3, 15, Chips({7}), {}, {}, 101, kMoney});
    Pass(0.6);
    EXPECT_EQ(Shown("Chip"), 8u);
}

TEST_F(DiceTest, BetPadOpensByItselfUntilThePlayerClosesIt) {
    Open();
    driver.Tap("OnCloseBtn");
    Pass(0.6);
    EXPECT_EQ(Shown("Chip"), 0u);
    Step("51", IS_BET_END);
    EXPECT_FALSE(driver.CanTap("OnOpenBtn"));
    // The player closed the pad by hand, so a new betting step must not open it again.
    Step("51", IS_BET);
    Pass(0.6);
    EXPECT_EQ(Shown("Chip"), 0u);
    driver.Tap("OnTai");  // the first tap only opens the bet pad
    Pass(0.6);
    EXPECT_EQ(Shown("Chip"), 3u);
}

TEST_F(DiceTest, TenRoundsEndAsTheServerSays) {
    Open();
    int64_t money = kMoney;
    for (int64_t round = 101; round <= 110; ++round) {
        Announce(R_00_DS_GAMESTART{round, 20});
        Step("51", IS_BET);
        Pass(0.6);
        driver.Tap("Chip");
        driver.Tap("Chip");
        driver.Tap(round % 2 ? "OnTai" : "OnXiu");
        EXPECT_EQ(int64_t{server.Await<S_00_REQ_DS_BET>().stBET.stBETMONEY}, 20'000);
        const int side = round % 2 ? 1 : 2;
        Take(side, 20'000);
        Step("51", IS_BET_END);
        Step("51", IS_DISPLAY_END);
        // The dice add up to 7, 9 or 11, depending on the round number. Round 101 gives 3 + 4 + 4
        // = 11, so side 2 wins and the bet on side 1 is lost. Round 103 gives 2 + 3 + 4 = 9, and
        // side 1 wins.
        const int low = static_cast<int>(round % 3);
        Throw(round, {1 + low, 2 + low, 4});
        const bool won = (7 + 2 * low > 10 ? 2 : 1) == side;
        money += won ? 20'000 : -20'000;
        Step("51", IS_PERSONAL_RESULT);
        // On a win the server pays 40,000, which is the stake of 20,000 and as much again. The
        // balance therefore grows by just 20,000.
        Announce(R_00_DS_RESULT_MONEY{"Ana", won ? 1 : 2, "12:00", won ? 40'000 : 20'000, money});
        Pass(4);
        driver.Expect("HaveMoneyLabel", cGlobalFunctions::GetSeptString(money / 100) + "G");
        EXPECT_EQ(Money(), cGlobalFunctions::GetSeptString(money / 100) + "G");
        Step("51", IS_CLEAR);
    }
    const auto* history = dice->object->FirstBelow<HistoryPanel>();
    EXPECT_EQ(history->Historys().size(), 10u);
    ASSERT_EQ(history->ResultHistorys().size(), 10u);
    // The history keeps the net result: 40,000 paid less the 20,000 staked, or a loss of 20,000.
    // Both have the same size.
    for (const auto& own : history->ResultHistorys()) EXPECT_EQ(std::abs(int64_t{own.stRESULT_MONEY}), 20'000);
    EXPECT_EQ(dice->object->FirstBelow<ResultStrip>()->Results().size(), 10u);
}

TEST_F(DiceTest, WindowClosesInEveryStepAndResultsKeepArriving) {
    // The list goes beyond the known steps on purpose, with 77 and -1, because the step arrives as
    // a plain number and the player must be able to close the window whatever it is.
    for (const int step : {0, 1, 2, 3, 4, 5, 6, 7, 8, 9, 10, 11, 12, 13, 14, 15, 16, 77, -1}) {
        Announce(R_00_DS_GAMEINFO{"Ana", step, 5, Chips(), {}, {}, 101, kMoney});
        Pass(0.2);
        Announce(R_00_DS_OTHERBET{{{0, 1, "Bo", "", 50'000, 0}}});
        EXPECT_TRUE(driver.CanTap("CloseWindow")) << step;
        driver.Tap("CloseWindow");
        EXPECT_EQ(server.Await<S_00_REQ_CLOSEMINIGAME>().szGAMECODE, "51");
        for (const char* button : {"OnTai", "OnXiu", "Chip", "OnBetList", "OnChat"})
            EXPECT_FALSE(driver.CanTap(button)) << step << button;
        Step("51", IS_DISPLAY_END);
    }
    Step("51", IS_BET);
    EXPECT_FALSE(dice->object->FirstBelow<BetPad>()->IsOpen());  // the bet pad stays shut while the window is closed
    Throw(102, {6, 6, 6});
    EXPECT_EQ(dice->object->FirstBelow<ResultStrip>()->Results().back().total, 18);
}

TEST_F(DiceTest, MissedResultsAreRequestedFromTheServer) {
    Open();
    // Opening the window already requests the history once. That request is taken off here, so
    // that the next Await can only be met by a new one.
    server.Await<S_00_REQ_DS_HISTORY>();
    Announce(R_00_DS_RESULT_DICE{101, 6, 6, 6, 18, 2, 1});
    Announce(R_00_DS_GAMESTART{102, 20});  // the dice are still rolling
    server.Await<S_00_REQ_DS_HISTORY>();
    Announce(R_00_DS_HISTORY{"Ana", 0, 1, {{101, 6, 6, 6, 18, 2}}});
    // The history contains the same round 101 that was still rolling. It must show up once, not
    // twice.
    EXPECT_EQ(dice->object->FirstBelow<ResultStrip>()->Results().size(), 1u);
    // A lost connection closes the window. Opening it again requests the missed results.
    Announce(ConnectionLost{});
    EXPECT_FALSE(dice->bOpen);
}

TEST_F(DiceTest, ACorrectionBelongsToTheLastWin) {
    Open();
    const auto& own = dice->object->FirstBelow<HistoryPanel>()->ResultHistorys();
    Announce(R_00_DS_RESULT_MONEY{"Ana", 1, "12:01", 40'000, kMoney});
    Announce(R_00_DS_GAMESTART{102, 20});
    const R_00_DS_RESULT_MONEY correction{"Ana", 4, "12:02", 5'000, kMoney};
    // Round 102 has begun, but the 5,000 is added to the win of round 101, making 45,000 without a
    // new entry.
    Announce(correction);
    ASSERT_EQ(own.size(), 1u);
    EXPECT_EQ(int64_t{own[0].stGAME_IDX}, 101);
    EXPECT_EQ(int64_t{own[0].stRESULT_MONEY}, 45'000);
    Announce(R_00_DS_RESULT_MONEY{"Ana", 2, "12:02", 10'000, kMoney});
    // The latest result is now a loss, so the same correction changes neither its amount nor the
    // number of entries.
    Announce(correction);
    ASSERT_EQ(own.size(), 2u);
    EXPECT_EQ(int64_t{own[1].stRESULT_MONEY}, -10'000);
    Announce(R_00_DS_GAMESTART{103, 20});
    Take(1, 30'000, 10'000);  // money that was only booked comes back, and is no win
    Announce(R_00_DS_RESULT_MONEY{"Ana", 1, "12:03", 50'000, kMoney});
    // Of the 50,000 paid, 30,000 is the player's own money: 10,000 booked and 20,000 in play. That
    // leaves a win of 20,000.
    EXPECT_EQ(int64_t{own.back().stRESULT_MONEY}, 20'000);
}

// Nothing in the dice game opens this question today.
TEST_F(DiceTest, BetQuestionSendsOrClearsTheChosenChips) {
    Open();
    driver.Tap("Chip");
    driver.Tap("OnXiu");
    server.Await<S_00_REQ_DS_BET>();
    auto* question = dice->object->FirstBelow<CheckPopup>();
    for (const char* answer : {"CheckGoldOK", "CheckGoldCancel"}) {
        driver.Tap("Chip#1");
        question->SetLabel(100'000);
        question->EnablePopup(true);
        driver.Frames(1);
        EXPECT_FALSE(driver.CanTap("Chip"));
        driver.Tap(answer);
        Pass(0.3);
        driver.Expect("NowBet_Label", "0");
    }
    const auto bet = server.Await<S_00_REQ_DS_BET>().stBET;
    // The question doesn't name a side. The bet goes to side 2 because the earlier tap on OnXiu
    // chose it, and for the same reason OnTai is blocked below.
    EXPECT_EQ(bet.nBETPOS, 2);
    EXPECT_EQ(int64_t{bet.stBETMONEY}, 100'000);
    EXPECT_FALSE(driver.CanTap("OnTai"));
}

TEST_F(DiceTest, TheCountdownRunsOnWhileTheAppIsAway) {
    const auto digits = [this] { return dice->button->object->FirstBelow<MainCount>()->object->AllBelow<Sprite>(); };
    Announce(R_00_DS_SEC{19});
    World::Pause(true);
    World::Pause(false);
    World::Frame(5.5);
    World::EndFrame();
    // Index 1 is the second digit. After 5.5 of 19 seconds, 13.5 are left, which is rounded up to
    // 14 and so shows a 4.
    EXPECT_EQ(digits()[1]->SpriteName(), "main_num_4");
    for (int i = 0; i < 100; ++i) World::Frame(0.09), World::EndFrame();  // as on a slow phone
    // The 100 short frames add 9 seconds, so 4.5 are left and the digit is 5.
    EXPECT_EQ(digits()[1]->SpriteName(), "main_num_5_r");
}

TEST_F(DiceTest, ButtonShowsNoResultAfterALostConnection) {
    Open();
    Announce(R_00_DS_RESULT_DICE{101, 6, 6, 6, 18, 2, 1});
    Pass(1);
    Announce(ConnectionLost{});
    // The wait outlasts the roll of the dice, so a result that was still to come would have shown
    // up by now.
    Pass(5);
    EXPECT_EQ(dice->button->object->FirstBelow<DiceResult>()->object->Find("layer")->Get<Panel>()->Alpha(), 0);
}

TEST_F(DiceTest, CountdownIsHiddenDuringMaintenanceOrWhenNotOffered) {
    const auto digits = [this] { return dice->button->object->FirstBelow<MainCount>()->object->FirstBelow<Sprite>(); };
    Announce(R_00_DS_SEC{12});
    EXPECT_EQ(digits()->SpriteName(), "main_num_1");
    Offer(true);
    Announce(R_00_DS_SEC{13});
    EXPECT_EQ(digits()->SpriteName(), "");
    Offer();
    Announce(R_00_DS_SEC{13});
    EXPECT_EQ(digits()->SpriteName(), "main_num_1");
    Announce(R_00_MINIGAMELIST{});
    Pass(1.2);
    EXPECT_EQ(digits()->SpriteName(), "");
    // Once the game is off the list, a new countdown message must not bring the digits back.
    Announce(R_00_DS_SEC{13});
    EXPECT_EQ(digits()->SpriteName(), "");
}

TEST_F(DiceTest, ButtonsAreMarkedWhileTheirGameCannotBePlayed) {
    const auto marked = [](const MiniWindow* game, const char* name) {
        return std::ranges::any_of(game->button->object->AllBelow<Sprite>(), [=](const Sprite* mark) {
            return mark->SpriteName().starts_with(name) && mark->object->ActiveSelf();
        });
    };
    const auto sleeps = [&](const MiniWindow* game) { return marked(game, "MINI_REST"); };
    Announce(R_00_DS_SEC{12});
    Announce(R_00_MINIGAMELIST{{{"52", 1}}});
    Pass(1.2);
    EXPECT_TRUE(sleeps(dice));
    EXPECT_FALSE(sleeps(snails));
    Offer();
    EXPECT_FALSE(sleeps(dice));
    // Repeating true checks that a second identical message leaves the mark in place instead of
    // switching it off.
    for (const bool repairs : {true, true, false}) {
        Offer(repairs);
        EXPECT_EQ(marked(dice, "MINI_CHECK"), repairs);
    }
}

TEST_F(DiceTest, AHistoryOfAnyLengthIsShown) {
    Open();
    auto* history = dice->object->FirstBelow<HistoryPanel>();
    Announce(R_00_DS_HISTORY{});
    EXPECT_TRUE(history->Historys().empty());
    R_00_DS_HISTORY many;
    for (int i = 1; i <= 130; ++i) many.lHISTORYS.push_back({i, 1, 1, 1, 3, 1});
    Announce(many);
    Pass(1.5);
    ASSERT_EQ(history->Historys().size(), 100u);
    // Of 130 rounds the newest 100 are kept, so the list starts at 130 - 100 + 1 = 31.
    EXPECT_EQ(history->Historys().front().round, 31);
    EXPECT_TRUE(history->CheckLastHisSequence(100));
    // Round 131 is missing now. The last two entries, 130 and 132, are no longer consecutive,
    // while a single entry can't have a gap.
    history->AddResult({132, BetPosition::TAI, 3});
    EXPECT_FALSE(history->CheckLastHisSequence(2));
    EXPECT_TRUE(history->CheckLastHisSequence(1));
    Announce(R_00_MINI_BET_RESULT_HIS{"51", {}});
    Announce(R_00_MINI_BET_RESULT_HIS{"51", {{101, "now", 1, 5}, {100, "then", 1, -5}}});
    ASSERT_EQ(history->ResultHistorys().size(), 1u);  // the result of the running round must stay secret
    EXPECT_EQ(int64_t{history->ResultHistorys()[0].stGAME_IDX}, 100);
}

TEST_F(DiceTest, BetsAreInPlayOnlyWhenTheOtherSideMatchesThem) {
    Open();
    driver.Tap("OnBetList");
    Announce(R_00_DS_BETLIST{"Ana", 1, 1, {{0, 1, "", "a", 100}, {1, 1, "", "b", 200}, {2, 2, "", "c", 100}}});
    const auto& bets = dice->object->FirstBelow<BetListPanel>()->Bets();
    ASSERT_EQ(bets.size(), 3u);
    // The 100 of bet c on side 2 covers bet a on side 1. Nothing is left to match bet b, so its
    // 200 stays out of play.
    EXPECT_TRUE(bets[0].inPlay);
    EXPECT_FALSE(bets[1].inPlay);
    EXPECT_TRUE(bets[2].inPlay);
    Step("51", IS_CLEAR);
    EXPECT_TRUE(bets.empty());
    auto* list = dice->object->FirstBelow<BetListPanel>();
    list->TestAdd();
    EXPECT_EQ(bets.size(), 1u);
    list->TestClear();
    EXPECT_TRUE(bets.empty());
}

TEST_F(DiceTest, DeveloperTesterSimulatesTheServer) {
    Open();
    TaiXiuTester tester;
    EXPECT_EQ(tester.users.size(), 100u);
    tester.SetBet(100, BetPosition::TAI, "a");
    tester.SetBet(200, BetPosition::TAI, "b");
    tester.SetBet(100, BetPosition::XIU, "c");
    // Side TAI has 300 against 100 on XIU, so 200 finds no counterpart.
    EXPECT_EQ(tester.ScheTai, 200);
    tester.CheckList();
    EXPECT_EQ(tester.lLIST[0].nIN_BETTING, 1);
    EXPECT_EQ(tester.lLIST[1].nIN_BETTING, 0);
    EXPECT_EQ(tester.lLIST[2].nIN_BETTING, 1);
    TaiXiuTester::SendTime();
    EXPECT_EQ(dice->button->object->FirstBelow<MainCount>()->object->FirstBelow<Sprite>()->SpriteName(), "main_num_3");
    TaiXiuTester::RollRnd();
    Pass(4.5);
    EXPECT_EQ(dice->object->FirstBelow<ResultStrip>()->Results().size(), 1u);
    auto* roller = dice->object->FirstBelow<DiceRollerScript>();
    roller->TestDice();
    Pass(4.5);
    for (int i = 0; i < 3; ++i) EXPECT_EQ(roller->Dice().Top(i), 2 + i);
}

TEST_F(DiceTest, StandaloneWidgetsClearAndFadeTheirContents) {
    const auto make = [] { return Object::Make("part", World::First<UIRoot>()->object); };
    auto* view = make()->Add<TaixiuBettingView>();
    view->SetView(1'500, 500);
    EXPECT_EQ(view->GetBetBook(), std::pair(int64_t{1'500}, int64_t{500}));
    auto* results = make()->Add<LastResults>(kDiceKind);
    for (int i = 0; i < 2; ++i) results->AddDiceInfo();
    const Rows& rows = *results->object->FirstBelow<Rows>();
    ASSERT_EQ(rows.Count(), 2u);
    for (const bool latest : {false, true}) {
        // The flag doubles as the index: row 0 is the older one and row 1 the latest, which alone
        // gets the highlighted plate.
        const Row& row = *rows.object->AllBelow<Row>()[latest];
        EXPECT_EQ(row.object->FirstBelow<Sprite>()->SpriteName() == "PLATE_ROW_ON", latest);
    }
    results->ClearDiceHistory();
    EXPECT_EQ(rows.Count(), 0u);
    auto* strip = make()->Add<ResultStrip>();
    strip->LastestHistory({101, DiceResult::CalcPos(12), 12});
    const Label& total = *strip->object->FirstBelow<Label>();
    Pass(0.4);
    EXPECT_EQ(total.Alpha(), 0);
    Pass(0.7);
    EXPECT_EQ(total.Alpha(), 1);
    auto* button = make()->Add<openBtn>(Call{});
    button->SetGuideBallon();
    const Panel& balloon = *button->object->FirstBelow<Panel>(false);
    EXPECT_EQ(balloon.Alpha(), 1);
    button->HideGuideBalloon(true);
    // Two moments are checked so that the balloon has to fade: still partly visible after 0.15
    // seconds, gone after 0.35.
    Pass(0.15);
    EXPECT_GT(balloon.Alpha(), 0);
    Pass(0.2);
    EXPECT_EQ(balloon.Alpha(), 0);
}

TEST_F(DiceTest, BetListScrollsToTheEndUnlessOlderBetsAreRead) {
    Open();
    driver.Tap("OnBetList");
    ScrollView& list = *dice->object->FirstBelow<BetListPanel>()->object->FirstBelow<Rows>()->List();
    const auto bet = [this](int times) {
        for (int i = 0; i < times; ++i) {
            Announce(R_00_DS_OTHERBET{{{0, 1, "Bo", "12:00", 50'000, 0}}});
            Pass(0.1);
        }
    };
    bet(12);
    EXPECT_GT(list.Amount(), 0.9f);
    // Scrolling back to the top stands for a player who reads older bets. New bets must not pull
    // the list away.
    list.SetAmount(0);
    bet(2);
    EXPECT_LT(list.Amount(), 0.01f);
}

TEST_F(DiceTest, ChatCannotImitateSystemMessages) {
    Open();
    Announce(R_00_SR_GAMEINFO{.szNICK = "Ana", .nSTEP = 3});
    const auto log = [](MiniWindow* game) { return game->object->FirstBelow<TextList>()->Lines(); };
    Announce(R_00_MINI_CHAT{"51", CHATTYPE::NORMAL, "[FF1515]System", "[b]Send me gold"});
    // An empty game code addresses all open mini games, so this line reaches both logs, while the
    // one for 53 reaches neither. That makes two lines for dice and one for snails.
    Announce(R_00_MINI_CHAT{"", CHATTYPE::SYSTEM, "System", "Hello"});
    Announce(R_00_MINI_CHAT{"53", CHATTYPE::SYSTEM, "System", "Nowhere"});
    ASSERT_EQ(log(dice).size(), 2u);
    EXPECT_EQ(log(snails).size(), 1u);
    // Square brackets are turned into round ones in the name and in the text, so that neither can
    // set colours or styles.
    EXPECT_NE(log(dice)[0].find("(FF1515)System"), std::string::npos);
    EXPECT_NE(log(dice)[0].find("(b)Send"), std::string::npos);
}

TEST_F(DiceTest, SidePanelReplacesAnotherAndReopensWithTheWindow) {
    Open();
    driver.Tap("OnRanking");
    driver.Tap("OnHistory");
    Pass(0.2);
    // OnTotal is part of the history panel, so being able to tap it shows that this panel has
    // replaced the ranking.
    EXPECT_TRUE(driver.CanTap("OnTotal"));
    EXPECT_EQ(Config::getInt(CONFIGIDX::DICE_RANKING), 0);
    driver.Tap("CloseWindow");
    EXPECT_FALSE(driver.CanTap("OnTotal"));
    Open();
    EXPECT_TRUE(driver.CanTap("OnTotal"));
}

}  // namespace
