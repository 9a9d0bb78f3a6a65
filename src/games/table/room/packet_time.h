#pragma once
#include <chrono>
#include <optional>

// When the packet came that tells what happens now. Its server has counted since, also while the app was away or the
// table still showed something else.
struct PacketTime {
    static inline std::optional<std::chrono::steady_clock::time_point> came;
    static float Waited() {
        return came ? std::chrono::duration<float>(std::chrono::steady_clock::now() - *came).count() : 0;
    }
};
