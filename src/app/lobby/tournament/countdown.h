#pragma once
#include <utility>

// Counts seconds down once. Time runs while `left` is above 0.
struct Countdown {
    double left = -1;
    bool asks = false;  // whether to ask the server for news at the end

    // Counts down, and returns whether to ask the server for news now.
    bool Run(double seconds) {
        if (left > 0) left -= seconds;
        if (left > 0) return false;
        left = -1;
        return std::exchange(asks, false);
    }
};
