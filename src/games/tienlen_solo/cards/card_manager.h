#pragma once
#include "games/tienlen_solo/names.h"
#include "games/tienlen_solo/rules/checker.h"

// The player wants to throw the raised cards.
struct ThrowWanted {};

// The cards of the table for two. A tap can also raise the rest of a play; a second tap then leaves only that card
// raised. A swipe up can throw the raised cards.
class CardManager_02 : public CardManager {
public:
    static inline Ref<CardManager_02> Instance;
    CardManager_02() : CardManager(_check_zivized, {-500, 650}) {}

    CHECK_ZIVIZED_02 _check_zivized;

    void Sort(SORT_STATE nType, CardRefs& cards) override;
    void OnRegCard() override;
    // Raises the whole hand if the player can throw it as one play.
    void CheckLastReg();

protected:
    void Build() override;
    void Tap(Card& card) override;
    void OnSwipedUp() override;

private:
    void SetAutoSelect(Card& tapped);
    void LeaveOnly(const Card& kept);

    Ref<Card> broughtAll_;  // the card that was tapped last, if that raised other cards as well
};
