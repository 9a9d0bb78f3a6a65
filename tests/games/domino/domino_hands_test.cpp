// Tests the practice server's rules of dominoes, and plays whole hands at its tables.
#include <gtest/gtest.h>

#include <numeric>

#include "games/domino/ui/hud.h"
#include "server/rooms/domino_hand.h"
#include "tests/games/domino/domino_player.h"

namespace {

using enum GAME_STEP_37;
using enum emRULE_37;

TEST(DominoRules, TwoHundredHandsEndWithAWinnerAndMoneyThatAddsUp) {
    for (unsigned seed = 1; seed <= 200; ++seed) {
        SCOPED_TRACE(seed);
        std::mt19937 random(seed);
        // Walks through table sizes, rules and leaders together: seed 7 gives 3 seats, rule 4 and
        // leader 1.
        const int seats = 2 + static_cast<int>(seed % 3);
        DominoHand hand(seats, emRULE_37(1 + seed % 4), static_cast<int>(seed) % seats, random);
        while (!hand.IsOver()) {
            hand.Draw();
            const auto play = hand.Pick();
            // The cast discards the result of `Lay`, because both branches must have the same
            // type.
            play ? void(hand.Lay(*play)) : hand.Pass();
            std::set<int> all;
            for (const auto& bones : hand.hands)
                for (const st37_BONE& bone : bones) all.insert(bone.nIDX);
            for (const auto* bones : {&hand.deck, &hand.chain.lREG_BONES})
                for (const st37_BONE& bone : *bones) all.insert(bone.nIDX);
            // A set of dominoes from 0 to 6 has 28 different bones. After every move each must
            // still be in a hand, the deck or the chain.
            ASSERT_EQ(all.size(), 28u);
        }
        const auto won = hand.Settle(100, std::vector<int64_t>(seats, 5000));
        // What the winner gains is exactly what the others lose.
        EXPECT_EQ(std::accumulate(won.begin(), won.end(), int64_t{0}), 0);
        EXPECT_GT(won[hand.Winner()], 0);
    }
}

TEST(DominoRules, EqualPointsAreWonByTheLeaderOrTheNextSeat) {
    std::mt19937 random(1);
    for (const auto& [lead, winner] : {std::pair{0, 1}, {1, 1}, {2, 3}, {3, 3}}) {
        DominoHand hand(4, BLOCK, lead, random);
        // The hands are worth 9, 3, 7 and 3 points, so seats 1 and 3 tie for the lowest. Counting
        // on from the leader, seat 1 comes first for leads 0 and 1, and seat 3 for leads 2 and 3.
        hand.hands = {{{4, 5, 23}}, {{1, 2, 8}}, {{3, 4, 19}}, {{0, 3, 3}}};
        EXPECT_EQ(hand.Winner(), winner) << "led by " << lead;
        EXPECT_TRUE(hand.IsTied());
        // An empty hand is worth 0 and wins alone, whoever led.
        hand.hands[3].clear();
        EXPECT_EQ(hand.Winner(), 3);
        EXPECT_FALSE(hand.IsTied());
    }
}

struct DominoTables : FreshDevice {
    // The window is opened once for all tests of the suite, and offscreen, so no display is
    // needed.
    static void SetUpTestSuite() { Window::Open({.offscreen = true}); }
    static void TearDownTestSuite() { Window::Close(); }
};

// Checks that the table has the bones that the server sent.
void ExpectAsTold(const DominoPlayer& player) {
    const CardManager_37& manager = *CardManager_37::Instance;
    // A multiset rather than a set, so that a bone shown twice is noticed.
    std::multiset<int> shown;
    for (const auto& bone : manager.hands[0]) shown.insert(bone->bone.nIDX);
    EXPECT_EQ(shown, std::multiset<int>(player.bones.own.begin(), player.bones.own.end()));
    for (const auto& [serial, count] : player.bones.held)
        EXPECT_EQ(manager.hands[Player_37::FindIdxBySerial(serial)].size(), count) << "player " << serial;
    std::multiset<int> laid, told(player.bones.chain.begin(), player.bones.chain.end());
    // Bones on the table that the server's record lacks are passed over; a recorded bone that is
    // missing or doubled still fails.
    for (const auto& bone : manager.cardInfo)
        if (std::ranges::count(told, bone->bone.nIDX.value)) laid.insert(bone->bone.nIDX);
    EXPECT_EQ(laid, told);
}

// Compares the amounts last sent with those at the table, and Ana's also with her purse. Call it
// when the hand has come to rest, as the table's amounts may lag behind the messages.
void ExpectMoney(DominoPlayer& player) {
    for (const auto& [serial, money] : player.money) EXPECT_EQ(Player_37::FindBySerial(serial)->l_Money, money);
    EXPECT_EQ(Player_37::players[0]->l_Money, player.Purse());
}

TEST_F(DominoTables, HandsFinishUnderEveryRuleForTwoToFourPlayers) {
    // Setting the variable plays more hands at each of the 12 tables. Text that isn't a number
    // counts as 0, and then no hand is played.
    const char* wanted = std::getenv("DOMINO_HANDS");
    const int count = wanted ? std::atoi(wanted) : 2;
    for (const emRULE_37 rule : {DRAW, BLOCK, DRAW_MISSION, BLOCK_PANALTY})
        for (const int players : {2, 3, 4}) {
            SCOPED_TRACE(fmt::format("rule {} for {}", static_cast<int>(rule), players));
            PracticeServer server({.data = Resources::Shipped(), .seed = 7, .hurry = 0, .turnTime = 200'000});
            DominoPlayer player(server);
            player.Join(players, rule);
            player.onTurn = [&] { ExpectAsTold(player); };
            for (int hand = 1; hand <= count && !HasFailure(); ++hand) {
                // The result message arrives before the table has finished showing it, so the wait
                // also asks for the stopped step.
                player.Until([&] { return player.hands == hand && Domino().gStep == IS_STOP; });
                ExpectMoney(player);
            }
        }
}

TEST_F(DominoTables, AfterALostConnectionTheHandStandsAsBeforeAndGoesOn) {
    PracticeServer server({.data = Resources::Shipped(), .seed = 3, .hurry = 0});
    DominoPlayer player(server);
    player.onTurn = [&] { ExpectAsTold(player); };
    // One server and one player serve all the steps, so each loss of connection builds on the
    // state that the last one left.
    for (const GAME_STEP_37 step :
         {IS_CHOICE_CARD, IS_DIVIDE, IS_MISSION_START, IS_NEXT_WAIT, IS_REG_BONE_WAIT, IS_GET_BONE_WAIT, IS_GAMEEND,
          IS_OPEN_WAIT, IS_RESULT_WAIT, IS_STOP_WAIT, IS_STOP}) {
        SCOPED_TRACE(fmt::format("step {}", static_cast<int>(step)));
        server.Wish(CutAt(step));
        // Joins only if the previous round didn't leave Ana at the table.
        if (!player.AtTable()) player.Join(2, DRAW_MISSION);
        player.Until([] { return SubGameSocket::m_bdisMessage; });
        // A copy, as the record changes once she is back.
        const auto before = player.bones;
        player.ComeBack();
        player.Until([&] { return player.AtTable() && player.states > 0; });
        // The bones are compared only for steps within a hand. The check relies on the numeric
        // order of the steps.
        if (step >= IS_DIVIDE && step < IS_STOP_WAIT) {
            EXPECT_EQ(player.found.own, before.own);
            EXPECT_EQ(player.found.held, before.held);
            EXPECT_EQ(player.found.chain, before.chain);
        }
        // Counted anew after the return: one more hand must end, which shows that play really went
        // on.
        const int hands = player.hands;
        player.Until([&] { return player.hands > hands && Domino().gStep == IS_STOP; });
    }
}

TEST_F(DominoTables, BookedExitSurvivesALostConnection) {
    PracticeServer server({.data = Resources::Shipped(), .seed = 3, .hurry = 0});
    DominoPlayer player(server);
    player.Join(2, DRAW);
    // Waits for bones, so that the request to leave is made during a hand and has to be kept until
    // its end.
    player.Until([] { return !CardManager_37::Instance->hands[0].empty(); });
    SendToRoom<S_OUTTOSESSIONROOM>();
    server.Wish(CutAt(IS_STOP));
    player.ComeBackOnceCut();
    player.Until([&] { return player.AtTable(); });
    player.Until([] { return World::CurrentScene() == "Lobby"; });
    // She leaves after the hand in which she asked, not a later one.
    EXPECT_EQ(player.hands, 1);
}

// The practice server brings about rare events on request.
TEST_F(DominoTables, RequestedRareEventsArriveAndPlayGoesOn) {
    // Each entry is a group of wishes made together. The number beside a wish is the message that
    // proves it was granted.
    const std::vector<std::map<std::string, int>> hands{{{"refuse play", R_37_BONEREGERROR::id},
                                                         {"mission 3", R_37_SETMISSION::id},
                                                         {"jackpot preview", R_37_JACKPOTPREVIEW::id},
                                                         {"jackpot open", R_37_JACKPOTOPEN::id},
                                                         {"jackpot move", R_37_JACKPOTPOS::id},
                                                         {"jackpot win", R_37_RESULTJACKPOT::id}},
                                                        {{"empty deck", R_37_GETBONEFROMDECK::id}},
                                                        {{"blocked game", R_37_RESULT::id}},
                                                        {{"away", R_37_AFK::id}, {"room change", R_37_INTOROOMOK::id}}};
    PracticeServer server({.data = Resources::Shipped(), .seed = 11, .hurry = 0});
    DominoPlayer player(server);
    player.Join(2, DRAW_MISSION);
    for (const auto& wishes : hands) {
        // Otherwise a message from an earlier group would pass for the answer to a new wish.
        player.heard.clear();
        for (const auto& [wish, message] : wishes) server.Wish(wish);
        for (const auto& [wish, message] : wishes) {
            SCOPED_TRACE(wish);
            // `heard` keeps everything since it was cleared, so the messages may arrive in another
            // order than the loop asks for them.
            player.Until([&] { return player.heard.contains(message); });
        }
        // Ends automatic play before the next full hand is awaited.
        if (Domino()._bAuto) SendToRoom<S_REQ_AFKOFF>();
        const int before = player.hands;
        player.Until([&] { return player.hands > before && Domino().gStep == IS_STOP; });
    }
}

// Plays as a person does: picks a bone for the lead, then drags and taps bones in turn.
TEST_F(DominoTables, AHandIsPlayedByTapsAndDrags) {
    PracticeServer server({.data = Resources::Shipped(), .seed = 5, .hurry = 0});
    DominoPlayer player(server);
    // The player object now only receives and records; the moves come from the driver.
    player.plays = false;
    player.Join(2, DRAW);
    Driver driver{{.frame = 0.03}};
    int taps = 0, drags = 0;
    while (player.hands < 1) {
        player.Frame();
        driver.Frames(1);
        if (driver.CanTap("choice3")) driver.Tap("choice3");
        const auto isMarked = [](const auto& bone) { return bone->IsMarked(); };
        // Waits for a turn in which at least one bone is marked.
        if (!Domino().m_bMyTurn || std::ranges::none_of(CardManager_37::Instance->hands[0], isMarked)) continue;
        ExpectAsTold(player);
        driver.Run(0.4);
        for (const auto& bone : CardManager_37::Instance->hands[0]) {
            if (!bone->IsMarked()) continue;
            const std::string name = bone->touch->object->name;
            if (!driver.CanTap(name)) continue;
            // Drags and taps alternate, beginning with a drag: the counts go 1 and 0, 1 and 1, 2
            // and 1. The increments are never zero, so they don't affect which branch is taken.
            if (drags <= taps && ++drags) {
                driver.Drag(name, -300, 0);
            } else if (++taps) {
                driver.Tap(name);
                // After some taps the place still has to be chosen on the pad.
                if (driver.CanTap("m_ClickPad")) driver.Tap("m_ClickPad");
            }
            driver.Run(0.4);
            // One bone a turn. The move may also have changed the list that the loop runs over.
            break;
        }
    }
    EXPECT_GT(taps, 3);
    EXPECT_GT(drags, 3);
}

// In the second tournament the connection is lost while a round is announced.
TEST_F(DominoTables, ATournamentIsPlayedToItsEnd) {
    // Gathered over both tournaments, since a single one need not contain every message checked at
    // the end.
    std::set<int> heard;
    for (const unsigned seed : {1u, 4u}) {
        SCOPED_TRACE(seed);
        PracticeServer server({.data = Resources::Shipped(), .seed = seed, .hurry = 0});
        DominoPlayer player(server);
        // Set before `Join`, so that the handler is in place when the table opens.
        player.onTable = [&] {
            player.Hear<R_DMREBUYINDONE<37>>([&](const R_DMREBUYINDONE<37>& done) {
                EXPECT_GE(done.stBUYINMONEY, player.money[done.stUSER.nSERIAL])
                    << "players keep their chips until these fly to the winner";
            });
        };
        // The wish has to be made before joining, because it decides what kind of table Ana gets.
        server.Wish("tournament");
        player.Join(4, DRAW);
        player.onTurn = [&] { ExpectAsTold(player); };
        if (seed == 4) {
            server.Wish(CutAt(IS_DM_ROUND_ANI));
            player.ComeBackOnceCut();
            // Being back at a table isn't enough; it must still be the tournament.
            player.Until([&] { return player.AtTable() && cGlobalInfos::IsDeathMatch(); });
        }
        player.PlayTournament();
        // The end of the tournament must also clear the client's tournament mode.
        EXPECT_FALSE(cGlobalInfos::IsDeathMatch());
        heard.merge(player.heard);
    }
    for (const int message :
         {R_DMROOMINFO<37>::id, R_DMREADY<37>::id, R_DMROUND<37>::id, R_DMREBUYIN<37>::id, R_DMREBUYINTURN<37>::id,
          R_DMREBUYINDONE<37>::id, R_DMGIVEUPBUYIN<37>::id, R_DMRESULTINFO<37>::id, R_DMWINNER<37>::id})
        EXPECT_TRUE(heard.contains(message)) << message;
}

// Asks for the table's state after each answer to the offer, as a returning player does.
TEST_F(DominoTables, RebuyIsSettledOncePerPlayerAndRound) {
    for (const unsigned seed : {3u, 6u}) {
        PracticeServer server({.data = Resources::Shipped(), .seed = seed, .hurry = 60});
        DominoPlayer player(server);
        std::map<int, int> answers;
        player.onTable = [&] {
            // A player may answer once in every round, so the counts begin again with each.
            player.Hear<R_DMROUND<37>>([&](const auto&) { answers.clear(); });
            player.Hear<R_DMREBUYINDONE<37>>([&](const auto& done) {
                // A second settlement for the same player in one round would make this 2.
                EXPECT_EQ(++answers[done.stUSER.nSERIAL], 1) << seed;
                // Asks for the state at the moment when a repeated settlement would be most likely
                // to show.
                SendToRoom<S_GAMESYNC>();
            });
        };
        server.Wish("tournament");
        player.Join(4, DRAW);
        player.PlayTournament();
    }
}

// Ana asks to leave in the last round. Whether she wins the tournament depends on the bones, so several seeds are
// tried.
TEST_F(DominoTables, TournamentPrizeIsPaidOnceAfterAskingToLeave) {
    for (unsigned seed = 1; seed < 30; ++seed) {
        PracticeServer server({.data = Resources::Shipped(), .seed = seed, .hurry = 0});
        DominoPlayer player(server);
        int round = 0, own = kNoSeat;
        int64_t before = 0, prize = 0, most = 0;
        player.onTable = [&] {
            player.Hear<R_DMROUND<37>>([&](const auto& begins) {
                round = begins.nROUNDNUM;
                player.money.clear();  // it may list players who are out
            });
        };
        player.onTurn = [&] {
            // Lets her ask only once, at her first turn from round 5 on. `own` doubles as the mark
            // that she has asked.
            if (round < 5 || own != kNoSeat) return;
            own = Domino().nMySerial;
            // Read before the request is sent, so that whatever the exit pays shows up as a
            // difference.
            before = player.Purse();
            SendToRoom<S_OUTTOSESSIONROOM>();
        };
        server.Wish("tournament");
        player.Join(4, DRAW);
        player.PlayTournament();
        if (own == kNoSeat) continue;  // Ana had no turn in the last round
        // The pool is the sum of all chips at the end: with 20000 and 0 left, the prize is 20000.
        for (const auto& [serial, money] : player.money) prize += money, most = std::max(most, money);
        const bool wins = player.money[own] == most;
        // A winner gets the whole pool exactly once, and a loser's purse stays as it was. Seeds in
        // which she loses are checked too, before the next is tried.
        EXPECT_EQ(player.Purse(), before + (wins ? prize : 0)) << seed;
        if (wins) return;
    }
    // Reached only if no seed gave a win, so the test can't pass without having checked a prize.
    FAIL() << "Ana won no tournament with any seed";
}

// If the room shrank to two seats, the players at the sides would have no place.
TEST_F(DominoTables, TournamentRoomKeepsItsSizeWhenAPlayerIsOut) {
    for (unsigned seed = 4; seed < 20; ++seed) {
        PracticeServer server({.data = Resources::Shipped(), .seed = seed, .hurry = 0});
        DominoPlayer player(server);
        server.Wish("tournament");
        player.Join(4, DRAW);
        player.Until([&] {
            // Repeated at every check, so that Ana takes up an offer and stays in while others
            // drop out.
            player.BuyAgain();
            // Stops either when she is out or when a hand has fewer than four players, after at
            // least one full hand.
            return !player.AtTable() || (player.hands > 0 && player.bones.held.size() < 4);
        });
        if (!player.AtTable()) continue;  // the tournament ended for Ana before a hand with fewer than four players
        // Coming back makes the server describe the room again, and that description must still
        // say four seats.
        server.Wish(CutAt(IS_NEXT_WAIT));
        player.ComeBackOnceCut();
        player.Until([&] { return player.AtTable() && player.states > 0; });
        EXPECT_EQ(cGlobalInfos::_g_pacIntoRoomOK_37->nMAXUSER, 4);
        return;
    }
    FAIL() << "Ana never played a hand with fewer than four players";
}

// Taps and drags things at random.
TEST_F(DominoTables, RandomTapsCauseNoErrors) {
    const char* wanted = std::getenv("DOMINO_HANDS");
    std::vector<std::string> failures;
    // Collects the engine's log lines as failures. The old sink must be put back before `failures`
    // goes out of scope, as the lambda refers to it.
    const auto log = std::exchange(EngineLog::sink, [&](const std::string& line) {
        // A machine without sound is no failure.
        if (!line.starts_with("no sound device")) failures.push_back(line);
    });
    PracticeServer server({.data = Resources::Shipped(), .seed = 9, .hurry = 0, .turnTime = 800});
    DominoPlayer player(server);
    player.plays = false;
    player.Join(4, DRAW_MISSION);
    Driver driver{{.frame = 0.03}};
    std::minstd_rand random(9);
    // `count` must not be zero, which is why an empty list of targets is skipped first.
    const auto pick = [&](size_t count) { return static_cast<int>(random() % count); };
    // Buttons that would take Ana away from the table, which would keep the hands from being
    // counted.
    const std::set<std::string> away{"ExitBtnClick", "FoldOutRegYes", "GoShopRegYes", "DisconnectMsgYes",
                                     "PublicMsgYes"};
    while (player.hands < (wanted ? std::atoi(wanted) : 2)) {
        player.Frame();
        const auto targets = driver.Names();
        // Acts in about one frame out of three, so that the table moves on between touches.
        if (targets.empty() || pick(3)) continue;
        const auto& target = targets[pick(targets.size())];
        if (away.contains(target.name) || !player.AtTable()) continue;
        // A target may vanish or be covered before it is touched. That is expected here, so the
        // driver's error is ignored.
        try {
            // About half the touches on bones are drags, of up to 600 across and 350 up or down.
            if (pick(2) && target.name.starts_with("bone"))
                driver.Drag(target.name, static_cast<float>(pick(1200) - 600), static_cast<float>(pick(700) - 350));
            else
                driver.Tap(target.name);
        } catch (const DriverError&) {
        }
    }
    // The server may be several hands ahead, but in the end the table shows the amounts that it sent last.
    player.Until([&] {
        return std::ranges::all_of(
            player.money, [](const auto& told) { return Player_37::FindBySerial(told.first)->l_Money == told.second; });
    });
    EngineLog::sink = log;
    EXPECT_EQ(failures, std::vector<std::string>());
}

}  // namespace
