#pragma once
#include "games/table/table_events.h"
#include "ui/view.h"

// What a hand brought a player, and the jackpots on top of it. His money counts along with it.
class ResultNum : public View {
public:
    // Counts to that amount where it is to be read, with a word on it; 0 is nothing to tell.
    using Shown = std::function<void(int64_t amount, const std::string& word, float seconds)>;
    explicit ResultNum(Shown show) : show_(std::move(show)) {}

    // Seconds; the amount in silver.
    void ResultNumSet(float m_time, float m_delay, int64_t m_money, std::string word = {}) {
        RollTo(m_money, m_time, m_delay, std::move(word));
    }
    // On top of that. It stays until the seat is cleared.
    void ResultNumAdd(float m_time, float m_delay, int64_t m_money, bool m_spJokbo);
    // The seat's own money, in another label. A start of -1 keeps the last one.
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
