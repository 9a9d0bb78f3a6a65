#pragma once
#include "games/tienlen_solo/seats/player.h"

// Shows a penalty as a bomb that ticks beside the player who has to pay, and then goes off. Players are given by their
// seats. The app doesn't use it today.
class PENALTY_02 : public View {
public:
    static inline Ref<PENALTY_02> Instance;

    void setPenalty(int getPlayer, int lostPlayer, float delay);
    // Shows a badge like "x12" on the bomb.
    void SetMulti(int nMulti, float time, float delay);
    // Lets the bomb go off. The money shown at both seats changes by these amounts, in silver; the loser's is negative.
    void EndBomb(int64_t gAmount, int64_t lAmount);
    void ClearAll();

protected:
    void Build() override;

private:
    Sprite* BuildBomb(Ref<Panel>& panel);
    // Lets a bomb appear or disappear, spinning.
    Routine Spin(Ref<Panel> bomb, bool comes, float delay);
    Routine Tick();
    Routine Badge(float time, float delay);
    Routine Explode();
    static void Pay(Player_02& player, int64_t amount);

    FIELD(Panel, P_BombAni);
    FIELD(Panel, P_BombDummy);
    FIELD(Sprite, sprBomb);
    FIELD(Sprite, sprBombCharEff);
    FIELD(Label, sprMulti);
    int _nGet_Old = -1, _nLost_Old = -1, _nMulti = 0;
    Running coming_, going_, ticking_, badge_, bang_;
};
