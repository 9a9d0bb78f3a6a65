#pragma once
#include "engine/widgets/button.h"
#include "protocol/main/records.h"

// How a server's state shows on a button: hidden, usable or greyed. Other states leave its greyed look as it is.
inline void ShowButtonState(Button* button, int state) {
    button->object->SetActive(state != static_cast<int>(BTNSTATE::INVISIBLE));
    if (state == static_cast<int>(BTNSTATE::ENABLE)) button->SetUsable(true);
    if (state == static_cast<int>(BTNSTATE::DISABLE)) button->SetUsable(false);
}
