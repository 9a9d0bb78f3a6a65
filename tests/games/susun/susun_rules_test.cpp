// Tests the rules of Susun without a table.
#include <gtest/gtest.h>

#include <numeric>
#include <set>
#include <sstream>

#include "server/rooms/susun_showdown.h"
#include "tests/games/susun/susun_deck.h"

namespace {

uint32_t Score(const char* cards) { return TraceJokbo_05().GetJokboScore(Deck(cards)); }

// Returns one character per card in the order given, with x for a card that makes the hand.
// isHitCard tells about the hand scored last, so GetJokboScore has to run first on the same
// object.
std::string HitsOf(const char* cards) {
    const auto hand = Deck(cards);
    TraceJokbo_05 judge;
    judge.GetJokboScore(hand);
    std::string hits;
    for (size_t i = 0; i < hand.size(); ++i) hits += judge.isHitCard(i) ? 'x' : '.';
    return hits;
}

// Each row has a hand, its score and the cards that count. In "8D 8C AH KS QD" only the pair is
// marked, while "QD KC AH 2S 3D" has nothing but its ace. The last two rows are front lines of
// three cards.
TEST(SusunRules, EachHandHasItsValueAndTheCardsThatMakeIt) {
    const struct {
        const char* cards;
        uint32_t score;
        const char* hits;
    } cases[] = {
        {"AD KD QD JD 10D", 0x90E01, "xxxxx"}, {"KS QS JS 10S 9S", 0x80D08, "xxxxx"},
        {"5C 4C 3C 2C AC", 0x80502, "xxxxx"},  {"7D 7C 7H 7S 2D", 0x70700, "xxxx."},
        {"9D 9C 9S 4H 4S", 0x694B0, "xxxxx"},  {"KH 9H 7H 4H 2H", 0x50D04, "xxxxx"},
        {"10D 9C 8H 7S 6D", 0x40A01, "xxxxx"}, {"AD 2C 3H 4S 5D", 0x40501, "xxxxx"},
        {"8D 8C 8H KD 2C", 0x30807, "xxx.."},  {"AD AC KH KS 2D", 0x2ED3C, "xxxx."},
        {"8D 8C AH KS QD", 0x10800, "xx..."},  {"QD KC AH 2S 3D", 0xDCB210, "..x.."},
        {"4D 3C 2H", 0x321000, "x.."},         {"2D 2C 2H", 0x30207, "xxx"},
    };
    for (const auto& [cards, score, hits] : cases) {
        SCOPED_TRACE(cards);
        EXPECT_EQ(Score(cards), score);
        EXPECT_EQ(HitsOf(cards), hits);
    }
}

// The cards that count come first and their number is returned. "9D 4C KH 4S 2D" gives 4C 4S and
// 2. An ace goes to the end of a straight up to the ace, but to the start of A 2 3 4 5.
TEST(SusunRules, TheCardsThatMakeAHandComeFirst) {
    const struct {
        const char *cards, *sorted;
        int hits;
    } cases[] = {{"9D 4C KH 4S 2D", "4C 4S 2D KH 9D", 2},
                 {"AD QC 10H KS JD", "10H JD QC KS AD", 5},
                 {"5D 4C AH 2S 3D", "AH 2S 3D 4C 5D", 5}};
    for (const auto& [cards, sorted, hits] : cases) {
        TraceJokbo_05 judge;
        judge.GetJokboScore(Deck(cards));
        std::vector<int> all;
        EXPECT_EQ(judge.GetHitCardsInfo(all), hits) << cards;
        EXPECT_EQ(all, Deck(sorted)) << cards;
    }
    auto hand = Deck("KS 7D 7C 7H 7S");
    EXPECT_EQ(TraceJokbo_05::GetEntryOfFourCards(hand), 1);
    EXPECT_EQ(TraceJokbo_05::GetNumJustOneCard(hand), 12);
    EXPECT_EQ(TraceJokbo_05::GetCardFromPat(hand, 3, 1), Deck("7S")[0]);
    // Sorts in place by suit in the order D, C, H, S, so it has to come after the checks that use
    // the old order. KS stays before 7S, as it was.
    TraceJokbo_05::SortCardsPattern(hand);
    EXPECT_EQ(hand, Deck("7D 7C 7H KS 7S"));
}

// A hand that isn't special has the code 0, as in the last row.
TEST(SusunRules, SpecialHandsHaveTheirCodes) {
    const std::pair<const char*, int> cases[] = {
        {"AD 2C 3H 4S 5D 6C 7H 8S 9D 10C JH QS KD", 1}, {"KS QS JS 10S 9S 7D 7C 7H 2D 2C AD 4C 6H", 2},
        {"2D 4D 6D 8D 10D 3C 5C 7C 9C JC 2H 4H 6H", 3}, {"10D 9C 8H 7S 6D 6C 5H 4S 3D 2C KD QH JS", 4},
        {"2D 2C 5D 5C 7D 7C 9D 9C JD JC KD KC 3H", 5},  {"KS QS JS 10S 9S 7D 6D 5D 4D 3D AC AH 2C", 6},
        {"KS QS JS 10S 9S 7D 7C 5D 4D 3C AC AH 2C", 7}, {"KS QS JS 10S 9S 7D 7C 7H 7S 3C AC AH 2C", 8},
        {"KD KC KH KS 2D 7D 7C 7H 7S 3C AC JH 2C", 9},  {"AD KC 9H 7S 5D QD JC 8H 6S 4D 2C 2H 2S", 10},
        {"AD KC QH 9S 7D QD JC 8H 6S 4D 2C 2H 3S", 0},
    };
    for (const auto& [cards, code] : cases) EXPECT_EQ(TraceJokbo_05().GetSPJokboScore(Deck(cards)), code) << cards;
    // Index 4 is the row with the six pairs, so a new row before it would change the hand tested
    // here. Its middle line, JD JC 9D 9C, beats 5D 5C 2D 2C in the back, which would be a foul in
    // an ordinary hand.
    EXPECT_FALSE(SusunHand({Deck(cases[4].first)}).IsFouled(0)) << "a hand of six pairs is never a foul";
}

// Both lines of a wrong pair are marked. In the second row, two pairs of eights with A and K
// differ by J and Q, so back and middle get an X. Equal lines are in order, as the two flushes K 9
// 7 4 2 show. The last row is a dragon, which is right in any order.
TEST(SusunRules, LinesInTheWrongOrderAreMarked) {
    const struct {
        const char* cards;
        const char* marks;  // back, middle, front
    } cases[] = {
        {"8D 8C AD KC QH 8H 8S AC KD JH 4D 3C 2H", "OOO"},  {"8H 8S AC KD JH 8D 8C AD KC QH 4D 3C 2H", "XXO"},
        {"AD KC 9H 7S 5D 6D 6C 8H JS 4D 2C 3H QS", "XXO"},  {"KD 9D 7D 4D 2D KC 9C 7C 4C 2C 3H 5H 8S", "OOO"},
        {"KD 9D 7D 4D 2D KC 9C 7C 5C 2C 3H 6H 8S", "XXO"},  {"10D 9C 8H 7S 6C 10S 9D 8C 7H 6H 2D 3C KH", "XXO"},
        {"KD KC 2D 3C 5H QD QC 4D 6C 8H AD AC 9S", "XXX"},  {"KD KC 2D 3C 5H QD 10C 4D 6C 8H JD JC 9S", "OXX"},
        {"2D AC 4H 3S 9D 6C 7H 8S 5D 10C JH QS KD", "OOO"},
    };
    for (const auto& [cards, marks] : cases) {
        const LineOrder order = CheckOrder(Deck(cards));
        std::string seen;
        for (const bool right : order.right) seen += right ? 'O' : 'X';
        EXPECT_EQ(seen, marks) << cards;
    }
}

// The jackpot aces take the place of AD and must still complete the dragon. A card that is face
// down makes the hand count as not in order.
TEST(SusunRules, JackpotAcesCountAsAcesAndHiddenCardsAreNoHand) {
    auto cards = Deck("AD 2C 3H 4S 5D 6C 7H 8S 9D 10C JH QS KD");
    cards[0] = kJackpotAces;
    EXPECT_TRUE(CheckOrder(cards).dragon);
    EXPECT_EQ(InDragonOrder({cards.rbegin(), cards.rend()}), cards);
    cards[3] = kFaceDown;
    EXPECT_FALSE(CheckOrder(cards).IsInOrder());
}

// In the first row, the flush K 9 6 5 3 is enough for the back line. AD then pairs with AS in the
// middle, and the queens are free for the front. A flush with AD would leave the queens for the
// middle line.
TEST(SusunRules, FrontLineGetsTheHighestPairThatTheOthersCanSpare) {
    const std::pair<const char*, const char*> cases[] = {
        {"AD KD 9D 6D 5D QS QC 7S 3D 2S AS 10C 8C", "10C QC QS"},  // the lower flush leaves a pair of aces
        {"KS 9S 7S 4S 2S QD QC 8H 6D 3C AD AC 5H", "8H QC QD"},
        {"9S 8D 7C 6H 5S AD AC KD KC 3H 2D JC 10H", "6H KC KD"},
        {"2S 9S 7S 4S 5S 3D 3C 8H 6D 8C AD QC JH", "AD 3C 3D"},
        {"KD KC QD QC 4S 5H 5C 2S 7D 8H 9C JS 3D", "8H 9C JS"},   // two pairs are needed in the back line
        {"2D 4D 6D 8D 10D 3C 5C 7C 9C JC 2H 4H 6H", "2H 4H 6H"},  // three flushes are a special hand
        {"8S 6D 9S 10H 7D QC 3D 5D KS KC 6H KH KD", "QC 5D 6H"},  // four kings stay together
    };
    for (const auto& [cards, front] : cases) {
        const SusunHand hand({Arrange(Deck(cards))});
        const auto wanted = Deck(front);
        EXPECT_TRUE(std::ranges::is_permutation(hand.Line(0, kFrontLine), wanted)) << cards;
    }
}

TEST(SusunRules, TwoHundredHandsAreArrangedRightAndTheirMoneyAddsUp) {
    int arrangements = 0, pairsInFront = 0;
    for (unsigned seed = 1; seed <= 200; ++seed) {
        SCOPED_TRACE(seed);
        std::mt19937 random(seed);
        // Deals to 2, 3 or 4 seats in turn: seed 1 gives 3, seed 2 gives 4 and seed 3 gives 2.
        SusunHand hand(DealSusun(2 + static_cast<int>(seed) % 3, random));
        std::set<int> all;
        for (auto& cards : hand.hands) {
            const auto arranged = Arrange(cards);
            ASSERT_TRUE(std::ranges::is_permutation(arranged, cards));
            ASSERT_TRUE(CheckOrder(arranged).IsInOrder());
            ++arrangements;
            pairsInFront += CheckOrder(arranged).ranks[kFrontLine] > 0;
            // Puts the arranged cards back into the hand, because the comparisons and the showdown
            // below work on its lines.
            cards = arranged;
            all.insert(cards.begin(), cards.end());
        }
        ASSERT_EQ(all.size(), hand.hands.size() * kSlots);
        // What one seat wins from another, the other must lose. A seat compared with itself must
        // therefore give 0.
        for (int line = 0; line < kLines; ++line)
            for (int seat = 0; seat < hand.Seats(); ++seat)
                for (int other = 0; other < hand.Seats(); ++other)
                    ASSERT_EQ(hand.LineWon(seat, other, line), -hand.LineWon(other, seat, line));

        // Some players can't pay all that they lose.
        std::vector<SusunShowdown::Player> players;
        for (int seat = 0; seat < hand.Seats(); ++seat) players.push_back({{seat, ""}, 100 * (seat + 1)});
        SusunShowdown showdown(hand, players, 100);
        showdown.Specials();
        for (const int part : {1, 2, 3}) showdown.Line(part);
        showdown.Scoops();
        int64_t sum = 0;
        for (int seat = 0; seat < hand.Seats(); ++seat) {
            // Nobody may end below 0, and the totals must add up to 0. When a loser can't pay in
            // full, the winners have to get less by the same amount.
            ASSERT_GE(showdown.players[seat].money, 0);
            ASSERT_EQ(showdown.players[seat].money, players[seat].money + showdown.players[seat].total);
            sum += showdown.players[seat].total;
        }
        ASSERT_EQ(sum, 0);
    }
    // A wide check on how Arrange plays: a share of 51 to 67 percent of the hands with at least a
    // pair in front passes.
    EXPECT_NEAR(100 * pairsInFront / arrangements, 59, 8);
}

}  // namespace
