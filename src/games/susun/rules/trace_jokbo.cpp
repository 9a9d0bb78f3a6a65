/*
 * Turns cards into numbers that can be compared. Valuing a hand first loads it into the object and
 * counts its numbers; the private helpers then read that state to find runs, suits and sets, and
 * to mark the cards that count. A score with a rank holds the rank from bit 16 up and the
 * tie-breakers below it, the weightiest highest. Each valuation replaces the loaded hand, so its
 * hits must be read before the next one.
 */
#include "games/susun/rules/trace_jokbo.h"

#include <algorithm>
#include <ranges>

namespace {

constexpr int kAce = 14;

// Works for cards 1 to 52: card 14 gives suit 1 and number 0, the ace of clubs. A jackpot ace must
// pass PlainCard first, as 55 would read as a three.
int SuitOf(int card) { return (card - 1) / 13; }
int NumberOf(int card) { return (card - 1) % 13; }

// Counts from 0 for the ace, unlike countNum, where the ace is at 14.
std::array<int, 13> CountNumbers(std::span<const int> cards) {
    std::array<int, 13> counts{};
    for (const int card : cards) ++counts[NumberOf(card)];
    return counts;
}

// Returns the highest score below a limit, with the suit of the first card that has it.
std::pair<int, int> TopBelow(std::span<const int> cards, int limit) {
    std::pair top{0, 0};
    for (const int card : cards)
        if (const int score = TraceJokbo_05::GetCardScore(card); score < limit && score > top.first)
            top = {score, SuitOf(card)};
    return top;
}

}  // namespace

void TraceJokbo_05::Load(std::span<const int> cards) {
    saveCards.assign(cards.begin(), cards.end());
    hitCards.assign(cards.size(), false);
    countNum = {};
    for (const int card : cards) ++countNum[GetCardScore(card)];
}

// The default of 0 for the second score matches no card, since scores begin at 2.
void TraceJokbo_05::Hit(int score, int other) {
    for (size_t i = 0; i < saveCards.size(); ++i) {
        const int own = GetCardScore(saveCards[i]);
        if (own == score || own == other) hitCards[i] = true;
    }
}

uint32_t TraceJokbo_05::Suits(int score) const {
    uint32_t suits = 0;
    for (const int card : saveCards)
        if (GetCardScore(card) == score) suits |= 1u << SuitOf(card);
    return suits;
}

uint32_t TraceJokbo_05::FirstSuit(int score) const {
    // The hand must hold this score, or the next line would read past the last card.
    const auto card = std::ranges::find(saveCards, score, GetCardScore);
    return 1u << SuitOf(*card);
}

// Returns the highest score of a run of that length, or 0. An ace can end the highest run or begin the lowest one.
int TraceJokbo_05::RunTop(int length) const {
    const auto held = [this](int score) { return countNum[score] > 0; };
    for (int top = kAce; top > length; --top)
        if (std::ranges::all_of(std::views::iota(top - length + 1, top + 1), held)) return top;
    // The ace scores 14, so the lowest run needs its own test: ace to five gives 5, the least of
    // the five-card runs.
    return held(kAce) && std::ranges::all_of(std::views::iota(2, length + 1), held) ? length : 0;
}

bool TraceJokbo_05::OneSuit() const {
    return std::ranges::all_of(saveCards, [this](int card) { return SuitOf(card) == SuitOf(saveCards.front()); });
}

uint32_t TraceJokbo_05::GetJokboScore(std::span<const int> cards) {
    Load(cards);
    const auto score = [](Rank rank, uint32_t value) { return static_cast<uint32_t>(rank) << 16 | value; };
    const auto of = [](int cardScore, int shift) { return static_cast<uint32_t>(cardScore) << shift; };
    const bool five = cards.size() >= 5, flush = five && OneSuit();
    const int run = five ? RunTop(5) : 0, top = GetTopCardScore(cards);
    std::array<int, 6> pairs{};
    int pairCount = 0;
    int triple = 0, four = 0;
    // Going down from the ace puts the higher pair first, which the score of two pairs relies on.
    for (int number = kAce; number >= 2; --number) {
        if (countNum[number] == 2) pairs[pairCount++] = number;
        if (countNum[number] == 3) triple = number;
        if (countNum[number] == 4) four = number;
    }
    if (flush || run) hitCards.assign(cards.size(), true);
    if (run && flush) return score(run == kAce ? kRoyal : kStraightFlush, of(run, 8) | FirstSuit(run));
    if (four) return Hit(four), score(kPoker, of(four, 8));
    if (triple && pairCount == 1) {
        Hit(triple, pairs[0]);
        // Three kings in diamonds, clubs and hearts with two fours score 0x6D470: rank 6, king 13,
        // four 4 and suit bits 7.
        return score(kFullHouse, of(triple, 12) | of(pairs[0], 8) | Suits(triple) << 4);
    }
    if (flush) return score(kFlush, of(top, 8) | 1u << SuitOf(cards.front()));
    if (run) return score(kStraight, of(run, 8) | FirstSuit(run));
    if (triple) return Hit(triple), score(kTriple, of(triple, 8) | Suits(triple));
    if (pairCount == 2) {
        Hit(pairs[0], pairs[1]);
        return score(kTwoPair, of(pairs[0], 12) | of(pairs[1], 8) | Suits(pairs[0]) << 4 | Suits(pairs[1]));
    }
    if (pairCount == 1) return Hit(pairs[0]), score(kOnePair, of(pairs[0], 8));
    hitCards[std::ranges::find(saveCards, top, GetCardScore) - saveCards.begin()] = true;
    uint32_t sum = 0;
    // Starts high enough to stay above kNoHand: even 4, 3, 2, the lowest three different cards,
    // give 0x321000.
    int shift = 20;
    for (const int each : SortCardsTopBottm(cards)) {
        sum += of(each - 1, shift);
        shift -= 4;
    }
    return sum;
}

int TraceJokbo_05::GetSPJokboScore(std::span<const int> cards) {
    Load(cards);
    if (std::ranges::count(countNum, 0) == 2) return 1;  // scores 0 and 1 belong to no card
    int pairCount = 0;
    // Counted before the lines are valued, because that reloads countNum. Four of a number make
    // two pairs, three make one.
    for (const int count : countNum) pairCount += count / 2;

    const std::array lines{cards.subspan(0, 5), cards.subspan(5, 5), cards.subspan(10, 3)};
    std::array<uint32_t, 3> scores{};
    int oneSuit = 0, runs = 0;
    for (size_t i = 0; i < lines.size(); ++i) {
        scores[i] = GetJokboScore(lines[i]);
        // Both read the line that GetJokboScore has just loaded. They also cover the front line,
        // for which that score looks at neither suits nor runs.
        oneSuit += OneSuit();
        runs += RunTop(static_cast<int>(lines[i].size())) > 0;
    }
    const int back = RankOf(scores[0]), middle = RankOf(scores[1]);
    const bool ordered = scores[0] > scores[1] && scores[1] > scores[2], tripleInFront = RankOf(scores[2]) == kTriple;
    if (middle == kFullHouse && scores[0] > scores[1]) return 2;
    if (oneSuit == 3) return 3;
    if (runs == 3) return 4;
    if (pairCount == 6) return 5;
    if (back >= kStraightFlush) {
        if (middle >= kStraightFlush) return 6;
        if (middle != kPoker) return 7;
        return ordered && tripleInFront ? 11 : 8;
    }
    if (back == kPoker && middle == kPoker) return 9;
    return ordered && tripleInFront ? 10 : 0;
}

int TraceJokbo_05::GetTopCardScore(std::span<const int> cards) { return TopBelow(cards, kAce + 1).first; }

std::vector<int> TraceJokbo_05::SortCardsTopBottm(std::span<const int> cards) {
    std::vector<int> scores;
    for (const int card : cards) scores.push_back(GetCardScore(card));
    std::ranges::sort(scores, std::greater());
    return scores;
}

bool TraceJokbo_05::isBigAforTopCard(std::span<const int> cardA, std::span<const int> cardB) {
    int below = kAce + 1;
    for (const int level : {1, 2, 3}) {
        const auto a = TopBelow(cardA, below), b = TopBelow(cardB, below);
        if (a.first != b.first) return a.first > b.first;
        if (level == 3) return a.second > b.second;
        // Equal numbers count once, so K K 9 5 compares 13, 9 and 5. When both sides run out of
        // numbers they give 0, and neither hand beats the other.
        below = a.first;
    }
    return false;
}

int TraceJokbo_05::GetHitCardsInfo(std::vector<int>& cards) const {
    size_t hits = 0, others = saveCards.size();
    cards.assign(saveCards.size(), 0);
    // Fills from both ends: with hits at places 0 and 2 of five, the cards land at 0, 4, 1, 3 and
    // 2.
    for (size_t i = 0; i < saveCards.size(); ++i) cards[isHitCard(i) ? hits++ : --others] = saveCards[i];
    SortCardsTop(std::span(cards).first(hits));
    return static_cast<int>(hits);
}

void TraceJokbo_05::SortCardsTop(std::span<int> cards) {
    std::ranges::sort(cards, {}, NumberOf);
    const std::array highest{0, 9, 10, 11, 12};
    // Only a hand of exactly these five numbers is turned, which moves the ace behind the king.
    if (std::ranges::equal(cards, highest, {}, NumberOf)) std::ranges::rotate(cards, cards.begin() + 1);
}

void TraceJokbo_05::SortCardsPattern(std::span<int> cards) { std::ranges::stable_sort(cards, {}, SuitOf); }

int TraceJokbo_05::GetEntryOfFourCards(std::span<const int> cards) {
    return static_cast<int>(std::ranges::count(CountNumbers(cards), 4));
}

int TraceJokbo_05::GetNumJustOneCard(std::span<const int> cards) {
    const auto counts = CountNumbers(cards);
    const auto one = std::ranges::find(counts, 1);
    return one == counts.end() ? -1 : static_cast<int>(one - counts.begin());
}

int TraceJokbo_05::GetCardFromPat(std::span<const int> cards, int suit, size_t from) {
    // A start past the end leaves an empty rest, which gives 0.
    const auto next = cards.subspan(std::min(from, cards.size()));
    const auto card = std::ranges::find(next, suit, SuitOf);
    return card == next.end() ? 0 : *card;
}
