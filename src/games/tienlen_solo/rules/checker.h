#pragma once
#include "games/climbing/rules/play_rules.h"

// The rules of the table for two. A stronger kind of play with lower cards doesn't change the card to beat, unless it
// is a full house or four of a kind.
class CHECK_ZIVIZED_02 : public PlayRules {
public:
    bool is_Regist(const CardList& cards) const override;
    void Record(const CardList& cards, int nPattern) override;
    void clear() override;
    void SetJokboList(const CardList& hand) override;

    // Both functions put the play that they pick into m_vtResultCard, or leave it empty if they return PT_NULL.
    // _checkFiveCard looks for a play of five cards; what it finds depends on the order of the hand. It also updates
    // jokboList, unless the hand has fewer than five cards. The play that Get_auto_jokbo picks need not contain the
    // raised cards.
    PT_ZIVIZED _checkFiveCard(const CardList& hand);
    PT_ZIVIZED Get_auto_jokbo(const CardList& cards);

private:
    bool IsTooLow(const Cards& play, PT_ZIVIZED pattern) const;
    PT_ZIVIZED Pick(List list, PT_ZIVIZED pattern);
    PT_ZIVIZED PickSame(const CardList& cards, PT_ZIVIZED pattern);
    void FindSameNumbers(const CardList& hand);
};
