#pragma once
#include <optional>

#include "engine/base/clock.h"

// When the packet that is being shown arrived. The server's time has run on since then, even while the app was away or
// the table still showed something else. A packet that arrived within this frame has waited a negative time, because
// the whole frame passes before the next one.
struct PacketTime {
    static inline std::optional<std::chrono::steady_clock::time_point> came;
    static float Waited() { return came ? std::chrono::duration<float>(Clock::Began() - *came).count() : 0; }
};
