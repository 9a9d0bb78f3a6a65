// The table for two as a person plays it, by taps and swipes, and what comes there only now and then.
#include <gtest/gtest.h>

#include "tests/games/tienlen_solo/solo_fingers.h"

namespace {

using enum GAME_STEP_ZIVIZED;

struct SoloByHand : FreshDevice {
    SoloEdition edition;
    Driver driver{{.frame = 0.03}};
    static void SetUpTestSuite() { Window::Open({.offscreen = true}); }
    static void TearDownTestSuite() { Window::Close(); }
    // `fingers` is built from `driver`, and members are constructed in the order of their
    // declaration, so it has to stay below it.
    SoloFingers fingers{driver};
};

TEST_F(SoloByHand, HandsArePlayedByTapsAndSwipes) {
    PracticeServer server({.data = Resources::Shipped(), .seed = 5, .hurry = 0});
    SoloPlayer player(server, "41");
    player.plays = false;
    player.Join(100, 1);
    int turns = 0;
    // A failed expectation ends the loop as well, because a hand that cannot go on would otherwise
    // keep it running.
    while (player.hands < 2 && !HasFailure()) {
        player.Frame();
        driver.Frames(1);
        fingers.PickForTheLead();
        if (!fingers.MayPlay()) continue;
        driver.Run(0.3);
        // The argument alternates, false on the first turn and true on the second, so both ways of
        // playing a turn are used.
        fingers.PlayTurn(++turns % 2 == 0);
        driver.Run(0.3);
    }
    EXPECT_GT(turns, 4);
}

TEST_F(SoloByHand, RequestedRareEventsArriveAndPlayGoesOn) {
    // Each hand's wishes, and the kinds of messages that they bring.
    const std::vector<std::map<std::string, int>> hands{
        {{"join in mid-hand", R_41_GAMESTATE::id}, {"refuse play", R_41_CARDREGERROR::id}},
        {{"held two", R_41_CARDOPEN::id},
         {"mission 3", R_41_SETMISSION::id},
         {"jackpot preview", R_41_JACKPOTPREVIEW::id},
         {"jackpot open", R_41_JACKPOTOPEN::id},
         {"jackpot move", R_41_JACKPOTPOS::id},
         {"jackpot win", R_41_RESULTJACKPOT::id}},
        {{"straight 13", R_41_SP_REG::id}},
        {{"straight 13 flush", R_41_SP_REG::id}},
        {{"two special hands", R_41_SP_REG::id}},
        {{"system jackpot", R_41_SYSTEMJACKPOT::id}},
        {}};
    PracticeServer server({.data = Resources::Shipped(), .seed = 11, .hurry = 0});
    SoloPlayer player(server, "41");
    for (const auto& wishes : hands) {
        // Three hands in a row wait for R_41_SP_REG, so a message kept from the hand before would
        // end the next wait at once.
        player.heard.clear();
        for (const auto& [wish, message] : wishes) server.Wish(wish);
        if (!player.AtTable()) player.Join(100, 1);
        for (const auto& [wish, message] : wishes) {
            SCOPED_TRACE(wish);
            // `heard` holds the ids without the game's number in front, so an id such as 410121 is
            // looked up as 121.
            player.Until([&] { return player.heard.contains(message % 10'000); });
        }
        // The count is read after the wished messages have come, and the wait below also asks for
        // IS_STOP, so the next wishes are made at a stopped table.
        const int before = player.hands;
        player.Until([&] { return player.hands > before && Table().gStep == IS_STOP; });
    }
    player.Until([&] { return Player_02::players[0]->l_Money == player.Purse(); });
}

}  // namespace
