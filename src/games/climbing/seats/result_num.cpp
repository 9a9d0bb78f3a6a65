/*
 * Counts the sum a hand brought, and separately the label of the player's money. Setting and
 * adding both go through RollTo, which stores the target at once and replaces the roll in
 * progress, so an addition builds on the full sum even while the number is still counting.
 */
#include "games/climbing/seats/result_num.h"

#include "games/climbing/sounds.h"
#include "ui/money_roll.h"

void ResultNum::ResultNumAdd(float m_time, float m_delay, int64_t m_money, bool m_spJokbo) {
    if (m_spJokbo) Announce(CoinShower{true});
    RollTo(amount_ + m_money, m_time, m_delay);
}

void ResultNum::RollTo(int64_t amount, float time, float delay, std::string word) {
    // Only a changed amount makes a sound when the roll starts.
    const bool loud = std::exchange(amount_, amount) != amount;
    rolling_.Stop();
    rolling_ = Start(Roll(loud, time, delay, std::move(word)));
}

Routine ResultNum::Roll(bool loud, float time, float delay, std::string word) {
    co_await Seconds(delay);
    if (loud) Announce(CardSound::GS_RESULT_MONEY);
    show_(amount_, word, time);
    co_await Seconds(time);
    Announce(CoinShower{false});
}

void ResultNum::Clear() {
    // A stopped roll never reaches its own end of the coin shower, so it is announced here.
    if (rolling_) Announce(CoinShower{false});
    rolling_.Stop();
    show_(amount_ = 0, {}, 0);
}

void ResultNum::labelSet(int64_t startMoney, int64_t endMoney) {
    if (startMoney != -1) startLbMoney = startMoney;
    endLbMoney = endMoney;
}

Running ResultNum::labelRolling(Ref<Label> label, float time, float delay) {
    // The amounts are passed by value, so a later labelSet doesn't disturb a count in progress.
    return Start(RollLabel(std::move(label), startLbMoney, endLbMoney, time, delay));
}

Routine ResultNum::RollLabel(Ref<Label> label, int64_t from, int64_t to, float time, float delay) {
    co_await Seconds(delay);
    co_await RollMoney(std::move(label), from, to, time);
}
