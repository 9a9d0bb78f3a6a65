#pragma once
#include <string>

#include "games/domino/chain/layout.h"

// How a bone on the board stands to what is beside it, read from its angle (0 to 360) and places across the board.
enum class BoneDirection { None, Top, Left, Bottom, Right };

constexpr BoneDirection BoneDirectionReturn(float z) {
    if (z == 0) return BoneDirection::Top;
    if (z >= 90 && z < 91) return BoneDirection::Left;
    if (z >= 180 && z < 181) return BoneDirection::Bottom;
    return z >= 270 && z < 271 ? BoneDirection::Right : BoneDirection::None;
}

// The half that a point beside an end of it means, 1 or 2; 0 where the bone stands askew.
constexpr int Clicking(float z, float x, emBONESEQ_37 end, float point) {
    const BoneDirection lies = BoneDirectionReturn(z);
    if (lies == BoneDirection::None || end == emBONESEQ_37::BS_NONE) return 0;
    if (lies == BoneDirection::Top || lies == BoneDirection::Bottom) return 1;
    const bool right = (lies == BoneDirection::Right) == (end == emBONESEQ_37::BS_FIRST);
    return (right ? point > x : point < x) ? 1 : 2;
}

// Of a lying bone only: whether the point is at its first half.
inline std::string Clicking(float z, float x, float point) {
    const BoneDirection lies = BoneDirectionReturn(z);
    if (lies == BoneDirection::Left) return point < x ? "UP" : "DOWN";
    if (lies == BoneDirection::Right) return x < point ? "UP" : "DOWN";
    return "";
}

// Where a bone lies across one that stands there, above or below it.
constexpr Vec2 RightAngle1(Vec2 at, bool up) {
    constexpr float kAway = (ChainLayout::kWidth + ChainLayout::kLength) / 2;
    return {at.x, at.y + (up ? kAway : -kAway)};
}
