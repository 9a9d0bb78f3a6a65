#pragma once
#include <array>

#include "engine/base/vec.h"

// Where opened cards lie at tables with ten or six places around them; `order` counts from 1. Where there is no such
// layout or row it is the middle.
namespace OpenPlaces {

// Beside a seat, two or three together.
constexpr Vec2 GetOpenCardPos(Vec2 seat, int count, int order) {
    if (count != 2 && count != 3) return {};
    return {seat.x - (count == 3 ? 30.f : 15.f) + 30 * static_cast<float>(order - 1), seat.y};
}

// In the middle of the table.
constexpr Vec2 GetCenterOpenCardPos(int count, int order) {
    if (count != 2 && count != 3) return {};
    return {(count == 3 ? -110.f : -55.f) + 110 * static_cast<float>(order - 1), 35};
}

// 2 for the places in the near half of the table, 1 for those beyond.
constexpr int GetPosRangeByFixPos(int layout, int place) {
    constexpr std::array kTen{2, 2, 2, 1, 1, 1, 1, 1, 2, 2};
    constexpr std::array kSix{2, 2, 1, 1, 1, 2};
    if (place < 0) return 1;
    const auto index = static_cast<size_t>(place);
    if (layout == 10) return index < kTen.size() ? kTen[index] : 1;
    return layout == 6 && index < kSix.size() ? kSix[index] : 1;
}

}  // namespace OpenPlaces
