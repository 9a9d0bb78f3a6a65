#pragma once
#include <array>
#include <cstdint>
#include <span>
#include <vector>

// Cards are numbered 1 to 52: diamonds, clubs, hearts, spades, each from the ace to the king. 53 is a card face down;
// 55 to 58 are the aces that take part in the jackpot.
constexpr int kFaceDown = 53, kJackpotAces = 55;
inline bool IsJackpotAce(int card) { return card >= kJackpotAces && card < kJackpotAces + 4; }
inline int PlainCard(int card) { return IsJackpotAce(card) ? (card - kJackpotAces) * 13 + 1 : card; }
inline bool InDeck(int card) { return card >= 1 && card <= 52; }

// Values hands of five and of three cards, and finds the special hands of thirteen. The client checks the player's
// arrangement with it; the server decides who wins.
class TraceJokbo_05 {
public:
    enum Rank { kOnePair = 1, kTwoPair, kTriple, kStraight, kFlush, kFullHouse, kPoker, kStraightFlush, kRoyal };
    // Scores of hands with a rank are below this number, scores of hands without one are above it. Within each group
    // the higher score wins, except between two flushes.
    static constexpr uint32_t kNoHand = 0x200000;

    uint32_t GetJokboScore(std::span<const int> cards);
    // Whether this card counts for the rank of the hand that was valued last, like the two cards of a pair. In a hand
    // without a rank, only the highest card counts.
    bool isHitCard(size_t pos) const { return pos < hitCards.size() && hitCards[pos]; }
    // Returns 1 for a dragon, 2 to 11 for the other special arrangements of 13 cards, and 0 for none.
    int GetSPJokboScore(std::span<const int> cards);

    static int RankOf(uint32_t score) { return score < kNoHand ? static_cast<int>(score >> 16) : 0; }
    // Returns 2 for a two, up to 14 for an ace.
    static int GetCardScore(int card) { return (card - 1) % 13 ? (card - 1) % 13 + 1 : 14; }
    static int GetTopCardScore(std::span<const int> cards);
    // Returns the scores of the cards, the highest first.
    static std::vector<int> SortCardsTopBottm(std::span<const int> cards);
    // Whether hand A beats hand B, if both have the same score. The three highest different numbers decide, and in the
    // end the suit of the third.
    static bool isBigAforTopCard(std::span<const int> cardA, std::span<const int> cardB);

    // Returns how many cards count for the rank of the hand that was valued last. `cards` receives these cards first,
    // sorted by number, and then the others in reverse order.
    int GetHitCardsInfo(std::vector<int>& cards) const;
    // Sorts cards by number, beginning with the ace. In a run from ten to ace, the ace comes last.
    static void SortCardsTop(std::span<int> cards);
    static void SortCardsPattern(std::span<int> cards);  // by suit
    // Returns how many numbers are held four times.
    static int GetEntryOfFourCards(std::span<const int> cards);
    // Returns the first number that is held only once, counted from 0 for the ace; -1 for none.
    static int GetNumJustOneCard(std::span<const int> cards);
    // Returns the first card of a suit (0 to 3) from place `from` on; 0 for none.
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
    std::array<int, 15> countNum{};  // how many cards have each score
};
