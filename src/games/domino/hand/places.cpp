#include "games/domino/hand/places.h"

namespace {

// How a hand of up to `upTo` bones is laid out.
struct Rows {
    size_t upTo, perRow;
    float scale, x, y;  // x: from one bone to the next, y: from row to row
};
constexpr Rows kOwn[] = {{8, 8, 0.85f, 103, 0},
                         {9, 9, 0.75f, 93.8f, 0},
                         {10, 10, 0.7f, 83.3f, 0},
                         {11, 11, 0.65f, 75.5f, 0},
                         {22, 11, 0.5f, 75, 100}};
constexpr Rows kOthers[] = {{14, 7, 0.27f, 30, 55}, {20, 10, 0.2f, 21.5f, 38}, {30, 10, 0.2f, 21.5f, 38}};

template <size_t kinds>
const Rows& Find(const Rows (&all)[kinds], size_t count) {
    for (const Rows& rows : all)
        if (count <= rows.upTo) return rows;
    return all[kinds - 1];
}
const Rows& RowsOf(int seat, size_t count) { return seat == 0 ? Find(kOwn, count) : Find(kOthers, count); }

}  // namespace

float SeatPlaces::BoneSizeCheck(int seat, size_t count) { return RowsOf(seat, count).scale; }

// Bones beyond the last slot share it.
Vec2 SeatPlaces::SlotOf(int seat, size_t n, size_t count) {
    constexpr float kUpperRow = 62;
    const Rows& rows = RowsOf(seat, count);
    n = std::min(n, rows.upTo - 1);
    const size_t row = n / rows.perRow, place = n % rows.perRow;
    const Vec2 slot{static_cast<float>(place) * rows.x, -static_cast<float>(row) * rows.y};
    if (seat != 0) return slot;
    const size_t inRow = std::min(count - row * rows.perRow, rows.perRow);
    return slot + Vec2{-static_cast<float>(inRow - 1) * rows.x / 2, rows.y > 0 ? kUpperRow : 0};
}
