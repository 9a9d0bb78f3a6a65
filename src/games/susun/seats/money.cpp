/*
 * Writes a player's amounts on the seat's plate. Add shows a single amount at once and the total
 * after a wait, and each new total stops a count that is still running.
 */
#include "games/susun/seats/money.h"

#include <algorithm>

#include "core/text/tables/card_table.h"
#include "games/table/seat/coin_flight.h"
#include "games/table/seat/seats.h"
#include "ui/anim/over.h"

void NumSet_05::Clear() {
    running_.Stop();
    LastMoney = 0;
    seat_->HideOutcome();
}

void NumSet_05::Add(int64_t part, const std::string& word, int64_t total, TimeContainer wait, TimeContainer time) {
    if (part) seat_->ShowOutcome(part, word);
    // Without a part there is nothing to read first, so the total needs no wait.
    NumberSetImageRolling(total, part ? std::move(wait) : TimeContainer(0.0), std::move(time));
}

void NumSet_05::NumberSetImageRolling(int64_t money, TimeContainer wait, TimeContainer time) {
    constexpr int64_t kMost = 1'000'000'000'000'000'000;  // keeps calculations with the total from overflowing
    running_.Stop();
    // The new total is stored before the count starts, so the next count begins from it even if
    // this one is interrupted.
    const int64_t before = std::exchange(LastMoney, std::clamp(money, -kMost, kMost));
    running_ = Start(Roll(before, std::move(wait), std::move(time)));
}

void NumSet_05::CoinDis(int EndPos) {
    if (const TableSeat* seat = Seats::At(EndPos)) CoinFlight::Instance->CoinDis(seat->lbMoney->object->Position());
}

Routine NumSet_05::Roll(int64_t before, TimeContainer wait, TimeContainer time) {
    co_await Delay(wait);
    const std::string total = TextOf(GAMELTEXTUIIDX::T_TOTAL);
    seat_->ShowOutcome(before, total);
    seat_->ShowOutcome(LastMoney, total, time->time);
}
