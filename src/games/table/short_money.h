#pragma once
#include <cstdint>
#include <string>

// Amounts where there is little room, as each table writes them. Digits are cut, never rounded.
namespace ShortMoney {

enum class Table { kZivized, kHoldem, kSusun, kDomino, kTienLen };

// "999", "12.3K", "-2.5M", "1,234.5B"; at Tien Len in thousands only.
std::string MoneyTostr(int64_t money, Table table);
// All digits in groups: "1,002,003"; at Zivized as gold, at Tien Len in thousands.
std::string MoneyTostrComma(int64_t money, Table table);
// "999 G", "1.234 K"
std::string GetGameMoneyString(int64_t money);
// What a seat has, in thousands from a million on where that is wanted.
std::string GetMoneyString(bool bIsConversionUnit, int64_t lMoney);

}  // namespace ShortMoney
