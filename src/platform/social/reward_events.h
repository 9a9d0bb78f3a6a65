#pragma once
#include <cstdint>
#include <string>

// Announcements to RewardVideoManager.

// The current video and its key are dropped.
struct RewardVideoReset {};
// The player wants to see a video.
struct RewardVideoWanted {};
// The player waits for a video, but none came in time.
struct RewardVideoLate {};
// The window that shows the reward has closed, or its scene begins.
struct RewardSeen {};

// Announcements of RewardVideoManager.

// The reward button is hidden (0), usable (1) or greyed (2).
struct RewardButton {
    int state;
};
// The player gets a reward for a video. "[[GOLD]]" in `msg` stands for the amount.
struct RewardEarned {
    int64_t gold;
    std::string msg;
};
