/*
 * Plays one hand from the shuffled deck to the money that each seat wins or loses. Play and Pass
 * carry out moves and shift `turn` without checking them, so a caller must ask MayPlay or MayPass
 * first. Plays are recorded in both checkers, which lets MayPlay ask the one that suits the kind.
 * When a hand is empty, `turn` stays on the winner, and PenaltiesOf, Ranks and Settle read the
 * final cards.
 */
#include "server/rooms/zivized_hand.h"

#include <algorithm>
#include <numeric>

namespace {

using enum PT_ZIVIZED;
using enum MISSION_TYPE_ZIVIZED;
using enum PENALTY_TYPE_ZIVIZED;
constexpr int kSpecialTimes = 20;

bool IsRunOf13(PT_ZIVIZED pattern) { return pattern == PT_STRAIGHT13 || pattern == PT_STRAIGHT13_FLUSH; }

// The play that a mission asks for.
PT_ZIVIZED Wanted(MISSION_TYPE_ZIVIZED mission) {
    switch (mission) {
        case M_T_ONECARD:
            return PT_SINGLE;
        case M_T_PAIR:
            return PT_PAIR;
        case M_T_TRIPLE:
            return PT_TRIPLE;
        case M_T_STRAIGHT:
            return PT_STRAIGHT;
        case M_T_FLUSH:
            return PT_FLUSH;
        case M_T_FULLHOUSE:
            return PT_FULLHOUSE;
        case M_T_QUADRUPLE:
            return PT_QUADRUPLE;
        default:
            return PT_NULL;
    }
}

// Relies on the order and numbers of the enum: plays up to PT_TRIPLE bring 1 point, later ones
// their number minus 2, so an enumerator of 6 brings 4.
int PointsFor(PT_ZIVIZED pattern) { return pattern <= PT_TRIPLE ? 1 : static_cast<int>(pattern) - 2; }

std::vector<CardList> Share(const CardList& deck, int seats) {
    std::vector<CardList> hands;
    for (int seat = 0; seat < seats; ++seat)
        hands.emplace_back(deck.begin() + seat * 13, deck.begin() + seat * 13 + 13);
    return hands;
}

CardList Shuffled(std::mt19937& random) {
    CardList deck;
    for (int suit = 1; suit <= 4; ++suit)
        for (int number = 1; number <= 13; ++number) deck.push_back({number, suit});
    // Not std::shuffle, whose result for a seed differs between libraries.
    for (size_t i = deck.size(); i > 1; --i) std::swap(deck[i - 1], deck[random() % i]);
    return deck;
}

}  // namespace

std::vector<CardList> DealZivized(int seats, std::mt19937& random) { return Share(Shuffled(random), seats); }

std::vector<CardList> DealZivizedRuns(int seats, int runs, PT_ZIVIZED pattern, std::mt19937& random) {
    CardList deck = Shuffled(random);
    const int half = pattern == PT_STRAIGHT13 ? 0 : 2;
    // Swaps the wanted cards to the front, so the deck keeps its 52 different cards. The suit
    // alternates with the number and shifts for the second seat: number 1 is suit 2 for seat 0 and
    // suit 1 for seat 1. `runs` must not exceed 2, since a third seat would want seat 0's cards
    // again and take them away.
    for (int i = 0; i < runs * 13; ++i) {
        const int number = 1 + i % 13;
        const CardFace wanted{number, 1 + (number + i / 13) % 2 + (number > 6 ? half : 0)};
        std::iter_swap(deck.begin() + i, std::ranges::find(deck, wanted));
    }
    return Share(deck, seats);
}

ZivizedHand::ZivizedHand(std::vector<CardList> dealt, int lead, ZivizedKind kind)
    : hands(std::move(dealt)), played(hands.size()), lead(lead), kind(kind), turn(lead), points(hands.size()) {
    checker.ownHand = [this] { return hands[turn]; };
    // True for Tien Len for two as well, unlike IsDuel(), which looks at the kind.
    checker.isDuel = [this] { return hands.size() == 2; };
    checker.someoneHoldsOneCard = [this] {
        return std::ranges::any_of(hands, [](const auto& hand) { return hand.size() == 1; });
    };
    for (size_t seat = 0; seat < hands.size(); ++seat)
        if (IsRunOf13(checker.Check_pattern(hands[seat]))) special.push_back(static_cast<int>(seat));
    if (!special.empty()) turn = special.front();
}

// Works on a copy of the hand. A card named twice fails at the second std::erase, which finds
// nothing left to remove.
bool ZivizedHand::MayPlay(const CardList& cards) const {
    CardList left = hands[turn];
    for (const CardFace& card : cards)
        if (!std::erase(left, card)) return false;
    return IsSolo() ? solo_.is_Regist(cards) : checker.is_Regist(cards);
}

int ZivizedHand::Play(const CardList& cards) {
    const PT_ZIVIZED pattern = checker.Check_pattern(cards);
    for (const CardFace& card : cards) std::erase(hands[turn], card);
    checker.Record(cards, static_cast<int>(pattern));
    solo_.Record(cards, static_cast<int>(pattern));
    played[turn] = true;
    passes_ = 0;
    if (pattern == Wanted(mission)) heart = turn;
    const int brought = PointsFor(pattern);
    pointsOnTable += brought;
    // Must be asked before Next(), because IsOver() looks at the hand of `turn`. The last play
    // gives the points to the winner at once, but leaves pointsOnTable as it is for the caller to
    // report.
    if (IsOver())
        points[turn] += pointsOnTable;
    else
        Next();
    return brought;
}

int ZivizedHand::Pass() {
    Next();
    // The trick ends when the others have passed in a row. With four seats the third pass makes 3
    // + 1 < 4 false, and Next() has by then brought `turn` back to the seat that played last.
    // Seats that passed are not skipped, so they may play again while the trick lasts.
    if (++passes_ + 1 < static_cast<int>(hands.size())) return -1;
    passes_ = 0;
    checker.clear();
    solo_.clear();
    points[turn] += std::exchange(pointsOnTable, 0);
    return turn;
}

CardList ZivizedHand::Pick() {
    checker.SetJokboList(hands[turn]);
    // The finder belongs to `checker`, so for Tien Len for two MayPlay must confirm its result
    // with `solo_`.
    const bool found = checker.GetAutoJokbo() != PT_NULL && MayPlay(checker.m_vtResultCard);
    const CardList play = found ? checker.m_vtResultCard : PickInHaste();
    if (play.size() != 1 || !checker.someoneHoldsOneCard()) return play;
    // A low card would let a player win who holds only one.
    const CardList highest{checker.GetMostCard(hands[turn])};
    return MayPlay(highest) ? highest : play;
}

CardList ZivizedHand::PickInHaste() const {
    // Passes whenever a play lies on the table. A leading seat must play, so it offers its lowest
    // card, and the highest if the rules refuse that one.
    if (MayPass()) return {};
    const CardList sorted = checker.SortCards(hands[turn]);
    const CardList lowest{sorted.front()};
    return MayPlay(lowest) ? lowest : CardList{sorted.back()};
}

int ZivizedHand::MissionTimes() const {
    switch (mission) {
        case M_T_NONE:
        case M_T_IDLE:
        case M_T_BLANK:
            return 0;
        case M_T_TRIPLE:
        case M_T_FLUSH:
        case M_T_FULLHOUSE:
        case M_T_QUADRUPLE:
            return 3;
        default:
            return 2;
    }
}

bool ZivizedHand::HasMissionPaid(int winner) const { return mission == M_T_MULTI2 || heart == winner; }

ZivizedHand::Penalties ZivizedHand::PenaltiesOf(int seat) {
    const CardList& hand = hands[seat];
    Penalties all;
    const auto add = [&](PENALTY_TYPE_ZIVIZED type, int times) -> auto& {
        auto& penalty = all.emplace_back();
        penalty.nTYPE = type;
        penalty.nMULT = times;
        return penalty;
    };
    // With M_T_MULTI2 this entry goes to losers as well, and a loser may hold the heart; TimesFor
    // leaves it out for them.
    if (HasMissionPaid(seat)) add(MISSION_SUCCESS, MissionTimes());
    if (std::ranges::count(special, seat)) add(SPECIAL_WIN, kSpecialTimes);
    if (hand.empty() || std::ranges::count(special, seat)) {
        add(WINNER, 1);
        return all;
    }
    if (!special.empty()) return all;
    if (!played[seat])
        add(PENALTY_NOREG, IsSolo() ? 2 : 3);
    else if (hand.size() > 10 && !IsSolo())
        add(PENALTY_11CARDOVER, 2);
    constexpr PENALTY_TYPE_ZIVIZED kTwos[] = {PENALTY_NO2_D, PENALTY_NO2_C, PENALTY_NO2_H, PENALTY_NO2_S};
    constexpr PENALTY_TYPE_ZIVIZED kSoloTwos[] = {PENALTY_NO2_S, PENALTY_NO2_C, PENALTY_NO2_D, PENALTY_NO2_H};
    for (const CardFace& card : hand) {
        if (card.No != 2 || checker.rank.twoDown) continue;
        if (IsSolo())
            add(kSoloTwos[card.Type - 1], card.Type > 2 ? 3 : 2);
        else
            add(kTwos[card.Type - 1], 2);
    }
    if (!IsDuel()) return all;

    // In the duel, the best combination left in the hand costs, too, unless it is only a pair.
    constexpr std::pair<CHECK_ZIVIZED_01::List, PENALTY_TYPE_ZIVIZED> kHeld[] = {
        {CHECK_ZIVIZED_01::kRoyals, PENALTY_ROYAL_SF}, {CHECK_ZIVIZED_01::kStraightFlushes, PENALTY_NORMAL_SF},
        {CHECK_ZIVIZED_01::kFours, PENALTY_QUADRUPLE}, {CHECK_ZIVIZED_01::kFullHouses, PENALTY_FULLHOUSE},
        {CHECK_ZIVIZED_01::kFlushes, PENALTY_FLUSH},   {CHECK_ZIVIZED_01::kStraights, PENALTY_STRAIGHT},
        {CHECK_ZIVIZED_01::kTriples, PENALTY_TRIPLE}};
    checker.SetJokboList(hand);
    for (const auto& [list, type] : kHeld) {
        if (checker.jokboList[list].empty()) continue;
        // The price follows from the enumerator's number: 10 costs 3 times, and from 14 on it
        // stays at 7.
        auto& penalty = add(type, std::min(static_cast<int>(type) - 7, 7));
        CardList cards = checker.jokboList[list].front().cards;
        if (type == PENALTY_TRIPLE) cards.resize(3);
        for (const CardFace& card : cards) penalty.lCARDS.emplace_back().nCARD_IDX = card.Index() - 1;
        break;
    }
    return all;
}

std::vector<int> ZivizedHand::Ranks(bool tie) const {
    const int seats = static_cast<int>(hands.size());
    std::vector<int> ranks(seats);
    if (!special.empty()) {
        for (int seat = 0; seat < seats; ++seat) ranks[seat] = std::ranges::count(special, seat) ? 1 : seats;
        return ranks;
    }
    // Fewer cards are better, then a lower highest card.
    std::vector<int> order(seats);
    std::iota(order.begin(), order.end(), 0);
    std::ranges::sort(order, [&](int a, int b) {
        if (hands[a].size() != hands[b].size()) return hands[a].size() < hands[b].size();
        return checker.rank.Less(checker.GetMostCard(hands[a]), checker.GetMostCard(hands[b]));
    });
    for (int place = 0; place < seats; ++place) ranks[order[place]] = place + 1;
    if (tie && seats > 2) ranks[order[seats - 2]] = seats;
    return ranks;
}

int ZivizedHand::TimesFor(int loser, int winner) {
    if (!special.empty()) return kSpecialTimes;
    // Factors multiply: a loser among four who never played and holds one two pays 3 * 2 = 6
    // times, or 18 if the winner's mission counts 3.
    int times = 1;
    for (const auto& penalty : PenaltiesOf(loser))
        if (PENALTY_TYPE_ZIVIZED(penalty.nTYPE) != MISSION_SUCCESS) times *= penalty.nMULT;
    if (HasMissionPaid(winner)) times *= MissionTimes();
    if (IsSolo()) return times * static_cast<int>(hands[loser].size());
    if (!IsDuel()) return times;
    int count = points[winner];
    // Once `twoDown` is set, a held two adds 10 here instead of being a penalty. A winner with 6
    // points against three cards, one of them a two, gives 6 + 10 + 1 + 1 = 18.
    for (const CardFace& card : hands[loser]) count += card.No == 2 && checker.rank.twoDown ? 10 : 1;
    return times * count;
}

std::vector<int64_t> ZivizedHand::Settle(const std::vector<int>& ranks, int64_t ante,
                                         const std::vector<int64_t>& money) {
    const int seats = static_cast<int>(hands.size());
    std::vector<int64_t> won(seats);
    const auto pay = [&](int from, int rank, int64_t amount) {
        const auto winners = std::ranges::count(ranks, rank);
        if (!winners) return;
        // The payer's money caps the sum before it is split, and a remainder of the division stays
        // with the payer. With two special hands among four and an ante of 100, a loser owes 100 *
        // 20 * 2 = 4000, so each winner gets 2000 from them.
        amount = std::min(amount, money[from]) / winners;
        for (int to = 0; to < seats; ++to)
            if (ranks[to] == rank) won[from] -= amount, won[to] += amount;
    };
    const auto seatOf = [&](int rank) { return static_cast<int>(std::ranges::find(ranks, rank) - ranks.begin()); };
    // Players in last place pay the first. Of four players, the third pays the second.
    for (int seat = 0; seat < seats; ++seat) {
        if (ranks[seat] == seats) pay(seat, 1, ante * TimesFor(seat, seatOf(1)) * (seats > 2 ? 2 : 1));
        if (ranks[seat] == 3 && seats > 3) pay(seat, 2, ante * TimesFor(seat, seatOf(2) % seats));
    }
    return won;
}
