#pragma once
#include "games/climbing/cards/card_motion.h"

// Adds touches to a card, such as raising it for a play or dragging it to another place in the hand.
class Card : public CardMotion {
public:
    // The points near which a dragged card looks for what lies below it.
    std::array<Ref<Object>, 2> colPos;
    float rePosX = 0;

    // Returns the card's rank. In a straight a two is low; otherwise `m_Result` makes it high, even if the table ranks
    // it low.
    int get_NoT(bool m_Result, bool straight) const;

    void CardRefresh();
    Running CardUp();
    Running CardReturn(bool bMove, float fTime);
    void drag_set();
    void drag_pos(Vec2 ptOffset) { object->SetLocalPosition(ptOffset); }
    void drag_clear(bool bSwap);

protected:
    void Build() override;

private:
    Routine DragClearRoutine(bool bSwap);

    bool nudged_ = false;
};

using CardRefs = std::vector<Ref<Card>>;
CardList FacesOf(const CardRefs& cards);
