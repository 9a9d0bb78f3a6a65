#pragma once
#include <functional>

#include "games/climbing/rules/play_rules.h"

// Decides which selections may be thrown on the play that lies on the table, and finds plays in the player's hand. The
// server has the last word.
class CHECK_ZIVIZED_01 : public PlayRules {
public:
    // Facts about the table that the rules need.
    std::function<CardList()> ownHand = [] { return CardList{}; };
    std::function<bool()> isDuel = [] { return false; };
    std::function<bool()> someoneHoldsOneCard = [] { return false; };

    bool is_Regist(const CardList& cards) const override;
    bool NumCheck(const CardList& cards, PT_ZIVIZED pattern) const;
    void SetJokboList(const CardList& hand) override;
    // Finds plays of three or more cards in the hand, the strongest kinds first, and puts those of five cards into
    // `jokboList`.
    std::vector<Cards> GetMostJokbo(const CardList& hand);
    // Fills m_vtResultCard with a play to suggest and returns its pattern; PT_NULL, and no cards, if there is none.
    PT_ZIVIZED GetAutoJokbo();

private:
    bool LastCardRule() const { return someoneHoldsOneCard() && !isDuel(); }
    bool Covered(const CardList& cards) const;
    template <class Qualifies>
    PT_ZIVIZED Pick(List list, PT_ZIVIZED pattern, size_t size, Qualifies qualifies);
    PT_ZIVIZED SetStraight();
    PT_ZIVIZED SetFlush();
    PT_ZIVIZED SetFullhouse();
    PT_ZIVIZED SetQuadruple();
    PT_ZIVIZED SetSF();
    PT_ZIVIZED SetTriple();
    PT_ZIVIZED SetPair();
    PT_ZIVIZED SetSingle();
};
