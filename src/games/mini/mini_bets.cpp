/*
 * Keeps the player's balance in step with bets and results. A bet that is taken lowers the balance
 * at once. A win is added to the balance at once too, but is also recorded as flying money until
 * ResultHaveMoney releases it.
 */
#include "app/popup/common/ticker.h"
#include "app/popup/common/top_depth_eff.h"
#include "core/state/balance.h"
#include "core/text/tables/app.h"
#include "games/mini/mini_window.h"
#include "ui/money_roll.h"

// The code for bets and payouts that both games share.

int64_t MiniWindow::Available() const {
    // All game windows under the same parent draw on one balance, so the unanswered bets of each
    // are subtracted.
    int64_t free = Balance::Money();
    for (const auto* game : object->Parent()->AllBelow<MiniWindow>()) free -= game->Unanswered();
    return std::max<int64_t>(free, 0);
}

// Throws coins from the pad to the place of the bet.
void MiniWindow::ThrowCoins(Vec2 to) {
    const auto in = In(topPanel->object);
    for (int i = 0; i < 3; ++i) {
        Object* coin = Image({0, kBottom - 30}, "COIN", {36, 36})->object;
        Tween::Move(coin, to, 0.4f).Delay(0.08f * static_cast<float>(i)).End([coin] { coin->Destroy(); });
    }
}

void MiniWindow::BetTaken(const MiniBet& bet) {
    // A negative amount counts as 0 here, so a bet can't raise the balance.
    Balance::Set(WithBet(Balance::Money(), -std::max<int64_t>(bet.money, 0)));
    PANEL_TopDepthEff::instance->CountTo(Balance::Shown());
    CountBet(bet);
    betList->AddItem(bet);
    betList->GridReposition();
}

void MiniWindow::TellRefused() {
    PANEL_ScrollMessage::g_Instance->ShowMessage(TextOf(LTEXTUIIDX::MINIGAME_BET_REFUSED));
}

void MiniWindow::OtherBet(const MiniBet& bet) {
    betList->AddItem(bet);
    if (bOpen && bTime)
        flying->Add(bet);
    else
        CountBet(bet);
}

void MiniWindow::SetResult(int64_t balance) {
    payout_->Clear();
    // The gain has to be worked out before the balance is replaced. Going from 1000 to 1500 adds
    // 500, and a lower balance adds nothing.
    SetFlying(flyingMoney_ + std::max<int64_t>(balance - Balance::Money(), 0));
    Balance::Set(balance);
}

void MiniWindow::ResultHaveMoney() {
    SetFlying(0);
    Announce(BalanceChanged{});
    PANEL_TopDepthEff::instance->CountTo(Balance::Shown());
}

// Balance::flying is shared, so only this window's change goes in: from 300 to 0 lowers it by 300.
void MiniWindow::SetFlying(int64_t money) { Balance::flying += money - std::exchange(flyingMoney_, money); }

void MiniWindow::ShowBalance() {
    const int64_t before = std::exchange(nowHaveMoney, Balance::Shown());
    if (before == nowHaveMoney) return;
    rollingMoney_.Stop();
    rollingMoney_ = Start(RollMoney(HaveMoneyLabel, before, nowHaveMoney, 0.3f));
}
