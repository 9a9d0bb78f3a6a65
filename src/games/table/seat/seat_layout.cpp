/*
 * Answers where things lie at a table from two fixed tables of positions, and moves objects
 * between such places. The position lookups go through At, which gives the middle for an unknown
 * size or place, so callers need no check of their own. The table for six is picked from the one
 * for ten, so a change there moves seats at both.
 */
#include "games/table/seat/seat_layout.h"

#include <array>
#include <iterator>

namespace {

struct Place {
    Vec2 player, bet;
};
// Places 1 to 4 are on the right and mirror 8 to 5 on the left, so a change to one side usually
// needs the same on the other.
constexpr std::array<Place, 10> kTen{{{{-129, -236}, {0, -124}},
                                      {{158, -120}, {158, -41}},
                                      {{395, -62}, {395, 22}},
                                      {{395, 130}, {395, 207}},
                                      {{120, 266}, {152, 166}},
                                      {{-120, 266}, {-152, 166}},
                                      {{-395, 130}, {-395, 207}},
                                      {{-395, -62}, {-395, 22}},
                                      {{-158, -120}, {-158, -41}},
                                      {{0, 268}, {0, 176}}}};
// Place 1 of six is place 2 of ten, and the last place is the dealer's in both.
constexpr std::array<Place, 6> kSix{{kTen[0], kTen[2], kTen[3], kTen[6], kTen[7], kTen[9]}};

Place At(int max, int posNum) {
    if (posNum < 0 || posNum >= max) return {};
    if (max == std::ssize(kTen)) return kTen[posNum];
    return max == std::ssize(kSix) ? kSix[posNum] : Place{};
}

}  // namespace

Vec2 SeatLayout::GetPlayerPos(int max, int posNum) { return At(max, posNum).player; }
Vec2 SeatLayout::GetBetMoneyPos(int max, int posNum) { return At(max, posNum).bet; }

bool SeatLayout::IsCardPosPlus(int max, int posNum) {
    // True for places right of the middle. The dealer, at x 0, counts as left, and a table of
    // another size gives true for every place.
    return (max != kTen.size() && max != kSix.size()) || At(max, posNum).player.x > 0;
}

// Gives 1 for an index outside the table and for other table sizes. The same index can differ by
// size: 5 gives 1 at ten places and 2 at six.
int SeatLayout::GetPosRangeByFixPos(int max, int idx) {
    constexpr std::array kRanges{2, 2, 2, 1, 1, 1, 1, 1, 2, 2}, kSixRanges{2, 2, 1, 1, 1, 2, 1, 1, 1, 1};
    if (idx < 0 || idx >= max) return 1;
    return max == kTen.size() ? kRanges[idx] : max == kSix.size() ? kSixRanges[idx] : 1;
}

Vec2 SeatLayout::GetOpenCardPos(int max, int posNum, int count, int order) {
    constexpr float kStep = 30;
    if ((count != 2 && count != 3) || (max != kTen.size() && max != kSix.size())) return {};
    // Spreads the cards evenly around the seat: two lie at -15 and 15, three at -30, 0 and 30.
    return At(max, posNum).player +
           Vec2{(static_cast<float>(order - 1) - static_cast<float>(count - 1) / 2) * kStep, 0};
}

Vec2 SeatLayout::GetCenterOpenCardPos(int count, int order) {
    constexpr float kStep = 110, kRow = 35;
    if (count != 2 && count != 3) return {};
    // Centred in the same way with wider steps: two cards lie at -55 and 55.
    return {(static_cast<float>(order - 1) - static_cast<float>(count - 1) / 2) * kStep, kRow};
}

Routine SeatLayout::ObjCurveMove(Ref<Object> go, float time, Vec3 startPos, Vec3 EndPos, Call end) {
    // Checks the object on each frame, since it may disappear on the way. The loop then ends
    // early, and `end` is still called.
    for (Progress passed{time}; go && !passed.Done(); co_await NextFrame())
        go->SetLocalPosition(Mix(startPos, EndPos, passed.Step()));
    end();
}
