// Ana plays at the practice server's Rodave99 table.
#include <gtest/gtest.h>

#include "core/store/launch_settings.h"
#include "engine/device/window.h"
#include "engine/input/input.h"
#include "games/rodave99/shows/shuffle.h"
#include "games/table/room/recording.h"
#include "net/record/packet_stacker.h"
#include "tests/core/core_fixture.h"
#include "tests/games/rodave99/rodave99_player.h"

namespace {

// Opens one window off the screen for the whole suite, and closes it after the last test.
struct Rodave99Practice : FreshDevice {
    static void SetUpTestSuite() { Window::Open({.offscreen = true}); }
    static void TearDownTestSuite() { Window::Close(); }
};

void PlayHands(Rodave99Player& ana, int count) {
    // `last` is fixed at the start, so the count is relative: with 3 hands played and a `count` of
    // 2, the loop ends at 5. A failed assertion leaves only this function, and the calling test
    // goes on.
    for (const int last = ana.hands + count; ana.hands < last;) {
        ana.Frame();
        ASSERT_TRUE(ana.AtTable()) << ana.Where();
    }
}

// How soon somebody has less than the ante depends on the machine's pace, so the test may play more hands.
TEST_F(Rodave99Practice, NoChipOrBoneIsLostOrMade) {
    PracticeServer server({.seed = 7, .hurry = 0});
    Rodave99Player ana(server);
    ana.Join();
    PlayHands(ana, 200);
    // Adds up to 20 rounds of 50 hands, so the test plays at most 1,200 hands and stops early once
    // somebody is short of the ante.
    for (int more = 0; !ana.broke && more < 20; ++more) PlayHands(ana, 50);
    // Makes sure that the run reached a player short of the ante. Otherwise the checks below would
    // pass without having covered that case.
    EXPECT_GT(ana.broke, 0);
    EXPECT_EQ(ana.changed, 0);
    EXPECT_EQ(ana.wrong, 0);
    EXPECT_EQ(ana.stray, "");
}

// Three bones are never strong enough for a raise, so a raise in the first round is a bluff.
TEST_F(Rodave99Practice, OthersBluffButAutoPlayDoesNot) {
    PracticeServer server({.seed = 7, .hurry = 0});
    Rodave99Player ana(server);
    int own = 0, others = 0;
    bool first = true;
    ana.plays = false;
    ana.onTable = [&] {
        // The first deal opens the first round and the added bone closes it, so `first` is true
        // just for bets made on three bones.
        ana.Hear<R_39_DIVIDE>([&](const auto&) { first = true; });
        ana.Hear<R_39_CARDADD>([&](const auto&) { first = false; });
        ana.Hear<R_BETTING<39>>([&](const auto& bet) {
            if (first && bet.nBTNIDX == BTN_IDX_RODAVE99::BTN_RAISE_POT) ++(bet.stUSER.szID == "ana" ? own : others);
        });
    };
    ana.Join();
    S_REQ_AUTOSET<97>{.nAUTOSTATE = 1}.send();
    PlayHands(ana, 60);
    // At least one bluff has to be seen, or the zero for Ana would say nothing about a difference
    // between her and the others.
    EXPECT_GT(others, 0);
    EXPECT_EQ(own, 0);
}

TEST_F(Rodave99Practice, OneOfCheckAndCallIsGreyedNotHidden) {
    using enum BTN_IDX_RODAVE99;
    PracticeServer server({.seed = 7, .hurry = 0});
    Rodave99Player ana(server);
    std::map<int, int> shown;  // how often each row of buttons was shown, by its first button
    ana.onTable = [&] {
        ana.Hear<R_BUTTONSET<97>>([&](const auto& set) {
            // Built anew for each message, so a state from an earlier set of buttons can't leak
            // into this one. A button that the message leaves out reads as 0.
            std::map<int, int> states;
            for (const auto& button : set.lBTNS) states[button.nINDEX] = button.nSTATE;
            const auto is = [&](BTN_IDX_RODAVE99 button, BTN_STATE state) {
                return states[static_cast<int>(button)] == static_cast<int>(state);
            };
            // The first row holds the direct actions and the second the booked ones. Both have to
            // keep the same rule.
            for (const auto& [fold, check, call] :
                 {std::tuple(BTN_FOLD, BTN_CHECK, BTN_CALL), {BTN_BOOKINGFOLD, BTN_BOOKINGCHECK, BTN_BOOKINGCALL}}) {
                // A row counts as shown only if its fold button is enabled. Other rows are not
                // checked.
                if (!is(fold, BTN_STATE::BTN_ENABLE)) continue;
                ++shown[static_cast<int>(fold)];
                // If check is enabled, call has to be disabled. If it isn't, check itself has to
                // be disabled, so a check button that is merely missing fails the test.
                EXPECT_TRUE(is(check, BTN_STATE::BTN_ENABLE) ? is(call, BTN_STATE::BTN_DISABLE)
                                                             : is(check, BTN_STATE::BTN_DISABLE));
            }
        });
    };
    ana.Join();
    PlayHands(ana, 3);
    // Both rows must have come up at least once, or the expectation in the loop would have skipped
    // one of them.
    EXPECT_EQ(shown.size(), 2);
}

// The player draws a finger along the row, and then taps a bone outside the chosen run.
TEST_F(Rodave99Practice, APlayerCutsTheBonesByHand) {
    PracticeServer server({.seed = 7, .hurry = 2});
    Rodave99Player ana(server);
    ana.Join();
    ana.Tap("btnShuffle");
    const auto& row = *CARD_SHUFFLE_DIVIDE::Instance;
    ana.Until([&] { return row.CardShuffleStep == CARD_SHUFFLE_DIVIDE::CARD_SHUPPLE::DRAG_CARD; });
    ana.cut.reset();  // may be left from an earlier hand
    // Passes on the pointer's change and then runs a frame, so that the table reacts to each place
    // before the pointer moves on.
    const auto feel = [&] {
        Input::Dispatch();
        ana.Frame();
    };
    const auto draw = [&](std::initializer_list<int> places) {
        for (const int place : places) {
            Input::MovePointer(Window::ToPixels(CARD_SHUFFLE_DIVIDE::GetCardPos(place) * (1 / 360.f)));
            // Presses after the move, so the press lands on the first bone and not where the
            // pointer was before. The test compares places, so a list must not come back to its
            // first place.
            if (place == *places.begin()) Input::PressPointer();
            feel();
        }
        // The release gets a frame of its own. With a single place in the list, press and release
        // make a tap.
        Input::ReleasePointer();
        feel();
    };
    draw({5, 7, 9});
    draw({7});  // a tap within the run does nothing
    draw({15});
    ana.Until([&] { return ana.cut.has_value(); });
    // The drag over 5, 7 and 9 chooses the run from 5 to 9. The tap on 15 lies to its right, so
    // the second run starts right after the first, at 10, and ends at 15.
    EXPECT_EQ(std::tuple(ana.cut->nSTARTPOINT.value, ana.cut->nENDPOINT.value, ana.cut->nSELECTSTART.value,
                         ana.cut->nSELECTEND.value),
              std::tuple(5, 9, 10, 15));
    // The hand must also go on to its end after a cut by hand.
    PlayHands(ana, 1);
}

TEST_F(Rodave99Practice, LeavingMidHandFoldsAndReturnsToTheLobby) {
    PracticeServer server({.seed = 7, .hurry = 2});
    Rodave99Player ana(server);
    ana.Join();
    ana.plays = false;
    // Waits until a fold is on offer, so Ana leaves in the middle of a hand with her ante already
    // paid.
    ana.Until([] { return BetManager::instance->Offers(BTN_IDX_RODAVE99::BTN_FOLD); });
    // `Tap` waits for each button, so the next one may appear only after the one before it was
    // tapped.
    for (const char* button : {"menuBtn", "OutBtnClick", "FoldLeaveYes"}) ana.Tap(button);
    ana.Until([] { return World::CurrentScene() == "Lobby"; });
    EXPECT_EQ(ana.hands, 0);
    // She had 250,000 and gets back 249,900: leaving costs her the ante and nothing else.
    EXPECT_EQ(server.players["ana"].money, 250'000 - 100);  // the ante stays in the pot
}

// Ana asks twice before it is her turn.
TEST_F(Rodave99Practice, StandingUpMidHandAnnouncesTheFold) {
    PracticeServer server({.seed = 7, .hurry = 20});
    Rodave99Player ana(server);
    std::set<std::string> told;
    int hands = 0;
    ana.plays = false;
    ana.onTable = [&] {
        ana.Hear<R_GAMEMESSAGE<97>>([&](const auto& message) { told.insert(message.szMSG); });
        ana.Hear<R_39_DIVIDE>([&](const auto&) {
            // `hands` is still 0 for both requests and grows only afterwards, so they are sent in
            // the first hand alone.
            for (int i = 0; i < 2 && !hands; ++i) S_REQ_STANDUP<97>().send();
            ++hands;
        });
    };
    ana.Join();
    ana.Until([&] { return hands > 0 && !PlayerUI::Me(); });
    // Ana has to be off her chair before a second hand is dealt.
    EXPECT_EQ(hands, 1);
    // A set keeps equal messages once, so this checks that no other text was sent, not how often
    // this one came.
    EXPECT_EQ(told, std::set<std::string>{"Kamu fold, lalu berdiri."});
}

TEST_F(Rodave99Practice, MissingTwoTurnsCostsTheSeat) {
    PracticeServer server({.seed = 7, .hurry = 20, .turnTime = 200});
    Rodave99Player ana(server);
    int turns = 0;
    std::string told;
    ana.plays = false;
    ana.onTable = [&] {
        ana.Hear<R_GAMEMESSAGE<97>>([&](const auto& message) { told = message.szMSG; });
        // Ana doesn't act here, so a bet in her name marks a turn that ran out.
        ana.Hear<R_BETTING<39>>([&](const auto& bet) { turns += bet.stUSER.szID == "ana"; });
    };
    ana.Join();
    ana.Until([&] { return !told.empty(); });
    EXPECT_EQ(told, "Kamu sempat pergi, jadi kursimu dilepas. Duduk lagi untuk lanjut bermain.");
    // The seat goes after exactly two turns: one missed turn is forgiven, and there is no third.
    EXPECT_EQ(turns, 2);
    EXPECT_FALSE(PlayerUI::Me());
    ana.SitDownAgain({"PublicMsgYes", "sprSit"}, [] { return PlayerUI::Me() != nullptr; });
}

// The other players never raise. Ana asks to stand up after her last turn, and again when the betting is over.
TEST_F(Rodave99Practice, StandingUpAfterTheLastCallWarnsOfAFoldOnARaise) {
    PracticeServer server({.seed = 7, .hurry = 20});
    Rodave99Player ana(server);
    // A list and not a set, because the order of the two answers matters.
    std::vector<std::string> told;
    bool last = false;
    ana.onTable = [&] {
        ana.Hear<R_GAMEMESSAGE<97>>([&](const auto& message) { told.push_back(message.szMSG); });
        ana.Hear<R_39_CARDADD>([&](const auto&) { last = true; });
        ana.Hear<R_BETTING<39>>([&](const auto& bet) {
            // At this point another player could still raise, so the answer has to mention a fold.
            if (last && bet.stUSER.szID == "ana") S_REQ_STANDUP<97>().send();
        });
        ana.Hear<R_GAMESTEP<97>>([&](const auto& step) {
            // Once this step starts, no raise can come any more, so the second answer drops that
            // part of the warning.
            if (step.nSTEP == GAME_STEP_RODAVE99::IS_CARD_SET && step.nSTART_END == 0) S_REQ_STANDUP<97>().send();
        });
    };
    // Wished before Ana joins, so that it is known when her first hand is dealt.
    server.Wish("equal scores");
    ana.Join();
    ana.Until([&] { return told.size() == 2; });
    EXPECT_EQ(told, (std::vector<std::string>{"Kamu berdiri setelah permainan ini, atau fold jika ada raise.",
                                              "Kamu berdiri setelah permainan ini."}));
}

// Ana asks to leave as the second hand is dealt. Without that request the server would bet for her.
TEST_F(Rodave99Practice, LeavingOverridesAutoPlayAndBookedBets) {
    // Each way of betting for Ana gets a server and a player of its own, so nothing is left over
    // from the first run.
    for (const bool plays : {true, false}) {
        PracticeServer server({.seed = 7, .hurry = 20});
        Rodave99Player ana(server);
        int bets = 0;
        ana.onTable = [&] {
            ana.Hear<R_BETTING<39>>(
                [&](const auto& bet) { bets += !ana.plays && bet.stUSER.szID == "ana" && bet.nISDIE == 0; });
            ana.Hear<R_39_DIVIDE>([&](const auto&) {
                // The first hand is played normally. It serves to place the wish before the second
                // hand.
                if (ana.hands == 0) return server.Wish("equal scores");
                if (plays)
                    S_REQ_AUTOSET<97>{.nAUTOSTATE = 1}.send();
                else
                    S_BET_BOOKING<39>{.nBTNIDX = BTN_IDX_RODAVE99::BTN_BOOKINGANYCALL}.send();
                // Sent after auto play or the booking was switched on, so the request to leave has
                // something to override.
                S_OUTTOSESSIONROOM<97>{}.send();
                ana.plays = false;
            });
        };
        ana.Join();
        ana.Until([] { return World::CurrentScene() == "Lobby"; });
        EXPECT_EQ(bets, 0) << (plays ? "auto play" : "a booked bet");
    }
}

TEST_F(Rodave99Practice, TheTableHurriesIfThePlayerHasFolded) {
    PracticeServer server({.seed = 7, .hurry = 10});
    Rodave99Player ana(server);
    int time = 0;
    // Starting at 1 makes the test fail if nobody bets after the fold, since 1 is not below the
    // limit checked at the end.
    double began = 0, thought = 1;  // in seconds; `thought` is the shortest time after the fold
    bool folded = false;
    ana.plays = false;
    ana.onTable = [&] {
        ana.Hear<R_BETTING<39>>([&](const auto& bet) {
            // Measured before `folded` is set, so the bet that carries the fold isn't timed
            // itself.
            if (folded) thought = std::min(thought, Clock::Real() - began);
            folded |= bet.nISDIE == 1;
        });
        ana.Hear<R_GAMESTEP<97>>([&](const auto& step) {
            // Each message about a step restarts the clock. A bet that comes 0.3 seconds after the
            // latest one gives 0.3.
            began = Clock::Real();
            if (step.nSTEP == GAME_STEP_RODAVE99::IS_CARD_SET && step.nSTART_END == 0) time = step.nSTEPTIME;
        });
    };
    ana.onFrame = [&] {
        // Sends the fold directly, without a tap, as soon as it is offered.
        if (ana.AtTable() && BetManager::instance->Offers(BTN_IDX_RODAVE99::BTN_FOLD))
            S_BETTING<39>{.nBTNIDX = BTN_IDX_RODAVE99::BTN_FOLD}.send();
    };
    server.Wish("equal scores");
    ana.Join();
    ana.Until([&] { return time > 0; });
    EXPECT_LT(time, 2000);
    EXPECT_LT(thought, 0.45) << "the others think longer while Ana plays";
}

TEST_F(Rodave99Practice, JackpotOpensMovesAndIsWon) {
    PracticeServer server({.seed = 7, .hurry = 15});
    // All four shows are wished for before Ana joins, so they are waiting when the first hand
    // begins.
    for (const char* show : {"jackpot preview", "jackpot open", "jackpot move", "jackpot win"}) server.Wish(show);
    Rodave99Player ana(server);
    ana.Join();
    PlayHands(ana, 1);
    // Stops the test here if no jackpot was won, since the checks below would then prove nothing
    // about one.
    ASSERT_TRUE(ana.jackpot);
    EXPECT_EQ(ana.wrong, 0);
    // `l_Money` may trail behind `HaveMoney` for a while, so this waits until they agree at every
    // seat.
    ana.Until([] {
        return std::ranges::all_of(PlayerUI::players,
                                   [](const auto& seat) { return seat->l_Money == seat->user.HaveMoney; });
    });
}

TEST_F(Rodave99Practice, AWatcherSitsDownAndStandsUpAgain) {
    PracticeServer server({.seed = 3, .hurry = 0});
    server.Wish("watcher");
    Rodave99Player ana(server);
    ana.Join();
    // A watcher has no seat, so the client must not be in play mode before Ana sits down.
    EXPECT_FALSE(Rodave99().bPlayMode);
    ana.SitDownAgain({"sprSit"}, [] { return PlayerUI::Me() != nullptr; });
    EXPECT_EQ(PlayerUI::Me()->Pos, 0);
    PlayHands(ana, 2);
    server.Wish("stand up");
    ana.Until([] { return PlayerUI::Me() == nullptr; });
    // The table has to play on, and Ana has to stay at it, after she gave up her chair.
    PlayHands(ana, 1);
}

TEST_F(Rodave99Practice, HandGoesOnAfterALostConnection) {
    PracticeServer server({.seed = 3, .hurry = 20});
    Rodave99Player ana(server);
    ana.Join();
    for (const int step : {7, 9, 11, 12, 14, 17, 18, 20}) {
        server.Wish("drop at " + std::to_string(step));
        ana.Until([] { return SubGameSocket::m_bdisMessage; });
        // Read before the lobby is loaded, while the client still holds the table as it was when
        // the connection dropped.
        const int64_t money = Rodave99Player::AllMoney();
        // Cleared for the next step in the list, where the wait above would otherwise end at once.
        SubGameSocket::m_bdisMessage = false;
        SubGameSocket::End();
        cSceneManager::LoadLevel("Lobby", 0);
        ana.Until([] { return World::CurrentScene() == "Lobby" && cSceneManager::loadDone; });
        ana.plays = false;
        ana.SignIn();
        ana.Until(
            [&] { return ana.AtTable() && PlayerUI::Me() && Rodave99().currentStep > GAME_STEP_RODAVE99::IS_STOP; });
        // From `IS_WINNER_ANI` on, the pot may be on its way to the winners. Ana may also return in the next hand.
        constexpr auto kPays = GAME_STEP_RODAVE99::IS_WINNER_ANI;
        // Both the drop and the return must lie before the payout. A drop at a later step still
        // tests that Ana gets back to the table, but not the sum.
        if (step < static_cast<int>(kPays) && Rodave99().currentStep < kPays) {
            EXPECT_EQ(Rodave99Player::AllMoney(), money) << step;
        }
        ana.plays = true;
    }
}

// One setting switches on the recording, another the replay.
TEST_F(Rodave99Practice, RecordedGameReplaysInsteadOfTheLogin) {
    const auto start = [](const std::string& settings) {
        // Swaps the settings in only while `AddRecording` runs, and then restores the old ones.
        // The text has to be valid, since the result of `Read` is used unchecked.
        const JsonText before = std::exchange(LaunchSettings::all, *JsonText::Read(settings));
        AddRecording();
        LaunchSettings::all = before;
    };
    const auto money = [] {
        std::vector<int64_t> all;
        for (const auto& seat : PlayerUI::players) all.push_back(seat->user.HaveMoney);
        return all;
    };
    std::vector<int64_t> recorded;
    start(R"({"record": true})");
    {
        // The block ends the live game, server included, before the replay starts, so the replay
        // can draw only on the recorded file.
        PracticeServer server({.seed = 7, .hurry = 0});
        Rodave99Player ana(server);
        // Reads the money here, because the next hand's antes may come in the same frame.
        ana.onTable = [&] {
            ana.Hear<R_GAMESTEP<97>>([&](const auto& step) {
                if (step.nSTEP == GAME_STEP_RODAVE99::IS_CLEAR) recorded = money();
            });
        };
        ana.Join();
        PlayHands(ana, 1);
    }
    // Takes the first entry of the folder, so the live game must have left its recording there.
    const auto file = std::filesystem::directory_iterator(RecordingFolder() / "GAME39_RODAVE99")->path();
    // The doubled braces are how fmt writes single ones, so the text becomes {"replay": "..."}
    // with the path relative to `Files::data`.
    start(fmt::format(R"({{"replay": "{}"}})", file.lexically_relative(Files::data).string()));
    AddPopupManagers();
    World::AddScene("Game39", BuildRodave99Scene);
    // The login scene is left empty, so the table can only come from the replay.
    World::AddScene(cGlobalInfos::GetLoginSceneName(), [] {});
    cSceneManager::LoadLevel(cGlobalInfos::GetLoginSceneName(), 0);
    // The live game may have left `IS_CLEAR` as the current step, and the loop below would then
    // stop before its first frame.
    Rodave99() = {};
    // Gives up after 10,000 frames of 0.03 seconds, which is 300 seconds of game time, so a replay
    // that gets stuck fails and doesn't hang.
    for (int frames = 0; Rodave99().currentStep != GAME_STEP_RODAVE99::IS_CLEAR && frames < 10'000; ++frames)
        World::Frame(0.03), World::EndFrame();
    EXPECT_EQ(money(), recorded);
}

}  // namespace
