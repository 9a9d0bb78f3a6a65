/*
 * Numbers and scores domino bones, and builds the requests that arrange a hand and cut the deck.
 */
#include "protocol/room/rodave99.h"

#include <algorithm>
#include <array>

int GetBoneFristIdx(int lValue) {
    // Each start is reduced by the row's lowest second half, so bone 2-5 is 11 + 5 = 16.
    constexpr std::array kFirst{0, 6, 11, 15, 18, 20, 21};
    if (lValue < 0) return 0;
    return lValue > 6 ? 99 : kFirst[lValue];
}

int BoneNumber(const stBONE& bone) {
    int first = bone.nFIRST, second = bone.nSECOND;
    if (second < 0 || second > 6) return 99;
    // Halves may come in either order: 5-2 is also 16.
    if (first <= 6 && first > second) std::swap(first, second);
    return GetBoneFristIdx(first) + second;
}

int GetCardCount(int nCount) {
    constexpr std::array kPips{0, 1, 2, 3, 4, 5, 6, 2, 3, 4, 5, 6, 7, 4, 5, 6, 7, 8, 6, 7, 8, 9, 8, 9, 10, 10, 11, 12};
    return nCount < 0 || nCount > 27 ? 0 : kPips[nCount];
}

int PairScore(const stBONE& a, const stBONE& b) {
    // Only the last digit counts: 6-6 and 5-5 make 22, so 2.
    return (GetCardCount(BoneNumber(a)) + GetCardCount(BoneNumber(b))) % 10;
}

S_39_REQ_BONEMOD ArrangeBones(List<stBONE> bones) {
    // The higher pair goes first; a tie keeps the order.
    if (bones.size() == 4 && PairScore(bones[0], bones[1]) < PairScore(bones[2], bones[3])) {
        std::swap(bones[0], bones[2]);
        std::swap(bones[1], bones[3]);
    }
    return {.lBONES = std::move(bones)};
}

std::optional<S_39_REQ_SHUFFLEDONE> CutDeck(int nSTARTPOINT, int nENDPOINT, int tapped) {
    S_39_REQ_SHUFFLEDONE cut{.nSTARTPOINT = nSTARTPOINT, .nENDPOINT = nENDPOINT};
    // With the range 5 to 10, tapping 2 selects 2 to 4 and tapping 12 selects 11 to 12.
    if (tapped < nSTARTPOINT) {
        cut.nSELECTSTART = tapped;
        cut.nSELECTEND = nSTARTPOINT - 1;
    } else if (tapped > nENDPOINT) {
        cut.nSELECTSTART = nENDPOINT + 1;
        cut.nSELECTEND = tapped;
    } else {
        return {};
    }
    return cut;
}
