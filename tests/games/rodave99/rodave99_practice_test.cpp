// The player at the practice server's table, from entering the room on.
#include <gtest/gtest.h>

#include "engine/device/window.h"
#include "tests/games/rodave99/rodave99_player.h"

namespace {

struct Rodave99Practice : testing::Test {
    static void SetUpTestSuite() { Window::Open({.offscreen = true}); }
    static void TearDownTestSuite() { Window::Close(); }
};

void PlayHands(Rodave99Player& ana, int count) {
    for (const int last = ana.hands + count; ana.hands < last;) {
        ana.Frame();
        ASSERT_TRUE(ana.AtTable()) << ana.Where();
    }
}

TEST_F(Rodave99Practice, NoChipOrBoneIsLostOrMade) {
    PracticeServer server({.seed = 7, .hurry = 0});
    Rodave99Player ana(server);
    ana.Join();
    PlayHands(ana, 100);
    EXPECT_EQ(ana.changed, 0);
    EXPECT_EQ(ana.wrong, 0);
    EXPECT_EQ(ana.stray, "");
}

TEST_F(Rodave99Practice, AWatcherSitsDownAndStandsUpAgain) {
    PracticeServer server({.seed = 3, .hurry = 0});
    server.Wish("watcher");
    Rodave99Player ana(server);
    ana.Join();
    EXPECT_FALSE(Rodave99().bPlayMode);
    ana.Tap("sprSit");
    ana.Until([] { return PlayerUI::Me() != nullptr; });
    EXPECT_EQ(PlayerUI::Me()->Pos, 0);
    PlayHands(ana, 2);
    server.Wish("stand up");
    ana.Until([] { return PlayerUI::Me() == nullptr; });
    PlayHands(ana, 1);
}

// Wherever the connection ends, the table stands as it did when the player is back.
TEST_F(Rodave99Practice, HandGoesOnAfterALostConnection) {
    PracticeServer server({.seed = 3, .hurry = 20});
    Rodave99Player ana(server);
    ana.Join();
    for (const int step : {7, 9, 11, 12, 14, 17, 18, 20}) {
        server.Wish("drop at " + std::to_string(step));
        ana.Until([] { return SubGameSocket::m_bdisMessage; });
        const int64_t money = Rodave99Player::AllMoney();
        SubGameSocket::m_bdisMessage = false;
        SubGameSocket::End();
        cSceneManager::LoadLevel("Lobby", 0);
        ana.Until([] { return World::CurrentScene() == "Lobby" && cSceneManager::loadDone; });
        ana.plays = false;
        ana.SignIn();
        ana.Until([&] {
            return ana.AtTable() && PlayerUI::Me() && Rodave99().currentStep > GAME_STEP_RODAVE99::IS_STOP;
        });
        // From then on the pot is on its way to the winners.
        if (Rodave99().currentStep < GAME_STEP_RODAVE99::IS_WINNER_ANI) {
            EXPECT_EQ(Rodave99Player::AllMoney(), money) << step;
        }
        ana.plays = true;
    }
}

}  // namespace
