#pragma once
#include "games/table/seat/table_seat.h"
#include "ui/anim/time_container.h"

// What a hand brings to a seat, on its one plate: first a part by itself, with a word on it, and then all of them
// together.
class NumSet_05 : public Component {
public:
    explicit NumSet_05(TableSeat& seat) : seat_(&seat) {}

    int64_t LastMoney = 0;  // all together, also while it still counts

    void Add(int64_t part, const std::string& word, int64_t total, TimeContainer wait, TimeContainer time);
    // Counts from what stands there, and stays.
    void NumberSetImageRolling(int64_t money, TimeContainer wait, TimeContainer time);
    // The same in seconds, and a short trial of it.
    void GoldRolling(int64_t m_endNum, float time, float delay) { NumberSetImageRolling(m_endNum, delay, time); }
    void NumberRolling() { GoldRolling(5, 1, 1); }
    // A coin lands on the money of that place.
    static void CoinDis(int EndPos);
    void Clear();

private:
    Routine Roll(int64_t before, TimeContainer wait, TimeContainer time);

    Ref<TableSeat> seat_;
    Running running_;
};
