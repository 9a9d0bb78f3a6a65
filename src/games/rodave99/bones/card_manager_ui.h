#pragma once
#include "games/rodave99/bones/card_ui.h"

// The 28 bones of the table, which lie off the screen until they are lent to a seat.
class CardManagerUI : public View {
public:
    static inline Ref<CardManagerUI> instance;

    std::vector<Ref<CardUI>> cardlist;

    // Lends a free bone, or returns null if there is none.
    CardUI* GetDisableCard();
    // Takes all bones back.
    void ClearCard();

    // Lets one bone of the player's row follow the finger along the row, and darkens the other bone below the finger.
    // Null ends that.
    void SetDrag(CardUI* bone);

    void OnFrame() override;

protected:
    void Build() override;

private:
    Ref<CardUI> dragged_;
};
