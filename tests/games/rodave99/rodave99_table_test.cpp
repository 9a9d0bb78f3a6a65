// Tests the Rodave99 table message by message.
#include <numeric>

#include "app/popup/common/common_popups.h"
#include "core/text/tables/rodave99.h"
#include "engine/input/input.h"
#include "games/rodave99/bets/bet_manager.h"
#include "games/rodave99/bones/card_manager_ui.h"
#include "games/rodave99/bones/position_manager.h"
#include "games/rodave99/flow/log_receiver.h"
#include "games/rodave99/seats/mix_button.h"
#include "games/rodave99/shows/shuffle.h"
#include "games/rodave99/sound.h"
#include "games/rodave99/ui/history.h"
#include "games/table/jackpot/jackpot_plate.h"
#include "games/table/winner_show.h"
#include "tests/games/rodave99/rodave99_stage.h"
#include "tests/games/table_stage.h"

namespace {

using namespace Rodave39;
using enum GAME_STEP_RODAVE99;
using enum BTN_IDX_RODAVE99;

// Tests share two starting points: a freshly opened table, and a table where the first three bones
// have been dealt. `OpenTable` clears everything first, so one test can open several tables in
// turn. Pointers to seats or to the bar must therefore be fetched again after it.
struct Rodave99Stage : TableStage {
    // `own` is the serial of the player at this device, or `kWatcher` for somebody who only
    // watches. `chairs` is the number of seats, which decides how positions wrap around the table.
    void OpenTable(int own = 0, int chairs = 7) {
        Clear();
        Open(root, own, chairs);
        Run(0.05);
    }
    // Plays a hand up to the end of `IS_DIVIDE`: everybody pays the ante, the bones are dealt, and
    // four seconds pass so that they land. With three players the pot then holds 3 x 1'000 =
    // 3'000, which later tests build on.
    void Dealt(int players = 3) {
        OpenTable();
        Sit(players);
        Step(IS_STOP);
        Step(IS_BLIND_BETTING);
        // The second argument marks the end of a step, so each step that needs it is announced
        // twice: once to start it and once to finish it.
        Step(IS_BLIND_BETTING, true);
        Step(IS_DIVIDE);
        // Only the player's own bones are known, as in a real game. The other seats get covered
        // ones, so a test can tell own and foreign hands apart.
        std::map<int, List<stBONE>> hands{{0, {{6, 6}, {3, 4}, {1, 2}}}};
        for (int serial = 1; serial < players; ++serial) hands[serial] = {kCovered, kCovered, kCovered};
        Deal(R_39_DIVIDE{}, &R_39_DIVIDE::lUSERS, hands);
        Run(4);
        Step(IS_DIVIDE, true);
    }
    // The sum starts with the pot and adds the gold of each seat. A bet only moves gold from a
    // seat to the pot, so this total must stay the same through a hand. A change means that a chip
    // was counted twice or lost.
    static int64_t AllMoney() {
        return std::accumulate(PlayerUI::players.begin(), PlayerUI::players.end(), Rodave99()._potMoney,
                               [](int64_t sum, const auto& seat) { return sum + seat->user.HaveMoney; });
    }
    // The whole text of a label must match, so "25G" isn't found in a label that reads "-25G".
    static bool Reads(int serial, const std::string& text) {
        return std::ranges::any_of(PlayerUI::At(serial)->object->AllBelow<Label>(false),
                                   [&](const Label* label) { return label->PlainText() == text; });
    }
    // Records each `SOUNDIDX` that is announced.
    struct Ears : Component {
        void OnCreate() override { On<SOUNDIDX>(&Ears::Hear); }
        void Hear(const SOUNDIDX& sound) { heard.push_back(sound); }
        // Keeps the order and the repeats, so a test can compare the exact sequence of sounds.
        std::vector<SOUNDIDX> heard;
    };
    // Each call creates a new listener that knows nothing of earlier sounds, so call it right
    // before the part to be checked. The reference stays tied to the listener: later sounds appear
    // in it without another call, and it must not be used after the table is cleared.
    static const std::vector<SOUNDIDX>& Listen() { return Object::Make("ears")->Add<Ears>()->heard; }
    // Counts the bones that are in use among all those the manager holds. Three players with three
    // bones each make 9, and after a hand has been cleared away it must be 0 again, or bones would
    // run out over time.
    static int Lent() {
        return static_cast<int>(
            std::ranges::count_if(CardManagerUI::instance->cardlist, [](const auto& card) { return card->Use; }));
    }
};

TEST(Rodave99Rules, PairsScoreTheLastDigitOfTheirPips) {
    const auto score = [](const List<stBONE>& bones) {
        const MixBone mix(bones);
        return std::pair{mix.LeftSum, mix.RightSum};
    };
    // The first two bones have 12 + 7 = 19 pips, which scores 9. The other two have 3 + 5 = 8.
    EXPECT_EQ(score({{6, 6}, {3, 4}, {1, 2}, {0, 5}}), std::pair(9, 8));
    EXPECT_EQ(score({{6, 6}, {4, 3}, {2, 1}, {5, 0}}), std::pair(9, 8));  // the larger half first changes nothing
    // With three bones the third one stands alone: 10 + 12 = 22 scores 2, and 8 stays 8.
    EXPECT_EQ(score({{5, 5}, {6, 6}, {4, 4}}), std::pair(2, 8));
    // No bone has a half with 7 pips. Such bones count nothing, although 7 + 7 = 14 would
    // otherwise score 4.
    EXPECT_EQ(score({{7, 0}, {7, 0}}), std::pair(0, 0));
    EXPECT_EQ(score({}), std::pair(0, 0));
}

TEST(Rodave99Rules, MixingGoesOnUntilAScoreChanges) {
    // Each of these bones has two pips, so any two of them score 4 in whatever order they lie.
    const List<stBONE> same{{1, 1}, {0, 2}, {0, 2}, {1, 1}};
    // `Mixed` changes this variable, and the next call goes on from there. That is why the three
    // calls below share it.
    int phase = 0;
    EXPECT_EQ(BoneNumber(Mixed({{6, 6}, {3, 4}, {1, 2}, {0, 5}}, phase)[0]), BoneNumber({1, 2}));
    EXPECT_EQ(phase, 1);
    EXPECT_EQ(MixBone(Mixed(same, phase)), MixBone(same));  // no order changes the score, so it stops after five swaps
    EXPECT_EQ(phase, 2);
    // A single bone can't be swapped with anything, but it must not get lost either.
    EXPECT_EQ(Mixed({{1, 1}}, phase).size(), 1u);
}

TEST(Rodave99Rules, SideMoneyIsTheAmountNobodyCanCall) {
    // Each pair holds the gold that is left and the gold that has been bet. The player has nothing
    // left after betting 300, and the highest bet is 500, so 500 - 300 = 200 are out of reach.
    EXPECT_EQ(SideMoney({0, 300}, {{100, 500}, {100, 300}, {0, 200}}), 200);
    // The highest bet is again 200 above the player's, but with 1'000 left the player can still
    // call it, so there is no side money.
    EXPECT_EQ(SideMoney({1'000, 300}, {{100, 500}}), 0);
}

TEST(Rodave99Rules, VoicesFollowActionAndSex) {
    // All sizes of raise share one voice. The second field selects the sex: 1 gives the sound
    // ending in W, and 0 the one ending in M.
    EXPECT_EQ(Sound::VoiceOf(BetVoice{BTN_RAISE_X5, 1}), SOUNDIDX::BET_RAISE_W);
    EXPECT_EQ(Sound::VoiceOf(BetVoice{BTN_RAISE, 0}), SOUNDIDX::BET_RAISE_M);
    // A button without a voice of its own falls back to the voice for folding. An unknown hand is
    // treated differently: it yields `NS_MAX`, as the last check shows.
    EXPECT_EQ(Sound::VoiceOf(BetVoice{BTN_MAX, 0}), SOUNDIDX::BET_FOLD_M);
    EXPECT_EQ(Sound::VoiceOf(JokboVoice{JOKBO::TWIN, 1}), SOUNDIDX::JOKBO_TWIN_W);
    EXPECT_EQ(Sound::VoiceOf(JokboVoice{static_cast<JOKBO>(200), 1}), SOUNDIDX::NS_MAX);
}

// This also holds if the list of seats still calls the player disconnected.
TEST_F(Rodave99Stage, PlayersSeatIsAtTheBottom) {
    for (const USERSTATE state : {USERSTATE::US_PLAY, USERSTATE::US_DIS}) {
        OpenTable(2, 5);
        Sit(3, static_cast<int>(state));
        EXPECT_EQ(PlayerUI::Me(), PlayerUI::At(2));
        EXPECT_EQ(PlayerUI::At(1)->szID(), "Budi");
    }
    // The seats are turned until the player's own serial is at position 0. With five chairs and
    // the player on serial 2, serial 3 comes to 3 - 2 = 1, and serial 1 to 1 - 2 = -1, which wraps
    // around to 4.
    EXPECT_EQ(PlayerUI::At(2)->Pos, 0);
    EXPECT_EQ(PlayerUI::At(3)->Pos, 1);
    EXPECT_EQ(PlayerUI::At(1)->Pos, 4);
    // For a watcher the table isn't turned, so position and serial are equal.
    OpenTable(kWatcher, 5);
    Sit(3);
    EXPECT_FALSE(Rodave99().bPlayMode);
    EXPECT_EQ(PlayerUI::At(1)->Pos, 1);
    // Chair 4 exists but is empty. `BySerial` finds only seats that are taken and gives null for
    // the others, while `At` also returns an empty seat. A serial of -1 must give null as well and
    // not reach outside the list.
    EXPECT_EQ(PlayerUI::BySerial(4), nullptr);
    EXPECT_EQ(PlayerUI::BySerial(-1), nullptr);
}

TEST_F(Rodave99Stage, SittingDownAndStandingUpTurnTheTable) {
    OpenTable(kWatcher);
    Sit(2);
    // One player appears in both forms here. Somebody who watches is sent with `kWatcher` as the
    // serial, and somebody seated with the serial of the chair. The message names the old form in
    // `stFROM` and the new one in `stTO`.
    CHAIR<97> watching = Chair(4, 1), seated = Chair(4);
    watching.stUSER.nSERIAL = kWatcher;
    Tell(R_CHAIRMOD<97>{.nNEXTSTATE = 2, .stFROM = watching, .stTO = seated});
    EXPECT_EQ(PlayerUI::Me(), PlayerUI::At(4));
    // The new position counts at once, although the seats need about a second to get there on the
    // screen.
    EXPECT_EQ(PlayerUI::At(4)->Pos, 0);
    // Lets the seats finish turning, so that standing up starts from a table at rest.
    Run(1.2);
    Tell(R_CHAIRMOD<97>{.nNEXTSTATE = 1, .stFROM = seated, .stTO = watching});
    EXPECT_EQ(PlayerUI::Me(), nullptr);
    // Without a player of its own the table turns back, and serial 4 is at position 4 again. The
    // chair is also empty, because its player now watches.
    EXPECT_EQ(PlayerUI::At(4)->Pos, 4);
    EXPECT_TRUE(PlayerUI::At(4)->szID().empty());
}

// The server may send more about the player's seat while the seats are still turning.
TEST_F(Rodave99Stage, SittingDownMidHandShowsTheOtherPlayersBones) {
    Dealt();
    CHAIR<97> watching = Chair(0, 1);
    watching.stUSER.nSERIAL = kWatcher;
    Tell(R_CHAIRMOD<97>{.nNEXTSTATE = 1, .stFROM = Chair(0), .stTO = watching});
    Run(1.2);
    // Looks up the bone anew on each call, because the seats and their hands change between the
    // checks.
    const auto alpha = [] { return PlayerUI::At(1)->lHand.at(0)->object->Get<Sprite>()->Alpha(); };
    Tell(R_CHAIRMOD<97>{.nNEXTSTATE = 2, .stFROM = watching, .stTO = Chair(4)});
    Run(0.3);
    // The bones of the others are invisible while the seats turn, since they would otherwise be
    // seen away from their owners.
    EXPECT_EQ(alpha(), 0);
    // This repeats the seat that the player already has, and it comes in the middle of the turn.
    // It must not break off the turn, because the bones become visible again only at its end.
    Tell(R_CHAIRMOD<97>{.nNEXTSTATE = 2, .stFROM = Chair(4), .stTO = Chair(4)});
    Run(0.9);
    EXPECT_EQ(alpha(), 1);
}

TEST_F(Rodave99Stage, AntesAreLimitedToWhatEachSeatCanPay) {
    OpenTable();
    Sit(3);
    // Budi has 600 and the ante is 1'000, so only 600 can be taken from this seat.
    PlayerUI::At(1)->UpdateUserMoney(600, 0);
    const int64_t before = AllMoney();
    Step(IS_BLIND_BETTING);
    // 1'000 + 600 + 1'000 = 2'600.
    EXPECT_EQ(Rodave99()._potMoney, 2'600);
    EXPECT_EQ(PlayerUI::At(1)->user.HaveMoney, 0);
    EXPECT_EQ(AllMoney(), before);
    R_39_BLINDBET again;  // for antes that the table has already taken
    for (int serial = 0; serial < 3; ++serial) {
        const Rodave99User& user = PlayerUI::At(serial)->user;
        // The message repeats the gold that each seat has after paying. Nothing may be taken from
        // the seats a second time, and the pot must stay at 2'600.
        again.lBLINDBET.push_back({.stUSER = {serial, ""}, .stHAVEMONEY = {user.HaveMoney, user.Gapmoney}});
    }
    Tell(again);
    Step(IS_BLIND_BETTING);
    EXPECT_EQ(Rodave99()._potMoney, 2'600);
    EXPECT_EQ(AllMoney(), before);
    // Starts a new hand, so the pot of the last one no longer counts.
    Step(IS_STOP);
    // The 5'000 are what Citra has left after the ante. The step that follows must therefore add
    // 1'000 to the pot without taking them from Citra's gold again.
    again.lBLINDBET = {{.stUSER = {2, ""}, .stHAVEMONEY = {5'000, 0}, .stTOTALBETMONEY = kAnte}};
    Tell(again);  // this time an ante arrives before its step
    Step(IS_BLIND_BETTING);
    // The player and Citra pay 1'000 each, and Budi, who has 0 left, pays nothing.
    EXPECT_EQ(Rodave99()._potMoney, 2'000) << "one player has no gold left for the ante";
    EXPECT_EQ(PlayerUI::At(2)->user.HaveMoney, 5'000);
}

// A state that is sent before the antes does not mean that anybody has paid one.
TEST_F(Rodave99Stage, JoiningBeforeTheAntesCostsTheAnte) {
    OpenTable();
    Sit(2);
    // The 5'000 in this state are from before the ante. When the antes are taken, 5'000 - 1'000 =
    // 4'000 must be left.
    Tell(R_39_GAMESTATE{.nSTEP = IS_START,
                        .lUSERSTATE = {{.stUSER = {0, ""}, .stCURBET = {.stHAVEMONEY = {5'000, 0}}}}});
    Step(IS_BLIND_BETTING);
    EXPECT_EQ(PlayerUI::Me()->user.HaveMoney, 4'000);
}

TEST_F(Rodave99Stage, TheFourthBoneJoinsTheHandInTheServersOrder) {
    Dealt();
    PlayerUI* me = PlayerUI::Me();
    // Three players hold three bones each.
    EXPECT_EQ(Lent(), 9);
    EXPECT_TRUE(me->lHand[0]->IsOpen());
    EXPECT_FALSE(PlayerUI::At(1)->lHand[0]->IsOpen());
    Run(0.1);
    EXPECT_TRUE(MixButton::instance->IsShown());
    Step(IS_REC_4CARD);
    const auto& heard = Listen();
    // The server sends the whole hand and not just the new bone. Here {0, 5} is new, and the three
    // known bones come in another order than before. Serial 2 isn't named, so that seat keeps its
    // three bones.
    Deal(R_39_CARDADD{}, &R_39_CARDADD::lUSER,
         {{0, {{1, 2}, {0, 5}, {6, 6}, {3, 4}}}, {1, {kCovered, kCovered, kCovered, kCovered}}});
    EXPECT_EQ(BoneNumber(me->user.Handcard[0]), BoneNumber({1, 2}))
        << "the hand has the server's order as soon as the bone is dealt";
    // The shuffling is heard at once, but a bone is heard only when it lands. The quarter of a
    // second below is enough for the first of the two bones.
    EXPECT_EQ(heard, (std::vector{SOUNDIDX::CARD_SUFFLE}));
    Run(0.25);
    EXPECT_EQ(heard, (std::vector{SOUNDIDX::CARD_SUFFLE, SOUNDIDX::CARD_SPREAD})) << "the bone has landed";
    Step(IS_REC_4CARD, true);  // the step ends before the second bone has landed
    // The end of the step must complete the deal without waiting for the bone in flight. The check
    // has to stop the test if it fails, because the lines below read the second bone of this hand.
    ASSERT_EQ(me->lHand.size(), 4u);
    EXPECT_EQ(BoneNumber(me->user.Handcard[1]), BoneNumber({0, 5}));
    // The hand is kept twice, as plain values in `user.Handcard` and as shown bones in `lHand`.
    // Both must be in the same order, or the player would see one pair and play another.
    EXPECT_EQ(BoneNumber(me->lHand[1]->bone), BoneNumber({0, 5}));
    EXPECT_EQ(PlayerUI::At(1)->lHand.size(), 4u);
    EXPECT_EQ(PlayerUI::At(2)->lHand.size(), 3u);
    // 4 + 4 + 3 bones are in use.
    EXPECT_EQ(Lent(), 11);
}

// The result names the hidden bones, and may come after the step that opens them.
TEST_F(Rodave99Stage, HiddenBonesOpenAtTheEndOfTheHand) {
    for (const bool early : {true, false}) {
        OpenTable();
        Sit(3);
        Step(IS_STOP);
        Step(IS_BLIND_BETTING);
        // An empty list doesn't mean an empty hand: it stands for bones that the player may not
        // see. Those seats still get three covered bones.
        Deal(R_39_DIVIDE{}, &R_39_DIVIDE::lUSERS, {{0, {{6, 6}, {3, 4}, {1, 2}}}, {1, {}}, {2, {}}});
        Bet(2, BTN_FOLD, 0);
        // The fourth bone is announced for serial 2 as well, though this player has folded, so the
        // table itself has to leave the seat out.
        Deal(R_39_CARDADD{}, &R_39_CARDADD::lUSER, {{0, {{6, 6}, {3, 4}, {1, 2}, {0, 5}}}, {1, {}}, {2, {}}});
        Run(4);
        EXPECT_EQ(PlayerUI::At(2)->lHand.size(), 3u) << "a player who has folded gets no fourth bone";
        const List<stBONE> told{{4, 5}, {0, 0}, {3, 6}, {2, 2}};
        const R_39_GAMERESULT result{.lRESULT = {{.stUSER = {1, ""}, .stOPENDATA = {.lBONES = told}}}};
        // An early result must be remembered until the step that opens the bones, while a late one
        // has to open them itself.
        if (early) Tell(result);
        Step(IS_BONE_OPEN);
        const auto& heard = Listen();
        // The late result is sent twice, yet the bones may turn only once. Listening starts after
        // the step, so with an early result no further turn may be heard at all.
        if (!early) Tell(result), Tell(result);
        EXPECT_EQ(std::ranges::count(heard, SOUNDIDX::CARD_TURN), early ? 0 : 1);
        Run(1);
        // The result names four bones, so the opened hand must have four. If it hasn't, the test
        // stops here, because the loop reads each of them by index.
        ASSERT_EQ(PlayerUI::At(1)->lHand.size(), told.size());
        for (size_t i = 0; i < told.size(); ++i) {
            EXPECT_EQ(BoneNumber(PlayerUI::At(1)->lHand[i]->bone), BoneNumber(told[i]));
            EXPECT_TRUE(PlayerUI::At(1)->lHand[i]->IsOpen());
        }
    }
}

TEST_F(Rodave99Stage, CutTimerShowsTheRemainingSeconds) {
    OpenTable();
    Sit(3);
    // The last argument is the time for the step in milliseconds.
    Step(IS_USER_SHUFFLE, false, 1, 5'000);
    const auto* count = CARD_SHUFFLE_DIVIDE::Instance->object->Find("m_sprTimerCount")->Get<Sprite>();
    EXPECT_EQ(count->SpriteName(), "timer_num_5");
    // 5 - 1.5 = 3.5 seconds are left. The sign rounds up, so it shows 4.
    World::Frame(1.5);
    EXPECT_EQ(count->SpriteName(), "timer_num_4");
}

TEST_F(Rodave99Stage, DealerCanThrowItemsAtPlayers) {
    Dealt();
    // Up to `kFaces` the dealer only makes a face, and nothing may fly. `kLast` is a real item.
    // The face comes first, so an item left over from the other case can't disturb the count.
    for (const int what : {Dealer_39::kFaces, Dealer_39::kLast}) {
        Tell(R_EMO_TOSEND<97>{.szFROMID = "NPC_DEALER", .szTOID = kNames[1], .nEMOINDEX = what});
        Run(0.1);
        const auto flies = [](const Object* root) { return root->name.starts_with("SAItem") && root->Active(); };
        // The comparison on the right gives 0 or 1, so exactly one item has to fly in the second
        // case.
        EXPECT_EQ(std::ranges::count_if(World::Roots(), flies), what == Dealer_39::kLast);
    }
}

TEST_F(Rodave99Stage, AnotherPlayersPairingLeavesTheOwnHandAlone) {
    Dealt();
    Tell(R_39_BONEREMOD{.stUSER = {1, ""}, .lBONES = {kCovered, kCovered, kCovered}});
    // 27 is the number of {6, 6}, the first bone dealt to the player. Budi's covered bones must
    // not have been written over it.
    EXPECT_EQ(BoneNumber(PlayerUI::Me()->user.Handcard[0]), 27);
    EXPECT_EQ(PlayerUI::At(1)->lHand.size(), 3u);
    // The same message with the player's own serial does change the own hand.
    Tell(R_39_BONEREMOD{.stUSER = {0, ""}, .lBONES = {{1, 2}, {3, 4}, {6, 6}}});
    EXPECT_EQ(BoneNumber(PlayerUI::Me()->user.Handcard[0]), BoneNumber({1, 2}));
}

TEST_F(Rodave99Stage, EachChipIsCountedInOnePlaceOnly) {
    Dealt();
    const int64_t all = AllMoney();
    Step(IS_TURN_BET_1ST, false, 1);
    Bet(1, BTN_RAISE_POT, 40'000);
    Bet(0, BTN_CALL, 40'000);
    Bet(2, BTN_FOLD, 0);
    EXPECT_TRUE(PlayerUI::At(2)->user.IsFold);
    // The two bets and the fold have only moved gold from the seats to the pot.
    EXPECT_EQ(AllMoney(), all);
    Step(IS_TURN_BET_1ST_END);
    // The pot now holds three antes and two bets: 3 x 1'000 + 2 x 40'000 = 83'000.
    const int64_t pot = Rodave99()._potMoney, before = PlayerUI::At(1)->user.HaveMoney;
    // The result already contains Budi's gold including the pot. The table must pay it once in
    // total, either by taking over this amount or by adding the winnings, but not by doing both.
    R_39_GAMERESULT result{.stPOTMONEY = pot};
    result.lRESULT.push_back({.stUSER = {1, ""},
                              .stHAVEMONEY = {before + pot, pot},
                              .stRESULTMONEY = pot,
                              .nRANK = 1,
                              .stOPENDATA = {.lBONES = {{4, 5}, {0, 0}, {3, 6}}}});
    Tell(result);
    Step(IS_BONE_OPEN);
    Run(1);
    EXPECT_TRUE(PlayerUI::At(1)->lHand[0]->IsOpen());
    // Citra has folded, and those bones stay covered even when the others are opened.
    EXPECT_FALSE(PlayerUI::At(2)->lHand[0]->IsOpen());
    Step(IS_WINNER_ANI, false, 1);
    EXPECT_EQ(Rodave99()._potMoney, 0);
    // Listening starts only now, so the sounds of the winner's show above aren't in the list.
    const auto& heard = Listen();
    Step(IS_LAST_ANI);
    EXPECT_EQ(heard, (std::vector{SOUNDIDX::GAME_BET}));
    EXPECT_EQ(PlayerUI::At(1)->user.HaveMoney, before + pot);
    EXPECT_EQ(AllMoney(), all);
    // Clearing the table must give back all bones and also forget who has folded. Otherwise Citra
    // would enter the next hand as folded.
    Step(IS_CLEAR);
    Run(1);
    EXPECT_EQ(Lent(), 0);
    EXPECT_FALSE(PlayerUI::At(2)->user.IsFold);
}

// The player is all in, so Budi gets the side pot. Budi is no winner, because the side pot is less than Budi's bet.
TEST_F(Rodave99Stage, TheSidePotIsPaidLast) {
    Dealt();
    Step(IS_TURN_BET_1ST, false, 1);
    Bet(1, BTN_RAISE_X5, 600'000);
    Bet(2, BTN_CALL, 600'000);
    // Calls with everything the player has, which is less than the 600'000 of the others. The
    // difference is what becomes side money.
    Bet(0, BTN_CALL, PlayerUI::At(0)->user.HaveMoney);
    EXPECT_GT(Rodave99()._sideMoney, 0);
    Step(IS_TURN_BET_1ST_END);
    const int64_t pot = Rodave99()._potMoney, side = Rodave99()._sideMoney;
    R_39_GAMERESULT result{.stPOTMONEY = pot};
    // The two shares add up to the whole pot: the player gets what could be called, and Budi the
    // rest.
    result.lRESULT.push_back({.stUSER = {0, ""}, .stRESULTMONEY = pot - side, .nRANK = 1});
    result.lRESULT.push_back({.stUSER = {1, ""}, .stRESULTMONEY = side, .nRANK = 2});
    Tell(result);
    Step(IS_WINNER_ANI, false, 1);
    // The winner's show pays only the player's share, so what is left in the pot is exactly the
    // side money.
    EXPECT_EQ(Rodave99()._sideMoney, side);
    EXPECT_EQ(Rodave99()._potMoney, side);
    Step(IS_OTHERS_ANI, false, 2);
    Step(IS_OTHERS_ANI, false, 2);  // sent twice, paid once
    EXPECT_EQ(Rodave99()._potMoney, 0);
    Run(0.5);
    // The message is for the player. Budi's later payment must not replace it with a show of its
    // own.
    EXPECT_EQ(WinnerShow::Instance->object->FirstBelow<Label>()->Text(), TextOf(GAMELTEXTUIIDX::T_YOUWIN));
}

TEST_F(Rodave99Stage, JackpotPlateReappearsAfterTheOpeningShow) {
    OpenTable();
    Tell(R_JACKPOTOPEN<97>{.stMONEY = 50'000, .nTO_POS = kNoSeat});
    // The same plate is looked at twice, so the pointer is fetched once, before any time passes.
    const auto* plate = JackpotPlate::Instance->object->Find("pMove")->Get<Panel>();
    // The second time is added to the first: at 0.6 seconds the plate is invisible, and at 5.6
    // seconds it is fully visible again.
    for (const auto& [seconds, alpha] : {std::pair(0.6, 0), {5, 1}}) {
        Run(seconds);
        EXPECT_EQ(plate->Alpha(), alpha);
    }
}

// A player who takes the winner's seat during the show gets none of the money.
TEST_F(Rodave99Stage, JackpotIsNotPaidToANewPlayerOnTheWinnersSeat) {
    Dealt();
    const int64_t before = PlayerUI::At(1)->user.HaveMoney;
    const R_RESULTJACKPOT<97> won{
        .nISJACKPOT = 1, .nTO_POS = 1, .stJACKPOTMONEY = 50'000, .stHAVEMONEY = {before + 50'000, 49'000}};
    Tell(won);
    Step(IS_RESULT_JACKPOT);
    // The seat's own amount is right as soon as the step begins. `l_Money` is checked after nine
    // seconds, when the show is over.
    EXPECT_EQ(PlayerUI::At(1)->user.HaveMoney, before + 50'000);
    Run(9);
    EXPECT_EQ(PlayerUI::At(1)->l_Money, before + 50'000);
    // The plate shows the gain and not the gross amount, so what the seat has paid is taken off
    // the jackpot.
    EXPECT_EQ(PlayerUI::At(1)->object->FirstBelow<OutcomePlate>()->Amount(), 50'000 - PlayerUI::At(1)->user.Paid);
    // The second show is interrupted: Budi leaves and Hana takes the chair before the money has
    // arrived.
    Tell(won);
    Step(IS_RESULT_JACKPOT);
    Tell(R_CHAIRMOD<97>{.nNEXTSTATE = 1, .stFROM = Chair(1), .stTO = {.stUSER = {kWatcher, "Budi"}}});
    CHAIR<97> other = Chair(1);
    other.stUSER.szID = "Hana";
    Tell(R_CHAIRMOD<97>{.nNEXTSTATE = 2, .stFROM = {.stUSER = {kWatcher, "Hana"}}, .stTO = other});
    Run(9);
    EXPECT_EQ(PlayerUI::At(1)->szID(), "Hana");
    // Hana must have just the gold she sat down with. A show that remembers only the serial would
    // still give her the jackpot.
    EXPECT_EQ(PlayerUI::At(1)->l_Money, MoneyOf(1));
}

// The server may send the jackpot before the state of the table.
TEST_F(Rodave99Stage, ReconnectingDuringAJackpotShowsItsMoney) {
    OpenTable();
    Sit(3);
    // Budi's gold is 10'000 before the jackpot, and 10'000 + 50'000 = 60'000 with it.
    Tell(R_39_GAMERESULT{.lRESULT = {{.stUSER = {1, ""}, .stHAVEMONEY = {10'000, -1'000}}}});
    Tell(R_RESULTJACKPOT<97>{.nISJACKPOT = 1, .nTO_POS = 1, .stJACKPOTMONEY = 50'000, .stHAVEMONEY = {60'000, 49'000}});
    R_39_GAMESTATE state{.nSTEP = IS_RESULT_JACKPOT};
    // The state comes last but still names the gold from before the jackpot. It must not undo the
    // payment that was announced earlier.
    state.lUSERSTATE.push_back({.stUSER = {1, ""}, .stCURBET = {.stHAVEMONEY = {10'000, -1'000}}});
    Tell(state);
    Run(9);
    EXPECT_EQ(PlayerUI::At(1)->l_Money, 60'000);
}

TEST_F(Rodave99Stage, ThePotGrowsWithEachBetHoweverSoonTheNextOneFollows) {
    Dealt();
    for (const int serial : {1, 2}) {
        Bet(serial, BTN_CALL, 10'000);
        // The second bet follows after only 0.3 seconds, so the pot has to add both even if the
        // first one is still being shown.
        Run(0.3);
    }
    // The three antes and two bets make 3'000 + 2 x 10'000 = 23'000. A hundred units are one gold,
    // so the label reads 230G.
    driver.Expect("objPot", "230G");
}

TEST_F(Rodave99Stage, RaisesAreOfferedBySizeOfThePot) {
    Dealt();
    BetManager& bar = *BetManager::instance;
    Offer({BTN_FOLD, BTN_CALL, BTN_RAISE}, 40'000);
    EXPECT_TRUE(bar.Offers(BTN_CALL));
    EXPECT_TRUE(bar.IsRaiseActive());
    // Once the player has acted, the raises must go, or a second tap could send another bet for
    // the same turn.
    Bet(0, BTN_CALL, 40'000);
    EXPECT_FALSE(bar.IsRaiseActive());
    Offer({BTN_BOOKINGFOLD, BTN_BOOKINGCALL, BTN_BOOKINGANYCALL});
    EXPECT_TRUE(bar.Offers(BTN_BOOKINGANYCALL));
    // No check follows, because the table only has to survive these numbers, whether or not it
    // knows such a button.
    for (const int idx : {0, 17, 19, 23, 255}) Tell(R_BET_BOOKING<39>{.nBTNIDX = idx, .nISBOOKING = 1});
    // The pot is now 3'000 + 40'000 + 200'000 = 243'000.
    Bet(1, BTN_RAISE_POT, 200'000);
    Offer({BTN_RAISE});  // the player has less than three times the pot
    Run(0.1);
    EXPECT_TRUE(driver.CanTap("PotBtnClick1"));
    EXPECT_FALSE(driver.CanTap("PotBtnClick2"));
    auto* amount = Object::Make("amount")->Add<Label>();
    // The small font is for long texts: amounts above 10'000'000, and those that aren't whole
    // gold, such as 123'456 with its rest of 56. Exactly 10'000'000 still gets the large font.
    for (const auto& [call, size] : {std::pair(10'000'001, 18), {123'456, 18}, {123'400, 25}, {10'000'000, 25}}) {
        BetManager::SetBetBtnText(amount, call);
        EXPECT_EQ(amount->FontSize(), size) << call;
    }
    // An amount of 0 hides the label instead of showing a zero on the button.
    BetManager::SetBetBtnText(amount, 0);
    EXPECT_FALSE(amount->object->Active());
    // Somebody who only watches must get no buttons, even if the server offers some.
    OpenTable(kWatcher);
    Offer({BTN_FOLD, BTN_CALL, BTN_RAISE}, 40'000);
    EXPECT_FALSE(BetManager::instance->Offers(BTN_CALL));
}

TEST_F(Rodave99Stage, TappingANameShowsTheWinningsSinceJoining) {
    OpenTable();
    Sit(2);
    PlayerUI::At(1)->UpdateUserMoney(700'000, -2'500);
    // The first tap replaces the name with the winnings, and the second one brings the name back.
    // -2'500 units are -25 gold.
    for (const bool gap : {true, false}) {
        driver.Tap("GapMoney#1");
        EXPECT_EQ(Reads(1, "-25G"), gap);
        EXPECT_EQ(Reads(1, "Budi"), !gap);
    }
}

// A player who sits down after the antes has to wait for the next hand.
TEST_F(Rodave99Stage, WaitingSignIsOnlyForNewcomersMidHand) {
    const std::string waits = TextOf(LTEXTRODAVE99IDX::T_WATTING);
    Dealt();
    Tell(R_39_GAMESTATE{.nSTEP = IS_TURN_BET_1ST, .lUSERSTATE = {{.stUSER = {0, ""}}}});
    EXPECT_FALSE(Reads(0, waits)) << "the player already takes part in this hand";
    Step(IS_CLEAR);
    Tell(R_CHAIRMOD<97>{.nNEXTSTATE = 2, .stTO = Chair(4)});
    EXPECT_FALSE(Reads(0, waits));
    // Here the player watches first and sits down when the antes are already being paid, which is
    // too late for this hand.
    OpenTable(kWatcher);
    Sit(2);
    Step(IS_BLIND_BETTING);
    CHAIR<97> watching = Chair(4, 1);
    watching.stUSER.nSERIAL = kWatcher;
    Tell(R_CHAIRMOD<97>{.nNEXTSTATE = 2, .stFROM = watching, .stTO = Chair(4)});
    EXPECT_TRUE(Reads(4, waits));
}

TEST_F(Rodave99Stage, CuttingInstructionsRemainAfterTheOfferEnds) {
    OpenTable();
    Sit(3);
    // Both conditions matter: the text alone could be left over from a message that is now hidden.
    const auto reads = [](LTEXTRODAVE99IDX line) {
        return World::Find("message_")->Active() && World::Find("m_lbShuffle")->Get<Label>()->Text() == TextOf(line);
    };
    Step(IS_BASIC_SHUFFLE);
    Tell(R_39_SHUFFLEBTN{1});
    EXPECT_TRUE(reads(LTEXTRODAVE99IDX::T_CHOOSE_SHUFFLE));
    // 0 withdraws the offer. Nobody has begun to cut yet, so the message must vanish with it.
    Tell(R_39_SHUFFLEBTN{0});
    EXPECT_FALSE(World::Find("message_")->Active());
    Tell(R_39_SHUFFLEBTN{1});
    // The player has been chosen to cut. The offer that ends now belongs to the earlier choice, so
    // it must not take away the instructions for dragging.
    Step(IS_USER_SHUFFLE, false, 0);
    Tell(R_39_SHUFFLEBTN{0});
    EXPECT_TRUE(reads(LTEXTRODAVE99IDX::T_DRAGE_SHUFFLE));
}

TEST_F(Rodave99Stage, ADraggedBoneStaysInItsRow) {
    Dealt();
    CardManagerUI& bones = *CardManagerUI::instance;
    const auto& hand = PlayerUI::players[0]->lHand;
    Input::MovePointer({0, 0});
    bones.SetDrag(hand[2].get());
    Run(0.05);
    EXPECT_TRUE(hand[2]->IsDraggable());
    // The pointer is beyond the row, and the bone follows it only as far as the place of the first
    // bone.
    EXPECT_EQ(hand[2]->object->LocalPosition().x, hand[0]->Place().at.x);
    // Null ends the drag. The bone then needs a moment to slide back to its own place.
    bones.SetDrag(nullptr);
    Run(0.5);
    EXPECT_EQ(hand[2]->object->LocalPosition().x, hand[2]->Place().at.x);
}

TEST_F(Rodave99Stage, WatcherJoiningMidHandSeesTheCurrentTable) {
    OpenTable(kWatcher);
    Sit(3);
    // The state's pot counts as it stands. Adding up the bets of the three seats would give
    // 120'000 instead of 83'000.
    R_39_GAMESTATE state{.nSTEP = IS_TURN_BET_1ST, .stSUN = {6, ""}, .stPOTMONEY = 83'000};
    for (int serial = 0; serial < 3; ++serial)
        state.lUSERSTATE.push_back({.stUSER = {serial, ""},
                                    .nDIE = serial == 2,
                                    .lBONES = {kCovered, kCovered, kCovered},
                                    .stCURBET = {.stHAVEMONEY = {460'000, -40'000}, .stTOTALBETMONEY = 40'000}});
    Tell(state);
    // The hand of the folded player is shown as well, so there are 3 x 3 bones.
    EXPECT_EQ(Lent(), 9);
    EXPECT_EQ(PlayerUI::At(1)->user.HaveMoney, 460'000);
    EXPECT_TRUE(PlayerUI::At(2)->user.IsFold);
    EXPECT_EQ(Rodave99()._potMoney, 83'000);
    Tell(state);  // the same state sent again doubles nothing
    EXPECT_EQ(Lent(), 9);
    // This bet is added to the 40'000 in the state.
    Tell(R_BETTING<39>{.stUSER = {1, ""}, .nBTNIDX = BTN_CALL, .stBETMONEY = 5'000, .stTOTALBETMONEY = 5'000});
    Run(1);
    // 40'000 + 5'000 = 45'000, shown as 450 gold. The total in the bet message covers only the bet
    // itself, so it must not replace the amount from the state.
    EXPECT_TRUE(Reads(1, "450G"));
}

TEST_F(Rodave99Stage, BothOrdersOfStateAndResultEndInTheSameTable) {
    // Plays the same end of a hand on a new table each time, so that only the order of the two
    // messages differs. It returns Budi's gold and what is left in the pot.
    const auto winnersMoney = [this](bool stateFirst) {
        OpenTable();
        Sit(3);
        // The state says that the payment is already under way, but it shows the gold from before
        // it: 10'000, and 10'000 + 3'000 = 13'000 in the result.
        R_39_GAMESTATE state{.nSTEP = IS_OTHERS_ANI, .stPOTMONEY = 3'000};
        for (int serial = 0; serial < 3; ++serial)
            state.lUSERSTATE.push_back({.stUSER = {serial, ""},
                                        .lBONES = {{1, 1}, {2, 2}, {3, 3}},
                                        .stCURBET = {.stHAVEMONEY = {10'000, -1'000}}});
        const R_39_GAMERESULT result{.lRESULT = {{.stUSER = {1, ""},
                                                  .stHAVEMONEY = {13'000, 2'000},
                                                  .stRESULTMONEY = 3'000,
                                                  .nRANK = 1,
                                                  .stOPENDATA = {.lBONES = {{1, 1}, {2, 2}, {3, 3}}}}},
                                     .stPOTMONEY = 3'000};
        if (stateFirst) Tell(state);
        Tell(result);
        if (!stateFirst) Tell(state);
        // By this step everything must be settled, whatever has been shown until then.
        Step(IS_LAST_ANI);
        return std::pair{PlayerUI::At(1)->user.HaveMoney, Rodave99()._potMoney};
    };
    EXPECT_EQ(winnersMoney(true), std::pair(int64_t{13'000}, int64_t{0}));
    EXPECT_EQ(winnersMoney(false), winnersMoney(true));
}

TEST_F(Rodave99Stage, NewcomerFreesNoOtherSeatAndATipIsPaid) {
    OpenTable();
    Sit(2);
    // `stFROM` is left at its defaults, since the newcomer had no seat before. It must not be
    // mistaken for the player's chair with serial 0.
    Tell(R_CHAIRMOD<97>{.nNEXTSTATE = 2, .stTO = Chair(4)});
    EXPECT_EQ(PlayerUI::Me(), PlayerUI::At(0));
    EXPECT_EQ(PlayerUI::At(4)->szID(), "Eka");
    // The message names the gold after the tip, so the 500 must not be taken off again.
    Tell(R_SENDTO_TIP<97>{.stUSER = {1, ""}, .stHAVEMONEY = {7'000, -500}, .stTIP = 500});
    EXPECT_EQ(PlayerUI::At(1)->user.HaveMoney, 7'000);
    // This list names only the first player. A seat missing from it has to be emptied, even though
    // no message said that Budi left.
    Sit(1);
    EXPECT_TRUE(PlayerUI::At(1)->szID().empty()) << "the list of all seats no longer names Budi";
}

TEST_F(Rodave99Stage, SeatRetakenWhileItEmptiesReturnsToItsPlace) {
    OpenTable();
    Sit(2);
    Tell(R_CHAIRMOD<97>{.nNEXTSTATE = 1, .stFROM = Chair(1), .stTO = {.stUSER = {kWatcher, "Budi"}}});
    // After 0.2 seconds the seat is still moving away. The list below then gives it back to Budi,
    // so that movement must be stopped and undone.
    Run(0.2);
    Sit(2);
    Run(1);
    EXPECT_EQ(PlayerUI::At(1)->lbMoney->OwnPanel()->object->LocalPosition(), Vec3());
}

TEST_F(Rodave99Stage, PlayersHistoryLinesStayMarkedAfterStandingUp) {
    OpenTable();
    Sit(2);
    Tell(R_39_HISTORYMSG{{"Ana: +120G", "Budi: -120G"}});
    // When the history is opened below, the player has no seat any more. The mark must therefore
    // not depend on who sits at the table at that moment.
    CHAIR<97> watching = Chair(0, 1);
    watching.stUSER.nSERIAL = kWatcher;
    Tell(R_CHAIRMOD<97>{.nNEXTSTATE = 1, .stFROM = Chair(0), .stTO = watching});
    AddPopupManagers();
    PANEL_HISTORY::GetInstance()->OnOpen();
    Run(0.1);
    const auto marked = PANEL_HISTORY::GetInstance()->object->AllBelow<Sprite>(false);
    // Only Ana's line is marked, and Budi's is not.
    EXPECT_EQ(std::ranges::count(marked, "PLATE_ROW_ON", &Sprite::SpriteName), 1);
}

TEST_F(Rodave99Stage, DebugLogListsTheTablesMessages) {
    OpenTable();
    Sit(2);
    std::string read;
    // The lambda writes to `read`, a local variable, so the old sink has to be put back before the
    // test ends.
    const auto sink = std::exchange(EngineLog::sink, [&](const std::string& line) { read += line + "\n"; });
    auto& table = *World::First<RoomTable>();
    // The receiver is given the table's own map of handlers. It has to log a message and still
    // pass it on, which the check of the pot below confirms.
    table.object->Add<Rodave99LogUIEventReceiver>(table.m_evtFuncDic);
    // Empties the text first, so each call returns just the lines that its own action has caused.
    const auto lines = [&](const std::function<void()>& happens) {
        read.clear();
        happens();
        return read;
    };
    // No ante was paid on this table, so the bet is all there is: 1'000'000 - 500 = 999'500, and
    // the pot is 500.
    EXPECT_EQ(lines([] { Bet(1, BTN_CALL, 500); }),
              "UpdateUserMoney() card info :  beforeMoney : 1000000 // afterMoney : 999500 // serial : 1\n"
              "[Betting] Serial : 1, BetMoney : 500, TotalMoney : 500, PotMoney : 500, MoveTime : 1\n"
              "[Rodave99GameMain] Betting(), Seiral : 1 , HaveMoney : 999500\n"
              "[SetPotGold]\nOffAllTimer()\n");
    EXPECT_EQ(Rodave99()._potMoney, 500) << "the table handles the logged message, too";
    EXPECT_EQ(lines([] { Step(IS_TURN_BET_1ST_END); }),
              "OffAllTimer()\n[CollectPlayerBetMoney] potMoney : 500\n[BetBooking] BtnIdx : 0, IsOnOff : False\n");
    EXPECT_EQ(lines([] { Step(IS_DIVIDE, true); }), "[SetBoneScore]\n[ActiveMixBtn] isActive : True\n");
    EXPECT_EQ(lines([] { Step(IS_GAMEEND); }),
              "OffAllTimer()\n[ActiveBetBg] isActive : False\n[ActiveBetBg] isActive : False\n");
    EXPECT_EQ(lines([] { Step(IS_CARD_SET, true); }), "[EnableMixTimer] time : 0\n");
    // There are no bones yet, so the wish to mix is only logged, together with the count of 0.
    EXPECT_EQ(lines([] { Announce(MixWanted{}); }),
              "[Rodave99GameMain] SetMixBone, user.Handcard.Count가 3이상이 아닙니다. Count : 0\n");
    EXPECT_EQ(lines([] {
                  Tell(R_EMOSEND<97>{kNames[1], 4});
              }),
              "[ChatEmoticon] nserial : 1 , bmyserial : False , nEmoindex : 4\n");
    // A deal that names nobody must be logged and then ignored.
    EXPECT_EQ(lines([] { Tell(R_39_DIVIDE{}); }),
              "[Rodave99Desipatcher] Divide, rDivide.lUSERS.Count가 0이하 입니다. Count : 0\n");
    EngineLog::sink = sink;
}

TEST_F(Rodave99Stage, EachKindOfSoundHasItsChannel) {
    OpenTable();
    Sound& sound = *Sound::Instance;
    // Three sounds are started one after the other. Each has a source of its own, so none of them
    // cuts off another, and only the background music repeats.
    sound.EssentialEffPlay(SOUNDIDX::GAME_START);
    sound.DMWinPlay(SOUNDIDX::RESULT_WIN, 1);
    sound.DMBGPlay();
    EXPECT_TRUE(sound.asEssentialEffClip->IsPlaying());
    EXPECT_EQ(sound.asDMWINClip->clip->name, "RESULT_WIN");
    EXPECT_EQ(sound.asDMBGMClip->clip->name, "DM_BG");
    EXPECT_TRUE(sound.asDMBGMClip->loop);
    EXPECT_FALSE(sound.asDMLoopBGMClip->IsPlaying());
    // Only paths that begin with "sound/" are counted, so "text/CLICK" is left out although its
    // name is the same.
    EXPECT_EQ(Sound::assetSoundcClipSount({"sound/CLICK", "text/CLICK", "sound/DM_BG"}), 2);
}

// Most of these messages have no check of their own. The test is passed if the table neither
// crashes nor stops on them.
TEST_F(Rodave99Stage, NumbersThatMakeNoSenseDoNoHarm) {
    Dealt();
    // The table has seven chairs with the serials 0 to 6, so 7 is the first one past the end.
    for (const int serial : {-1, 7, 12, 100, 255}) {
        Step(IS_TURN_BET_1ST, false, serial);
        Step(IS_WINNER_ANI, false, serial);
        Tell(R_BETTING<39>{.stUSER = {serial, ""}, .nBTNIDX = 255, .stPOTMONEY = -5});
        Tell(R_GIVEUP<39>{.stUSER = {serial, ""}});
        Tell(R_CURRENTSUN<97>{.stUSER = {serial, ""}});
        Tell(R_39_BONEREMOD{.stUSER = {serial, ""}, .nJOKBO = 77});
        Tell(R_CHAIRMOD<97>{.nNEXTSTATE = serial, .stFROM = {.stUSER = {serial, "x"}}, .stTO = {.stUSER = {99, "x"}}});
    }
    Step(static_cast<GAME_STEP_RODAVE99>(200));
    // Sixty bones with impossible halves go to one seat, and a bone goes to a chair that doesn't
    // exist.
    Deal(R_39_CARDADD{}, &R_39_CARDADD::lUSER, {{1, List<stBONE>(60, stBONE{-3, 900})}, {9, {{1, 1}}}});
    Deal(R_39_DIVIDE{}, &R_39_DIVIDE::lUSERS, {});
    Run(3);
    // A hand never grows beyond four bones, however many the server names.
    EXPECT_EQ(PlayerUI::At(1)->lHand.size(), 4u);
    Tell(R_39_GAMERESULT{.lRESULT = {{.stUSER = {1, ""}, .nRANK = 255, .stOPENDATA = {.nJOKBO = 99}}}});
    Step(IS_BONE_OPEN);
    Run(2);
}

}  // namespace
