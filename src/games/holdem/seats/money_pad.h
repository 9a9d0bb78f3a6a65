#pragma once
#include "protocol/room/buttons.h"
#include "ui/view.h"

// An amount of money with a coin, on a pad as wide as it needs.
class MoneyPad_03 : public View {
public:
    // Without an amount it tells only of what was done.
    void Show(std::string_view sprite, int64_t money, bool told = true);
    void Hide() { object->SetActive(false); }
    bool IsShown() const { return object->ActiveSelf(); }
    void SetAlpha(float alpha) { pad_->SetAlpha(alpha); }

    void Build() override;

private:
    Ref<Sprite> pad_, mark_;
    Ref<Label> money_;
};

// How a bet looks: the sprite of its pad, and the words and colour of the seat's sign. Blinds have no sign.
struct BetLook {
    const char* pad = "PAD_BETMONEY";
    const char* sign = "";
    LTEXTHOLDEMIDX words = LTEXTHOLDEMIDX::T_BET_BTN_FOLD;
    bool told = true;  // with its amount
};
BetLook LookOf(BTN_IDX_03 button, int64_t total);

// Money on its way over the table. What it is worth was booked when it left; landing only shows it.
class PadFlights_03 : public View {
public:
    static inline Ref<PadFlights_03> Instance;
    void Fly(std::string_view sprite, int64_t money, Vec2 from, Vec2 to, float seconds, Call landed, bool told = true);
    // Nothing lands any more.
    void Clear();

    void Build() override;

private:
    Routine Move(Ref<MoneyPad_03> pad, Vec2 from, Vec2 to, float seconds, Call landed);
    Ref<Object> flying_;
};
