#pragma once
#include <utility>

// Seconds that run out once. It stands at -1 when there are none.
struct Countdown {
    float left = -1;
    bool asks = false;  // its end wants news from the server

    // Returns whether it has just run out and wants news.
    bool Run(float seconds) {
        if (left > 0) left -= seconds;
        if (left > 0) return false;
        left = -1;
        return std::exchange(asks, false);
    }
};
