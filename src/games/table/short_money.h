#pragma once
#include <cstdint>
#include <string>

// Amounts in few letters, as each table writes them.
enum class MoneyWords { kHoldem, kSusun, kDomino, kSolo };

// 12.3K, 2.5M, 1.2B; the digits that are left out are cut off. The table for two counts in thousands alone.
std::string MoneyTostr(int64_t money, MoneyWords words);
// All digits in groups of three; the table for two leaves out the last group.
std::string MoneyTostrComma(int64_t money, MoneyWords words);
// With its unit: 999 G, 1,000 G, 1,234 K.
std::string GetGameMoneyString(int64_t lMoney);
// What a seat has, in thousands from a million on where that is wanted.
std::string GetMoneyString(bool bIsConversionUnit, int64_t lMoney);
