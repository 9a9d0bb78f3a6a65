#pragma once
#include "engine/base/vec.h"

// Where the four seats stand on the screen, the own one first, and how their bones lie there.
namespace SeatPlaces {

constexpr int kSeats = 4;
constexpr Vec2 kPhoto[kSeats] = {{-547, -240}, {552, 80}, {0, 272}, {-552, 80}};
// The middle of the own hand; elsewhere the first bone.
constexpr Vec2 kHand[kSeats] = {{34, -252}, {474, -105}, {-286, 312}, {-612, -105}};
constexpr float kHandScale[kSeats] = {1, 0.77f, 1, 0.77f};  // the middle seats have little room

// From the middle of the hand.
Vec2 SlotOf(int seat, size_t n, size_t count);
float BoneSizeCheck(int seat, size_t count);

}  // namespace SeatPlaces
