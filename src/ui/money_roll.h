#pragma once
#include <functional>

#include "engine/widgets/label.h"
#include "ui/anim/time_container.h"

// Counts from one amount to another. Between two whole amounts of gold, no silver is shown.
Routine RollMoney(std::function<void(int64_t)> show, int64_t from, int64_t to, TimeContainer time);
// The same on a label, with the amounts written by GetMoneyString.
Routine RollMoney(Ref<Label> label, int64_t from, int64_t to, TimeContainer time);
