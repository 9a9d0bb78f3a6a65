#pragma once
#include <array>
#include <cstdint>
#include <span>
#include <vector>

// Cards by their numbers in the deck, 1 to 52: diamonds, clubs, hearts, spades, each from the ace to the king. 53 lies
// face down; 55 to 58 are the aces that take part in the jackpot.
constexpr int kFaceDown = 53, kJackpotAces = 55;
inline bool IsJackpotAce(int card) { return card >= kJackpotAces && card < kJackpotAces + 4; }
inline int PlainCard(int card) { return IsJackpotAce(card) ? (card - kJackpotAces) * 13 + 1 : card; }
inline bool InDeck(int card) { return card >= 1 && card <= 52; }

// Values hands of five and of three cards. The server decides who wins; this one tells the player how he stands.
class TraceJokbo_05 {
public:
    enum Rank { kOnePair = 1, kTwoPair, kTriple, kStraight, kFlush, kFullHouse, kPoker, kStraightFlush, kRoyal };
    // Hands with a rank are below it and order by their numbers; those without one are above it.
    static constexpr uint32_t kNoHand = 0x200000;

    uint32_t GetJokboScore(std::span<const int> cards);
    // Whether that card of the hand valued last makes it what it is.
    bool isHitCard(size_t pos) const { return pos < hitCards.size() && hitCards[pos]; }
    // 1 a dragon, 2 to 11 other special arrangements of 13 cards, 0 none.
    int GetSPJokboScore(std::span<const int> cards);

    static int RankOf(uint32_t score) { return score < kNoHand ? static_cast<int>(score >> 16) : 0; }
    // Two to ace, 2 to 14.
    static int GetCardScore(int card) { return (card - 1) % 13 ? (card - 1) % 13 + 1 : 14; }
    static int GetTopCardScore(std::span<const int> cards);
    // Highest first.
    static std::vector<int> SortCardsTopBottm(std::span<const int> cards);
    // Between hands of equal value: the three highest different cards decide, at last by their suit.
    static bool isBigAforTopCard(std::span<const int> cardA, std::span<const int> cardB);

    // The cards of the hand valued last: those that make it what it is in front, by their numbers, and the others from
    // the end on. Returns how many make it.
    int GetHitCardsInfo(std::vector<int>& cards) const;
    // Those cards by their numbers from the ace on; a run up to the ace ends with it.
    static void SortCardsTop(std::span<int> cards);
    static void SortCardsPattern(std::span<int> cards);  // by suit
    // Numbers from 0, the ace. How many are held four times, and the first that is held once; -1 for none.
    static int GetEntryOfFourCards(std::span<const int> cards);
    static int GetNumJustOneCard(std::span<const int> cards);
    // The next card of that suit, 0 to 3, from a place on; 0 for none.
    static int GetCardFromPat(std::span<const int> cards, int suit, size_t from = 0);

private:
    void Load(std::span<const int> cards);
    void Hit(int score, int other = 0);
    uint32_t Suits(int score) const;
    uint32_t FirstSuit(int score) const;
    int RunTop(int length) const;
    bool OneSuit() const;

    std::vector<int> saveCards;
    std::vector<bool> hitCards;
    std::array<int, 15> countNum{};  // by score
};
