// The Tien Len table for two without a server: it receives only what a test sends.
#include <gtest/gtest.h>

#include "core/store/config.h"
#include "games/climbing/seats/mission.h"
#include "games/climbing/shows/result_penalty.h"
#include "games/tienlen_solo/ui/guide.h"
#include "games/tienlen_solo/voices.h"
#include "tests/games/table_stage.h"
#include "tests/games/zivized/zivized_stage.h"

namespace {

using enum GAME_STEP_ZIVIZED;

// Opens a new table for each test and plays the server's part. The player has serial 0 and sits at
// position 0. The opponent has serial 1 but sits at position 2, so hands and CardPlayer::At take 2
// for the opponent, while messages take 1. Money in messages is a hundred times the gold on the
// labels: 250'000 shows as 2,500G.
struct SoloTable : TableStage {
    void SetUp() override { OpenTable(Server::OpenSolo, Server::Sit); }

    // Sends the table's state: the player's cards, and how many the opponent holds.
    void Begin(const std::string& own, size_t others, GAME_STEP_ZIVIZED step = IS_REG) {
        Server::Tell<zivized::R_GAMESTATE>([&](auto& state) {
            state.nSTEP = static_cast<int>(step);
            // Nobody holds the mission. Serial 0 would name the player as its holder.
            state.stMISSIONPOS.nSERIAL = kNoSeat;
            for (int serial : {0, 1}) {
                auto& seat = state.lUSERSTATE.emplace_back();
                seat.stUSER.nSERIAL = serial;
                seat.nISPLAYER = static_cast<int>(USERSTATE_01::US_PLAY);
            }
            state.lUSERSTATE[0].lCARDS = Server::Wire(own);
            // Only the number of the opponent's cards matters, so their faces stay at the default.
            state.lUSERSTATE[1].lCARDS.resize(others);
        });
        driver.Run(0.3);
    }
    // Gives the turn to a seat. Tests that let the time run out pass a short limit; the default
    // outlasts the others.
    void Turn(int serial, int milliseconds = 20'000) {
        Server::Tell<zivized::R_CURRENTTURN>([=](auto& turn) {
            turn.stUSER.nSERIAL = serial;
            turn.nTIME = milliseconds;
        });
        driver.Run(0.2);
    }
    // Returns the farthest that one of these cards moves from one frame to the next.
    static float Stride(const CardRefs& cards, double seconds) {
        // Tells a smooth move from a jump: a card that jumps covers its whole way in one frame. A
        // result of 0 means that no card moved at all. Positions are relative to the parent, so a
        // move of the parent doesn't show.
        float farthest = 0;
        for (; seconds > 0; seconds -= 1 / 60.) {
            std::vector<Vec3> before;
            for (const auto& card : cards) before.push_back(card->object->LocalPosition());
            Run(1 / 60.);
            for (size_t i = 0; i < cards.size(); ++i)
                farthest = std::max(farthest, (cards[i]->object->LocalPosition() - before[i]).Length());
        }
        return farthest;
    }
    // Keeps the order of the selection, in which a tapped card stands before the cards that were
    // raised along with it.
    static std::string Selected() { return Written(CardManager_02::Instance->_check_zivized.lSelect); }
};

TEST_F(SoloTable, ATapRaisesACardAndASwipeUpThrowsIt) {
    Begin("3S 5C 9D KH", 13);
    Turn(0);
    EXPECT_FALSE(UIManager_02::Instance->btnThrow->Usable());
    EXPECT_FALSE(UIManager_02::Instance->btnPass->Usable()) << "the player who leads can't pass";
    // Cards are numbered from 0, so card1 is the second card of the hand, 5C.
    driver.Tap("card1");
    driver.Run(0.3);
    EXPECT_EQ(Selected(), "5C");
    EXPECT_TRUE(UIManager_02::Instance->btnThrow->Usable());
    // Drag takes the place to drop the card at, not a distance. This height is well above the
    // hand; the test with the full hand drops at -300 to stay within it.
    driver.Drag("card1", 60, -60);
    driver.Run(0.3);
    EXPECT_EQ(Selected(), "") << "the card is on its way to the server";
    // The turn ends as soon as the card is sent. No answer from the server comes in this test.
    EXPECT_FALSE(CardManager_02::Instance->hands[0]._bIs_Turn);
}

// Taps on a card of a straight go round in three steps: the whole straight, the tapped card alone,
// nothing. A card outside it only goes up and down, and so does 9C, although 9D would make a pair
// with it.
TEST_F(SoloTable, TappingACardSelectsItsWholePlay) {
    const auto tap = [this](const char* card) {
        driver.Tap(card);
        driver.Run(0.3);
        return Selected();
    };
    Begin("3S 4C 5S 6C 7D 9C 9D KS", 13);
    Turn(0);
    EXPECT_EQ(tap("card5"), "9C") << "the card isn't part of the straight";
    EXPECT_EQ(tap("card5"), "");
    EXPECT_EQ(tap("card1"), "4C 3S 5S 6C 7D");
    EXPECT_EQ(tap("card1"), "4C") << "a second tap selects only the tapped card";
    EXPECT_EQ(tap("card1"), "");
    // From here on the selection must beat the opponent's pair, so the same tap on 4C no longer
    // brings the straight along.
    Server::Play(1, "8S 8C", PT_ZIVIZED::PT_PAIR);
    driver.Run(2);
    Turn(0);
    EXPECT_EQ(tap("card1"), "4C") << "a straight doesn't beat a pair";
}

TEST_F(SoloTable, ACardCanBeDraggedToBothEndsOfAFullHand) {
    Begin("3S 4C 5S 6C 7D 9C 9D KS KC AC AD 2S 2C", 13);
    // Drops a card at x, at the height of the hand, and returns the first and the last card of the
    // new order.
    const auto drag = [this](const char* card, float x) {
        driver.Drag(card, x, -300);
        driver.Run(0.5);
        const CardList hand = FacesOf(CardManager::Instance->hands[0].lHand);
        return Written({hand.front(), hand.back()});
    };
    EXPECT_EQ(drag("card12", -430), "2C 2S") << "a card can be dropped over the buttons beside the hand";
    // An object keeps its name when the order changes: card0 is still 3S, although 2C now lies
    // before it.
    EXPECT_EQ(drag("card0", 560), "2C 3S");
    // A dragged card hangs a little to the left of the finger.
    const float first = ClimbingPositions::Instance->getCardPos(0, 0).x + 64;
    // Each round brings the last card to the front, so the card before it becomes the last: first
    // 3S and 2S, then 2S and AD. The distances from 2 to 30 check that a drop this far to the
    // right of the first card still counts as before it. The name is read from the object each
    // time, since the last card is another one in each round.
    for (const auto& [right, hand] : {std::pair{2, "3S 2S"}, {9, "2S AD"}, {16, "AD AC"}, {23, "AC KC"}, {30, "KC KS"}})
        EXPECT_EQ(drag(CardManager::Instance->hands[0].lHand.back()->object->name.c_str(), first + right), hand);
}

TEST_F(SoloTable, CardsTakeTapsIfAutoPlayEndsBeforeTheFirstTurn) {
    Server::Tell<R_AUTOSET>([](auto& state) { state.nISAUTO = 1; });
    Server::Deal("3S 4C 5S 6C 7D 9C 9D KS KC AC AD 2S 2C");
    driver.Run(3);
    // Ends auto play after the deal but before any turn. The cards must become free to tap all the
    // same once the first turn comes.
    driver.Tap("btnAuto");
    Server::Step(IS_FIRST_REG);
    Turn(0);
    EXPECT_TRUE(driver.CanTap("card5"));
}

TEST_F(SoloTable, OpponentsCardsGatherBesideTheSeat) {
    const CardRefs& cards = CardManager::Instance->hands[2].lHand;
    const auto apart = [&] {
        return (cards.front()->object->LocalPosition() - cards.back()->object->LocalPosition()).Length();
    };
    Server::Deal("3S 4C 5S 6C 7D 9C 9D KS KC AC AD 2S 2C");
    // The cards are still spread out at this moment. They must then come together within 0.6
    // seconds, with no card moving 30 or more in a single frame.
    Run(1.6);
    EXPECT_GT(apart(), 150);
    EXPECT_LT(Stride(cards, 0.6), 30);
    EXPECT_LT(apart(), 1);
    Server::Step(IS_STOP);
    Run(0.5);
    // This time the cards come with the table's state instead of a deal, and they must lie
    // together without the gathering before it.
    Begin("3S", 13);
    EXPECT_LT(apart(), 1);
}

TEST_F(SoloTable, OlderPlaysMoveAsideOnceTheNewOneLands) {
    Begin("3S", 13);
    const auto play = [](const char* card) { Server::Play(1, card, PT_ZIVIZED::PT_SINGLE); };
    play("5S");
    Run(1);
    // This copy keeps hold of the first play's cards while further plays are put on the stack.
    const CardRefs old = CardManager::Instance->lStack.back().lCard;
    play("6S");
    // For the first 0.45 seconds the new card is in flight, and the older play must not move at
    // all.
    EXPECT_EQ(Stride(old, 0.45), 0);
    Run(0.15);
    play("7S");  // the first play is still giving way
    // The third play changes the way of cards that are already moving. They have to go on from
    // where they are, so no frame may move them by 10 or more.
    EXPECT_LT(Stride(old, 1), 10);
    const Ref<Card> last = CardManager::Instance->lStack.back().lCard.front();
    play("8S");
    // The trick is cleared right after 8S is played, so the 7S gets the order to fade while it
    // still has to move aside.
    Server::Step(IS_PATTERN_CLEAR);
    Run(1);
    EXPECT_EQ(last->spr->Alpha(), 0) << "a card that is giving way still fades out";
}

TEST_F(SoloTable, ASpecialHandsNameStaysUntilTheNextHand) {
    SPJokbo& banner = *SPJokbo::Instance;
    // One visible sprite below the banner is enough to count as seen, so the banner is gone only
    // when none is left.
    const auto isSeen = [&] {
        return std::ranges::any_of(banner.object->AllBelow<Sprite>(false),
                                   [](const Sprite* part) { return part->IsShown() && part->Alpha() > 0; });
    };
    // Clears the name soon after it appears, later on, and after it has stood for 20 seconds. The
    // same banner serves all rounds, so it must also be ready to show again after each Clear.
    for (const double late : {0.3, 1.5, 3., 20.}) {
        banner.SetSPJokbo(static_cast<int>(PT_ZIVIZED::PT_STRAIGHT13), true, 0);
        Run(late);
        EXPECT_TRUE(isSeen()) << late;
        banner.Clear();
        Run(9);
        EXPECT_FALSE(isSeen()) << late;
    }
}

TEST_F(SoloTable, PenaltyTagRestsBeforeFlyingAway) {
    const Running tag = ResultPenalty::Instance->Set13CardPenalty(0, 2, {"CardOpen", 1});
    const Object& seen = *World::Find("obj_penalty");
    const Vec3 from = seen.LocalPosition();
    // The tag may leave only after 0.8 seconds and must be on its way by 1.1 seconds.
    Run(0.8);
    EXPECT_EQ(seen.LocalPosition(), from);
    Run(0.3);
    EXPECT_NE(seen.LocalPosition(), from);
}

TEST_F(SoloTable, LosingTheFocusDoesNotEndTheDeal) {
    // Deals, takes the focus away after half a second, and tells whether the opponent's last card
    // has reached its target shortly afterwards. That is too early for a deal that runs its
    // course, so true means that the deal was cut short.
    const auto isOver = [] {
        Server::Deal("3S 4C 5S 6C 7D 9C 9D KS KC AC AD 2S 2C");
        Run(0.5);
        World::Focus(false);
        Run(0.1);
        const Card& last = *CardManager::Instance->hands[2].lHand.back();
        return last.object->LocalPosition() == last.vTarget;
    };
    EXPECT_FALSE(isOver());
    // Replaces the table. The lambda looks up the card manager each time it runs, so it then sees
    // the new table's cards.
    OpenTable([](Object* below) { Server::Open(below, "41"); }, Server::Sit);
    EXPECT_TRUE(isOver()) << "at Zivized the deal ends at once";
}

TEST_F(SoloTable, OnlyFreeCardsTakeTapsAfterARefusedDrawForTheLead) {
    Server::Tell<zivized::R_CHOICE_SUN>([](auto& choice) { choice.lCARDS.resize(5); });  // the cards are there at once
    Server::Step(IS_CHOICE_CARD);
    Run(0.3);
    driver.Tap("choice0");  // the opponent was faster
    Server::Tell<zivized::R_CHOICE_CARD>([](auto& choice) {
        choice.stUSER.nSERIAL = 1;
        choice.stCARD = {1, 1};
    });
    Run(0.1);
    // The player's own choice is still unanswered, so even a free card takes no tap.
    EXPECT_FALSE(driver.CanTap("choice1"));
    // The refusal lets the player choose again, but choice0 now belongs to the opponent.
    Server::Tell<zivized::R_CHOICE_ERROR>([](auto& error) { error.stUSER.nSERIAL = 0; });
    EXPECT_FALSE(driver.CanTap("choice0"));
    EXPECT_TRUE(driver.CanTap("choice1"));
}

TEST_F(SoloTable, TheHandGoesOnWhileTheJackpotMoves) {
    Begin("3S 5C", 2);
    Server::Tell<R_JACKPOTPOS>([](auto& jackpot) {
        jackpot.nTO_POS = 1;
        jackpot.stMONEY = 50'000;
        // The jackpot moves for 700 milliseconds, and Turn runs only 200, so the turn has to start
        // while the jackpot is still on its way.
        jackpot.lANITIME = {{0, 700}};
    });
    Turn(0);
    EXPECT_TRUE(CardManager::Instance->hands[0]._bIs_Turn);
}

TEST_F(SoloTable, AutoPlayStartsOnlyOnceTheServerConfirmsIt) {
    Server::Tell<R_AFK>([](auto& away) { away.nONOFF = 1; });
    driver.Run(0.3);
    driver.Tap("ClickAfk");
    // The tap only asks the server. The flag follows the server's message, so that both sides
    // agree on who plays.
    EXPECT_FALSE(Table()._bAuto);
    Server::Tell<R_AUTOSET>([](auto& state) { state.nISAUTO = 1; });
    EXPECT_TRUE(Table()._bAuto);
}

// Serials 2 and 3 have no seat at a table for two. Serial 2 must not be mistaken for position 2,
// where the opponent with serial 1 sits.
TEST_F(SoloTable, UnknownSeatsLeaveTheOpponentInPlace) {
    Server::Tell<R_CHAIRSTATE>([](auto& chairs) {
        for (const int serial : {2, 3}) chairs.lCHAIRS.emplace_back().stUSER.nSERIAL = serial;
    });
    EXPECT_EQ(CardPlayer::At(2)->szID(), "Budi");
}

// The button switches between two orders. By rank the ace and the two follow the king. By suit the
// ace comes before the three, as in AS 3S, and spades come before clubs and hearts.
TEST_F(SoloTable, AHandIsSortedByRankAndBySuit) {
    Begin("KH 3S AS 2C 3H", 13);
    const auto hand = [] { return Written(FacesOf(CardManager_02::Instance->hands[0].lHand)); };
    driver.Tap("btnSort");
    driver.Run(0.3);
    EXPECT_EQ(hand(), "3S 3H KH AS 2C");
    driver.Tap("btnSort");
    driver.Run(0.3);
    EXPECT_EQ(hand(), "AS 3S 2C 3H KH");
}

TEST_F(SoloTable, AQuickButtonRaisesAPlayThatCanBeLoweredAgain) {
    Begin("3S 4C 5D 6H 7S KH", 13);
    Turn(0);
    const auto raised = [] { return CardManager_02::Instance->_check_zivized.lSelect.size(); };
    // Which button offers a play isn't fixed here, so they are tried in turn until one raises
    // cards. The loop also ends at the first button that can't be tapped.
    for (int kind = 0; raised() == 0 && driver.CanTap("QuickBtnClick#" + std::to_string(kind)); ++kind) {
        driver.Tap("QuickBtnClick#" + std::to_string(kind));
        driver.Run(0.5);
    }
    EXPECT_GE(raised(), 3u);
    driver.Tap("btnReturn");
    driver.Run(0.5);
    EXPECT_EQ(raised(), 0u);
}

// Each turn lasts 2.5 seconds, and the test lets 3.2 pass, 0.2 of them in Turn. The first missed
// turn leaves auto play off, the second starts it, and a third must not switch it off again.
TEST_F(SoloTable, AutoPlayStartsAfterRunningOutOfTimeTwice) {
    Begin("3S 5C 9D KH", 13);
    for (const bool away : {false, true}) {
        Turn(0, 2500);
        driver.Run(3);
        EXPECT_EQ(Table()._bAuto, away);
    }
    Turn(0, 2500);
    driver.Run(3);
    EXPECT_TRUE(Table()._bAuto) << "auto play stays on";
}

TEST_F(SoloTable, ATurnRunsOnWhileTheAppIsAway) {
    Begin("3S 5C 9D KH", 13);
    Turn(0, 12'000);
    World::Pause(true);
    World::Pause(false);
    // One long frame stands for the ten seconds away. With the 0.2 seconds from Turn, 10.2 of 12
    // seconds are used up, so the turn isn't over yet. Two more seconds bring it to 12.2, and
    // timeCnt rises to 1. If the long frame didn't count, only 2.2 seconds would have passed.
    World::Frame(10), World::EndFrame();
    EXPECT_EQ(CardPlayer::At(0)->timeCnt, 0);
    Run(2);
    EXPECT_EQ(CardPlayer::At(0)->timeCnt, 1);
}

TEST_F(SoloTable, SharedMissionMovesToAllSeats) {
    Begin("3S 5C 9D KH", 13);
    // A shared mission first shows on the panel in the middle of the test's first second, then
    // leaves it for the hearts at the seats.
    Server::Tell<zivized::R_SETMISSION>([](auto& mission) { mission.nMISSION_TYPE = 2; });
    driver.Run(0.5);
    EXPECT_TRUE(Mission::Instance->heartPanels[0]->IsVisible());
    driver.Run(2);
    EXPECT_FALSE(Mission::Instance->heartPanels[0]->IsVisible());
    for (const auto& heart : Mission::Instance->pHeartDuel) EXPECT_TRUE(heart->IsVisible());
}

TEST_F(SoloTable, OnlyTheFirstHolderOfAMissionSeesItsHeartOpen) {
    // Listens to the table's sounds and counts those that go with an opening heart.
    struct Openings : Component {
        int count = 0;
        void Build() override { On<CardSound>(&Openings::Sound); }
        void Sound(const CardSound& sound) { count += sound == CardSound::GS_MISSION_START; }
    };
    Begin("3S 5C 9D KH", 13);
    Server::Tell<zivized::R_SETMISSION>([](auto& mission) { mission.nMISSION_TYPE = 5; });
    Run(1);
    // Added only after the mission has been announced for a second, so that sounds of the
    // announcement don't count.
    const auto* openings = root->Add<Openings>();
    // The mission goes from nobody to the opponent, then to the player, and back. Only the first
    // step may add to the count, so it stays at 1 in all three rounds. The hearts are indexed by
    // serial here, not by position.
    for (const auto& [from, to] : {std::pair{kNoSeat, 1}, {1, 0}, {0, 1}}) {
        Server::Tell<zivized::R_MISSIONSTATE>([=](auto& state) {
            state.stFROM.nSERIAL = from;
            state.stTO.nSERIAL = to;
            state.lANITIME = {{0, 800}};
        });
        Run(2);
        EXPECT_TRUE(Mission::Instance->pHeartDuel[to]->IsVisible());
        EXPECT_EQ(openings->count, 1);
    }
}

TEST_F(SoloTable, TheGoldChangesWhileTheCoinsFly) {
    Server::Tell<zivized::R_RESULT>([](auto& result) {
        // The second number of each pair is a duration in milliseconds, so the three phases take
        // 2.5 seconds together.
        result.lANITIME = {{0, 500}, {1, 1000}, {2, 1000}};
        for (const int serial : {0, 1})
            result.lUSER.push_back({.stUSER = {serial, ""},
                                    .nRANK = serial + 1,
                                    .stHAVEMONEY = {serial ? 400'000 : 350'000, serial ? -100'000 : 100'000},
                                    .stRESULTMONEY = serial ? -100'000 : 100'000});
    });
    // Runs on for some seconds and then compares both labels. With rolls set, the loser's label
    // must show something other than the given text, since the amount in between depends on the
    // frame.
    const auto expect = [](double seconds, const char* winner, const char* loser, bool rolls = false) {
        Run(seconds);
        EXPECT_EQ(CardPlayer::At(0)->lbMoney->PlainText(), winner);
        EXPECT_EQ(CardPlayer::At(2)->lbMoney->PlainText() != loser, rolls);
    };
    // The checks fall at 0.95, 1.25 and 2.15 seconds. At 1.25 the loser's gold is already changing
    // while the winner's still stands at its old amount. At 2.15 both have arrived: 2,500 + 1,000
    // and 5,000 - 1,000.
    expect(0.95, "2,500G", "5,000G");
    expect(0.3, "2,500G", "5,000G", true);
    expect(0.9, "3,500G", "4,000G");
    Run(0.3);
    driver.Expect("lbChatName", "1,000G");
}

TEST_F(SoloTable, VoiceLineDependsOnTheCostOfTheHand) {
    using enum SOUNDIDX_VOICE;
    // Remembers the voice line that was heard last.
    struct Voices : Component {
        void OnCreate() override { On<SoloVoice>(&Voices::Hear); }
        void Hear(const SoloVoice& voice) { last = voice.first; }
        SOUNDIDX_VOICE last{};
    };
    const auto* voices = root->Add<Voices>();
    // The counts sit on both sides of each limit: 1, then 2 to 10, 11 to 100, and 101 upwards.
    for (const auto& [count, line] : {std::pair{1, M_HA_WIN_1_01},
                                      {2, M_HA_WIN_2_01},
                                      {10, M_HA_WIN_2_01},
                                      {11, M_HA_WIN_3_01},
                                      {100, M_HA_WIN_3_01},
                                      {101, M_HA_WIN_4_01}}) {
        ResultPenalty::Instance->SetPenaltyNum(count);
        Server::Tell<zivized::R_RESULT>([](auto& result) { result.lUSER.push_back({.stUSER = {0, ""}, .nRANK = 1}); });
        Run(1.5);
        EXPECT_EQ(voices->last, line) << count;
    }
}

TEST_F(SoloTable, ReconnectingAtTheEndShowsPenaltiesOnHeldCards) {
    // Joins when the hand is already over, so no message opens the cards, and the marks must come
    // from the held cards themselves. 3S and 2C count double, 2H counts three times, and 7C has no
    // mark.
    Begin("3S 7C 2C 2H", 0, IS_RESULT);
    std::string marks;
    for (const auto& card : CardManager::Instance->hands[0].lHand)
        marks += card->hold2Penalty->Alpha() == 1 ? card->hold2Penalty->Text() + " " : "- ";
    EXPECT_EQ(marks, "x2 - x2 x3 ");
}

TEST_F(SoloTable, OwnLosingHandIsCountedCardByCard) {
    Begin("3S 4C 5S 6C", 1);
    Server::Tell<zivized::R_CARDOPEN>([](auto& open) {
        for (int serial : {0, 1}) open.lUSER.emplace_back().stUSER.nSERIAL = serial;
        open.lUSER[0].lANITIME = {{0, 200}, {1, 500}, {2, 100}};
    });
    // A reference, so each check reads the current count.
    const int& count = ResultPenalty::Instance->penaltyNum;
    Run(0.45);
    EXPECT_EQ(count, 0);
    Run(0.15);
    EXPECT_EQ(count, 1);
    // A single frame of a third of a second may add only one card to the count, however much time
    // has passed.
    World::Frame(0.33), World::EndFrame();
    EXPECT_EQ(count, 2) << "a slow phone counts card by card, too";
}

// Runs the test with the end of the game announced before the cards are opened and again with it
// announced after them. Both orders must lead to the same count.
struct SoloEnd : SoloTable, testing::WithParamInterface<bool> {};
INSTANTIATE_TEST_SUITE_P(TheStepComes, SoloEnd, testing::Bool(),
                         [](const auto& first) { return first.param ? "First" : "Last"; });

TEST_P(SoloEnd, LosersPenaltyCardsMultiplyTheCount) {
    Begin("4S", 4);
    if (GetParam()) Server::Step(IS_GAMEEND);
    Server::Tell<zivized::R_CARDOPEN>([](auto& open) {
        open.nSTEP = static_cast<int>(IS_OPEN);
        for (int serial : {0, 1}) open.lUSER.emplace_back().stUSER.nSERIAL = serial;
        for (auto& entry : open.lUSER) entry.lANITIME = {{0, 200}, {1, 500}, {2, 100}};
        // The winner's mission multiplies the count as well, although the other factors come from
        // the loser's entry.
        open.lUSER[0].lPENALTY.push_back({static_cast<int>(PENALTY_TYPE_ZIVIZED::MISSION_SUCCESS), 3, {}});
        open.lUSER[1].lCARDS = Server::Wire("2S 2H 7C 8C");
        open.lUSER[1].lPENALTY.push_back({static_cast<int>(PENALTY_TYPE_ZIVIZED::PENALTY_NO2_S), 2, {}});
        // Nobody holds the two of clubs, but it counts all the same.
        open.lUSER[1].lPENALTY.push_back({static_cast<int>(PENALTY_TYPE_ZIVIZED::PENALTY_NO2_C), 2, {}});
        open.lUSER[1].lPENALTY.push_back({static_cast<int>(PENALTY_TYPE_ZIVIZED::PENALTY_NO2_H), 3, {}});
    });
    if (!GetParam()) Server::Step(IS_GAMEEND);
    driver.Run(30);
    // Four cards are left in the loser's hand. 2S and 2C double the count, 2H and the winner's
    // mission triple it: 4 * 2 * 2 * 3 * 3 = 144.
    EXPECT_EQ(ResultPenalty::Instance->penaltyNum, 4 * 2 * 2 * 3 * 3);

    Server::Tell<zivized::R_RESULT>([](auto& result) {
        for (const int serial : {0, 1})
            result.lUSER.push_back(
                {.stUSER = {serial, ""}, .nRANK = serial + 1, .stRESULTMONEY = serial ? -14'400 : 14'400});
    });
    driver.Run(3);
    EXPECT_EQ(ResultPenalty::Instance->l_resultMoney->Text(), "144G");
    EXPECT_TRUE(CardPlayer::At(0)->Plays()) << "the winner may still get a jackpot";
    // Only this step ends the hand for the winner; the result alone doesn't.
    Server::Step(IS_STOP);
    driver.Run(1);
    EXPECT_FALSE(CardPlayer::At(0)->Plays());
}

// The menu button, which the same message lists first, stays.
TEST_F(SoloTable, ServersButtonMessageHidesOnlyTheNamedButton) {
    using enum BTN_IDX_01;
    for (const auto& [index, name] : {std::pair{BTN_EMO_CHAT, "ChatBtnClick"}, {BTN_AUTO_SET, "btnAuto"}}) {
        // In the second round this also shows that hiding the chat button left the auto button
        // alone.
        EXPECT_TRUE(driver.CanTap(name));
        Server::Tell<R_BUTTONSET>([=](auto& buttons) {
            for (const auto& [button, state] :
                 {std::pair{BTN_MENU, BTN_STATE::BTN_ENABLE}, {index, BTN_STATE::BTN_HIDE}})
                buttons.lBTNS.push_back({static_cast<int>(button), static_cast<int>(state)});
        });
        driver.Run(0.1);
        EXPECT_FALSE(driver.CanTap(name));
        EXPECT_TRUE(driver.CanTap("menuBtn"));
    }
}

TEST_F(SoloTable, TheGuideOpensByItselfOnlyWithAnAddress) {
    Config::setInt(CONFIGIDX::GUIDE_CHECK, 1);
    // A stored address alone must not open the guide; the address has to come with the server's
    // message.
    Config::setString(CONFIGIDX::GUIDE_URL, "http://127.0.0.1:1/rules.png");
    const auto& rules = static_cast<Panel_Guide_02&>(*GuidePanel::Instance);
    for (const bool told : {false, true}) {
        Server::Tell<R_BUTTONSET>([=](auto& buttons) {
            buttons.lBTNS.push_back(
                {.nINDEX = static_cast<int>(BTN_IDX_01::BTN_HELP), .szMSG = told ? "http://127.0.0.1:1/new.png" : ""});
        });
        // Asks only whether the panel has begun to load, right after the message, so it doesn't
        // matter whether anything answers at the address.
        EXPECT_EQ(rules.IsLoading(), told);
    }
    Config::setInt(CONFIGIDX::GUIDE_CHECK, 0);
}

TEST_F(SoloTable, PlayersMoneyAndTotalIncludeAJackpot) {
    // Fills both kinds of jackpot message alike. stHAVEMONEY holds the new total and the change:
    // 250'000 + 500'000 = 750'000.
    const auto pay = [](auto& won) {
        won.lANITIME = {{0, 500}, {1, 500}, {2, 500}};
        won.stJACKPOTMONEY = 500'000;
        won.stHAVEMONEY = {750'000, 500'000};
    };
    Server::Tell<R_RESULTJACKPOT>(pay);
    driver.Run(0.5);
    // The seat list arrives while the jackpot is still being shown and already has the new total.
    // Adding the jackpot to it would give 1'250'000.
    Server::Tell<R_CHAIRSTATE>([](auto& chairs) {
        auto& chair = chairs.lCHAIRS.emplace_back();
        chair.stUSER.szID = "Ana";
        chair.nSTATE = static_cast<int>(USERSTATE_01::US_SIT);
        chair.stHAVEMONEY = {750'000, 500'000};
    });
    driver.Run(6);
    driver.Expect("lbChatName", "5,000G");
    EXPECT_EQ(CardPlayer::At(0)->l_Money, 750'000)
        << "the jackpot is added only once, even if the seat list already includes it";

    // Back to the amount before the jackpot, so that the second message has the same sum to reach.
    CardPlayer::At(0)->l_Money = 250'000;
    Server::Tell<R_SYSTEMJACKPOT>(pay);
    driver.Run(3);
    EXPECT_EQ(CardPlayer::At(0)->l_Money, 750'000);
}

TEST_F(SoloTable, OnlyThePlayersExitLeavesTheTable) {
    // The opponent leaves, leaves once more when already gone, and then a serial leaves that never
    // sat here. None of this may close the player's own connection.
    for (const int serial : {1, 1, 7}) Server::Tell<R_EXIT>([=](auto& exit) { exit.stUSER.nSERIAL = serial; });
    EXPECT_FALSE(GameMain_02::Instance->_bBlockSocket);
    Server::Tell<R_EXIT>([](auto& exit) { exit.stUSER.nSERIAL = 0; });
    EXPECT_TRUE(GameMain_02::Instance->_bBlockSocket);
}

TEST_F(SoloTable, NumbersFromOutsideDoNoHarm) {
    Begin("3S 5C", 2);
    // Uses numbers that fit the table and numbers far beyond its seats, patterns and cards. The
    // messages put them into fields that may serve as an index.
    for (const int number : {0, 1, 4, 254, 255}) {
        Server::Tell<zivized::R_VIEW_CARDCNT>([=](auto& view) { view.nCARDCNT = number; });
        Server::Tell<zivized::R_CARDREG>([=](auto& reg) {
            reg.stREG.stUSER.nSERIAL = number;
            reg.stREG.nPATTERN = number;
            reg.nANI_IDX = number;
            reg.stREG.lCARDS = {{number, number}, {2, 1}};
        });
        Server::Tell<zivized::R_CHOICE_CARD>([=](auto& choice) { choice.nCHOICE = number; });
        Server::Tell<zivized::R_SETMISSION>([=](auto& mission) { mission.nMISSION_TYPE = number; });
        Server::Tell<zivized::R_MISSIONSTATE>([=](auto& state) { state.stTO.nSERIAL = number; });
        Server::Tell<R_JACKPOTPOS>([=](auto& jackpot) { jackpot.nTO_POS = number; });
        Server::Tell<zivized::R_RESULT>([=](auto& result) { result.lUSER.emplace_back().nRANK = number; });
        Server::Tell<zivized::R_SP_REG>([=](auto& special) {
            // Six entries are more than a table for two has seats.
            special.lREGUSER.resize(6);
            for (auto& hand : special.lREGUSER) hand.nPATTERN = number;
        });
        // Gives shows that start with a delay the time to use the number, too.
        driver.Run(3);
    }
    // These messages come without any players or cards, so nothing may rely on a first entry.
    Server::Tell<zivized::R_DIVIDE>([](auto&) {});
    Server::Tell<zivized::R_CARDOPEN>([](auto&) {});
    driver.Run(1);
    EXPECT_FALSE(GameMain_02::Instance->_bBlockSocket);
}

}  // namespace
