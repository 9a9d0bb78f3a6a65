/*
 * Grows a box around the corners of quads and returns it in whole pixels.
 */
#pragma once
#include <SDL_render.h>

#include <algorithm>
#include <cmath>

// The smallest box around a number of corners.
class Extent {
public:
    void Add(const SDL_Vertex* corners, int count) {
        for (const SDL_Vertex* corner = corners; corner != corners + count; ++corner) {
            const auto [x, y] = corner->position;
            left_ = std::min(left_, x), right_ = std::max(right_, x);
            top_ = std::min(top_, y), bottom_ = std::max(bottom_, y);
        }
    }
    // Returns the box in whole pixels.
    SDL_Rect Pixels() const {
        const auto whole = [](float at) { return static_cast<int>(std::clamp(at, -kFar, kFar)); };
        // Rounds outwards, so that partly covered pixels count: 2.3 to 5.1 becomes left 2 and
        // width 4.
        const int left = whole(std::floor(left_)), top = whole(std::floor(top_));
        return {left, top, whole(std::ceil(right_)) - left, whole(std::ceil(bottom_)) - top};
    }

private:
    // Limits the values before the cast, which is undefined for floats beyond int.
    static constexpr float kFar = 1e6f;
    // Starts inside out, so the first corner sets all sides. Without corners, width and height are
    // negative.
    float left_ = kFar, top_ = kFar, right_ = -kFar, bottom_ = -kFar;
};
