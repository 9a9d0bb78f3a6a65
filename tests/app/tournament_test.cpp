/*
 * Feeds tournament messages to the client and checks the countdown button, the list of matches,
 * the gauges of players and the guide. Times arrive as seconds that are left, so the tests run
 * frames of chosen lengths and read the labels afterwards. Other tests follow the requests that a
 * tap or an ended countdown causes.
 */
#include <gmock/gmock.h>

#include "app/lobby/tournament/ranking_board.h"
#include "app/lobby/tournament/tournament_button.h"
#include "app/lobby/tournament/tournament_list.h"
#include "core/store/config.h"
#include "core/text/tables/app.h"
#include "engine/base/main_thread.h"
#include "tests/app/gold_fixture.h"

namespace {

struct TournamentTest : GoldStage {
    // The matches keep their order, so the first one becomes the row that the driver calls #0.
    static R_00_SHOW_DMMATCHLIST01 Matches(std::vector<st00_DMMATCH01> matches) {
        R_00_SHOW_DMMATCHLIST01 list;
        list.lMATCHLIST.assign(matches.begin(), matches.end());
        return list;
    }
    void SetUp() override {
        GoldStage::SetUp();
        // Marks the guide as already shown. Otherwise it would open by itself together with the
        // list.
        Config::setInt(CONFIGIDX::DM_GUIDE, 1);
    }
};

TEST_F(TournamentTest, CountdownIsCorrectDespiteLongFrames) {
    // Posted to the main thread, so that the message is handled within a frame that itself lasts
    // 0.9 s. The countdown must still begin at the full 100 s, which is 00:01:40.
    MainThread::Post([] { Announce(R_00_REF_DEATHMATCHBTN01{.nBTNSTATE = 1, .nEND_SEC = 100}); });
    World::Frame(0.9);
    const auto* button = World::First<Btn_DMAni>();
    const auto says = [=](LTEXTUIIDX text) { return button->m_lbTime->PlainText().starts_with(TextOf(text)); };
    EXPECT_TRUE(says(LTEXTUIIDX::DM_CLOSE_TIMER));
    EXPECT_THAT(button->m_lbTime->PlainText(), testing::EndsWith("00:01:40"));
    // Ten frames of 0.95 s make 9.5 s and leave 90.5 s, shown as 00:01:30. A clock that counted
    // the first long frame too would have 89.6 s left and show 00:01:29.
    for (int i = 0; i < 10; ++i) World::Frame(0.95);
    EXPECT_THAT(button->m_lbTime->PlainText(), testing::EndsWith("00:01:30"));
    // No tournament is open yet, but the button still works.
    Tell(R_00_REF_DEATHMATCHBTN01{.nBTNSTATE = 2, .nSTART_SEC = 100});
    EXPECT_TRUE(button->object->Get<Button>()->Usable());
    EXPECT_TRUE(says(LTEXTUIIDX::DM_OPEN_TIMER));
}

TEST_F(TournamentTest, ButtonCopesWithNegativeAndLongTimes) {
    cSocketProcess::ResetPingTime();  // so that no ping is sent meanwhile
    // The counter must stand still over the next message: times that have already run out may not
    // cause a request.
    const int next = GameSocket::IDX;
    Tell(R_00_REF_DEATHMATCHBTN01{.nSTART_SEC = -5, .nEND_SEC = -9});
    EXPECT_EQ(GameSocket::IDX, next) << "there is nothing to ask for";
    // Hours are neither turned into days nor cut to two digits. After 6 s, 100 hours read 99:59:54
    // and 168 hours read 167:59:54. The space in the pattern keeps a longer number from matching
    // by its last digits.
    for (const int hours : {100, 7 * 24}) {
        Tell(R_00_REF_DEATHMATCHBTN01{.nEND_SEC = hours * 3600}, 0);
        Driver{{.frame = 0.015}}.Run(6);
        EXPECT_THAT(World::First<Btn_DMAni>()->m_lbTime->PlainText(),
                    testing::ContainsRegex(fmt::format(" {}:59:5[0-5]", hours - 1)));
    }
}

TEST_F(TournamentTest, TournamentIsJoinedFromTheList) {
    // The first match began 5 s ago and closes in 300 s, so its row counts down to the close. The
    // second one counts down to its opening.
    Tell(Matches({{.nBUYINMONEY_L = 5'000, .nBTN_JOINABLE = 1, .nSTART_SEC = -5, .nEND_SEC = 300},
                  {.nBUYINMONEY_L = 7'000, .nBTN_JOINABLE = 2, .nSTART_SEC = 300}}),
         1);
    driver.Expect("m_lbTimer#0", TextOf(LTEXTUIIDX::DM_CLOSE_TIMER));
    driver.Expect("m_lbTimer#1", TextOf(LTEXTUIIDX::DM_OPEN_TIMER));
    // The price rises from 5,000 to 6,000 while the list is open. The tap must send the new price,
    // not the one the row was first drawn with.
    R_00_REF_DMMATCHLIST01 dearer;
    dearer.lMATCHLIST.push_back({.nBUYINMONEY_L = 6'000, .nBTN_JOINABLE = 1, .nEND_SEC = 300});
    Tell(dearer, 0.5);
    driver.Tap("m_btnBuyin");
    EXPECT_EQ(server.Await<S_00_REQ_PLAYDEATHMATCH01>().nBUYINMONEY_L, 6'000);
    EXPECT_TRUE(cGlobalInfos::IsDeathMatch());
    Answered();
    BackKey();
    EXPECT_FALSE(cGlobalInfos::IsDeathMatch());  // the next table may be an ordinary one
}

TEST_F(TournamentTest, GaugesShowTheNumberOfPlayers) {
    Tell(Matches({{.nBUYINMONEY_L = 5'000, .nBTN_JOINABLE = 1}}), 1);
    // The order matters. Up to nPART1 the gauge fills its first half, so 1 of 4 gives 0.125. At
    // nPART2 it stands at 0.75. The crowd for 7,000 fits no match in the list, so the gauge keeps
    // the 0.75 from the step before. With both parts 0 the gauge is full.
    const std::pair<st00_DMCCU01, float> crowds[] = {
        {{.nANTE_L = 5'000, .nPART1 = 4, .nPART2 = 8, .nCURUSER = 1}, 0.125f},
        {{.nANTE_L = 5'000, .nPART1 = 4, .nPART2 = 8, .nCURUSER = 4}, 0.5f},
        {{.nANTE_L = 5'000, .nPART1 = 4, .nPART2 = 8, .nCURUSER = 8}, 0.75f},
        {{.nANTE_L = 7'000, .nPART1 = 4, .nCURUSER = 1}, 0.75f},
        {{.nANTE_L = 5'000, .nPART1 = 0, .nPART2 = 0, .nCURUSER = 3}, 1}};
    for (const auto& [crowd, full] : crowds) {
        R_00_DMCCUDATA01 news;
        news.lDMCCULIST.push_back(crowd);
        Tell(news, 3);
        EXPECT_FLOAT_EQ(World::First<ItemMainDeathMatch>()->m_sprLikePercent->Value(), full);
    }
}

TEST_F(TournamentTest, TwoEndedCountdownsRefreshTheListOnce) {
    // Both countdowns end within the 3 s, after 1 s and 2 s, but they may cause only one request
    // with state 0. A second one would turn up at the next Await, which expects state 1.
    Tell(Matches({{.nBTN_JOINABLE = 1, .nEND_SEC = 1}, {.nBTN_JOINABLE = 1, .nEND_SEC = 2}}), 3);
    EXPECT_EQ(server.Await<S_00_REQ_REF_DEATHMATCH01>().nBTNSTATE, 0);
    R_00_REF_DMMATCHLIST01 closed;
    closed.lMATCHLIST.push_back({.nBTN_JOINABLE = 2});
    Tell(closed);
    EXPECT_EQ(server.Await<S_00_REQ_REF_DEATHMATCH01>().nBTNSTATE, 1);
    EXPECT_FALSE(PANEL_DeathMatch::GetInstance()->object->ActiveSelf());
}

TEST_F(TournamentTest, TheGuideOpensByItselfOnce) {
    Config::setInt(CONFIGIDX::DM_GUIDE, 0);
    const auto* guide = PANEL_DeathMatch_Guide::GetInstance();
    Tell(Matches({}), 1);
    EXPECT_TRUE(guide->object->ActiveSelf());
    // Once for the guide and once for the list beneath it, so that the next message opens the list
    // anew.
    BackKey();
    BackKey();
    Tell(Matches({}), 1);
    EXPECT_FALSE(guide->object->ActiveSelf());
}

}  // namespace
