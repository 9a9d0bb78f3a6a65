// Whole hands of Zivized: by the rules alone, and at the practice server's tables.
#include <gtest/gtest.h>

#include <numeric>

#include "server/zivized_hand.h"
#include "tests/zivized_player.h"

namespace {

// Plays a hand to its end and checks at every turn that no card is lost or doubled.
void PlayOut(ZivizedHand& hand) {
    // The cards played so far. Together with those still held they must make up the whole deal
    // after each play.
    CardList gone;
    int turns = 0;
    while (!hand.IsOver()) {
        // A limit for hands that would go round forever.
        ASSERT_LT(++turns, 500) << "nobody gets rid of his cards";
        const int seat = hand.turn;
        const CardList play = hand.Pick();
        if (play.empty()) {
            // An empty pick means that the seat wants to pass, which the rules must allow at this
            // point.
            ASSERT_TRUE(hand.MayPass());
            hand.Pass();
            continue;
        }
        ASSERT_TRUE(hand.MayPlay(play));
        hand.Play(play);
        gone.insert(gone.end(), play.begin(), play.end());
        CardList all = gone;
        for (const CardList& cards : hand.hands) all.insert(all.end(), cards.begin(), cards.end());
        // The number of cards alone would not reveal one card lost and another doubled; the number
        // of different ones does. Four seats hold 52 in all, two hold 26.
        std::set<int> different;
        for (const CardFace& card : all) different.insert(card.Index());
        ASSERT_EQ(all.size(), hand.hands.size() * 13);
        ASSERT_EQ(different.size(), all.size());
        // The turn moves on after a play, except after the last one: then it stays with the
        // winner, on which the caller relies when it reads ranks[hand.turn].
        ASSERT_TRUE(hand.IsOver() || hand.turn != seat);
    }
}

TEST(ZivizedRules, TwoHundredHandsEndWithAWinnerAndMoneyThatAddsUp) {
    for (unsigned seed = 1; seed <= 200; ++seed) {
        SCOPED_TRACE(seed);
        std::mt19937 random(seed);
        // Every fourth seed plays with two seats. The divisors 4, 10, 7 and 5 repeat together
        // after 140 seeds, so 200 seeds meet each combination of seats, mission, twoDown and the
        // flag for Ranks that they can form.
        const int seats = seed % 4 ? 4 : 2;
        ZivizedHand hand(DealZivized(seats, random), static_cast<int>(seed) % seats);
        hand.mission = MISSION_TYPE_ZIVIZED(seed % 10);
        if (seed % 7 == 0) hand.checker.rank.twoDown = true;
        PlayOut(hand);
        // A failed ASSERT leaves just PlayOut, so the test has to stop here itself.
        if (HasFatalFailure()) return;
        const auto ranks = hand.Ranks(seed % 5 == 0);
        EXPECT_EQ(ranks[hand.turn], 1);
        const auto won = hand.Settle(ranks, 100, std::vector<int64_t>(seats, 5000));
        EXPECT_EQ(std::accumulate(won.begin(), won.end(), int64_t{0}), 0);
        EXPECT_GT(won[hand.turn], 0);
        // Each seat brought 5000, and nobody can lose more than he has.
        EXPECT_GE(*std::ranges::min_element(won), -5000);
    }
}

TEST(ZivizedRules, ARunOfThirteenEndsTheHandBeforeItBegins) {
    std::mt19937 random(1);
    ZivizedHand one(DealZivizedRuns(4, 1, PT_ZIVIZED::PT_STRAIGHT13_FLUSH, random), 2);
    EXPECT_TRUE(one.IsOver());
    // The list of seats that were dealt a run; here it is seat 0, although the hand was given seat
    // 2 to begin.
    EXPECT_EQ(one.special, std::vector{0});
    EXPECT_EQ(one.checker.Check_pattern(one.hands[0]), PT_ZIVIZED::PT_STRAIGHT13_FLUSH);
    // Seats 1 and 2 pay 400 each and seat 3 pays the 100 it has, so the winner gets 400 + 400 +
    // 100 = 900.
    EXPECT_EQ(one.Settle(one.Ranks(false), 10, {900, 900, 900, 100}), (std::vector<int64_t>{900, -400, -400, -100}));
    ZivizedHand two(DealZivizedRuns(4, 2, PT_ZIVIZED::PT_STRAIGHT13, random), 2);
    EXPECT_EQ(two.special, (std::vector{0, 1}));
    EXPECT_EQ(two.checker.Check_pattern(two.hands[1]), PT_ZIVIZED::PT_STRAIGHT13);
    // With two winners, the 800 from the two losers is shared equally.
    EXPECT_EQ(two.Settle(two.Ranks(false), 10, {900, 900, 900, 900}), (std::vector<int64_t>{400, 400, -400, -400}));
}

struct ZivizedTables : FreshDevice {
    static void SetUpTestSuite() { Window::Open({.offscreen = true}); }
    static void TearDownTestSuite() { Window::Close(); }
};

using enum GAME_STEP_ZIVIZED;

// What the table shows is what the server said.
void ExpectAsTold(const ZivizedPlayer& player) {
    // A multiset, because the table may order the cards differently from the server, while a card
    // shown twice must still be noticed.
    std::multiset<int> shown;
    for (const auto& card : CardManager_01::Instance->hands[0].lHand) shown.insert(card->Face().Index());
    EXPECT_EQ(shown, std::multiset<int>(player.own.begin(), player.own.end()));
    // Of the other seats just the number of cards is compared.
    for (const auto& [serial, count] : player.held)
        EXPECT_EQ(Player_01::FindBySerial(serial)->Hand().lHand.size(), count) << "player " << serial;
    EXPECT_EQ(CardManager_01::Instance->_check_zivized._lReg, player.top);
}

int64_t MoneyAtServer(ZivizedPlayer& player, PracticeServer& server) {
    int64_t money = 0;
    // The account is read inside InServer and copied out through the reference, so the call must
    // have finished before the return.
    player.InServer([&] { money = server.players["ana"].money; });
    return money;
}

void PlayHands(const char* game, int count) {
    SCOPED_TRACE(game);
    PracticeServer server({.data = Resources::Shipped(), .seed = 7, .hurry = 0});
    ZivizedPlayer player(server, game);
    player.Join(100, 2);
    // Set before the first hand, so that table and server are compared at the turns and not just
    // at the end.
    player.onTurn = [&] { ExpectAsTold(player); };
    for (int hand = 1; hand <= count && !testing::Test::HasFailure(); ++hand) {
        SCOPED_TRACE(hand);
        // Waiting for the count of hands is not enough: the table must also have reached its
        // resting step before the money it shows is read.
        player.Until([&] { return player.hands == hand && Table().gStep == IS_STOP; });
        for (const auto& [serial, money] : player.money) EXPECT_EQ(Player_01::FindBySerial(serial)->l_Money, money);
        // The check above uses what the player was told; this one uses the server's own account.
        EXPECT_EQ(Player_01::players[0]->l_Money, MoneyAtServer(player, server));
    }
}

TEST_F(ZivizedTables, HandsArePlayedToTheEndOneAfterTheOther) {
    const char* wanted = std::getenv("ZIVIZED_HANDS");
    // Ten hands of each game unless the variable gives another number. Text that is no number
    // counts as 0, and then no hand is played.
    const int count = wanted ? std::atoi(wanted) : 10;
    PlayHands("41", count);
    PlayHands("40", count);
}

}  // namespace
