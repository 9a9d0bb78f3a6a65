/*
 * Scores the two pairs of a hand, swaps bones until a score changes, and works out the side pot,
 * keeping no state but the caller's `phase`.
 */
#include "games/rodave99/table/user.h"

#include <algorithm>

MixBone::MixBone(const List<stBONE>& bones) {
    for (size_t i = 0; i < bones.size(); ++i) (i < 2 ? LeftSum : RightSum) += GetCardCount(BoneNumber(bones[i]));
    LeftSum %= 10;
    RightSum %= 10;
}

List<stBONE> Mixed(List<stBONE> bones, int& phase) {
    constexpr int kMostSwaps = 5;
    constexpr std::pair<int, int> kThree[] = {{0, 2}, {1, 2}, {0, 2}}, kFour[] = {{0, 2}, {0, 3}, {0, 3}};
    if (bones.size() < 3) return bones;
    const MixBone before(bones);
    for (int swap = 1; MixBone(bones) == before; ++swap) {
        // `phase` must be 0 to 2 on entry, as it indexes the swaps directly.
        const auto [a, b] = (bones.size() == 3 ? kThree : kFour)[phase];
        std::swap(bones[a], bones[b]);
        if (swap == kMostSwaps) break;
        phase = (phase + 1) % 3;
    }
    return bones;
}

int64_t SideMoney(const Bettor& own, const std::vector<Bettor>& others) {
    int64_t side = 0;
    // With 100 left and 50 bet, another's bet of 200 adds 50; smaller bets add nothing.
    for (const Bettor& one : others) side += std::max<int64_t>(0, one.bet - own.have - own.bet);
    return side;
}
