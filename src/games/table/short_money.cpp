/*
 * Turns amounts into short text by integer division, which cuts digits off. The functions differ
 * in units and separators, and two of them take the table whose style is wanted. Grouping is
 * mostly left to GetSeptString, with Grouped swapping its commas for another character.
 */
#include "games/table/short_money.h"

#include <algorithm>

#include "core/text/global_functions.h"

namespace {

constexpr int64_t kThousand = 1'000, kMillion = 1'000'000, kBillion = 1'000'000'000;

std::string Grouped(int64_t amount, char between) {
    std::string text = cGlobalFunctions::GetSeptString(amount);
    std::ranges::replace(text, ',', between);
    return text;
}

}  // namespace

std::string ShortMoney::MoneyTostr(int64_t money, Table table) {
    const std::string sign = money < 0 ? "-" : "";
    const int64_t amount = std::abs(money);
    if (amount < kThousand) return sign + std::to_string(amount);
    const bool thousands = table == Table::kTienLen;
    const int64_t unit = thousands || amount < kMillion ? kThousand : amount < kBillion ? kMillion : kBillion;
    // 12,345 gives 12 and 345 / 100 = 3, so "12.3K"; 5,000 keeps its zero as "5.0K".
    const int64_t whole = amount / unit, tenth = amount % unit / (unit / 10);
    // Only domino pads the second group with zeros.
    const std::string text = whole < kThousand         ? std::to_string(whole)
                             : table == Table::kDomino ? fmt::format("{},{:03}", whole / kThousand, whole % kThousand)
                                                       : fmt::format("{},{}", whole / kThousand, whole % kThousand);
    return fmt::format("{}{}.{}{}", sign, text, tenth, unit == kThousand ? 'K' : unit == kMillion ? 'M' : 'B');
}

// 1,234,567 becomes "12,345G" for Zivized, "1.234K" for Tien Len, "1.234.567" for hold'em and
// "1,234,567" for the others. From 0 to 99 Zivized shows "0" without a unit.
std::string ShortMoney::MoneyTostrComma(int64_t money, Table table) {
    if (table == Table::kZivized) return Grouped(money / 100, ',') + (money >= 100 ? "G" : "");
    if (money < kThousand) return std::to_string(money);
    if (table == Table::kTienLen) return Grouped(money / kThousand, '.') + "K";
    return Grouped(money, table == Table::kHoldem ? '.' : ',');
}

// 999,999 is still written in full as "999.999 G", while 1,000,000 becomes "1.000 K".
std::string ShortMoney::GetGameMoneyString(int64_t money) {
    if (money < 1) return "0";
    return money < kMillion ? Grouped(money, '.') + " G" : Grouped(money / kThousand, '.') + " K";
}

std::string ShortMoney::GetMoneyString(bool bIsConversionUnit, int64_t lMoney) {
    if (!bIsConversionUnit) return cGlobalFunctions::GetSeptString(lMoney);
    // Amounts from -999 to 0 give "0". From -1,000 down they are in thousands, so -5,000 becomes
    // "-5K".
    if (std::abs(lMoney) < kThousand) return lMoney < 1 ? "0" : std::to_string(lMoney);
    return lMoney > 0 && lMoney < kMillion ? cGlobalFunctions::GetSeptString(lMoney)
                                           : cGlobalFunctions::GetSeptString(lMoney / kThousand) + "K";
}
