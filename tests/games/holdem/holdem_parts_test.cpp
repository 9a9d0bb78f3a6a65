// Tests single parts of the hold'em table.
#include "app/popup/common/common_popups.h"
#include "app/popup/loading.h"
#include "core/store/launch_settings.h"
#include "core/text/tables/holdem.h"
#include "games/holdem/bets/bet_manager.h"
#include "games/holdem/bets/buyin_pad.h"
#include "games/holdem/bets/raise_pad.h"
#include "games/holdem/cards/card_manager.h"
#include "games/holdem/cards/hand_reading.h"
#include "games/holdem/cards/position_manager.h"
#include "games/holdem/ui/card_check.h"
#include "games/holdem/ui/hud.h"
#include "games/holdem/ui/sound.h"
#include "games/table/hud/table_music.h"
#include "games/table/seat/seat_layout.h"
#include "games/table/winner_show.h"
#include "server/rooms/holdem_hand.h"
#include "tests/games/any_table.h"
#include "tests/games/holdem/holdem_stage.h"
#include "tests/games/table_stage.h"

namespace {

using namespace Holdem38;
using enum GAME_STEP_03;
using enum BTN_IDX_03;

// Tests on this fixture play the server: they hand messages to the table with `Tell`, let table
// time pass with `Run`, and then read what the seats and managers show. Seats and managers are
// reached through statics such as `Player_03::At` and `BetManager_03::Instance`, so a test works
// on one table at a time.
struct HoldemStage : TableStage {
    void OpenTable(int own = 0, int chairs = 9) {
        // Some tests open several tables in a row, so whatever the previous one left behind has to
        // go before the next is built under the same root.
        Clear();
        Open(root, own, chairs);
        Run(0.05);
    }
    static bool Shows(int chair, std::string_view name) {
        bool shown = false;
        // Results are joined with `|=` because several objects below a seat may bear the same
        // name; one active match is enough.
        Player_03::At(chair)->object->Walk([&](const Object& one) { shown |= one.name == name && one.ActiveSelf(); });
        return shown;
    }
    static std::string CallPrice() {
        // The price is the last label below the call button's box, so this depends on the order of
        // the labels there. `back()` also requires that the box has at least one label.
        return BetManager_03::Instance->object->Find("spr_BetBox1")->AllBelow<Label>().back()->PlainText();
    }
    // The order matters: players must be seated before cards can go to them, and the wait step
    // precedes the deal. Twelve seconds cover the whole deal and the peek at the player's own
    // cards, so tests that start here find those cards open and the peek panel closed.
    void Dealt() {
        OpenTable();
        Sit();
        Step(IS_START_WAIT);
        Deal({1, 14});
        Run(12);
    }
};

// Card values go through spades, clubs, diamonds and hearts, each from the ace on.
TEST(HoldemRules, HandsAreRanked) {
    struct Case {
        std::vector<int> cards;
        JOKBO1_03 rank;
        // Number of cards that form the hand itself, without kickers: 3 for three of a kind, 4 for
        // two pairs, 0 if only the highest card counts.
        size_t made;
    };
    using enum JOKBO1_03;
    // The spare cards tempt the judge to a wrong answer. In the flush row 7, 20 and 33 are three
    // sevens, yet the five spades must win. In the straight row 14 is an ace that counts low,
    // below 2, 3, 4 and 5. In the full house row the sevens 20 and 33 form a second pair beside
    // the twos, and still exactly five cards are reported.
    for (const Case& one : std::vector<Case>{{{1, 13, 12, 11, 10, 20, 33}, ROYAL_SF, 5},
                                             {{1, 2, 3, 4, 5, 20, 33}, NORMAL_SF, 5},
                                             {{1, 14, 27, 40, 5, 20, 33}, POKER, 4},
                                             {{1, 14, 27, 2, 15, 20, 33}, FULLHOUSE, 5},
                                             {{1, 3, 5, 7, 9, 20, 33}, FLUSH, 5},
                                             {{14, 2, 3, 30, 5, 20, 35}, STRAIGHT, 5},
                                             {{1, 14, 27, 3, 18, 20, 35}, TRIPLE, 3},
                                             {{1, 14, 2, 15, 18, 20, 35}, TWOPAIR, 4},
                                             {{1, 14, 2, 17, 19, 34, 38}, ONEPAIR, 2},
                                             {{1, 16, 5, 20, 35, 50, 51}, TOP, 0}}) {
        const JudgedHand hand = JudgeHoldem(one.cards);
        EXPECT_EQ(hand.Rank(), static_cast<int>(one.rank));
        EXPECT_EQ(hand.made.size(), one.made) << hand.Rank();
    }
}

TEST(HoldemRules, EachPotGoesToTheBestHandThatPaidIntoIt) {
    std::mt19937 random(1);
    // The stacks differ so that everybody being all in splits the money into three layers.
    HoldemHand hand({100, 300, 900}, 0, 10, random);
    hand.Blinds();
    while (hand.turn >= 0) hand.Act(BTN_RAISE_ALLIN, 1'000);
    hand.Gather();
    // 100 + 300 + 900: although each all-in names 1,000, nobody pays more than the chips in front
    // of them.
    EXPECT_EQ(hand.pot, 1'300);
    // The board is 2, 3, 4, 5 and 9 in mixed suits. The shortest stack's aces therefore make a
    // straight, and the kings of chair 1 beat the queens of chair 2.
    hand.board = {2, 16, 30, 44, 9};
    hand.shown = 5;
    hand.chairs[0].cards = {1, 14};
    hand.chairs[1].cards = {13, 26};
    hand.chairs[2].cards = {12, 25};
    const auto pots = hand.Pots();
    ASSERT_EQ(pots.size(), 3u);
    // All three chairs paid the first 100, which gives 3 x 100. Chair 0 has the best hand but can
    // win nothing beyond this layer.
    EXPECT_EQ(pots[0].shares.at(0), 300);
    // Chairs 1 and 2 each paid 200 more, from 100 up to 300.
    EXPECT_EQ(pots[1].shares.at(1), 400);
    // Only chair 2 paid the last 600, from 300 to 900. Nobody contests it, so it is marked as
    // returned and not as won, even though this chair has the weakest hand.
    EXPECT_EQ(pots[2].shares.at(2), 600);
    EXPECT_TRUE(pots[2].returned);
}

TEST(HoldemRules, ACallIsDearComparedWithWhatIsLeftAndPaid) {
    std::mt19937 random(1);
    HoldemHand hand({1'000, 1'000, 1'000}, 0, 10, random);
    hand.Blinds();
    hand.Act(BTN_RAISE, 400);
    // The next player has put in little or nothing and is asked for about 400 of 1,000 chips.
    EXPECT_TRUE(hand.IsDear(hand.turn));
    hand.Act(BTN_CALL, 0);
    // With the 10 already in as a blind, 790 brings this player to 800. The first raiser has paid
    // 400, so owes 400 out of the 600 that are left.
    hand.Act(BTN_RAISE, 790);
    EXPECT_EQ(hand.ToCall(), 400);
    EXPECT_FALSE(hand.IsDear(hand.turn)) << "two thirds of the remaining chips, but as much as was already paid";
}

TEST(HoldemRules, OnlyWhatThePlayersOwnCardsAddIsWorthSomething) {
    struct Case {
        const char* name;
        std::vector<int> own, board;
        int worth;
    };
    std::mt19937 random(1);
    HoldemHand hand({1'000, 1'000}, 0, 10, random);
    // Only the first three board cards count, so each case may overwrite just those and leave the
    // rest of the board as it is.
    hand.shown = 3;
    // Worth grows with what the two own cards contribute. A pair below the table's highest card
    // gives 1, even where the table's kings turn it into two pairs. A pair above the whole board,
    // or own cards that pair with the king, give 2. The last case adds the third seven (33) to 7
    // and 20 and gives 3.
    for (const Case& one : std::vector<Case>{{"only the pair on the table", {1, 3}, {13, 26, 12}, 0},
                                             {"5-5 on K-J-10", {5, 18}, {13, 11, 10}, 1},
                                             {"2-2 on K-K-Q", {2, 15}, {13, 26, 12}, 1},
                                             {"Q-Q on 7-7-3", {12, 25}, {7, 20, 3}, 2},
                                             {"A-K on K-7-7", {1, 13}, {26, 7, 20}, 2},
                                             {"K-7 on K-Q-7", {13, 7}, {26, 12, 20}, 2},
                                             {"A-7 on K-7-7", {1, 33}, {26, 7, 20}, 3}}) {
        hand.chairs[0].cards = one.own;
        std::ranges::copy(one.board, hand.board.begin());
        EXPECT_EQ(hand.Worth(0), one.worth) << one.name;
    }
}

TEST(HoldemParts, CardNumbersAreReadAsSuitsAndRanks) {
    // The values lie at the edges of the blocks of thirteen: 13 ends the first, 14 begins the
    // second, 39 ends the third and 52 the last. 0 is no card at all, yet must still give a mark.
    // Joining the marks checks them all in one comparison.
    EXPECT_EQ(MarkOfSuit(13) + MarkOfSuit(14) + MarkOfSuit(39) + MarkOfSuit(52) + MarkOfSuit(0), "CDHSC");
    EXPECT_EQ(MarkOfRank(1) + MarkOfRank(13) + MarkOfRank(10), "AK10");
    // Both 40 and 1 are aces and beat the 2; between the aces the heart wins over the spade. The
    // order of the list plays no part.
    EXPECT_EQ(TopCard({2, 40, 1}), 40);
    // Without cards the answer is 0, which is not a card value, so callers can tell it from a real
    // card.
    EXPECT_EQ(TopCard({}), 0);
    // King and jack are two ranks apart and pass. Ace and queen below are just as close if the ace
    // counts high, but are refused, so closeness is not measured with a high ace.
    EXPECT_TRUE(MyChanceCheck(13, 24));  // king and jack
    EXPECT_TRUE(MyChanceCheck(9, 23));   // nine and ten
    EXPECT_TRUE(MyChanceCheck(2, 7));    // one suit
    EXPECT_FALSE(MyChanceCheck(1, 25));  // ace and queen
}

TEST(HoldemParts, TablesOfTenAndSixPlacesHaveALayout) {
    EXPECT_EQ(SeatLayout::GetPosRangeByFixPos(10, 9), 2);
    EXPECT_EQ(SeatLayout::GetPosRangeByFixPos(6, 2), 1);
    EXPECT_EQ(SeatLayout::GetPosRangeByFixPos(4, 0), 1);
    EXPECT_EQ(SeatLayout::GetCenterOpenCardPos(3, 1), Vec2(-110, 35));
    EXPECT_EQ(SeatLayout::GetCenterOpenCardPos(2, 2), Vec2(55, 35));
    // The expected place is built from the seat's own position, so moving a seat in the layout
    // does not break this line; only the offset of 15 is fixed.
    EXPECT_EQ(SeatLayout::GetOpenCardPos(6, 1, 2, 2), SeatLayout::GetPlayerPos(6, 1) + Vec2(15, 0));
    // A size without such a place gives the zero vector, where a table of six gives a real
    // position.
    EXPECT_EQ(SeatLayout::GetOpenCardPos(8, 1, 2, 2), Vec2());
    EXPECT_FALSE(SeatLayout::IsSeatPosRight(10, 3));
    EXPECT_TRUE(SeatLayout::IsCardPosPlus(8, 7));
}

TEST(HoldemParts, SliderSnapsToTheNearestStepAndDownFromTheMiddle) {
    // 0.05 x 10 is 0.5, exactly between two steps, and goes down to 0. 0.051 x 10 is 0.51 and goes
    // up to 1.
    EXPECT_EQ(StepSlider::Nearest(0.05f, 10), 0);
    EXPECT_EQ(StepSlider::Nearest(0.051f, 10), 1);
    // Positions beyond the ends of the slider are held at the first or last step, so a drag past
    // the edge can't give a step outside 0 to 10.
    EXPECT_EQ(StepSlider::Nearest(2, 10), 10);
    EXPECT_EQ(StepSlider::Nearest(-1, 10), 0);
}

TEST(HoldemParts, BuyInIsLimitedToWhatThePlayerCanPay) {
    // The arguments are the player's money, the smallest and the largest buy-in. One step of a
    // hundred costs (110,000 - 10,000) / 100 = 1,000, so 60,000 pays for the minimum and 50 steps.
    EXPECT_EQ(ByInPad_03::Affordable(60'000, 10'000, 110'000), 50);
    EXPECT_EQ(ByInPad_03::Affordable(110'000, 10'000, 110'000), 100);
    EXPECT_EQ(ByInPad_03::Affordable(500, 10'000, 110'000), 0);
    // With equal limits the range is zero, and the calculation must not divide by it.
    EXPECT_EQ(ByInPad_03::Affordable(500, 10'000, 10'000), 0);
    // Going through every step catches rounding: a result that falls just below a whole number
    // would be cut to the step before, and the player couldn't spend all the money.
    for (int step = 0; step <= 100; ++step)  // the player has exactly what this step costs
        EXPECT_EQ(ByInPad_03::Affordable(10'000 + 1'000 * step, 10'000, 110'000), step);
}

TEST(HoldemParts, CardCoverComesOffAtItsLimitAndGlowsOnTheWay) {
    // The limits themselves count as drawn off: 45 to the right, or 55 in the negative y
    // direction.
    EXPECT_FALSE(CardCheckPanel_03::IsDrawnOff({44, 0}));
    EXPECT_TRUE(CardCheckPanel_03::IsDrawnOff({45, 0}));
    EXPECT_FALSE(CardCheckPanel_03::IsDrawnOff({0, -54}));
    EXPECT_TRUE(CardCheckPanel_03::IsDrawnOff({0, -55}));
    // 22.5 is half of the 45 at which the cover comes off on this side. To the left it takes
    // 112.5, five times as far, to reach the same half glow.
    EXPECT_FLOAT_EQ(CardCheckPanel_03::Glow({22.5f, 0}), 0.5f);
    EXPECT_FLOAT_EQ(CardCheckPanel_03::Glow({-112.5f, 0}), 0.5f);
}

TEST(HoldemParts, VoicesFollowActionSexAndLanguage) {
    using enum SOUNDIDX_03;
    const auto act = [](BTN_IDX_03 button, int sex, int language) {
        return Sound_03::VoiceOf(ActionVoice{static_cast<int>(button), sex}, language);
    };
    // Of the two numbers, sex 0 picks the M voices and 1 the W voices; language 0 picks EN and 1
    // picks IN. Every kind of raise shares one voice, except all-in, which has its own.
    EXPECT_EQ(act(BTN_RAISE_POT, 0, 0), VS_EN_M_RAISE);
    EXPECT_EQ(act(BTN_RAISE_ALLIN, 1, 0), VS_EN_W_ALLIN);
    EXPECT_EQ(act(BTN_CHECKFOLD, 0, 1), VS_IN_M_CHECK);
    // A button without a voice of its own falls back to the fold voice but keeps sex and language.
    EXPECT_EQ(act(BTN_MAX, 1, 1), VS_IN_W_FOLD);
    EXPECT_EQ(Sound_03::VoiceOf(HandVoice{1, 1}, 1), VS_IN_W_ONE);
    // An unknown hand is treated differently from an unknown button: sex and language are dropped
    // too, and the result is a fixed voice.
    EXPECT_EQ(Sound_03::VoiceOf(HandVoice{77, 1}, 1), VS_EN_M_HIGH);
}

TEST_F(HoldemStage, PlayersSeatIsAtTheBottomAndAWatcherHasNone) {
    OpenTable(3);
    Sit();
    // Positions are counted from the player's own chair. Chair 3 is at 0, and chair 2 is at (2 -
    // 3) modulo 9 = 8.
    EXPECT_EQ(Player_03::At(3)->nPosNum, 0);
    EXPECT_EQ(Player_03::At(2)->nPosNum, 8);
    OpenTable(kWatcher);
    Sit({5});
    EXPECT_EQ(Holdem().nMyPos, -1);
    EXPECT_FALSE(Holdem().bPlayMode);
    // A watcher has no chair to count from, so the middle one of the nine, chair 4, takes the
    // bottom place.
    EXPECT_EQ(Player_03::At(4)->nPosNum, 0);
}

TEST_F(HoldemStage, BeingStoodUpMakesAWatcher) {
    OpenTable(3);
    Sit();
    Run(1.2);
    // The chair stays number 3, but its user now carries the watcher's serial. This is how the
    // table learns that the player lost the seat and which serial to answer to from now on.
    CHAIR<38> gone = Chair(3, 1);
    gone.stUSER.nSERIAL = kWatcher;
    Tell(R_CHAIRMOD<38>{.nNEXTSTATE = 1, .stFROM = Chair(3), .stTO = gone});
    EXPECT_EQ(Holdem().nMyPos, -1);
    EXPECT_EQ(Holdem().nMySerial, kWatcher);
    // The same change in reverse seats the player again, so the table must recognise itself by the
    // watcher's serial in `stFROM`.
    Tell(R_CHAIRMOD<38>{.nNEXTSTATE = 2, .stFROM = gone, .stTO = Chair(3)});
    EXPECT_EQ(Holdem().nMyPos, 3);
    // The plate is shown first so that emptying the seat has something to remove; otherwise the
    // result of the former player would hang over a free seat.
    Player_03::At(3)->ShowOutcome(-200);
    Tell(R_DMGIVEUPBUYIN<38>{.lBUYINS = {{3, 3, 0}}});  // in a tournament this message empties the seat first
    EXPECT_FALSE(Player_03::At(3)->object->FirstBelow<OutcomePlate>()->IsShown());
    // The seat has already been emptied here, but the message must still turn the player into a
    // watcher.
    Tell(R_CHAIRMOD<38>{.nNEXTSTATE = 1, .stFROM = Chair(3), .stTO = gone});
    EXPECT_EQ(Holdem().nMyPos, -1);
}

// If another player sits down, `stFROM` may be empty or already have the number of the new seat. A player who already
// sits there may be sent without a name.
TEST_F(HoldemStage, SittingDownLeavesTheOtherSeatsAlone) {
    struct Case {
        int own, from, to, ownAfter;
        bool named = true;
    };
    // In the first row the empty `stFROM` has serial 0, which is also the player's own seat, so it
    // must not be read as the player moving. The third row is the watcher taking a seat, and the
    // fourth is somebody else doing so under the watcher's eyes. The last row sends no name, and
    // the known one has to survive.
    for (const auto& [own, from, to, ownAfter, named] : std::vector<Case>{
             {0, 0, 4, 0}, {0, 4, 4, 0}, {kWatcher, kWatcher, 4, 4}, {kWatcher, 2, 2, -1}, {0, 2, 2, 0, false}}) {
        OpenTable(own);
        Sit({4});
        CHAIR<38> chair = Chair(to, 3);
        if (!named) chair.stUSER.szID = "";
        Tell(R_CHAIRMOD<38>{.nNEXTSTATE = 3, .stFROM = {.stUSER = {from, ""}}, .stTO = chair});
        // This message leaves out `stFROM` altogether. A table that took the missing serial for
        // seat 0 would remove Ana, which the next check would show.
        Tell(R_CHAIRMOD<38>{.nNEXTSTATE = 1, .stTO = {.stUSER = {kWatcher, "Gita"}}});  // a new watcher
        EXPECT_EQ(Player_03::At(0)->szID(), "Ana") << from;
        EXPECT_EQ(Player_03::At(to)->szID(), kNames[to]) << from;
        EXPECT_TRUE(Player_03::At(to)->bPlaying) << from;
        EXPECT_EQ(Holdem().nMyPos, ownAfter) << from;
    }
}

TEST_F(HoldemStage, SeatIsOfferedToWatchersAsSoonAsItIsFree) {
    OpenTable(kWatcher);
    Sit();
    Run(0.5);
    EXPECT_FALSE(Shows(4, "btnSit"));
    Tell(R_OTHERPLAYERLEFT<38>{.stOUT = {4, kNames[4]}});
    EXPECT_TRUE(Shows(4, "btnSit"));
    Run(0.2);
    // The seat is taken again 0.2 seconds after it became free, while its change of look may still
    // be running. An old fade that finished later would leave the new player invisible.
    Tell(R_CHAIRMOD<38>{.nNEXTSTATE = 2, .stTO = Chair(4)});
    Run(1);
    EXPECT_EQ(Player_03::At(4)->lbMoney->OwnPanel()->Alpha(), 1) << "the player who takes the free seat is visible";
}

TEST_F(HoldemStage, DeveloperSettingShowsTheFrameRate) {
    LaunchSettings::all = JsonText::Read(R"({"frames":"yes"})").value();
    OpenTable();
    // The settings are shared by the whole program, so they are reset at once to keep them out of
    // other tests. The label still appears, which shows that the setting is read while the table
    // opens.
    LaunchSettings::all = {};
    Run(1.2);
    EXPECT_TRUE(std::ranges::any_of(root->AllBelow<Label>(),
                                    [](const Label* label) { return label->Text().starts_with("FRAME:"); }));
}

TEST_F(HoldemStage, TournamentsFinalBangIsPlayed) {
    OpenTable();
    Sound_03::DeathMatchLastPang();
    EXPECT_TRUE(TableMusic::IsEffPlaying(AudioClip::Find("DM_LASTPANG")));
}

TEST_F(HoldemStage, GlowBehindTheSecondCardFadesOut) {
    Dealt();
    Card_03& second = *Player_03::At(0)->cards[1];
    const auto glow = [&] {
        for (const Sprite* sprite : second.object->AllBelow<Sprite>())
            if (sprite->object->name == "sprDummySlide") return sprite->Alpha();
        // -1 is no possible alpha, so a missing sprite fails both checks below and can't pass as
        // faded out.
        return -1.f;
    };
    second.SlideDummyActionOn();
    EXPECT_EQ(glow(), 1);
    second.SlideDummyActionOff();
    Run(0.7);
    EXPECT_EQ(glow(), 0);
}

// The server may send more about the player's seat while the seats are still turning.
TEST_F(HoldemStage, SittingDownMidHandShowsTheOtherPlayersCards) {
    OpenTable(kWatcher);
    Sit({3});
    Step(IS_START_WAIT);
    // A watcher receives no cards, so the list of own cards is empty while the other seats are
    // still dealt theirs.
    Deal({});
    Run(12);
    CHAIR<38> watching = Chair(3, 1);
    watching.stUSER.nSERIAL = kWatcher;
    const auto alpha = [] { return Player_03::At(1)->cards.at(0)->object->Get<Sprite>()->Alpha(); };
    Tell(R_CHAIRMOD<38>{.nNEXTSTATE = 2, .stFROM = watching, .stTO = Chair(3)});
    // While the seats turn towards their new places, the other players' cards are hidden.
    Run(0.3);
    EXPECT_EQ(alpha(), 0);
    // The second message changes nothing, as the player is already in chair 3. It must neither cut
    // the turn short nor keep the cards hidden; 1.2 seconds after sitting down they are fully
    // visible again.
    Tell(R_CHAIRMOD<38>{.nNEXTSTATE = 2, .stFROM = Chair(3), .stTO = Chair(3)});
    Run(0.9);
    EXPECT_EQ(alpha(), 1);
}

TEST_F(HoldemStage, BookingToLeaveAndToStandUpCancelEachOther) {
    OpenTable();
    Sit();
    // Both signs are read together, so each check also proves that the other booking's sign has
    // gone.
    const auto signs = [] { return std::pair{Shows(0, "sprBooking"), Shows(0, "sprStandUp")}; };
    Tell(R_STANDUPBOOKING<38>{{0, ""}, 1});
    EXPECT_EQ(signs(), std::pair(false, true));
    Tell(R_EXITBOOKING<38>{{0, ""}, 1});
    EXPECT_EQ(signs(), std::pair(true, false));
    // 0 withdraws the booking, and the sign for leaving must not come back with it.
    Tell(R_STANDUPBOOKING<38>{{0, ""}, 0});
    EXPECT_EQ(signs(), std::pair(false, false));
}

TEST_F(HoldemStage, ReconnectingShowsTheDealerButtonAndOnlyCurrentBets) {
    OpenTable();
    Sit();
    R_38_GAMESTATE state{.nSTEP = IS_TURN_BET_2ND};
    Tell(state);
    EXPECT_FALSE(World::Find("sprDealerMark")->Active()) << "the server named no dealer";
    state.stSUN = {2, ""};
    // Both players have a call as their last action, but player 1 has nothing in the current
    // round. Whether the bet is shown must follow the money, not the last button.
    for (const int serial : {1, 2})
        state.lUSERSTATE.push_back(
            {.stUSER = {serial, ""},
             .stCURBET = {.stTOTALBETMONEY = serial == 1 ? 0 : 5'000, .nBEFOREBETTYPE = static_cast<int>(BTN_CALL)}});
    state.lUSERSTATE.push_back({.stUSER = {3, ""}, .nDIE = 1});
    state.lUSERSTATE.push_back({.stUSER = {4, ""}, .nGIVEUP = 1});
    Tell(state);
    EXPECT_TRUE(World::Find("sprDealerMark")->Active());
    EXPECT_FALSE(Shows(1, "sprBetEff"));
    EXPECT_TRUE(Shows(2, "sprBetEff"));
    // `nDIE` and `nGIVEUP` are separate fields, but either of them puts the seat out of the hand,
    // so seats 3 and 4 count as folded and 2 does not.
    for (const int serial : {2, 3, 4}) EXPECT_EQ(Player_03::At(serial)->bFold, serial > 2) << serial;
}

TEST_F(HoldemStage, DealGoesTwiceAroundFromTheButton) {
    Dealt();
    Deal({1, 14});  // a repeated deal adds nothing
    // Places marked `bNpc` are in the same list as the players but are never dealt in.
    for (const auto& seat : Player_03::players) EXPECT_EQ(seat->cards.size(), seat->bNpc ? 0u : 2u);
    // The deal starts at chair 2 and goes on to chair 1, towards lower numbers. With nine players
    // the first round uses cards 0 to 8, so card 9 is chair 2's second one.
    EXPECT_EQ(Player_03::At(2)->cards[0], CardManager_03::Instance->cardInfo[0]);
    EXPECT_EQ(Player_03::At(1)->cards[0], CardManager_03::Instance->cardInfo[1]);
    EXPECT_EQ(Player_03::At(2)->cards[1], CardManager_03::Instance->cardInfo[9]);
    EXPECT_TRUE(Player_03::Me()->cards[0]->IsOpen());  // the peek at the cards is over
}

// The deal may list only the player, or also the others without their cards. Intan is missing from the longer list and
// gets none.
TEST_F(HoldemStage, HiddenCardsOpenAtTheShowdown) {
    for (const bool listed : {false, true}) {
        OpenTable();
        Sit({3}, 3);
        R_38_DIVIDE deal{.nSTEP = IS_DIVIDE, .lUSERS = {{.stUSER = {0, ""}, .lCARDS = Wire({1, 14})}}};
        // These are all the other seated players except chair 8; chair 3 was left free.
        for (const int serial : {1, 2, 4, 5, 6, 7})
            if (listed) deal.lUSERS.push_back({.stUSER = {serial, ""}});
        Tell(deal);
        Run(8);
        EXPECT_TRUE(Player_03::At(3)->cards.empty());
        // If the message names only the player, the table deals to everyone who is seated, chair 8
        // included. If it names others as well, the list is taken as complete.
        EXPECT_EQ(Player_03::At(8)->cards.empty(), listed);
        Tell(R_38_CARDOPEN{.nSTEP = IS_CARD_OPEN, .lUSER = {{.stUSER = {4, ""}, .lCARDS = Wire({2, 3})}}});
        Run(1);
        for (const auto& [chair, values] : {std::pair{0, std::vector{1, 14}}, {4, {2, 3}}}) {
            // Until the showdown the table had no values for chair 4, so 2 and 3 must reach cards
            // that were dealt face down. The player's own 1 and 14 stay as they were.
            EXPECT_EQ(Player_03::At(chair)->CardValues(), values);
            for (const auto& card : Player_03::At(chair)->cards) EXPECT_TRUE(card->IsOpen()) << chair;
        }
    }
}

TEST_F(HoldemStage, NewCardsLoseTheNameOfThePreviousHand) {
    Dealt();
    const auto* name = Player_03::At(0)->object->Find("lbJokboLabel")->Get<Label>();
    Tell(R_38_JOKBONOTICE{.nISHAND = 1, .szHAND = "Pocket pair"});
    EXPECT_EQ(name->Text(), "Pocket pair");
    Step(IS_GAME_END);
    // 2 and 16 are a two and a three, which make no pair, so the label must change to the plain
    // highest card.
    Deal({2, 16});
    Run(12);
    EXPECT_EQ(name->Text(), TextOf(LTEXTHOLDEMIDX::T_JOKBO_TOP));
}

TEST_F(HoldemStage, EachChipIsCountedInOnePlaceOnly) {
    Dealt();
    const int64_t money = Player_03::At(1)->l_Money;
    Bet(1, BTN_RAISE, 40'000, 40'000);
    // A bet moves from the player's money to the chips in front of the seat, and at the end of the
    // round from there to the pot. At each stage the 40,000 must have left the place before.
    EXPECT_EQ(Player_03::At(1)->l_Money, money - 40'000);
    EXPECT_EQ(Player_03::At(1)->l_frontMoney, 40'000);
    Step(IS_BET_1ST_END);
    EXPECT_FALSE(Shows(1, "sprBetEff"));
    EXPECT_EQ(Player_03::At(1)->l_frontMoney, 0);
    EXPECT_EQ(Holdem().l_gamePotMoney, 40'000);
    R_38_RESULTINFO pot{.nSTEP = IS_WIN_MONEY1};
    pot.lRESULT = {{.stUSER = {4, ""}, .nWINLOSE = 2, .nMOVETIME = 300, .stRESULTMONEY = 40'000}};
    Tell(pot);
    EXPECT_EQ(Holdem().l_gamePotMoney, 0);
    // The winnings are kept apart from `l_Money` until the last step of the hand, so that the
    // server's final sum can replace them without counting them twice.
    EXPECT_EQ(Player_03::At(4)->tempResSumMoney, 40'000);
    const int64_t last = Player_03::At(4)->l_Money + 40'000;
    // The pot is already at 0 here, so paying out 40,000 again would make it negative.
    Tell(pot);  // more than is left in the pot
    EXPECT_FALSE(Shows(9, "sprResultMoneyBack"));
    pot.nSTEP = IS_LAST_ANI;
    pot.lRESULT.front().stMONEY = last;
    Tell(pot);
    // `stMONEY` is the final amount and already includes the prize. It is set, not added, and the
    // separate sum goes back to 0.
    EXPECT_EQ(Player_03::At(4)->l_Money, last);
    EXPECT_EQ(Player_03::At(4)->tempResSumMoney, 0);
}

TEST_F(HoldemStage, CostOfALostHandIsShownAtThePlayersSeat) {
    Dealt();
    const int64_t before = Player_03::Me()->l_Money;
    Bet(0, BTN_RAISE, 40'000, 40'000);
    Step(IS_BET_1ST_END);
    Bet(0, BTN_RAISE, 10'000, 10'000);
    // The third number is what is paid now and the fourth the total of this round: 10,000 + 20,000
    // = 30,000.
    Bet(0, BTN_CALL, 20'000, 30'000);
    // The player paid 40,000 + 10,000 + 20,000 = 70,000 over two rounds and gets 5,000 back, which
    // leaves a loss of 65,000.
    R_38_RESULTINFO last{
        .nSTEP = IS_LAST_ANI,
        .lRESULT = {{.stUSER = {0, ""}, .stMONEY = before - 65'000, .nWINLOSE = 3, .stRESULTMONEY = 5'000}}};
    const int64_t left = Player_03::Me()->l_Money;
    for (const int outcome : {3, 2}) {  // lost, or won only a small pot
        // The previous pass has already set the final amount, so the money is put back to let both
        // outcomes start alike.
        Player_03::Me()->l_Money = left;
        last.lRESULT.front().nWINLOSE = outcome;
        Tell(last);
        Run(0.5);
        EXPECT_EQ(Player_03::Me()->object->FirstBelow<OutcomePlate>()->Amount(), -65'000);
        // Winning a small pot is still a loss over the whole hand, so nobody is celebrated.
        EXPECT_TRUE(WinnerShow::Instance->object->AllBelow<Panel>().empty());
    }
}

TEST_F(HoldemStage, OpenHandShowsItsRankAndTurnsGreyIfItLoses) {
    Dealt();
    Tell(R_38_CARDOPEN{.nSTEP = IS_CARD_OPEN,
                       .lUSER = {{.stUSER = {4, ""}, .nJOKBO = 5, .nWIN = 2, .lCARDS = Wire({2, 3})},
                                 {.stUSER = {5, ""}, .nWIN = 3, .lCARDS = Wire({15, 29})}}});
    Run(1.1);
    EXPECT_EQ(Player_03::At(4)->object->Find("lbJokboLabel")->Get<Label>()->Text(),
              TextOf(LTEXTHOLDEMIDX::T_JOKBO_FLUSH));
    // One colour channel is enough to compare brightness here.
    const auto light = [](int chair) { return Player_03::At(chair)->cards[0]->object->Get<Sprite>()->Tint().r; };
    EXPECT_GT(light(4), light(5)) << "the cards of a losing hand turn grey";
}

TEST_F(HoldemStage, VoiceNamesTheWinningHandOnceItsNameIsShown) {
    // Counts the requests to speak a winning hand, so the test needs no sound and notices a voice
    // that is requested twice.
    struct Heard : Component {
        int times = 0;
        void OnCreate() override { On<HandVoice>(&Heard::Hear); }
        void Hear() { ++times; }
    };
    Dealt();
    const Heard& voice = *root->Add<Heard>();
    Tell(R_38_CARDOPEN{.nSTEP = IS_CARD_OPEN, .lUSER = {{.stUSER = {4, ""}, .nJOKBO = 5, .lCARDS = Wire({2, 3})}}});
    Tell(R_38_RESULTANI{.nSTEP = IS_WIN_ANI1, .lANIUSER = {{.stUSER = {4, ""}, .nWINLOSE = 2, .nJOKBO = 5}}});
    Run(0.35);
    // The voice must not run ahead of the text: nothing is heard after 0.35 seconds, and exactly
    // one request has come by 0.45.
    EXPECT_EQ(voice.times, 0);
    Run(0.1);
    EXPECT_EQ(voice.times, 1);
}

// After an absence, the end of one hand and the deal of the next may arrive together.
TEST_F(HoldemStage, LateShowdownLeavesTheNextHandAlone) {
    Dealt();
    // No time passes between this message and the next deal, so anything the showdown has
    // scheduled comes due when the new cards are already on their way. The three seconds below
    // give it the chance to do damage.
    Tell(R_38_CARDOPEN{.nSTEP = IS_CARD_OPEN, .lUSER = {{.stUSER = {4, ""}, .nWIN = 3, .lCARDS = Wire({2, 3})}}});
    Step(IS_GAME_END);
    Deal({1, 14});
    Run(3);
    for (const Label* label : Player_03::At(4)->object->AllBelow<Label>(false))
        EXPECT_NE(label->Text(), TextOf(LTEXTHOLDEMIDX::T_JOKBO_TOP));
}

TEST_F(HoldemStage, PeekOpensAfterTheSecondCardForFiveSeconds) {
    OpenTable();
    Sit();
    Step(IS_START_WAIT);
    Deal({1, 14});
    // Returns how much table time went by until the condition held, in steps of 0.05 seconds. The
    // limit of 10 seconds ends the wait if it never does, and the comparison with the expected
    // time then fails.
    const auto pass = [](auto until) {
        double passed = 0;
        for (; !until() && passed < 10; passed += 0.05) Run(0.05);
        return passed;
    };
    const auto open = [] { return CardCheckPanel_03::Instance->IsOpen(); };
    const Object& second = *Player_03::Me()->cards[1]->object;
    // `away` keeps the place where the second card waits before it is dealt. Its first movement is
    // the moment from which the half second below is measured, so the length of the deal before it
    // doesn't matter.
    pass([&, away = second.LocalPosition()] { return second.LocalPosition() != away; });
    EXPECT_NEAR(pass(open), 0.5, 0.06);
    EXPECT_NEAR(pass(std::not_fn(open)), 5 + 0.8, 0.1) << "the peek stays open until the cover has flown away";
}

TEST_F(HoldemStage, CommunityCardsLieOpenHoweverManyArriveAtOnce) {
    const std::vector board{27, 12, 25, 33, 44};
    const auto& shown = CardManager_03::Instance;
    // Distance of a card from its proper place in a row of `row` cards. The places depend on the
    // length of the row, so the right number has to be passed.
    const auto beside = [&](size_t card, int row) {
        return Vec2(shown->CenterCardInfo[card]->object->LocalPosition()) -
               PositionManager_03::GetCenterCard(row, static_cast<int>(card));
    };
    // The first list sends 3, 4 and 5 cards in three messages without a pause, and the second
    // sends all five in one. `exchange` yields the number of new cards each time: 3, 1 and 1, or
    // 5.
    for (const std::vector<size_t>& parts : {std::vector<size_t>{3, 4, 5}, {5}}) {
        Dealt();
        size_t before = 0;
        for (const size_t count : parts)
            Board({board.begin(), board.begin() + count}, count - std::exchange(before, count));
        Run(1.3);
        for (size_t card = 0; card < board.size(); ++card) {
            EXPECT_TRUE(shown->CenterCardInfo[card]->IsOpen()) << card;
            EXPECT_EQ(beside(card, 5), Vec2()) << card;
        }
    }
    Dealt();
    Board({27, 12, 25}, 3);
    Run(0.3);
    EXPECT_GT(beside(0, 3).x, 0) << "the card is still sliding to its place";
    EXPECT_FALSE(shown->CenterCardInfo[0]->IsOpen());
    // The state message arrives in the middle of the slide. It must open the cards without waiting
    // for the animation and also bring them to their places.
    Tell(R_38_GAMESTATE{.nSTEP = IS_TURN_BET_2ND});
    EXPECT_TRUE(shown->CenterCardInfo[0]->IsOpen()) << "after reconnecting the community cards are open at once";
    Run(0.1);
    EXPECT_EQ(beside(0, 3), Vec2());
}

TEST_F(HoldemStage, OwnFoldClearsTheAnnouncedHand) {
    Dealt();
    Board({27, 12, 25}, 3);
    Run(1.5);
    Tell(R_38_JOKBONOTICE{.nJOKBO = 3, .nJOKBOLEVEL = 5, .lJOKBOCARD = Wire({1, 14, 27})});
    // The first community card is 27, one of the three aces in the message, so it is marked as
    // part of the player's hand.
    EXPECT_TRUE(CardManager_03::Instance->CenterCardInfo[0]->bJokboCard);
    Bet(0, BTN_FOLD, 0, 0);
    EXPECT_FALSE(CardManager_03::Instance->CenterCardInfo[0]->bJokboCard);
    // The server may go on announcing hands after the fold. They no longer concern the player, so
    // nothing may be marked again.
    Tell(R_38_JOKBONOTICE{.nJOKBO = 3, .nJOKBOLEVEL = 5, .lJOKBOCARD = Wire({1, 14, 27})});
    EXPECT_FALSE(CardManager_03::Instance->CenterCardInfo[0]->bJokboCard);
}

TEST_F(HoldemStage, BackKeyAsksToLeaveAndAnswersTheQuestion) {
    Dealt();
    AddPopupManagers();
    AddCommonPopups(World::Find("UI Root"));
    UIManager_03& hud = *UIManager_03::Instance;
    const auto questions = [&] { return hud.object->AllBelow<TableDialog>(false); };
    Driver driver;
    driver.Key("back");
    // This has to be an `ASSERT`, because `front()` on an empty list would be undefined.
    ASSERT_EQ(questions().size(), 1u);
    EXPECT_EQ(questions().front()->object->name, "p_FoldLeaveMsg");
    driver.Key("back");
    EXPECT_TRUE(questions().empty());
}

TEST_F(HoldemStage, LeavingATournamentWithNoGoldShowsThePlainQuestion) {
    OpenTable();
    Sit();
    Tell(R_DMROOMINFO<38>{.nROUNDNUM = 2});
    Tell(R_DMROUND<38>{.nROUNDNUM = 2});
    AddPopupManagers();
    AddCommonPopups(World::Find("UI Root"));
    // With money left the player gets the usual question about leaving; with none, the other one.
    // The second press of the back key closes the dialog, so the next pass doesn't find the old
    // one first.
    for (const auto& [money, question] : {std::pair{5'000, "p_FoldLeaveMsg"}, {0, "p_FoldOutReqMsg"}}) {
        Player_03::Me()->l_Money = money;
        driver.Key("back");
        EXPECT_EQ(UIManager_03::Instance->object->FirstBelow<TableDialog>(false)->object->name, question);
        driver.Key("back");
    }
}

TEST_F(HoldemStage, RaisePadAndBookedBetsFollowTheServersOffers) {
    Dealt();
    RaisePadManager_03& pad = *RaisePadManager_03::Instance;
    Turn(0, 30'000);
    EXPECT_TRUE(pad.IsOpen());
    EXPECT_EQ(pad.RaiseMoney(), 100'000);
    pad.object->FirstBelow<StepSlider>()->onStep(10);
    EXPECT_EQ(pad.RaiseMoney(), 620'000);  // at the end of the slider: the most that the server allows
    BetManager_03& bar = *BetManager_03::Instance;
    EXPECT_TRUE(bar.Offers(BTN_RAISE_OK));
    // Labels show a hundredth of the amount: 30,000 becomes "300G".
    EXPECT_EQ(CallPrice(), "300G");
    // This message contains no betting button. It must not be taken as the end of the player's
    // turn.
    Tell(R_BUTTONSET<38>{{Offer(BTN_HELP)}});
    Run(0.6);
    EXPECT_TRUE(bar.IsMyTurn());
    // With 60,000 the player has less than the 100,000 that the pad started with before, so the
    // money now sets the limit and moving the slider changes nothing.
    Player_03::Me()->l_Money = 60'000;
    Turn(0, 30'000);
    EXPECT_EQ(pad.RaiseMoney(), 60'000);
    pad.object->FirstBelow<StepSlider>()->onStep(5);
    EXPECT_EQ(pad.RaiseMoney(), 60'000) << "the player has no more gold for a raise";
    Turn(4, 30'000);
    Tell(R_38_BETBUTTON{{Offer(BTN_CHECKFOLD), Offer(BTN_CALL, 10'000), Offer(BTN_ANYCALL)}});
    EXPECT_FALSE(pad.IsOpen());
    EXPECT_EQ(CallPrice(), "100G");
    Tell(R_BET_BOOKING<38>{static_cast<int>(BTN_ANYCALL), 1});
    // New buttons ignore taps for a short time, so the click below would be lost without this
    // wait.
    Run(0.6);
    // While a booking is active, this click withdraws it.
    bar.BetBtnClick(BetManager_03::kFold);
    EXPECT_FALSE(bar.IsBooked());
    Turn(0, Player_03::Me()->l_Money);  // the call takes everything, so nothing is left for a raise
    EXPECT_FALSE(pad.IsOpen());
    Tell(R_38_BETBUTTON{{Offer(BTN_ANYCALL)}});
    // The booked call answers for the player, so the following turn must not open the raise pad.
    Tell(R_BET_BOOKING<38>{static_cast<int>(BTN_ANYCALL), 1});
    Turn(0, 30'000);
    EXPECT_FALSE(pad.IsOpen());
    for (const auto& [money, words] :
         {std::pair{0, LTEXTHOLDEMIDX::T_BET_BTN_CHECK}, {10'000, LTEXTHOLDEMIDX::T_BET_BTN_CALL}}) {
        // The same button stands for two actions: with nothing to pay it is shown as a check, with
        // 10,000 as a call.
        Bet(4, BTN_ANYCALL, money, money);
        EXPECT_EQ(Player_03::At(4)->object->Find("sprBetEff")->FirstBelow<Label>()->Text(), TextOf(words));
    }
}

TEST_F(HoldemStage, TapsDuringLongFramesDoNotReachNewButtons) {
    Dealt();
    BetManager_03& bar = *BetManager_03::Instance;
    Tell(R_38_BETBUTTON{{Offer(BTN_CHECKFOLD), Offer(BTN_CALL, 10'000), Offer(BTN_ANYCALL)}});
    Tell(R_BET_BOOKING<38>{static_cast<int>(BTN_ANYCALL), 1});
    World::Frame(0.9);  // the buttons are first seen at the end of this frame
    bar.BetBtnClick(BetManager_03::kFold);
    EXPECT_TRUE(bar.IsBooked());
    Turn(0, 30'000);
    Run(0.6);
    // The click changes the button to "OK", so taps are ignored for a while.
    bar.BetBtnClick(BetManager_03::kRaise);
    Run(0.02);
    // A single slow frame must not use up the waiting time. If its 0.9 seconds counted in full,
    // the buttons would already take taps at the next check.
    World::Frame(0.9);
    Run(0.3);
    EXPECT_FALSE(bar.TakesTaps());
    Run(0.3);
    EXPECT_TRUE(bar.TakesTaps());
    Turn(0, 40'000);
    constexpr int kTaps = 6;  // each tap takes two frames: one to press, one to release
    for (int tap = 0; tap < kTaps; ++tap) Input::PressPointer(), Input::ReleasePointer();
    // Twelve frames of 0.09 seconds make 1.08 seconds, longer than the usual wait. The buttons
    // stay closed until the last waiting tap has been released, since those taps were made before
    // the buttons appeared.
    for (int frame = 0; frame < 2 * kTaps; ++frame) {
        EXPECT_FALSE(bar.TakesTaps());
        Window::Frame(0.09);
    }
    EXPECT_TRUE(bar.TakesTaps());
}

// A server may disable the button if the player can't afford the smallest raise.
TEST_F(HoldemStage, AllInStaysAvailableWhenTheRaiseButtonIsDisabled) {
    using enum BTN_STATE_03;
    Dealt();
    // Starts a turn in which the raise button is disabled, and reports whether the pad opened.
    // Only the two given buttons vary.
    const auto turn = [](BTN_STATE_03 allIn, BTN_STATE_03 pot) {
        Tell(R_38_CURRENTTURN{
            .stUSER = {0, ""},
            .lBTNS = {Offer(BTN_FOLD), Offer(BTN_CALL, 30'000), Offer(BTN_RAISE, 0, BTN_DISABLE)},
            .stRAISE = {.lBTN = {Offer(BTN_RAISE_ALLIN, 0, allIn), Offer(BTN_RAISE_POT, 40'000, pot),
                                 Offer(BTN_RAISE_POTX5, 0, BTN_HIDE), Offer(BTN_RAISE_POTX10, 0, BTN_HIDE),
                                 Offer(BTN_RAISE_POTX20, 0, BTN_HIDE)},
                        .stBUYIN_MONEY = 45'000},
            .stCALL_MONEY = 30'000});
        return RaisePadManager_03::Instance->IsOpen();
    };
    // Nothing on the pad could be used, so it stays closed.
    EXPECT_FALSE(turn(BTN_DISABLE, BTN_HIDE));
    for (const auto& [allIn, pot, button] :
         {std::tuple{BTN_ENABLE, BTN_DISABLE, "spr_btn0"}, {BTN_HIDE, BTN_ENABLE, "spr_btn1"}}) {
        EXPECT_TRUE(turn(allIn, pot));
        EXPECT_TRUE(driver.CanTap(button));
        driver.Expect("spr_BetBox2", TextOf(LTEXTHOLDEMIDX::T_BET_BTN_RAISE));
        // A free choice of the amount belongs to the raise button. As that is disabled, only the
        // fixed amounts may be offered.
        EXPECT_FALSE(RaisePadManager_03::Instance->object->FirstBelow<StepSlider>()->object->ActiveSelf());
        // Ends the turn, so the next pass has to open the pad by itself.
        Bet(0, BTN_CALL, 0, 0);
    }
    Tell(R_38_CURRENTTURN{.stUSER = {0, ""}, .lBTNS = {Offer(BTN_RAISE, 0, BTN_DISABLE)}});
    EXPECT_FALSE(RaisePadManager_03::Instance->IsOpen()) << "the earlier raise amounts were only for the previous turn";
    Tell(R_38_CURRENTTURN{.stUSER = {0, ""}, .lBTNS = {Offer(BTN_RAISE)}, .stRAISE = {.stBUYIN_MONEY = 45'000}});
    EXPECT_TRUE(RaisePadManager_03::Instance->IsOpen());
    EXPECT_FALSE(driver.CanTap("spr_btn1"));
}

TEST_F(HoldemStage, WatcherNoticeWaitsForTheSeatList) {
    const auto reads = [](LTEXTHOLDEMIDX line) {
        const Object* notice = World::Find("obj_Notice");
        return notice->Active() && notice->FirstBelow<Label>()->Text() == TextOf(line);
    };
    OpenTable(kWatcher);
    // Before the seat list arrives, nobody knows whether a seat is free, so the table must not
    // invite the watcher yet.
    EXPECT_FALSE(reads(LTEXTHOLDEMIDX::M_OBSEVER));
    Sit({5});
    EXPECT_TRUE(reads(LTEXTHOLDEMIDX::M_OBSEVER));
    Tell(R_DMROOMINFO<38>{.nROUNDNUM = 2});
    EXPECT_FALSE(reads(LTEXTHOLDEMIDX::M_OBSEVER)) << "a tournament has no free seats";
}

TEST_F(HoldemStage, CallButtonShowsThePriceFromEveryMessage) {
    Dealt();
    Turn(0, 500);
    // Three kinds of message can carry a new price. Each uses a different amount, so a message
    // that is ignored leaves the old text and fails.
    Tell(R_BUTTONSET<38>{{Offer(BTN_CALL, 70'000)}});
    EXPECT_EQ(CallPrice(), "700G");
    Tell(R_38_AUTOINFO{{Offer(BTN_CALL, 80'000)}});
    EXPECT_EQ(CallPrice(), "800G");
    Tell(R_AUTOSET<38>{.lBTNS = {Offer(BTN_CALL, 90'000)}});
    EXPECT_EQ(CallPrice(), "900G");
}

// Emoticons are shown at the seat of the player who sends them.
TEST_F(HoldemStage, EmoticonsNeedASeatAndChatNeedsTheServersPermission) {
    OpenTable(kWatcher);
    Sit({3});
    TableChat& chat = *TableChat::Instance;
    const auto usable = [&] { return chat.object->Find("OnClickEmoticon")->Get<Button>()->Usable(); };
    chat.EnableExtWindow(true);
    EXPECT_FALSE(usable());
    CHAIR<38> watching = Chair(3, 1);
    watching.stUSER.nSERIAL = kWatcher;
    Tell(R_CHAIRMOD<38>{.nNEXTSTATE = 2, .stFROM = watching, .stTO = Chair(3)});
    chat.EnableExtWindow(true);
    EXPECT_TRUE(usable());
    Tell(R_BUTTONSET<38>{{Offer(BTN_EMO, 0, BTN_STATE_03::BTN_DISABLE)}});
    EXPECT_FALSE(chat.emoticonBtn->Usable());
    // Both directions are tried, because a block that can't be lifted would pass a test of
    // blocking alone.
    for (const bool blocked : {true, false}) {
        Tell(R_CHATSTATE<38>{.nBLOCK = blocked});
        EXPECT_EQ(chat.object->FirstBelow<InputField>()->Enabled(), !blocked);
    }
}

// The table must not use a number from the server unchecked as an index, a size or a divisor.
TEST_F(HoldemStage, NumbersOutOfRangeChangeNothing) {
    Dealt();
    CHAIR<38> nowhere = Chair(1);
    // The serial is used to find a seat, and 200 is far beyond the nine chairs.
    nowhere.stUSER.nSERIAL = 200;
    Tell(R_CHAIRMOD<38>{.nNEXTSTATE = 2, .stFROM = nowhere, .stTO = nowhere});
    Tell(R_CHAIRMOD<38>{.nNEXTSTATE = 3, .stFROM = Chair(1), .stTO = nowhere});
    Tell(R_CURRENTSUN<38>{.stUSER = {99, ""}});
    Tell(R_BETTING<38>{.stUSER = {77, ""}});
    R_CHAIRSTATE<38> many;
    many.lCHAIRS.resize(30);
    Tell(many);
    // A proper seat list after the oversized one shows that the table still works and gives the
    // following messages real players to act on.
    Sit();
    R_38_COMCARDOPEN board{.nSTEP = 250};
    // Nine cards are more than the centre holds, and neither the suit nor the step exists. The
    // surplus must be dropped, leaving `kCentre` cards.
    for (int i = 0; i < 9; ++i) board.lCARDS.push_back({0, {200, 9}});
    Tell(board);
    EXPECT_EQ(CardManager_03::Instance->CenterCardInfo.size(), CardManager_03::kCentre);
    // A negative number of slider steps must serve neither as a divisor nor as a size.
    Tell(R_38_CURRENTTURN{.stUSER = {0, ""}, .stRAISE = {.nGAGE_CELL_COUNT = -5}});
    Tell(R_BUYININFO<38>{.nSIT_NO = -4, .nBUYIN_PER = 5'000});
    Tell(R_38_JOKBONOTICE{.nJOKBO = 200, .nJOKBOLEVEL = 250, .lJOKBOCARD = {{99, 99}}});
    Tell(R_EMO_TOSEND<38>{.szFROMID = kNames[1], .szTOID = kNames[2], .nEMOINDEX = 255});
    Tell(R_JACKPOTPOS<38>{.nTO_POS = 88, .stMONEY = 5});
    Tell(R_DMWINNER<38>{});
    Tell(R_DMRESULTINFO<38>{.lRESULT = {{.stUSER = {200, ""}}}});
    // Some of these messages start animations, so time has to pass for a bad number to show its
    // effect later.
    Run(2);
    Step(IS_GAME_END);
    Run(1);
    EXPECT_TRUE(CardManager_03::Instance->CenterCardInfo.empty());
}

TEST_F(HoldemStage, TournamentCountsDownAndOffersAnotherBuyIn) {
    OpenTable();
    Sit();
    Tell(R_DMROOMINFO<38>{.nROUNDNUM = 1, .stANTE = 500, .stSTARTBUYIN = 100'000});
    EXPECT_TRUE(Holdem().bTournament);
    // Despite its name `nREMAINSEC` counts milliseconds: the offer of 3,000 below is open at first
    // and gone after four seconds.
    Tell(R_DMREADY<38>{.nISSHOW = 1, .nREMAINSEC = 12'000, .nSTARTDELAY = 1'000});
    Run(1.5);
    EXPECT_TRUE(World::Find("UI Root")->FirstBelow<DeathMatch>());
    Tell(R_DMROUND<38>{.nROUNDNUM = 1});
    Tell(R_DMREBUYIN<38>{.nROUND = 1, .nBUYINBTN = 0, .nREMAINSEC = 3'000});
    EXPECT_TRUE(Panel_DMBuyIn::GetInstance()->IsOpen());
    Run(4);
    EXPECT_FALSE(Panel_DMBuyIn::GetInstance()->IsOpen());
    // The sign is switched on by hand so that the buy-in has something to clear; a player with new
    // chips is no longer all in.
    Player_03::At(2)->AllInEff(true);
    Tell(R_DMREBUYINDONE<38>{.stUSER = {2, ""}, .stBUYINMONEY = 100'000});
    EXPECT_EQ(Player_03::At(2)->l_Money, 100'000);
    EXPECT_FALSE(Shows(2, "sprAllIn"));
    R_DMRESULTINFO<38> result{.nMOVETIME = 1'000};
    // 100,000 from the new buy-in and 200,000 from seat 3 make the 300,000 that the server states.
    result.lRESULT = {{.stUSER = {2, ""}, .stMONEY = 300'000, .lGETS = {{3, 200'000}}}};
    Tell(result);
    Bet(2, BTN_CALL, 1'000, 1'000);  // the next hand has begun before the prize is shown
    Run(3);
    // 300,000 - 1,000: the prize is shown late, but must not overwrite a bet made in the meantime.
    EXPECT_EQ(Player_03::At(2)->l_Money, 299'000);
    EXPECT_EQ(DeathMatch::CoinCount(19), 35);
    EXPECT_EQ(DeathMatch::CoinCount(-3), 0);
}

using HoldemRequests = AnyTable;

// If the next room needs a new connection, the client sends the room's number on it.
TEST_F(HoldemRequests, LoadingCircleEndsOnceAnotherRoomIsFound) {
    SitDown("38");
    const auto turns = [] { return PANEL_Loading::g_Instance->IsLoadingActive(); };
    driver.Run(0.3);
    driver.Tap("RoomMoveBtnClick");
    EXPECT_TRUE(turns());
    Tell(R_38_MOVEOK{});
    EXPECT_FALSE(turns());
    // This answer names another server, here the test's own room again, so the client has to
    // connect anew before it can enter room 7.
    Tell(R_38_MOVEOK{.nRECONNECT = 1, .szIP = "127.0.0.1", .nPORT = room.Port(), .nROOMNO = 7});
    Run(3.2);
    Tell(R_CONNECTED<38>{});
    EXPECT_EQ(room.Await<S_CONNECT_INFO<38>>().stINFO.nROOMNO, 7);
}

TEST_F(HoldemRequests, NextHandIsRequestedAfterEachHand) {
    SitDown("38");
    // The request from entering has to be taken out first. Otherwise the wait at the end would be
    // met by it, even if the end of the hand requested nothing.
    room.Await<S_GAMESYNC<38>>();  // sent on entering
    Step(IS_GAME_END);
    room.Await<S_GAMESYNC<38>>();
}

TEST_F(HoldemRequests, AutomaticRebuyIsRequestedOnlyIfTicked) {
    SitDown("38");
    // The tick comes from the server's message and must return unchanged in the request. Trying
    // both values rules out a constant.
    for (const bool ticked : {false, true}) {
        Tell(R_BUYININFO<38>{
            .nSIT_NO = 4, .stMONEY = 90'000, .stMIN_BUYIN = 2'000, .stMAX_BUYIN = 22'000, .nAUTOBUYIN = ticked});
        driver.Run(0.3);
        driver.Tap("OKBtnClick");
        EXPECT_EQ(room.Await<S_38_REQ_BUYINSET>().nAUTOBUYIN, ticked);
    }
}

}  // namespace
