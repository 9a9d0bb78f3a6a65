#pragma once
#include "engine/widgets/label.h"

// Counts a label from one amount to another; it ends on exactly that one. Without time it stays as it is.
Routine RollMoney(Ref<Label> label, int64_t from, int64_t to, float seconds);
