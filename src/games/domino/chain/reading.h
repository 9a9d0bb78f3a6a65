#pragma once
#include <string>

#include "games/domino/chain/layout.h"

// The side where a bone's first half is, read from the bone's angle (0 to 360).
enum class BoneDirection { None, Top, Left, Bottom, Right };

constexpr BoneDirection BoneDirectionReturn(float z) {
    if (z == 0) return BoneDirection::Top;
    if (z >= 90 && z < 91) return BoneDirection::Left;
    if (z >= 180 && z < 181) return BoneDirection::Bottom;
    return z >= 270 && z < 271 ? BoneDirection::Right : BoneDirection::None;
}

// Returns 0 if the bone stands askew or `end` is BS_NONE, and otherwise 1 for an upright bone. For a lying bone at `x`,
// returns 1 if `point` is on the side of the half `end`, and 2 if not.
constexpr int Clicking(float z, float x, emBONESEQ_37 end, float point) {
    const BoneDirection lies = BoneDirectionReturn(z);
    if (lies == BoneDirection::None || end == emBONESEQ_37::BS_NONE) return 0;
    if (lies == BoneDirection::Top || lies == BoneDirection::Bottom) return 1;
    const bool right = (lies == BoneDirection::Right) == (end == emBONESEQ_37::BS_FIRST);
    return (right ? point > x : point < x) ? 1 : 2;
}

// For a lying bone: "UP" if `point` is on the side of its first half, otherwise "DOWN". Empty for any other bone.
inline std::string Clicking(float z, float x, float point) {
    const BoneDirection lies = BoneDirectionReturn(z);
    if (lies == BoneDirection::Left) return point < x ? "UP" : "DOWN";
    if (lies == BoneDirection::Right) return x < point ? "UP" : "DOWN";
    return "";
}

// Returns the place of a bone that lies across the upper or lower end of an upright bone at `at`.
constexpr Vec2 RightAngle1(Vec2 at, bool up) {
    constexpr float kAway = (ChainLayout::kWidth + ChainLayout::kLength) / 2;
    return {at.x, at.y + (up ? kAway : -kAway)};
}
