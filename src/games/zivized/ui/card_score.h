#pragma once
#include "games/zivized/seats/player.h"

// The points that a duel's plays earn: counted up beside the trick, flown to whoever takes it, and in the end into the
// loser's penalty.
class CardScore_01 : public View {
public:
    static inline Ref<CardScore_01> Instance;
    void OnCreate() override { Instance = this; }
    void Init() {}
    void Clear() {}
    void SetScore(int /*idx*/, int /*total*/) {}
    Routine StackScore(Vec3 /*pos*/, int /*startNum*/, int /*endNum*/, float /*delayTime*/) { return {}; }
    Routine MoveScore(int /*idx*/, int /*added*/, int /*total*/, float /*delayTime*/) { return {}; }
};
