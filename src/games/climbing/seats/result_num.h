#pragma once
#include "games/table/table_events.h"
#include "ui/view.h"

// Counts up what a hand brought a player, and the jackpots on top of it. Can also count that player's money.
class ResultNum : public View {
public:
    // Shows the amount at the seat, with a word beside it, and counts to it; 0 hides both.
    using Shown = std::function<void(int64_t amount, const std::string& word, float seconds)>;
    explicit ResultNum(Shown show) : show_(std::move(show)) {}

    // Times are in seconds, the amount is in silver.
    void ResultNumSet(float m_time, float m_delay, int64_t m_money, std::string word = {}) {
        RollTo(m_money, m_time, m_delay, std::move(word));
    }
    // Adds an amount to the last one, and shows the sum.
    void ResultNumAdd(float m_time, float m_delay, int64_t m_money, bool m_spJokbo);
    // labelSet sets the amounts between which labelRolling counts the seat's money. A start of -1 keeps the last start.
    void labelSet(int64_t startMoney, int64_t endMoney);
    Running labelRolling(Ref<Label> label, float time, float delay);

    void Clear();

private:
    void RollTo(int64_t amount, float time, float delay, std::string word = {});
    Routine Roll(bool loud, float time, float delay, std::string word);
    Routine RollLabel(Ref<Label> label, int64_t from, int64_t to, float time, float delay);

    const Shown show_;
    int64_t amount_ = 0, startLbMoney = 0, endLbMoney = 0;
    Running rolling_;
};
