#pragma once
#include "engine/base/vec.h"

// Places on the table, relative to the middle of the screen. Seat 0 is at the bottom; the others form a column at the
// left, with their cards beside them. In each hand the front line is at the top and the back line at the bottom.
namespace Places_05 {

constexpr int kSeats = 4, kWidth = 86, kHeight = 119;  // size of a card at scale 1
constexpr float kOtherScale = 0.65f, kArrangeScale = 1.4f;
constexpr Vec2 kSeat[kSeats]{{553, -234}, {-547, 274}, {-547, 80}, {-547, -114}};
// The middle of each seat's cards.
constexpr Vec2 kCards[kSeats]{{162, -178}, {-343, 258}, {-343, 64}, {-343, -130}};
// Where the name of each hand stands, and the money that it brings. Seat 0 shows its money elsewhere.
constexpr Vec2 kLabel[kSeats]{{162, 24}, {-145, 332}, {-145, 138}, {-145, -56}};
constexpr Vec2 kMoney[kSeats]{{150, 88}, {-169, 288}, {-169, 94}, {-169, -100}};
constexpr Vec2 kArranging{168, -94}, kDeck{150, 210};

inline Vec2 InRows(Vec2 middle, int slot, Vec2 pitch) {
    const int line = slot / 5, count = line == 2 ? 3 : 5;
    const float across = static_cast<float>(slot % 5) - static_cast<float>(count - 1) / 2;
    return {middle.x + across * pitch.x, middle.y + static_cast<float>(line - 1) * pitch.y};
}
inline Vec2 Card(int seat, int slot) { return InRows(kCards[seat], slot, seat ? Vec2{45, 50} : Vec2{88, 100}); }
inline Vec2 Arranging(int slot) { return InRows(kArranging, slot, {120, 170}); }

}  // namespace Places_05
