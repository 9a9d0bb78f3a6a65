#pragma once
#include "core/text/global_functions.h"
#include "ui/view.h"

// Shows an amount of gold on a dark plate, because the amount's colours can't be read on a light one.
class MoneyPlate : public View {
public:
    explicit MoneyPlate(Vec2 size) : size_(size) {}
    Ref<Label> label;

    void Show(int64_t money) { label->SetText(cGlobalFunctions::GetMoneyString(money, label.get())); }

    void Build() override {
        const float coin = size_.y * 0.7f, text = size_.x - coin - 26;
        Image({}, "PAD_MONEY", size_, "Rewards");
        Image({(coin - size_.x) / 2 + 8, 0}, "COIN", {coin, coin});
        label =
            Text({coin / 2, 0}, static_cast<int>(text), {}, {static_cast<int>(size_.y * 0.58f), Style::kGold, "bold"});
    }

private:
    const Vec2 size_;
};
