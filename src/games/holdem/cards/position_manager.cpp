#include "games/holdem/cards/position_manager.h"

#include "games/holdem/cards/holdem_state.h"
#include "games/table/seat/seat_layout.h"

namespace {

// Returns the number of places in the layout that has room for all seats. The last place is the dealer's.
int Size() { return Holdem().Chairs() <= 5 ? 6 : 10; }
int PlaceOf(int place) { return place < 0 || place >= Holdem().Chairs() ? Size() - 1 : place; }

// A watcher has no place of their own.
bool IsOwn(int place) { return place == 0 && Holdem().bPlayMode; }
bool IsDealer(int place) { return PlaceOf(place) == Size() - 1; }

}  // namespace

Vec2 PositionManager_03::GetPlayerPos(int place) { return SeatLayout::GetPlayerPos(Size(), PlaceOf(place)); }

// Other players' photos stand beside the place of the seat, because an open hand lies there.
Vec2 PositionManager_03::GetPhotoPos(int place) {
    constexpr Vec2 kBeside{118, 0};
    const Vec2 seat = GetPlayerPos(place);
    if (IsOwn(place) || IsDealer(place)) return seat;
    return place == 0 || IsCardPosPlus(place) ? seat + kBeside : seat - kBeside;
}

Vec2 PositionManager_03::GetCardPos(int place) {
    constexpr Vec2 kOwn{125, 0};
    if (IsOwn(place)) return GetPlayerPos(place) + kOwn;
    return GetPlayerPos(place) + Vec2{IsCardPosPlus(place) ? -10.f : 10.f, -4};
}

bool PositionManager_03::IsCardPosPlus(int place) {
    return IsOwn(place) || SeatLayout::IsCardPosPlus(Size(), PlaceOf(place));
}

Vec2 PositionManager_03::GetOpenCardPos(int place, size_t count, size_t order) {
    return SeatLayout::GetOpenCardPos(Size(), PlaceOf(place), static_cast<int>(count), static_cast<int>(order) + 1);
}

Vec2 PositionManager_03::GetBetMoneyPos(int place) { return SeatLayout::GetBetMoneyPos(Size(), PlaceOf(place)); }
Vec2 PositionManager_03::GetDealerPos() { return GetPlayerPos(Holdem().Chairs()); }

Vec2 PositionManager_03::GetCenterCard(int count, int idx) {
    constexpr float kStep = 122, kRow = 60;
    return {(static_cast<float>(idx) - static_cast<float>(count - 1) / 2) * kStep, kRow};
}
