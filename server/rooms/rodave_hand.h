#pragma once
#include <cstdint>
#include <random>
#include <vector>

#include "protocol/room/buttons.h"
#include "protocol/room/rodave99.h"

using Bones = std::vector<int>;  // numbers from 0 to 27
stBONE BoneOf(int number);

// The value of four bones, paired in the order in which they lie. Stronger hands compare greater.
struct JudgedBones {
    JOKBO jokbo;
    int high = 0, low = 0;
    auto operator<=>(const JudgedBones&) const = default;
};
JudgedBones JudgeBones(const Bones& bones);
// Returns the four bones in the order of their strongest pairs, the better pair first.
Bones BestPairs(const Bones& bones);
// Returns how strong a player's bones are. Four bones: up to 99 for two pairs, for example 98 for pairs of 9 and 8, and
// 100 for a special hand. Three bones: 10 for each point of their best pair, and 20 more because a fourth often helps.
int StrengthOf(const Bones& bones);

// The rules of one hand of Rodave99, without messages or timing.
class RodaveHand {
public:
    struct Chair {
        bool plays = false, folded = false, acted = false;
        int64_t stack = 0, bet = 0, paid = 0;  // money left; the bet of this round; paid in the whole hand
        int64_t won = 0;
        int rank = 0;  // 1: gets the main pot; 2 and more: gets only side pots; 0: gets nothing
        Bones bones;
    };
    // `stacks`: money by seat. Seats without any don't play.
    RodaveHand(const std::vector<int64_t>& stacks, int dealer, int64_t ante, std::mt19937& random);

    std::vector<Chair> chairs;
    int dealer;
    int turn = -1;  // the seat whose turn it is; -1: nobody's
    int64_t pot = 0;

    void PayAntes();
    // Deals three bones to each player who is still in, and one more the second time.
    void Deal();
    // Called before the deal: arranges the deck so that the first two players get the same scores, if nobody folds.
    void MakeEqual();
    void OpenBets();
    int64_t CallOf(int chair) const { return std::min(highest_ - chairs[chair].bet, chairs[chair].stack); }
    // Whether the player's bones are strong enough for a call. The more it costs compared with the pot, the stronger
    // they have to be.
    bool IsWorthACall(int chair) const;
    // Acts for the player whose turn it is. A check calls if there is a bet to call, and nobody puts in more than they
    // have. Returns what was put in.
    int64_t Act(BTN_IDX_RODAVE99 action);
    void Fold(int chair);
    int Left() const;
    // Works out each player's part of the pot.
    void Settle();

private:
    void Put(Chair& chair, int64_t money);
    void AdvanceTurn();

    const int64_t ante_;
    int64_t highest_ = 0;
    Bones deck_;
};
