// Tests that the main screen and both mini games show the same balance.
#include "core/state/balance.h"
#include "tests/games/mini/mini_stage.h"

namespace {

// Opens both windows on one balance of 400,000, so each test starts with three places that must
// agree: the main screen and the two games.
struct MiniBalanceTest : MiniStage {
    void SetUp() override {
        MiniStage::SetUp();
        Announce(R_00_DS_GAMEINFO{"Ana", 3, 15, Chips(), {}, {}, 101, kMoney});
        Announce(R_00_SR_GAMEINFO{"ana", "Ana", 3, 15, 20, Chips(), {}, 77, kMoney, 1'000, 90'000'000, 1950, 5});
        Pass(0.6);
    }
    void ExpectAll(const std::string& money) {
        EXPECT_EQ(Money(), money);
        // The casts give both pointers one type, which the braced list needs.
        for (MiniWindow* game : {static_cast<MiniWindow*>(dice), static_cast<MiniWindow*>(snails)})
            EXPECT_EQ(Find<Label>("HaveMoneyLabel", game)->PlainText(), money);
    }
};

TEST_F(MiniBalanceTest, PendingWinSurvivesABetInTheOtherGame) {
    Announce(R_00_DS_BET{"Ana", {0, 1, "Ana", "12:00", 20'000}});
    Pass(0.5);
    ExpectAll("3,800G");
    Announce(R_00_DS_RESULT_MONEY{"Ana", 1, "12:01", 40'000, kMoney + 20'000});
    Pass(0.5);
    ExpectAll("3,800G");
    // The balance is now 420,000 - 50,000 = 370,000. The 40,000 won at the dice are still held
    // back, so the screens show 330,000, which is 3,300G.
    Announce(R_00_SR_BET{"52", "ana", "Ana", {0, 3, "Ana", "12:01", 50'000}});
    Pass(0.5);
    ExpectAll("3,300G");
    Pass(4);
    ExpectAll("3,700G");
    EXPECT_EQ(Balance::Money(), 370'000);
}

TEST_F(MiniBalanceTest, GiftCanBeBetAndBetsReduceTheNextScreensBalance) {
    server.Send(R_00_REF_MAINMYASSET01{.szNICK = "Ana", .nMYMONEY_L = 900'000});
    Answered();
    Pass(0.5);
    ExpectAll("9,000G");
    driver.Tap("OnRed");
    Pass(0.6);
    driver.Tap("Chip#5");  // the third chip at the snails; #0 to #2 belong to the dice
    Pass(0.5);
    // The chip is worth 1,000,000 and is cut to the 900,000 that the player owns, gift included.
    driver.Expect("NowBet_Label#1", "9,000G");
    Announce(R_00_SR_BET{"52", "ana", "Ana", {0, 3, "Ana", "12:01", 100'000}});
    // The scene changes before these 40,000 are released; until then the old screen would show
    // 8,100G.
    Announce(R_00_DS_RESULT_MONEY{"Ana", 1, "12:01", 40'000, 850'000});
    World::Load("Main");
    driver.Frames(3);
    EXPECT_EQ(Money(), "8,500G");  // no winnings are flying on the new screen
}

}  // namespace
