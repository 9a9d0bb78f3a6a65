#pragma once
#include "games/table/seat/table_seat.h"
#include "ui/anim/time_container.h"

// What a hand brings to a seat, on its one plate: first what a line brought, with the line's name, and then all of them
// together.
class NumSet_05 : public Component {
public:
    NumSet_05(TableSeat& seat, bool named) : seat_(&seat), named_(named) {}

    int64_t LastMoney = 0;  // all together, also while it still counts

    void NumberSetImage(int64_t money, const std::string& line) { seat_->ShowOutcome(money, named_ ? line : ""); }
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
    const bool named_;  // there is room for the line's name
    Running running_;
};
