// Plays whole hands at the practice server's Tien Len table for two.
#include <gtest/gtest.h>

#include "tests/games/tienlen_solo/solo_player.h"

namespace {

using enum GAME_STEP_ZIVIZED;

struct SoloTables : FreshDevice {
    SoloEdition edition;
    static void SetUpTestSuite() { Window::Open({.offscreen = true}); }
    static void TearDownTestSuite() { Window::Close(); }
};

// Checks that the table shows the cards that the server sent.
void ExpectAsTold(const SoloPlayer& player) {
    std::multiset<int> shown;
    for (const auto& card : CardManager::Instance->hands[0].lHand) shown.insert(card->Face().Index());
    EXPECT_EQ(shown, std::multiset<int>(player.cards.own.begin(), player.cards.own.end()));
    for (const auto& [serial, count] : player.cards.held)
        EXPECT_EQ(Player_02::FindBySerial(serial)->Hand().lHand.size(), count) << "player " << serial;
}

TEST_F(SoloTables, HandsArePlayedToTheEndOneAfterTheOther) {
    const char* wanted = std::getenv("SOLO_HANDS");
    const int count = wanted ? std::atoi(wanted) : 5;
    // The server waits longer for a turn than the test does, so that the test fails if a turn can't be played.
    PracticeServer server({.data = Resources::Shipped(), .seed = 7, .hurry = 0, .turnTime = 200'000});
    SoloPlayer player(server, "41");
    player.Join(100, 2);
    player.onTurn = [&] { ExpectAsTold(player); };
    for (int hand = 1; hand <= count && !HasFailure(); ++hand) {
        SCOPED_TRACE(hand);
        player.Until([&] { return player.hands == hand && Table().gStep == IS_STOP; });
        for (const auto& [serial, money] : player.money) EXPECT_EQ(Player_02::FindBySerial(serial)->l_Money, money);
    }
}

// Both hands already lie open, and nobody pays for held cards.
TEST_F(SoloTables, NothingIsCountedAfterTwoSpecialHands) {
    constexpr double kHurry = 4;
    PracticeServer server({.data = Resources::Shipped(), .seed = 7, .hurry = kHurry});
    SoloPlayer player(server, "41");
    const auto now = [] { return std::chrono::steady_clock::now(); };
    auto opened = now(), paid = opened;
    player.onTable = [&] {
        PracticePlayer& ana = player;
        ana.Hear<zivized::R_CARDOPEN<41>>([&](const auto&) { opened = now(); });
        ana.Hear<zivized::R_RESULT<41>>([&](const auto&) { paid = now(); });
    };
    server.Wish("two special hands");
    player.Join(100, 2);
    player.Until([&] { return player.hands > 0; });
    EXPECT_LT(std::chrono::duration<double>(paid - opened).count() * kHurry, 5);
}

// Loses the connection again and again, each time at another step.
TEST_F(SoloTables, AfterALostConnectionTheHandStandsAsBefore) {
    PracticeServer server({.data = Resources::Shipped(), .seed = 3, .hurry = 0});
    SoloPlayer player(server, "41");
    player.onTurn = [&] { ExpectAsTold(player); };
    for (const GAME_STEP_ZIVIZED step : {IS_CHOICE_CARD, IS_DIVIDE, IS_FIRST_REG, IS_REG_WAIT, IS_PATTERN_CLEAR,
                                         IS_OPEN, IS_RESULT, IS_GAMEEND, IS_STOP_WAIT, IS_STOP}) {
        SCOPED_TRACE(static_cast<int>(step));
        server.Wish(CutAt(step));
        if (!player.AtTable()) player.Join(100, 2);
        player.Until([] { return SubGameSocket::m_bdisMessage; });
        const auto before = player.cards;
        player.ComeBack();
        player.Until([&] { return player.AtTable() && player.states > 0; });
        if (step >= IS_DIVIDE && step < IS_GAMEEND) {
            EXPECT_EQ(player.found.own, before.own);
            EXPECT_EQ(player.found.held, before.held);
        }
        const int hands = player.hands;
        player.Until([&] { return player.hands > hands; });
        if (HasFailure()) return;
    }
}

}  // namespace
