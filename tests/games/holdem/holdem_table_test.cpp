// The player at the practice server's table, from entering the room on.
#include <gtest/gtest.h>

#include "core/text/global_functions.h"
#include "tests/games/holdem/holdem_player.h"

namespace {

struct HoldemPractice : testing::Test {
    static void SetUpTestSuite() { Window::Open({.offscreen = true}); }
    static void TearDownTestSuite() { Window::Close(); }
};

void PlayHands(HoldemPlayer& ana, int count) {
    for (const int last = ana.hands + count; ana.hands < last;) {
        ana.Frame();
        ASSERT_TRUE(HoldemPlayer::AtTable()) << ana.Where();
        if (!Player_03::Me()) ana.Sit();  // broke
    }
}

TEST_F(HoldemPractice, AWatcherSitsDownAndPlays) {
    PracticeServer server({.seed = 7, .hurry = 0});
    HoldemPlayer ana(server);
    ana.Join();
    EXPECT_EQ(Holdem().nMyPos, -1);
    ana.Sit();
    EXPECT_EQ(Player_03::Me()->nPosNum, 0);
    PlayHands(ana, 100);
}

// Not yet true: amounts on show differ now and then from the server's.
TEST_F(HoldemPractice, DISABLED_NoChipIsLostOrMade) {
    PracticeServer server({.seed = 7, .hurry = 0});
    HoldemPlayer ana(server);
    ana.Join();
    ana.Sit();
    PlayHands(ana, 200);
    EXPECT_EQ(ana.changed, 0);
    EXPECT_EQ(ana.wrong, 0);
}

// Wherever the connection ends, the table should stand as it did when the player is back. Not yet true at each step.
TEST_F(HoldemPractice, DISABLED_HandGoesOnAfterALostConnection) {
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
