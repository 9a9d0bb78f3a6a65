#pragma once
#include <chrono>
#include <functional>
#include <thread>

#include "engine/input/driver.h"
#include "engine/scene/world.h"

// Waits until `what` is true, for up to a minute, because a server, a thread or the disk may take long on a busy
// machine.
inline bool Happens(const std::function<bool()>& what, const std::function<void()>& meanwhile) {
    const auto end = std::chrono::steady_clock::now() + std::chrono::minutes(1);
    while (!what()) {
        if (std::chrono::steady_clock::now() > end) return false;
        meanwhile();
    }
    return true;
}

// Runs the client meanwhile, in frames of this length.
inline bool Happens(const std::function<bool()>& what, double frame = 0.001) {
    return Happens(what, [frame] {
        World::Frame(frame);
        World::EndFrame();
        std::this_thread::sleep_for(std::chrono::milliseconds(1));
    });
}

// Runs whole frames of the client meanwhile, with input and layout.
inline bool Happens(const std::function<bool()>& what, Driver& driver) {
    return Happens(what, [&driver] { driver.Run(0.05); });
}
