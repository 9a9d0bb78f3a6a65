#pragma once
#include <array>
#include <chrono>
#include <map>
#include <set>
#include <string>

#include "protocol/main/gifts.h"
#include "protocol/main/rewards.h"
#include "protocol/main/safe.h"

// A player's piggy bank, safe, gifts and rewards, and the record of the hands played.
struct Holdings {
    Holdings();

    struct Record {
        int wins = 0, losses = 0;
        int64_t best = 0, won = 0;  // the largest win of one hand, and the sum of all wins
        int Hands() const { return wins + losses; }
    };
    // Records a hand that changed the player's money by `won`.
    void Played(const std::string& game, int64_t won);
    Record RecordAt(const std::string& game) const;  // "": of all games together

    static constexpr int kHandsOfLevel = 10;
    int Level() const { return 1 + RecordAt("").Hands() / kHandsOfLevel; }
    // Percent of the way to the next level.
    int LevelPercent() const { return RecordAt("").Hands() % kHandsOfLevel * 100 / kHandsOfLevel; }

    static constexpr int64_t kFullPiggy = 1'000'000;
    int64_t piggy = 250'000;  // silver in the piggy bank, saved up by playing

    std::string safePassword;
    int64_t safe = 0;
    int movesLeft = 10;
    List<st00_SAFEHISTORY01> moves;  // the latest first

    List<st00_GIFTDATA01> gifts;
    st00_FBFRIENDREWARD01 friendReward{50, 3, 500'00, 0};

    std::array<List<st00_QUEST01>, 4> Quests() const;  // day, week, month, special
    int Claimable() const;
    std::set<std::string> questsClaimed;

    std::set<int> stepsClaimed;  // claimed steps of the daily reward
    int spins = 2;               // how many spins for free gold are left
    std::chrono::steady_clock::time_point nextSpin;

private:
    std::map<std::string, Record> records_;
};
