#pragma once
#include <chrono>

// The time that everything on the screen shares. One step holds for the whole frame; it is scaled and capped,
// so that a blocking connect or a long load never counts as time that a player or a server let pass.
struct Clock {
    static constexpr double kLongestStep = 1.0 / 3;

    static inline float scale = 1;
    static float Step() { return step_; }
    // All the time since the last frame began, however long it took: for what ran on at a server meanwhile.
    static float Passed() { return passed_; }
    static std::chrono::steady_clock::time_point Began() { return began_; }
    static double Now() { return now_; }
    static long Frame() { return frame_; }
    // Seconds since the start of the app by the wall clock; tests move it with their frames.
    static double Real() { return real_; }

    static void Advance(double realSeconds);

private:
    static inline float step_ = 0, passed_ = 0;
    static inline std::chrono::steady_clock::time_point began_;
    static inline double now_ = 0;
    static inline double real_ = 0;
    static inline long frame_ = 0;
};
