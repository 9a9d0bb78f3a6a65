#include "games/climbing/seats/result_num.h"

#include <algorithm>

#include "core/text/global_functions.h"
#include "games/climbing/sounds.h"
#include "ui/money_roll.h"

namespace {
constexpr int kNarrowest = 200, kMargin = 36, kHeight = 56;
constexpr Color kWon = Style::kGold, kLost = Color::Hex(0xC9D4DC);

// Nothing has no sign.
std::string Signed(int64_t amount) { return amount ? StringExtender::ToStringResultType(amount) : "0G"; }

}  // namespace

void ResultNum::Build() {
    sprBack = Image({}, "PLATE_DARK", {kNarrowest, kHeight});
    resultLabel = Text({}, kNarrowest, {}, Style::kMoney);
    resultLabel->SetFlow(Label::Flow::kFree);
    resultLabel->SetEffect(Style::kInk, 2);
    sprBack->object->SetParent(resultLabel->object, false);
    Clear();
}

void ResultNum::ResultNumSet(float m_time, float m_delay, int64_t m_money) {
    resultLabel->SetTint(m_money > 0 ? kWon : kLost);
    RollTo(m_money, m_time, m_delay);
}

void ResultNum::ResultNumAdd(float m_time, float m_delay, int64_t m_money, bool m_spJokbo) {
    if (m_spJokbo) Announce(CoinShower{true});
    RollTo(amount_ + m_money, m_time, m_delay);
}

void ResultNum::RollTo(int64_t amount, float time, float delay) {
    const bool loud = std::exchange(amount_, amount) != amount;
    rolling_.Stop();
    rolling_ = Start(Roll(loud, time, delay));
}

Routine ResultNum::Roll(bool loud, float time, float delay) {
    co_await Seconds(delay);
    if (loud) Announce(CardSound::GS_RESULT_MONEY);
    // The plate has room for the whole number from the beginning.
    const std::string before = resultLabel->Text();
    resultLabel->SetText(Signed(amount_));
    const int width = std::max(kNarrowest, static_cast<int>(resultLabel->PrintedSize().x) + kMargin);
    resultLabel->SetText(before);
    sprBack->SetWidth(width);
    const float way = _shift == SHIFTDIRECTION_01::LEFT ? 1 : _shift == SHIFTDIRECTION_01::RIGHT ? -1 : 0;
    resultLabel->object->SetLocalPosition({way * static_cast<float>(width - kNarrowest) / 2, 0});
    resultLabel->object->SetActive(true);
    StringExtender::SetNumberTween(resultLabel, amount_, time, Signed);
    co_await Seconds(time);
    Announce(CoinShower{false});
}

void ResultNum::Clear() {
    if (rolling_) Announce(CoinShower{false});
    rolling_.Stop();
    resultLabel->StopAll();
    resultLabel->SetText("");
    resultLabel->object->SetLocalPosition({});
    resultLabel->object->SetActive(false);
    amount_ = 0;
}

void ResultNum::labelSet(int64_t startMoney, int64_t endMoney) {
    if (startMoney != -1) startLbMoney = startMoney;
    endLbMoney = endMoney;
}

Running ResultNum::labelRolling(Ref<Label> label, float time, float delay) {
    return Start(RollLabel(std::move(label), startLbMoney, endLbMoney, time, delay));
}

Routine ResultNum::RollLabel(Ref<Label> label, int64_t from, int64_t to, float time, float delay) {
    co_await Seconds(delay);
    co_await RollMoney(std::move(label), from, to, time);
}
