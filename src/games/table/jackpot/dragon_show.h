#pragma once
#include "engine/motion/particles.h"
#include "games/table/jackpot/gold_digits.h"
#include "games/table/table_events.h"

// The dragon in the middle of the table: it comes when a jackpot opens, and dances over the amount that was won.
class DragonShow : public View {
public:
    Routine Appear();
    // Gold pours while it counts `money` up where the player himself has won.
    Routine Celebrate(int64_t money, float aniTime, bool ownWin);

    void Build() override;

private:
    Routine WidenBar(int width, float time);
    Routine FadeOut(float time);
    void Hide();
    void OnCoinShower(const CoinShower& shower) { shower.on ? coinEff->Play() : coinEff->Stop(); }

    FIELD(Panel, show_);
    FIELD(Sprite, sprJackPotChar);
    FIELD(Sprite, sprJackPotText);
    FIELD(Sprite, sprGoldBar);
    FIELD(Sprite, sprLightEff);
    FIELD(Sprite, sprBGEff);
    Ref<GoldDigits> digits_;
    FIELD(Particles, coinEff);
};
