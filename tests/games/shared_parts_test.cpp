// Tests parts that several tables share, and that no table leaks memory.
#include "app/social/chat/balloon_box.h"
#include "core/store/config.h"
#include "core/text/global_functions.h"
#include "core/text/tables/holdem.h"
#include "engine/base/main_thread.h"
#include "engine/device/audio.h"
#include "games/domino/seats/player.h"
#include "games/susun/seats/player.h"
#include "games/susun/ui/hud.h"
#include "games/table/hud/profile_panel.h"
#include "games/table/hud/speech_box.h"
#include "games/table/hud/table_dialog.h"
#include "games/table/hud/table_sound.h"
#include "games/table/jackpot/jackpot_plate.h"
#include "games/table/room/packet_time.h"
#include "games/table/seat/coin_flight.h"
#include "games/table/seat/seats.h"
#include "games/table/seat/thrown.h"
#include "games/table/short_money.h"
#include "games/table/tournament/death_match.h"
#include "games/table/winner_show.h"
#include "protocol/room/betting.h"
#include "protocol/room/domino.h"
#include "protocol/room/holdem.h"
#include "protocol/room/jackpot.h"
#include "protocol/room/social.h"
#include "protocol/room/susun.h"
#include "protocol/room/zivized.h"
#include "tests/games/any_table.h"

// Returns the memory in use, as the address sanitizer counts it. Declared here because not every compiler has its
// header.
extern "C" size_t __sanitizer_get_current_allocated_bytes();

namespace {

// Counts each `TableCue`, and keeps the last one.
struct Ears : Component {
    // Only cues announced after this object was made are counted.
    void OnCreate() override { On<TableCue>(&Ears::Hear); }
    void Hear(const TableCue& cue) {
        ++heard[cue];
        last = cue;
    }
    // Reading a cue that wasn't heard gives 0, because the map adds a missing entry by itself.
    std::map<TableCue, int> heard;
    TableCue last{};
};

// Lets one test run at several tables: `SitDown` opens the table of the game with the given
// number. Tests that loop over games rely on each call replacing the table before it.
struct SharedParts : AnyTable {
    // Returns the jackpot amounts that are shown at seats.
    static std::vector<std::string> HeldJackpots() {
        std::vector<std::string> held;
        for (Object* root : World::Roots())
            root->Walk([&](Object& one) {
                // The label at a seat is called `m_lbJackpotMoney` and the one on the plate
                // `lbJackpotMoney`, so the full name keeps the plate out of the list. Hidden
                // labels are skipped, because a seat may keep its label after the jackpot has
                // moved on.
                if (one.name == "m_lbJackpotMoney" && one.Active()) held.push_back(one.Get<Label>()->PlainText());
            });
        return held;
    }
};

TEST_F(SharedParts, TournamentRebuyCanBePaidInGoldOrCash) {
    SitDown("37");
    // The two flags say which ways to pay the server allows. The buttons must follow them, also
    // when a second offer replaces the first.
    const auto offer = [](bool gold, bool cash) {
        Tell(R_DMREBUYIN<37>{.nROUND = 2, .nBUYINBTN = gold, .nCASHBTN = cash, .nPRICE = 30, .nREMAINSEC = 9'000});
    };
    offer(false, true);
    driver.Run(0.5);
    EXPECT_FALSE(driver.CanTap("m_btnMoney"));
    driver.Expect("m_lbBuyInCash", "30");
    driver.Tap("m_btnCash");
    // The request tells the server how the player pays: 2 for cash and 1 for gold.
    EXPECT_EQ(room.Await<S_REQ_DMREBUYIN<37>>().nREQCODE, 2);
    offer(true, false);
    driver.Run(0.5);
    EXPECT_FALSE(driver.CanTap("m_btnCash"));
    driver.Tap("m_btnMoney");
    EXPECT_EQ(room.Await<S_REQ_DMREBUYIN<37>>().nREQCODE, 1);

    SitDown("38");
    // The server allows both ways here, so it is the table itself that has to leave out cash.
    Tell(R_DMREBUYIN<38>{.nBUYINBTN = 1, .nCASHBTN = 1, .nREMAINSEC = 9'000});
    driver.Run(0.5);
    EXPECT_FALSE(driver.CanTap("m_btnCash")) << "hold'em takes only gold";
    EXPECT_TRUE(driver.CanTap("m_btnMoney"));
}

// Tells whether the question that the back key brings up is open, at whichever root it hangs.
bool IsAsked() {
    return std::ranges::any_of(World::Roots(), [](Object* root) { return root->FirstBelow<TableDialog>(false); });
}

TEST_F(SharedParts, BackKeyDoesNotCloseTheRebuyOffer) {
    for (const char* game : {"37", "38"}) {
        SCOPED_TRACE(game);
        SitDown(game);
        // The offer is handed straight to `DeathMatch` and not sent as a message, so the type for
        // game 38 serves both tables.
        const R_DMREBUYIN<38> offer{.nBUYINBTN = 1, .nREMAINSEC = 9'000};
        DeathMatch::Instance->DMReBuyIn(offer);
        driver.Run(0.5);
        driver.Key("back");
        driver.Run(0.3);
        // The key must neither close the offer nor open the question about leaving behind it. The
        // player has to choose a button.
        EXPECT_TRUE(Panel_DMBuyIn::GetInstance()->IsOpen());
        EXPECT_FALSE(IsAsked());
        // After giving up, the offer is gone and the back key must work as usual again.
        driver.Tap("m_btnGiveUp");
        driver.Run(0.3);
        driver.Key("back");
        driver.Run(0.3);
        EXPECT_TRUE(IsAsked());
    }
}

TEST_F(SharedParts, BackKeyIsIgnoredWhileTheScreenIsTouched) {
    for (const char* game : {"36", "37"}) {
        SCOPED_TRACE(game);
        SitDown(game);
        // A finger on the screen may be in the middle of a drag or a tap, so the key is ignored
        // until it is lifted.
        Input::PressPointer();
        driver.Key("back");
        EXPECT_FALSE(IsAsked());
        // Also needed for the next round of the loop, which would otherwise begin with the screen
        // still touched.
        Input::ReleasePointer();
        driver.Key("back");
        EXPECT_TRUE(IsAsked());
    }
}

TEST_F(SharedParts, GiveUpNoticeFollowsItsSeat) {
    SitDown("37");
    Tell(R_DMGIVEUPBUYIN<37>{.stTOTALMONEY = 50'000, .lBUYINS = {{.nFROMSERIAL = 1, .nTOSERIAL = 1}}});
    TableSeat& budi = *Seats::BySerial(1);
    // The seat is moved while the notice is already shown. A notice placed only once would stay
    // behind by 0.3.
    budi.object->SetPosition(budi.object->Position() + Vec3{0.3f, 0.2f});  // as when a hold'em seat moves
    Run(0.1);
    // Counts the notices, because the loop alone would also pass if there were none.
    int told = 0;
    for (const Label* label : DeathMatch::Instance->object->AllBelow<Label>(false))
        if (label->Text() == TextOf(LTEXTHOLDEMIDX::DM_GIVEUP)) {
            ++told;
            EXPECT_NEAR(label->object->Position().x, budi.EmoticonPos().x, 0.01);
        }
    EXPECT_EQ(told, 1);
}

// At hold'em the same number of coins stands for a hundred times as many antes.
TEST_F(SharedParts, TournamentSendsMoreCoinsForMoreAntes) {
    using Case = std::tuple<const char*, int, int>;
    // The number of coins grows in steps and not in proportion: 1 ante sends 5 coins, 4 send 10,
    // 12 send 25 and 30 send 45. The last case has 1'200 antes at hold'em, which counts like 12
    // elsewhere and gives 25 again.
    for (const auto& [game, antes, coins] :
         {Case{"36", 1, 5}, {"36", 4, 10}, {"36", 12, 25}, {"36", 30, 45}, {"37", 12, 25}, {"38", 1'200, 25}}) {
        SCOPED_TRACE(fmt::format("{}, {} antes", game, antes));
        SitDown(game);
        Ears& ears = *Object::Make("ears")->Add<Ears>();
        Tell(R_DMROOMINFO<38>{.nROUNDNUM = 5, .stANTE = 500});
        // Gives Budi exactly what has to be paid, for example 500 x 12 = 6'000.
        Seats::BySerial(1)->l_Money = 500 * antes;
        Tell(R_DMRESULTINFO<38>{.nMOVETIME = 1'000, .lRESULT = {{.stUSER = {0, ""}, .lGETS = {{1, 500 * antes}}}}});
        Run(2);
        // Each coin announces one cue, so the number of cues is the number of coins.
        EXPECT_EQ(ears.heard[TableCue::kMovingMoney], coins);
    }
}

TEST_F(SharedParts, CoinFlightTakesNoLongerAtALowFrameRate) {
    SitDown("37");
    // 45 coins are the largest group in use. The returned handle is true for as long as the flight
    // runs.
    const Running flight = CoinFlight::Instance->CoinEff({}, {1, 0}, 45, 1, 0, {});
    // After 0.4 seconds the coins are still flying, and after 0.6 they must have arrived. Only six
    // frames pass in that time, so a flight that started one coin in each frame would be far too
    // slow.
    for (int i = 0; i < 4; ++i) World::Frame(0.1);
    EXPECT_TRUE(flight);
    for (int i = 0; i < 2; ++i) World::Frame(0.1);
    EXPECT_FALSE(flight);
}

// Dewi owes both winners, Budi and Citra. Citra owes Budi, but wins more. The next settlement arrives while this one is
// still being shown.
TEST_F(SharedParts, TournamentSettlementPaysEverySeatCorrectly) {
    for (const char* game : {"36", "37", "38"}) {
        SCOPED_TRACE(game);
        SitDown(game);
        Ears& ears = *Object::Make("ears")->Add<Ears>();
        // The type of this message depends on the game, so `ForRoom` passes one that fits the open
        // table.
        ForRoom<R_CHAIRSTATE>([](auto chairs) {
            for (const int serial : {0, 1, 2, 3}) {
                auto& chair = chairs.lCHAIRS.emplace_back();
                chair.stUSER = {serial, std::array{"Ana", "Budi", "Citra", "Dewi"}[serial]};
                chair.nSTATE = static_cast<int>(USERSTATE::US_PLAY);
            }
            Tell(chairs);
        });
        const std::array seats{Seats::BySerial(0), Seats::BySerial(1), Seats::BySerial(2), Seats::BySerial(3)};
        // All four begin with 50'000, so the amounts at the end follow from the debts alone.
        for (TableSeat* seat : seats) seat->l_Money = 50'000;
        Tell(R_DMROOMINFO<38>{.nROUNDNUM = 2, .stANTE = 50'000});
        R_DMRESULTINFO<38> result{.nMOVETIME = 1'600};
        // Budi gets 30'000 + 10'000 and ends with 90'000. Citra gets 20'000, pays 10'000 and ends
        // with 60'000. Dewi pays 30'000 + 20'000 and has nothing left.
        result.lRESULT = {{.stUSER = {1, ""}, .stMONEY = 90'000, .lGETS = {{3, 30'000}, {2, 10'000}}},
                          {.stUSER = {2, ""}, .stMONEY = 60'000, .lGETS = {{3, 20'000}}}};
        Tell(result);
        Run(0.2);
        // No coin flies at the very beginning.
        EXPECT_EQ(ears.heard[TableCue::kMovingMoney], 0);
        Run(0.7);
        // No debt is larger than one ante, so each of the three sends the smallest group of 5
        // coins.
        EXPECT_EQ(ears.heard[TableCue::kMovingMoney], 15) << "all three debts are paid";
        // Only 0.9 seconds of the 1.6 have passed. The new result builds on the end of the first
        // one: Citra has 60'000 + 50'000 = 110'000, and Ana pays everything. If the first one were
        // dropped or finished late, these sums would be wrong.
        result.lRESULT = {{.stUSER = {2, ""}, .stMONEY = 110'000, .lGETS = {{0, 50'000}}}};
        Tell(result);
        Run(2.5);
        for (const auto& [serial, money] : {std::pair{0, 0}, {1, 90'000}, {2, 110'000}, {3, 0}}) {
            EXPECT_EQ(seats[serial]->l_Money, money) << serial;
            // The label is compared as well, because it counts up or down by itself and might stop
            // at an amount in between.
            EXPECT_EQ(seats[serial]->lbMoney->Text(), cGlobalFunctions::GetMoneyString(money)) << serial;
        }
    }
}

// For a new buy-in at domino, coins fly only when the player taps the button.
TEST_F(SharedParts, TournamentRebuySendsCoinsExceptAtDomino) {
    for (const auto& [game, coins] : {std::pair{"36", 20}, {"37", 0}, {"38", 20}}) {
        SCOPED_TRACE(game);
        SitDown(game);
        Ears& ears = *Object::Make("ears")->Add<Ears>();
        // An amount of 0 must send no coins. The counter isn't reset between the two messages, so
        // the second number is the sum of both.
        for (const auto& [money, heard] : {std::pair{0, 0}, {100'000, coins}}) {
            Tell(R_DMREBUYINDONE<38>{.stUSER = {1, ""}, .stBUYINMONEY = money});
            Run(1.2);
            EXPECT_EQ(ears.heard[TableCue::kMovingMoney], heard);
            // The new gold must arrive at domino too, where no coins are seen.
            EXPECT_EQ(Seats::BySerial(1)->l_Money, money);
        }
    }
}

TEST_F(SharedParts, TournamentChampionIsShownForTheServersTime) {
    SitDown("38");
    Tell(R_DMWINNER<38>{
        .lWINNERS = {{.stUSER = {1, "Budi"}, .stTOTALWINMONEY = 999}}, .nDELAYTIME = 1'900, .nANITIME = 4'900});
    // The banner is the panel above the `Gala` object, and the search for it includes everything
    // that belongs to the tournament.
    const Ref<Panel> banner = DeathMatch::Instance->object->FirstBelow<Gala>(false)->object->Parent()->Get<Panel>();
    const auto prize = [&] {
        return std::ranges::any_of(banner->object->AllBelow<Sprite>(false),
                                   [](const Sprite* one) { return one->SpriteName() == "NUM_WIN_G"; });
    };
    // The banner fades in, so it exists from the first moment but can't be seen yet.
    EXPECT_EQ(banner->Alpha(), 0);
    Run(0.9);
    EXPECT_EQ(banner->Alpha(), 1);
    EXPECT_FALSE(prize());
    // The prize appears between 0.9 and 1.1 seconds after the message, when the banner is already
    // fully visible.
    Run(0.2);
    EXPECT_TRUE(prize());
    // The times add up to 3.9 seconds here and 4.1 below, so the banner has to end at about four
    // seconds.
    Run(2.8);
    EXPECT_TRUE(banner->object->Active());
    Run(0.2);
    EXPECT_FALSE(banner->object->Active());
}

// The server goes on counting while the app is away.
TEST_F(SharedParts, TurnTimerCountsTheTimeTheAppWasAway) {
    constexpr int kTime = 5700;  // so that the shown number doesn't change during the check
    constexpr float kSeconds = kTime / 1000.f;
    const stUSER_BASE own{0, "Ana"};
    // Each game announces a turn with a message of its own, so the map holds a function for each.
    // They go through `room.Send` and thus over the connection, because the moment of arrival is
    // what matters here.
    const std::map<std::string, std::function<void()>> turns{
        {"36", [&] { room.Send(R_36_MODSTART{.nSTEP = GAME_STEP_05::IS_MAKE, .nTIME = kTime}); }},
        {"37", [&] { room.Send(R_37_CURRENTTURN{.nTIME = kTime, .stUSER = own}); }},
        {"38", [&] { room.Send(R_38_CURRENTTURN{.stUSER = own, .nTIME = kTime}); }},
        {"39",
         [&] {
             room.Send(R_GAMESTEP<97>{.nSTEP = GAME_STEP_RODAVE99::IS_TURN_BET_1ST, .nSTEPTIME = kTime, .stUSER = own});
         }},
        {"40", [&] { room.Send(zivized::R_CURRENTTURN<40>{.stUSER = own, .nTIME = kTime}); }},
        {"41", [&] { room.Send(zivized::R_CURRENTTURN<41>{.stUSER = own, .nTIME = kTime}); }}};
    for (const auto& [game, turn] : turns) {
        SCOPED_TRACE(game);
        World::Load("Lobby");  // closes the last table and its connection
        Run(0.1);
        SitDown(game);
        // The app is paused before the messages are sent, so they arrive while it is away and are
        // handled only after it returns.
        World::Pause(true);
        // A step comes before the turn, so that more than one message is waiting when the app
        // returns.
        ForRoom<R_GAMESTEP>([this](auto before) {
            before.nSTEP = 1;
            room.Send(before);
        });
        turn();
        // Time has to pass for real here, because the arrival is measured with the system's clock
        // and not with that of the world.
        std::this_thread::sleep_for(std::chrono::milliseconds(500));
        World::Pause(false);
        World::Frame(0.5);
        World::EndFrame();
        Run(0.05);
        // The time since the last message arrived is what the timer must have counted. The frame
        // of 0.9 seconds below passes only in the world, so it is added by hand.
        std::chrono::duration<float> since = std::chrono::steady_clock::now() - SubGameSocket::cameLast;
        World::Frame(0.9);  // on a slow phone the timer runs on, too
        since += std::chrono::milliseconds(900);
        const auto shown = [](const Object& above, std::string_view name) {
            const auto all = above.AllBelow<Sprite>();
            return *std::ranges::find(all, name, [](const Sprite* one) { return std::string_view(one->object->name); });
        };
        if (game == "36") {
            // This table shows whole seconds, rounded up. If 1.5 seconds have passed, 5.7 - 1.5 =
            // 4.2 are left, and the sign reads 5.
            EXPECT_EQ(shown(*UIManager_05::Instance->object, "spr_TimeCount")->SpriteName(),
                      fmt::format("Num_Timer_{}", static_cast<int>(kSeconds - since.count()) + 1));
        } else {
            // The other tables show a bar, and its filled part times the whole turn gives the
            // seconds left. The tolerance covers the difference between the two clocks.
            const float left = shown(*Seats::BySerial(0)->object, "sprTimeBar")->FillAmount() * kSeconds;
            EXPECT_NEAR(kSeconds - left, since.count(), 0.25f);
        }
    }
}

TEST_F(SharedParts, OldTournamentCountdownRunsUntilTheNewOneStarts) {
    SitDown("38");
    // Both times are given in seconds and sent in milliseconds. The delay passes before the first
    // number appears.
    const auto announce = [](int seconds, int delay) {
        Tell(R_DMREADY<38>{.nISSHOW = 1, .nREMAINSEC = seconds * 1'000, .nSTARTDELAY = delay * 1'000});
    };
    // A number with two digits consists of two sprites, so the last characters of their names are
    // joined.
    const auto shown = [] {
        std::string number;
        for (const Sprite* digit : DeathMatch::Instance->object->AllBelow<Sprite>(false))
            if (digit->SpriteName().starts_with("NUM_DEATH_")) number += digit->SpriteName().back();
        return number.empty() ? "-" : number;
    };
    std::string counted;  // the numbers shown, one after the other, with "-" for none
    // Looks twenty times a second and notes a number only when it differs from the last one noted,
    // so each appears once, however long it stays.
    const auto watch = [&](double seconds) {
        for (double passed = 0; passed < seconds; passed += 0.05, Run(0.05))
            if (!counted.ends_with(shown())) counted += shown();
    };
    // The delay of 1 second and the count of 11 take 12 seconds together. After 10.4 of them 1.6
    // are left.
    announce(11, 1);
    watch(10.4);
    announce(3, 3);  // 1.6 seconds of the old countdown are left
    watch(7);
    // The old count still reaches 1 and ends. Then there is a pause until the new one begins with
    // 3, so the two are never mixed.
    EXPECT_EQ(counted, "-1110987654321-321-");

    announce(12, 1);
    // Four slow frames make 3.6 seconds. Without the delay of 1 second, 2.6 have been counted, and
    // 12 - 2.6 = 9.4 is shown as 10. No time may be lost in long frames.
    for (int i = 0; i < 4; ++i) World::Frame(0.9), World::EndFrame();
    EXPECT_EQ(shown(), "10");
}

TEST_F(SharedParts, RebuyTimerCountsTheTimeTheAppWasAway) {
    SitDown("38");
    for (const auto& [away, counted] : {std::pair{0, "43210"}, {2, "210"}}) {
        // The message is handled in the next frame, as one that came while the app was away.
        // `came` is set to the past only for this message and must be reset, or later ones would
        // seem old, too.
        MainThread::Post([=] {
            PacketTime::came = std::chrono::steady_clock::now() - std::chrono::seconds(away);
            Tell(R_DMREBUYIN<38>{.nREMAINSEC = 5'000});
            PacketTime::came.reset();
        });
        World::Pause(true);
        World::Pause(false);
        // The first frame after the pause is as long as the absence. That time may be taken off
        // only once: 5 - 2 - 0.1 = 2.9 begins with a 2, whereas counting both would leave 0.9 and
        // begin with 0.
        World::Frame(away + 0.1);
        const Panel_DMBuyIn& offer = *Panel_DMBuyIn::GetInstance();
        std::string shown;
        // The limit of 100 rounds, or ten seconds, keeps the test from running forever if the
        // offer doesn't close.
        for (int i = 0; offer.IsOpen() && i < 100; ++i, Run(0.1)) {
            const char digit = offer.object->Find("m_sprTimer")->Get<Sprite>()->SpriteName().back();
            if (!shown.ends_with(digit)) shown += digit;
        }
        EXPECT_EQ(shown, counted);
    }
}

TEST_F(SharedParts, OneAmountIsShownAtASeatUntilTheNextHand) {
    // `place` is a position at the table and not a serial. Budi sits at position 2 in game 40 and
    // at position 1 in the others.
    for (const auto& [game, place] : {std::pair{"36", 1}, {"37", 1}, {"38", 1}, {"39", 1}, {"40", 2}, {"41", 1}}) {
        SCOPED_TRACE(game);
        SitDown(game);
        TableSeat& budi = *Seats::At(place);
        const OutcomePlate& plate = *budi.object->FirstBelow<OutcomePlate>();
        const auto reads = [&](const char* label) { return plate.object->Find(label)->Get<Label>()->PlainText(); };
        budi.ShowOutcome(30'000, "Scoop");
        // 30'000 units are 300 gold. A gain gets a plus sign, and the word is in a label of its
        // own.
        EXPECT_EQ(reads("plate_/lbOutcome") + " " + reads("plate_/lbOutcomeWord"), "+300G Scoop");
        // Replaces the first amount and counts from 300G to 900G in half a second. The empty word
        // must also remove "Scoop".
        budi.ShowOutcome(90'000, {}, 0.5f);
        Run(0.2);
        EXPECT_EQ(reads("plate_/lbOutcome").back(), 'G');  // counting between whole amounts of gold shows no silver
        Run(0.5);
        EXPECT_EQ(reads("plate_/lbOutcome") + reads("plate_/lbOutcomeWord"), "+900G");
        budi.ShowOutcome(-20'000);
        EXPECT_EQ(reads("plate_/lbOutcome"), "-200G");
        // An amount of 0 hides the plate instead of showing "0".
        budi.ShowOutcome(0);
        EXPECT_FALSE(plate.IsShown());

        budi.Win(90'000, 0, 1);
        Run(1.5);
        EXPECT_FALSE(WinnerShow::Instance->object->AllBelow<Panel>().empty());
        EXPECT_EQ(plate.Amount(), 90'000);
        // The next hand must clear both the show for the winner and the amount at the seat.
        Announce(HandBegins{});
        EXPECT_TRUE(WinnerShow::Instance->object->AllBelow<Panel>().empty());
        EXPECT_FALSE(plate.IsShown());

        budi.Win(90'000, 0, 1);
        Announce(HandBegins{});  // right after the win, because both came while the app was away
        // Half a second passes because the win may show its amount only after a delay. The start
        // of the hand has to cancel that, too.
        Run(0.5);
        EXPECT_FALSE(plate.IsShown());

        Seats::Own()->Win(90'000, 0, 1);
        budi.Win(90'000, 0, 1);
        Run(0.5);
        // Two wins follow each other at once, and the show must name Budi, who came second.
        EXPECT_NE(WinnerShow::Instance->object->AllBelow<Label>().front()->Text().find("Budi"), std::string::npos);
    }
}

TEST_F(SharedParts, SomeTablesPlaySoundsOnlyForThePlayersExit) {
    // The number says whether another player's booked exit is heard: only the last two tables
    // announce it. The player's own exit is heard at all of them.
    for (const auto& [game, others] : {std::pair{"36", 0}, {"37", 0}, {"38", 0}, {"39", 0}, {"40", 1}, {"41", 1}}) {
        SitDown(game);
        auto* ears = Object::Make("ears")->Add<Ears>();
        // Budi books first and the player second. The counter goes on, so the player's own cue is
        // added to what was heard before.
        for (const int serial : {1, 0}) {
            ForRoom<R_EXITBOOKING>([=](auto booking) {
                booking.stUSER = {serial, ""};
                booking.nEXIT = 1;
                Tell(booking);
            });
            // The seat is marked in any case, whether or not there is a sound.
            EXPECT_TRUE(Seats::BySerial(serial)->IsLeaving());
            EXPECT_EQ(ears->heard[TableCue::kExitBooked], serial ? others : others + 1) << game;
        }
    }
}

// A tap that was meant for the old price must not accept the new one.
TEST_F(SharedParts, TapMeantForOldButtonsDoesNotTriggerNewOnes) {
    using enum BTN_IDX_RODAVE99;
    SitDown("39");
    // Offers a single button and taps it after the given time, counted from the moment it can
    // first be seen.
    const auto offerAndTap = [&](BTN_IDX_RODAVE99 button, double after) {
        Tell(R_BUTTONSET<97>{.lBTNS = {{.nINDEX = button, .nSTATE = BTN_STATE::BTN_ENABLE, .stMONEY = 900}}});
        Window::Frame(0.9);  // the buttons are first seen at the end of this frame
        driver.Run(after);
        driver.Tap("BetBtn" + std::to_string(static_cast<int>(button)));
    };
    // The first tap comes right after the button appears, as if it were meant for something that
    // was there before. The second one comes 0.6 seconds later and is meant for this button.
    offerAndTap(BTN_CALL, 0);
    offerAndTap(BTN_FOLD, 0.6);
    // Takes the first bet that was sent. If the early tap had counted, it would be the call and
    // not the fold.
    EXPECT_EQ(room.Await<S_BETTING<39>>().nBTNIDX, BTN_FOLD);
}

TEST_F(SharedParts, ASpeechBoxKeepsItsLastFiveLinesForFourSeconds) {
    auto& box = *Object::Make("box")->Add<PanCBox_37>();
    Run(0.1);
    box.EnableBox(true);
    box.AddMsg("Hello");
    EXPECT_EQ(box.Lines(), std::vector<std::string>{"Hello"});
    // A word without spaces has to be broken by its width. It fills more than five lines, so
    // "Hello" and the beginning of the word are pushed out.
    box.AddMsg(std::string(200, 'm'));
    EXPECT_EQ(box.Lines().size(), 5u);
    EXPECT_LE(box.GetMaxWidth(), 250);
    // The line is still visible after 3.5 seconds and must be gone after 4.5.
    Run(3.5);
    EXPECT_TRUE(box.object->FirstBelow<Label>()->object->Active());
    Run(1);
    EXPECT_FALSE(box.object->FirstBelow<Label>()->object->Active());
}

TEST_F(SharedParts, SpeechBalloonCountsItsLinesAndBlinks) {
    const Ref balloon = Object::Make("balloon")->Add<ItemChatBalloon>(76.f);
    balloon->ShowMessage("Well played!");
    EXPECT_EQ(GetTextLineSize(*balloon), 1);
    balloon->ShowMessage("I would rather have kept the ace");
    // The longer sentence doesn't fit into one line, and the count must follow the new text when a
    // message replaces another.
    EXPECT_EQ(GetTextLineSize(*balloon), 2);
    balloon->Start(AniShow(balloon, 0.9f));
    // In 0.9 seconds the balloon is on, off and on again for 0.3 seconds each, and then it stays
    // hidden. Each look falls in the middle of such a part, at 0.15, 0.45, 0.75 and 1.05 seconds,
    // so small differences in time don't matter.
    for (const bool shown : {true, false, true, false}) {
        Run(0.15);
        EXPECT_EQ(balloon->m_objMessageBox->ActiveSelf(), shown);
        Run(0.15);
    }
}

TEST_F(SharedParts, SpeechBalloonsStayOnScreenAndBelowTheChat) {
    for (const char* game : {"36", "37", "38", "39", "41"}) {
        SitDown(game);
        // The chat must be open, because its depth is what the balloons are compared with.
        TableChat::Instance->ChatBtnClick();
        Run(0.1);
        const int chat = World::Find("mInput")->Above<Panel>()->Depth();
        Seats::Each([&](TableSeat& seat) {
            // The depth is checked after each of five messages, so a balloon that rises a little
            // with each one would be noticed.
            for (int lines = 0; lines < 5; ++lines) {
                seat.m_ItemChat->ShowMessage("I would rather have kept the ace of spades, but who knows");
                EXPECT_LT(seat.m_ItemChat->object->Get<Panel>()->Depth(), chat) << game;
            }
            const Sprite& balloon = *seat.m_ItemChat->m_sprBalloon;
            // The middle of the screen is at 0 and its edge at 1. Half of the balloon's height
            // divided by half of the screen's height is the same as the full heights divided, so
            // nothing has to be halved here.
            const float reach = static_cast<float>(balloon.Height()) / UIRoot::Current()->VisibleSize().y;
            EXPECT_LE(std::abs(balloon.object->Position().y) + reach, 1) << game << seat.szID();
        });
    }
}

TEST_F(SharedParts, StandingUpHidesThrownItems) {
    for (const char* game : {"36", "37", "38"}) {
        SitDown(game);
        TableSeat& budi = *Seats::BySerial(1);
        // A reference to the slot and not a copy, so the checks below see when the item in it is
        // removed.
        const auto& thrown = budi.objEffEmoPull[0];
        // Two items are on their way to the player when that player stands up.
        budi.ThrowEmoticon(1, *Seats::BySerial(0));
        budi.ThrowEmoticon(2, *Seats::BySerial(0));
        ForRoom<R_CHAIRMOD>([](auto leaves) {
            leaves.nNEXTSTATE = static_cast<int>(USERSTATE::US_OBSERVER);
            leaves.stFROM.stUSER = {0, "Ana"};
            leaves.stTO.stUSER = {100, "Ana"};
            Tell(leaves);
        });
        Run(0.2);
        // The item must still exist but be invisible. If it were gone already, the next line
        // couldn't read its panel, so the test stops here.
        ASSERT_TRUE(thrown) << game;
        EXPECT_EQ(thrown->Get<Panel>()->Alpha(), 0) << game;
        // Removes the items at once, unlike hiding, which leaves them to end by themselves.
        EffEmoAllDelete(budi);
        EXPECT_FALSE(thrown || budi.objEffEmoPull[1]);
        budi.ThrowEmoticon(1, budi);
        EffEmoAllHide(budi);
        Run(8);
        EXPECT_FALSE(thrown) << "a hidden item is still removed at its end";
    }
}

// The message may come late, when another player already has the seat.
TEST_F(SharedParts, LeaveMessageFreesOnlyTheNamedPlayersSeat) {
    for (const char* game : {"36", "37", "38", "39"}) {
        SitDown(game);
        // Citra isn't the one who sits on serial 1, so the first message must change nothing. The
        // second one names Budi and frees the seat.
        for (const char* left : {"Citra", "Budi"}) {
            ForRoom<R_OTHERPLAYERLEFT>([=](auto news) {
                news.stOUT = {1, left};
                Tell(news);
            });
            Run(2);
            // One side is made a `std::string`, because comparing two plain pointers wouldn't
            // compare the names.
            EXPECT_EQ(Seats::ByID("Budi") != nullptr, left != std::string("Budi")) << game;
        }
    }
}

TEST_F(SharedParts, ANewLevelIsSeenForFourSeconds) {
    SitDown("36");
    Tell(R_LEVELUP<36>{.lUSERS = {{.stUSER = {1, "Budi"}}}});
    const auto* stars = Seats::BySerial(1)->object->Find("ptcLevelUp")->Get<Particles>();
    // The effect lasts between 3.9 and 4.1 seconds.
    Run(3.9);
    EXPECT_TRUE(stars->IsPlaying());
    Run(0.2);
    EXPECT_FALSE(stars->IsPlaying());
}

TEST_F(SharedParts, TheMusicOfATournamentIsMutedWithTheSounds) {
    SitDown("38");
    Tell(R_DMROOMINFO<38>{.nROUNDNUM = 1, .stANTE = 500});
    // The tournament plays its music through a source of its own. The button for the table's
    // sounds has to reach this one as well.
    const AudioSource& music = *DeathMatch::Instance->object->Get<AudioSource>();
    for (const bool mute : {true, false}) {
        TableSound::Instance->EffMute(mute);
        Run(0.1);
        EXPECT_EQ(music.Mute(), mute);
    }
}

// When a round begins, the music of the last one may still be fading, or play on unheard.
TEST_F(SharedParts, EachRoundOfATournamentHasItsMusic) {
    SitDown("38");
    Tell(R_DMROOMINFO<38>{.nROUNDNUM = 1});
    Run(0.1);
    const AudioSource& music = *DeathMatch::Instance->object->Get<AudioSource>();
    // The volume at the beginning is the measure for each later round.
    const float full = music.Volume();
    // After one second the music is still fading, and after four it should have faded out. A new
    // round has to cope with both.
    for (const double rest : {1, 4}) {
        DeathMatch::Instance->DeathMatchGameEnd();
        Run(rest);
        const float faded = music.Volume();
        EXPECT_LT(faded, full);
        DeathMatch::Instance->DeathMatchGameEnd();  // as when the champion is shown
        Run(0.1);
        // A second end must go on from the volume reached so far. Starting the fade again at full
        // volume would make the music louder for a moment.
        EXPECT_LE(music.Volume(), faded);
        Tell(R_DMROOMINFO<38>{.nROUNDNUM = 2});
        // Waits long enough for an old fade to finish. If it were still running, it would quieten
        // or stop the music of the new round.
        Run(4);
        EXPECT_TRUE(music.IsPlaying() && music.loop);
        EXPECT_EQ(music.Volume(), full);
    }
}

TEST_F(SharedParts, ATournamentGoesOnInTheNextRoomAndEndsWithTheTable) {
    for (const char* game : {"36", "37", "38"}) {
        SitDown(game);
        cGlobalInfos::SetDeathMatchGame(true);
        // This reference becomes empty when the table is destroyed, which shows below that a new
        // table has really replaced the old one.
        const Ref<RoomTable> before = World::First<RoomTable>();
        // The server moves the player on by sending the message for entering a room while a table
        // is still open.
        ForRoom<R_INTOROOMOK>([](auto next) {
            next.nMAXUSER = 4;
            Tell(next);
        });
        Run(1);
        EXPECT_FALSE(before) << game;
        // Closing the old table must not end the tournament, because the next room belongs to it.
        // Only leaving for the lobby does that.
        EXPECT_TRUE(cGlobalInfos::IsDeathMatch()) << game;
        World::Load("Lobby");
        Run(0.1);
        EXPECT_FALSE(cGlobalInfos::IsDeathMatch()) << game;
    }
}

TEST_F(SharedParts, BlockedPlayersCanBecomeFriendsExceptAtHoldem) {
    for (const auto& [game, mayBeFriend] : {std::pair{"38", false}, {"40", true}}) {
        SCOPED_TRACE(game);
        SitDown(game);
        ProfilePanel::Instance->UserInfoPanelOn({.id = "Budi"});
        driver.Run(0.3);
        // At first the button for friendship can be used at both tables.
        EXPECT_TRUE(driver.CanTap("OnRelation#1"));
        // Blocks Budi. After that only the table of game 40 still offers friendship.
        driver.Tap("OnRelation#2");
        driver.Run(0.3);
        EXPECT_EQ(driver.CanTap("OnRelation#1"), mayBeFriend);
    }
}

TEST_F(SharedParts, TheJackpotStaysAtASeatOfTheDominoTableUntilItIsWon) {
    SitDown("37");
    // The server sets the length of each part in milliseconds. Short times keep the test quick.
    const List<stTIME> pace{
        {EM_TIME_37::JACKPOTMOVE_TIME, 200}, {EM_TIME_37::JACKPOT_ROLLTIME, 500}, {EM_TIME_37::JACKPOT_ANI, 500}};
    // The jackpot goes to the player first and then to Budi. The comparison with a list of one
    // entry also shows that the last holder no longer has an amount.
    for (const auto& [holder, money] : {std::pair{0, 54'300}, {1, 60'000}}) {
        Tell(R_37_JACKPOTPOS{.lANITIME = pace, .nTO_POS = holder, .stMONEY = money});
        Run(2.5);
        EXPECT_EQ(HeldJackpots(), std::vector{std::to_string(money / 100) + "G"});
    }
    // Without a new holder the seat keeps its label.
    Tell(R_37_JACKPOTPOS{.nTO_POS = kNoSeat, .stMONEY = 70'000});
    EXPECT_EQ(HeldJackpots().size(), 1u) << "the jackpot stays if the server names no new holder";
    Tell(R_37_RESULTJACKPOT{.nTO_POS = 1, .stJACKPOTMONEY = 70'000, .stHAVEMONEY = {123'000, 70'000}});
    Run(4);
    EXPECT_TRUE(HeldJackpots().empty());
    // The gold comes from the message, which already includes the jackpot.
    EXPECT_EQ(Player_37::FindBySerial(1)->l_Money, 123'000);
}

TEST_F(SharedParts, AJackpotAtSusunIsPaidOnce) {
    SitDown("36");
    Tell(R_JACKPOTOPEN<36>{.stMONEY = 70'000, .nTO_POS = 1});
    Run(1);
    // The two amounts for Budi already contain the jackpot: 123'000 is the gold at the end, and
    // 90'000 the result in total. The table must not add the 70'000 once more to either of them.
    Tell(R_RESULTJACKPOT<36>{.lANITIME = {{2, 100}, {28, 100}, {29, 1'000}},
                             .nTO_POS = 1,
                             .stJACKPOTMONEY = 70'000,
                             .stRESULTTOTAL = 90'000,
                             .stHAVEMONEY = {123'000, 90'000}});
    const Player_05& winner = *Player_05::FindBySerial(1);
    Run(1);
    EXPECT_FALSE(winner.object->FirstBelow<OutcomePlate>()->IsShown()) << "the jackpot's amount is still counting up";
    // By now everything has been shown, so any second payment would be visible in these numbers.
    Run(7);
    EXPECT_EQ(winner.l_Money, 123'000);
    EXPECT_EQ(winner.total->LastMoney, 90'000);
}

TEST_F(SharedParts, SusunJackpotSoundPlaysOncePerCount) {
    SitDown("36");
    Ears& ears = *Object::Make("ears")->Add<Ears>();
    // Returns how often the counting was heard in this time, and sets the counter back to 0, so
    // each check stands for itself.
    const auto heard = [&](double seconds) {
        Tell(R_PING<36>{});
        Run(seconds);
        return std::exchange(ears.heard[TableCue::kJackpotSpring], 0);
    };
    const List<stTIME> pace{{EM_TIME::JACKPOTOPEN_TIME, 1'000},
                            {EM_TIME::JACKPOTMOVE_TIME, 200},
                            {EM_TIME::MONEY_MOVE, 200},
                            {EM_TIME::JACKPOT_ANI, 1'000}};
    const auto move = [&](int money) { Tell(R_JACKPOTPOS<36>{.lANITIME = pace, .nTO_POS = 1, .stMONEY = money}); };
    // The amount must be accepted without a sound, since there is nothing yet on which it could
    // count up.
    move(40'000);
    EXPECT_EQ(heard(3), 0) << "the jackpot has no plate yet";
    Tell(R_JACKPOTOPEN<36>{.stMONEY = 40'000, .nTO_POS = kNoSeat, .lANITIME = pace});
    // The move raises the amount from 40'000 to 50'000 while the opening is still being shown.
    // Both may lead to only one count.
    move(50'000);  // the app was away, and everything arrives at once
    EXPECT_EQ(heard(4), 0) << "the dragon is still dancing, so the amount doesn't count up yet";
    EXPECT_EQ(heard(3), 1);
    // The same 60'000 are sent twice. Only the first message raises the amount, so only that one
    // is heard.
    for (const int times : {1, 0}) {  // the second time the amount has not grown
        move(60'000);
        EXPECT_EQ(heard(3), times);
    }
    Tell(R_RESULTJACKPOT<36>{.lANITIME = pace, .nTO_POS = 1, .stJACKPOTMONEY = 60'000});
    EXPECT_EQ(heard(5), 1);
    Tell(R_JACKPOTOPEN<36>{.stMONEY = 50'000, .nTO_POS = kNoSeat, .lANITIME = {{EM_TIME::JACKPOTOPEN_TIME, 0}}});
    EXPECT_EQ(heard(2), 0) << "the jackpot appears at once, without counting up";
}

// When the jackpot opens, its amount counts up before the holder's mark flies to the plate. A win is heard before the
// plate moves.
TEST_F(SharedParts, SusunJackpotAnimationsRunInOrder) {
    SitDown("36");
    Ears& ears = *Object::Make("ears")->Add<Ears>();
    // Runs the world in small frames until the cue is heard, and returns the seconds that took.
    // Earlier cues are forgotten first. After 600 frames, or ten seconds, it gives up, and the
    // comparison with the expected time fails.
    const auto seconds = [&](TableCue cue) {
        ears.heard.clear();
        int frames = 0;
        while (!ears.heard[cue] && frames < 600) {
            // A ping goes out once in each second of the world's time.
            if (frames++ % 60 == 0) Tell(R_PING<36>{});
            World::Frame(1 / 60.0), World::EndFrame();
        }
        return frames / 60.0;
    };
    const List<stTIME> pace{{EM_TIME::JACKPOTOPEN_TIME, 1'000},
                            {EM_TIME::JACKPOTMOVE_TIME, 200},
                            {EM_TIME::MONEY_MOVE, 500},
                            {EM_TIME::JACKPOT_ANI, 1'000}};
    Tell(R_JACKPOTOPEN<36>{.stMONEY = 40'000, .nTO_POS = 1, .lANITIME = pace});
    // The result isn't needed. The call only moves on to the moment when the counting begins, from
    // which the next one measures.
    seconds(TableCue::kJackpotSpring);
    EXPECT_NEAR(seconds(TableCue::kJackpotMarkMoves), 1, 0.1);
    // Lets the opening end, so that its cues can't be taken for those of the win.
    Run(2);
    Tell(R_RESULTJACKPOT<36>{.lANITIME = pace, .nTO_POS = 1, .stJACKPOTMONEY = 60'000});
    EXPECT_NEAR(seconds(TableCue::kJackpotWon), 1.5, 0.1);
    // The search stops at the frame in which the win is heard. The plate's cue is the last one, so
    // it came later within that same frame.
    EXPECT_EQ(ears.last, TableCue::kJackpotPlateMoves);
}

TEST_F(SharedParts, AJackpotThatChangesHandsWhileItOpensEndsAtItsNewHolder) {
    for (const char* game : {"36", "38"}) {
        SitDown(game);
        // Opens the jackpot at serial 1 without a name for the holder.
        JackpotPlate::Instance->SetJackpotOpen(1, 40'000, "", 0.2f, 0);
        Run(1);
        // After one second the opening is still running, so this change has to wait for it or
        // replace it.
        JackpotPlate::Instance->StartJackpotPos(0.2f, 1, 40'000);
        // Gives both animations time to end. The name must then be that of the new holder and not
        // the empty one from the opening.
        Run(9);
        EXPECT_EQ(World::Find("m_lbPlayerJackpotID")->Get<Label>()->Text(), "Budi") << game;
    }
}

TEST_F(SharedParts, JackpotCountsUpFasterAtSusunThanAtHoldem) {
    // Returns whether the amount is complete after 2.3 seconds. After 3.1 seconds it has to be
    // complete at both tables.
    const auto counted = [this](const auto& news) {
        Tell(news);
        Run(2.3);
        const bool soon = World::Find("lbJackpotMoney")->Get<Label>()->PlainText() == "500G";
        Run(0.8);
        EXPECT_EQ(World::Find("lbJackpotMoney")->Get<Label>()->PlainText(), "500G");
        return soon;
    };
    SitDown("36");
    EXPECT_TRUE(
        counted(R_JACKPOTPOS<36>{.lANITIME = {{EM_TIME::JACKPOTMOVE_TIME, 200}}, .nTO_POS = 1, .stMONEY = 50'000}));
    SitDown("38");
    // Hold'em names the time for the move in a field of its own, while susun sends a list of
    // times. Both use 200 milliseconds here, so the difference lies in the counting.
    EXPECT_FALSE(counted(R_JACKPOTPOS<38>{.nMOVETIME = 200, .nTO_POS = 1, .stMONEY = 50'000}));
}

// The player is told about the lost connection even if the log can't be written.
TEST_F(SharedParts, SusunDisconnectsIfTheStateNamesAnUnseatedPlayer) {
    for (const bool full : {false, true}) {
        SitDown("36");
        // Without this folder the log has nowhere to go. Failing to write it must not keep the
        // table from disconnecting.
        if (full) std::filesystem::remove_all(Files::data);
        // Serial 3 has no player at this table, so the state can't be applied.
        Tell(R_36_GAMESTATE{.nSTEP = GAME_STEP_05::IS_MAKE_WAIT,
                            .lUSERSTATE = {{.stUSER = {0, "Ana"}}, {.stUSER = {3, "Citra"}}}});
        Run(0.5);
        EXPECT_FALSE(SubGameSocket::isActive);
        // The connection is closed, and the player has to be told so in a message that can be
        // confirmed.
        EXPECT_TRUE(driver.CanTap("DisconnectMsgYes"));
        if (full) continue;
        std::string log;
        // The name of the log continues after this prefix, so all files that begin with it are
        // read.
        for (const auto& file : std::filesystem::directory_iterator(Files::data))
            if (file.path().filename().string().starts_with("gCode36_")) log += *Files::Read(file);
        // The log has to name the player and the serial that didn't fit, because they are what is
        // needed to find the cause.
        EXPECT_NE(log.find("GameDataID :  ID : Citra// Player Serieal3"), log.npos) << log;
    }
}

TEST_F(SharedParts, VisitingAllTablesLeaksNoMemory) {
    const auto visit = [this](const char* game) {
        SitDown(game);
        Run(1);
        Window::SavePicture(Files::data / "seen.png");
        cSceneManager::LoadLevel("Lobby", 0);
        Run(1);
        // Shifting by 20 bits turns bytes into megabytes, so small differences between two visits
        // vanish.
        return __sanitizer_get_current_allocated_bytes() >> 20;
    };
    // The first visit also loads what stays in memory for good. That is why the last visit is
    // compared with it only loosely, and why the same game is used for both.
    const size_t first = visit("36");
    for (const char* game : {"37", "38", "39", "40", "41"}) visit(game);
    // If each table left something behind, the visits to the other five in between would show
    // here.
    EXPECT_LT(visit("36"), first + 10) << "the memory in use, in megabytes, hardly grows";
}

TEST(ShortAmounts, UseTheFormatOfEachTable) {
    using enum ShortMoney::Table;
    // Each case gives one amount in the two notations of a table. Digits are cut off and not
    // rounded: 1'234'567'890'123 is 1'234.567 billion and reads "1,234.5B".
    const struct {
        int64_t money;
        ShortMoney::Table table;
        const char *shortly, *grouped;
    } cases[] = {{999, kSusun, "999", "999"},
                 {12'345, kHoldem, "12.3K", "12.345"},
                 {-2'500'000, kSusun, "-2.5M", "-2500000"},
                 {1'234'567'890'123, kSusun, "1,234.5B", "1,234,567,890,123"},
                 {2'050'000'000'000, kDomino, "2,050.0B", "2,050,000,000,000"},
                 {2'050'000'000'000, kHoldem, "2,50.0B", "2.050.000.000.000"},
                 {1'034'567, kTienLen, "1,34.5K", "1.034K"},
                 {12'345, kTienLen, "12.3K", "12K"}};
    for (const auto& [money, table, shortly, grouped] : cases) {
        EXPECT_EQ(ShortMoney::MoneyTostr(money, table), shortly);
        EXPECT_EQ(ShortMoney::MoneyTostrComma(money, table), grouped);
    }
    // A hundred units are one gold, so 150'000 are 1,500G. Less than one gold reads "0", without
    // the letter.
    EXPECT_EQ(ShortMoney::MoneyTostrComma(150'000, kZivized), "1,500G");
    EXPECT_EQ(ShortMoney::MoneyTostrComma(99, kZivized), "0");
    // The last three digits are dropped here: 1'234'567 becomes 1.234 thousand gold and some rest.
    // Exactly 1'000 is still written in full with "G".
    EXPECT_EQ(ShortMoney::GetGameMoneyString(1'234'567), "1.234 K");
    EXPECT_EQ(ShortMoney::GetGameMoneyString(1'000), "1.000 G");
    EXPECT_EQ(ShortMoney::GetGameMoneyString(0), "0");
    // Amounts below a thousand have no letter, and 5'000'000 are written as 5,000 thousands and
    // not as millions.
    EXPECT_EQ(ShortMoney::GetMoneyString(true, 999), "999");
    EXPECT_EQ(ShortMoney::GetMoneyString(true, 5'000'000), "5,000K");
}

}  // namespace
