#pragma once
#include <functional>

// Work for the main thread, posted from any thread. It runs at the beginning of World::Frame.
struct MainThread {
    static void Post(std::function<void()> work);
    static void Run();
};
