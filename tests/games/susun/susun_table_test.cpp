// The Susun table without a server: it receives only what a test sends.
#include "app/popup/common/common_popups.h"
#include "core/store/config.h"
#include "core/store/launch_settings.h"
#include "core/text/tables/card_table.h"
#include "core/text/text_table.h"
#include "games/susun/language.h"
#include "games/susun/ui/sound.h"
#include "games/table/hud/table_music.h"
#include "games/table/seat/coin_flight.h"
#include "games/table/winner_show.h"
#include "protocol/room/tournament.h"
#include "tests/games/susun/susun_stage.h"
#include "tests/games/table_stage.h"
#include "ui/anim/clips.h"

namespace {

using namespace SusunServer;

// A straight flush, two pairs and then A 4 2 without a pair, so the lines are in order. Trading
// slots 0 and 12 puts 2C into the straight flush and makes the back line too weak.
constexpr const char* kOrdered = "KS QS JS 10S 9S 7D 7C 5D 5C 3C AC 4H 2C";

struct SusunTable36 : TableStage {
    void SetUp() override {
        TableStage::SetUp();
        DefineClips();
    }
    void Open(int players) {
        const auto open = [=](Object* below) {
            AddPopupManagers();
            SusunServer::Open(below, players);
        };
        // The table is built first and the players sit down afterwards, because Sit reads the
        // number of seats from the table.
        OpenTable(open, Sit);
        Run(0.6);
    }
    void Arranging(const char* cards, int players = 4) {
        Open(players);
        Deal(cards);
        // Gives the deal time to finish before the time to arrange begins.
        Run(3.5);
        Make();
        Run(0.2);
    }
    static CardManager_05& Cards() { return *CardManager_05::Instance; }
    // Returns what the plate at a seat shows, such as "+300G Scoop".
    static std::string Plate(int serial) {
        // A plate that isn't shown reads as empty text, so that a test can tell it from one with
        // an amount.
        const OutcomePlate& plate = *Player_05::FindBySerial(serial)->object->FirstBelow<OutcomePlate>();
        const auto reads = [&](const char* label) { return plate.object->Find(label)->Get<Label>()->PlainText(); };
        return plate.IsShown() ? reads("plate_/lbOutcome") + " " + reads("plate_/lbOutcomeWord") : "";
    }
    static std::string Amount(int64_t money, GAMELTEXTUIIDX word) {
        return SignedMoney(money) + " " + std::string(TextOf(word));
    }
    static void ExpectAtHome(int slot) {
        const Vec3 at = Cards().At(0, slot).object->LocalPosition();
        EXPECT_EQ(Vec2(at), Places_05::Arranging(slot)) << slot;
    }
    // Presses a card and drags it away, without letting go.
    void Hold(int slot, Vec2 away) {
        const Vec2 at = Cards().At(0, slot).object->Position();
        Input::MovePointer(Window::ToPixels(at));
        Input::PressPointer();
        driver.Frames(2);
        Input::MovePointer(Window::ToPixels(at + away * (1 / 360.f)));
        driver.Frames(2);
    }
    void LetGo() {
        Input::ReleasePointer();
        driver.Frames(1);
        Run(0.5);
    }
};

std::string CardName(int slot) { return "Card" + std::to_string(slot + 1); }

// The short drag leaves the card near its own place. It must glide back without a swap, and the
// button must stay on.
TEST_F(SusunTable36, ACardThatIsPutBackChangesNothing) {
    Arranging(kOrdered);
    const auto own = Cards().Own();
    ASSERT_TRUE(driver.CanTap("m_objXepButton"));
    Hold(2, {30, 20});
    LetGo();
    EXPECT_EQ(Cards().Own(), own);
    ExpectAtHome(2);
    EXPECT_TRUE(driver.CanTap("m_objXepButton"));
}

TEST_F(SusunTable36, EachOwnCardTurnsOverAsItLands) {
    Open(2);
    Deal(kOrdered);
    // Picks a moment in the middle of the deal, when the first card has landed and the last one
    // hasn't. A change to the deal's speed may need another time here.
    Run(0.9);
    EXPECT_NE(Cards().At(0, 0).nCardValue, kFaceDown);
    EXPECT_EQ(Cards().At(0, 12).nCardValue, kFaceDown);
    Make();  // this ends the deal, however far it has got
    Run(0.2);
    for (int slot = 0; slot < kSlots; ++slot) {
        EXPECT_EQ(Cards().Own()[slot], Deck(kOrdered)[slot]);
        EXPECT_EQ(Cards().At(0, slot).object->LocalScale().x, Places_05::kArrangeScale);
        ExpectAtHome(slot);
    }
}

// The pointer moves on and lets go only after the message. Neither may pick the card up again or
// swap it with the card below the pointer.
TEST_F(SusunTable36, ServerMessageReturnsADraggedCardToItsPlace) {
    Arranging(kOrdered);
    const auto own = Cards().Own();
    const std::function<void()> told[] = {[] { Tell(R_GAMEMESSAGE<36>{.szMSG = "The house closes soon."}); },
                                          [] {
                                              // Has to be the second message, because it locks
                                              // Ana's cards and she couldn't drag one after it.
                                              Tell(R_36_SETJOKBO{.stUSER = {0, ""}});
                                          }};
    for (const auto& tell : told) {
        Hold(2, {60, 200});
        tell();
        driver.Frames(2);
        Input::MovePointer({400, 300});
        driver.Frames(2);
        LetGo();
        EXPECT_EQ(Cards().Own(), own);
        ExpectAtHome(2);
        if (driver.CanTap("PublicMsgYes")) driver.Tap("PublicMsgYes");
        Run(0.5);
    }
}

// Other players' cards change places now and then, even those of a player who has lost the connection.
TEST_F(SusunTable36, AbsentPlayersLookBusyWhileCardsAreArranged) {
    Arranging(kOrdered);
    const int pos = Player_05::FindBySerial(1)->Pos();
    // Watches Budi's cards for up to 10 seconds, 600 frames of 1/60, and stops at the first card
    // that is out of its place. A false result therefore means that nothing moved in all that
    // time.
    const auto move = [&] {
        for (int frames = 0; frames < 600; ++frames) {
            Run(1 / 60.0);
            for (int slot = 0; slot < kSlots; ++slot)
                if (Vec2(Cards().At(pos, slot).object->LocalPosition()) != Places_05::Card(pos, slot)) return true;
        }
        return false;
    };
    for (const auto state : {USERSTATE::US_DIS, USERSTATE::US_PLAY}) {
        CHAIR<36> budi;
        budi.stUSER = {1, kNames[1]};
        budi.nSTATE = state;
        Tell(R_CHAIRMOD<36>{.nNEXTSTATE = state, .stFROM = budi, .stTO = budi});
        EXPECT_TRUE(move()) << "Budi's cards move, whether Budi is connected or not";
    }
    Reveal();
    Run(1);
    // The ping keeps the table from taking its server for lost during the 10 quiet seconds that
    // follow.
    Tell(R_PING<36>{});
    EXPECT_FALSE(move());
}

// In the first hand, two pairs lie behind a straight flush, so the back line is too weak. In the
// second, the middle line has no pair, but the front has two aces.
TEST_F(SusunTable36, DisabledDoneButtonNamesTheLineThatIsTooWeak) {
    const std::pair<const char*, GAMELTEXTUIIDX> cases[] = {
        {"7D 7C 5D 5C 3C KS QS JS 10S 9S AC 4H 2C", GAMELTEXTUIIDX::T_WEAKBACK},
        {"KS QS JS 10S 9S 7D 6C 5D 4C 2D AC AH 2C", GAMELTEXTUIIDX::T_WEAKMIDDLE},
    };
    for (const auto& [cards, said] : cases) {
        Arranging(cards);
        EXPECT_FALSE(driver.CanTap("m_objXepButton"));
        driver.Expect("lbWeak", std::string(TextOf(said)));
        Reveal();
        Run(0.1);
        for (const char* mark : {"lbWeak", "m_RuleSet1"})
            EXPECT_FALSE(World::Find(mark)->Active()) << "the warnings disappear when the time is up";
    }
    Arranging(kOrdered);
    EXPECT_TRUE(driver.CanTap("m_objXepButton"));
    EXPECT_FALSE(World::Find("lbWeak")->Active());
}

TEST_F(SusunTable36, ConfirmedCardsAreLockedUntilTheNextHand) {
    Arranging(kOrdered);
    const auto marked = [] { return World::Find("m_RuleSet1")->Active(); };
    EXPECT_TRUE(marked());
    const auto own = Cards().Own();
    driver.Tap("m_objXepButton");
    for (const int slot : {0, 12}) driver.Tap(CardName(slot));  // undone later, because the order has been sent
    EXPECT_NE(Cards().Own(), own);
    // Until this answer comes, taps still swap cards on the table. The answer brings back the
    // order that was sent and locks it.
    Tell(R_36_SETJOKBO{.stUSER = {0, ""}});
    Run(0.2);
    EXPECT_EQ(Cards().Own(), own);
    EXPECT_FALSE(driver.CanTap("m_objXepButton"));
    EXPECT_FALSE(marked());
    EXPECT_FALSE(driver.CanTap(CardName(0)));
    Deal(kOrdered);  // the next hand, without a message in between
    Run(3.5);
    driver.Tap("m_objXepButton");  // too early, because the time to arrange has not begun
    EXPECT_FALSE(driver.CanTap("m_objXepButton"));
    Make();
    Run(0.2);
    EXPECT_TRUE(driver.CanTap("m_objXepButton"));
}

// The swap puts 2C into the back line, which would then lose to the middle one. The mark must
// still show the O from before, because the order no longer counts.
TEST_F(SusunTable36, SwapsAfterTheTimeIsUpChangeNoMark) {
    Arranging(kOrdered);
    Step(GAME_STEP_05::IS_CARDINFO);
    Run(0.1);
    for (const int slot : {0, 12}) driver.Tap(CardName(slot));
    Run(0.5);
    EXPECT_EQ(World::Find("m_RuleSet1")->Get<Sprite>()->SpriteName(), "LABEL_O");
}

// The server's cards come in reverse here, so that using them by mistake would show.
TEST_F(SusunTable36, ServersArrangementIsIgnoredWithoutAutoPlay) {
    Arranging(kOrdered);
    const auto own = Cards().Own();
    Tell(R_36_AUTOJOKBO{.lLINE1 = BoardCards(std::vector(own.rbegin(), own.rend()))});
    Run(0.5);
    EXPECT_EQ(Cards().Own(), own);
}

// The server may send auto play, the cards and the time in any order.
TEST_F(SusunTable36, TheServersArrangementIsDoneBeforeTheTimeIsUp) {
    struct Listener : View {
        void OnCreate() override { On<ArrangementSent>(&Listener::Hear); }
        void Hear(const ArrangementSent&) { sent = Clock::Real(); }
        double sent = 0;
    };
    constexpr double kTime = 15;
    double ends = 0;
    const auto time = [&] { Make(static_cast<int>(kTime * 1000)), ends = Clock::Real() + kTime; };
    const auto rest = [] { Tell(R_PING<36>{}), Run(10); };
    const auto autoOn = [] { Tell(R_AUTOSET<36>{.nISAUTO = 1}); };
    auto wanted = Deck(kOrdered);
    // Moves each card one slot forward and the king to the end. This is no valid order, so finding
    // it later shows that the table took the server's cards as they came and didn't arrange them
    // itself.
    std::ranges::rotate(wanted, wanted.begin() + 1);
    const auto cards = [&] { Tell(R_36_AUTOJOKBO{.lLINE1 = BoardCards(wanted)}); };
    const std::pair<const char*, std::vector<std::function<void()>>> cases[] = {
        {"auto play and the cards come late", {time, rest, autoOn, cards}},
        {"the cards before auto play", {time, cards, autoOn}},
        {"the cards long before the time", {autoOn, cards, rest, time}}};
    for (const auto& [what, told] : cases) {
        SCOPED_TRACE(what);
        Open(2);
        const auto* listener = Object::Make("listener")->Add<Listener>();
        Deal(kOrdered);
        Run(3.5);
        for (const auto& tell : told) tell(), Run(0.1);
        EXPECT_NE(Cards().Own(), wanted) << "the server's arrangement isn't used at once";
        while (listener->sent == 0 && Clock::Real() < ends) rest();
        // The order should go out about 2.7 seconds before the time is up, give or take one. The
        // listener notes the time itself, so it doesn't matter that the loop above waits in steps
        // of 10 seconds.
        EXPECT_NEAR(listener->sent, ends - 2.7, 1);
        EXPECT_EQ(Cards().Own(), wanted);
    }
}

// A card is partly transparent while it trades places. The end of the time must make it solid at
// once, without waiting for the movement.
TEST_F(SusunTable36, ACardThatIsStillMovingIsSolidOnceTheTimeIsUp) {
    Arranging(kOrdered);
    const auto alpha = [] { return Cards().At(0, 12).object->FirstBelow<Sprite>()->Alpha(); };
    Cards().SwitchCard(0, 12);
    EXPECT_LT(alpha(), 1);
    Reveal();
    Run(0.1);
    EXPECT_EQ(alpha(), 1);
}

// The first tap chooses a card and the second swaps it, so four taps trade 0 with 5 and 1 with 6.
// The order is read before the cards have arrived, since it must not depend on their movement.
TEST_F(SusunTable36, RapidTapsSwapEveryChosenPair) {
    Arranging(kOrdered);
    const auto own = Cards().Own();
    for (const int slot : {0, 5, 1, 6}) driver.Tap(CardName(slot));
    const auto now = Cards().Own();
    for (const auto& [a, b] : {std::pair{0, 5}, {1, 6}}) {
        EXPECT_EQ(now[a], own[b]);
        EXPECT_EQ(now[b], own[a]);
    }
    Run(0.5);
    for (int slot = 0; slot < kSlots; ++slot) ExpectAtHome(slot);
}

TEST_F(SusunTable36, CardsTakeNoTapsWhileTheyTradePlaces) {
    Arranging(kOrdered);
    const auto own = Cards().Own();
    Cards().MoveMyCard(0, 5, false);
    Run(0.05);
    EXPECT_FALSE(driver.CanTap(CardName(1)) || driver.CanTap("m_objXepButton"));
    Run(0.5);
    EXPECT_TRUE(driver.CanTap(CardName(1)));
    EXPECT_EQ(Cards().Own()[0], own[5]);
    EXPECT_EQ(Cards().Own()[5], own[0]);
    for (const int slot : {0, 5}) ExpectAtHome(slot);

    // A card that is held when taps are switched off must go home at once, and letting go
    // afterwards must not move it.
    Hold(2, {60, 200});
    Cards().TestMessage(false);
    ExpectAtHome(2);
    LetGo();
    EXPECT_FALSE(driver.CanTap(CardName(2)));
}

TEST_F(SusunTable36, TotalCountsUpAndACoinLandsOnTheMoney) {
    Open(4);
    Player_05& budi = *Player_05::players[1];
    budi.total->NumberRolling();
    Run(2.2);
    EXPECT_EQ(budi.object->FirstBelow<OutcomePlate>()->Amount(), 5);
    // Only seat 1 exists among these, because the seats go from 0 to 3. The others must be
    // ignored, which leaves a single coin.
    for (const int seat : {1, 4, -1}) NumSet_05::CoinDis(seat);
    const auto coins = CoinFlight::Instance->object->AllBelow<Particles>();
    ASSERT_EQ(coins.size(), 1);
    EXPECT_LT((coins[0]->object->Position() - budi.lbMoney->object->Position()).Length(), 1e-5);
}

TEST_F(SusunTable36, TappingANameShowsTheWinningsSinceJoining) {
    Open(4);
    // The first tap shows the label and the second hides it, so `gain` is the state expected after
    // each tap.
    for (const bool gain : {true, false}) {
        driver.Tap("GapMoney#1");
        for (const Label* label : Player_05::players[1]->object->AllBelow<Label>()) {
            if (label->object->name == "lbHistoryMoney") {
                EXPECT_EQ(label->object->ActiveSelf(), gain);
            }
        }
    }
}

TEST_F(SusunTable36, TheMenuClosesWhenArrangingBegins) {
    Open(4);
    driver.Tap("menuBtn");
    Run(0.5);
    EXPECT_TRUE(driver.CanTap("ExitBtnClick"));
    Deal(kOrdered);
    Run(3.5);
    Make();
    Run(0.5);
    EXPECT_FALSE(driver.CanTap("ExitBtnClick"));
}

// The total is what a player won from everybody, not only from the player at this device.
TEST_F(SusunTable36, EachSeatShowsItsTotalForTheHand) {
    Arranging(kHands[0]);
    // Made after the table is open, because it takes the number of players from there.
    Compared all;
    Reveal();
    const auto expect = [&](const auto& told) {
        Tell(told);
        Run(5);
        for (int serial = 0; serial < 4; ++serial)
            EXPECT_EQ(Player_05::FindBySerial(serial)->total->LastMoney, all.showdown.players[serial].total);
    };
    // Line books its part in the showdown before the message is sent, so the totals compared here
    // already include it.
    for (int part = 1; part <= kLines; ++part) expect(all.showdown.Line(part));
    expect(all.showdown.Scoops());
    EXPECT_EQ(Player_05::players[0]->l_HistoryMoney, all.showdown.players[0].gap);
}

TEST_F(SusunTable36, EachLineShowsAmountsWonFromOrLostToThePlayer) {
    Arranging(kHands[0]);
    Compared all;
    Reveal();
    for (const int part : {1, 2}) {
        Tell(all.showdown.Line(part));
        Run(1);
        for (int serial = 1; serial < 4; ++serial) {
            // Entry 0 is Ana's, and it lists what she won from each other player. An amount above
            // 0 was won from the player at that seat, which decides the word on the plate.
            const int64_t fromMe = all.showdown.Line(part).lWINLOSE[0].lWINLOSE[serial].stRESULTMONEY;
            EXPECT_EQ(Plate(serial), Amount(fromMe, fromMe > 0 ? GAMELTEXTUIIDX::T_FROMYOU : GAMELTEXTUIIDX::T_TOYOU));
        }
    }
}

// A table that opens this late has not shown what anybody won in the lines.
TEST_F(SusunTable36, JoiningDuringAScoopShowsTheTotals) {
    for (const bool back : {false, true}) {
        Open(4);
        Compared all;
        R_36_GAMESTATE state{.nSTEP = GAME_STEP_05::IS_RESULT_ALLKILL};
        for (int serial = back ? 0 : 1; serial < 4; ++serial)
            state.lUSERSTATE.push_back({.stUSER = {serial, ""}, .lCARDS = BoardCards(all.hand.hands[serial])});
        Tell(state);
        // Books the three lines in the showdown without telling the table. The scoop message then
        // has totals that the table can't have added up itself and has to take from the message.
        for (int part = 1; part <= kLines; ++part) all.showdown.Line(part);
        auto scoops = all.showdown.Scoops();
        // Somebody who has just arrived took no part in the hand, so Ana is missing from the state
        // and from the scoops. In the other round she returns to a hand she was playing.
        if (!back) scoops.lUSER.erase(scoops.lUSER.begin());
        Tell(scoops);
        Run(1.5);
        for (const st36_ALLKILL& loser : scoops.lKILLINFO)
            EXPECT_EQ(Plate(loser.stUSER.nSERIAL), Amount(loser.stRESULTTOTAL, GAMELTEXTUIIDX::T_TOTAL));
        EXPECT_EQ(Player_05::players[0]->l_HistoryMoney, int64_t{MoneyOf(0).stGAPMONEY});
    }
}

TEST_F(SusunTable36, EmptySeatsHaveNoCards) {
    Arranging(kOrdered, 2);
    Reveal();
    Run(1);
    // The cards of unused seats stay at an x above 1000, away from the table.
    for (const int seat : {2, 3})
        for (int slot = 0; slot < kSlots; ++slot) EXPECT_GT(Cards().At(seat, slot).object->LocalPosition().x, 1000);
}

TEST_F(SusunTable36, BiggestWinnerIsAnnounced) {
    Open(4);
    struct Listener : View {
        void OnCreate() override { On<HandWon>(&Listener::Hear); }
        void Hear(const HandWon& won) { heard.push_back(won); }
        std::vector<HandWon> heard;
    };
    auto* listener = Object::Make("listener")->Add<Listener>();
    R_36_RESULT result{.nSTEP = GAME_STEP_05::IS_RESULT_TOTAL};
    for (int serial = 0; serial < 4; ++serial) {
        auto& user = result.lUSER.emplace_back();
        user.stUSER = {serial, ""};
        // Budi wins the most with 50,000, although Ana wins as well. Exactly one announcement must
        // come, for his seat and not as Ana's own.
        user.stRESULTMONEY = std::array{20'000, 50'000, -70'000, 0}[serial];
    }
    Tell(result);
    Run(0.2);
    ASSERT_EQ(listener->heard.size(), 1);
    EXPECT_EQ(listener->heard[0].seat, Player_05::players[1]->EmoticonPos());
    EXPECT_FALSE(listener->heard[0].mine);
}

TEST_F(SusunTable36, WinnerShowEndsWhenTheNextHandBegins) {
    Open(4);
    R_36_RESULT result{.nSTEP = GAME_STEP_05::IS_RESULT_TOTAL};
    result.lUSER.emplace_back().stUSER = {1, ""};
    result.lUSER.back().stRESULTMONEY = 50'000;
    Tell(result);
    Run(1);
    EXPECT_FALSE(WinnerShow::Instance->object->AllBelow<Panel>().empty());
    Step(GAME_STEP_05::IS_STOP);
    Run(0.1);
    EXPECT_TRUE(WinnerShow::Instance->object->AllBelow<Panel>().empty());
}

TEST_F(SusunTable36, DragonIsCheeredEvenIfItWinsNothing) {
    Open(4);
    struct Listener : View {
        void OnCreate() override { On<VoiceLine_05>(&Listener::Hear); }
        void Hear(const VoiceLine_05& voice) { heard += voice.line; }
        std::string heard;
    };
    const auto* listener = Object::Make("listener")->Add<Listener>();
    R_36_RESULTPART part{.nMAUBINH = 1};
    // No money is filled in, so the cheer can only come from the marks for the special hand. The
    // listener joins all voice lines into one text, and the check looks at how it starts.
    part.lWINLOSE = {{.nMAUBINH = 1, .lWINLOSE = {{.nJOKBO = 11, .nMAUBINH = 1}}}};
    Tell(part);
    Run(0.5);
    EXPECT_TRUE(listener->heard.starts_with("DRAGONSTRAIGH"));
}

// After the state, the server sends the running part again.
TEST_F(SusunTable36, ReconnectingMidShowdownRestoresItsResults) {
    Open(4);
    auto hands = Compared::Usual();
    // Trades back and middle of player 2. His full house of queens now lies in the middle, above
    // two pairs in the back, so he is the one who must be shown as failed.
    std::swap_ranges(hands[2].begin(), hands[2].begin() + 5, hands[2].begin() + 5);
    Compared all(hands);
    const auto& part = all.showdown.Line(1);
    R_36_GAMESTATE state{.nSTEP = GAME_STEP_05::IS_RESULT_1};
    // The state has only Ana's cards and 13 blank ones for each of the others. Their back lines
    // must come from the message for part 1.
    for (int serial = 0; serial < 4; ++serial)
        state.lUSERSTATE.push_back(
            {.stUSER = {serial, ""}, .lCARDS = serial ? List<st36_BCARD>(kSlots) : BoardCards(hands[0])});
    Tell(state);
    Tell(part);
    Run(1);
    for (int serial = 0; serial < 4; ++serial) {
        EXPECT_EQ(Player_05::players[serial]->IsFailed, serial == 2);
        EXPECT_EQ(Player_05::players[serial]->l_Money, all.showdown.players[serial].money);
        EXPECT_EQ(Cards().At(serial, 0).nCardValue, hands[serial][0]);
    }
    Tell(all.showdown.Line(2));
    Run(0.3);
    EXPECT_EQ(Susun().m_nResultNum, 2);
    // The failed mark belongs to one hand and must be gone when the table stops.
    Step(GAME_STEP_05::IS_STOP);
    Run(0.1);
    for (const auto& player : Player_05::players) EXPECT_FALSE(player->IsFailed);

    state.nSTEP = GAME_STEP_05::IS_RESULT_2;
    Tell(state);
    Run(0.1);
    EXPECT_EQ(Susun().ReconnectResultcount, 2);
}

// The messages for the lines may also say that somebody has a special hand.
TEST_F(SusunTable36, ReconnectingShowsTheNextLineDespiteASpecialHand) {
    using enum GAME_STEP_05;
    for (const auto& [step, next] : {std::pair{IS_MAUBINH, 1}, {IS_RESULT_1, 2}, {IS_RESULT_2, 3}}) {
        SCOPED_TRACE(static_cast<int>(step));
        Open(4);
        Compared all;
        R_36_GAMESTATE state{.nSTEP = step};
        for (int serial = 0; serial < 4; ++serial)
            state.lUSERSTATE.push_back({.stUSER = {serial, ""}, .lCARDS = BoardCards(all.hand.hands[serial])});
        Tell(state);
        // Sends the part that was running and then the next one. After IS_RESULT_1 these are 1 and
        // 2. After IS_MAUBINH no line has been shown yet, so part 1 comes twice.
        for (const int part : {std::max(next - 1, 1), next}) {
            auto line = all.showdown.Line(part);
            line.nMAUBINH = 1;
            Tell(line);
            Run(0.3);
        }
        EXPECT_EQ(World::Find("m_sprRoundImg")->Get<Sprite>()->SpriteName(),
                  GetLanguage("T_ROUND_" + std::to_string(next)));
    }
}

// The next hand may begin without an IS_STOP to reset the table.
TEST_F(SusunTable36, JoiningBetweenTournamentRoundsShowsTheNextHand) {
    using enum GAME_STEP_05;
    for (const GAME_STEP_05 step : {IS_STOP_WAIT, IS_DM_REBUYIN_WAIT}) {
        Open(4);
        // This state lists no players' cards, so the table has to be able to start from the deal
        // that follows.
        Tell(R_36_GAMESTATE{.nSTEP = step});
        Run(0.1);
        EXPECT_FALSE(World::Find("m_sprWaitImage")->Active());
        Deal();
        Run(3.5);
        Make();
        Reveal();
        Run(1);
        Compared all;
        Tell(all.showdown.Line(1));
        Run(0.3);
        EXPECT_TRUE(World::Find("m_sprRoundImg")->Active());
    }
}

// The state has real cards for all four seats, but the table may turn over only Ana's while the
// others are arranging.
TEST_F(SusunTable36, ReconnectingWhileArrangingKeepsOtherCardsFaceDown) {
    Open(4);
    R_36_GAMESTATE state{.nSTEP = GAME_STEP_05::IS_MAKE_WAIT, .nTIME = 20'000};
    for (int serial = 0; serial < 4; ++serial)
        state.lUSERSTATE.push_back({.stUSER = {serial, ""}, .lCARDS = BoardCards(Compared::Usual()[serial])});
    Tell(state);
    Run(0.1);
    for (int serial = 0; serial < 4; ++serial) EXPECT_EQ(Cards().At(serial, 0).nCardValue == kFaceDown, serial > 0);
}

// The chat would reveal who the other players are.
TEST_F(SusunTable36, ChatIsClosedBeforeATournamentsFirstRound) {
    const auto sitDown = [this](int round) {
        Open(4);
        // Opens the chat before the tournament is announced, so that the check below shows that
        // the table closes it.
        TableChat::Instance->EnableExtWindow(true);
        Tell(R_DMROOMINFO<36>{.nROUNDNUM = round, .stANTE = 500});
        R_36_CHAIRSTATE chairs;
        auto& budi = chairs.lCHAIRS.emplace_back();
        budi.stUSER = {1, "Budi"};
        budi.nSTATE = USERSTATE::US_SIT;
        budi.nHIDDEN = round == 0;
        Tell(chairs);
    };
    const auto expectTalk = [](bool allowed) {
        Step(GAME_STEP_05::IS_STOP);  // switches the emoticons on again, unless the chat is off
        Run(0.1);
        EXPECT_EQ(TableChat::Instance->button->Usable(), allowed);
        EXPECT_EQ(TableChat::Instance->emoticonBtn->Usable(), allowed);
    };
    sitDown(0);
    EXPECT_FALSE(TableChat::Instance->IsOpen());
    expectTalk(false);
    Tell(R_DMROUND<36>{.nROUNDNUM = 1});
    expectTalk(true);
    sitDown(0);
    // An ordinary table after a closed chat must allow talk again, so the ban may not outlive its
    // table.
    Open(4);
    expectTalk(true);  // at the next table
    sitDown(2);
    expectTalk(true);  // after a lost connection
}

TEST_F(SusunTable36, EndOfRebuysChangesNoChips) {
    Open(4);
    // The message names no amounts, so the chips have to stay as they were when the players sat
    // down.
    Tell(R_DMREBUYINDONE<36>{.nALL = 1});
    Run(0.1);
    EXPECT_EQ(Player_05::players[0]->l_Money, int64_t{MoneyOf(0).stHAVEMONEY});
}

TEST_F(SusunTable36, TableKeysNeedTheirSettingAndIgnoreTextInput) {
    Arranging(kOrdered);
    driver.Key("left");
    EXPECT_TRUE(driver.CanTap(CardName(0)));
    // The setting is read while the table opens, so it can be cleared right after that. It still
    // holds for this table, but not for the tests that follow.
    LaunchSettings::all = JsonText::Read(R"({"keys":true})").value();
    Arranging(kOrdered);
    LaunchSettings::all = {};
    driver.Key("left");
    EXPECT_FALSE(driver.CanTap(CardName(0)));
    driver.Key("right");
    EXPECT_TRUE(driver.CanTap(CardName(0)));
    Reveal();
    Run(1);
    driver.Tap("m_pChatBtn");
    Run(0.5);
    driver.Tap("mInput");
    // The keys are still on at this table, so this letter would count as a command if the text
    // field didn't have the input.
    driver.Key("r");
    EXPECT_FALSE(GameMain_05::Instance->_bBlockSocket) << "typing in the chat doesn't leave the table";
}

TEST_F(SusunTable36, SoundWindowSwitchesVoicesAndEffects) {
    Open(4);
    Config::setInt(CONFIGIDX::SOUND_VOICE, 1);
    // Starts with the effects muted, so that the click heard after the tap proves that they are on
    // again.
    TableSound::Instance->EffMute(true);
    driver.Tap("menuBtn");
    driver.Run(0.5);
    driver.Tap("btnMute");
    driver.Run(0.5);
    driver.Tap("voicesOff");
    EXPECT_EQ(Config::getInt(CONFIGIDX::SOUND_VOICE), 0);
    driver.Tap("voicesOn");
    EXPECT_EQ(Config::getInt(CONFIGIDX::SOUND_VOICE), 1);
    driver.Tap("effectsOn");
    EXPECT_TRUE(TableMusic::IsEffPlaying(AudioClip::Find("GS_CLICK")));
    Sound_05::SpecialEffSound();
    EXPECT_TRUE(TableMusic::IsEffPlaying(AudioClip::Find("GS_SPECIAL_PEDIGREE1")));
}

// One G is 100 S, so -250 reads as -2G 50S. From 10,000G on the S are left out: 999,999 still
// shows its 99S, while -1,000,001 drops the last 1S. Zero has no sign.
TEST(SusunMoney, AmountsHaveTheirSign) {
    const std::pair<int64_t, const char*> cases[] = {
        {0, "0"}, {99, "+99S"}, {100, "+1G"}, {-250, "-2G 50S"}, {999'999, "+9,999G 99S"}, {-1'000'001, "-10,000G"}};
    for (const auto& [money, text] : cases) EXPECT_EQ(SignedMoney(money), text);
}

}  // namespace
