#pragma once
#include <optional>

#include "engine/base/clock.h"

// When the packet that is being shown arrived. The server's time has run on since then, even while the app was away or
// the table still showed something else. `Waited` counts up to the start of this frame. It is negative for a packet
// that arrived later, to make up for the clock's next step, which includes the whole frame.
struct PacketTime {
    static inline std::optional<std::chrono::steady_clock::time_point> came;
    static float Waited() { return came ? std::chrono::duration<float>(Clock::Began() - *came).count() : 0; }
};
