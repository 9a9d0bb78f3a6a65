#pragma once
#include "ui/view.h"

// How many cards a seat holds, shown when it asks for it.
class ViewCnt_01 : public View {
public:
    void ViewCard(int /*num*/, float /*time*/) {}
};

// Coins that carry won money from seat to seat.
class CoinEffect_01 : public View {
public:
    static inline Ref<CoinEffect_01> Instance;
    void OnCreate() override { Instance = this; }

    // World places; without a place in the middle they fly straight. Done when the last coin was launched.
    Running CoinEff(Vec3 /*StartPos*/, Vec3 /*EndPos*/, int /*CoinCount*/, float /*MoveTime*/, float /*WaitTime*/,
                    std::optional<Vec3> /*middlePos*/ = {}) {
        return {};
    }
    void ClearCoin() {}
};
