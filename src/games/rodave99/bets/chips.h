#pragma once
#include "games/table/seat/money_pad.h"

// Returns the sprites of the coin stacks that make up an amount, the smallest coins first. For a large amount, some
// coins may be left out.
std::vector<std::string> CoinStacks(int64_t money);

// A heap of coins worth an amount.
class PF_BETTING_GOLD : public View {
public:
    static constexpr int kStacks = 14;
    static constexpr float kScale = 0.6f;

    void SetBettingGold(int64_t nMoney);
    void Clear();
    void SetAlpha(float alpha) {
        for (const auto& stack : m_sprGold) stack->SetAlpha(alpha);
    }

    std::array<Ref<Sprite>, kStacks> m_sprGold;

protected:
    void Build() override;
};

// Lets heaps of coins fly over the table.
class GoldFlights : public MoneyFlights {
public:
    static inline Ref<GoldFlights> Instance;
    GoldFlights();

    void Fly(int64_t money, Vec2 from, Vec2 to, float seconds);

protected:
    void Build() override;

private:
    Routine Move(Ref<PF_BETTING_GOLD> gold, Vec2 from, Vec2 to, float seconds);
};
