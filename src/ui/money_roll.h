#pragma once
#include <functional>

#include "engine/widgets/label.h"
#include "ui/anim/time_container.h"

// Counts from one amount to another and ends on exactly that one, at once where there is no time. Whoever clears the
// timer sees the last one. From whole gold to whole gold no silver is seen.
Routine RollMoney(std::function<void(int64_t)> show, int64_t from, int64_t to, TimeContainer time);
// On a label, with amounts as they are written everywhere.
Routine RollMoney(Ref<Label> label, int64_t from, int64_t to, TimeContainer time);
