// Tests what needs no table: the practice server's rules, the cuts of the bones, and the heaps of coins.
#include <gmock/gmock.h>

#include <numeric>

#include "games/rodave99/bets/chips.h"
#include "games/rodave99/shows/cut.h"
#include "server/rooms/rodave_hand.h"

namespace {

using testing::ElementsAre;
using enum BTN_IDX_RODAVE99;

// Names a bone by its two halves. The tests here put the smaller half first.
int Number(int first, int second) { return BoneNumber({first, second}); }

TEST(Rodave99Rules, BonesHaveOneNumberEach) {
    // There and back again for all 28 numbers, which also shows that no two numbers share a bone.
    for (int number = 0; number < 28; ++number) EXPECT_EQ(BoneNumber(BoneOf(number)), number);
}

TEST(Rodave99Rules, SpecialHandsBeatPairs) {
    // Each of these bones has six pips: 0+6, 1+5, 2+4 and 3+3.
    const Bones six{Number(0, 6), Number(1, 5), Number(2, 4), Number(3, 3)};
    const Bones twin{Number(0, 0), Number(1, 1), Number(5, 5), Number(6, 6)};
    // Few pips in all: 1+2+3+3 makes 9. The hand below has 12+11+10+10, which is 43.
    const Bones small{Number(0, 1), Number(0, 2), Number(0, 3), Number(1, 2)};
    const Bones big{Number(6, 6), Number(5, 6), Number(4, 6), Number(5, 5)};
    // Only the last digit of a pair counts. 12+7 is 19 and gives 9, and 9+0 gives 9 too, so both
    // pairs are nines.
    const Bones nines{Number(6, 6), Number(3, 4), Number(3, 6), Number(0, 0)};
    // The pairs give 9 (12+7) and 8 (3+5), so this is no special hand.
    const Bones plain{Number(6, 6), Number(3, 4), Number(1, 2), Number(0, 5)};
    // Listed from the weakest to the strongest, because the loop compares each hand with the one
    // before it.
    const std::pair<Bones, JOKBO> hands[] = {{plain, JOKBO::NONE},  {nines, JOKBO::DOUBLE}, {big, JOKBO::BIG},
                                             {small, JOKBO::SMALL}, {twin, JOKBO::TWIN},    {six, JOKBO::SIXDEVIL}};
    for (size_t i = 0; i < std::size(hands); ++i) {
        EXPECT_EQ(JudgeBones(hands[i].first).jokbo, hands[i].second);
        if (i) {
            EXPECT_GT(JudgeBones(hands[i].first), JudgeBones(hands[i - 1].first));
        }
    }
}

TEST(Rodave99Rules, NoMoneyIsLostOrMade) {
    std::mt19937 random(99);
    // A call is listed twice, so it comes up in about two of six picks and more hands get past the
    // first bets.
    constexpr BTN_IDX_RODAVE99 kActions[] = {BTN_FOLD, BTN_CHECK, BTN_CALL, BTN_CALL, BTN_RAISE_POT, BTN_RAISE_X5};
    // Includes an empty stack and some below the ante of 1,000, so that players who can't pay in
    // full are covered.
    std::vector<int64_t> stacks{5'000, 600, 0, 1'000, 250'000, 77'777, 3};
    const auto all = [&] { return std::accumulate(stacks.begin(), stacks.end(), int64_t{0}); };
    const int64_t money = all();
    for (int game = 0; game < 200 && std::ranges::count_if(stacks, [](int64_t one) { return one > 0; }) > 1; ++game) {
        RodaveHand hand(stacks, game % 7, 1'000, random);
        hand.PayAntes();
        for (int round = 0; round < 2; ++round) {
            hand.Deal();
            hand.OpenBets();
            for (int acts = 0; hand.turn >= 0; ++acts) {
                // A limit against a betting round that never ends, which would otherwise hang the
                // test.
                ASSERT_LT(acts, 100);
                hand.Act(kActions[random() % std::size(kActions)]);
            }
            // With one player left there is nobody to bet against, so the second round is skipped.
            if (hand.Left() < 2) break;
        }
        std::set<int> dealt;
        // Inserting fails for a bone that is already in the set, so this finds a bone that was
        // dealt twice.
        for (const auto& chair : hand.chairs)
            for (const int bone : chair.bones) EXPECT_TRUE(dealt.insert(bone).second);
        hand.Settle();
        // What a player didn't bet plus what he won becomes his stack for the next game.
        for (size_t i = 0; i < stacks.size(); ++i) stacks[i] = hand.chairs[i].stack + hand.chairs[i].won;
        ASSERT_EQ(all(), money);
        if (std::ranges::count_if(stacks, [](int64_t one) { return one > 0; }) < 2)
            stacks = {5'000, 600, 0, 1'000, 250'000, 77'777, 3};
    }
}

TEST(Rodave99Rules, ARaiseCostsWhatItsButtonSays) {
    std::mt19937 random(7);
    RodaveHand hand({10'000, 10'000, 10'000}, 0, 1'000, random);
    hand.PayAntes();
    hand.Deal();
    hand.OpenBets();
    // Three antes make a pot of 3,000, which is the price of the first raise. That brings the pot
    // to 6,000, the price of the second.
    for (const int64_t pot : {3'000, 6'000}) EXPECT_EQ(hand.Act(BTN_RAISE_POT), pot);
    // The third player has bet nothing yet, so the call costs the full 6,000 of the last raise.
    EXPECT_EQ(hand.Act(BTN_CALL), 6'000);
}

TEST(Rodave99Rules, ALargerRaiseIsCalledOnlyWithStrongerBones) {
    struct Case {
        const char* name;
        Bones bones;
        bool callsPot, callsThreePots;
    };
    // A pair is worth the last digit of its pips. With three bones the best pair counts: pips of
    // 2, 0 and 4 give 6, and a last bone of 5 or 6 gives 7 or 8.
    const Case cases[] = {
        {"three, best pair 6", {Number(1, 1), Number(0, 0), Number(0, 4)}, false, false},
        {"three, best pair 7", {Number(1, 1), Number(0, 0), Number(0, 5)}, true, false},
        {"three, best pair 8", {Number(1, 1), Number(0, 0), Number(0, 6)}, true, true},
        {"3 and 0", {Number(0, 1), Number(0, 2), Number(5, 5), Number(0, 0)}, false, false},
        {"8 and 8", {Number(2, 6), Number(0, 0), Number(3, 5), Number(4, 6)}, true, false},
        {"9 and 8", {Number(6, 6), Number(3, 4), Number(1, 2), Number(0, 5)}, true, true},
        {"special hand of 6 and 3", {Number(0, 1), Number(0, 2), Number(0, 3), Number(1, 2)}, true, true},
    };
    std::mt19937 random(7);
    for (const auto& [name, bones, callsPot, callsThreePots] : cases)
        for (const auto& [raise, calls] : {std::pair(BTN_RAISE_POT, callsPot), {BTN_RAISE_X3, callsThreePots}}) {
            RodaveHand hand({100'000, 100'000}, 0, 1'000, random);
            hand.PayAntes();
            hand.OpenBets();
            // No bones are dealt. Both chairs get the same ones, so it doesn't matter whose turn
            // it is.
            for (auto& chair : hand.chairs) chair.bones = bones;
            // Asked before the raise, when there is nothing to pay, so even the weakest bones are
            // worth going on with.
            EXPECT_TRUE(hand.IsWorthACall(hand.turn)) << "a check is free";
            hand.Act(raise);
            EXPECT_EQ(hand.IsWorthACall(hand.turn), calls) << name << ", button " << static_cast<int>(raise);
        }
}

TEST(Rodave99Rules, RequestedEqualScoresAreDealt) {
    std::mt19937 random(7);
    RodaveHand hand({10'000, 10'000, 10'000}, 0, 1'000, random);
    // Has to come before the deals, since it decides which bones they give.
    hand.MakeEqual();
    hand.PayAntes();
    hand.Deal();
    hand.Deal();
    // Puts each hand into its best pairs first, because the bones are dealt in no useful order for
    // judging.
    for (auto& chair : hand.chairs) chair.bones = BestPairs(chair.bones);
    EXPECT_EQ(JudgeBones(hand.chairs[0].bones), JudgeBones(hand.chairs[1].bones));
}

TEST(Rodave99Rules, CuttingSwapsTheChosenRunsOfBones) {
    // In `above`, the run 5 to 9 changes places with 10 to 15. The six bones of the second run now
    // fill places 5 to 10, and the five of the first fill 11 to 15. In `below`, the second run
    // lies to the left: places 2 to 6 hold 5 to 9, and places 7 to 9 hold 2 to 4.
    const Row28 above = CutRow({5, 9, 10, 15}), below = CutRow({5, 9, 2, 4});
    EXPECT_EQ(above[5], 10);
    EXPECT_EQ(above[10], 15);
    EXPECT_EQ(above[11], 5);
    EXPECT_EQ(below[2], 5);
    EXPECT_EQ(below[7], 2);
    EXPECT_EQ(below[9], 4);
    EXPECT_EQ(CutRow({0, 3, 4, 27})[0], 4);  // 0 is the first place in the row
}

TEST(Rodave99Rules, ImpossibleCutsChangeNothing) {
    Row28 whole;
    std::iota(whole.begin(), whole.end(), 0);
    // In order: no places at all, a gap between the runs, a first run that ends before it starts,
    // runs that overlap at 8 and 9, an end past the last place 27, and a start outside the row.
    for (const R_39_SHUFFLEANI& cut :
         {R_39_SHUFFLEANI{255, 255, 255, 255}, R_39_SHUFFLEANI{5, 9, 12, 15}, R_39_SHUFFLEANI{9, 5, 10, 15},
          R_39_SHUFFLEANI{5, 9, 8, 15}, R_39_SHUFFLEANI{5, 9, 10, 28}, R_39_SHUFFLEANI{5, 9, 255, 4}})
        EXPECT_EQ(CutRow(cut), whole);
}

TEST(Rodave99Rules, CoinsAddUpToTheAmount) {
    EXPECT_THAT(CoinStacks(5), ElementsAre("COIN_S_1_5"));
    EXPECT_THAT(CoinStacks(1'000), ElementsAre("COIN_G_10_1"));
    // The numbers in a name are the coin's value and the height of the stack. Here 1×5, 1×10 and
    // 10×1 make 25 coins' worth of G, at 100 each.
    EXPECT_THAT(CoinStacks(2'500), ElementsAre("COIN_G_1_5", "COIN_G_1_10", "COIN_G_10_1"));
    EXPECT_THAT(CoinStacks(3'125), ElementsAre("COIN_S_1_5", "COIN_S_1_10", "COIN_S_10_1", "COIN_G_1_1", "COIN_G_1_10",
                                               "COIN_G_1_10", "COIN_G_10_1"));
    // G gives 5+40+300 times 100, which is 34,500, and K gives 2+10 times 100,000. Together that
    // is 1,234,500, so the last 67 get no coins.
    EXPECT_THAT(CoinStacks(1'234'567),
                ElementsAre("COIN_G_1_5", "COIN_G_10_4", "COIN_G_100_3", "COIN_K_1_2", "COIN_K_10_1"));
    EXPECT_THAT(CoinStacks(150'000'000'000), ElementsAre("COIN_M_100_5", "COIN_M_100_10"));
    EXPECT_EQ(CoinStacks(9'999'999'999'999'999).size(), 14u);
    // No amount, or a negative one, gives no stacks.
    EXPECT_TRUE(CoinStacks(0).empty());
    EXPECT_TRUE(CoinStacks(-5).empty());
}

}  // namespace
