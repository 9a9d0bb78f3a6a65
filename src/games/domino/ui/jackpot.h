#pragma once
#include "games/table/jackpot/dragon_show.h"

// The jackpot of the domino table has no plate: it stays at the seat of whoever holds it, with its amount. Seats are
// named by the server's numbers; seconds, and silver.
class Jackpot_37 : public View {
public:
    static inline Ref<Jackpot_37> Instance;

    // What somebody won, and how long each part of the show takes.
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
    // Each begins when the show before it is over.
    Routine Open(Running before, float aniTime, int64_t money, float moveTime, int to);
    Routine Win(Running before, Won won);

    Ref<DragonShow> dragon_;
    Running showing_;
};
