/*
 * Queues each pair of amounts and lets a single routine show them in order, with a pause between
 * them.
 */
#include "games/mini/dice/betting_view.h"

#include "core/text/tables/app.h"
#include "ui/widgets/string_extender.h"

namespace {
// The pause is slightly longer than the count, so one change finishes before the next begins.
constexpr float tweenTime = 0.2f, intervalTime = 0.21f;
}

void TaixiuBettingView::Build() {
    bet = Text({0, 16}, 160, "0", Style::kMoney);
    book = Text({0, -16}, 160, "0", Style::kLight);
}

void TaixiuBettingView::SetView(int64_t nowBet, int64_t nowBook) {
    // m_bet and m_book take the newest amounts at once, so GetBetBook can be ahead of the labels.
    m_orderQueue.emplace_back(m_bet = nowBet, m_book = nowBook);
    if (!running_) running_ = Start(ShowOrders());
}

Routine TaixiuBettingView::ShowOrders() {
    while (!m_orderQueue.empty()) {
        const auto [played, waits] = m_orderQueue.front();
        m_orderQueue.pop_front();
        if (played == 0 && waits != 0)
            bet->SetText(TextOf(LTEXTUIIDX::MINIGAME_BET_WAIT));
        else
            StringExtender::SetNumberTween(bet, played, tweenTime);
        StringExtender::SetNumberTween(book, waits, tweenTime);
        co_await Seconds(intervalTime);
    }
}
