#pragma once
#include <chrono>

// The game's clock. Each frame has a single step. It is capped, because a blocking connect or a long load must not
// count as a server's silence, and then scaled.
struct Clock {
    static constexpr double kLongestStep = 1.0 / 3;

    static inline float scale = 1;
    static float Step() { return step_; }
    // Like Step, but not capped: for countdowns that a server also keeps.
    static float Passed() { return passed_; }
    static std::chrono::steady_clock::time_point Began() { return began_; }
    static double Now() { return now_; }
    static long Frame() { return frame_; }
    // Total length of all frames so far in seconds, neither scaled nor capped.
    static double Real() { return real_; }

    static void Advance(double realSeconds);

private:
    static inline float step_ = 0, passed_ = 0;
    static inline std::chrono::steady_clock::time_point began_;
    static inline double now_ = 0;
    static inline double real_ = 0;
    static inline long frame_ = 0;
};
