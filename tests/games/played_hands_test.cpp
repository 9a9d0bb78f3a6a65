// Tests what the practice server's tables have in common.
#include "games/table/room/room_link.h"
#include "tests/games/domino/domino_player.h"
#include "tests/games/holdem/holdem_player.h"
#include "tests/games/rodave99/rodave99_player.h"
#include "tests/games/susun/susun_player.h"
#include "tests/games/tienlen_solo/solo_player.h"
#include "tests/games/zivized/zivized_player.h"

namespace {

// Plays hands as Ana against a practice server in the same process. Building a player object
// enters Ana anew in the server, with fresh money and records, and destroying it closes her
// connections and clears the world. Two players must therefore not exist at the same time.
struct PlayedHands : FreshDevice {
    static void SetUpTestSuite() { Window::Open({.offscreen = true}); }
    static void TearDownTestSuite() { Window::Close(); }

    // Checks that each hand dealt to Ana counts once, even if the connection breaks at one of the steps `cuts`.
    template <class Deal, class Ana, class Step>
    void ExpectAllCounted(Ana&& ana, const std::string& game, std::initializer_list<Step> cuts, const auto& join) {
        SCOPED_TRACE("game " + game);
        // `dealt` counts the hands in which Ana got cards, and `cut` is its value at the latest
        // cut. Cards count as new only when `dealt` exceeds `cut`: after a cut in hand 1, the next
        // wait lasts until hand 2 is dealt.
        int dealt = 0, cut = 0;
        // Listeners go when their table closes, so this adds them again after each return. The
        // counters live outside and carry on.
        ana.onTable = [&] {
            static_cast<PracticePlayer&>(ana).template Hear<Deal>([&](const Deal& deal) {
                for (const auto& share : deal.lUSERS) dealt += share.stUSER.szID == "ana";
            });
        };
        const auto hasCards = [&] { return dealt > cut; };
        join(ana);
        for (const Step step : cuts) {
            ana.Until(hasCards);
            cut = dealt;
            // The wish is made only after the cards have come, so that the connection breaks while
            // a hand that is already in `dealt` is being played.
            ana.Wish(CutAt(step));
            ana.ComeBackOnceCut();
        }
        ana.Until(hasCards);
        // Ana asks to leave with the last hand just dealt, and that hand has to be in her record
        // as well.
        SendToRoom<S_OUTTOSESSIONROOM>();
        ana.Until([] { return World::CurrentScene() == "Lobby"; });
        // The server's data belongs to its own thread, so the checks run there.
        ana.InServer([&] {
            const Holdings& own = server.players["ana"].holdings;
            EXPECT_EQ(own.RecordAt(game).Hands(), dealt);
            // Each hand adds 100 to the piggy bank, so three hands have to add exactly 300. A hand
            // counted twice or lost at a cut would show here too.
            EXPECT_EQ(own.piggy, Holdings().piggy + 100 * dealt);
        });
    }
    // With a `hurry` of 0 each frame moves the scene on by 0.03 seconds but waits only about a
    // millisecond.
    PracticeServer server{{.data = Resources::Shipped(), .seed = 7, .hurry = 0}};
};

TEST_F(PlayedHands, CountOnceAtEveryTable) {
    using Climbing = GAME_STEP_ZIVIZED;
    const auto join = [](auto& ana) { ana.Join(); };
    ExpectAllCounted<R_36_DIVIDE>(SusunPlayer(server), "36", {GAME_STEP_05::IS_RESULT_TOTAL, GAME_STEP_05::IS_STOP},
                                  [](auto& ana) { ana.Join(100); });
    ExpectAllCounted<R_37_DIVIDE>(DominoPlayer(server), "37", {GAME_STEP_37::IS_RESULT_WAIT, GAME_STEP_37::IS_STOP},
                                  [](auto& ana) { ana.Join(2, emRULE_37::DRAW); });
    ExpectAllCounted<R_38_DIVIDE>(HoldemPlayer(server), "38", {GAME_STEP_03::IS_LAST_ANI, GAME_STEP_03::IS_GAME_END},
                                  [](auto& ana) { ana.Join(), ana.Sit(true); });
    ExpectAllCounted<R_39_DIVIDE>(Rodave99Player(server), "39",
                                  {GAME_STEP_RODAVE99::IS_LAST_ANI, GAME_STEP_RODAVE99::IS_CLEAR}, join);
    ExpectAllCounted<zivized::R_DIVIDE<40>>(ZivizedPlayer(server, "40"), "40", {Climbing::IS_RESULT, Climbing::IS_STOP},
                                            join);
    ExpectAllCounted<zivized::R_DIVIDE<41>>(ZivizedPlayer(server, "41"), "41", {Climbing::IS_RESULT, Climbing::IS_STOP},
                                            join);
    // Lives until the end of the test, so the ordinary game 41 has to be played before it.
    const SoloEdition edition;
    ExpectAllCounted<zivized::R_DIVIDE<41>>(SoloPlayer(server, "41"), "41", {Climbing::IS_RESULT, Climbing::IS_STOP},
                                            join);
}

TEST_F(PlayedHands, CountEvenIfThePlayerStaysAway) {
    DominoPlayer ana(server);
    ana.Wish(CutAt(GAME_STEP_37::IS_RESULT_WAIT));
    ana.Join(2, emRULE_37::DRAW);
    // Ana refuses to return, so the hand she left is the only one that can be in her record when
    // she joins again.
    ana.StayAwayOnceCut();
    ana.Join(2, emRULE_37::DRAW);
    ana.InServer([&] { EXPECT_EQ(server.players["ana"].holdings.RecordAt("37").Hands(), 1); });
}

TEST_F(PlayedHands, WinningsAlreadyShownAreKeptIfThePlayerStaysAway) {
    {
        // The inner block destroys this player before the next one is built, since both are "ana"
        // on the same server.
        Rodave99Player ana(server);
        const int64_t before = ana.Purse();
        ana.Wish("everybody folds");
        // The cut comes while the winner is being shown. Ana never returns to that table, yet the
        // money she won has to be in her purse.
        ana.Wish(CutAt(GAME_STEP_RODAVE99::IS_WINNER_ANI));
        ana.Join();
        ana.StayAwayOnceCut();
        ana.Join();
        EXPECT_GT(ana.Purse(), before);
    }
    ZivizedPlayer ana(server, "41");
    int64_t told = 0;
    ana.onTable = [&] {
        static_cast<PracticePlayer&>(ana).Hear<zivized::R_RESULT<41>>([&](const auto& result) {
            // Keeps the amount the client was told in the latest result, before the cut at that
            // same step. The purse has to agree with it later.
            for (const auto& one : result.lUSER)
                if (one.stUSER.szID == "ana") told = one.stHAVEMONEY.stHAVEMONEY;
        });
    };
    ana.Wish(CutAt(GAME_STEP_ZIVIZED::IS_RESULT));
    ana.Join();
    ana.StayAwayOnceCut();
    ana.Join();
    EXPECT_EQ(ana.Purse(), told);
}

// A run of thirteen cards wins at once.
TEST_F(PlayedHands, AJackpotIsWonOnceWithItsHand) {
    ZivizedPlayer ana(server, "41");
    const int64_t before = ana.Purse();
    int64_t told = 0;
    ana.onTable = [&] {
        static_cast<PracticePlayer&>(ana).Hear<R_RESULTJACKPOT<41>>(
            [&](const auto& jackpot) { told = jackpot.stHAVEMONEY.stHAVEMONEY; });
    };
    ana.Wish("straight 13");
    ana.Wish("jackpot win");
    ana.Wish(CutAt(GAME_STEP_ZIVIZED::IS_RESULT_JACKPOT));
    ana.Join();
    ana.StayAwayOnceCut();
    EXPECT_EQ(ana.Purse(), told);
    // `told` is Ana's money after the jackpot. If she had 250,000 and was told 400,000, her record
    // has to show 150,000 won, so neither a second payment nor a missing one passes.
    ana.InServer([&] { EXPECT_EQ(server.players["ana"].holdings.RecordAt("41").won, told - before); });
}

// Checks that the question about keeping auto play on comes back after a lost connection, but not once it has been
// answered.
template <class Game>
void ExpectAskedAgain(Game&& game, const TableState& state, const auto& join) {
    PracticePlayer& ana = game;
    SCOPED_TRACE(cGlobalInfos::GetGameCode());
    Driver driver;
    const auto asked = [&] { return ana.AtTable() && driver.CanTap("ClickCloseAfk"); };
    ana.Wish("away");
    join(game);
    ana.Until(asked);
    // Closes the connection from Ana's side, without a wish. Signing in again then brings her back
    // to the same table.
    SubGameSocket::End();
    ana.ComeBack();
    ana.Until(asked);
    EXPECT_TRUE(state._bAuto);
    driver.Tap("ClickCloseAfk");
    ana.Until([&] { return !state._bAuto; });
    SubGameSocket::End();
    ana.ComeBack();
    // The question could come late, so a whole hand has to end after the return before its absence
    // means anything.
    const int hands = ana.hands;
    ana.Until([&] { return ana.hands > hands; });
    EXPECT_FALSE(asked()) << "Ana has already answered the question";
}

TEST_F(PlayedHands, UnansweredAutoPlayQuestionIsRepeatedAfterReconnecting) {
    const auto join = [](auto& ana) { ana.Join(); };
    ExpectAskedAgain(SusunPlayer(server), Susun(), [](auto& ana) { ana.Join(100); });
    ExpectAskedAgain(DominoPlayer(server), Domino(), [](auto& ana) { ana.Join(2, emRULE_37::DRAW); });
    for (const char* game : {"40", "41"}) ExpectAskedAgain(ZivizedPlayer(server, game), Table(), join);
    const SoloEdition edition;
    ExpectAskedAgain(SoloPlayer(server, "41"), Table(), join);
}

// Nine hands are entered for game 41 and the tenth is played at domino, so the level has to add up
// the hands of all games. Nine hands show as 90 percent of the way, and the tenth brings level 2.
TEST_F(PlayedHands, TenHandsMakeALevel) {
    DominoPlayer ana(server);
    ana.InServer([&] {
        for (int hand = 0; hand < 9; ++hand) server.players["ana"].holdings.Played("41", 100);
    });
    // The server's record was changed after the first sign-in, so Ana signs in again to be told
    // the new state.
    ana.SignIn();
    ana.Until([] {
        const auto& me = cGlobalInfos::GetMainMyInfo();
        return me && me->stMYLEVEL.nCURLEVELPER == 90;
    });
    int level = 0;
    std::string text;
    ana.onTable = [&] {
        ana.Hear<R_LEVELUP<37>>([&](const auto& told) { level = told.lUSERS.front().stLV.nLEVEL; });
        ana.Hear<R_GAMEMESSAGE<37>>([&](const auto& told) { text = told.szMSG; });
    };
    ana.Join(2, emRULE_37::DRAW);
    // Only the text is waited for, so the message with the level has to arrive no later than the
    // text.
    ana.Until([&] { return !text.empty(); });
    EXPECT_EQ(level, 2);
    EXPECT_EQ(text, "Kamu mencapai level 2.");
}

TEST_F(PlayedHands, GiftsFromTheHouseDoNotCountAsWinnings) {
    SusunPlayer ana(server);
    int64_t won = 0;
    ana.onTable = [&] {
        ana.Hear<R_36_RESULT>([&](const auto& result) {
            // Adds up gains only: a result of -2,000 adds nothing and one of 300 adds 300. The
            // record is compared with this sum and not with the purse, which gifts change as well.
            for (const auto& user : result.lUSER)
                if (user.stUSER.szID == "ana") won += std::max<int64_t>(user.stRESULTMONEY, 0);
        });
    };
    // At an ante of 100 this is 20 antes, while the wished hand costs 24, or 2,400.
    ana.InServer([&] { server.players["ana"].money = 2'000; });
    ana.Wish("scooped");  // costs 24 antes, and Ana has only 20
    ana.Join(100);
    ana.Until([&] { return ana.hands == 5; });
    SendToRoom<S_OUTTOSESSIONROOM>();
    ana.Until([] { return World::CurrentScene() == "Lobby"; });
    ana.InServer([&] { EXPECT_EQ(server.players["ana"].holdings.RecordAt("36").won, won); });
}

TEST_F(PlayedHands, BlockedPlayersStaySilentAndFriendsCanBeAdded) {
    DominoPlayer ana(server);
    int lines = 0, answers = 0;
    ana.onTable = [&] {
        // The server sends Ana's own lines back to her, so they are counted apart from what others
        // write. The echoes also tell how far the server has got with her messages.
        ana.Hear<R_CHAT<37>>([&](const auto& line) { ++(line.szMSGID == "ana" ? lines : answers); });
        ana.Hear<R_EMO_TOSEND<37>>([&](const auto& thrown) { answers += thrown.szTOID == "ana"; });
    };
    ana.plays = false;
    ana.Join(2, emRULE_37::DRAW);
    std::string other;
    ana.Until([&] {
        for (const auto& seat : Player_37::players)
            if (!seat->IsMe() && !seat->szID().empty()) other = seat->szID();
        return !other.empty();
    });
    // A player is expected to be either a friend or blocked, never both, so adding a blocked
    // player as a friend has to lift the block.
    const auto expect = [&](bool friends) {
        ana.InServer([&] {
            const Circle& circle = server.players["ana"].circle;
            EXPECT_EQ(circle.Knows(other), friends);
            EXPECT_EQ(circle.Blocks(other), !friends);
        });
    };
    SendToRoom<S_REQ_USERBLOCK>([&](auto& request) { request.szREQID = other; });
    SendToRoom<S_EMO_TOSEND>([&](auto& thrown) { thrown.szTOID = other; });
    // One unanswered line would prove little, so Ana writes 20. The 100 frames after the last echo
    // are 3 seconds at the table, in which an answer could still come.
    for (int i = 0; i < 20; ++i) SendToRoom<S_REQ_CHAT>([](auto& request) { request.szMSG = "Hello?"; });
    ana.Until([&] { return lines == 20; });
    for (int i = 0; i < 100; ++i) ana.Frame();
    EXPECT_EQ(answers, 0);
    expect(false);
    SendToRoom<S_REQ_ADDFRIEND>([&](auto& request) { request.szREQID = other; });
    SendToRoom<S_REQ_CHAT>([](auto& request) { request.szMSG = "Hello!"; });
    // The request for friendship was sent before this line, so once the line comes back the server
    // has dealt with both.
    ana.Until([&] { return lines == 21; });
    expect(true);
}

// Keeps track of the players at Ana's table, as its messages name them.
struct Company {
    std::map<int, std::string> people, found;  // players by serial: now, and when the server last listed all seats
    std::string left;                          // the guest who got up last
    int winner = kNoSeat;                      // serial of the last hand's winner, only at domino
    int newcomers = 0;

    // Has to be called each time a table opens, because the listeners last only as long as the
    // table. ForRoom supplies the message type of the game being played.
    void Listen(PracticePlayer& ana) {
        ForRoom<R_CHAIRSTATE>([&]<class Chairs>(const Chairs&) {
            ana.Hear<Chairs>([this](const Chairs& told) {
                people.clear();
                for (const auto& chair : told.lCHAIRS) Seat(chair);
                found = people;
            });
        });
        ForRoom<R_CHAIRMOD>(
            [&]<class Change>(const Change&) { ana.Hear<Change>([this](const Change& change) { Take(change); }); });
        if (RoomFamily() == 37) ana.Hear<R_37_SHOWWINNER>([this](const auto& told) { winner = told.stWINNER.nSERIAL; });
    }

private:
    void Seat(const auto& chair) {
        if (!chair.stUSER.szID.empty()) people[chair.stUSER.nSERIAL] = chair.stUSER.szID;
    }
    // An empty `from` means that somebody sat down, an empty `to` that a guest got up. A newcomer
    // needs a free seat, a name nobody at the table has, and must not be the guest who left last.
    // Ana and the last domino winner must not be removed.
    void Take(const auto& change) {
        const auto &from = change.stFROM.stUSER, &to = change.stTO.stUSER;
        if (from.szID.empty()) {
            ++newcomers;
            EXPECT_FALSE(people.contains(to.nSERIAL));
            EXPECT_NE(to.szID, left);
            for (const auto& [serial, name] : people) EXPECT_NE(to.szID, name);
        } else if (to.szID.empty()) {
            left = from.szID;
            EXPECT_NE(from.szID, "ana");
            EXPECT_NE(from.nSERIAL, winner);
        }
        people.erase(from.nSERIAL);
        // Seat skips an empty ID, so after a departure the serial stays out of the map.
        Seat(change.stTO);
    }
};

TEST_F(PlayedHands, GuestsComeAndGoAtEveryTable) {
    PracticeServer busy({.data = Resources::Shipped(), .seed = 7, .hurry = 0, .guestChange = 1});
    const auto expectNewcomers = [&](auto&& ana, const auto& join) {
        SCOPED_TRACE(cGlobalInfos::_g_strGameCode);
        Company company;
        ana.onTable = [&] { company.Listen(ana); };
        join(ana);
        // After five arrivals one more hand has to end, which shows that the game goes on with the
        // new guests.
        ana.Until([&] { return company.newcomers == 5; });
        const int hands = ana.hands;
        ana.Until([&] { return ana.hands == hands + 1; });
    };
    const auto join = [](auto& ana) { ana.Join(); };
    expectNewcomers(SusunPlayer(busy), [](auto& ana) { ana.Join(100); });
    expectNewcomers(DominoPlayer(busy), [](auto& ana) { ana.Join(4, emRULE_37::DRAW); });
    expectNewcomers(HoldemPlayer(busy), [](auto& ana) { ana.Join(), ana.Sit(true); });
    expectNewcomers(Rodave99Player(busy), join);
    expectNewcomers(ZivizedPlayer(busy, "40"), join);
    expectNewcomers(ZivizedPlayer(busy, "41"), join);
    const SoloEdition edition;
    expectNewcomers(SoloPlayer(busy, "41"), join);
}

TEST_F(PlayedHands, ReconnectingKeepsTheGuestsAndFillsAnEmptiedSeat) {
    // Time at these tables runs ten times as fast as real time.
    PracticeServer slower({.data = Resources::Shipped(), .seed = 7, .hurry = 10, .guestChange = 1});
    DominoPlayer ana(slower);
    Company company;
    ana.onTable = [&] { company.Listen(ana); };
    ana.Join(4, emRULE_37::DRAW);
    // Three people at a table for four leave one seat empty. The list is copied because the
    // server's next listing overwrites `people`, and `found` is cleared so that this listing can
    // be recognized.
    ana.Until([&] { return company.people.size() == 3; });
    const auto stayed = company.people;
    company.found.clear();
    ana.ComeBack();
    ana.Until([&] { return !company.found.empty(); });
    EXPECT_EQ(company.found, stayed);
    ana.Until([&] { return company.people.size() == 4; });
}

TEST_F(PlayedHands, GuestsStayDuringATournament) {
    PracticeServer busy({.data = Resources::Shipped(), .seed = 7, .hurry = 0, .guestChange = 1});
    DominoPlayer ana(busy);
    Company company;
    ana.onTable = [&] { company.Listen(ana); };
    ana.Wish("tournament");
    ana.Join(4, emRULE_37::DRAW);
    ana.PlayTournament();
    // More than one hand means that there was a break between hands in which guests could have
    // changed, as they do with the same `guestChange` outside a tournament.
    EXPECT_GT(ana.hands, 1);
    EXPECT_EQ(company.newcomers, 0);
}

}  // namespace
