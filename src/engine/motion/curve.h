#pragma once
#include <vector>

// A curve through keys; outside of them it holds the end values.
class Curve {
public:
    struct Key {
        float time, value, in = 0, out = 0;
    };
    std::vector<Key> keys;
    Curve() = default;
    Curve(std::vector<Key> keys) : keys(std::move(keys)) {}
    float operator()(float time) const;
    static Curve Linear() { return {{{0, 0, 1, 1}, {1, 1, 1, 1}}}; }
    static Curve Smooth() { return {{{0, 0}, {1, 1}}}; }  // 3t² − 2t³
};
