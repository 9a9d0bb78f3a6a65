#pragma once
#include "games/holdem/cards/card.h"

// The pack of 52 cards, which lie off the screen until they are dealt, and the community cards.
class CardManager_03 : public View {
public:
    static constexpr size_t kCentre = 5;
    static inline Ref<CardManager_03> Instance;

    std::vector<Ref<Card_03>> cardInfo;
    std::vector<Ref<Card_03>> CenterCardInfo;

    // Takes the next card from the pack and gives it this value. Returns null if none is left.
    Card_03* Take(int value);
    // Returns the card on the table that has this value, or null if none is known to have it.
    Card_03* Find(int value) const;

    // `values` are all community cards so far. Deals the new ones one after another, or puts them down at once if
    // `seconds` is 0.
    void CenterCardStart(const std::vector<int>& values, float seconds);
    // Puts all community cards into their places at once, face up.
    void SetCenterCardPos();

    // Turns over those of the first `idx` community cards that still lie face down.
    void ThirdAllCardOpen(size_t idx);

    // Removes the tint from the cards of the announced hand.
    void ClearHand();
    // Forgets the announced hand and the winning cards, and makes all cards bright again.
    void AllCardReSet();
    void AllCardSpriteOpen();
    void CardCollectStart();

protected:
    void Build() override;

private:
    Routine Reveal(size_t next, float seconds);
    void ThirdCardOpen(size_t idx);
    void StopReveal();
    static Card_03::Pose CentrePose(size_t count, size_t idx);

    size_t cardNum = 0;  // number of cards taken from the pack
    Running revealing_;
};
