#pragma once
#include <cstdint>
#include <string>

// Formats amounts, which are usually above 0, for places with little room, as each table writes them. Digits are cut
// off, never rounded.
namespace ShortMoney {

enum class Table { kZivized, kHoldem, kSusun, kDomino, kTienLen };

// Short form with a unit: "999", "12.3K", "-2.5M", "1,234.5B"; at Tien Len in thousands only.
std::string MoneyTostr(int64_t money, Table table);
// Digits in groups: "1,002,003", with points at hold'em and Tien Len. Zivized shows whole gold (100 silver each), Tien
// Len thousands for amounts from 1,000 on.
std::string MoneyTostrComma(int64_t money, Table table);
// In G, or from a million on in K: "999 G", "1.234 K". Without money "0".
std::string GetGameMoneyString(int64_t money);
// Formats a seat's money. With `bIsConversionUnit` an amount from a million on is in thousands: "1,234K".
std::string GetMoneyString(bool bIsConversionUnit, int64_t lMoney);

}  // namespace ShortMoney
