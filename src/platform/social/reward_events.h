#pragma once
#include <cstdint>
#include <string>

// What the main screen tells whoever shows rewarded videos.

// The player comes or goes: nothing of an earlier video counts any more.
struct RewardVideoReset {};
// He wants to see one.
struct RewardVideoWanted {};
// He waits for one, and none came in time.
struct RewardVideoLate {};
// He has read what he earned.
struct RewardSeen {};

// What it is told.

// The reward button is hidden (0), usable (1) or greyed (2).
struct RewardButton {
    int state;
};
// A video was seen to its end and paid for; `msg` may hold "[[GOLD]]".
struct RewardEarned {
    int64_t gold;
    std::string msg;
};
