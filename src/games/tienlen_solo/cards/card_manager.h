#pragma once
#include "games/tienlen_solo/names.h"
#include "games/tienlen_solo/rules/checker.h"

// The player throws what he has raised.
struct ThrowWanted {};

// The cards of the table for two. A hand lies by rank or by suit. A tap raises the whole play that the card belongs to
// where it can be thrown, a second one leaves only that card up, and a swipe up throws what is raised.
class CardManager_02 : public CardManager {
public:
    static inline Ref<CardManager_02> Instance;
    CardManager_02() : CardManager(_check_zivized, {-500, 650}) {}

    CHECK_ZIVIZED_02 _check_zivized;

    void Sort(SORT_STATE nType, CardRefs& cards) override;
    void OnRegCard() override;
    // A whole hand that is one play is raised at once.
    void CheckLastReg();

protected:
    void Build() override;
    void Tap(Card& card) override;
    void OnSwipedUp() override;

private:
    void SetAutoSelect(Card& tapped);
    void LeaveOnly(const Card& kept);

    Ref<Card> broughtAll_;  // the last tap, on this one, brought up others
};
