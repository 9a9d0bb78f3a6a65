// The player at the practice server's table, from entering the room on.
#include <gtest/gtest.h>

#include "core/text/global_functions.h"
#include "tests/games/holdem/holdem_player.h"

namespace {

struct HoldemPractice : testing::Test {
    static void SetUpTestSuite() { Window::Open({.offscreen = true}); }
    static void TearDownTestSuite() { Window::Close(); }
};

TEST_F(HoldemPractice, WatcherSitsDownAndPlaysHandsInWhichNoChipIsLostOrMade) {
    PracticeServer server({.seed = 7, .hurry = 0});
    HoldemPlayer ana(server);
    ana.Join();
    EXPECT_EQ(Holdem().nMyPos, -1);
    ana.Sit();
    EXPECT_EQ(Player_03::Me()->nPosNum, 0);
    int64_t before = 0;
    bool counted = false;
    for (const int last = ana.hands + 200; ana.hands < last;) {
        ana.Frame();
        if (!HoldemPlayer::AtTable()) FAIL() << ana.Where();
        const bool runs = Holdem().IsBetween(GAME_STEP_03::IS_BLIND_END, GAME_STEP_03::IS_LAST_ANI);
        if (runs && counted) ASSERT_EQ(HoldemPlayer::AllMoney(), before) << ana.Where();
        if (runs) before = HoldemPlayer::AllMoney();
        counted = runs;
        if (!Player_03::Me() && !runs) ana.Sit();  // broke
    }
}

// Wherever the connection ends, the table stands as it did when the player is back.
TEST_F(HoldemPractice, HandGoesOnAfterALostConnection) {
    PracticeServer server({.seed = 3, .hurry = 20});
    HoldemPlayer ana(server);
    ana.Join();
    ana.Sit();
    for (const int step : {9, 11, 19, 21, 29, 45, 47, 49, 58}) {
        server.Wish("drop at " + std::to_string(step));
        ana.Until([] { return SubGameSocket::m_bdisMessage; });
        const bool dealt = step >= 19;
        const size_t centre = CardManager_03::Instance->CenterCardInfo.size();
        const int64_t money = HoldemPlayer::AllMoney();
        SubGameSocket::m_bdisMessage = false;
        SubGameSocket::End();
        cSceneManager::LoadLevel("Lobby", 0);
        ana.Until([] { return World::CurrentScene() == "Lobby" && cSceneManager::loadDone; });
        ana.plays = false;
        ana.SignIn();
        ana.Until([] { return HoldemPlayer::AtTable() && Player_03::Me() && !Holdem().Stands(); });
        EXPECT_EQ(HoldemPlayer::AllMoney(), money) << step;
        EXPECT_GE(CardManager_03::Instance->CenterCardInfo.size(), centre) << step;
        if (dealt) EXPECT_EQ(Player_03::Me()->cards.size(), 2u) << step;
        ana.plays = true;
    }
}

}  // namespace
