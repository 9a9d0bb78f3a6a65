#pragma once
#include "ui/view.h"

// An amount of money with a coin, on a pad as wide as it needs.
class MoneyPad : public View {
public:
    // `atlas` names the table's own atlas, which contains the pictures of the pads.
    explicit MoneyPad(std::string atlas) : atlas_(std::move(atlas)) {}

    // Shows the amount, or a tick if `told` is false.
    void Show(std::string_view sprite, int64_t money, bool told = true);
    void Hide() { object->SetActive(false); }
    bool IsShown() const { return object->ActiveSelf(); }
    void SetAlpha(float alpha) { pad_->SetAlpha(alpha); }
    float Width() const { return static_cast<float>(pad_->Width()); }

    void Build() override;

private:
    const std::string atlas_;
    Ref<Sprite> pad_, mark_;
    Ref<Label> money_;
};

// Money on its way over the table.
class MoneyFlights : public View {
public:
    // Removes all money that still flies, so that none lands.
    void Clear();

protected:
    explicit MoneyFlights(int layer) : layer_(layer) {}
    void Build() override { flying_ = Layer({}, layer_)->object; }

    Ref<Object> flying_;

private:
    const int layer_;
};

class PadFlights : public MoneyFlights {
public:
    static inline Ref<PadFlights> Instance;
    explicit PadFlights(std::string atlas);
    void Build() override;

    void Fly(std::string_view sprite, int64_t money, Vec2 from, Vec2 to, float seconds, Call landed, bool told = true);

private:
    Routine Move(Ref<MoneyPad> pad, Vec2 from, Vec2 to, float seconds, Call landed);

    const std::string atlas_;
};
