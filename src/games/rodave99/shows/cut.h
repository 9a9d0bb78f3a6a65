#pragma once
#include <array>
#include <numeric>

#include "protocol/room/rodave99.h"

// Neighbouring bones, by their first and last place in the row.
struct Run {
    int first = -1, last = -1;
    bool None() const { return first < 0; }
    bool Has(int place) const { return !None() && place >= first && place <= last; }
    void Touch(int place) {
        first = None() ? place : std::min(first, place);
        last = std::max(last, place);
    }
};

// CutRow() returns the row after a cut: for each place, the old place of the bone that lies there now. The run and the
// block beside it change places. Points that describe no cut leave the row as it is.
using Row28 = std::array<int, 28>;
inline Row28 CutRow(const R_39_SHUFFLEANI& cut) {
    Row28 row;
    std::iota(row.begin(), row.end(), 0);
    const Run run{cut.nSTARTPOINT, cut.nENDPOINT}, block{cut.nSELECTSTART, cut.nSELECTEND};
    const Run& left = run.first < block.first ? run : block;
    const Run& right = run.first < block.first ? block : run;
    const bool fits = left.first >= 0 && left.first <= left.last && right.first == left.last + 1 &&
                      right.first <= right.last && right.last < static_cast<int>(row.size());
    if (fits) std::rotate(row.begin() + left.first, row.begin() + right.first, row.begin() + right.last + 1);
    return row;
}
