/*
 * Turns amounts of money into text, adds style marks to texts, checks e-mail addresses and
 * animates a number on a label. The money functions are static and build on GetSeptString for the
 * thousands and on Gold, Silver and MoneyText for the units. The animation is the part with state:
 * LabelDirection stores the label and both amounts, the routine Count moves the start towards the
 * end, and FinishCount writes the exact end. One object runs one count at a time.
 */
#include "core/text/global_functions.h"

#include <fmt/format.h>
#include <unicode/idna.h>
#include <unicode/regex.h>

#include <cstdlib>

#include "core/text/language.h"

namespace {

constexpr const char *kGold = "[FFC937]", *kSilver = "[E7E7E7]";
constexpr Color kCash = Color::Hex(0xA1EE79);

std::string Gold(int64_t money) { return cGlobalFunctions::GetSeptString(money / 100) + "G"; }
std::string Silver(int64_t money) { return fmt::format("{}S", money % 100); }

// Writes `money` in gold, silver or both. The choice also depends on `size`, the amount at the end of a count; without
// a count that is `money`.
std::string MoneyText(int64_t money, int64_t size, const std::string& color) {
    // The sign goes before the colour mark, and both amounts become positive, so the comparisons
    // below need no negative cases.
    if (money < 0) return "-" + MoneyText(-money, std::abs(size), color);
    if (size == 0) return std::string(kSilver) + "0";
    const bool plain = color.empty(), odd = money % 100 != 0;
    // With a final amount below 1 gold there is no gold part. A given colour is not used here; it
    // goes only before gold.
    if (size < 100) return (plain ? kSilver : "") + Silver(money);
    // While a count towards 5 gold is still at 50 silver, this gives "50S" instead of "0G 50S".
    if (plain && odd && size < 1000 && money < 100) return kSilver + Silver(money);
    const std::string gold = (plain ? kGold : color) + Gold(money);
    // For example, 1250 gives "12G" and 200 gives "2G", while 250 goes on to the next line and
    // gives "2G 50S", or "2G50S" after a given colour.
    if (size >= 1000 || !odd) return gold;
    return plain ? gold + " " + kSilver + Silver(money) : gold + Silver(money);
}

// Both forms of the name include the @, and IsValidEmail joins either of them with either form of
// the host. The quoted form ends at a quotation mark that has no backslash before it.
constexpr std::string_view kQuotedName = R"x((?=").+?(?<!\\)"@)x";
// Begins and ends with a letter or digit and has no two dots in a row.
constexpr std::string_view kPlainName = R"x((?!")[0-9a-z]((\.(?!\.))|[-!#$%&'*+/=?^`{}|~\w])*(?<=[0-9a-z])@)x";
constexpr std::string_view kNumberHost = R"x((?=\[)\[(\d{1,3}\.){3}\d{1,3}\])x";
// Needs at least one dot; the part after the last dot has 2 to 24 characters.
constexpr std::string_view kNamedHost = R"x((?!\[)([0-9a-z][-0-9a-z]*[0-9a-z]*\.)+[a-z0-9][-a-z0-9]{0,22}[a-z0-9])x";
// Limits the work on one address, since the nested repetitions can make the matcher try very many
// ways to split a long text. Running out of time counts as not valid.
constexpr int kPatternMilliseconds = 250;

// Returns the address with its domain in ASCII, as name servers know it; empty if the domain is invalid.
std::string WithAsciiDomain(const std::string& email) {
    const size_t at = email.find('@');
    // Without a domain there is nothing to convert. The text goes back unchanged, and the pattern
    // then refuses it.
    if (at == std::string::npos || at + 1 == email.size()) return email;
    UErrorCode status = U_ZERO_ERROR;
    const std::unique_ptr<icu::IDNA> names(icu::IDNA::createUTS46Instance(UIDNA_DEFAULT, status));
    std::string domain;
    icu::StringByteSink<std::string> sink(&domain);
    icu::IDNAInfo info;
    if (U_SUCCESS(status)) names->nameToASCII_UTF8(std::string_view(email).substr(at + 1), sink, info, status);
    return U_SUCCESS(status) && !info.hasErrors() ? email.substr(0, at + 1) + domain : "";
}

}  // namespace

std::string cGlobalFunctions::GetSeptString(int64_t lMoney) {
    if (lMoney < 0) return "";
    std::string digits = std::to_string(lMoney);
    // Goes from right to left, so that an inserted comma does not move the places still to come:
    // 1234567 becomes "1234,567", then "1,234,567". Stopping above 0 keeps "123" free of a leading
    // comma.
    for (int at = static_cast<int>(digits.size()) - 3; at > 0; at -= 3) digits.insert(at, 1, ',');
    return digits;
}

std::string cGlobalFunctions::GetMoneyString(int64_t lMoney, Label* label, const std::string& strColor) {
    return GetMoneyString2(lMoney, label, strColor, lMoney);
}

std::string cGlobalFunctions::GetMoneyString2(int64_t lMoney, Label* label, const std::string& strColor,
                                              int64_t endMoney) {
    if (label) label->SetColor({});
    return MoneyText(lMoney, endMoney, strColor);
}

std::string cGlobalFunctions::GetCashString(int64_t lMoney, Label* label) {
    if (label) label->SetColor(kCash);
    return GetSeptString(lMoney);
}

std::string cGlobalFunctions::GetMoneyStringForDollar(int64_t lMoney) {
    // Writes at most seven significant digits and no zeros at the end, so 1250 cents become "$
    // 12.5".
    return fmt::format("$ {:.7g}", static_cast<float>(lMoney) / 100);
}

std::string cGlobalFunctions::GetMoneyImageString(int64_t lMoney, bool bIsConversionUnit) {
    if (bIsConversionUnit) return GetSeptString(lMoney);
    if (lMoney < 100) return Silver(lMoney);
    // Below 10,000 gold the silver is kept: 123456 gives "1,234G56S". From there on, or without a
    // remainder, only the gold is written.
    return lMoney < Million && lMoney % 100 ? Gold(lMoney) + Silver(lMoney) : Gold(lMoney);
}

std::string cGlobalFunctions::GetMoneyImageInShopString(int64_t lMoney, bool bIsConversionUnit) {
    if (bIsConversionUnit) return GetSeptString(lMoney);
    return lMoney < 100 ? Silver(lMoney) : Gold(lMoney);
}

std::string cGlobalFunctions::GetObjectNumberToFormString(int64_t no) { return fmt::format("{:07}", no); }

std::string cGlobalFunctions::SetImageLanguage(const std::string& strText) { return InLanguage(strText); }

void cGlobalFunctions::AddTextOption(std::string& text, const std::string& color, bool bold) {
    text = "[" + color + "]" + text + "[-]";
    if (bold) text = "[b]" + text + "[/b]";
}

void cGlobalFunctions::AddTextOption(std::string& text, const Color& color, bool bold, bool italic) {
    // Black is written as white. Other colours lose the fraction of each part, so a share of 0.5
    // becomes 127, or "7F"; the alpha value is not used.
    const bool black = color.r == 0 && color.g == 0 && color.b == 0;
    const auto part = [](float share) { return static_cast<int>(share * 255); };
    AddTextOption(
        text, black ? "FFFFFF" : fmt::format("{:02X}{:02X}{:02X}", part(color.r), part(color.g), part(color.b)), bold);
    // Bold wins over italic; a text never gets both marks here.
    if (italic && !bold) text = "[i]" + text + "[/i]";
}

bool cGlobalFunctions::IsValidEmail(const std::string& email) {
    static const auto pattern =
        icu::UnicodeString::fromUTF8(fmt::format("({}|{})({}|{})", kQuotedName, kPlainName, kNumberHost, kNamedHost));
    const auto address = icu::UnicodeString::fromUTF8(WithAsciiDomain(email));
    UErrorCode status = U_ZERO_ERROR;
    icu::RegexMatcher matcher(pattern, address, UREGEX_CASE_INSENSITIVE, status);
    matcher.setTimeLimit(kPatternMilliseconds, status);
    // ICU calls do nothing once the status holds an error, so one check at the end covers the
    // pattern, the time limit and the match. The whole address has to match, not just a part of
    // it.
    return matcher.matches(status) && U_SUCCESS(status);
}

namespace {

// Chooses a round step one digit shorter than the distance: 1500 gives 100, so 15 steps are
// enough. A distance of 5000 also gives 100, and Count then covers 2000 in its 20 steps before it
// jumps. Below 100 the step is 1.
int64_t StepFor(int64_t distance) {
    if (distance >= cGlobalFunctions::Billion) return distance / 100;
    int64_t step = 1;
    for (int64_t limit = 100; distance >= limit; limit *= 10) step *= 10;
    return step;
}

}  // namespace

void cGlobalFunctions::LabelDirection(Label* lbLabel, int64_t nStartCount, int64_t nEndCount, bool bPlus,
                                      bool bIsConversionUnit) {
    // The earlier count is brought to its end first, because its label and final amount are
    // overwritten below and the label would otherwise stay at a number in between.
    if (counting_) {
        counting_.Stop();
        FinishCount();
    }
    _lbLabel = lbLabel;
    _nStartCount = nStartCount;
    _nEndCount = nEndCount;
    _bPlus = bPlus;
    _bIsConversionUnit = bIsConversionUnit;
    if (lbLabel) lbLabel->SetText(std::to_string(nStartCount));
    counting_ = Start(Count());
}

Routine cGlobalFunctions::Count() {
    _nStartCount = std::abs(_nStartCount);
    _nEndCount = std::abs(_nEndCount);
    const int64_t step = StepFor(std::abs(_nStartCount - _nEndCount));
    // If the direction does not fit the amounts, no step is made and the end appears at once. The
    // last step may go too far: from 0 to 1050 the steps of 100 reach 1100, and FinishCount then
    // puts 1050 on the label.
    for (int i = 0; i < 20 && (_bPlus ? _nStartCount < _nEndCount : _nStartCount > _nEndCount); ++i) {
        _nStartCount += _bPlus ? step : -step;
        if (_lbLabel) _lbLabel->SetText(GetMoneyString(_nStartCount, _lbLabel.get()));
        co_await Seconds(0.01);
    }
    FinishCount();
}

void cGlobalFunctions::FinishCount() {
    if (_lbLabel) _lbLabel->SetText(GetMoneyString(_nEndCount, _lbLabel.get()));
}
