#pragma once
#include <cstdint>
#include <random>
#include <vector>

#include "protocol/room/buttons.h"
#include "protocol/room/rodave99.h"

using Bones = std::vector<int>;  // numbers from 0 to 27
stBONE BoneOf(int number);

// Four bones as they lie, two and two. Stronger hands compare greater.
struct JudgedBones {
    JOKBO jokbo;
    int high = 0, low = 0;
    auto operator<=>(const JudgedBones&) const = default;
};
JudgedBones JudgeBones(const Bones& bones);
// The strongest way to pair them, the better pair first.
Bones BestPairs(const Bones& bones);

// One hand of Rodave99 by its rules alone: no messages, no time. The turn goes to the next higher chair.
class RodaveHand {
public:
    struct Chair {
        bool plays = false, folded = false, acted = false;
        int64_t stack = 0, bet = 0, paid = 0;  // left; put in this round, and in the whole hand
        int64_t won = 0;
        int rank = 0;  // 1 for who wins the main pot, then those who get of the others; 0 for nothing
        Bones bones;
    };
    // `stacks` by chair; who has none doesn't play.
    RodaveHand(const std::vector<int64_t>& stacks, int dealer, int64_t ante, std::mt19937& random);

    std::vector<Chair> chairs;
    int dealer;
    int turn = -1;  // nobody's
    int64_t pot = 0;

    void PayAntes();
    // To who has none yet three bones, then one more.
    void Deal();
    // Before the deal: the first two players will get bones of the same scores, if nobody folds.
    void MakeEqual();
    void OpenBets();
    int64_t CallOf(int chair) const { return std::min(highest_ - chairs[chair].bet, chairs[chair].stack); }
    // What whoever's turn it is does; what would break the rules becomes the nearest that doesn't. Returns what he put
    // in.
    int64_t Act(BTN_IDX_RODAVE99 action);
    void Fold(int chair);
    int Left() const;
    // Everybody's part of the pot.
    void Settle();

private:
    void Put(Chair& chair, int64_t money);
    void AdvanceTurn();

    const int64_t ante_;
    int64_t highest_ = 0;
    Bones deck_;
};
