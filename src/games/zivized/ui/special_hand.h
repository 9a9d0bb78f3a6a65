#pragma once
#include "games/zivized/cards/play_show.h"

// The banner of a special hand.
class SPJokbo_01 : public View {
public:
    static inline Ref<SPJokbo_01> Instance;
    void OnCreate() override { Instance = this; }
    // Its handle ends when the banner stands. With `textMove` the title then goes to the seat.
    Running SetSPJokbo(int /*nPattern*/, bool /*textMove*/, int /*player*/) { return {}; }
};

// The flashes on played cards, and the bang of a last one. It hears PlayEffect.
class CardWinEff_01 : public View {
public:
    static inline Ref<CardWinEff_01> Instance;
    void OnCreate() override { Instance = this; }
    void Clear() {}
};
