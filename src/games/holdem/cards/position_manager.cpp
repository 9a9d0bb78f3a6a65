#include "games/holdem/cards/position_manager.h"

#include "games/holdem/cards/holdem_state.h"

namespace {

struct Place {
    Vec2 player, cards, bet;
};
constexpr Place kNine[] = {{{-40, -236}, {62, -232}, {-40, -152}},    {{300, -176}, {212, -168}, {214, -104}},
                           {{520, -60}, {432, -64}, {350, -62}},      {{520, 118}, {432, 116}, {396, 50}},
                           {{270, 250}, {182, 242}, {168, 178}},      {{-270, 250}, {-182, 242}, {-168, 178}},
                           {{-520, 118}, {-432, 116}, {-396, 50}},    {{-520, -60}, {-432, -64}, {-350, -62}},
                           {{-300, -176}, {-212, -168}, {-214, -104}}};
constexpr Place kFive[] = {{{-40, -236}, {62, -232}, {-40, -152}},
                           {{460, -130}, {372, -126}, {340, -62}},
                           {{440, 190}, {352, 186}, {352, 118}},
                           {{-440, 190}, {-352, 186}, {-352, 118}},
                           {{-460, -130}, {-372, -126}, {-340, -62}}};
constexpr Place kDealer{{0, 268}, {0, 268}, {0, 176}};

const Place& At(int place) {
    const int chairs = Holdem().Chairs();
    if (place < 0 || place >= chairs) return kDealer;
    if (chairs <= 5) return kFive[place];
    return place < 9 ? kNine[place] : kDealer;
}

}  // namespace

Vec2 PositionManager_03::GetPlayerPos(int place) { return At(place).player; }
Vec2 PositionManager_03::GetCardPos(int place) { return At(place).cards; }
Vec2 PositionManager_03::GetBetMoneyPos(int place) { return At(place).bet; }
Vec2 PositionManager_03::GetDealerPos() { return kDealer.player; }

Vec2 PositionManager_03::GetCenterCard(int count, int idx) {
    constexpr float kStep = 122, kRow = 60;
    return {(static_cast<float>(idx) - static_cast<float>(count - 1) / 2) * kStep, kRow};
}
