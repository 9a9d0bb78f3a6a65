#pragma once
#include "games/table/seat/table_seat.h"
#include "ui/anim/time_container.h"

// What a hand brings to a seat, on its one plate: all lines together. Where there is room for its name, what a line
// brought is shown by itself first.
class NumSet_05 : public Component {
public:
    NumSet_05(TableSeat& seat, bool named) : seat_(&seat), named_(named) {}

    int64_t LastMoney = 0;  // all together, also while it still counts

    // So much it is now, with what this line brought; tells how much that was.
    int64_t Add(int64_t total, const std::string& line, TimeContainer wait, TimeContainer time);
    // Counts from what stands there, and stays.
    void NumberSetImageRolling(int64_t money, TimeContainer wait, TimeContainer time);
    // The same in seconds, and a short trial of it.
    void GoldRolling(int64_t m_endNum, float time, float delay) { NumberSetImageRolling(m_endNum, delay, time); }
    void NumberRolling() { GoldRolling(5, 1, 1); }
    // A coin lands on the money of that place.
    static void CoinDis(int EndPos);
    void Clear();

private:
    Routine Roll(TimeContainer wait, TimeContainer time);

    Ref<TableSeat> seat_;
    const bool named_;
    Running running_;
};
