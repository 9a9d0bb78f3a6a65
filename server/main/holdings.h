#pragma once
#include <array>
#include <chrono>
#include <set>
#include <string>

#include "protocol/main/gifts.h"
#include "protocol/main/rewards.h"
#include "protocol/main/safe.h"

// What a player has beside the gold in his hands.
struct Holdings {
    Holdings();

    static constexpr int64_t kFullPiggy = 100'000;
    int64_t piggy = 25'000;  // saved up by playing

    std::string safePassword;
    int64_t safe = 0;
    int movesLeft = 10;
    List<st00_SAFEHISTORY01> moves;  // the latest first

    List<st00_GIFTDATA01> gifts;
    st00_FBFRIENDREWARD01 friendReward{50, 3, 500'00, 0};

    std::array<List<st00_QUEST01>, 4> quests;  // day, week, month, special
    int Claimable() const;

    std::set<int> stepsClaimed;  // of the daily reward
    int spins = 2;               // of free gold, today
    std::chrono::steady_clock::time_point nextSpin;
};
