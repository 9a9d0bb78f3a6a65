/*
 * Runs the reward windows against a scripted server and checks that the balance on screen is right
 * at each moment. The balance message and the reward's own answer arrive separately, so a window
 * holds a new balance back while its show runs and releases it when it closes or the gold lands.
 * Most tests therefore send messages in a certain order, let time pass and compare Balance() or
 * Shown() before and after. The cases cover late, missing and refused answers as well as windows
 * closed halfway.
 */
#include <gmock/gmock.h>

#include "app/popup/popup_manager.h"
#include "app/social/rewards/attend_reward.h"
#include "app/social/rewards/free_challenger.h"
#include "app/social/rewards/free_gold_guide.h"
#include "app/social/rewards/quest.h"
#include "app/social/rewards/reward_popup.h"
#include "core/store/config.h"
#include "tests/app/gold_fixture.h"

namespace {

struct RewardsTest : GoldStage {
    // Type 1 opens the window; type 0 is the answer to a claim, which plays the show and then
    // closes it. Steps are numbered from 1.
    R_00_SHOW_ATTENDINFO01 Steps(int type, size_t count = 6) {
        R_00_SHOW_ATTENDINFO01 info{type, {}, 2, "guide"};
        for (size_t i = 0; i < count; ++i) info.lGAGELIST.push_back({static_cast<int>(i) + 1, 100, 10'000, 1});
        return info;
    }
};

TEST_F(RewardsTest, AStepOfTheDailyRewardCountsUpTheBalance) {
    auto* daily = PANEL_AttendReward::GetInstance();
    server.Send(Steps(1));
    Answered();
    daily->OnStep(4);  // ignored, because the gauge is still filling
    driver.Run(1.8);
    EXPECT_FLOAT_EQ(daily->m_sprGauge->FillAmount(), 1);
    EXPECT_NEAR(daily->m_sprWheel->object->LocalAngles().z, 144, 0.1);
    // The second button stands for step 2, because tags count from 0 and steps from 1.
    driver.Tap("OnStep#1");
    EXPECT_EQ(server.Await<S_00_REQ_ATTENDREWARD01>().nSTEP, 2);
    TellBalance(32'300);
    // The balance came before the show, so the screen must keep the old one. It counts up to 323G
    // only after the window has closed.
    EXPECT_EQ(Balance(), kMoney);
    Tell(Steps(0), 4);
    EXPECT_FALSE(daily->object->ActiveSelf());
    EXPECT_EQ(Shown(), "123G");
    driver.Run(3);
    EXPECT_EQ(Shown(), "323G");
    // With no reward pending, a new balance appears without a count.
    TellBalance(40'000);
    EXPECT_EQ(Shown(), "400G");
}

TEST_F(RewardsTest, HoweverTheDailyRewardClosesTheBalanceIsRight) {
    auto* daily = PANEL_AttendReward::GetInstance();
    const auto close = [&] { daily->OnClose(); };
    struct Case {
        std::function<void()> close;
        bool balanceCame, showRuns;
    };
    int money = kMoney;
    // Both ways of closing are tried at three moments: before the balance has come, after it, and
    // during the show.
    for (const Case& one : {Case{close, false, false},
                            {BackKey, false, false},
                            {close, true, false},
                            {BackKey, true, false},
                            {close, true, true},
                            {BackKey, true, true}}) {
        Tell(Steps(1), 2);
        daily->OnStep(1);
        server.Await<S_00_REQ_ATTENDREWARD01>();
        Answered();
        if (one.balanceCame) TellBalance(money += 1'000);
        if (one.showRuns) {
            // Sent without waiting, so the next lines can catch the moment before the new show
            // begins, when the amount left by an earlier round has to be gone.
            server.Send(Steps(0));
            const auto shows = [&] { return daily->object->Find("amount") != nullptr; };
            EXPECT_TRUE(server.Until([&] { return !shows(); })) << "the amount of the last reward must disappear";
            Answered();
            driver.Run(1);
            EXPECT_TRUE(shows());
        }
        one.close();
        driver.Run(0.2);
        EXPECT_EQ(Balance(), money);
        // A balance that comes after the window has closed must go straight to the screen, with
        // nothing left holding it back.
        if (!one.balanceCame) TellBalance(money += 1'000);
        EXPECT_EQ(Balance(), money);
    }
}

TEST_F(RewardsTest, DailyRewardShowsOnlyTheStepsTheServerSends) {
    auto* daily = PANEL_AttendReward::GetInstance();
    Tell(Steps(0));
    EXPECT_FALSE(daily->object->ActiveSelf());
    Tell(Steps(1, 2), 2);
    EXPECT_TRUE(daily->m_arrBtnStep[1]->object->Active());
    EXPECT_FALSE(daily->m_arrBtnStep[2]->object->Active());
    Tell(Steps(0, 9), 1);  // sent although no step was claimed
    // Claims step 6, but the answer lists three steps. The claimed step then lies beyond the list,
    // and the show has to run all the same.
    daily->OnStep(6);
    server.Await<S_00_REQ_ATTENDREWARD01>();
    Tell(Steps(0, 3), 1);
    EXPECT_TRUE(daily->object->ActiveSelf());
}

TEST_F(RewardsTest, FreeGoldDependsOnWhereTheArrowStops) {
    auto* dial = PANEL_FreeChallenger::GetInstance();
    Tell(R_00_SHOW_FREECHARGEFORM01{1, 1'000, 11'000, 200, 1, 0}, 1);
    driver.Tap("m_btnStop");
    const int won = server.Await<S_00_REQ_FREECHARGE01>().nSHOT_MONEY_L;
    // The angle maps a full turn onto the range from 1'000 to 11'000: at 90 degrees the win is
    // 0.25 * 10'000 + 1'000 = 3'500, shown as 35G.
    EXPECT_EQ(won, static_cast<int>(dial->m_objArrow->LocalAngles().z / 360.0 * 10'000 + 1'000));
    EXPECT_EQ(dial->m_lbChargeMoney->PlainText(), std::to_string(won / 100) + "G");
    const auto* stop = dial->m_btnStop->object->Get<Sprite>();
    EXPECT_EQ(stop->SpriteName(), "BTN_FREEGOLD_OFF");
    EXPECT_EQ(stop->Tint(), Color{}) << "this picture is already grey";
    EXPECT_FALSE(driver.CanTap("m_btnClose"));
    EXPECT_FALSE(dial->object->Get<AudioSource>()->IsPlaying()) << "the ticking stops with the arrow";
    TellBalance(kMoney + won);
    Tell(R_00_SUCC_FREECHARGE01{.nREMAINTIME = 125}, 3.6);
    // 125 s would read 02:05. One second has passed after 3.6 s, so the clock doesn't start with
    // the answer but later in the show.
    driver.Expect("m_lbTime", "02:04");
    EXPECT_EQ(Balance(), kMoney);
    EXPECT_FALSE(dial->particleGold->IsPlaying()) << "no coins fly once the heap of gold is gone";
    driver.Tap("m_btnClose");
    driver.Run(2.5);
    EXPECT_FALSE(dial->object->ActiveSelf());
    EXPECT_EQ(Balance(), kMoney + won);

    Tell(R_00_SHOW_FREECHARGEFORM01{1, 1'000, 11'000, 200, 1, 0}, 1);
    // This success comes without a tap on the stop button, and the window is closed while the
    // coins are still flying.
    Tell(R_00_SUCC_FREECHARGE01{}, 1.2);
    EXPECT_TRUE(dial->particleGold->IsPlaying());
    BackKey();
    EXPECT_FALSE(dial->particleGold->IsPlaying()) << "the next opening must not begin with flying coins";
}

TEST_F(RewardsTest, RefusedSpinLeavesTheBalanceUnchanged) {
    auto* dial = PANEL_FreeChallenger::GetInstance();
    Tell(R_00_SHOW_FREECHARGEFORM01{1, 1'000, 11'000, 0, 1, 0}, 1);
    driver.Tap("m_btnStop");
    server.Await<S_00_REQ_FREECHARGE01>();
    // A refusal unlocks the close button, and with no gold won the balance remains at 123G.
    Tell(R_00_FAIL_FREECHARGE01{}, 0);
    driver.Tap("m_btnClose");
    driver.Run(2.5);
    EXPECT_FALSE(dial->object->ActiveSelf());
    EXPECT_EQ(Shown(), "123G");

    struct Case {
        int turns, wait, button;
        bool spins, canStop;
    };
    // The arrow spins and ticks only with a turn left and no waiting time. The button value
    // doesn't stop the spin; it only decides whether the player can stop it.
    for (const auto& [turns, wait, button, spins, canStop] :
         {Case{0, 0, 1, false, false}, {1, 90, 1, false, false}, {1, 0, 0, true, false}, {1, 0, 1, true, true}}) {
        Tell(R_00_SHOW_FREECHARGEFORM01{turns, 1'000, 11'000, 200, button, wait}, 0.6);
        EXPECT_EQ(dial->m_objArrow->LocalAngles().z > 0, spins);
        EXPECT_EQ(dial->object->Get<AudioSource>()->IsPlaying(), spins);
        EXPECT_EQ(driver.CanTap("m_btnStop"), canStop);
        dial->OnClose();
        driver.Run(0.1);
        EXPECT_FALSE(dial->object->Get<AudioSource>()->IsPlaying());
    }
    Config::setInt(CONFIGIDX::SOUND_EFF, 0);
    Tell(R_00_SHOW_FREECHARGEFORM01{1, 1'000, 11'000, 200, 1, 0}, 0.6);
    EXPECT_FALSE(dial->object->Get<AudioSource>()->IsPlaying());
}

TEST_F(RewardsTest, AClaimWithoutAnAnswerIsRefusedUntilTheGoldComesAfterAll) {
    auto* dial = PANEL_FreeChallenger::GetInstance();
    const auto claim = [&]() -> int {
        driver.Tap("m_btnStop");
        return server.Await<S_00_REQ_FREECHARGE01>().nSHOT_MONEY_L;
    };
    int money = kMoney;
    // The first round lets the late gold arrive after one claim, the second after the player has
    // claimed again.
    for (const bool again : {false, true}) {
        SCOPED_TRACE(again);
        Tell(R_00_SHOW_FREECHARGEFORM01{1, 1'000, 11'000, 200, 1, 0}, 1);
        const int won = claim();
        // Just past the loading time the unanswered claim counts as refused, so the window can be
        // closed. Some 4 s later the stop button is back as well.
        driver.Run(cGlobalInfos::GetLoadingTime() + 0.5);
        EXPECT_TRUE(driver.CanTap("m_btnClose"));
        driver.Run(4);
        EXPECT_TRUE(driver.CanTap("m_btnStop"));
        // A second claim must ask for the same sum as the first. Without one, this compares won
        // with itself.
        EXPECT_EQ(again ? claim() : won, won);
        TellBalance(money += won);
        Tell(R_00_SUCC_FREECHARGE01{.nREMAINTIME = 60}, 3.6);
        // The second claim is refused although the first was paid. This late refusal must not
        // bring the stop button back, which the wait of 4.1 s would reveal.
        if (again) Tell(R_00_FAIL_FREECHARGE01{}, 0);
        driver.Run(4.1);
        EXPECT_FALSE(driver.CanTap("m_btnStop"));
        driver.Tap("m_btnClose");
        EXPECT_TRUE(dial->object->ActiveSelf()) << "the window closes slowly while coins fly";
        driver.Run(2.5);
        EXPECT_EQ(Balance(), money);
    }
    Tell(R_00_SHOW_FREECHARGEFORM01{1, 1'000, 11'000, 200, 1, 0}, 1);
    claim();
    driver.Run(cGlobalInfos::GetLoadingTime() + 0.5);
    // Closing before the late answer comes ends the window at once, and the gold then shows
    // directly in the balance.
    dial->OnClose();
    EXPECT_FALSE(dial->object->ActiveSelf()) << "nothing was won";
    TellBalance(money += 1'000);
    Tell(R_00_SUCC_FREECHARGE01{.nREMAINTIME = 60});
    EXPECT_EQ(Balance(), money);
}

TEST_F(RewardsTest, TappingAFreeGoldOfferSendsItsNumber) {
    // The second offer is sent as 7, its own number, and not as its place in the list.
    Tell(R_00_SHOW_FREEMONEYLINK01{"Ways", {{1, 4, "One", ""}, {1, 7, "Other", ""}}});
    driver.Tap("ReqLink#1");
    EXPECT_EQ(server.Await<S_00_REQ_FREEMONEYLINK01>().nLINKIDX, 7);
    EXPECT_FALSE(PANEL_FreeGoldGuide::GetInstance()->object->ActiveSelf());
}

TEST_F(RewardsTest, RewardsAreShownOneAfterAnother) {
    auto* popup = PANEL_Reward::GetInstance();
    // The balance before the reward is set 1'000 below the one after it.
    const auto reward = [](const char* title, int delay, int after) {
        return R_00_SHOW_MONEYREWARD01{title, "", delay, 0, after - 1'000, 0, after};
    };
    server.Send(reward("first", 2, 20'000));
    // The second reward has no delay of its own, yet it must not overtake the first, which waits 2
    // s.
    Tell(reward("second", 0, 30'000), 0.2);
    EXPECT_FALSE(popup->object->ActiveSelf());
    driver.Run(2);
    driver.Expect("m_lbTitle", "first");
    driver.Tap("OnOK");
    driver.Run(0.5);
    EXPECT_FALSE(popup->object->ActiveSelf());
    driver.Run(2);
    driver.Expect("m_lbTitle", "second");
    PANEL_Reward::GetInstance()->OnClose();
    // Watches for 2.5 s, since a count starting from an older balance would show up only for a
    // moment.
    for (int i = 0; i < 25; ++i) {
        EXPECT_EQ(Shown(), "300G");  // both rewards are already in the balance
        driver.Run(0.1);
    }

    Tell(reward("third", 2, 40'000), 0);
    Load();  // the next scene shows the reward
    driver.Run(2.5);
    driver.Expect("m_lbTitle", "third");
}

TEST_F(RewardsTest, LatestBalanceIsShownAfterAReward) {
    const R_00_SHOW_MONEYREWARD01 reward{"", "", 0, 0, 19'000, 0, 20'000};
    Tell(reward);
    driver.Tap("OnOK");
    driver.Run(0.3);
    // Arrives while the gold of the reward is on its way. The later message wins, so the label
    // ends on 150G and not on the reward's 200G.
    TellBalance(15'000);
    driver.Run(2);
    EXPECT_EQ(Shown(), "150G");
    Tell(reward);
    TellBalance(25'000);
    BackKey();
    EXPECT_EQ(Shown(), "250G");
}

struct QuestTest : GoldStage {
    PANEL_Quest* window = nullptr;
    void SetUp() override {
        GoldStage::SetUp();
        window = PANEL_Quest::GetInstance();
    }
    // State 0 is a quest still open, 1 one whose reward can be claimed and 2 one that is done. The
    // code also serves as the title.
    static st00_QUEST01 Quest(const char* code, int state, int now = 1, int goal = 1) {
        return {code, "ALIN_WK", code, "", now, goal, 0, 5'000, state};
    }
    std::string Marks() const {
        // One character per tab, N for a visible mark, so a single string compares them together.
        std::string marks;
        for (const auto& mark : window->newMarks) marks += mark->object->ActiveSelf() ? 'N' : '.';
        return marks;
    }
};

TEST_F(QuestTest, QuestCodeDeterminesTheIcons) {
    const auto icons = [](const char* code) {
        const auto [about, period] = ItemQuest::GetIcon(code);
        return about + " " + period;
    };
    // The part before the underscore picks the picture and the part after it the label. An unknown
    // first part still gets its label, but an empty one gets neither.
    EXPECT_EQ(icons("JH05_WK"), "ICON_HUNT_HOLDEM LABEL_5");
    EXPECT_EQ(icons("ALLQ_NN"), "ICON_COMPLETE ");
    EXPECT_EQ(icons("WHAT_MT"), " LABEL_25");
    EXPECT_EQ(icons("_WK"), " ");
    EXPECT_EQ(icons(""), " ");
}

TEST_F(QuestTest, AClaimedQuestPaysOnceAndIsDone) {
    // Quest a has a goal of 0 with a progress of 5, so the progress bar must cope with a zero
    // goal.
    Tell(R_00_SHOW_QUESTFRAME01{"guide", {{1, 0, 2, 1, 0}, {2, 2, 3, 0, 0}}, {Quest("a", 0, 5, 0), Quest("b", 1)}}, 1);
    EXPECT_EQ(Marks(), "N...");
    driver.Tap("OnTabMonth");
    EXPECT_EQ(server.Await<S_00_REQ_QUESTTAB01>().nTABIDX, 3);
    EXPECT_EQ(window->tabs->Chosen(), 0);  // the tab stays until the new list has come

    driver.Tap("m_btnGold#1");
    EXPECT_EQ(server.Await<S_00_REQ_QUESTREWARD01>().szQUESTCODE, "b");
    // After a claim the window asks again for list 1, the tab still on view, and not for the month
    // list requested before.
    EXPECT_EQ(server.Await<S_00_REQ_QUESTTAB01>().nTABIDX, 1);
    // The first tab loses its mark when its fourth value falls to 0; the second gains one when 2
    // of 3 becomes 3 of 3.
    Tell(R_00_SUCC_QUESTREWARD01{{{1, 1, 2, 0, 0}, {2, 3, 3, 0, 0}}, Quest("b", 2), 0, kMoney, 0, 17'300}, 0);
    EXPECT_EQ(Marks(), ".N..");
    TellBalance(16'000);  // before the gold has landed
    driver.Run(2.5);
    // The balance of 16'000 came later than the reward's 17'300, so it is the one that remains.
    EXPECT_EQ(Shown(), "160G");
    EXPECT_EQ(window->m_grid->object->AllBelow<Button>().size(), 1u);
    BackKey();
}

TEST_F(QuestTest, WindowOpensOnTheDailyQuestsDespiteLateAnswers) {
    Tell(R_00_SHOW_QUESTFRAME01{"", {}, {Quest("a", 0)}}, 1);
    // Lists are numbered from 1 and tabs from 0, so list 3 selects tab 2.
    Tell(R_00_REF_QUESTLIST01{3, {}});
    EXPECT_EQ(window->tabs->Chosen(), 2);
    BackKey();
    Tell(R_00_REF_QUESTLIST01{2, {Quest("late", 0)}});
    // The window is closed, so no gold can fly from it and the new balance has to appear at once.
    // The same holds below for a quest that isn't in the open list.
    Tell(R_00_SUCC_QUESTREWARD01{{}, Quest("late", 2), 0, kMoney, 0, 13'300});
    EXPECT_EQ(Shown(), "133G");
    Tell(R_00_SHOW_QUESTFRAME01{"", {}, {Quest("other", 0)}}, 1);
    Tell(R_00_SUCC_QUESTREWARD01{{}, Quest("not on view", 2), 0, 13'300, 0, 14'300});
    EXPECT_EQ(Shown(), "143G");
    Tell(R_00_SHOW_QUESTFRAME01{"", {}, List<st00_QUEST01>(1'000, Quest("a", 0))}, 1);
    EXPECT_EQ(window->tabs->Chosen(), 0);
    // Of 1'000 quests fewer than ten get a row object, so rows must not be expected for quests
    // outside the view.
    EXPECT_LT(window->m_grid->object->AllBelow<ItemQuest>().size(), 10u);
}

}  // namespace
