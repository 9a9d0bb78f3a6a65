// Tests what a hand brings: missions, penalties, money and the jackpot.
#include "core/text/tables/zivized.h"
#include "games/table/jackpot/jackpot_plate.h"
#include "games/table/winner_show.h"
#include "games/zivized/names.h"
#include "games/zivized/seats/mission.h"
#include "games/zivized/timers.h"
#include "games/zivized/ui/card_score.h"
#include "tests/games/table_stage.h"
#include "tests/games/zivized/zivized_stage.h"

namespace {

// Fixture for what follows the play of a hand. Each test opens a table, then either sends server
// messages or calls the table's parts directly, and lets time run before it looks at widgets,
// money or counts.
struct ZivizedEnd : TableStage {
    // The code selects the table to open. Seats with a negative nSERIAL stay out of the hand; the
    // rest are marked as playing here, so a test can start at the end of a hand without dealing
    // first.
    void Open(const char* code) {
        OpenTable([=](Object* below) { Server::Open(below, code); }, Server::Sit);
        for (const auto& player : Player_01::players) player->Hand().bPlaying = player->nSERIAL >= 0;
    }
    // Gives null when no object has the name, which lets tests check that a plate or card is gone.
    static Widget* Shown(const char* name) {
        const Object* found = World::Find(name);
        return found ? found->Get<Widget>() : nullptr;
    }
    // The cast is unchecked and the result of Shown is used directly, so the name must belong to
    // an existing Label.
    static std::string Text(const char* name) { return static_cast<Label*>(Shown(name))->PlainText(); }
};

// The count is a running product: 9 x 2 = 18, then x 2 = 36, then x 3 = 108. Animations only delay
// a factor, so cancelling one must not lose it.
TEST_F(ZivizedEnd, PenaltiesMultiplyTheCountEvenIfCutShort) {
    Open("40");
    ResultPenalty_01& penalty = *ResultPenalty_01::Instance;
    penalty.PenaltyCount(9);
    penalty.Set13CardPenalty(2, 2, {"Start13Card", 1});
    Run(3);
    EXPECT_EQ(penalty.penaltyNum, 18);
    EXPECT_EQ(Text("l_penalty"), "18");

    TimeContainer skipped("Start2Card", 1);
    // Cancelled before use: the tag has to be done almost at once and still double 18 to 36.
    skipped.Cancel();
    const Running tag = penalty.Set2CardPenalty(0, *CardManager_01::Instance->lCard[0], skipped);
    Run(0.2);
    EXPECT_TRUE(tag.Done());
    EXPECT_EQ(penalty.penaltyNum, 36);
    // A mission factor of 0 means there is nothing to apply. It finishes without any frame passing
    // and leaves 36, where a plain multiplication would give 0.
    EXPECT_TRUE(penalty.SetMissionPenalty(0, 0, {Timers_01::kStartMission, 1}).Done());
    EXPECT_EQ(penalty.penaltyNum, 36);

    penalty.StartCntAni(3, 0.3f, 0.1f);
    Run(1);
    EXPECT_EQ(penalty.penaltyNum, 108);
    EXPECT_EQ(Text("l_resultMoney"), "108G");
}

// Checks that the end step applies what is still on its way, each factor once. The count starts at
// 1, is 2 shortly after the second step begins, and must end at 84.
TEST_F(ZivizedEnd, EndStepCompletesAllPenaltiesAtOnce) {
    using enum PENALTY_TYPE_ZIVIZED;
    using enum GAME_STEP_ZIVIZED;
    Open("40");
    Server::Deal("3D 3H 4S 5D 6D 7D 8D 9D JH JS KC 1D 2S");
    Run(8);
    Server::Tell<zivized::R_CARDOPEN>([](auto& open) {
        open.lUSER.resize(2);
        open.lUSER[0].lANITIME = {{static_cast<int>(EM_TIME_01::PENALTY_DEALY), 500}};
        open.lUSER[0].lPENALTY = {{static_cast<int>(PENALTY_TRIPLE), 1, {{2}, {28}}},
                                  {static_cast<int>(PENALTY_STRAIGHT), 1, {{4}, {5}, {6}}},
                                  {static_cast<int>(PENALTY_ROYAL_SF), 1, {{7}}},
                                  {static_cast<int>(PENALTY_NOREG), 2}};
        open.lUSER[1].stUSER.nSERIAL = 1;
        open.lUSER[1].lPENALTY = {{static_cast<int>(WINNER)}};
    });
    // The count is a product, so it needs 1 as its neutral start.
    ResultPenalty_01::Instance->SetPenaltyNum(1);
    Server::Step(IS_OPEN_PENALTY_11OVERCARD);
    Run(5);
    Server::Step(IS_OPEN_PENALTY_JOKBO);
    Run(1);
    EXPECT_EQ(ResultPenalty_01::Instance->penaltyNum, 2) << "the first tag counts only when it has arrived";
    // The step has already been handled. Applying its penalties a second time would push the final
    // product above 84.
    Server::Step(IS_OPEN_PENALTY_11OVERCARD);  // sent again
    Server::Step(IS_OPEN_PENALTY_JOKBO_END);
    // Much shorter than the tags would need one after another, so the remaining 2 x 3 x 7 = 42
    // must be applied by the end step itself.
    Run(0.7);
    EXPECT_EQ(ResultPenalty_01::Instance->penaltyNum, 2 * 2 * 3 * 7);
}

// The score is added to the penalty point by point. Whether the count runs to its end or is cut
// short, the sum must be exactly the start value plus the score, for example 5 + 12 = 17.
TEST_F(ZivizedEnd, EveryPointOfTheCardScoreReachesThePenalty) {
    Open("40");
    ResultPenalty_01& penalty = *ResultPenalty_01::Instance;
    // Covers a count that can finish, one with nothing to count, and one far too long to finish.
    // The largest sum, 2,000,000,005, still fits in a 32-bit int.
    for (const int score : {12, 0, 2'000'000'000}) {
        penalty.SetPenaltyNum(5);
        const Running transfer =
            CardScore_01::Instance->SetCardScorePenalty(0, score, {Timers_01::kStartCardScore, 0.1f});
        // At 0.1 s a point, 12 points take about 1.2 s and are through within 2.5 s. The huge
        // score is still counting after 0.5 s.
        Run(score > 100 ? 0.5 : 2.5);
        // Clearing the timer ends a running count, and the points not yet counted must then arrive
        // together. For a finished count it must change nothing.
        TimeContainer::Clear(Timers_01::kStartCardScore);
        Run(1);
        EXPECT_TRUE(transfer.Done()) << score;
        EXPECT_EQ(penalty.penaltyNum, 5 + score);
    }
}

// A frame may take longer than one point takes to count.
TEST_F(ZivizedEnd, ASlowMachineCountsNoPointTwice) {
    Open("40");
    // Drives the frames by hand, because each must last 0.2 s, twice the 0.1 s given for a point.
    // A frame therefore has to account for more than one point.
    const auto run = [](int frames) {
        for (; frames > 0; --frames) World::Frame(0.2), World::EndFrame();
    };
    for (const int score : {14, 2'000'000'000}) {
        ResultPenalty_01::Instance->SetPenaltyNum(2);
        const Running transfer =
            CardScore_01::Instance->SetCardScorePenalty(0, score, {Timers_01::kStartCardScore, 0.1f});
        // Twenty frames make 4 s, enough for 14 points but not for two billion, so only the small
        // transfer is done before the timer is cleared.
        run(20);
        EXPECT_EQ(transfer.Done(), score == 14);
        TimeContainer::Clear(Timers_01::kStartCardScore);
        run(5);
        EXPECT_EQ(ResultPenalty_01::Instance->penaltyNum, 2 + score);
    }
}

// Starts a second trick's points halfway through the flight of the first. When that flight ends,
// it must neither hide nor overwrite the new "+3".
TEST_F(ZivizedEnd, NextTricksPointsAppearWhilePreviousOnesFly) {
    Open("40");
    CardScore_01& score = *CardScore_01::Instance;
    score.Start(score.StackScore({}, 0, 5, 0.5f));
    Run(1);
    score.Start(score.MoveScore(0, 5, 5, 1));
    Run(0.5);
    score.Start(score.StackScore({}, 0, 3, 0.5f));
    Run(1);
    EXPECT_EQ(Text("lb_aniScore"), "+3");
    EXPECT_EQ(Shown("lb_aniScore")->Alpha(), 1);
}

// Ranks may be shared, skipped, out of range or absent, yet each listed seat must end with the
// money the server reports for it. One table serves all cases, so each result must also leave it
// ready for the next.
TEST_F(ZivizedEnd, ResultsWithUnusualRanksStillPayEverySeat) {
    struct Case {
        const char* what;
        std::vector<int> ranks;
        int64_t ante;
    };
    const Case cases[]{{"four different ranks", {1, 2, 3, 4}, 100},
                       {"two players are last", {1, 3, 4, 4}, 100},
                       {"nobody is second", {1, 3, 3, 4}, 100},
                       {"impossible ranks", {0, 9, 255, 1}, 100},
                       {"no ante", {1, 2, 3, 4}, 0},
                       {"three players", {1, 2, 3}, 100},
                       {"no players", {}, 100}};
    Open("41");
    for (const Case& is : cases) {
        SCOPED_TRACE(is.what);
        Table().stAnte = is.ante;
        Server::Tell<zivized::R_RESULT>([&](auto& result) {
            result.nSTEP = static_cast<int>(GAME_STEP_ZIVIZED::IS_RESULT);
            result.lANITIME = {{0, 100}, {1, 200}, {2, 200}};
            for (const int rank : is.ranks) {
                const int serial = static_cast<int>(result.lUSER.size());
                // Only rank 1 gains. With three losers the amounts cancel out: 900 - 3 x 300 = 0.
                result.lUSER.push_back(
                    {.stUSER = {serial, ""}, .nRANK = rank, .stRESULTMONEY = rank == 1 ? 900 : -300});
                // A different amount for each seat, 10,000 for serial 0 up to 13,000 for serial 3,
                // so money paid to the wrong seat is noticed.
                result.lUSER.back().stHAVEMONEY.stHAVEMONEY = 10'000 + 1000 * serial;
            }
            // No seat has serial 77, so this entry must be passed over without disturbing the
            // others. In the case without players it is the only entry.
            result.lUSER.push_back({.stUSER = {77, "nobody"}, .nRANK = 2});
        });
        Run(4);
        for (size_t serial = 0; serial < is.ranks.size(); ++serial)
            EXPECT_EQ(Server::Seat(static_cast<int>(serial)).l_Money, 10'000 + 1000 * static_cast<int64_t>(serial));
        Server::Step(GAME_STEP_ZIVIZED::IS_STOP);
        Run(0.2);
        EXPECT_EQ(Table().gStep, GAME_STEP_ZIVIZED::IS_STOP);
    }
}

// The reason shown depends on whether the seat gained or lost. A gaining seat names its mission
// but not its twos; a losing seat names unplayed cards and twos but not its mission.
TEST_F(ZivizedEnd, EachSeatShowsTheReasonForItsResult) {
    using enum PENALTY_TYPE_ZIVIZED;
    struct Case {
        int64_t money;
        List<zivized::PENALTY_INFO> marks;
        const char* why;
    };
    // The third row carries two marks for twos, of 2 each, which are merged into a single "twos
    // x4". The WINNER mark adds no words.
    const Case cases[]{{2000, {{MISSION_SUCCESS, 2}, {WINNER, 1}}, "1st, Mission x2"},
                       {1000, {{PENALTY_NO2_S, 2}}, "2nd"},
                       {-1000, {{MISSION_SUCCESS, 2}, {PENALTY_NO2_S, 2}, {PENALTY_NO2_H, 2}}, "3rd, twos x4"},
                       {-2000, {{PENALTY_NOREG, 3}, {PENALTY_NO2_D, 2}}, "4th, no play x3, twos x2"}};
    // Joins the names from all HandWon events, so a repeated announcement would read "AnaAna" and
    // fail the check below.
    struct Winners : Component {
        void OnCreate() override { On<HandWon>(&Winners::Hear); }
        void Hear(const HandWon& won) { names += won.name; }
        std::string names;
    };
    Open("41");
    const auto* winners = root->Add<Winners>();
    // The expected reasons are English, so the language is set before the result builds its texts.
    LTEXTTIENLEN::Reset(kEnglish);
    Server::Tell<zivized::R_RESULT>([&](auto& result) {
        result.lANITIME = {{0, 100}, {1, 200}, {2, 200}};
        for (const Case& is : cases) {
            const int serial = static_cast<int>(result.lUSER.size());
            result.lUSER.push_back({.stUSER = {serial, ""}, .nRANK = serial + 1, .stRESULTMONEY = is.money});
            result.lUSER.back().lPENALTY = is.marks;
        }
    });
    Run(2);
    for (int serial = 0; serial < 4; ++serial) {
        const Object* word =
            Server::Seat(serial).object->FirstBelow<OutcomePlate>()->object->Find("plate_/lbOutcomeWord");
        EXPECT_EQ(word->Get<Label>()->PlainText(), cases[serial].why);
    }
    EXPECT_EQ(winners->names, "Ana");
}

// A card turns grey as soon as a better one is drawn. The number decides first, with the ace above
// the king and the 2 below the ace, and the suit decides between equal numbers.
TEST_F(ZivizedEnd, CardsBeatenInTheDrawForTheLeadTurnGrey) {
    Open("41");
    ChoiceSun_01& choice = *ChoiceSun_01::Instance;
    for (int i = 0; i < 5; ++i) choice.Add({}, true);
    choice.choice_Start();
    // Writes one letter per card, w for an untinted card and g for a grey one, judged by the red
    // part of the tint alone.
    const auto white = [] {
        std::string all;
        for (int i = 0; i < 5; ++i) all += Shown(("choice" + std::to_string(i)).c_str())->Tint().r == 1 ? 'w' : 'g';
        return all;
    };
    choice.choice_card(1, 0, {13, 1});
    // Both cards are kings, so suit 4 beats suit 1 and card 0 turns grey.
    choice.choice_card(2, 1, {13, 4});
    EXPECT_EQ(white(), "gwwww");
    // The ace beats the king of spades, so card 1 turns grey as well. The 2 of spades drawn next
    // loses to this ace despite its higher suit.
    choice.choice_card(3, 4, {1, 2});
    choice.choice_card(0, 2, {2, 4});
    // There are only five cards, so index 9 must be ignored. The next call names seat 7, which
    // doesn't exist; if its ace of spades counted, card 4 would turn grey.
    choice.choice_card(0, 9, {1, 4});
    choice.choice_card(7, 3, {1, 4});
    EXPECT_EQ(white(), "gggww");
    choice.clear();
    Run(0.1);
    EXPECT_EQ(Shown("choice0"), nullptr);
    EXPECT_TRUE(CardManager_01::Instance->lChoice.empty());
}

TEST_F(ZivizedEnd, MissionHeartMovesToTheSeatThatFulfilledIt) {
    using enum MISSION_TYPE_ZIVIZED;
    Open("41");
    Mission_01& mission = *Mission_01::Instance;
    // Compares positions with a small tolerance, since a moved heart may not land on exactly the
    // same floats.
    const auto heartAt = [&](int seat) {
        const Vec3 apart = mission.heartPanels[0]->heartPanel->object->Position() -
                           mission.pHeart[seat]->heartPanel->object->Position();
        return apart.Length() < 0.001f;
    };
    mission.Init(M_T_TRIPLE, 1, -1);
    Run(1);
    EXPECT_EQ(mission.heartPanels[0]->number, 3);
    // The arguments are the seat the heart leaves, the seat it goes to and the duration; -1 means
    // that no seat holds it yet. It is still on its way right after the call.
    mission.set_MissionSuccess(-1, 2, 0.8f);
    EXPECT_FALSE(heartAt(2));
    Run(1);
    EXPECT_TRUE(heartAt(2));
    mission.set_MissionSuccess(2, 1, 0.001f);
    EXPECT_TRUE(heartAt(1)) << "with almost no time the heart moves at once";
    mission.set_MissionSuccess(1, 3, 0.8f);
    // No frame runs after the move begins, so this step itself must put the heart in its final
    // place.
    mission.set_MissionStep(MSTEP::OTHERJOIN);
    EXPECT_TRUE(heartAt(3)) << "a player who has just joined sees the heart in its place";
    mission.heartPanels[0]->HeartAniRev(0.2f);
    Run(0.3);
    EXPECT_FALSE(mission.heartPanels[0]->IsVisible());
    // The heart is already hidden, and clearing must not bring it back.
    mission.clear();
    Run(0.3);
    EXPECT_FALSE(mission.heartPanels[0]->IsVisible());

    // This mission gives each seat its own heart, so the hearts in pHeart are shown instead of one
    // that travels.
    mission.Init(M_T_MULTI2, 0.001f, -1);
    for (const auto& heart : mission.pHeart) EXPECT_TRUE(heart->IsVisible());
    mission.set_MissionStep(MSTEP::END);
    Run(0.4);
    for (const auto& heart : mission.pHeart) EXPECT_FALSE(heart->IsVisible());
    mission.set_MissionSuccess(-1, -1, 0.8f);
    EXPECT_EQ(mission.heartPanelPos, -1) << "every seat has a heart, so none moves";
    mission.clear();
    Run(0.3);
    // 200 is not a known mission, so no heart may appear.
    mission.Init(static_cast<MISSION_TYPE_ZIVIZED>(200), 1, -1);
    EXPECT_FALSE(mission.heartPanels[0]->IsVisible());

    // Set before the table is opened again, and Instance is read afresh below, because the
    // reference above was taken from the earlier table.
    cGlobalInfos::_g_pacGameChannel.emplace().nOPTIONIDX = 1;
    Open("41");
    Mission_01::Instance->Init(M_T_PAIR, 1, -1);
    EXPECT_FALSE(Mission_01::Instance->heartPanels[0]->IsVisible()) << "this channel has no missions";
}

// No time passes between the messages of two hands. Hiding the old mission at IS_STOP must
// therefore not also hide the mission of the hand that follows.
TEST_F(ZivizedEnd, MissionSentBeforeTheDealEndsStaysVisible) {
    Open("41");
    for (int hand = 0; hand < 2; ++hand) {
        Server::Tell<zivized::R_RESULT>([](auto&) {});
        Server::Step(GAME_STEP_ZIVIZED::IS_STOP);
        Server::Deal("3D 3H 4S 5D 6D 7D 8D 9D JH JS KC 1D 2S");
        Server::Tell<zivized::R_SETMISSION>(
            [](auto& mission) { mission.nMISSION_TYPE = static_cast<int>(MISSION_TYPE_ZIVIZED::M_T_PAIR); });
    }
    Run(8);
    EXPECT_TRUE(Mission_01::Instance->heartPanels[0]->IsVisible());
    Server::Step(GAME_STEP_ZIVIZED::IS_STOP);
    Run(0.5);
    EXPECT_FALSE(Mission_01::Instance->heartPanels[0]->IsVisible());
}

// Here the list of seats doesn't say who takes part in the hand.
TEST_F(ZivizedEnd, ReconnectingRestoresSharedMissionHeartsAndBothScores) {
    const std::function<void(Object*)> tables[]{[](Object* below) { Server::Open(below, "41"); },
                                                [](Object* below) { Server::Open(below, "40"); }, Server::OpenSolo};
    for (const auto& open : tables) {
        OpenTable(open, Server::Sit);
        Server::Tell<zivized::R_GAMESTATE>([](auto& state) {
            state.nSTEP = static_cast<int>(GAME_STEP_ZIVIZED::IS_REG_WAIT);
            state.nMISSION_TYPE = static_cast<int>(MISSION_TYPE_ZIVIZED::M_T_MULTI2);
            state.stMISSIONPOS.nSERIAL = kNoSeat;
            for (int serial = 0; serial < Server::Players(); ++serial) {
                auto& seat = state.lUSERSTATE.emplace_back();
                seat.stUSER.nSERIAL = serial;
                seat.nISPLAYER = static_cast<int>(USERSTATE_01::US_PLAY);
                // The lambda is compiled for each table's own state type, and not all of them need
                // have this score. The requires check drops the assignment where the field is
                // missing.
                if constexpr (requires { seat.nTOT_REGSCORE = 7; }) seat.nTOT_REGSCORE = 7 + serial;
            }
        });
        Run(0.1);
        const Mission& mission = *Mission::Instance;
        // A duel uses its own set of hearts. Exactly one of the two sets may be visible, depending
        // on CheckDuel.
        for (const auto& heart : mission.pHeart) EXPECT_EQ(heart->IsVisible(), !Table().CheckDuel);
        for (const auto& heart : mission.pHeartDuel) EXPECT_EQ(heart->IsVisible(), Table().CheckDuel);
        // The score labels are checked only on tables without four seats.
        if (IsFourSeatTable()) continue;
        driver.Expect("score0", "+7");
        driver.Expect("score1", "+8");
    }
}

// The heart starts at the panel that shows the mission, wherever it went in the hand before.
TEST_F(ZivizedEnd, DuelHeartStartsAtTheMissionPanel) {
    Open("40");
    Mission_01& mission = *Mission_01::Instance;
    const Vec3 home = mission.heartPanels[0]->heartPanel->object->Position();
    // One or three hand-overs end at seat 0, two at seat 2. Rounds thus begin after the heart has
    // finished on either side, and the last one uses a much shorter move.
    for (const auto& [handOvers, time] : {std::pair{1, 0.8f}, {2, 0.8f}, {3, 0.8f}, {1, 0.8f}, {3, 0.1f}}) {
        mission.Init(MISSION_TYPE_ZIVIZED::M_T_PAIR, 1, -1);
        Run(1);
        for (int to = 0; to < handOvers; ++to) {
            // The duel seats are 0 and 2. The calls run -1 to 0, then 0 to 2, then 2 to 0, while
            // pHeartDuel numbers the same two places 0 and 1.
            mission.set_MissionSuccess(to ? 2 * (1 - to % 2) : -1, 2 * (to % 2), time);
            for (const auto& heart : mission.heartPanels) {
                const float way = (heart->heartPanel->object->Position() - home).Length();
                // Only the first hand-over starts at the mission panel. A visible heart farther
                // than 0.3 from it would have begun where the last hand left it.
                EXPECT_TRUE(to > 0 || !heart->IsVisible() || way < 0.3f) << handOvers;
            }
            Run(2);
            EXPECT_TRUE(mission.pHeartDuel[to % 2]->IsVisible());
            EXPECT_FALSE(mission.pHeartDuel[1 - to % 2]->IsVisible());
        }
        mission.clear();
        Run(0.5);
    }
}

// The aces join at 80, 85, 90 and 95 in the order spades, clubs, diamonds, hearts. An ace's
// picture must follow, whichever message arrives first.
TEST_F(ZivizedEnd, TheFullerTheJackpotTheMoreAcesTakePart) {
    Open("41");
    const auto aces = [](int per) {
        Server::Tell<R_JACKPOTPREVIEW>([=](auto& preview) { preview.nPER = per; });
        std::string all;
        // Suits count from 1, so the question mark only fills index 0 of the letters.
        for (int suit = 1; suit <= 4; ++suit) all += Table().jackpotAces[suit] ? "?DCHS"[suit] : '-';
        return all;
    };
    for (const auto& [per, expected] : {std::pair(79, "----"), {80, "---S"}, {85, "-C-S"}, {90, "DC-S"}, {95, "DCHS"}})
        EXPECT_EQ(aces(per), expected) << per;

    Open("41");
    // Restores a hand with the ace of spades as its second card and the ace of diamonds already
    // played, so both places are checked for the changed picture.
    const auto comeBack = [] {
        Server::Tell<zivized::R_GAMESTATE>([](auto& state) {
            state.lUSERSTATE.emplace_back().lCARDS = Server::Wire("3D 1S");
            state.lUSERSTATE.back().nEXITBOOKING = 1;
            state.lREG = {{1, Server::Wire("1D")}};
        });
    };
    comeBack();
    EXPECT_TRUE(Server::Seat(0).object->Find("sprBooking")->Active());
    const Card_01& ace = *CardManager_01::Instance->hands[0].lHand[1];
    EXPECT_EQ(ace.spr->SpriteName(), "40");
    aces(95);
    EXPECT_EQ(ace.spr->SpriteName(), "58") << "the ace was restored before the jackpot's message came";
    EXPECT_EQ(CardManager_01::Instance->lDummy[0]->spr->SpriteName(), "55");
    comeBack();
    Run(0.1);
    EXPECT_EQ(ace.spr->SpriteName(), "58") << "the ace was restored after the jackpot's message came";
}

// One G is 100 units of money and S is the rest, so 54,300 reads "543G" and -70,050 reads "-700G
// 50S".
TEST_F(ZivizedEnd, JackpotShowsItsHolderAndPaysTheWinner) {
    Open("41");
    JackpotPlate& jackpot = *JackpotPlate::Instance;
    jackpot.SetJackpotOpen(0, 54'300, "open", 0, 1);
    Run(2);
    EXPECT_EQ(Text("lbJackpotMoney"), "543G");
    EXPECT_EQ(Text("m_lbPlayerJackpotID"), Server::Seat(1).szID());
    EXPECT_TRUE(jackpot.StartJackpotPos(0.1f, kNoSeat, 54'300).Done())
        << "nothing counts up, because the amount is the same";
    EXPECT_EQ(Text("m_lbPlayerJackpotID"), "");

    Player_01& winner = Server::Seat(2);
    winner.l_Money = 1000;
    jackpot.SetResultJackpot(0.5f, 123'456'700, 0.1f, 0.1f, 2, false);
    jackpot.SetResultJackpot(0.1f, 100, 0.1f, 0.1f, 1, true);  // waits until the first jackpot is paid
    Run(6);
    EXPECT_EQ(winner.l_Money, 1000 + 123'456'700);
    // Seat 99 doesn't exist, so nobody can be paid, but the plate must still go away.
    jackpot.SetResultJackpot(0.1f, 100, 0.1f, 0.1f, 99, false);
    Run(3);
    EXPECT_EQ(Shown("pMove"), nullptr) << "the jackpot's plate is gone";
    EXPECT_TRUE(jackpot.StartJackpotPos(0.1f, 99, 100).Done()) << "an unknown seat counts as no seat";

    jackpot.StartJackpotPos(0.1f, 1, 100);
    Run(3);
    EXPECT_EQ(Text("m_lbPlayerJackpotID"), Server::Seat(1).szID());
    jackpot.WinnerOutClear();
    EXPECT_EQ(Text("m_lbPlayerJackpotID"), "");
    jackpot.ShowChange(-70'050, 0.1f, 0.2f);
    jackpot.AlphaRoop(static_cast<Sprite*>(Shown("sprSmailJac")));
    Run(0.8);
    EXPECT_EQ(Text("lbJackpotMoney"), "-700G 50S");
    EXPECT_LT(Shown("sprSmailJac")->Alpha(), 1);
}

// Everything that was sent while the app was away arrives at once.
TEST_F(ZivizedEnd, SystemJackpotIsAddedToAPendingResult) {
    // The result leaves 260,000 and the jackpot adds 500,000, making 760,000. Both arrive before a
    // frame runs, so the result's delayed payout must not put the older amount back.
    for (const char* code : {"41", "40"}) {
        Open(code);
        Server::Pass(1);
        Server::Tell<zivized::R_RESULT>([](auto& result) {
            result.lUSER.push_back({.stUSER = {0, ""}, .nRANK = 1, .stHAVEMONEY = {260'000}, .stRESULTMONEY = 10'000});
        });
        Server::Tell<R_SYSTEMJACKPOT>([](auto& won) {
            won.stJACKPOTMONEY = 500'000;
            won.stHAVEMONEY = {760'000};
        });
        Run(3);
        EXPECT_EQ(Server::Seat(0).l_Money, 760'000) << code;
        EXPECT_EQ(Server::Seat(0).lbMoney->PlainText(), "7,600G") << code;
    }
}

}  // namespace
