#pragma once

// What the main screen tells whoever shows rewarded videos.

// The player comes or goes: nothing of an earlier video counts any more.
struct RewardVideoReset {};
// The player has asked for a video, and none came in time.
struct RewardVideoLate {};
