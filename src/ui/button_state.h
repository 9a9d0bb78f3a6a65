#pragma once
#include "engine/widgets/button.h"
#include "protocol/main/records.h"

// Shows a button in a state of BTNSTATE: hidden, usable or greyed.
inline void ShowButtonState(Button* button, int state) {
    button->object->SetActive(state != static_cast<int>(BTNSTATE::INVISIBLE));
    if (state == static_cast<int>(BTNSTATE::ENABLE)) button->SetUsable(true);
    if (state == static_cast<int>(BTNSTATE::DISABLE)) button->SetUsable(false);
}
