#pragma once
#include "games/holdem/cards/card.h"

// The pack: 52 cards that lie beside the table until they are dealt, and those that are open in its middle.
class CardManager_03 : public View {
public:
    static constexpr size_t kCentre = 5;
    static inline Ref<CardManager_03> Instance;

    std::vector<Ref<Card_03>> cardInfo;
    std::vector<Ref<Card_03>> CenterCardInfo;

    // The next card of the pack, with this face on it. None once all are on the table.
    Card_03* Take(int value);
    // A card on the table; none where nobody knows where it is.
    Card_03* Find(int value) const;

    // The cards of the middle so far: those that are new come one after another.
    void CenterCardStart(const std::vector<int>& values, float seconds);
    // All of them lie in their places at once.
    void SetCenterCardPos();

    // Those of the first places that are still covered turn over.
    void ThirdAllCardOpen(size_t idx);

    // The hand that was announced is marked no more.
    void ClearHand();
    // No card is marked any more.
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

    size_t cardNum = 0;  // so many were taken
    Running revealing_;
};
