#pragma once
#include "engine/motion/particles.h"
#include "games/table/gala.h"
#include "games/table/jackpot/gold_digits.h"
#include "games/table/seat/table_seat.h"
#include "games/table/table_events.h"

// The dragon that celebrates jackpots in the middle of the table.
class DragonShow : public View {
public:
    explicit DragonShow(int64_t silverBelow = 100) : silverBelow_(silverBelow) {}

    Routine Appear();
    // Shows the dragon, and the winner's photo and name. `winner` may be null.
    void Honour(const TableSeat* winner);
    // Plays OpenBar, Count and Dance one after the other: a golden bar widens, the amount rolls in, and the dragon
    // dances. Dance shows each picture for `frame` seconds.
    Routine Celebrate(int64_t money, float aniTime, bool ownWin);
    Routine OpenBar(int64_t money, float time);
    Routine Count(int64_t money, float time, bool ownWin);
    Routine Dance(float frame, float fade, int rounds = 2);
    // Hides the show. The routine that plays it has to be stopped as well.
    void Clear();

    void Build() override;

private:
    Routine FadeOut(float time);
    void Hide();
    void OnCoinShower(const CoinShower& shower) { shower.on ? coinEff->Play() : coinEff->Stop(); }

    const int64_t silverBelow_;
    FIELD(Panel, show_);
    Ref<Gala> gala_;
    FIELD(Sprite, sprJackPotChar);
    FIELD(Sprite, sprJackPotText);
    FIELD(Sprite, sprGoldBar);
    FIELD(Sprite, sprLightEff);
    FIELD(Sprite, sprBGEff);
    Ref<GoldDigits> digits_;
    FIELD(Particles, coinEff);
    Running light_, turn_;
};
