#pragma once
#include "games/table/jackpot/dragon_show.h"

// The jackpot of the domino table. It has no plate: its amount stays at the seat of the player who holds it. Seats are
// the server's numbers, times are in seconds and amounts in silver.
class Jackpot_37 : public View {
public:
    static inline Ref<Jackpot_37> Instance;

    // A jackpot that was won, and how long each part of its show takes.
    struct Won {
        int seat;
        int64_t jackpot, result, money, gap;
        float start, bar, roll, dance, hide;
    };

    void StartJackpotPos(float moveTime, int to, int64_t money);
    void SetJackpotOpen(float aniTime, int64_t money, float moveTime, int to);
    void SetResultJackpot(const Won& won);

    void Build() override;

private:
    static void GiveTo(int seat, float moveTime, int64_t money);
    static void TakeAway();
    // Both wait until the show `before` is over.
    Routine Open(Running before, float aniTime, int64_t money, float moveTime, int to);
    Routine Win(Running before, Won won);

    Ref<DragonShow> dragon_;
    Running showing_;
};
