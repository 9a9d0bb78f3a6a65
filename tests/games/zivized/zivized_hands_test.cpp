// Whole hands of Zivized: by the rules alone, and at the practice server's tables.
#include <gtest/gtest.h>

#include <numeric>

#include "server/rooms/zivized_hand.h"
#include "tests/games/zivized/zivized_player.h"

namespace {

// Plays a hand to its end and checks after every play that no card is lost or doubled.
void PlayOut(ZivizedHand& hand) {
    // The cards played so far. Together with the cards still in the hands they must give the full
    // deal after each play.
    CardList gone;
    int turns = 0;
    while (!hand.IsOver()) {
        // A fatal assertion leaves only this function, so callers have to check HasFatalFailure
        // themselves.
        ASSERT_LT(++turns, 500) << "the hand never ends";
        // Play moves the turn on, so the seat is kept for the checks that follow.
        const int seat = hand.turn;
        // An empty pick means that the seat passes. No card moves then, so the count of cards
        // below is skipped.
        const CardList play = hand.Pick();
        if (play.empty()) {
            ASSERT_TRUE(hand.MayPass());
            hand.Pass();
            continue;
        }
        ASSERT_TRUE(hand.MayPlay(play));
        // Once someone is down to one card, a single card may only be played if it is the highest
        // of the hand. This has to be checked before Play takes the card out of the hand.
        if (play.size() == 1 && hand.checker.someoneHoldsOneCard()) {
            ASSERT_EQ(play.front(), hand.checker.GetMostCard(hand.hands[seat]));
        }
        hand.Play(play);
        gone.insert(gone.end(), play.begin(), play.end());
        CardList all = gone;
        for (const CardList& cards : hand.hands) all.insert(all.end(), cards.begin(), cards.end());
        // The set drops repeated cards. If it is as large as the list, no card exists twice; if
        // the list has 13 cards for each seat (26 or 52), none is missing.
        std::set<int> different;
        for (const CardFace& card : all) different.insert(card.Index());
        ASSERT_EQ(all.size(), hand.hands.size() * 13);
        ASSERT_EQ(different.size(), all.size());
        // The turn may stay with the seat only when the hand is over; it then names the winner,
        // which the callers rely on.
        ASSERT_TRUE(hand.IsOver() || hand.turn != seat);
    }
}

TEST(ZivizedRules, TwoHundredHandsEndWithAWinnerAndMoneyThatAddsUp) {
    for (unsigned seed = 1; seed <= 200; ++seed) {
        SCOPED_TRACE(seed);
        std::mt19937 random(seed);
        // The seed picks the rules as well as the cards, so that a failing seed in the trace is
        // enough to repeat a hand. Seed 7, for example, gives four seats, 3 as the second
        // argument, mission 7 and twoDown, while seed 8 gives a duel with mission 8.
        const int seats = seed % 4 ? 4 : 2;
        ZivizedHand hand(DealZivized(seats, random), static_cast<int>(seed) % seats,
                         seats == 2 ? ZivizedKind::kDuel : ZivizedKind::kFour);
        hand.mission = MISSION_TYPE_ZIVIZED(seed % 10);
        if (seed % 7 == 0) hand.checker.rank.twoDown = true;
        PlayOut(hand);
        // A fatal failure in PlayOut ends just that call. Without this line an unfinished hand
        // would be settled.
        if (HasFatalFailure()) return;
        const auto ranks = hand.Ranks(seed % 5 == 0);
        EXPECT_EQ(ranks[hand.turn], 1);
        const auto won = hand.Settle(ranks, 100, std::vector<int64_t>(seats, 5000));
        // What some win, the others lose. The int64_t start value also sets the type in which
        // accumulate adds up.
        EXPECT_EQ(std::accumulate(won.begin(), won.end(), int64_t{0}), 0);
        EXPECT_GT(won[hand.turn], 0);
        // Each seat owns 5000 here, and nobody may lose more than he owns.
        EXPECT_GE(*std::ranges::min_element(won), -5000);
    }
}

TEST(ZivizedRules, ThirteenCardStraightWinsWithoutPlaying) {
    std::mt19937 random(1);
    ZivizedHand one(DealZivizedRuns(4, 1, PT_ZIVIZED::PT_STRAIGHT13_FLUSH, random), 2, ZivizedKind::kFour);
    // The constructor already finds the dealt straight, so the hand is over before a card is
    // played and Settle can follow at once.
    EXPECT_TRUE(one.IsOver());
    EXPECT_EQ(one.special, std::vector{0});
    EXPECT_EQ(one.checker.Check_pattern(one.hands[0]), PT_ZIVIZED::PT_STRAIGHT13_FLUSH);
    // Each loser owes 400, but the last one owns just 100 and pays no more than that. The winner
    // gets what is really paid: 400 + 400 + 100 = 900.
    EXPECT_EQ(one.Settle(one.Ranks(false), 10, {900, 900, 900, 100}), (std::vector<int64_t>{900, -400, -400, -100}));
    ZivizedHand two(DealZivizedRuns(4, 2, PT_ZIVIZED::PT_STRAIGHT13, random), 2, ZivizedKind::kFour);
    EXPECT_EQ(two.special, (std::vector{0, 1}));
    EXPECT_EQ(two.checker.Check_pattern(two.hands[1]), PT_ZIVIZED::PT_STRAIGHT13);
    // Two seats win at once. The losers pay 400 each, and the 800 are shared equally by the
    // winners.
    EXPECT_EQ(two.Settle(two.Ranks(false), 10, {900, 900, 900, 900}), (std::vector<int64_t>{400, 400, -400, -400}));
}

// The window is opened once for the whole suite and draws offscreen, while FreshDevice is set up
// again for each test.
struct ZivizedTables : FreshDevice {
    static void SetUpTestSuite() { Window::Open({.offscreen = true}); }
    static void TearDownTestSuite() { Window::Close(); }
};

using enum GAME_STEP_ZIVIZED;

// Checks that the table shows the cards that the server sent.
void ExpectAsTold(const ZivizedPlayer& player) {
    // A multiset keeps repeated cards, so a card that is shown twice makes the comparison fail; a
    // plain set would hide it.
    std::multiset<int> shown;
    for (const auto& card : CardManager_01::Instance->hands[0].lHand) shown.insert(card->Face().Index());
    EXPECT_EQ(shown, std::multiset<int>(player.cards.own.begin(), player.cards.own.end()));
    for (const auto& [serial, count] : player.cards.held)
        EXPECT_EQ(Player_01::FindBySerial(serial)->Hand().lHand.size(), count) << "player " << serial;
    EXPECT_EQ(CardManager_01::Instance->_check_zivized._lReg, player.cards.top);
}

void PlayHands(const char* game, int count) {
    SCOPED_TRACE(game);
    // The server waits longer for a turn than the test does, so that the test fails if a turn can't be played.
    PracticeServer server({.data = Resources::Shipped(), .seed = 7, .hurry = 0, .turnTime = 200'000});
    ZivizedPlayer player(server, game);
    player.Join(100, 2);
    // The callback refers to the local player and runs within Until, so the table is compared at
    // each of the player's turns and not just between hands.
    player.onTurn = [&] { ExpectAsTold(player); };
    for (int hand = 1; hand <= count && !testing::Test::HasFailure(); ++hand) {
        SCOPED_TRACE(hand);
        // It isn't enough that the hand has been counted: the money is compared only once the
        // table has reached its last step too.
        player.Until([&] { return player.hands == hand && Table().gStep == IS_STOP; });
        for (const auto& [serial, money] : player.money) EXPECT_EQ(Player_01::FindBySerial(serial)->l_Money, money);
        EXPECT_EQ(Player_01::players[0]->l_Money, player.Purse());
    }
}

TEST_F(ZivizedTables, HandsArePlayedToTheEndOneAfterTheOther) {
    const char* wanted = std::getenv("ZIVIZED_HANDS");
    // The variable allows longer runs than the usual five hands. Text that isn't a number becomes
    // 0, and then no hand is played.
    const int count = wanted ? std::atoi(wanted) : 5;
    PlayHands("41", count);
    PlayHands("40", count);
}

// Loses the connection again and again, each time at another step.
TEST_F(ZivizedTables, AfterALostConnectionTheHandStandsAsBefore) {
    std::vector<GAME_STEP_ZIVIZED> steps{
        IS_CHOICE_CARD,   IS_DIVIDE,  IS_MISSION_START, IS_FIRST_REG, IS_FIRST_REG_WAIT, IS_REG_WAIT, IS_NEXT_WAIT,
        IS_PATTERN_CLEAR, IS_GAMEEND, IS_OPEN,          IS_RESULT,    IS_STOP_WAIT,      IS_STOP};
    // The order of the games matters: the duel's extra steps are added to the list after the first
    // round. With "40" in front, "41" would wait for steps that it doesn't go through.
    for (const char* game : {"41", "40"}) {
        PracticeServer server({.data = Resources::Shipped(), .seed = 3, .hurry = 0});
        ZivizedPlayer player(server, game);
        player.onTurn = [&] { ExpectAsTold(player); };
        for (const GAME_STEP_ZIVIZED step : steps) {
            SCOPED_TRACE(fmt::format("{} at step {}", game, static_cast<int>(step)));
            // The wish comes before joining, so that the first hand can already be cut at its
            // earliest steps. In later rounds the player is usually still at the table and just
            // plays on.
            server.Wish(CutAt(step));
            if (!player.AtTable()) player.Join(100, 2);
            player.Until([] { return SubGameSocket::m_bdisMessage; });
            // This has to be a copy, made before ComeBack, because the player goes on updating his
            // cards from the messages that follow.
            auto before = player.cards;
            // The pass that ended the trick may have been the last message received.
            const bool mayBeCleared = step == IS_NEXT_WAIT;
            player.ComeBack();
            // Being at the table isn't enough; the cards can be compared only after a game state
            // has arrived.
            player.Until([&] { return player.AtTable() && player.states > 0; });
            if (mayBeCleared && player.found.top.empty()) before.top.clear();
            // The cards are compared from IS_DIVIDE up to the step before IS_STOP_WAIT. This
            // relies on the order of the values in the enum.
            if (step >= IS_DIVIDE && step < IS_STOP_WAIT) {
                EXPECT_EQ(player.found.own, before.own);
                EXPECT_EQ(player.found.held, before.held);
                EXPECT_EQ(player.found.top, before.top);
            }
            // Counted after the return, so that one more hand has to end: the table must not only
            // look right but also be playable.
            const int hands = player.hands;
            player.Until([&] { return player.hands > hands && Table().gStep == IS_STOP; });
            EXPECT_EQ(Player_01::players[0]->l_Money, player.Purse());
        }
        // Only the duel goes through these steps.
        steps.insert(steps.end(), {IS_OPEN_REGCARDSCORE, IS_OPEN_END, IS_OPEN_PENALTY_11OVERCARD, IS_OPEN_PENALTY_JOKBO,
                                   IS_OPEN_PENALTY_2CARD_END, IS_OPEN_PENALTY_MISSION_END});
    }
}

TEST_F(ZivizedTables, AHandIsPlayedByTaps) {
    for (const char* game : {"41", "40"}) {
        SCOPED_TRACE(game);
        PracticeServer server({.data = Resources::Shipped(), .seed = 5, .hurry = 0});
        ZivizedPlayer player(server, game);
        // From here on the player makes no move of his own; choices and plays have to come from
        // the taps below.
        player.plays = false;
        player.Join(100, 1);
        Driver driver{{.frame = 0.03}};
        int taps = 0;
        // Returns whether the button could be tapped, so that the caller can turn to another one.
        // The count is raised first and is therefore above 0 when it is compared.
        const auto tap = [&](const char* name) {
            if (!driver.CanTap(name)) return false;
            driver.Tap(name);
            return ++taps > 0;
        };
        while (player.hands < 2) {
            player.Frame();
            driver.Frames(1);
            if (!CardManager_01::Instance->lChoice.empty()) tap("choice3");
            // While the thrown cards are on their way, the turn may still seem to be the player's,
            // and a second tap would act on an outdated hand.
            if (!CardManager_01::Instance->hands[0]._bIs_Turn || Table().bReggingCard) continue;
            ExpectAsTold(player);
            // The hint raises a play if there is one. After half a second for the cards to move, a
            // throw is tried first and a pass only if that isn't possible.
            tap("btnHint");
            driver.Run(0.5);
            if (!tap("btnThrow")) tap("btnPass");
            driver.Run(0.2);
        }
        // Guards against hands that come to an end without the buttons having been used.
        EXPECT_GT(taps, 10);
    }
}

// The practice server brings about rare events on request.
TEST_F(ZivizedTables, RequestedRareEventsArriveAndPlayGoesOn) {
    // The wishes for each hand, and the message that each wish brings.
    const std::vector<std::map<std::string, int>> hands{{{"refuse play", R_41_CARDREGERROR::id},
                                                         {"two down", R_41_CARDREG::id},
                                                         {"mission 3", R_41_MISSIONSTATE::id},
                                                         {"jackpot preview", R_41_JACKPOTPREVIEW::id},
                                                         {"jackpot open", R_41_JACKPOTOPEN::id},
                                                         {"jackpot move", R_41_JACKPOTPOS::id},
                                                         {"jackpot win", R_41_RESULTJACKPOT::id},
                                                         {"tie", R_41_RESULT::id}},
                                                        {{"straight 13", R_41_SP_REG::id}},
                                                        {{"straight 13 flush", R_41_SP_REG::id}},
                                                        {{"two special hands", R_41_SP_REG::id}},
                                                        {{"system jackpot", R_41_SYSTEMJACKPOT::id},
                                                         {"mission 2", R_41_SETMISSION::id},
                                                         {"away", R_41_AFK::id},
                                                         {"room change", R_41_INTOROOMOK::id}},
                                                        {}};
    for (const char* game : {"41", "40"}) {
        PracticeServer server({.data = Resources::Shipped(), .seed = 11, .hurry = 0});
        ZivizedPlayer player(server, game);
        player.Join(100, 1);
        for (const auto& wishes : hands) {
            // Messages from the hand before must not count as answers to the new wishes.
            player.heard.clear();
            for (const auto& [wish, message] : wishes) server.Wish(wish);
            // The map runs through the wishes by name, not in the order of a hand. That does no
            // harm, because heard still holds a message that came earlier.
            for (const auto& [wish, message] : wishes) {
                SCOPED_TRACE(fmt::format("{} {}", game, wish));
                // The remainder drops the leading digits of the id, so the ids of game 41 serve
                // for game 40 as well.
                player.Until([&] { return player.heard.contains(message % 10'000); });
            }
            // Auto play may have been switched on along the way, for example by "away", and is
            // ended before the next hand.
            if (Table()._bAuto) SendToRoom<S_REQ_AFKOFF>();
            const int before = player.hands;
            player.Until([&] { return player.hands > before && Table().gStep == IS_STOP; });
        }
        // The last change of money may still be on its way, so the test waits for it instead of
        // comparing at once.
        player.Until([&] { return Player_01::players[0]->l_Money == player.Purse(); });
    }
}

TEST_F(ZivizedTables, AutoPlayStartsWhenThePlayersTimeRunsOut) {
    PracticeServer server({.data = Resources::Shipped(), .seed = 2, .hurry = 0, .turnTime = 30});
    ZivizedPlayer player(server, "41");
    player.Join(100, 1);
    player.Until([] { return !CardManager_01::Instance->hands[0].lHand.empty(); });
    // The player acts for himself until he has his cards. After that his turns go unanswered, so
    // that the short turn time runs out.
    player.plays = false;
    player.Until([&] { return player.heard.contains(R_41_AFK::id % 10'000); });
    EXPECT_TRUE(Table()._bAuto);
    const int before = player.hands;
    player.Until([&] { return player.hands > before && Table().gStep == IS_STOP; });
}

TEST_F(ZivizedTables, OtherPlayersAnswerAndLeavingWaitsForTheHandsEnd) {
    PracticeServer server({.data = Resources::Shipped(), .seed = 4, .hurry = 0});
    ZivizedPlayer player(server, "41");
    player.Join(100, 1);
    player.Until([] { return !CardManager_01::Instance->hands[0].lHand.empty(); });
    player.plays = false;
    // The unanswered turn keeps the hand open while the requests below are sent and answered.
    player.Until([] { return CardManager_01::Instance->hands[0]._bIs_Turn; });
    const auto expect = [&](int message) { player.Until([&] { return player.heard.contains(message % 10'000); }); };
    SendToRoom<S_REQ_CHAT>([](auto& chat) { chat.szMSG = "Hello"; });
    const std::string other = Player_01::players[1]->Hand().szID;
    SendToRoom<S_EMO_TOSEND>([&](auto& thrown) { thrown.szTOID = other; });
    SendToRoom<S_REQ_USERINFO>([&](auto& who) { who.szID = other; });
    SendToTable<zivized::S_VIEW_CARDCNT>([](auto&) {});
    for (const int message : {R_41_CHAT::id, R_41_EMO_TOSEND::id, R_41_USERINFO::id, R_41_VIEW_CARDCNT::id})
        expect(message);
    SendToRoom<S_OUTTOSESSIONROOM>();
    // Leaving in the middle of a hand is only booked; the player stays until the hand ends.
    expect(R_41_EXITBOOKING::id);
    // The jackpot has to be wished for as well, so that the hand reaches the step at which the
    // connection is cut.
    server.Wish("jackpot win");
    server.Wish(CutAt(IS_RESULT_JACKPOT));
    // The open turn is now played, otherwise the hand wouldn't get to the cut.
    player.plays = true;
    player.ComeBackOnceCut();
    player.Until([&] { return player.AtTable(); });
    // The booked exit has to outlast the lost connection: the player is back at the table first
    // and goes to the lobby after the hand.
    player.Until([] { return World::CurrentScene() == "Lobby"; });
    EXPECT_EQ(player.hands, 1);
    player.SignIn();
    player.plays = false;
    player.Join(100, 1);  // at a new table
    // The booking must not carry over: at the new table the player is offered cards to choose from
    // again.
    player.Until([] { return !CardManager_01::Instance->lChoice.empty(); });
}

}  // namespace
