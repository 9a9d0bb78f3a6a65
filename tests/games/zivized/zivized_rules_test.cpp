/*
 * Checks the rules by calling the checker directly, with no table or server. The fixture takes the
 * table's place: it answers the checker's questions about the own hand, a last card and a duel,
 * and it records plays for the next one to beat. The tests go from recognizing patterns to
 * comparing plays, listing the possible ones and offering hints. The last one lets hints play
 * against each other with shuffled hands.
 */
#include <gtest/gtest.h>

#include <random>

#include "games/zivized/cards/checker.h"
#include "tests/games/zivized/zivized_deck.h"

namespace {

using enum PT_ZIVIZED;

struct Rules : testing::Test {
    CHECK_ZIVIZED_01 checker;
    CardList hand;
    bool lastCard = false, duel = false;
    void SetUp() override {
        // The callbacks read the members whenever the checker asks, so a test can change hand,
        // lastCard or duel later without setting them again.
        checker.ownHand = [this] { return hand; };
        checker.someoneHoldsOneCard = [this] { return lastCard; };
        checker.isDuel = [this] { return duel; };
    }
    void Table(const std::string& cards) {
        // Drops the earlier plays, so each case starts afresh. With an empty text nothing lies on
        // the table and the player leads.
        checker.clear();
        if (!cards.empty()) Play(cards);
    }
    void Play(const std::string& cards) {
        checker.Record(Deal(cards), static_cast<int>(checker.Check_pattern(Deal(cards))));
    }
};

TEST_F(Rules, CardsFormPatterns) {
    // clang-format off
    const struct { const char* cards; PT_ZIVIZED pattern; } cases[] = {
        {"3D 4C 5H 6S 7D", PT_STRAIGHT},   {"JC QD KS AH 2C", PT_STRAIGHT}, {"3D 4D 5D 6D 8D", PT_FLUSH},
        {"9C 9D 9S 4H 4C", PT_FULLHOUSE},  {"4H 4C 9C 9D 9S", PT_FULLHOUSE}, {"5D 5C 5H 5S 3D", PT_QUADRUPLE},
        {"3D 5C 5H 5S 9D", PT_NULL},       {"3D 4C 5H 6S 8D", PT_NULL},      {"5H 6H 7H 8H 9H", PT_NORMAL_SF},
        {"JS QS KS AS 2S", PT_NORMAL_SF},  {"10H JH QH KH AH", PT_ROYAL_SF}, {"AD 2C 3H 4S 5D", PT_NULL},
        {"7C 7D 7H 7S", PT_NULL},          {"7C 7D 7H", PT_TRIPLE},          {"7C 7D", PT_PAIR},
        {"7C 8D", PT_NULL},                {"7C", PT_SINGLE},                {"", PT_NULL},
        {"3D 4C 5D 6C 7D 8C 9D 10C JD QC KD AC 2D", PT_STRAIGHT13},
        {"3D 4S 5D 6C 7D 8C 9D 10C JD QC KD AC 2D", PT_STRAIGHT13_FLUSH},
        {"3D 3S 5D 6C 7D 8C 9D 10C JD QC KD AC 2D", PT_NULL}};
    // clang-format on
    for (const auto& one : cases) EXPECT_EQ(checker.Check_pattern(Deal(one.cards)), one.pattern) << one.cards;
    // With low twos J Q K A 2 is no longer a straight, but 2 3 4 5 6 becomes one.
    checker.rank.twoDown = true;
    EXPECT_EQ(checker.Check_pattern(Deal("JC QD KS AH 2C")), PT_NULL);
    EXPECT_EQ(checker.Check_pattern(Deal("2C 3D 4S 5H 6C")), PT_STRAIGHT);
}

TEST_F(Rules, OnlyPlaysThatBeatTheTableAreAllowed) {
    // clang-format off
    const struct { const char *table, *mine; bool allowed; } cases[] = {
        {"", "3D", true},
        {"9D 9S", "9C 9H", false},              {"9D 9S", "10D 10C", true},
        {"9D 9S", "3D", false},                 {"2D", "2C", true},
        {"2D", "3C 3D", false},                 {"2D", "5D 5C 5H 5S 3D", true},
        {"2D", "9C 9D 9S 4H 4C", false},        {"2D 2C", "5D 5C 5H 5S 3D", false},
        {"3H 5H 7H 9H KH", "3S 5S 6S 7S 9S", true}, {"3H 5H 7H 9H KH", "3D 5D 7D 9D AD", false},
        {"3H 5H 7H 9H KH", "4H 6H 8H 10H AH", true}, {"5D 6D 7C 8C 9C", "5S 6C 7D 8D 9H", true},
        {"5D 6D 7C 8C 9C", "4D 5C 6S 7D 8D", false}, {"5D 6D 7C 8C 9C", "3D 4D 5D 6D 8D", true},
        {"6D 6C 6H 6S 2D", "7D 7C 7H 7S 3D", true},  {"7D 7C 7H 7S 3D", "6D 6C 6H 6S 2D", false},
        {"5H 6H 7H 8H 9H", "6S 7S 8S 9S 10S", true}};
    // clang-format on
    for (const auto& one : cases) {
        Table(one.table);
        EXPECT_EQ(checker.is_Regist(Deal(one.mine)), one.allowed) << one.mine << " on " << one.table;
    }
}

TEST_F(Rules, OnlyTheLastPlayHasToBeBeaten) {
    Table("2S");
    // Four of a kind beats the single two. From then on the two no longer matters, and the nines
    // just have to beat the fives.
    Play("5D 5C 5H 5S KD");
    EXPECT_TRUE(checker.is_Regist(Deal("9D 9C 9H 9S 3D")));
    Table("10D JC QH KS AC");
    Play("3S 5S 6S 7S 9S");
    EXPECT_TRUE(checker.is_Regist(Deal("4S 8S 10S JS KS")));
    // The beaten straight stays in the list, though the comparison no longer looks at it.
    EXPECT_EQ(checker.GetPatternList().size(), 2u);
}

TEST_F(Rules, OnlyTheHighestSingleIsAllowedAgainstALastCard) {
    hand = Deal("3D 8C KS");
    lastCard = true;
    EXPECT_FALSE(checker.is_Regist(Deal("8C")));
    EXPECT_TRUE(checker.is_Regist(Deal("KS")));
    EXPECT_EQ(checker.GetAutoJokbo(), PT_SINGLE);
    EXPECT_EQ(checker.m_vtResultCard, Deal("KS"));
    // A duel lifts the limit, so the 8C is allowed although the hand still holds the KS.
    duel = true;
    EXPECT_TRUE(checker.is_Regist(Deal("8C")));
}

TEST_F(Rules, PossiblePlaysAreListedByKind) {
    checker.SetJokboList(Deal("3D 3C 3H 7S 7D 9C"));
    // Pairs of one rank share an entry, two cards at a time: 3D 3C and 3C 3H, with the 3C in both.
    EXPECT_EQ(checker.jokboList[checker.kPairs][0].cards, Deal("3D 3C 3C 3H"));
    EXPECT_EQ(checker.jokboList[checker.kTriples][0].cards, Deal("3D 3C 3H"));
    EXPECT_EQ(checker.jokboList[checker.kFullHouses][0].cards, Deal("3D 3C 3H 7S 7D"));
    checker.SetJokboList(Deal("10H JH QH KH AH 9H"));
    EXPECT_EQ(checker.jokboList[checker.kRoyals][0].cards, Deal("AH KH QH JH 10H"));
    EXPECT_EQ(checker.jokboList[checker.kStraightFlushes][0].cards, Deal("KH QH JH 10H 9H"));
    // AH KH QH JH 9H would be a flush too, but hearts that already form straight flushes aren't
    // listed again as flushes.
    EXPECT_TRUE(checker.jokboList[checker.kFlushes].empty());
}

TEST_F(Rules, HintOffersAPlayThatBeatsTheTable) {
    // clang-format off
    const struct { const char *hand, *table, *offered; } cases[] = {
        {"9D 9C 9S", "5D 5H", "9D 9C"},
        {"4D 5C 6H 7S 8D KD KC", "", "8D 7S 6H 5C 4D"},
        {"6D 6C 6H 6S 3D 2H", "2D", "6D 6C 6H 6S 3D"},
        {"3D 8C KS", "7D", "8C"},
        {"3D 8C KS", "2D", ""},
        {"3S 5S 6S 7S 9S", "4S 8S 10S JS KS", ""},
        {"3S 5S 6S 7S 9S", "4H 8H 10H JH KH", "9S 7S 6S 5S 3S"}};
    // clang-format on
    for (const auto& one : cases) {
        hand = Deal(one.hand);
        checker.SetJokboList(hand);
        // The lists were made before Table() clears the checker, so clear() must not empty them.
        Table(one.table);
        EXPECT_EQ(checker.GetAutoJokbo() != PT_NULL, *one.offered != 0) << one.hand;
        EXPECT_EQ(checker.m_vtResultCard, Deal(one.offered)) << one.hand << " on " << one.table;
    }
}

TEST_F(Rules, HintsAreAlwaysAllowedPlays) {
    std::mt19937 random(7);
    CardList deck;
    for (int i = 0; i < 52; ++i) deck.push_back({i % 13 + 1, i / 13 + 1});
    for (int round = 0; round < 400; ++round) {
        std::shuffle(deck.begin(), deck.end(), random);
        checker.clear();
        for (int seat = 0; seat < 4; ++seat) {
            // Seat 3 gets cards 39 to 51 of the shuffled deck, so the four hands share no card.
            hand = {deck.begin() + seat * 13, deck.begin() + seat * 13 + 13};
            checker.SetJokboList(hand);
            const PT_ZIVIZED pattern = checker.GetAutoJokbo();
            // No hint means a pass: the last play stays on the table, and the next seat has to
            // beat it.
            if (pattern == PT_NULL) continue;
            ASSERT_EQ(checker.Check_pattern(checker.m_vtResultCard), pattern);
            ASSERT_TRUE(checker.is_Regist(checker.m_vtResultCard));
            checker.Record(checker.m_vtResultCard, static_cast<int>(pattern));
        }
    }
}

}  // namespace
