#pragma once
#include "core/text/global_functions.h"
#include "ui/widgets/string_extender.h"

// Shows an amount in whole gold. The label counts to it.
inline void ShowGold(const Ref<Label>& label, int64_t money) {
    StringExtender::SetNumberTween(label, money, 0.2f, [](int64_t now) {
        return now < 100 ? std::string("0") : cGlobalFunctions::GetSeptString(now / 100) + "G";
    });
}
