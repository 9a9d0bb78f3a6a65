/*
 * Checks the ways in which a player gets away from a table: removed by the server, on request,
 * through a booked exit or after inactivity. A test first sits down at a game given by its code,
 * then plays the server's part with Tell or ForRoom, which picks the message type that fits the
 * current room. The outcome is read from the current scene, from the open question and from the
 * requests that reach the room server. SitDown therefore has to come before the other helpers.
 */
#include "core/text/tables/holdem.h"
#include "core/text/tables/zivized.h"
#include "games/table/hud/table_hud.h"
#include "games/table/seat/seats.h"
#include "games/table/table_events.h"
#include "protocol/main/server99.h"
#include "protocol/room/social.h"
#include "protocol/room/steps.h"
#include "protocol/room/tournament.h"
#include "tests/games/any_table.h"
#include "tests/games/tienlen_solo/solo_player.h"

namespace {

struct Leaving : AnyTable {
    bool AtTable(const std::string& game) const { return World::CurrentScene() == SceneOf(game); }
    // The exit button lies in the menu, so the menu is opened first and given half a second. Its
    // name depends on the room family: game 39 belongs to family 97 and has a button of its own.
    void TapExit() {
        driver.Tap("menuBtn");
        driver.Run(0.5);
        driver.Tap(RoomFamily() == 97 ? "OutBtnClick" : "ExitBtnClick");
        driver.Run(0.5);
    }
    void AwaitRequest() {
        ForRoom<S_OUTTOSESSIONROOM>([this]<class Request>(const Request&) { room.Await<Request>(); });
    }
    static std::string Plain() { return TextOf(LTEXTTIENLENIDX::M_LEAVE); }
    static std::string Costly() { return TextOf(LTEXTHOLDEMIDX::M_FOLDOUT_MESSAGE); }
    // An empty string stands for "no question is open". A failed ASSERT ends just this helper,
    // which is why the next line still guards against an empty list.
    static void ExpectQuestion(const std::string& question) {
        const auto open = World::First<TableHud>()->object->AllBelow<TableDialog>(false);
        ASSERT_EQ(open.size(), question.empty() ? 0u : 1u);
        EXPECT_EQ(open.empty() ? "" : open.front()->m_lbMsg->Text(), question);
    }
    void ReadAndGo(const std::string& game) {
        // Eight seconds pass without a tap to prove that the message alone doesn't move the
        // player. The lobby may follow only after the confirmation.
        Run(8);
        ASSERT_TRUE(AtTable(game));
        driver.Expect("m_lbMsg", "Closed for the night.");
        driver.Tap("PublicMsgYes");
        Run(2);
        EXPECT_EQ(World::CurrentScene(), "Lobby");
    }
};

TEST_F(Leaving, ReasonForRemovalStaysUntilThePlayerConfirmsIt) {
    const std::string why = "Closed for the night.";
    const auto sendAway = [&](auto message) {
        message.szMSG = why;
        message.nDISCONNECT = 1;
        Tell(message);
    };
    for (const char* game : {"36", "37", "38", "39", "40", "41"}) {
        SCOPED_TRACE(game);
        SitDown(game);
        ForRoom<R_MESSAGE>(sendAway);
        ReadAndGo(game);
        // ReadAndGo ends in the lobby, so the second kind of message needs a new seat.
        SitDown(game);
        ForRoom<R_GAMEMESSAGE>(sendAway);
        ReadAndGo(game);
    }
    SitDown("39");
    Tell(R_CONNECT_ERROR<97>{.szERRMSG = why});
    ReadAndGo("39");
    SitDown("37");
    Tell(R_CONNECT_ERROR<37>{.szERRMSG = why});
    ReadAndGo("37");
}

TEST_F(Leaving, BroadcastDisconnectLeavesRodave99AtOnce) {
    for (const auto& [game, stays] : {std::pair{"39", false}, {"38", true}}) {
        SitDown(game);
        Tell(R_99_CR_EXE_SENDMESSAGE_TEXT01{.nMESSAGEFORM = 0, .szMESSAGE = "The house closes.", .nDISCONNECT = 1});
        Run(3);
        EXPECT_EQ(AtTable(game), stays) << game;
    }
}

TEST_F(Leaving, RefusedExitKeepsThePlayerAtTheTable) {
    const auto refuse = [](auto no) {
        no.szMSG = "Not now.";
        no.nTYPE = 1;
        Tell(no);
    };
    for (const char* game : {"38", "39"}) {
        SitDown(game);
        Announce(LeaveAsked{});
        ForRoom<R_MESSAGE>(refuse);
        Run(9);
        EXPECT_TRUE(AtTable(game)) << game;
        Announce(LeaveAsked{});
        ForRoom<R_GAMEMESSAGE>(refuse);
        Run(9);
        EXPECT_TRUE(AtTable(game)) << game;
        // This request gets no answer, and the player is gone within 9 seconds. That also proves
        // that the two waits above were long enough to notice an ignored refusal.
        Announce(LeaveAsked{});
        Run(9);
        EXPECT_FALSE(AtTable(game)) << "without an answer the player leaves anyway, game " << game;
    }
}

// A player who only waits for the next hand has nothing to lose.
TEST_F(Leaving, BackKeyWarnsOfTheCostOfLeavingRodave99) {
    using enum GAME_STEP_RODAVE99;
    SitDown("39");
    for (const auto& [step, question] : {std::pair{IS_TURN_BET_1ST, Plain()}, {IS_BLIND_BETTING, Costly()}}) {
        Tell(R_GAMESTEP<97>{.nSTEP = step});
        driver.Key("back");
        driver.Run(0.3);
        driver.Expect("m_lbMsg", question);
        // The second press closes the question, so that the first press of the next pass opens a
        // new one.
        driver.Key("back");
    }
}

// The exit button cancels a booked exit. The back key leaves it alone, so that nobody cancels it by accident.
TEST_F(Leaving, CostlyExitAsksForConfirmationUntilBooked) {
    // Each function brings its table to a point where leaving costs something: a running
    // tournament round for 36 to 38, the blind bets for 39.
    const std::pair<const char*, void (*)()> stakes[]{
        {"36", [] { Tell(R_DMROOMINFO<36>{.nROUNDNUM = 1}); }},
        {"37", [] { Tell(R_DMROOMINFO<37>{.nROUNDNUM = 2}); }},
        {"38", [] { Tell(R_DMROOMINFO<38>{.nROUNDNUM = 5}); }},
        {"39", [] { Tell(R_GAMESTEP<97>{.nSTEP = GAME_STEP_RODAVE99::IS_BLIND_BETTING}); }}};
    for (const auto& [game, begin] : stakes) {
        SCOPED_TRACE(game);
        SitDown(game);
        begin();
        TapExit();
        ExpectQuestion(Costly());
        driver.Tap("FoldLeaveYes");
        AwaitRequest();
        ForRoom<R_EXITBOOKING>([](auto booking) {
            booking.stUSER = {0, "Ana"};
            booking.nEXIT = 1;
            Tell(booking);
        });
        driver.Key("back");
        driver.Run(0.3);
        ExpectQuestion("");
        // With the exit booked, the button sends its request at once, without a question.
        TapExit();
        ExpectQuestion("");
        AwaitRequest();
        // The game connection must be open before the scene changes, or the check that the lobby
        // closes it would prove nothing.
        ASSERT_TRUE(GameSocket::isActive || GameSocket::Connect("127.0.0.1", server.Port()));
        World::Load("Lobby");  // this ends both connections
        Run(0.2);
        EXPECT_FALSE(GameSocket::isActive) << "the lobby has to sign in anew";
    }
}

// A second request would make the server cancel the exit.
TEST_F(Leaving, BookedExitIsNotRequestedAgainByInactivity) {
    const SoloEdition edition;
    for (const bool booked : {true, false}) {
        SitDown("41");
        Tell(R_EXITBOOKING<41>{.stUSER = {0, "Ana"}, .nEXIT = booked});
        Announce(NobodyPlays{});
        Run(9);
        // Without a booking, inactivity sends a request that nobody answers, and the player leaves
        // on their own within the 9 seconds.
        EXPECT_EQ(AtTable("41"), booked) << "only an exit that isn't booked yet is requested";
    }
}

TEST_F(Leaving, LeavingAfterATournamentEndsNeedsNoConfirmation) {
    SitDown("36");
    Tell(R_DMROOMINFO<36>{});
    Tell(R_DMWINNER<36>{.lWINNERS = {{.stUSER = {1, "Budi"}}}});
    TapExit();
    ExpectQuestion("");
    AwaitRequest();
}

// The first round begins while the question is open.
TEST_F(Leaving, LeavingATournamentIsFreeBeforeItsFirstRound) {
    for (const char* game : {"36", "37", "38"}) {
        SCOPED_TRACE(game);
        SitDown(game);
        Tell(R_DMROOMINFO<38>{});
        TapExit();
        ExpectQuestion(Plain());
        // The start of the round makes the open question outdated, so it has to vanish. The next
        // tap then brings up the costly one.
        Tell(R_DMROUND<38>{.nROUNDNUM = 1});
        driver.Run(0.3);
        ExpectQuestion("");
        TapExit();
        ExpectQuestion(Costly());
    }
}

// The messages of game 39 have the types of family 97, so the game code inside them is what tells
// the server which game is meant.
TEST_F(Leaving, Rodave99NamesItsGame) {
    SitDown("39");
    Seats::BySerial(1)->UserInfoCall();
    EXPECT_EQ(room.Await<S_REQ_USERINFO<97>>().szGAMECODE, "39");
    driver.Tap("menuBtn");
    driver.Run(0.5);
    driver.Tap("OutBtnClick");
    EXPECT_EQ(room.Await<S_OUTTOSESSIONROOM<97>>().szGAMECODE, "39");
}

}  // namespace
