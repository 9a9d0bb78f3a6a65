#pragma once
#include "app/popup/popup_base.h"
#include "core/text/tables/app.h"

// A window that tells the player about gold, with a heap of it above the text.
class GoldMessage : public PopupBase {
public:
    FIELD(Sprite, m_EffImg);

protected:
    // Builds everything, and returns the label for the text.
    Label* GoldWindow(Words title, Call onOK) {
        constexpr Vec2 kHeap{0, 64};
        MessageWindow(std::move(title));
        Image(kHeap, "REWARD_RAYS", {420, 148}, "Rewards");
        m_EffImg = Image(kHeap, "REWARD_HEAP", {}, "Rewards");
        MiddleButton(LTEXTUIIDX::T_OK, std::move(onOK));
        return Paragraph({0, -50}, {680, 84}, {}, Style::kMessage);
    }
};
