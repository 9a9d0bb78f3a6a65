#pragma once
#include <algorithm>

#include "games/climbing/flow/play_flow.h"
#include "games/climbing/sounds.h"

// All cards have been dealt.
struct HandDealt {};

// Adds what the table for two does differently.
class PlayFlow_02 : public PlayFlow {
public:
    using PlayFlow::PlayFlow;
    void OnCreate() override { On<CardSound>(&PlayFlow_02::OnSound); }

protected:
    Running OnDealt(float collectTime) override;
    void OnTurn(CardPlayer& player) override;
    void OnPlay(const zivized::R_CARDREG<40>& reg) override;
    void OnPass(CardPlayer* player, const zivized::R_GAMEPASS<40>& pass) override;
    void OnSpecialHand(CardPlayer& player, int pattern) override;
    // Part of the wait may already have passed.
    float PauseBefore(float due, float passed) const override { return std::max(due - passed, 0.f); }

private:
    void OnSound(const CardSound& sound);
};
