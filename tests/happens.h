#pragma once
#include <chrono>
#include <functional>
#include <thread>

#include "engine/input/driver.h"
#include "engine/scene/world.h"

// Whether it happens. What a server, a thread or the disk does may take its time on a full machine: up to a minute.
inline bool Happens(const std::function<bool()>& what, const std::function<void()>& meanwhile) {
    const auto end = std::chrono::steady_clock::now() + std::chrono::minutes(1);
    while (!what()) {
        if (std::chrono::steady_clock::now() > end) return false;
        meanwhile();
    }
    return true;
}

// While the client lives on, in frames of this length.
inline bool Happens(const std::function<bool()>& what, double frame = 0.001) {
    return Happens(what, [frame] {
        World::Frame(frame);
        World::EndFrame();
        std::this_thread::sleep_for(std::chrono::milliseconds(1));
    });
}

// While a person looks on.
inline bool Happens(const std::function<bool()>& what, Driver& driver) {
    return Happens(what, [&driver] { driver.Run(0.05); });
}
