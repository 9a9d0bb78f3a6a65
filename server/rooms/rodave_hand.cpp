/*
 * Plays out one hand of a four-bone betting game and judges its bones. The constructor shuffles
 * the deck and fixes who plays; then PayAntes, a Deal of three bones, OpenBets, a Deal of one and
 * a second OpenBets follow, with Act called for each turn. Settle comes last and needs four bones
 * in each hand if several players are left. Money enters the pot through Put, which keeps stack,
 * bet, paid and pot in step.
 */
#include "server/rooms/rodave_hand.h"

#include <algorithm>
#include <numeric>
#include <set>

stBONE BoneOf(int number) {
    // Takes the highest first half whose smallest bone number, its index plus itself, isn't above
    // the number. So the second half is never smaller than the first.
    int first = 6;
    while (GetBoneFristIdx(first) + first > number) --first;
    return {first, number - GetBoneFristIdx(first)};
}

JudgedBones JudgeBones(const Bones& bones) {
    const auto pair = [&](size_t i) { return (GetCardCount(bones[i]) + GetCardCount(bones[i + 1])) % 10; };
    // The braces make minmax return copies; with two plain arguments it would return references to
    // temporaries that are already gone.
    const auto [low, high] = std::minmax({pair(0), pair(2)});
    const int pips =
        std::accumulate(bones.begin(), bones.end(), 0, [](int sum, int bone) { return sum + GetCardCount(bone); });
    const auto isTwin = [](int bone) { return BoneOf(bone).nFIRST == BoneOf(bone).nSECOND; };
    if (std::ranges::all_of(bones, [](int bone) { return GetCardCount(bone) == 6; }))
        return {JOKBO::SIXDEVIL, high, low};
    if (std::ranges::all_of(bones, isTwin)) return {JOKBO::TWIN, high, low};
    if (pips <= 9) return {JOKBO::SMALL, high, low};
    if (pips >= 39) return {JOKBO::BIG, high, low};
    // A pair scores 9 at most, so a lower pair of 9 means that both are 9.
    return {low == 9 ? JOKBO::DOUBLE : JOKBO::NONE, high, low};
}

Bones BestPairs(const Bones& bones) {
    // The first bone can lie with each of the other three, which gives all three ways to pair. On
    // a tie max_element takes the earlier way.
    const Bones ways[] = {bones, {bones[0], bones[2], bones[1], bones[3]}, {bones[0], bones[3], bones[1], bones[2]}};
    Bones best = *std::ranges::max_element(ways, {}, JudgeBones);
    if (PairScore(BoneOf(best[0]), BoneOf(best[1])) < PairScore(BoneOf(best[2]), BoneOf(best[3])))
        std::ranges::rotate(best, best.begin() + 2);
    return best;
}

int StrengthOf(const Bones& bones) {
    if (bones.size() == 4) {
        const JudgedBones hand = JudgeBones(bones);
        return hand.jokbo > JOKBO::DOUBLE ? 100 : 10 * hand.high + hand.low;
    }
    const auto pair = [&](size_t a, size_t b) { return PairScore(BoneOf(bones[a]), BoneOf(bones[b])); };
    return 10 * (std::max({pair(0, 1), pair(0, 2), pair(1, 2)}) + 2);
}

// At least one stack must be above zero, since the search for a dealer stops only at a seat that
// plays.
RodaveHand::RodaveHand(const std::vector<int64_t>& stacks, int wanted, int64_t ante, std::mt19937& random)
    : chairs(stacks.size()), dealer(wanted), ante_(ante), deck_(28) {
    std::iota(deck_.begin(), deck_.end(), 0);
    std::ranges::shuffle(deck_, random);
    for (size_t i = 0; i < stacks.size(); ++i) {
        chairs[i].stack = stacks[i];
        chairs[i].plays = stacks[i] > 0;
    }
    while (!chairs[dealer].plays) dealer = (dealer + 1) % static_cast<int>(chairs.size());
}

int RodaveHand::Left() const {
    return static_cast<int>(std::ranges::count_if(chairs, [](const Chair& one) { return one.plays && !one.folded; }));
}

void RodaveHand::Put(Chair& chair, int64_t money) {
    money = std::min(money, chair.stack);
    chair.stack -= money;
    chair.bet += money;
    chair.paid += money;
    pot += money;
    highest_ = std::max(highest_, chair.bet);
}

void RodaveHand::PayAntes() {
    for (Chair& chair : chairs)
        if (chair.plays) Put(chair, ante_);
}

void RodaveHand::Deal() {
    for (Chair& chair : chairs) {
        if (!chair.plays || chair.folded) continue;
        const long count = chair.bones.empty() ? 3 : 1;
        chair.bones.insert(chair.bones.end(), deck_.end() - count, deck_.end());
        deck_.resize(deck_.size() - count);
    }
}

void RodaveHand::MakeEqual() {
    // Places count from the end of the deck, where Deal takes its bones: 0 to 2 go to the first
    // player, 3 to 5 to the second. The fourth bones start after three for each player.
    const int fourth = 3 * Left();
    const std::pair<int, int> places[] = {{6, 0},  {3, 1}, {5, 2},  {12, fourth},
                                          {11, 3}, {8, 4}, {10, 5}, {16, fourth + 1}};
    for (const auto& [bone, place] : places)
        std::swap(*std::ranges::find(deck_, bone), deck_[deck_.size() - 1 - place]);
}

void RodaveHand::OpenBets() {
    highest_ = 0;
    for (Chair& chair : chairs) {
        chair.bet = 0;
        chair.acted = false;
    }
    turn = dealer;
    AdvanceTurn();
}

// Passes the turn to the next player who still has to act.
void RodaveHand::AdvanceTurn() {
    const auto canAct = [](const Chair& chair) { return chair.plays && !chair.folded && chair.stack > 0; };
    const auto able = std::ranges::count_if(chairs, canAct);
    const int count = static_cast<int>(chairs.size()), from = std::exchange(turn, -1);
    if (Left() < 2) return;
    for (int i = 1; i <= count; ++i) {
        const Chair& next = chairs[(from + i) % count];
        const bool owes = next.bet < highest_;
        // Somebody who owes money gets the turn even as the only one with a stack, for example
        // after an all-in. Without a debt, a lone player has nobody to bet against.
        if (!canAct(next) || (!owes && (next.acted || able < 2))) continue;
        turn = (from + i) % count;
        return;
    }
}

bool RodaveHand::IsWorthACall(int chair) const {
    const int64_t call = CallOf(chair);
    // With a pot of 600, a call of 200 needs 98 - 15 = 83, and a call of 100 only 68.
    return call == 0 || StrengthOf(chairs[chair].bones) >= 98 - 5 * pot / call;
}

int64_t RodaveHand::Act(BTN_IDX_RODAVE99 action) {
    using enum BTN_IDX_RODAVE99;
    Chair& who = chairs[turn];
    const int64_t before = who.paid, highest = highest_;
    who.acted = true;
    if (action == BTN_FOLD) {
        who.folded = true;
    } else {
        const int64_t times = action == BTN_RAISE_POT ? 1 : action == BTN_RAISE_X3 ? 3 : action == BTN_RAISE_X5 ? 5 : 0;
        Put(who, times ? times * pot : CallOf(turn));
        // Only a bet above the old highest makes the others act again; a raise cut down to the
        // stack may be no more than a call.
        if (highest_ > highest)
            for (Chair& other : chairs) other.acted = &other == &who;
    }
    AdvanceTurn();
    return who.paid - before;
}

void RodaveHand::Fold(int chair) {
    if (turn == chair) {
        Act(BTN_IDX_RODAVE99::BTN_FOLD);
        return;
    }
    chairs[chair].folded = true;
    if (Left() < 2) turn = -1;
}

// Splits the pot into a main pot and side pots. Players compete only for those that they have paid for in full.
void RodaveHand::Settle() {
    // If players still in paid 100, 300 and 300, and one who folded paid 400, the levels are 100
    // and 300. The pots are 400 and 700, together the 1100 paid.
    std::set<int64_t> levels;
    for (const Chair& chair : chairs)
        if (chair.plays && !chair.folded) levels.insert(chair.paid);
    int64_t before = 0;
    int rank = 0;
    for (const int64_t level : levels) {
        const bool last = level == *levels.rbegin();  // the last level also holds what folded players paid above it
        // Chairs that no longer play count too, so the money of a player who stood up stays in the
        // pot.
        int64_t money = 0;
        for (const Chair& chair : chairs)
            money += std::max<int64_t>(0, (last ? chair.paid : std::min(chair.paid, level)) - before);
        std::vector<Chair*> winners;
        for (Chair& chair : chairs) {
            if (!chair.plays || chair.folded || chair.paid < level) continue;
            const auto order = winners.empty() || Left() == 1
                                   ? std::strong_ordering::equal
                                   : JudgeBones(chair.bones) <=> JudgeBones(winners.front()->bones);
            if (order < 0) continue;
            if (order > 0) winners.clear();
            winners.push_back(&chair);
        }
        ++rank;
        const auto count = static_cast<int64_t>(winners.size());
        for (Chair* winner : winners) {
            // 700 split three ways gives 234, 233 and 233.
            winner->won += money / count + (winner == winners.front() ? money % count : 0);
            // A winner of several pots keeps the lowest rank, so ranks can have gaps.
            if (!winner->rank) winner->rank = rank;
        }
        before = level;
    }
}
