// Both mini games before the practice server, by taps alone.
#include "app/popup/top_depth_eff.h"
#include "engine/scene/world.h"
#include "games/mini/dice/game_main_taixiu.h"
#include "games/mini/snail/game_main_snail.h"
#include "tests/app/practice_fixture.h"

namespace {

struct MiniRoadTest : PracticeStage {
    MiniRoadTest() : PracticeStage(4) {}

    // The latest of the player's own results, once there is one.
    int64_t Outcome(const MiniWindow* game) {
        const auto* history = game->object->FirstBelow<HistoryPanel>();
        WaitFor([=] { return !history->ResultHistorys().empty(); });
        return history->ResultHistorys().back().stRESULT_MONEY;
    }
};

TEST_F(MiniRoadTest, ABetInEachOfThemIsPaid) {
    SignUp();
    driver.Wait("mainButton", kPatience);
    const auto* screen = World::First<MoneyScreen>();
    const int64_t before = screen->l_money;

    driver.Tap("mainButton");
    driver.Wait("Chip#1", kPatience);
    driver.Run(0.5);
    driver.Tap("Chip#1");
    driver.Tap("OnXiu");
    WaitFor([=] { return screen->l_money == before - 10'000; });
    driver.Tap("CloseWindow");

    driver.Wait("mainButton#1", kPatience);
    driver.Tap("mainButton#1");
    driver.Wait("OnBlue", kPatience);
    driver.Tap("OnBlue");
    driver.Run(0.5);
    driver.Tap("Chip#9");  // the second one of the snails' pad
    driver.Tap("OnBet");

    const int64_t dice = Outcome(World::First<GameMain_TaiXiu>()), snails = Outcome(World::First<GameMain_Snail>());
    EXPECT_EQ(std::abs(dice), 10'000);
    EXPECT_TRUE(snails == 9'500 || snails == -10'000) << snails;
    WaitFor([=] { return screen->l_money == before + dice + snails; });
}

}  // namespace
