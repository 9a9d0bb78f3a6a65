#include "games/table/short_money.h"

#include <fmt/format.h>

#include <cstdlib>

#include "core/text/global_functions.h"

namespace {

constexpr int64_t kThousand = 1000, kMillion = 1'000'000, kBillion = 1'000'000'000, kTrillion = 1'000'000'000'000;

std::string Grouped(int64_t money, char between) {
    if (money < kThousand) return std::to_string(money);
    return fmt::format("{}{}{:03}", Grouped(money / kThousand, between), between, money % kThousand);
}

// Whole units and the digit after them.
std::string InUnits(int64_t money, int64_t unit, char letter) {
    return fmt::format("{}.{}{}", money / unit % kThousand, money % unit / (unit / 10), letter);
}

}  // namespace

std::string MoneyTostr(int64_t money, MoneyWords words) {
    if (money < 0) return "-" + MoneyTostr(-money, words);
    if (money < kThousand) return std::to_string(money);
    if (words == MoneyWords::kSolo)
        return (money < kMillion ? "" : std::to_string(money / kMillion) + ",") + InUnits(money, kThousand, 'K');
    if (money < kMillion) return InUnits(money, kThousand, 'K');
    if (money < kBillion) return InUnits(money, kMillion, 'M');
    return (money < kTrillion ? "" : std::to_string(money / kTrillion) + ",") + InUnits(money, kBillion, 'B');
}

std::string MoneyTostrComma(int64_t money, MoneyWords words) {
    if (money < kThousand) return std::to_string(money);
    if (words == MoneyWords::kSolo) return Grouped(money / kThousand, '.') + "K";
    return Grouped(money, words == MoneyWords::kHoldem ? '.' : ',');
}

std::string GetGameMoneyString(int64_t lMoney) {
    if (lMoney < 1) return "0";
    return lMoney < kMillion ? cGlobalFunctions::GetSeptString(lMoney) + " G"
                             : cGlobalFunctions::GetSeptString(lMoney / kThousand) + " K";
}

std::string GetMoneyString(bool bIsConversionUnit, int64_t lMoney) {
    if (!bIsConversionUnit) return cGlobalFunctions::GetSeptString(lMoney);
    if (std::abs(lMoney) < kThousand) return lMoney < 1 ? "0" : std::to_string(lMoney);
    return lMoney > 0 && lMoney < kMillion ? cGlobalFunctions::GetSeptString(lMoney)
                                           : cGlobalFunctions::GetSeptString(lMoney / kThousand) + "K";
}
