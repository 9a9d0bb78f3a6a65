#pragma once
#include "games/tienlen_solo/names.h"
#include "games/tienlen_solo/rules/checker.h"

// The player throws what he has raised.
struct ThrowWanted {};

// The cards of the table for two. A hand lies by rank or by suit; a tap raises a whole play where it can only mean that
// one, and a swipe up throws it.
class CardManager_02 : public CardManager {
public:
    static inline Ref<CardManager_02> Instance;
    CardManager_02() : CardManager(_check_zivized) {}

    CHECK_ZIVIZED_02 _check_zivized;

    void Sort(SORT_STATE nType, CardRefs& cards) override;
    void OnRegCard() override;
    // A whole hand that is one play is raised at once.
    void CheckLastReg();

protected:
    void Build() override;
    void OnTapped(Card& card) override;
    void OnSwipedUp() override;

private:
    void SetAutoSelect();
};
