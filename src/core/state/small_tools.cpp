/*
 * Offers stateless helpers for rounding, copying numbers, moving an object along single axes and
 * reading marked items from a text.
 */
#include "core/state/small_tools.h"

#include <algorithm>
#include <limits>

int64_t IntUtil::Floor(int64_t o, int count) {
    int64_t power = 1;
    for (int i = 0; i < count; ++i) {
        // 10 to the power 19 doesn't fit in 64 bits. It exceeds every possible `o`, so the rounded
        // result is 0.
        if (power > std::numeric_limits<int64_t>::max() / 10) return 0;
        power *= 10;
    }
    // The remainder has the sign of `o`: with `count` 2, -1234 leaves -34 and becomes -1200.
    return o - o % power;
}

LogicHelper::Floats LogicHelper::CopyToFloatArray(std::span<const float> fArray, size_t size) {
    return size > fArray.size() ? Floats() : Floats(fArray.begin(), fArray.begin() + static_cast<long>(size));
}

void LogicHelper::CopyToFloatArray(std::span<const float> sArray, std::span<float> dArray, size_t size) {
    // If either side is too short, nothing is copied and `dArray` keeps its numbers.
    if (sArray.size() >= size && dArray.size() >= size) std::ranges::copy(sArray.first(size), dArray.begin());
}

void LogicHelper::SetXYtoLocalPosition(Object& tm, float x, float y) {
    tm.SetLocalPosition({x, y, tm.LocalPosition().z});
}
void LogicHelper::SetXtoLocalPosition(Object& tm, float x) { SetXYtoLocalPosition(tm, x, tm.LocalPosition().y); }
void LogicHelper::SetYtoLocalPosition(Object& tm, float y) { SetXYtoLocalPosition(tm, tm.LocalPosition().x, y); }
void LogicHelper::SetZtoLocalPosition(Object& tm, float z) {
    tm.SetLocalPosition({tm.LocalPosition().x, tm.LocalPosition().y, z});
}

std::optional<LogicHelper::Items> LogicHelper::GetItemsFormStringData(char splitChar, std::string_view szData) {
    const auto isHead = [&](size_t at) {
        // At least one character must follow the colon, so a head at the very end doesn't count.
        return at + 3 < szData.size() && szData[at] == '#' && szData[at + 1] == splitChar && szData[at + 2] == ':';
    };
    size_t heads = 0;
    for (size_t i = 0; i < szData.size(); ++i) heads += isHead(i);
    if (heads == 0) return {};

    Items items(heads);
    items[0] = "";
    size_t current = 0;
    bool collecting = false;
    for (size_t i = 0; i < szData.size(); ++i) {
        if (szData[i] != '#') {
            if (collecting) *items[current] += szData[i];
            continue;
        }
        // An empty item doesn't use up a place: "#a:#a:x" gives "x", then a place without a value.
        if (collecting && !items[current]->empty()) {
            if (++current == heads) break;
            items[current] = "";
        }
        // Any '#' ends the value, even one that begins no matching item.
        collecting = isHead(i);
        if (collecting) i += 2;
    }
    return items;
}
