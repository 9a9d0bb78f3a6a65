#pragma once
#include <optional>

#include "engine/base/clock.h"

// When the packet came that tells what happens now. Its server has counted since, also while the app was away or the
// table still showed something else. What came within this frame has waited less than nothing: all of the frame passes
// before the next one.
struct PacketTime {
    static inline std::optional<std::chrono::steady_clock::time_point> came;
    static float Waited() { return came ? std::chrono::duration<float>(Clock::Began() - *came).count() : 0; }
};
