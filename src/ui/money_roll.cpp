#include "ui/money_roll.h"

#include "core/text/global_functions.h"

Routine RollMoney(Ref<Label> label, int64_t from, int64_t to, float seconds) {
    co_await NextFrame();
    for (Progress passed{seconds}; label && !passed.Done(); co_await EndOfFrame())
        label->SetText(cGlobalFunctions::GetMoneyString(Mix(from, to, passed.Step()), label.get()));
}
