/*
 * Checks the text helpers for money, numbers, labels and mail addresses against tables of inputs
 * and exact results. Money is counted in silver, and 100 silver make 1 gold. Most helpers are
 * static and need no scene. The last test adds the same class to an object as a component and runs
 * frames to watch a label count.
 */
#include "core/store/config.h"
#include "core/text/global_functions.h"
#include "core_fixture.h"
#include "protocol/main/records.h"

namespace {

using G = cGlobalFunctions;
using Money = FreshDevice;

TEST_F(Money, ReadsAsGoldAndSilver) {
    // Large amounts drop their silver: 999 still shows 99S, but 123,456 reads 1,234G without the
    // 56S. The minus sign stands before the colour.
    const std::pair<int64_t, const char*> plain[] = {{0, "[E7E7E7]0"},
                                                     {5, "[E7E7E7]5S"},
                                                     {99, "[E7E7E7]99S"},
                                                     {100, "[FFC937]1G"},
                                                     {105, "[FFC937]1G [E7E7E7]5S"},
                                                     {999, "[FFC937]9G [E7E7E7]99S"},
                                                     {1000, "[FFC937]10G"},
                                                     {123456, "[FFC937]1,234G"},
                                                     {-123456, "-[FFC937]1,234G"}};
    for (const auto& [money, text] : plain) EXPECT_EQ(G::GetMoneyString(money), text);
    // A colour passed in replaces the usual gold one, and silver then follows without a space or a
    // colour of its own. Zero keeps its usual look.
    const std::pair<int64_t, const char*> red[] = {
        {0, "[E7E7E7]0"}, {5, "5S"}, {105, "[ff4a45]1G5S"}, {100000, "[ff4a45]1,000G"}};
    for (const auto& [money, text] : red) EXPECT_EQ(G::GetMoneyString(money, nullptr, "[ff4a45]"), text);

    // The second number is the amount at which a count ends, and it decides the form. On the way
    // to 5,000, which is all gold, 50 reads 0G, while on the way to 150 it reads 50S. If the end
    // is 0, the text is 0 at once.
    const std::tuple<int64_t, int64_t, const char*> counting[] = {
        {50, 150, "[E7E7E7]50S"}, {50, 5000, "[FFC937]0G"}, {120, 150, "[FFC937]1G [E7E7E7]20S"},
        {100, 150, "[FFC937]1G"}, {50, 60, "[E7E7E7]50S"},  {50, 0, "[E7E7E7]0"}};
    for (const auto& [money, end, text] : counting) EXPECT_EQ(G::GetMoneyString(money, end), text);
}

TEST_F(Money, UsesOtherFormatsForPicturesAndPrices) {
    // The last column is for the shop, which drops the silver as soon as there is any gold: 250
    // reads 2G there and 2G50S elsewhere. From 10,000G on both leave it out. With the flag set,
    // the number is written plainly.
    const std::tuple<int64_t, bool, const char*, const char*> pictures[] = {{0, false, "0S", "0S"},
                                                                            {99, false, "99S", "99S"},
                                                                            {250, false, "2G50S", "2G"},
                                                                            {300, false, "3G", "3G"},
                                                                            {999950, false, "9,999G50S", "9,999G"},
                                                                            {1000050, false, "10,000G", "10,000G"},
                                                                            {1234, true, "1,234", "1,234"}};
    for (const auto& [money, whole, text, shop] : pictures) {
        EXPECT_EQ(G::GetMoneyImageString(money, whole), text);
        EXPECT_EQ(G::GetMoneyImageInShopString(money, whole), shop);
    }
    // A negative number gives an empty text.
    const std::pair<int64_t, const char*> digits[] = {
        {0, "0"}, {7, "7"}, {1000, "1,000"}, {100000, "100,000"}, {1234567, "1,234,567"}, {-5, ""}};
    for (const auto& [money, text] : digits) EXPECT_EQ(G::GetSeptString(money), text);
    // The amounts are cents, and full dollars have no decimals.
    const std::pair<int64_t, const char*> dollars[] = {{0, "$ 0"}, {499, "$ 4.99"}, {1000, "$ 10"}};
    for (const auto& [cents, text] : dollars) EXPECT_EQ(G::GetMoneyStringForDollar(cents), text);
    // Filled with zeros to seven digits; longer numbers aren't cut.
    EXPECT_EQ(G::GetObjectNumberToFormString(42), "0000042");
    EXPECT_EQ(G::GetObjectNumberToFormString(12345678), "12345678");
}

TEST_F(Money, SplitsIntoTwoNumbersAndBack) {
    // The high part counts steps of 100,000,000 and the low part is the rest: 2,147,483,648 splits
    // into 21 and 47,483,648. Negative amounts are cut towards zero, so -250,000,000 gives -2 and
    // -50,000,000.
    for (int64_t money : {0L, 2'147'483'648L, 5'000'000'000L, 99'999'999'999L, -50'000'000L, -250'000'000L}) {
        const auto pair = G::HiLoMoneyConverter<st00_INT64>(money);
        EXPECT_EQ(G::HiLoMoneyConverter(pair), money);
        EXPECT_EQ(G::Get_INT64(G::Get_HighMoney(money), G::Get_LowMoney(money)), money);
    }
    EXPECT_EQ(G::Get_HighMoney(2'147'483'648), 21);
    EXPECT_EQ(G::HiLoMoneyConverter<st00_INT64>(-250'000'000).nHI, -2);
}

TEST_F(Money, LabelTextsCanHaveStyleAndColour) {
    std::string text = "Ann";
    // If both styles are asked for, only bold is used. Colour parts are cut, not rounded: 0.05 of
    // 255 is 12.75 and becomes 0C. Black comes out as white, as the next case shows.
    G::AddTextOption(text, Color{0.05f, 1, 0.5f}, true, true);
    EXPECT_EQ(text, "[b][0CFF7F]Ann[-][/b]");
    text = "Ann";
    G::AddTextOption(text, Color{0, 0, 0}, false, true);
    EXPECT_EQ(text, "[i][FFFFFF]Ann[-][/i]");
    EXPECT_EQ(G::SetImageLanguage("TITLE"), "TITLE_ID");
    Config::setInt(CONFIGIDX::LANGUAGE, 0);
    EXPECT_EQ(G::SetImageLanguage("TITLE"), "TITLE_ENG");
}

TEST_F(Money, MailAddressesAreChecked) {
    // The address with the umlaut is split into two literals because the c after \xBC would
    // otherwise be read as part of the hex number.
    for (const char* good : {"a@b.co", "ann.lee+x@mail.example.org", "\"ann lee\"@b.co", "a@[127.0.0.1]",
                             "a@b\xC3\xBC"
                             "cher.de",
                             "A9@B.CO"})
        EXPECT_TRUE(G::IsValidEmail(good)) << good;
    for (const char* bad : {"", "  ", "ann", "@b.co", "ann@", "ann@b", "a..b@c.de", "a.@b.co", "a@b@c.de", "a@.co",
                            "a b@c.de", "a@b.co\n", "a@b c.de", "a@[1.2.3]"})
        EXPECT_FALSE(G::IsValidEmail(bad)) << bad;
    // Very long input must end in a plain refusal too.
    EXPECT_FALSE(G::IsValidEmail("a@" + std::string(40000, 'a')));
    EXPECT_TRUE(G::CheckSpecialChar("a+b@c.co"));
    EXPECT_FALSE(G::CheckSpecialChar("a-b@c.co"));
}

TEST_F(Money, InterruptedCountStillEndsOnItsAmount) {
    auto* counter = Object::Make("counter")->Add<G>();
    auto* first = Object::Make("first")->Add<Label>();
    auto* second = Object::Make("second")->Add<Label>();
    World::Frame(0.02);

    // The first step is shown within the call and the next one a frame later, each 1G here. The
    // count of 5,000 is far from done when the second begins.
    counter->LabelDirection(first, 0, 5000, true, false);
    EXPECT_EQ(first->Text(), "[FFC937]1G");
    World::Frame(0.02);
    EXPECT_EQ(first->Text(), "[FFC937]2G");
    // A new count first sets the interrupted label to its final amount. Later frames change the
    // second label only, which counts down from 3G to 1G.
    counter->LabelDirection(second, 300, 100, false, false);
    EXPECT_EQ(first->Text(), "[FFC937]50G");
    for (int i = 0; i < 30; ++i) World::Frame(0.02);
    EXPECT_EQ(first->Text(), "[FFC937]50G");
    EXPECT_EQ(second->Text(), "[FFC937]1G");
}

}  // namespace
