#pragma once
#include "games/climbing/flow/play_flow.h"

// Adds what is special about Zivized: twos that can become the lowest cards, and the card points of the duel.
class PlayFlow_01 : public PlayFlow {
public:
    using PlayFlow::PlayFlow;

protected:
    void OnHandBegins() override;
    Running OnDealt(float collectTime) override;
    void OnTurn(CardPlayer& player) override;
    void OnMayPlay() override;
    void OnPlay(const zivized::R_CARDREG<40>& reg) override;
    Running ShowBeside(const zivized::R_CARDREG<40>& reg, size_t cards) override;
    void OnPass(CardPlayer* player, const zivized::R_GAMEPASS<40>& pass) override;
};
