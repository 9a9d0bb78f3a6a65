#include "games/holdem/cards/position_manager.h"

#include "games/holdem/cards/holdem_state.h"

namespace {

// `player` is where a hand lies open; the portrait stands `beside` it, so that neither covers the other.
struct Place {
    Vec2 player, beside, bet;
};
constexpr Vec2 kLeft{-118, 0}, kRight{118, 0};
constexpr Place kNine[] = {
    {{-129, -236}, kRight, {0, -124}}, {{158, -120}, kRight, {158, -41}}, {{395, -62}, kRight, {395, 22}},
    {{395, 130}, kRight, {395, 207}},  {{120, 266}, kRight, {152, 166}},  {{-120, 266}, kLeft, {-152, 166}},
    {{-395, 130}, kLeft, {-395, 207}}, {{-395, -62}, kLeft, {-395, 22}},  {{-158, -120}, kLeft, {-158, -41}}};
constexpr Place kFive[] = {kNine[0], kNine[2], kNine[3], kNine[6], kNine[7]};
constexpr Place kDealer{{0, 268}, {}, {0, 176}};

const Place& At(int place) {
    const int chairs = Holdem().Chairs();
    if (place < 0 || place >= chairs) return kDealer;
    if (chairs <= 5) return kFive[place];
    return place < 9 ? kNine[place] : kDealer;
}

// The player himself, whose cards are large and lie beside him.
bool IsOwn(int place) { return place == 0 && Holdem().bPlayMode; }

}  // namespace

Vec2 PositionManager_03::GetPlayerPos(int place) { return At(place).player; }

Vec2 PositionManager_03::GetPhotoPos(int place) {
    return IsOwn(place) ? At(place).player : At(place).player + At(place).beside;
}

Vec2 PositionManager_03::GetCardPos(int place) {
    constexpr Vec2 kOwn{125, 0};
    if (IsOwn(place)) return At(place).player + kOwn;
    return At(place).player + Vec2{IsCardPosPlus(place) ? -10.f : 10.f, -4};
}

bool PositionManager_03::IsCardPosPlus(int place) { return IsOwn(place) || At(place).player.x > 0; }

Vec2 PositionManager_03::GetOpenCardPos(int place, size_t count, size_t order) {
    constexpr float kStep = 30;
    return At(place).player + Vec2{(static_cast<float>(order) - static_cast<float>(count - 1) / 2) * kStep, 0};
}

Vec2 PositionManager_03::GetBetMoneyPos(int place) { return At(place).bet; }
Vec2 PositionManager_03::GetDealerPos() { return kDealer.player; }

Vec2 PositionManager_03::GetCenterCard(int count, int idx) {
    constexpr float kStep = 122, kRow = 60;
    return {(static_cast<float>(idx) - static_cast<float>(count - 1) / 2) * kStep, kRow};
}
