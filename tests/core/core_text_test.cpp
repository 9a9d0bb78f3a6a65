/*
 * Checks the texts of the program: numbered table files, the choice of language, written times and
 * the word filters. Some tests write small table files into the data folder through the fixture
 * and read them back, so their expected values follow from input shown beside them. Others walk
 * through the real tables in each language and compare them with language 0, whose placeholders
 * serve as the pattern. The chosen language and the resource folder are shared state, so a test
 * sets what it needs before it reads.
 */
#include <algorithm>
#include <cctype>

#include "core/store/config.h"
#include "core/text/phrases.h"
#include "core/text/slang_filter.h"
#include "core/text/tables/app.h"
#include "core/text/tables/card_table.h"
#include "core/text/tables/domino.h"
#include "core/text/tables/holdem.h"
#include "core/text/tables/rodave99.h"
#include "core/text/tables/tienlen_solo.h"
#include "core/text/tables/zivized.h"
#include "core_fixture.h"

namespace {

class Texts : public FreshDevice {
protected:
    // ASSERT_TRUE leaves only this function when the write fails. The calling test is marked as
    // failed but still runs on, without its table.
    void Ship(const std::string& name, const std::string& text) {
        Resources::SetFolder(Files::data);
        ASSERT_TRUE(Files::Replace(Files::data / "Text" / (name + ".txt"), text));
        Resources::SetFolder(Files::data);
    }
};

TEST_F(Texts, TableLinesConsistOfNumberAndText) {
    // The position of a line decides its index, not its number: the line numbered 7 is read as
    // index 1. Blank lines don't count. Commas, tabs and spaces around number and text are
    // dropped, and a written \n becomes a line break. A line with a number but no text gives
    // "null", while an index past the end gives an empty text.
    Ship("LINES", "0,One\r\n\r\n\n7\tTwo, and, more\n2,,\t Three \\n next \n3\n4,,\n,5,Last");
    ASSERT_TRUE(LTEXTRODAVE99::Init("Text/LINES"));
    LTEXTRODAVE99::Reset(2);
    TextLines lines;
    ASSERT_TRUE(lines.Init("Text/LINES"));
    // Both languages name the same file, so the result doesn't depend on the language that is set.
    constexpr TextSource same{{"Text/LINES", "Text/LINES"}};
    const char* expected[] = {"One", "Two, and, more", "Three \n next", "null", "null", "Last", "", ""};
    for (int i = 0; i < 8; ++i) EXPECT_EQ(lines.Get(same, i), expected[i]) << i;
    EXPECT_EQ(lines.Get(same, -1), "");
}

TEST_F(Texts, MissingTableIsReadOnceAvailable) {
    constexpr TextSource late{{"Text/LATE", "Text/LATE_ID"}};
    TextLines lines;
    // Neither file exists yet. This failed read must not be remembered as an empty table, or the
    // second Get couldn't return "Here".
    EXPECT_EQ(lines.Get(late, 0), "");
    Ship("LATE", "0,Here");
    Ship("LATE_ID", "0,Sudah");
    EXPECT_EQ(lines.Get(late, 0), "Here");
    lines.Reset(late, 1);
    // Only the numbers 0 and 1 have a file. The number 2 must stay with the last one instead of
    // going back to the first.
    lines.Reset(late, 2);
    EXPECT_EQ(lines.Get(late, 0), "Sudah");
}

// Returns the placeholders and marks of a text, such as @nick, {0} and [-].
std::vector<std::string> Places(const std::string& text) {
    std::vector<std::string> places;
    for (size_t at = 0; (at = text.find_first_of("@{[", at)) != std::string::npos;) {
        size_t end = at + 1;
        // A word after @ ends before the first character that is neither letter nor digit. A
        // bracket ends after the first } or ], whichever comes: for "{0}", end moves from 1 to 3,
        // where the character before it is the }. An unclosed bracket runs to the end of the text.
        while (end < text.size() &&
               (text[at] == '@' ? std::isalnum(text[end]) : text[end - 1] != '}' && text[end - 1] != ']'))
            ++end;
        places.push_back(text.substr(at, end - at));
        at = end;
    }
    // A translation may put its placeholders in another order, so they are compared sorted.
    // Duplicates stay in the list, so each must occur equally often.
    std::ranges::sort(places);
    return places;
}

// Language 0 has to come first, because its texts fill the list that later languages are compared
// with. T_MAX is taken as the number of texts. The index just past the last must be empty, so a
// surplus line in a file is noticed, and "null" marks a line whose text was forgotten.
template <class Index>
void CheckEveryLanguage() {
    const int count = static_cast<int>(Index::T_MAX);
    std::vector<std::string> first;
    for (int language = 0; language < kLanguageCount; ++language) {
        TextTable<Index>::Reset(language);
        EXPECT_EQ(TextTable<Index>::get(count), "") << kTextSource<Index>.files[language];
        for (int i = 0; i < count; ++i) {
            const auto text = TextTable<Index>::get(i);
            EXPECT_TRUE(!text.empty() && text != "null") << kTextSource<Index>.files[language] << " " << i;
            if (language == 0)
                first.push_back(text);
            else
                EXPECT_EQ(Places(text), Places(first[i])) << text;
        }
    }
}

TEST_F(Texts, EveryTextExistsInEveryLanguage) {
    CheckEveryLanguage<LTEXTUIIDX>();
    CheckEveryLanguage<GAMELTEXTUIIDX>();
    CheckEveryLanguage<DOMINOLTEXTUIIDX>();
    CheckEveryLanguage<LTEXTHOLDEMIDX>();
    CheckEveryLanguage<LTEXTTIENLENIDX>();
    CheckEveryLanguage<LTEXTTIENLENSOLOIDX>();
    CheckEveryLanguage<LTEXTRODAVE99IDX>();
}

// The language's number may come from a server.
TEST_F(Texts, UnknownLanguageNumberMeansTheNearestOne) {
    // Numbers below 0 count as 0, and those past the last language count as the last: -3 gives
    // "eng" and 200 gives "indo". With just one text to choose from, that one is returned for each
    // number.
    const std::pair<int, const char*> cases[]{{-3, "eng"}, {0, "eng"}, {1, "indo"}, {200, "indo"}};
    for (const auto& [number, expected] : cases) {
        Config::setInt(CONFIGIDX::LANGUAGE, number);
        EXPECT_STREQ(ByLanguage({"eng", "indo"}), expected) << number;
        EXPECT_STREQ(ByLanguage({"eng"}), "eng") << number;
        EXPECT_EQ(InLanguage("", Ending::kFigure), expected) << number;
    }
}

// The code looks for "Mission" or "Misi" in the name of a rule, and fills in the placeholders.
TEST_F(Texts, TextsContainTheWordsAndPlaceholdersTheCodeNeeds) {
    for (int language : {0, 1}) {
        LTEXTUI::Reset(language);
        LTEXTHOLDEM::Reset(language);
        LTEXTTIENLEN::Reset(language);
        using H = LTEXTHOLDEMIDX;
        // These labels must be the same in both languages, letter for letter.
        const std::pair<H, const char*> buttons[] = {
            {H::T_BET_BTN_CHECK, "Check"},     {H::T_BET_BTN_CHECKFOLD, "Check/Fold"}, {H::T_BET_BTN_FOLD, "Fold"},
            {H::T_BET_BTN_CALL, "Call"},       {H::T_BET_BTN_RAISE, "Raise"},          {H::T_BET_BTN_RAISE_OK, "OK"},
            {H::T_BET_BTN_ANYCALL, "Any Call"}};
        for (const auto& [index, text] : buttons) EXPECT_EQ(LTEXTHOLDEM::get(index), text);
        EXPECT_EQ(LTEXTTIENLEN::get(LTEXTTIENLENIDX::LANGUAGE) == "English", language == 0);
        EXPECT_NE(LTEXTTIENLEN::get(LTEXTTIENLENIDX::T_OPTION_1).find(language ? "Misi" : "Mission"),
                  std::string::npos);

        using U = LTEXTUIIDX;
        // Places returns a sorted list, so the expected names must be sorted too: "@gold" before
        // "@nick", and "[-]" before "{0}". The whole list is compared, so an extra placeholder
        // fails as well as a missing one.
        const std::pair<U, std::vector<std::string>> places[] = {
            {U::M_MAX_MESSAGE_COUNT_EXPLANATION, {"@count1", "@count2"}},
            {U::M_GOLD_SEND_LIMIT_COUNT, {"@count1", "@count2"}},
            {U::M_FACEBOOK_REWARD_NOTICE, {"@count"}},
            {U::M_FACEBOOK_LOGIN_REWARD_PR, {"@money"}},
            {U::M_USERINFO_COMMISSION_GOLD, {"@count"}},
            {U::M_MAINSAFELEVEL, {"@level"}},
            {U::M_MAINSAFEMONEY, {"@money"}},
            {U::M_MAINQEUST, {"@quest"}},
            {U::M_SAVEMONEYAFTERSALE, {"@bonus"}},
            {U::T_SAVEMONEY_MSG2, {"@gold"}},
            {U::M_BLOCKFRIEND, {"@nickname"}},
            {U::M_BLOCKSENDMESSAGE, {"@nickname"}},
            {U::T_WELCOME_PHRASE, {"@gold", "@nick"}},
            {U::MINIGAME_SNAIL_TIMER_1, {"{0}"}},
            {U::MINIGAME_BIGBET_CHECK, {"[-]", "{0}"}}};
        for (const auto& [index, expected] : places) EXPECT_EQ(Places(TextOf(index)), expected) << TextOf(index);
    }
}

TEST(Times, AreWrittenInHoursOrInMinutes) {
    // 3725.9 seconds are one hour, two minutes and 5.9 seconds, and the fraction is cut off, not
    // rounded. The first figure may grow to three digits, and InMinutes doesn't carry into hours.
    // Negative times are written as zero.
    EXPECT_EQ(InHours(3725.9), "01:02:05");
    EXPECT_EQ(InHours(360'000), "100:00:00");
    EXPECT_EQ(InMinutes(125.9), "02:05");
    EXPECT_EQ(InMinutes(6000), "100:00");
    EXPECT_EQ(InMinutes(-3), "00:00");
}

TEST_F(Texts, TheFilterMasksListedWords) {
    // The line that starts with // is a remark and adds no words. The last word is split into two
    // literals because a "d" right after \xBC would be read as another hex digit.
    Ship("WORDS",
         "// bad remark\nBad\nab\nabcd\nit's\n\nd\xC3\xBC"
         "d\n");
    CIMPL words("Text/WORDS");
    // Case is ignored, also for Ü. Dots between the letters are skipped and masked with them, but
    // a space or an emoji breaks the word. The longest entry wins: "abcdx" loses "abcd", while
    // "abcx" loses just "ab". Each character gives one O, so the four bytes of "DÜD" become three.
    const std::pair<const char*, const char*> cases[] = {{"this is bad", "this is OOO"},
                                                         {"b.a.d", "OOOOO"},
                                                         {"B-A d", "B-A d"},
                                                         {"..bAd!", "..OOO!"},
                                                         {"abcdx abcx", "OOOOx OOcx"},
                                                         {"remark it's", "remark it's"},
                                                         {"D\xC3\x9C"
                                                          "D é",
                                                          "OOO é"},
                                                         {"", ""},
                                                         {"\xF0\x9F\x98\xA1 b\xF0\x9F\x98\xA1"
                                                          "ad",
                                                          "\xF0\x9F\x98\xA1 b\xF0\x9F\x98\xA1"
                                                          "ad"}};
    for (const auto& [text, masked] : cases) EXPECT_EQ(words.filterSlang(text), masked);
    EXPECT_TRUE(words.hasSlang("xbad"));
    EXPECT_FALSE(words.hasSlang("ba"));

    Ship("Slang", "abc\n");
    // This filter is stricter about what matches: capitals and dotted spellings stay as they are.
    // Two words in a row are both masked.
    EXPECT_EQ(Slang::Filter("xabcabc ABC a.bc"), "xOOOOOO ABC a.bc");
}

TEST_F(Texts, FilterDoesNotMaskOrdinaryWords) {
    EXPECT_TRUE(CSlangFilter::hasSlang("you IDIOT"));
    EXPECT_TRUE(CSlangFilter::hasSlang("dasar b-a-n-g-s-a-t"));
    EXPECT_TRUE(CSlangFilterName::hasSlang("GameMaster7"));
    // Harmless words can contain rude ones, such as "ass" in "classic" and "crap" in "scrap", so
    // entries added to the list must leave these lines unchanged.
    for (const char* line :
         {"A classic pass, closer than the assistant's scrap!", "Selamat pagi, detail kemenanganmu bagus",
          "Nice hand, well played", "badminton begonia babysitter", "Terima kasih, sampai jumpa"})
        EXPECT_EQ(CSlangFilter::filterSlang(line), line);
}

}  // namespace
