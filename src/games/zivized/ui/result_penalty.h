#pragma once
#include "games/zivized/seats/player.h"

// At the end of a duel: what the loser's cards count, multiplied by each penalty, and the money that it makes.
class ResultPenalty_01 : public View {
public:
    static inline Ref<ResultPenalty_01> Instance;
    void OnCreate() override { Instance = this; }

    int penaltyNum = 0;

    void StartResultPenalty() {}
    void Clear() {}
    void PenaltyCount(int /*num*/) {}
    void SetPenaltyNum(int /*num*/) {}
    void PenaltyNumEff(int /*num*/) {}
    // Each ends when its tag has landed on the count. `t` is the sequence's own handle: one that was cut short lets the
    // tag jump to its end as well.
    Running Set2CardPenalty(int /*playerIdx*/, Card_01& /*card*/, TimeContainer /*t*/) { return {}; }
    Running Set13CardPenalty(int /*playerIdx*/, int /*multi*/, TimeContainer /*t*/) { return {}; }
    Running SetJokboPenalty(int /*num*/, int /*playerIdx*/, TimeContainer /*t*/, Card_01& /*card*/) { return {}; }
    Running SetMissionPenalty(int /*num*/, int /*playerIdx*/, TimeContainer /*t*/) { return {}; }
    Running SetCardScorePenalty(int /*playerIdx*/, int /*cardScore*/, TimeContainer /*t*/) { return {}; }
    void ResultNumSet(int64_t /*resultMoney*/, float /*delay*/, float /*totalTime*/) {}
};
