#pragma once
#include "games/rodave99/bones/card_ui.h"

// The 28 bones of the table. They lie off it until they are dealt.
class CardManagerUI : public View {
public:
    static inline Ref<CardManagerUI> instance;

    std::vector<Ref<CardUI>> cardlist;

    // Lends the first free one; none where all are on the table.
    CardUI* GetDisableCard();
    // All come back.
    void ClearCard();

    // One bone of the own row follows the finger, and the one below it darkens. Without one that is over.
    void SetDrag(CardUI* bone);

    void OnFrame() override;

protected:
    void Build() override;

private:
    Ref<CardUI> dragged_;
};
