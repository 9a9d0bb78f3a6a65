#pragma once
#include <algorithm>
#include <cstdint>

#include "engine/base/announce.h"

struct BalanceChanged {};

// The player's money: one balance for the main screen, the lobby and the games that open over them.
class Balance {
public:
    static inline int64_t flying = 0;  // money already won whose animation has not reached the shown balance yet

    // The server's last figure, less the bets accepted in the mini games since then.
    static int64_t Money() { return money_; }
    static void Set(int64_t money) {
        money_ = money;
        Announce(BalanceChanged{});
    }
    static int64_t Shown() { return std::max<int64_t>(money_ - flying, 0); }

private:
    static inline int64_t money_ = 0;
};
