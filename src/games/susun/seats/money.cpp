#include "games/susun/seats/money.h"

#include <algorithm>

#include "games/table/layers.h"
#include "ui/anim/cc.h"
#include "ui/anim/over.h"
#include "ui/money_roll.h"
#include "ui/widgets/string_extender.h"

void NumSet_05::Build() {
    panel_ = Layer({}, TableLayer::kMarks, 2);
    const auto in = In(panel_->object);
    plate = Image({}, "PLATE_DARK", {140, 42});
    RoundMoneyLabel = Text({}, 300, {}, {26, Style::kGold, "bold"});
    RoundMoneyLabel->SetFlow(Label::Flow::kFree);
    Clear();
}

void NumSet_05::Clear() {
    running_.Stop();
    LastMoney = 0;
    panel_->object->SetActive(false);
}

void NumSet_05::Write(int64_t money) {
    RoundMoneyLabel->SetTint(money < 0 ? Color::Hex(0xC9D4DC) : Style::kGold);
    RoundMoneyLabel->SetText(money ? StringExtender::ToStringResultType(money) : "0G");
    plate->SetWidth(std::max(120, static_cast<int>(RoundMoneyLabel->PrintedSize().x) + 28));
    panel_->SetAlpha(1);
    panel_->object->SetActive(true);
}

void NumSet_05::NumberSetImage(int64_t money, TimeContainer hold, TimeContainer fade) {
    running_.Stop();
    LastMoney = money;
    Write(money);
    running_ = Start(Fade(std::move(hold), std::move(fade)));
}

Routine NumSet_05::Fade(TimeContainer hold, TimeContainer fade) {
    co_await Delay(hold, hold->time);
    co_await Over(fade, fade->time, [&](float share) { panel_->SetAlpha(1 - share); });
    panel_->object->SetActive(false);
}

void NumSet_05::NumberSetImageRolling(int64_t money, TimeContainer wait, TimeContainer time) {
    constexpr int64_t kMost = 1'000'000'000'000'000'000;  // sums of whatever a server sends stay numbers
    running_.Stop();
    const int64_t before = std::exchange(LastMoney, std::clamp(money, -kMost, kMost));
    running_ = Start(Roll(before, LastMoney, std::move(wait), std::move(time)));
}

Routine NumSet_05::Roll(int64_t from, int64_t to, TimeContainer wait, TimeContainer time) {
    co_await Delay(wait, wait->time);
    co_await RollMoney([this](int64_t money) { Write(money); }, from, to, std::move(time));
}
