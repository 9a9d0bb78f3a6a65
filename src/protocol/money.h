#pragma once
#include "protocol/wire/wire.h"

// An amount of money, or the number of a round, that can be too large for one field. nHI counts hundreds of millions.
struct st00_INT64 {
    static constexpr int64_t kUnit = 100'000'000;
    Long nHI, nLO;
    WIRE(nHI, nLO)

    constexpr st00_INT64() = default;
    constexpr st00_INT64(int64_t amount)
        : nHI(static_cast<int32_t>(amount / kUnit)), nLO(static_cast<int32_t>(amount % kUnit)) {}
    constexpr operator int64_t() const { return nHI * kUnit + nLO; }
};
