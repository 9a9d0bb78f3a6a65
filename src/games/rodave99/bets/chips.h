#pragma once
#include "ui/view.h"

// The stacks of coins that make up an amount, by their sprites: the smallest coins first. Of a large amount the silver
// is left out, and of a huge one whatever fourteen stacks cannot show.
std::vector<std::string> CoinStacks(int64_t money);

// A heap of coins worth an amount.
class PF_BETTING_GOLD : public View {
public:
    static constexpr int kStacks = 14;

    void SetBettingGold(int64_t nMoney);
    void Clear();
    void SetAlpha(float alpha) {
        for (const auto& stack : m_sprGold) stack->SetAlpha(alpha);
    }

    std::array<Ref<Sprite>, kStacks> m_sprGold;

protected:
    void Build() override;
};
