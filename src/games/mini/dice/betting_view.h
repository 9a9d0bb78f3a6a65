#pragma once
#include <deque>

#include "ui/view.h"

// Shows how much of the player's bet is in play and how much waits. Changes are shown one after the other, so that the
// player sees each of them. The app doesn't use it today.
class TaixiuBettingView : public View {
public:
    FIELD(Label, bet);
    FIELD(Label, book);

    void SetView(int64_t nowBet, int64_t nowBook);
    std::pair<int64_t, int64_t> GetBetBook() const { return {m_bet, m_book}; }
    void Build() override;

private:
    Routine ShowOrders();

    std::deque<std::pair<int64_t, int64_t>> m_orderQueue;
    int64_t m_bet = 0, m_book = 0;
    Running running_;
};
