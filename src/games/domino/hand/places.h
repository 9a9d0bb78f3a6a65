#pragma once
#include "engine/base/vec.h"

// Where the four seats and their bones are on the screen. The seat at the bottom comes first, then the right, the top
// and the left one.
namespace SeatPlaces {

constexpr int kSeats = 4;
constexpr Vec2 kPhoto[kSeats] = {{-547, -240}, {552, 80}, {0, 272}, {-552, 80}};
// The middle of the hand at the bottom; for the other seats, the place of the first bone.
constexpr Vec2 kHand[kSeats] = {{34, -252}, {474, -105}, {-286, 312}, {-612, -105}};
constexpr float kHandScale[kSeats] = {1, 0.77f, 1, 0.77f};  // the seats at the left and right have little room

// Returns the place of bone `n` of `count`, relative to kHand and before the hand is scaled.
Vec2 SlotOf(int seat, size_t n, size_t count);
float BoneSizeCheck(int seat, size_t count);

}  // namespace SeatPlaces
