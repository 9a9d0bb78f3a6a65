#pragma once
#include "games/zivized/cards/checker.h"
#include "games/zivized/names.h"

// The cards of the Zivized table. They can also be sorted by the combinations in the hand, and a play that the rules
// find can be raised.
class CardManager_01 : public CardManager {
public:
    static inline Ref<CardManager_01> Instance;
    CardManager_01() : CardManager(_check_zivized) {}

    CHECK_ZIVIZED_01 _check_zivized;

    void Sort(SORT_STATE nType, CardRefs& cards) override;
    void Sort(CardRefs& cards, const std::vector<HeldCards>& jokboList) const;
    // During the player's turn, raises the play that the rules would choose.
    Running SetAutoSelect();

protected:
    void Build() override;
    SORT_STATE DealtOrder() const override { return SORT_STATE::SORT_JOKBO; }
    void Tap(Card& card) override { CardManager::Tap(card), HighCardMsg(); }

private:
    // Puts the leading cards first, in their order, and sorts the rest by rank.
    void Lead(CardRefs& cards, const CardList& leading) const;
    void BuildNotice();
    void HighCardMsg();
    Routine ShowBiggestCard();

    Running noticing_;
    FIELD(Sprite, biggestCard);
};
