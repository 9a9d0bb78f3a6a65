#pragma once
#include <functional>

// Work that other threads hand to the main thread. It runs at the beginning of World::Frame.
struct MainThread {
    static void Post(std::function<void()> work);
    static void Run();
};
