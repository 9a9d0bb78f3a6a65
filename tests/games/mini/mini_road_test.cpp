// Plays both mini games with the practice server.
#include "app/popup/common/top_depth_eff.h"
#include "engine/scene/world.h"
#include "games/mini/dice/game_main_taixiu.h"
#include "games/mini/snail/game_main_snail.h"
#include "tests/app/practice_fixture.h"

namespace {

struct MiniRoadTest : PracticeStage {
    MiniRoadTest() : PracticeStage(4, 0.0125) {}  // the client's time runs about as fast as the server's rounds

    void SetUp() override {
        PracticeStage::SetUp();
        SignUp();
        driver.Wait("mainButton", kPatience);
    }
    static int64_t Money() { return World::First<MoneyScreen>()->l_money; }
    // Opens the game and waits for the start of a round, so that there is time for a bet.
    template <class Game>
    Game* Enter(const char* button) {
        driver.Wait(button, kPatience);
        driver.Tap(button);
        auto* game = World::First<Game>();
        WaitFor([=] { return game->bOpen; });
        const int64_t round = game->gameNum;
        WaitFor([=] { return game->gameNum != round && game->Step == TAIXIUSTEP::IS_BET; });
        return game;
    }
    // Waits for the player's first result and returns the latest one.
    int64_t Outcome(const MiniWindow* game) {
        const auto* history = game->object->FirstBelow<HistoryPanel>();
        WaitFor([=] { return !history->ResultHistorys().empty(); });
        return history->ResultHistorys().empty() ? 0 : int64_t{history->ResultHistorys().back().stRESULT_MONEY};
    }
};

TEST_F(MiniRoadTest, BetsInBothGamesArePaidEvenAfterARestart) {
    const int64_t before = Money();
    Enter<GameMain_TaiXiu>("mainButton");
    driver.Wait("Chip#1", kPatience);
    driver.Run(0.5);
    driver.Tap("Chip#1");
    driver.Tap("OnXiu");
    WaitFor([=] { return Money() == before - 10'000; });

    StartClient();  // restarts the app, which signs in by itself
    const auto* race = Enter<GameMain_Snail>("mainButton#1");
    driver.Tap("OnBlue");
    driver.Wait("Chip#1", kPatience);
    driver.Run(0.5);
    driver.Tap("Chip#1");
    driver.Tap("OnBet");
    const int64_t snails = Outcome(race);
    EXPECT_TRUE(snails == 9'500 || snails == -10'000) << snails;

    driver.Tap("mainButton");
    const auto* throws = World::First<GameMain_TaiXiu>();
    // Waits until the server has sent the result of the dice round that was bet on before the restart.
    WaitFor([=, this] { return std::abs(Outcome(throws)) == 10'000; });
    const int64_t dice = Outcome(throws);
    WaitFor([=] { return Money() == before + dice + snails; });
}

}  // namespace
