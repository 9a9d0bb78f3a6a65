// Whole hands of Susun at the practice server's table.
#include <gtest/gtest.h>

#include "games/table/room/room_link.h"
#include "games/table/tournament/rebuy_panel.h"
#include "tests/games/susun/susun_player.h"

namespace {

using enum GAME_STEP_05;

// The window opens offscreen once for the whole suite and closes after its last test. The tests
// below make their own server and player, so seeds and wishes don't carry over from one to the
// next.
struct SusunTables : FreshDevice {
    static void SetUpTestSuite() { Window::Open({.offscreen = true}); }
    static void TearDownTestSuite() { Window::Close(); }
};

// Compares sets, so the order in the slots doesn't matter. A lost card is missing from the set,
// and a doubled one leaves it smaller than the set that was dealt, so both are noticed.
void ExpectOwnCards(const SusunPlayer& player) {
    std::set<int> shown;
    for (const int card : CardManager_05::Instance->Own()) shown.insert(PlainCard(card));
    EXPECT_EQ(shown, player.dealt);
}

// Checks the table against the amounts that SusunPlayer::Listen stored by serial from the last
// R_36_RESULT. Call it after a result has come, because the loop has nothing to check while
// `money` is empty.
void ExpectMoney(SusunPlayer& player) {
    for (const auto& [serial, money] : player.money) EXPECT_EQ(Player_05::FindBySerial(serial)->l_Money, money);
    // During auto play the server may already have played the next hand.
    if (!Susun()._bAuto) {
        EXPECT_EQ(Player_05::players[0]->l_Money, player.Purse());
    }
}

// SUSUN_HANDS sets how many hands are played, and six are played without it. Text that is not a
// number becomes 0, which plays no hand at all.
TEST_F(SusunTables, HandsArePlayedToTheEndOneAfterTheOther) {
    const char* wanted = std::getenv("SUSUN_HANDS");
    const int count = wanted ? std::atoi(wanted) : 6;
    PracticeServer server({.data = Resources::Shipped(), .seed = 7, .hurry = 0});
    SusunPlayer player(server);
    // Has to be set before Ana plays, because Act calls onMade just before it confirms her cards.
    // This is the last moment at which the table's own order can be compared with the deal.
    player.onMade = [&] { ExpectOwnCards(player); };
    player.Join(100);
    // One failed hand ends the loop, so that a mistake isn't reported again for all the hands
    // after it.
    for (int hand = 1; hand <= count && !HasFailure(); ++hand) {
        SCOPED_TRACE(hand);
        // Both conditions are needed: `hands` goes up as soon as R_36_RESULT arrives, while the
        // table reaches IS_STOP in a message of its own.
        player.Until([&] { return player.hands == hand && Susun().gStep == IS_STOP; });
        EXPECT_EQ(std::set<int>(player.confirmed.begin(), player.confirmed.end()), player.dealt);
        EXPECT_TRUE(CheckOrder(player.confirmed).IsInOrder());
        ExpectMoney(player);
    }
}

// The first exchange is a drag, the others are two taps each.
TEST_F(SusunTables, AHandIsPlayedByTapsAndDrags) {
    PracticeServer server({.data = Resources::Shipped(), .seed = 11, .hurry = 12, .turnTime = 200'000});
    SusunPlayer player(server);
    // The driver's taps and drags have to make all of Ana's moves in this test, and the long turn
    // time leaves room for them.
    player.plays = false;
    player.Join(100, 2);
    Driver driver;
    driver.Wait("m_btnChangeLine", 60);
    const auto before = CardManager_05::Instance->Own();
    driver.Tap("m_btnChangeLine");
    driver.Run(0.5);
    // The button trades the back line for the middle line, so the card from slot 0 must now be in
    // slot 5 and the one from slot 4 in slot 9.
    for (int slot = 0; slot < 5; ++slot) EXPECT_EQ(CardManager_05::Instance->Own()[slot + 5], before[slot]);
    // The goal is worked out once and then kept. Cards of equal worth may be placed according to
    // the order they are given in, so a new goal after each exchange could keep moving.
    const auto wanted = Arrange(CardManager_05::Instance->Own());
    const auto name = [](auto slot) { return "Card" + std::to_string(slot + 1); };
    bool dragged = false;
    for (int slot = 0; slot < kSlots; ++slot) {
        const auto own = CardManager_05::Instance->Own();
        if (own[slot] == wanted[slot]) continue;
        // The slots before this one are already right, so the wanted card lies further back. If it
        // is in slot 7 while slot 0 is being filled, cards 0 and 7 change places and slot 0 isn't
        // touched again.
        const auto from = std::ranges::find(own, wanted[slot]) - own.begin();
        // std::exchange returns the old value, so the first card that is out of place is dragged
        // and the later ones are tapped.
        if (!std::exchange(dragged, true)) {
            const Vec2 to = Places_05::Arranging(slot);
            driver.Drag(name(from), to.x, to.y);
        } else {
            driver.Tap(name(from));
            driver.Tap(name(slot));
        }
        driver.Run(0.3);
        EXPECT_EQ(CardManager_05::Instance->Own()[slot], wanted[slot]);
    }
    // Ends the test here if the button is off, since the waits below count on Ana's order having
    // been confirmed.
    ASSERT_TRUE(driver.CanTap("m_objXepButton"));
    driver.Tap("m_objXepButton");
    player.Until([&] { return player.hands > 0 && Susun().gStep == IS_STOP; });
    // Waits until the server has booked the result.
    player.Until([&] { return player.Purse() == Player_05::players[0]->l_Money; });
    EXPECT_EQ(player.confirmed, wanted);
    EXPECT_EQ(player.hands, 1);
    ExpectMoney(player);
}

TEST_F(SusunTables, PlayGoesOnAfterRequestedRareEvents) {
    PracticeServer server({.data = Resources::Shipped(), .seed = 5, .hurry = 0});
    SusunPlayer player(server);
    int hand = 0;
    for (const char* wish :
         {"foul", "all foul", "dragon", "six pairs", "three straights", "three flushes", "scoop", "scooped",
          "jackpot preview", "jackpot open", "jackpot move", "jackpot win", "room change", "away"}) {
        SCOPED_TRACE(wish);
        // The wish is made before Ana joins, so that it is already known when her first hand
        // begins.
        server.Wish(wish);
        if (!player.AtTable()) player.Join(100);
        ++hand;
        // Waits for two more results per wish: with 2 hands played, `hand` becomes 3 and the wait
        // ends at the fourth. The second hand shows that play goes on after the event. Ana may
        // lose her seat on the way, hence the check that she is at the table.
        player.Until([&] { return player.hands > hand && player.AtTable() && Susun().gStep == IS_STOP; });
        hand = player.hands;
        ExpectMoney(player);
    }
}

// Asks to leave while the cards are being arranged. The hand must still be counted exactly once
// before the lobby opens, and the second round adds a lost connection at IS_STOP, after which Ana
// first returns to the table.
TEST_F(SusunTables, LeavingMidHandTakesEffectAfterTheHand) {
    for (const bool cut : {false, true}) {
        SCOPED_TRACE(cut ? "the connection is lost after the hand" : "");
        PracticeServer server({.data = Resources::Shipped(), .seed = 9, .hurry = 0});
        SusunPlayer player(server);
        player.Join(100);
        player.Until([] { return CardManager_05::Instance->IsArranging(); });
        SendToRoom<S_OUTTOSESSIONROOM>();
        if (cut) {
            server.Wish(CutAt(IS_STOP));
            player.ComeBackOnceCut();
            player.Until([&] { return player.AtTable(); });
        }
        player.Until([] { return World::CurrentScene() == "Lobby"; });
        EXPECT_EQ(player.hands, 1);
    }
}

// Ana asks to leave before she has arranged any cards.
TEST_F(SusunTables, AskingToLeaveArrangesTheCardsWithoutDelay) {
    PracticeServer server({.data = Resources::Shipped(), .seed = 9, .hurry = 0, .turnTime = 200'000});
    SusunPlayer player(server);
    player.plays = false;
    player.Join(100);
    player.Until([] { return CardManager_05::Instance->IsArranging(); });
    SendToRoom<S_OUTTOSESSIONROOM>();
    player.Until([] { return World::CurrentScene() == "Lobby"; });
    EXPECT_TRUE(CheckOrder(player.confirmed).IsInOrder());
}

// In the first hand Ana's cards stay as they were dealt. From the second hand on the server arranges them.
TEST_F(SusunTables, AutoPlayStartsAfterTwoHandsAway) {
    // The short turn time lets Ana's turns run out quickly. The seed matters too: the first hand
    // has to be dealt out of order, or the check that nobody arranged it would fail.
    PracticeServer server({.data = Resources::Shipped(), .seed = 9, .hurry = 0, .turnTime = 300});
    SusunPlayer player(server);
    player.plays = false;
    player.Join(100);
    player.Until([&] { return player.hands == 1; });
    EXPECT_FALSE(Susun()._bAuto);
    EXPECT_FALSE(CheckOrder(player.confirmed).IsInOrder());
    for (const int hand : {2, 3}) {
        player.Until([&] { return player.hands == hand; });
        EXPECT_TRUE(Susun()._bAuto);
        EXPECT_TRUE(CheckOrder(player.confirmed).IsInOrder()) << hand;
    }
    Driver driver;
    driver.Tap("ClickCloseAfk");
    player.Until([] { return !Susun()._bAuto; });
}

TEST_F(SusunTables, BrokePlayerGetsGoldAfterReconnecting) {
    PracticeServer server({.data = Resources::Shipped(), .seed = 6, .hurry = 0});
    SusunPlayer player(server);
    // The money is set before Ana joins, so that she sits down with little enough for one scooped
    // hand to take all of it.
    player.InServer([&] { server.players["ana"].money = 2'000; });
    server.Wish("scooped");
    player.Join(100);
    player.Until([] { return CardManager_05::Instance->IsArranging(); });
    // The cut comes at IS_STOP so that the result of the lost hand has arrived and Ana's 0 is on
    // record before the connection goes.
    server.Wish(CutAt(IS_STOP));
    player.Until([] { return SubGameSocket::m_bdisMessage; });
    EXPECT_EQ(player.money[Susun().nMySerial], 0);
    player.ComeBack();
    player.Until([&] { return player.AtTable() && CardManager_05::Instance->IsArranging(); });
    EXPECT_GT(Player_05::players[0]->l_Money, 0);
}

// Loses the connection again and again, each time at another step.
TEST_F(SusunTables, AfterALostConnectionTheHandGoesOn) {
    PracticeServer server({.data = Resources::Shipped(), .seed = 3, .hurry = 0});
    SusunPlayer player(server);
    for (const GAME_STEP_05 step : {IS_DIVIDE, IS_MAKE, IS_MAKE_WAIT, IS_CARDINFO, IS_MAUBINH, IS_RESULT_1, IS_RESULT_2,
                                    IS_RESULT_3, IS_RESULT_ALLKILL, IS_RESULT_TOTAL, IS_STOP_WAIT, IS_STOP}) {
        SCOPED_TRACE(static_cast<int>(step));
        // An ordinary hand need not pass through the steps for special hands and scoops. The
        // wishes bring them about, so that the cut has a step to wait for.
        if (step == IS_MAUBINH) server.Wish("six pairs");
        if (step == IS_RESULT_ALLKILL) server.Wish("scooped");
        server.Wish(CutAt(step));
        if (!player.AtTable()) player.Join(100);
        player.ComeBackOnceCut();
        // Listen sets `states` back to 0, so a value above 0 means that the table has received its
        // state since listening began again.
        player.Until([&] { return player.AtTable() && player.states > 0; });
        // Ana holds cards from the deal up to the total, and the comparison relies on the order of
        // the steps in the enum. `dealt` still has her cards, because only a new R_36_DIVIDE
        // clears it.
        if (step >= IS_DIVIDE && step < IS_STOP_WAIT) ExpectOwnCards(player);
        const int hands = player.hands;
        player.Until([&] { return player.hands > hands && Susun().gStep == IS_STOP; });
        ExpectMoney(player);
    }
}

// Asks for the table's state again, as a returning player does.
TEST_F(SusunTables, CardOrderIsFinalOnceTheServerHasSentIt) {
    PracticeServer server({.data = Resources::Shipped(), .seed = 5, .turnTime = 1000});
    SusunPlayer player(server);
    player.plays = false;
    std::vector<R_36_CARDINFO> told;
    player.onTable = [&] {
        player.Hear<R_36_DIVIDE>([&](const auto&) { told.clear(); });
        player.Hear<R_36_CARDINFO>([&](const auto& info) {
            told.push_back(info);
            // Asks only after the first card message. The answer brings a second one, which would
            // otherwise ask again, and so on without end.
            if (told.size() == 1) SendToRoom<S_GAMESYNC>();
        });
        player.Hear<R_GAMESTEP<36>>([&](const auto& step) {
            // Once the order is known and the step has come, Ana sends her cards in reverse. The
            // server must ignore them, so both card messages have to agree.
            if (step.nSTEP != IS_CARDINFO || told.empty()) return;
            S_36_CARDINFO other{.lCARD = told[0].lCARD};
            std::ranges::reverse(other.lCARD);
            other.send();
        });
    };
    player.Join(100);
    player.Until([&] { return told.size() == 2; });
    EXPECT_EQ(CardsOf(told[0].lCARD), CardsOf(told[1].lCARD));
}

// The server's first arrangement comes twice. No card may be lost or doubled. The other players are still arranging
// their cards meanwhile.
TEST_F(SusunTables, ServerArrangesTheCardsDuringAutoPlay) {
    PracticeServer server({.data = Resources::Shipped(), .seed = 13, .hurry = 12, .turnTime = 200'000});
    SusunPlayer player(server);
    player.plays = false;
    server.Wish("auto twice");
    player.Join(100);
    player.Until([] { return CardManager_05::Instance->IsArranging() && Susun().gStep == IS_MAKE_WAIT; });
    Driver driver;
    // Ends with auto play on, because Ana doesn't play herself and the hand would otherwise wait
    // for the long turn time. The half second after each tap gives the cards time to move before
    // they are counted.
    for (const bool on : {true, false, true}) {
        driver.Tap("btnAuto");
        player.Until([=] { return Susun()._bAuto == on; });
        player.Until([until = Clock::Now() + 0.5] { return Clock::Now() > until; });
        ExpectOwnCards(player);
    }
    player.Until([&] { return player.hands > 0 && Susun().gStep == IS_STOP; });
    EXPECT_EQ(std::set<int>(player.confirmed.begin(), player.confirmed.end()), player.dealt);
    EXPECT_TRUE(CheckOrder(player.confirmed).IsInOrder());
    player.Until([&] { return player.Purse() == Player_05::players[0]->l_Money; });
    ExpectMoney(player);
}

// Ana switches auto play on only when all other players are ready.
TEST_F(SusunTables, NobodyWaitsForAutoPlay) {
    PracticeServer server({.data = Resources::Shipped(), .seed = 13, .hurry = 0, .turnTime = 200'000});
    SusunPlayer player(server);
    player.plays = false;
    std::set<int> ready;
    player.onTable = [&] { player.Hear<R_36_SETJOKBO>([&](const auto& set) { ready.insert(set.stUSER.nSERIAL); }); };
    player.Join(100);
    // The three serials are those of the other players, since Join seats four by default.
    player.Until([&] { return ready.size() == 3 && CardManager_05::Instance->IsArranging(); });
    for (int frames = 50; frames > 0; --frames) player.Frame();
    EXPECT_EQ(Susun().gStep, IS_MAKE_WAIT) << "without auto play, Ana has the whole time";
    const auto arranged = Arrange(CardManager_05::Instance->Own());
    Driver().Tap("btnAuto");
    player.Until([&] { return player.hands == 1; });
    // An R_36_SETJOKBO for Ana would have added a fourth serial. Three means that the showdown
    // began without one.
    EXPECT_EQ(ready.size(), 3) << "the showdown waited until Ana's cards had moved";
    EXPECT_EQ(player.confirmed, arranged);
}

// In the second tournament, the connection is lost while a round is announced.
TEST_F(SusunTables, ATournamentIsPlayedToItsEnd) {
    int offers = 0;
    for (const unsigned seed : {1u, 4u}) {
        SCOPED_TRACE(seed);
        PracticeServer server({.data = Resources::Shipped(), .seed = seed, .hurry = 0});
        SusunPlayer player(server);
        server.Wish("tournament");
        player.Join(100);
        player.onMade = [&] {
            ExpectOwnCards(player);
            EXPECT_TRUE(TableChat::Instance->button->Usable());
        };
        if (seed == 4) {
            // The table that opens after this cut has to learn from the server that it belongs to
            // a tournament, which the wait below checks.
            server.Wish(CutAt(IS_DM_ROUND_ANI));
            player.ComeBackOnceCut();
            player.Until([&] { return player.AtTable() && cGlobalInfos::IsDeathMatch(); });
        }
        player.PlayTournament();
        EXPECT_FALSE(cGlobalInfos::IsDeathMatch());
        EXPECT_GT(player.rounds, 1);
        offers += player.offers;
    }
    // Counted over both tournaments, because a single one may end without an offer to buy in
    // again.
    EXPECT_GT(offers, 0);
}

}  // namespace
