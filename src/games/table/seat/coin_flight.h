#pragma once
#include "ui/view.h"

// Coins that carry won money from seat to seat.
class CoinFlight : public View {
public:
    static inline Ref<CoinFlight> Instance;

    // How many coins show a sum that is so many times the stake. `from`: what takes most of them, and so on down.
    static int CountFor(int64_t times, const std::array<int, 6>& from = {20, 15, 10, 5, 2, 1});
    // World places. Done when the last coin was launched; each flies for half the time to move.
    Running CoinEff(Vec3 StartPos, Vec3 EndPos, int CoinCount, float MoveTime, float WaitTime, Vec3 middlePos);
    // A coin lands there.
    void CoinDis(Vec3 EndPos);
    void ClearCoin();

protected:
    void Build() override;

private:
    Routine Launch(Vec3 from, Vec3 to, int count, float moveTime, float wait, Vec3 middle);
    Routine Fly(Ref<Sprite> coin, Vec3 from, Vec3 to, float time, Vec3 middle);

    Ref<Object> coins_;
};
