/*
 * Checks the rules objects of the table for two on their own, without a scene or a server. Cards
 * are written as text, such as 10S, and the checker's results are turned back into text for
 * comparison. Most tests go through a list of cases with one checker: Table first lays the trick,
 * then the checker judges or searches a hand against it. The checker keeps its state between
 * calls, so the order of calls matters.
 */
#include <gtest/gtest.h>

#include "games/tienlen_solo/rules/ante.h"
#include "games/tienlen_solo/rules/checker.h"
#include "tests/games/tienlen_solo/solo_deck.h"

namespace {

using enum PT_ZIVIZED;

struct SoloRules : testing::Test {
    CHECK_ZIVIZED_02 checker;
    // Records the plays of one trick, which are separated by commas.
    void Table(const std::string& plays) {
        // Forgets the trick of the previous case, because one checker serves all cases of a test.
        checker.clear();
        std::istringstream in(plays);
        // Empty text yields no play, so the trick then starts with nothing to beat.
        for (std::string play; std::getline(in, play, ',');)
            checker.Record(SoloDeal(play), static_cast<int>(checker.Check_pattern(SoloDeal(play))));
    }
    std::string Picked() const { return Written(checker.m_vtResultCard); }
};

TEST_F(SoloRules, CardsFormPatterns) {
    // Four equal cards form a pattern only with a fifth card. The two rows of thirteen differ only
    // in the suit of the ten, and that alone changes the pattern.
    const struct {
        const char* cards;
        PT_ZIVIZED pattern;
    } cases[] = {{"10S JS QS KS AS", PT_ROYAL_SF},
                 {"JH QH KH AH 2H", PT_NORMAL_SF},
                 {"3C 4D 5C 6C 7C", PT_STRAIGHT},
                 {"3C 5C 7C 9C KC", PT_FLUSH},
                 {"7S 7C 7D 7H KS", PT_QUADRUPLE},
                 {"3S KS KC KD KH", PT_QUADRUPLE},
                 {"4S 4C 4D JS JC", PT_FULLHOUSE},
                 {"4S 4C JS JC JD", PT_FULLHOUSE},
                 {"7S 7C 7D 7H", PT_NULL},
                 {"9S 9H", PT_PAIR},
                 {"9S 10S", PT_NULL},
                 {"", PT_NULL},
                 {"3S 4C 5S 6C 7S 8C 9S 10C JS QC KS AC 2S", PT_STRAIGHT13},
                 {"3S 4C 5S 6C 7S 8C 9S 10D JS QC KS AC 2S", PT_STRAIGHT13_FLUSH}};
    for (const auto& one : cases) EXPECT_EQ(checker.Check_pattern(SoloDeal(one.cards)), one.pattern) << one.cards;
}

// The number of cards must match the table, and suits rise from spades through clubs and diamonds
// to hearts. So 9S 9H beats 9C 9D by its heart, and a straight up to 7H beats one up to 7D. In a
// full house the three equal cards decide, in four of a kind the four.
TEST_F(SoloRules, OnlyPlaysThatBeatTheTableAreAllowed) {
    const struct {
        const char *table, *mine;
        bool allowed;
    } cases[] = {{"", "3S", true},
                 {"", "3S 4S", false},
                 {"9C 9D", "9S 9H", true},
                 {"9S 9H", "9C 9D", false},
                 {"2C", "2D", true},
                 {"2C", "2S", false},
                 {"2C", "7S 7C 7D 7H KS", false},
                 {"3S 4C 5S 6C 7D", "9S 9H", false},
                 {"3S 4C 5S 6C 7D", "3C 5C 7C 9C JC", true},
                 {"3S 4C 5S 6C 7D", "3C 4D 5C 6D 7H", true},
                 {"3C 5C 7C 9C JC", "4S 5D 6S 7S 8D", false},
                 {"4S 4C JS JC JD", "5S 5C 5D AS AC", false},  // three fives against three jacks
                 {"5S 5C 5D AS AC", "4S 4C JS JC JD", true},
                 {"3S KS KC KD KH", "4S 4C 4D 4H 2H", false},
                 {"9S 10C JS QC KD,3C 5C 7C 9C JC", "4H 6H 8H 10H QH", false},  // the king of the straight still counts
                 {"9S 10C JS QC KD,3C 5C 7C 9C JC", "4H 6H 8H 10H AH", true},
                 {"9S 10C JS QC KD,4S 4C 4D 6S 6C", "5S 5C 5D 3S 3C", true}};  // a full house sets a new card to beat
    for (const auto& one : cases) {
        Table(one.table);
        EXPECT_EQ(checker.is_Regist(SoloDeal(one.mine)), one.allowed) << one.mine << " on " << one.table;
    }
}

// On a straight up to the nine, the search passes over the one from eight to queen but finds the
// one from ten to ace. Four of a kind takes the lowest other card along and puts it last: 3S, not
// 9S.
TEST_F(SoloRules, FiveCardPlayIsFoundForTheTable) {
    const struct {
        const char *hand, *table, *picked;
    } cases[] = {{"3S 4C 5S 6C 7D 8H", "", "3S 4C 5S 6C 7D"},
                 {"3S 4C 4D 5S 6C 7D", "", ""},  // a number held twice breaks the run
                 {"7D 6C 5S 4C 3S", "", ""},     // a run is found only in ascending order
                 {"3H 5H 7H 9H JH KH", "", "3H 5H 7H 9H JH"},
                 {"3H 5H 7H 9H JH KH", "4H 6H 8H 10H AH", "3H 5H 7H 9H JH"},
                 {"3C 5C 7C 9C JC KC", "4H 6H 8H 10H AH", ""},
                 {"8S 9C 10S JC QD", "5S 6C 7S 8C 9D", ""},
                 {"10S JC QD KS AC", "5S 6C 7S 8C 9D", "10S JC QD KS AC"},
                 {"4S 4C 4D 6S 6C 9D", "", "4S 4C 4D 6S 6C"},
                 {"3S 7S 7C 7D 7H 9S", "4S 4C 4D 6S 6C", "7S 7C 7D 7H 3S"},
                 {"3S 4C 5S 6C", "", ""}};
    for (const auto& one : cases) {
        Table(one.table);
        EXPECT_EQ(checker._checkFiveCard(SoloDeal(one.hand)) != PT_NULL, *one.picked != 0) << one.hand;
        EXPECT_EQ(Picked(), one.picked) << one.hand << " on " << one.table;
    }
}

TEST_F(SoloRules, QuickPicksListThePlaysInTheHand) {
    using enum PlayRules::List;
    // Gives one digit for each list, in the order of jokboList. The run from three to eight holds
    // two straights, 3 to 7 and 4 to 8, hence the leading 2. The lists aren't cleared between
    // calls, and the case with the short hand relies on that.
    const auto kinds = [&](const char* hand) {
        checker.SetJokboList(SoloDeal(hand));
        std::string counts;
        for (const auto& list : checker.jokboList) counts += std::to_string(list.size());
        return counts;
    };
    EXPECT_EQ(kinds("3S 4C 5S 6C 7D 8H"), "20000000");
    EXPECT_EQ(kinds("3S 7S 7C 7D 7H"), "00010011");
    EXPECT_EQ(kinds("3S 7S"), "00010011") << "a short hand doesn't change the lists";
    EXPECT_EQ(kinds("7S 7C 7D 7H 7S"), "00000011") << "no deck has two sevens of spades, but a server might send them";
    EXPECT_EQ(kinds("9H 10H JH QH KH AH"), "22001100");
    checker.clear();
    EXPECT_TRUE(checker.jokboList[kStraightFlushes].empty());
}

// Raised cards only name the rank; the pair itself is taken from the hand in its order. With 3S,
// 8C and 8D raised, the result is 8S 8C, although 8S wasn't raised.
TEST_F(SoloRules, RaisedCardsBecomeAMatchingPair) {
    const CardList hand = SoloDeal("3S 8S 8C 8D 9S");
    Table("6S 6C");
    checker.lSelect = SoloDeal("8S");
    EXPECT_EQ(checker.Get_auto_jokbo(hand), PT_NULL);
    checker.lSelect = SoloDeal("3S 8C 8D");
    EXPECT_EQ(checker.Get_auto_jokbo(hand), PT_PAIR);
    EXPECT_EQ(Picked(), "8S 8C");
    EXPECT_EQ(checker.Get_auto_jokbo(SoloDeal("8S 8C")), PT_NULL)
        << "the first card of the hand doesn't count, so there is no pair";
    // The same cards are still raised here, but a single card on the table asks for no pair.
    Table("6S");
    EXPECT_EQ(checker.Get_auto_jokbo(hand), PT_NULL);
}

// An ante that requires 0 doesn't lower the limit: 0, 900, 400 and 700 give 400. The answer is 0
// for 3, for which no ante was added.
TEST(SoloAnte, LimitIsTheLeastGoldAnyAnteRequires) {
    ANTE_02 antes;
    for (const int least : {0, 900, 400, 700}) antes.Add(2, least + 1, least, 1);
    EXPECT_EQ(antes.GetLimitAnti(2), 400);
    EXPECT_EQ(antes.GetLimitAnti(3), 0);
}

}  // namespace
