#pragma once
#include "games/zivized/seats/player.h"
#include "games/zivized/table_events.h"

// The table's jackpot: its plate, who holds it, and the shows when it opens, moves and is won. Seats are named by the
// server's numbers; 255 is the middle of the table. Seconds, and silver.
class Jackpot_01 : public View {
public:
    static inline Ref<Jackpot_01> Instance;
    void OnCreate() override { Instance = this; }
    Running StartJackpotPos(float /*moveTime*/, int /*from*/, int /*to*/, int64_t /*money*/) { return {}; }
    void SetJackpotOpen(float /*aniTime*/, int64_t /*money*/, const std::string& /*msg*/, float /*moveTime*/,
                        int /*to*/) {}
    void SetResultJackpot(float /*aniTime*/, int64_t /*money*/, float /*moveTime*/, float /*rollTime*/, int /*seat*/,
                          bool /*system*/) {}
};
