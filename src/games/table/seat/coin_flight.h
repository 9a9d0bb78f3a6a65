#pragma once
#include "ui/view.h"

// Coins that carry money over the table.
class CoinFlight : public View {
public:
    static inline Ref<CoinFlight> Instance;

    // Returns a number of coins, which grows with `times`. `from` holds the least `times` for 45, 35, 25, 15, 10 and 5
    // coins.
    static int CountFor(int64_t times, const std::array<int, 6>& from = {20, 15, 10, 5, 2, 1});
    // Flies coins between places in the world. Ends when the last coin has started; each coin flies for half of
    // `MoveTime`.
    Running CoinEff(Vec3 StartPos, Vec3 EndPos, int CoinCount, float MoveTime, float WaitTime, Vec3 middlePos);
    // Shows sparks where a coin lands.
    void CoinDis(Vec3 EndPos);
    void ClearCoin();

protected:
    void Build() override;

private:
    Routine Launch(Vec3 from, Vec3 to, int count, float moveTime, float wait, Vec3 middle);
    Routine Fly(Ref<Sprite> coin, Vec3 from, Vec3 to, float time, Vec3 middle);

    Ref<Object> coins_;
};
