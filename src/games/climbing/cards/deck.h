#pragma once
#include "games/climbing/cards/card_hand.h"
#include "games/climbing/cards/climbing_positions.h"
#include "games/climbing/cards/climbing_state.h"

// The table's cards, and how they are dealt.
class Deck : public View {
public:
    ClimbingState& table = (Table() = {});  // a new deck resets the table's state
    std::array<CardHand, ClimbingPositions::kSeats> hands;

    static constexpr size_t kDeck = 52;
    CardRefs lCard;   // 13 cards for each seat
    CardRefs lDummy;  // cards that no seat holds, such as the deck that is seen during the deal

    virtual void ClearAllCard();
    void ClearDummyCard();
    // Returns the dummy card with that number, and makes it if necessary.
    Card* Dummy(size_t number);

    // Deals the cards that the seats hold: they fly to the seats, one to each in turn.
    Running DivideStart(int nUserCnt, float time, float delay);
    Running GatherStart(float totalTime);
    void MoveSortOther(int pos, const CardRefs& cards) const;

    Card* find_CardIdx(int idx) const;
    // SetCardValue marks a place in the deck with a value; GetCardValueToIdx returns the place with that value, or -1.
    void SetCardValue(int value, size_t idx);
    int GetCardValueToIdx(int value) const;
    Running CheckPenalty(const HeldCards& cardList, PENALTY_COLOR color, TimeContainer delay, TimeContainer t);

protected:
    void Build() override;
    // Called when all cards have arrived.
    virtual Running DivideEnd() = 0;
    static Routine AllOf(std::vector<Running> all);

    CardHand& Own() { return hands[0]; }
    const CardHand& Own() const { return hands[0]; }

private:
    std::array<int, kDeck> nCardValue{};

    Card* MakeCard(const std::string& name, Object* parent);
    Routine Deal(int nUserCnt, float time, float delay);
    Routine SetDeck(float fTime, float hidedelay);
    void ShowInDeck(size_t place);
    std::vector<int> DealOrder() const;

    Running dealing_, deck_;
};
