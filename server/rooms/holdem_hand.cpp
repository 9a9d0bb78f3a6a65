/*
 * Runs the betting of a hold'em hand and decides who wins what. The constructor deals the private
 * cards and the whole board at once, and `shown` says how much of the board counts. After Blinds,
 * the caller acts for `turn` until it is -1, then gathers the bets and opens the next cards; Pots
 * finally splits what was paid. Chips leave a stack through Put, and AdvanceTurn chooses the next
 * seat from the bets recorded there.
 */
#include "server/rooms/holdem_hand.h"

#include <algorithm>
#include <numeric>
#include <ranges>
#include <set>

namespace {

using enum JOKBO1_03;

JudgedHand JudgeFive(std::vector<int> five) {
    std::map<int, int> counts;
    std::set<int> suits;
    for (const int card : five) {
        ++counts[HoldemRank(card)];
        suits.insert((card - 1) / 13);
    }
    std::vector<std::pair<int, int>> groups;  // count and rank, the largest groups first
    for (const auto& [rank, count] : counts) groups.push_back({count, rank});
    // Sorting by count before rank puts the deciding values in order: K K 7 7 A becomes 13, 7, 14.
    std::ranges::sort(groups, std::greater());

    const bool flush = suits.size() == 1;
    const int high = groups.front().second;
    // With five different ranks in falling order, an ace followed by a 5 can only be A 5 4 3 2.
    const bool wheel = counts.size() == 5 && high == 14 && groups[1].second == 5;  // the ace counts as one
    const bool straight = counts.size() == 5 && (wheel || high - groups.back().second == 4);
    JOKBO1_03 rank = TOP;
    if (groups.front().first == 4)
        rank = POKER;
    else if (groups.front().first == 3)
        rank = groups[1].first == 2 ? FULLHOUSE : TRIPLE;
    else if (groups.front().first == 2)
        rank = groups[1].first == 2 ? TWOPAIR : ONEPAIR;
    if (straight) rank = STRAIGHT;
    if (flush) rank = FLUSH;
    if (straight && flush) rank = high == 14 && !wheel ? ROYAL_SF : NORMAL_SF;

    JudgedHand judged{.strength = {static_cast<int>(rank)}, .five = five};
    if (wheel) {
        // The 5 alone counts, so this straight loses to 6 5 4 3 2, whose list has a 6 here.
        judged.strength.push_back(5);
    } else {
        for (const auto& group : groups) judged.strength.push_back(group.second);
    }
    // From STRAIGHT upwards all five cards form the rank, except for four of a kind with its side
    // card. Otherwise just the cards of repeated ranks count, so a hand of rank TOP has none.
    const bool whole = rank >= STRAIGHT && rank != POKER;
    for (const int card : five)
        if (whole || counts[HoldemRank(card)] > 1) judged.made.push_back(card);
    return judged;
}

}  // namespace

// Marks the first five cards and then walks through the other selections, 21 in all for seven
// cards. Only a better hand replaces the best one, so of equal hands the one found first stays.
JudgedHand JudgeHoldem(const std::vector<int>& cards) {
    std::vector<bool> chosen(cards.size());
    std::fill_n(chosen.begin(), std::min<size_t>(5, cards.size()), true);
    JudgedHand best;
    do {
        std::vector<int> five;
        for (size_t i = 0; i < cards.size(); ++i)
            if (chosen[i]) five.push_back(cards[i]);
        if (JudgedHand judged = JudgeFive(std::move(five)); best.strength.empty() || judged > best)
            best = std::move(judged);
    } while (std::prev_permutation(chosen.begin(), chosen.end()));
    return best;
}

HoldemHand::HoldemHand(const std::vector<int64_t>& stacks, int wanted, int64_t bigBlind, std::mt19937& random)
    : chairs(stacks.size()), button(wanted), bigBlind_(bigBlind), raise_(bigBlind) {
    std::vector<int> deck(52);
    std::iota(deck.begin(), deck.end(), 1);
    std::ranges::shuffle(deck, random);
    const auto take = [&] {
        const int card = deck.back();
        deck.pop_back();
        return card;
    };
    for (size_t i = 0; i < stacks.size(); ++i) {
        chairs[i].stack = stacks[i];
        chairs[i].plays = stacks[i] > 0;
        if (chairs[i].plays) chairs[i].cards = {take(), take()};
    }
    for (int i = 0; i < 5; ++i) board.push_back(take());
    if (!chairs[button].plays) button = Next(button);
    // With two players the button pays the small blind. With seats 0, 1 and 2 and the button at 0,
    // small is 2 and big is 1.
    small = Left() == 2 ? button : Next(button);
    big = Next(small);
}

void HoldemHand::SetBoard(const std::vector<int>& cards) {
    // Each wanted card trades places with the old one, so no card exists twice: if board[0] is 10
    // and a player holds the wanted 20, the player gets 10. The wanted cards must differ, and
    // there may be at most five.
    for (size_t i = 0; i < cards.size(); ++i) {
        const int before = std::exchange(board[i], cards[i]);
        for (size_t k = i + 1; k < board.size(); ++k)
            if (board[k] == cards[i]) board[k] = before;
        for (Chair& chair : chairs) std::ranges::replace(chair.cards, cards[i], before);
    }
}

size_t HoldemHand::Left() const {
    return std::ranges::count_if(chairs, [](const Chair& chair) { return chair.plays && !chair.folded; });
}

int HoldemHand::Next(int chair) const {
    const int count = static_cast<int>(chairs.size());
    for (int i = 1; i <= count; ++i) {
        // Adding `count` keeps the number from going negative: of four seats, 3 follows 0.
        const int next = (chair + count - i) % count;
        if (chairs[next].plays && !chairs[next].folded) return next;
    }
    return chair;
}

void HoldemHand::Put(int chair, int64_t money) {
    Chair& who = chairs[chair];
    money = std::min(money, who.stack);
    who.stack -= money;
    who.bet += money;
    who.front += money;
    who.paid += money;
    highest_ = std::max(highest_, who.bet);
}

void HoldemHand::Blinds() {
    Put(small, bigBlind_ / 2);
    Put(big, bigBlind_);
    // A big blind with too few chips still sets the full price: with 60 chips and a blind of 100,
    // the others have to call 100.
    highest_ = bigBlind_;
    turn = big;
    AdvanceTurn();
}

// Passes the turn to the next player who still has to act.
void HoldemHand::AdvanceTurn() {
    const int from = turn;
    // Stays -1 if the loop finds nobody, which ends the round. The search goes around once and
    // tests the seat it started from last.
    turn = -1;
    if (Left() < 2) return;
    int next = from;
    for (size_t i = 0; i < chairs.size(); ++i) {
        next = (next + static_cast<int>(chairs.size()) - 1) % static_cast<int>(chairs.size());
        const Chair& chair = chairs[next];
        if (!chair.CanBet() || (chair.acted && chair.bet >= highest_)) continue;
        if (Able() < 2 && chair.bet >= highest_) continue;  // there is nobody left to bet against
        turn = next;
        return;
    }
}

int64_t HoldemHand::PotRaise() const {
    // With 100 in the pot, 50 in front of an opponent and 50 to call, the table holds 200 after
    // the call, so the raise puts in 250.
    int64_t table = pot + ToCall();
    for (const Chair& chair : chairs) table += chair.front;
    return ToCall() + table;
}

int64_t HoldemHand::Act(BTN_IDX_03 action, int64_t money) {
    using enum BTN_IDX_03;
    Chair& who = chairs[turn];
    const int64_t before = who.paid, call = ToCall();
    const bool raises = action >= BTN_RAISE && action <= BTN_RAISE_OK;
    who.acted = true;
    if (raises) {
        const int64_t highest = highest_;
        // LeastRaise is capped at the stack, so the limits cannot cross, and a stack too short for
        // a full raise goes all in.
        Put(turn, std::clamp(money, LeastRaise(), who.stack));
        // Raising from 100 to 300 sets this to 200, so the next raise must reach 500. A short
        // all-in does not lower it.
        raise_ = std::max(raise_, highest_ - highest);
        action = who.stack == 0 ? BTN_RAISE_ALLIN : action;
        // An all-in that stays at or below the highest bet makes nobody act again; a higher bet
        // gives all others another turn.
        if (highest_ > highest) {
            ++timesRaised;
            for (Chair& other : chairs) other.acted = &other == &who;
        }
    } else if (action == BTN_FOLD || (action == BTN_CHECKFOLD && call > 0)) {
        action = BTN_FOLD;
        who.folded = true;
    } else {
        // The remaining actions end up here, so a check against an open bet becomes a call.
        Put(turn, call);
        action = call > 0 ? BTN_CALL : BTN_CHECK;
    }
    who.last = action;
    AdvanceTurn();
    return who.paid - before;
}

void HoldemHand::Fold(int chair) {
    if (turn == chair) {
        Act(BTN_IDX_03::BTN_FOLD, 0);
        return;
    }
    // A seat can fold out of turn. The turn then stays where it is, unless fewer than two players
    // are left.
    chairs[chair].folded = true;
    if (Left() < 2) turn = -1;
}

void HoldemHand::Gather() {
    // `bet` is left alone, as CallOf still compares it with highest_; Open clears both.
    for (Chair& chair : chairs) pot += std::exchange(chair.front, 0);
}

void HoldemHand::Open() {
    shown = shown ? shown + 1 : 3;
    highest_ = 0;
    raise_ = bigBlind_;
    timesRaised = 0;
    for (Chair& chair : chairs) {
        chair.bet = 0;
        chair.acted = false;
        chair.last = BTN_IDX_03::BTN_MAX;
    }
    // Starting from the button gives the first action to the next lower seat that can bet.
    turn = button;
    AdvanceTurn();
}

JudgedHand HoldemHand::Judge(int chair) const {
    std::vector<int> all = chairs[chair].cards;
    all.insert(all.end(), board.begin(), board.begin() + static_cast<long>(shown));
    return JudgeHoldem(all);
}

int HoldemHand::Worth(int chair) const {
    const JudgedHand hand = Judge(chair);
    std::set<int> ranks;  // of the player's own cards in the hand; what only community cards form belongs to everybody
    for (const int card : chairs[chair].cards)
        if (std::ranges::count(hand.made, card)) ranks.insert(HoldemRank(card));
    if (ranks.empty()) return 0;
    if (hand.Rank() > static_cast<int>(TWOPAIR) || ranks.size() == 2) return hand.Rank();
    // A single rank of the player's own is left to judge here. With a 9 on a board of K 9 4 the
    // result is 1, with a king it is 2.
    const auto open = board | std::views::take(shown) | std::views::transform(HoldemRank);
    return *ranks.begin() < std::ranges::max(open) ? 1 : 2;
}

std::vector<HoldemHand::Pot> HoldemHand::Pots() const {
    // Each different amount paid by a seat still in the hand closes a pot. With 50, 100 and 100
    // paid, and 30 by a folded seat, the first pot holds 180 for three seats and the second 100
    // for two.
    std::set<int64_t> levels;
    for (const Chair& chair : chairs)
        if (chair.plays && !chair.folded) levels.insert(chair.paid);
    std::vector<Pot> pots;
    int64_t before = 0;
    for (const int64_t level : levels) {
        int64_t money = 0;
        int payers = 0;
        // Money above the last level was paid only by players who folded later. It belongs to the last pot.
        const bool last = level == *levels.rbegin();
        for (const Chair& chair : chairs) {
            const int64_t part = (last ? chair.paid : std::min(chair.paid, level)) - before;
            if (part <= 0) continue;
            money += part;
            ++payers;
        }
        std::vector<int> winners;
        for (int i = 0; i < static_cast<int>(chairs.size()); ++i) {
            if (!chairs[i].plays || chairs[i].folded || chairs[i].paid < level) continue;
            // A sole remaining player wins without any cards being judged.
            const bool alone = Left() == 1 || winners.empty();
            if (!alone && Judge(i) < Judge(winners.front())) continue;
            if (!alone && Judge(i) > Judge(winners.front())) winners.clear();
            winners.push_back(i);
        }
        pots.push_back({.returned = payers == 1});
        auto& pot = pots.back().shares;
        for (const int winner : winners) pot[winner] = money / static_cast<int64_t>(winners.size());
        // Chips that cannot be divided go to the lowest winning seat: 100 among three gives 34, 33
        // and 33.
        pot[winners.front()] += money % static_cast<int64_t>(winners.size());
        before = level;
    }
    return pots;
}
