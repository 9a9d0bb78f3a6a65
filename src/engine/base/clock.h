#pragma once
#include <chrono>

// The game's clock. Each frame has a single step, which is scaled, and capped so that a blocking connect or a long load
// never counts as a server's silence.
struct Clock {
    static constexpr double kLongestStep = 1.0 / 3;

    static inline float scale = 1;
    static float Step() { return step_; }
    // Seconds between the beginnings of the last frame and this one, scaled but not capped: for countdowns that a
    // server also keeps.
    static float Passed() { return passed_; }
    static std::chrono::steady_clock::time_point Began() { return began_; }
    static double Now() { return now_; }
    static long Frame() { return frame_; }
    // Seconds since the first frame, neither scaled nor capped. In tests this is the sum of the frame lengths that
    // the test sets.
    static double Real() { return real_; }

    static void Advance(double realSeconds);

private:
    static inline float step_ = 0, passed_ = 0;
    static inline std::chrono::steady_clock::time_point began_;
    static inline double now_ = 0;
    static inline double real_ = 0;
    static inline long frame_ = 0;
};
