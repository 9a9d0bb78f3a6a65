#pragma once
#include "ui/view.h"

// How few cards a seat still holds, shown to the table when it asks for it.
class ViewCnt_01 : public View {
public:
    void ViewCard(int num, float time);

protected:
    void Build() override;

private:
    static constexpr int kMost = 3;
    Routine Show(int num, float time);

    Ref<Panel> panel_;
    FIELD(Sprite, hand);
    FIELD(Sprite, card);
    Running showing_;
};

// Coins that carry won money from seat to seat.
class CoinEffect_01 : public View {
public:
    static inline Ref<CoinEffect_01> Instance;

    // World places. Done when the last coin was launched; each flies for half the time to move.
    Running CoinEff(Vec3 StartPos, Vec3 EndPos, int CoinCount, float MoveTime, float WaitTime, Vec3 middlePos);
    void ClearCoin();

protected:
    void Build() override;

private:
    Routine Launch(Vec3 from, Vec3 to, int count, float moveTime, float wait, Vec3 middle);
    Routine Fly(Ref<Sprite> coin, Vec3 from, Vec3 to, float time, Vec3 middle);

    Ref<Object> coins_;
};
