/*
 * Passes the amounts between two values to a callback or a label while a timer runs.
 */
#include "ui/money_roll.h"

#include "core/text/global_functions.h"
#include "ui/anim/over.h"

Routine RollMoney(std::function<void(int64_t)> show, int64_t from, int64_t to, TimeContainer time) {
    constexpr int64_t kGold = 100;
    const int64_t step = from % kGold == 0 && to % kGold == 0 ? kGold : 1;
    // Dividing and multiplying cuts to whole steps: between 100 and 300, a mixed 250 is shown as
    // 200.
    co_await Over(time, [&](float share) { show(Mix(from, to, share) / step * step); });
}

Routine RollMoney(Ref<Label> label, int64_t from, int64_t to, TimeContainer time) {
    const auto show = [=](int64_t money) {
        if (label) label->SetText(cGlobalFunctions::GetMoneyString(money, label.get()));
    };
    co_await RollMoney(show, from, to, std::move(time));
}
