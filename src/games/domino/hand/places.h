#pragma once
#include "engine/base/vec.h"

// Where the four seats stand on the screen, the own one first, and how their bones lie there.
namespace SeatPlaces {

constexpr int kSeats = 4;
constexpr Vec2 kPhoto[kSeats] = {{-547, -234}, {560, 80}, {0, 280}, {-560, 80}};
// The middle of the own hand; elsewhere the first bone.
constexpr Vec2 kHand[kSeats] = {{34, -264}, {476, -52}, {-286, 312}, {-620, -52}};
constexpr float kHandScale[kSeats] = {1, 0.8f, 1, 0.8f};  // the middle seats have little room

// From the middle of the hand.
Vec2 SlotOf(int seat, size_t n, size_t count);
float BoneSizeCheck(int seat, size_t count);

}  // namespace SeatPlaces
