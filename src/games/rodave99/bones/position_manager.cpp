/*
 * Works out where seats, bones, bets and scores lie, from a list of seat positions chosen by the
 * room's nMaxPeople. Other players' rows are measured from RowStart(), the leftmost of four slots,
 * whichever side the player sits on. The player's own row has fixed places of its own and ignores
 * the count and the folding of the hand.
 */
#include "games/rodave99/bones/position_manager.h"

#include <algorithm>

#include "games/rodave99/table/table_state.h"

namespace {

constexpr Vec2 kSeven[] = {{-262, -236}, {540, -76}, {540, 120}, {250, 262}, {-250, 262}, {-540, 120}, {-540, -76}};
constexpr Vec2 kFive[] = {{-262, -236}, {530, -20}, {250, 262}, {-250, 262}, {-530, -20}};
constexpr size_t kBones = 4;
constexpr float kStep = 42, kBeside = 89;  // from bone to bone of another player's row; from the player to the row
constexpr float kFan[kBones] = {13.5f, 1, -3, -13.5f};
constexpr float kOwnRow[kBones] = {-150, -68, 28, 110}, kOwnFan[kBones] = {3, -3, 3, -3};

// The order must not be negative: -1 would become a huge size_t and end up in slot 3.
size_t SlotOf(int order) { return std::clamp<size_t>(order, 0, kBones - 1); }

// Whether a row begins at its player and runs to the right. Rows on the right side of the table end at their player.
bool RunsRight(int place) { return PositionManager::GetPlayerPos(place).x < 0; }

Vec2 RowStart(int place) {
    const Vec2 player = PositionManager::GetPlayerPos(place);
    // A player at x = -540 has slots from -451 to -325, one at x = 540 from 325 to 451, so the
    // nearest slot is 89 away on both sides.
    return player + Vec2{RunsRight(place) ? kBeside : -kBeside - kStep * (kBones - 1), 0};
}

}  // namespace

Vec2 PositionManager::GetPlayerPos(int place) {
    const size_t at = std::max(place, 0);
    if (Rodave99().nMaxPeople <= static_cast<int>(std::size(kFive))) return kFive[at % std::size(kFive)];
    return kSeven[at % std::size(kSeven)];
}

bool PositionManager::IsOwnRow(int place) { return place == 0 && Rodave99().bPlayMode; }

Vec2 PositionManager::GetBetMoneyPos(int place) {
    if (IsOwnRow(place)) return GetPlayerPos(place) + Vec2{0, 94};
    return RowStart(place) + Vec2{kStep * 1.5f, -62};
}

CardUI::Pose PositionManager::GetCardPos(int place, int order, int count, bool folded) {
    constexpr float kLift = 5, kHeap = 4;
    if (IsOwnRow(place)) {
        const size_t slot = SlotOf(order);
        return {{kOwnRow[slot], GetPlayerPos(place).y}, CardUI::kOwn, kOwnFan[slot]};
    }
    if (folded) {
        // Spreads the heap evenly around upright: four bones are turned by 6, 2, -2 and -6
        // degrees.
        const float turned = static_cast<float>(count - 1) / 2 - static_cast<float>(order);
        return {RowStart(place) + Vec2{kStep * 1.5f, 0}, CardUI::kOther, kHeap * turned};
    }
    // Rows on the right fill up towards their player: two bones take slots 2 and 3, and a third
    // moves them to 1 and 2. Bones that already lie there must therefore be moved whenever the
    // count grows.
    const size_t slot = SlotOf(RunsRight(place) ? order : static_cast<int>(kBones) - count + order);
    const float lift = slot == 1 || slot == 2 ? kLift : 0;
    return {RowStart(place) + Vec2{kStep * static_cast<float>(slot), lift}, CardUI::kOther, kFan[slot]};
}

Vec2 PositionManager::GetCountPos(int place, bool right) {
    if (IsOwnRow(place)) {
        // Slots 0 and 1 form the left pair, with its middle at (-150 - 68) / 2 = -109; slots 2 and
        // 3 form the right one, at 69.
        const int first = right ? 2 : 0;
        return {(kOwnRow[first] + kOwnRow[first + 1]) / 2, GetPlayerPos(place).y + 112};
    }
    return RowStart(place) + Vec2{kStep * (right ? 2.5f : 0.5f), 62};
}

Vec2 PositionManager::GetDeckCardPos(int slot) {
    constexpr Vec2 kThick{0.5f, 0.8f};
    return kDeck + kThick * static_cast<float>(slot);
}
