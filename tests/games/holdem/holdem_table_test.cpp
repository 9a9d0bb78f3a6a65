// Tests hold'em at the practice server's tables, tournaments included.
#include <gtest/gtest.h>

#include "core/state/balance.h"
#include "core/text/global_functions.h"
#include "net/link/server_link.h"
#include "net/session/room_visitor.h"
#include "protocol/main/tournament.h"
#include "tests/games/holdem/holdem_player.h"

namespace {

// The window is opened once for all tests of this suite, while each test makes its own server and
// player.
struct HoldemPractice : testing::Test {
    static void SetUpTestSuite() { Window::Open({.offscreen = true}); }
    static void TearDownTestSuite() { Window::Close(); }
};

// Plays `count` more hands, whatever was played before: with 100 hands done and a count of 5, it
// stops at 105. `ana.hands` grows in the message handlers of `HoldemPlayer` when a hand reaches
// its end. A failed assertion leaves only this function, so the calling test still runs its
// remaining checks.
void PlayHands(HoldemPlayer& ana, int count) {
    for (const int last = ana.hands + count; ana.hands < last;) {
        ana.Frame();
        ASSERT_TRUE(ana.AtTable()) << ana.Where();
        if (!Player_03::Me()) ana.Sit();  // for example after Ana has lost everything
    }
}

TEST_F(HoldemPractice, AWatcherSitsDownAndPlays) {
    PracticeServer server({.seed = 7, .hurry = 0});
    HoldemPlayer ana(server);
    ana.Join();
    // A watcher has no position at the table. After `Sit` the player's seat exists, and its
    // position is 0.
    EXPECT_EQ(Holdem().nMyPos, -1);
    ana.Sit();
    EXPECT_EQ(Player_03::Me()->nPosNum, 0);
    PlayHands(ana, 100);
}

TEST_F(HoldemPractice, RepeatedSignInOnOneConnectionDoesNoHarm) {
    PracticeServer server({.seed = 7, .hurry = 20});
    HoldemPlayer ana(server);
    ana.Join();
    // Sends the room's sign-in message a second time over the connection that `Join` has already
    // opened.
    RoomVisitor<38>(*cGlobalInfos::_g_pacGameChannel).send();
    // Gives the answers to the second sign-in time to arrive before the connection is closed.
    for (int i = 0; i < 30; ++i) ana.Frame();
    ana.ComeBack();  // closes the connection, to which the table must not send any more
    ana.Join();
    for (int i = 0; i < 100; ++i) ana.Frame();
}

// Ana asks again while her fold is still shown.
TEST_F(HoldemPractice, StandingUpTwiceReturnsTheChipsOnce) {
    PracticeServer server({.seed = 7, .hurry = 20});
    HoldemPlayer ana(server);
    ana.onTable = [&] {
        // Standing up during her own turn is announced as a bet of Ana's, so this handler sends
        // the second request while the first is still being carried out.
        ana.Hear<R_BETTING<38>>([](const auto& bet) {
            if (bet.stUSER.nSERIAL == Holdem().nMySerial) S_REQ_STANDUP<38>().send();
        });
    };
    // Without this, Ana would bet by herself when her turn comes, and the turn that the test waits
    // for would be used up.
    ana.plays = false;
    ana.Join();
    ana.Sit();
    ana.Until([] { return BetManager_03::Instance->IsMyTurn(); });
    S_REQ_STANDUP<38>().send();
    ana.Until([] { return !Player_03::Me(); });
    for (int i = 0; i < 100; ++i) ana.Frame();
    // The tolerance covers the blind in both directions. Chips that were paid back twice would
    // lift the purse above the starting 10'000'000 by far more than 100.
    EXPECT_NEAR(ana.Purse(), 10'000'000, 100) << "only a blind may be missing";
}

// At first Ana books a check or fold whenever she can, which counts as being present. On a busy machine she may book
// too late twice, and then tries again.
TEST_F(HoldemPractice, MissingTwoTurnsCostsTheSeatButNoChips) {
    PracticeServer server({.seed = 7, .hurry = 20, .turnTime = 200});
    HoldemPlayer ana(server);
    // `turns` counts Ana's turns since she last sat down, and `missed` counts those at the end of
    // the row for which no booking was confirmed.
    int turns = 0, missed = 0;
    bool asked = false, booked = false;
    std::string told;
    ana.plays = false;
    ana.onTable = [&] {
        ana.Hear<R_GAMEMESSAGE<38>>([&](const auto& message) { told = message.szMSG; });
        ana.Hear<R_38_BETBUTTON>([&](const auto& offer) {
            const bool open = offer.lBTNS.front().nSTATE == BTN_STATE::BTN_ENABLE;
            // A booking ends with the offer it was made for, so a closed offer also clears the
            // confirmation.
            if (!open) booked = false;
            // `asked` limits this to one request for each open offer, because the same offer may
            // be sent repeatedly. The limit on `turns` stops the bookings after the fourth turn,
            // from where on Ana does nothing.
            if (open && !asked && turns < 4)
                S_BET_BOOKING<38>{.nBTNIDX = static_cast<int>(BTN_IDX_03::BTN_CHECKFOLD)}.send();
            asked = open;
        });
        // Only the server's confirmation counts, not the request, since a request may arrive too
        // late.
        ana.Hear<R_BET_BOOKING<38>>([&](const auto& booking) { booked = booking.nISBOOKING == 1; });
        ana.Hear<R_38_CURRENTTURN>([&](const auto& turn) {
            if (turn.stUSER.szID != "ana") return;
            ++turns;
            // A booked turn sets the count back to 0, and a turn without a booking adds 1. If all
            // four bookings are in time, six turns give 0, 0, 0, 0, 1, 2, and the seat is lost
            // after the sixth.
            missed = std::exchange(booked, false) ? 0 : missed + 1;
            asked = false;
        });
    };
    const auto sit = [&] {
        ana.SitDownAgain({"PublicMsgYes", "btnSit", "OKBtnClick"}, [] { return Player_03::Me() != nullptr; });
    };
    ana.Join();
    // A try that ended before the third turn says too little about bookings and is repeated, up to
    // five tries in all.
    for (int tries = 0; turns < 3 && tries < 5; ++tries) {
        // Both counters start again, so the expectations below judge the last try alone.
        turns = missed = 0;
        sit();
        ana.Until([] { return !Player_03::Me(); });
    }
    EXPECT_GT(turns, 2);
    EXPECT_EQ(missed, 2);
    ana.Until([&] { return !told.empty(); });
    EXPECT_EQ(told, "Kamu sempat pergi, jadi kursimu dilepas. Duduk lagi untuk lanjut bermain.");
    EXPECT_NEAR(ana.Purse(), 10'000'000, 1'000) << "only the blinds may be missing";
    // Losing the seat must not keep Ana from sitting down again.
    sit();
}

// Ana sits down during a hand, with 20 antes. Sooner or later she has no more than that.
TEST_F(HoldemPractice, AutoPlayStandsUpOrBuysInAsChosen) {
    constexpr int kPurse = 10'000'000, kBrought = 2'000;
    // `added` is the gold that auto play is expected to bring to the table after the first 2'000.
    // Where it is 0, Ana is expected to stand up instead.
    for (const auto& [buyIn, keep, added] : {std::tuple(3, 0, 0), {0, 3, 5'000}, {3, 3, 20'000}}) {
        SCOPED_TRACE(fmt::format("buy-in {}, gold to keep {}", buyIn, keep));
        PracticeServer server({.seed = 4, .hurry = 0});
        HoldemPlayer ana(server);
        int deals = 0;
        ana.onTable = [&] { ana.Hear<R_38_DIVIDE>([&](const auto&) { ++deals; }); };
        ana.Join();
        // Waits for a deal, so that Ana sits down while a hand is running, and sets the count back
        // to 0 in the same step. From here on, `deals` counts later hands only.
        ana.Until([&] { return std::exchange(deals, 0) > 0; });
        S_38_REQ_BUYINSET{.nSIT_NO = 3, .stBUYINMONEY = kBrought}.send();
        ana.Until([] { return Player_03::Me() != nullptr; });
        AutoPlay(true, buyIn, keep, 2).send();
        // Either outcome ends the wait: the seat is gone, or the purse has dropped below 9'998'000
        // because more gold was brought to the table.
        ana.Until([&] { return !Player_03::Me() || ana.Purse() < kPurse - kBrought; });
        EXPECT_GT(deals, 0) << "the hand that Ana sat down in doesn't count";
        EXPECT_EQ(Holdem()._bAuto, added > 0) << "auto play ends when the player stands up";
        EXPECT_EQ(World::Find("spr_AutoOpenMark")->ActiveSelf(), added > 0) << "and so does turning over the cards";
        // The exact purse is checked only after another buy-in: 9'993'000 for the second row and
        // 9'978'000 for the third. When Ana stands up, her remaining chips return as well, and
        // their amount depends on the hands.
        if (added > 0) {
            EXPECT_EQ(ana.Purse(), kPurse - kBrought - added);
        }
    }
}

// The first buy-in message belongs to sitting down, the second to the refill after Ana's chips
// have run out. Both must name the 2'000 that she chose, not some default of the table.
TEST_F(HoldemPractice, AutomaticRefillBringsBackTheChosenBuyIn) {
    PracticeServer server({.seed = 4, .hurry = 0});
    HoldemPlayer ana(server);
    std::vector<int64_t> chips;
    ana.onTable = [&] {
        ana.Hear<R_38_BUYIN>([&](const auto& buyIn) {
            if (buyIn.stUSER.szID == "ana") chips.push_back(buyIn.stBUYIN);
        });
    };
    ana.Join();
    S_38_REQ_BUYINSET{.nSIT_NO = 3, .stBUYINMONEY = 2'000, .nAUTOBUYIN = 1}.send();
    ana.Until([&] { return chips.size() == 2; });
    EXPECT_EQ(chips, (std::vector<int64_t>{2'000, 2'000}));
}

// The deals are the same for both styles until they decide differently.
TEST_F(HoldemPractice, BoldAutoPlayPlaysMoreHandsThanCareful) {
    const auto played = [](int style) {
        // Each call starts a new server with the same seed, so that a difference in the result
        // comes from the style.
        PracticeServer server({.seed = 4, .hurry = 0});
        HoldemPlayer ana(server);
        int plays = 0, folds = 0;
        bool first = false;
        ana.onTable = [&] {
            // Marks the start of a hand. The next bet of Ana's clears the mark, so later bets in
            // the same hand are not counted and each hand adds at most 1 to either counter.
            ana.Hear<R_38_DIVIDE>([&](const auto&) { first = true; });
            ana.Hear<R_BETTING<38>>([&](const auto& bet) {
                if (bet.stUSER.szID == "ana" && std::exchange(first, false)) ++(bet.nISDIE == 1 ? folds : plays);
            });
        };
        ana.Join();
        ana.Sit();
        AutoPlay(true, 3, 3, style).send();
        ana.Until([&] { return plays + folds == 40; });
        return plays;
    };
    // The margin keeps a small difference from passing: with 12 hands played by the careful style,
    // the bold one needs at least 18 of its 40.
    EXPECT_LT(played(0) + 5, played(2));
}

// Everybody calls in every hand.
TEST_F(HoldemPractice, AutoPlayStartedOnThePlayersTurnDecidesIt) {
    PracticeServer server({.seed = 4, .hurry = 20});
    HoldemPlayer ana(server);
    // Stays empty until Ana's first bet, which tells "not decided yet" apart from "decided, but
    // not folded".
    std::optional<bool> folded;
    // Leaves the decision to auto play, since otherwise Ana's own call could be mistaken for it.
    ana.plays = false;
    ana.onTable = [&] {
        // Repeats the wish at every deal, while the one made before `Join` covers the hand that is
        // already due.
        ana.Hear<R_38_DIVIDE>([&](const auto&) { server.Wish("split pot"); });
        ana.Hear<R_BETTING<38>>([&](const auto& bet) {
            if (bet.stUSER.szID == "ana") folded = bet.nISDIE == 1;
        });
    };
    server.Wish("split pot");
    ana.Join();
    ana.Sit();
    // Auto play must start when the turn is already running. If it were started earlier, the test
    // would only show that it handles turns that begin later.
    ana.Until([] { return BetManager_03::Instance->IsMyTurn(); });
    AutoPlay(true, 0, 3, 0).send();
    ana.Until([&] { return folded.has_value(); });
    EXPECT_FALSE(*folded);
}

TEST_F(HoldemPractice, RaisesFollowThePotAndTheMinimumBet) {
    PracticeServer server({.seed = 7, .hurry = 0});
    HoldemPlayer ana(server);
    ana.onTable = [&] {
        ana.Hear<R_38_CURRENTTURN>([&](const auto& turn) {
            // The expected raise is the pot, all bets in front of the seats and twice the call.
            // With 300 in the pot, bets of 200 and a call of 100 it is 700, so the buttons must
            // carry 0, 700, 3'500, 7'000 and 14'000.
            int64_t pot = Holdem().l_gamePotMoney + 2 * turn.stCALL_MONEY;
            for (const auto& seat : Player_03::players) pot += seat->l_frontMoney;
            std::vector<int64_t> raises;
            for (const auto& button : turn.stRAISE.lBTN) raises.push_back(button.stMONEY);
            EXPECT_EQ(raises, (std::vector<int64_t>{0, pot, 5 * pot, 10 * pot, 20 * pot}));
            const int64_t stack = turn.stRAISE.stBUYIN_MONEY, step = turn.stRAISE.stGAGE_CELL_MONEY;
            const int64_t steps = turn.stRAISE.nGAGE_CELL_COUNT;
            // A stack of exactly 6'000 still moves in steps of 100.
            EXPECT_EQ(step, stack > 6'000 ? 200 : 100);
            EXPECT_LE(steps, 60);
            // The last step of the gauge must stay below the stack. With a smallest raise of 1'000
            // and 21 steps of 100, the gauge ends at 3'000, so the stack must be larger than that.
            // A gauge with a single step is exempt.
            EXPECT_TRUE(steps == 1 || turn.stRAISE.stRAISE_MONEY + (steps - 1) * step < stack);
        });
    };
    ana.Join();
    ana.Sit();
    PlayHands(ana, 5);
}

TEST_F(HoldemPractice, NoChipIsLostOrMade) {
    PracticeServer server({.seed = 7, .hurry = 0});
    HoldemPlayer ana(server);
    int pointless = 0;           // raises of opponents that nobody can answer
    int folded = 0, stayed = 0;  // opponents who had to pay more than a third of the pot after the flop
    ana.onTable = [&] {
        ana.Hear<R_BETTING<38>>([&](const auto& bet) {
            const Player_03* seat = Player_03::FindBySerial(bet.stUSER.nSERIAL);
            int64_t price = 0;
            // The highest bet in front of any seat is what a player has to match.
            for (const auto& other : Player_03::players) price = std::max(price, other->l_frontMoney);
            // Multiplying by 3 avoids the rounding of a division. With 900 in the pot, a highest
            // bet of 500 and 100 already bet, the missing 400 counts, because 1'200 is more than
            // 900.
            if (seat && Holdem().gStep > GAME_STEP_03::IS_BET_1ST_END && bet.stUSER.szID != "ana" &&
                3 * (price - seat->l_frontMoney) > Holdem().l_gamePotMoney)
                ++(bet.nISDIE ? folded : stayed);
            const auto done = static_cast<BTN_IDX_03>(bet.nBTNIDX.value);
            // Relies on the order of the enum: everything from `BTN_RAISE` to `BTN_RAISE_OK` is
            // taken as a raise.
            const bool raises = done >= BTN_IDX_03::BTN_RAISE && done <= BTN_IDX_03::BTN_RAISE_OK;
            // A raise has a point if at least one other player is in the hand, has not folded and
            // still has chips. The raiser is left out by name, or his own chips would count as an
            // answer.
            pointless +=
                raises && bet.stUSER.szID != "ana" && std::ranges::none_of(Player_03::players, [&](const auto& seat) {
                    return seat->bPlaying && !seat->bFold && seat->l_Money > 0 && seat->szID() != bet.stUSER.szID;
                });
        });
    };
    ana.Join();
    ana.Sit();
    PlayHands(ana, 200);
    // `changed` adds up absolute differences, so chips lost in one hand can't be balanced by chips
    // made in another.
    EXPECT_EQ(ana.changed, 0);
    EXPECT_EQ(ana.wrong, 0);
    EXPECT_EQ(ana.unsung, 0);
    EXPECT_EQ(ana.betrayed, 0);
    EXPECT_EQ(pointless, 0);
    // Opponents should give up more often than not when staying is expensive. This compares totals
    // over 200 hands, as a single decision proves nothing.
    EXPECT_GT(folded, stayed);
}

// Cuts the connection at several steps of a hand. Each time Ana comes back to an unchanged table.
void CutEverywhere(PracticeServer& server, HoldemPlayer& ana, bool sits) {
    // The numbers are values of `GAME_STEP_03`, and each gets its own connection loss and return.
    for (const int step : {9, 11, 19, 21, 29, 45, 47, 49, 58}) {
        // Starts between two hands, so that the wanted step of the next hand still lies ahead.
        ana.Until([&] { return Holdem().WaitsForPlayers() || Holdem().gStep == GAME_STEP_03::IS_GAME_END; });
        if (sits && !Player_03::Me()) ana.Sit();
        server.Wish("drop at " + std::to_string(step));
        // `m_bdisMessage` is the client's sign that the connection was lost. Until then Ana plays
        // on, and she takes a seat again if she loses hers on the way.
        while (!SubGameSocket::m_bdisMessage) {
            ana.Frame();
            ASSERT_TRUE(ana.AtTable()) << ana.Where();
            if (sits && !Player_03::Me()) ana.Sit();
        }
        for (int frames = 0; frames < 5; ++frames) ana.Frame();  // lets the client show that the connection is lost
        // Taken after the loss has been shown and before the scene is left, because the table's
        // objects are read for it.
        const std::string before = HoldemPlayer::Picture();
        // If the flag stayed set, the loop above would end at once for the next step, without a
        // new loss.
        SubGameSocket::m_bdisMessage = false;
        SubGameSocket::End();
        cSceneManager::LoadLevel("Lobby", 0);
        ana.Until([] { return World::CurrentScene() == "Lobby" && cSceneManager::loadDone; });
        // Forgets the picture of an earlier return, which would otherwise end the wait below
        // before the server has sent the table again.
        ana.broughtBack.clear();
        ana.SignIn();
        ana.Until([&] { return !ana.broughtBack.empty(); });
        // Compares the step, pot, button, board and each taken seat with its chips and cards as
        // one text, so a failure shows both tables in full.
        EXPECT_EQ(ana.broughtBack, before);
    }
}

TEST_F(HoldemPractice, HandGoesOnAfterALostConnection) {
    PracticeServer server({.seed = 3, .hurry = 20});
    HoldemPlayer ana(server);
    ana.Join();
    ana.Sit();
    CutEverywhere(server, ana, true);
}

TEST_F(HoldemPractice, AWatcherComesBackToTheSameHand) {
    PracticeServer server({.seed = 5, .hurry = 20});
    HoldemPlayer ana(server);
    ana.Join();
    // With `false`, Ana is not given a seat before or between the losses.
    CutEverywhere(server, ana, false);
}

TEST_F(HoldemPractice, PlayGoesOnAfterRequestedRareEvents) {
    PracticeServer server({.seed = 9, .hurry = 20});
    HoldemPlayer ana(server);
    ana.Join();
    const Ref<GameMain_03> before = GameMain_03::Instance;
    for (int i = 0; i < 30; ++i) ana.Frame();  // the button is locked for a moment
    ana.Tap("RoomMoveBtnClick");               // a watcher may change rooms in the middle of a hand
    // `before` refers to the old table and turns false once that is gone. Checking only the new
    // instance could succeed while the old table is still there.
    ana.Until([&] { return !before && GameMain_03::Instance && ana.AtTable(); });
    ana.Sit();
    for (const char* wish : {"jackpot preview", "jackpot open", "jackpot move", "jackpot win", "split pot", "all in",
                             "everybody folds", "stand up"}) {
        // One wish for one hand, so that each event has a hand in which to happen before the next
        // is requested.
        server.Wish(wish);
        PlayHands(ana, 1);
    }
    EXPECT_EQ(ana.wrong, 0);
    // Two hands without a wish show that play continues after the last event, for which Ana may
    // have to sit down again.
    PlayHands(ana, 2);
}

TEST_F(HoldemPractice, ATournamentOfTheLobbyIsPlayedToItsWinner) {
    PracticeServer server({.seed = 4, .hurry = 20});
    HoldemPlayer ana(server);
    int seated = 0;
    ana.onTable = [&] {
        ana.Hear<R_CHAIRMOD<38>>([&](const auto& change) { seated += change.nNEXTSTATE == USERSTATE::US_SIT; });
    };
    // Gives 0 while the list of winners has not arrived or is empty, so the wait below ends with a
    // real prize in hand.
    const auto prize = [] {
        const auto& winners = cGlobalInfos::GetDMWinnerlist();
        return winners && !winners->lWINNERLIST.empty() ? winners->lWINNERLIST.front().nGETMONEY_L.value : 0;
    };
    ana.Until([&] { return prize() > 0; });
    const int before = prize();
    S_00_REQ_PLAYDEATHMATCH01().send();  // the tournament without a buy-in
    ana.Until([&] { return ana.AtTable(); });
    ana.Until([] { return Player_03::Me() && Holdem().bTournament; });
    EXPECT_EQ(Player_03::Me()->l_Money, 5'000);
    while (World::CurrentScene() != "Lobby") {
        ana.Frame();
        if (!ana.AtTable()) continue;
        // Asks for a seat whenever Ana is out. The server has to ignore this during a tournament,
        // which the check of `seated` below confirms.
        if (!Player_03::Me()) S_38_REQ_BUYINSET{.nSIT_NO = 3, .stBUYINMONEY = 2'000}.send();
        Panel_DMBuyIn& offer = *Panel_DMBuyIn::GetInstance();
        // Odd counts pay and even counts give up, so the first offer is accepted and the second
        // declined.
        if (offer.IsOpen()) ++ana.offers % 2 ? offer.OnMoney() : offer.OnGiveUp();
    }
    EXPECT_GE(ana.hands, 5);
    EXPECT_EQ(ana.changed, 0);
    EXPECT_EQ(ana.unsung, 0);
    EXPECT_TRUE(ana.won);
    EXPECT_EQ(seated, 0) << "players who are out don't sit down again";
    ana.SignIn();
    // The client's list changes only when the new winner has reached it, so this also waits for
    // the update.
    ana.Until([&] { return prize() != before; });
    ana.InServer([&] {
        EXPECT_EQ(server.tournaments.all.front().winners[1].prize, before)
            << "the previous winner is now second in the list";
    });
}

// All others fold in the hand in which the connection is lost.
TEST_F(HoldemPractice, WinningsAlreadyShownAreKeptIfThePlayerStaysAway) {
    PracticeServer server({.seed = 4, .hurry = 20});
    HoldemPlayer ana(server);
    const int64_t before = ana.Purse();
    const std::string fold = "everybody folds";
    ana.onTable = [&] {
        ana.Hear<R_38_DIVIDE>([&](const auto& deal) {
            const bool dealt = std::ranges::count(deal.lUSERS, "ana", [](const auto& one) { return one.stUSER.szID; });
            // Renews the wish for folds if Ana is not in this deal or if `Granted` reports the
            // wish as fulfilled. Only otherwise is the cut requested, which puts both into the
            // same hand.
            if (!dealt || server.Granted(fold)) return server.Wish(fold);
            server.Wish(CutAt(GAME_STEP_03::IS_WIN_MONEY1));
        });
    };
    server.Wish(fold);
    ana.Join();
    ana.Sit();
    ana.StayAwayOnceCut();
    ana.Join();
    // The purse already lacked the buy-in when the connection was lost. To end above `before`, it
    // must get back the chips as well as the winnings.
    EXPECT_GT(ana.Purse(), before);
}

// Ana goes all in, books her exit and loses everything. Then she asks to leave again.
TEST_F(HoldemPractice, LeavingAfterLosingEverythingTakesEffectAtOnce) {
    // Whether Ana loses the all-in depends on the cards, so seeds are tried until she does.
    for (unsigned seed = 1; seed < 20; ++seed) {
        PracticeServer server({.seed = seed, .hurry = 20});
        HoldemPlayer ana(server);
        bool broke = false;
        ana.plays = false;
        ana.onTable = [&] {
            ana.Hear<R_38_DIVIDE>([&](const auto&) { server.Wish("all in"); });
            ana.Hear<R_CHAIRMOD<38>>([&](const auto& change) {
                // Becoming a watcher with 0 chips means that Ana lost everything. Any other change
                // of a chair is of no interest here.
                if (change.nNEXTSTATE != USERSTATE::US_OBSERVER || change.stFROM.stMONEY != 0) return;
                broke = true;
                S_OUTTOSESSIONROOM<38>{}.send();
            });
        };
        ana.onFrame = [&] {
            if (!ana.AtTable() || !BetManager_03::Instance->IsMyTurn()) return;
            BetManager_03::Instance->BetBtnClick(BetManager_03::kCall);
            // This runs in every frame of the turn. Without the check, the request would be sent
            // repeatedly, and a repeated request can take back the first.
            if (!Player_03::Me()->IsLeaving()) S_OUTTOSESSIONROOM<38>{}.send();
        };
        server.Wish("all in");
        ana.Join();
        S_38_REQ_BUYINSET{.nSIT_NO = 3, .stBUYINMONEY = 2'000}.send();
        ana.Until([] { return World::CurrentScene() == "Lobby"; });
        // Ana reaches the lobby after a win, too, because her exit is booked. Such a seed doesn't
        // show the wanted case, and the next one is tried.
        if (broke) return;
    }
    FAIL() << "Ana didn't lose everything with any seed";
}

// Ana refuses to come back, or enters another game's lobby.
TEST_F(HoldemPractice, ChipsReturnToThePurseIfThePlayerStaysAway) {
    // Whatever is passed in goes on to `StayAwayOnceCut` as what Ana does instead of returning.
    // Without arguments she just stays away.
    const auto stay = [](auto... instead) {
        PracticeServer server({.seed = 4, .hurry = 20});
        HoldemPlayer ana(server);
        ana.Join();
        ana.Sit();
        server.Wish(CutAt(GAME_STEP_03::IS_BLIND_END));
        ana.StayAwayOnceCut(instead...);
        EXPECT_NEAR(ana.Purse(), 10'000'000, 100) << "only a blind may be missing";
        // The gold must also arrive in the balance that the client shows, not only in the purse on
        // the server.
        ana.Until([&] { return Balance::Money() == ana.Purse(); });
    };
    stay();
    stay(S_00_REQ_BUNDLECHECKDONE01{.szGAMECODE = "41"});
}

// Signs in as Ana over a second link, beside the client under test, and returns without waiting
// for an answer. The caller reads the packets and closes the link.
template <int Server>
std::shared_ptr<ServerLink> EnterOnAnotherDevice(const PracticeServer& server) {
    // Static, because the returned link may go on using the pool after this function has ended.
    static PacketPool pool{0};
    const int port = server.RoomPort(std::to_string(Server));
    auto device = ServerLink::Open("127.0.0.1", port, std::chrono::seconds(5), pool);
    const S_CONNECT_INFO<Server> visitor{.szID = "ana", .szPWD = "key"};
    ByteBuffer body;
    // The buffer must have its full size before `get` writes the message into it.
    body.allocate(static_cast<int>(wire::SizeOf(visitor)));
    visitor.get(body);
    device->Send(visitor.id, body.array());
    return device;
}

TEST_F(HoldemPractice, EnteringAnotherRoomOnAnotherDeviceReturnsTheChips) {
    PracticeServer server({.seed = 4, .hurry = 20});
    HoldemPlayer ana(server);
    ana.Join();
    ana.Sit();
    // Room 41 belongs to another game. Entering it must end Ana's stay at the hold'em table, which
    // the first client notices by landing in the lobby.
    const auto device = EnterOnAnotherDevice<41>(server);
    ana.Until([] { return World::CurrentScene() == "Lobby"; });
    EXPECT_NEAR(ana.Purse(), 10'000'000, 100) << "only a blind may be missing";
    device->Close();
}

// The seat that Ana would return to was given up meanwhile, or the gold for a tournament was spent.
TEST_F(HoldemPractice, EntryIsRefusedIfTheSeatOrTheEntryFeeIsGone) {
    PracticeServer server({.seed = 4, .hurry = 20});
    HoldemPlayer ana(server);
    // Changes Ana's record on the server, tries to enter, and returns the text of the refusal.
    // Being let in fails the test.
    const auto enter = [&](const std::function<void(Player&)>& change) {
        ana.InServer([&] { change(server.players["ana"]); });
        const auto device = EnterOnAnotherDevice<38>(server);
        std::string why;
        ana.Until([&] {
            // Several packets may arrive within one frame, and the refusal need not be the first,
            // so all waiting ones are read.
            while (device->HasPacket()) {
                Packet packet = device->TakePacket();
                EXPECT_NE(packet.id, static_cast<int>(R_CONNECT_OK<38>::id));
                if (packet.id == static_cast<int>(R_CONNECT_ERROR<38>::id))
                    why = Parse<R_CONNECT_ERROR<38>>(packet.body).szERRMSG;
            }
            return !why.empty();
        });
        device->Close();
        return why;
    };
    EXPECT_EQ(enter([](Player& player) { player.comesBack = true; }), "Ruang ini ditutup.");
    const auto spend = [&](Player& player) {
        // Enters Ana for the last tournament in the list with only 1'000 gold, too little for its
        // fee.
        player.tournament = &server.tournaments.all.back(), player.money = 1'000;
    };
    EXPECT_EQ(enter(spend), "Gold-mu belum cukup untuk biaya masuk.");
    // A refused entry must not take any part of the gold.
    EXPECT_EQ(ana.Purse(), 1'000);
}

TEST_F(HoldemPractice, AskingToLeaveATournamentDoesNotFoldTheHand) {
    PracticeServer server({.seed = 4, .hurry = 20});
    HoldemPlayer ana(server);
    int folds = 0;
    ana.onTable = [&] {
        ana.Hear<R_BETTING<38>>([&](const auto& bet) { folds += bet.stUSER.szID == "ana" && bet.nISDIE == 1; });
    };
    ana.plays = false;
    server.Wish("tournament");
    ana.Join();
    ana.Until([] { return BetManager_03::Instance->IsMyTurn(); });
    S_OUTTOSESSIONROOM<38>{}.send();
    // From here Ana calls or raises by herself and doesn't choose to fold, so a fold in her name
    // would come from the request to leave.
    ana.plays = true;
    ana.Until([] { return World::CurrentScene() == "Lobby"; });
    EXPECT_EQ(folds, 0);
}

// The second request to leave cancels the first one.
TEST_F(HoldemPractice, LeavingATournamentCanBeCancelledAfterFolding) {
    PracticeServer server({.seed = 4, .hurry = 20});
    HoldemPlayer ana(server);
    ana.plays = false;
    server.Wish("tournament");
    ana.Join();
    ana.Until([] { return BetManager_03::Instance->IsMyTurn(); });
    S_OUTTOSESSIONROOM<38>{}.send();
    S_BETTING<38>{.nBTNIDX = static_cast<int>(BTN_IDX_03::BTN_FOLD)}.send();
    // Waits until the client shows both the fold and the booked exit. Otherwise the second request
    // could overtake the state that it is meant to cancel.
    ana.Until([] { return Player_03::Me()->bFold && Player_03::Me()->IsLeaving(); });
    S_OUTTOSESSIONROOM<38>{}.send();
    // Also ends if Ana has left the table, which is tested first because she has no seat to ask
    // then. The expectation below tells the two outcomes apart.
    ana.Until([&] { return !ana.AtTable() || !Player_03::Me()->IsLeaving(); });
    EXPECT_TRUE(ana.AtTable());
}

// Ana always folds, in a tournament with a buy-in.
struct CupPlayer : HoldemPlayer {
    static constexpr int kBuyIn = 60'000, kPurse = 10'000'000;

    explicit CupPlayer(PracticeServer& server) : HoldemPlayer(server) {
        // Sets the price on the server before any request, so that it matches the amount that
        // `TapOnIt` sends.
        InServer([&] { server.tournaments.all.front().buyIn = kBuyIn; });
        plays = false;
        // Folding depends on this handler, so a test that assigns its own `onFrame` must fold by
        // itself.
        onFrame = [this] {
            if (AtTable() && BetManager_03::Instance->IsMyTurn())
                BetManager_03::Instance->BetBtnClick(BetManager_03::kFold);
        };
    }
    void TapOnIt() {
        S_00_REQ_PLAYDEATHMATCH01{.nBUYINMONEY_L = kBuyIn}.send();
        Until([this] { return AtTable() && Player_03::Me(); });
    }
};

// The server's own attempt to bring Ana back fails, and she has nothing left for another buy-in.
TEST_F(HoldemPractice, RejoiningATournamentCostsNoSecondBuyIn) {
    PracticeServer server({.seed = 4, .hurry = 20});
    CupPlayer ana(server);
    server.Wish(CutAt(GAME_STEP_03::IS_DM_ROUND_ANI));
    ana.TapOnIt();
    // The first entry costs 60'000 and leaves 9'940'000.
    EXPECT_EQ(ana.Purse(), ana.kPurse - ana.kBuyIn);
    server.Wish("closed room");
    ana.ComeBackOnceCut();
    // Waits until the client reports the failed return, so that the next entry is Ana's own.
    ana.Until([] { return SubGameSocket::m_bfaileMsg; });
    // With an empty purse, a second charge could not be paid, and the entry would fail.
    ana.InServer([&] { server.players["ana"].money = 0; });
    server.Wish(CutAt(GAME_STEP_03::IS_START_WAIT));  // before the blinds are sent
    ana.TapOnIt();
    // The stack still equals the buy-in, because the connection is cut before any blind is taken.
    EXPECT_EQ(Player_03::Me()->l_Money, ana.kBuyIn);
    EXPECT_EQ(ana.Purse(), 0);
}

TEST_F(HoldemPractice, TournamentListLetsCurrentPlayersRejoin) {
    // Keeps the join button's value for the last tournament of the most recent list. 0 stands for
    // "no answer yet".
    struct Reader : Component {
        void OnCreate() override { On<R_00_SHOW_DMMATCHLIST01>(&Reader::Hear); }
        void Hear(const R_00_SHOW_DMMATCHLIST01& list) { last = list.lMATCHLIST.back().nBTN_JOINABLE; }
        int last = 0;
    };
    PracticeServer server({.seed = 4, .hurry = 20});
    HoldemPlayer ana(server);
    Reader& cup = *Object::Make("reader")->Add<Reader>();
    const auto ask = [&] {
        S_00_REQ_DEATHMATCH01{}.send();
        ana.Until([&] { return cup.last != 0; });
        // Resets the value, or the next question would be answered by the old list.
        return std::exchange(cup.last, 0);
    };
    // The button has the value 2 for a tournament that Ana is not part of, and 1 once she plays in
    // it.
    EXPECT_EQ(ask(), 2);
    ana.InServer([&] { server.players["ana"].tournament = &server.tournaments.all.back(); });
    const auto device = EnterOnAnotherDevice<38>(server);
    // The server handles the other device's entry in its own time, so its state is asked in each
    // frame until Ana counts as a player.
    ana.Until([&] {
        bool plays = false;
        ana.InServer([&] { plays = server.players["ana"].CurrentTournament(); });
        return plays;
    });
    EXPECT_EQ(ask(), 1);
    device->Close();
}

// Covers two ways out before the first round: leaving on request, and staying away after a lost
// connection.
TEST_F(HoldemPractice, LeavingATournamentBeforeRoundOneRefundsTheBuyIn) {
    PracticeServer server({.seed = 4, .hurry = 20});
    CupPlayer ana(server);
    ana.TapOnIt();
    S_OUTTOSESSIONROOM<38>{}.send();
    ana.Until([] { return World::CurrentScene() == "Lobby"; });
    EXPECT_EQ(ana.Purse(), ana.kPurse);
    ana.SignIn();
    server.Wish(CutAt(GAME_STEP_03::IS_DM_DEALER_ANI));
    ana.TapOnIt();
    // Makes sure that the buy-in was really taken the second time. Otherwise the last check would
    // also pass if nothing had been charged.
    EXPECT_EQ(ana.Purse(), ana.kPurse - ana.kBuyIn);
    ana.StayAwayOnceCut();
    EXPECT_EQ(ana.Purse(), ana.kPurse);
}

TEST_F(HoldemPractice, TournamentCountdownIsSentAgainAfterReconnecting) {
    PracticeServer server({.seed = 4, .hurry = 20});
    CupPlayer ana(server);
    int countdowns = 0, round = 0;
    ana.onTable = [&] {
        ana.Hear<R_DMREADY<38>>([&](const auto& ready) { countdowns += ready.nISSHOW == 1; });
        ana.Hear<R_DMROUND<38>>([&](const auto& begins) { round = begins.nROUNDNUM; });
    };
    ana.TapOnIt();
    // The connection must be closed after the first countdown has arrived and before round one
    // begins.
    ana.Until([&] { return countdowns == 1; });
    SubGameSocket::End();
    ana.ComeBack();
    ana.Until([&] { return round == 1; });
    // One countdown came before the loss and one after it. Checking in round one leaves time for a
    // surplus one to show up.
    EXPECT_EQ(countdowns, 2);
}

// The blinds grow until Ana and others need to buy in again. The price in Pember follows the shop's smallest offer.
TEST_F(HoldemPractice, RebuyIsConfirmedBeforeAllOthersHaveChosen) {
    // Code 1 pays the second buy-in with 60'000 gold, and code 2 pays 6 Pember and no gold.
    for (const auto& [code, gold, pember] : {std::tuple(1, CupPlayer::kBuyIn, 0), {2, 0, 6}}) {
        PracticeServer server({.seed = 4, .hurry = 60});
        CupPlayer ana(server);
        std::vector<std::string> answered;
        size_t asked = 0;
        ana.onTable = [&, code = code] {
            ana.Hear<R_38_DIVIDE>([&](const auto&) { server.Wish("everybody folds"); });
            ana.Hear<R_DMREBUYIN<38>>([=](const auto&) { S_REQ_DMREBUYIN<38>{.nREQCODE = code}.send(); });
            // A new round of questions starts with an empty list, so answers from an earlier round
            // don't count.
            ana.Hear<R_DMREBUYINTURN<38>>([&](const auto& turn) { asked = turn.lUSERS.size(), answered.clear(); });
            ana.Hear<R_DMREBUYINDONE<38>>([&](const auto& done) { answered.push_back(done.stUSER.szID); });
        };
        server.Wish("everybody folds");
        ana.TapOnIt();
        ana.Until([&] { return std::ranges::count(answered, "ana") > 0; });
        // If three were asked and Ana's confirmation is the first, this compares 1 with 3. Equal
        // numbers would mean that she had to wait for everybody.
        EXPECT_LT(answered.size(), asked);
        // Paying with gold leaves 9'880'000, paying with Pember 9'940'000.
        EXPECT_EQ(ana.Purse(), ana.kPurse - ana.kBuyIn - gold);
        // A default `Player` supplies the cash that Ana started with.
        ana.InServer([&, pember = pember] { EXPECT_EQ(server.players["ana"].cash, Player().cash - pember); });
    }
}

TEST_F(HoldemPractice, SmallerTournamentPrizeLeavesTheWinnersListUnchanged) {
    PracticeServer server({.seed = 4, .hurry = 0});
    CupPlayer ana(server);
    // Multiplies the listed prizes and returns the results. A factor of 1 only reads them.
    const auto prizes = [&](int64_t times) {
        std::vector<int64_t> all;
        ana.InServer([&] {
            for (auto& winner : server.tournaments.all.front().winners) all.push_back(winner.prize *= times);
        });
        return all;
    };
    // Raises the old prizes a thousandfold, so that the prize of this tournament is smaller than
    // those in the list.
    const auto before = prizes(1000);
    ana.TapOnIt();
    ana.PlayTournament();
    EXPECT_TRUE(ana.won);
    EXPECT_EQ(prizes(1), before);
}

// The blinds alone leave some players with too little for the next round.
TEST_F(HoldemPractice, TournamentRoundWinnerIsDecidedBeforeRebuys) {
    PracticeServer server({.seed = 4, .hurry = 0});
    HoldemPlayer ana(server);
    std::map<int, int64_t> had;
    int rounds = 0;
    ana.onTable = [&] {
        ana.Hear<R_38_DIVIDE>([&](const auto&) { server.Wish("everybody folds"); });
        ana.Hear<R_38_RESULTINFO>([&](const auto& result) {
            // Results are sent at other steps, too, but only those of the last one hold the chips
            // with which the hand ends.
            if (result.nSTEP != GAME_STEP_03::IS_LAST_ANI) return;
            for (const auto& one : result.lRESULT) had[one.stUSER.nSERIAL] = one.stMONEY;
        });
        ana.Hear<R_DMRESULTINFO<38>>([&](const auto& result) {
            const auto& winner = result.lRESULT.front();
            // Players named in the winner's `lGETS` are taken out before the comparison, so their
            // chips don't count against him.
            for (const auto& given : winner.lGETS) had.erase(given.nSERIAL);
            // Nobody left may have more than the winner of the round, but a tie is allowed.
            for (const auto& [serial, money] : had) EXPECT_LE(money, had[winner.stUSER.nSERIAL]) << serial;
            ++rounds;
        });
    };
    server.Wish("tournament");
    server.Wish("everybody folds");
    ana.Join();
    ana.PlayTournament();
    // At least two rounds must have been judged, or the check above would have had too little to
    // compare.
    EXPECT_GT(rounds, 1);
}

// Ana folds in the last hand and asks to leave at once. Whether she then has the most depends on the blinds, so many
// seeds are tried.
TEST_F(HoldemPractice, TournamentCanBeWonAfterAskingToLeaveInTheLastHand) {
    for (unsigned seed = 10; seed < 100; ++seed) {
        PracticeServer server({.seed = seed, .hurry = 0});
        HoldemPlayer ana(server);
        int round = 0, hands = 0;
        int64_t before = 0, prize = 0;
        ana.plays = false;
        ana.onTable = [&] {
            // `hands` counts within a round, so it starts again with each one.
            ana.Hear<R_DMROUND<38>>([&](const auto& begins) { round = begins.nROUNDNUM, hands = 0; });
            ana.Hear<R_38_DIVIDE>([&](const auto&) { ++hands, server.Wish("everybody folds"); });
            ana.Hear<R_GIVEUP<38>>([&](const auto& who) {
                // Leaves only from the fifth round on, and there not before the second hand.
                // Earlier folds are ignored.
                if (who.stUSER.szID != "ana" || round < 5 || hands < 2) return;
                // Remembers the purse just before the request, so that the prize is the only
                // expected change after it.
                before = ana.Purse();
                S_OUTTOSESSIONROOM<38>{}.send();
            });
            ana.Hear<R_DMWINNER<38>>([&](const auto& won) {
                const auto& winner = won.lWINNERS.front();
                if (winner.stUSER.szID == "ana") prize = winner.stWINMONEY;
            });
        };
        ana.onFrame = [&] {
            if (ana.AtTable() && BetManager_03::Instance->IsMyTurn())
                BetManager_03::Instance->BetBtnClick(BetManager_03::kFold);
        };
        server.Wish("tournament");
        server.Wish("everybody folds");
        ana.Join();
        ana.PlayTournament();
        // Either Ana didn't get to ask in time, or somebody else won. Both say nothing about the
        // prize, so the next seed is tried.
        if (before == 0 || prize == 0) continue;
        // The whole prize must arrive although she had asked to leave.
        EXPECT_EQ(ana.Purse(), before + prize);
        return;
    }
    FAIL() << "Ana won no tournament with any seed";
}

}  // namespace
