#pragma once
#include <algorithm>
#include <random>

// Returns a random number from 0 to count - 1, or 0 if `count` is less than 1.
inline int Random(int count) {
    static std::mt19937 random{std::random_device{}()};
    return std::uniform_int_distribution(0, std::max(count, 1) - 1)(random);
}
