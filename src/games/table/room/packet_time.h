#pragma once
#include <optional>

#include "engine/base/clock.h"

// When the packet that is being shown arrived. The server's countdowns run from then. `Waited` returns the seconds from
// then to the start of this frame. For a packet that arrived during this frame it is negative, to make up for the
// clock's next step, which also counts the time before the packet arrived.
struct PacketTime {
    static inline std::optional<std::chrono::steady_clock::time_point> came;
    static float Waited() { return came ? std::chrono::duration<float>(Clock::Began() - *came).count() : 0; }
};
