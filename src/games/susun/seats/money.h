#pragma once
#include "games/table/seat/table_seat.h"
#include "ui/anim/time_container.h"

// Shows on a seat's plate what the hand brings its player: single amounts with a word, and the total.
class NumSet_05 : public Component {
public:
    explicit NumSet_05(TableSeat& seat) : seat_(&seat) {}

    int64_t LastMoney = 0;  // the total, even while the plate still counts to it

    void Add(int64_t part, const std::string& word, int64_t total, TimeContainer wait, TimeContainer time);
    // Counts from the last total to the new one. A total of 0 is not shown.
    void NumberSetImageRolling(int64_t money, TimeContainer wait, TimeContainer time);
    // The same with the last two parameters swapped. NumberRolling tries it with a small amount.
    void GoldRolling(int64_t m_endNum, float time, float delay) { NumberSetImageRolling(m_endNum, delay, time); }
    void NumberRolling() { GoldRolling(5, 1, 1); }
    // Shows stars on the money of that seat, as when a coin lands there.
    static void CoinDis(int EndPos);
    void Clear();

private:
    Routine Roll(int64_t before, TimeContainer wait, TimeContainer time);

    Ref<TableSeat> seat_;
    Running running_;
};
