/*
 * Goes through a seat's objEffEmoPull, skipping null entries, and leaves the length of the list
 * unchanged.
 */
#include "games/table/seat/thrown.h"

void EffEmoAllHide(EmoticonSeat& seat) {
    for (const auto& thrown : seat.objEffEmoPull)
        if (thrown) thrown->Get<Panel>()->SetAlpha(0);
}

void EffEmoAllDelete(EmoticonSeat& seat) {
    for (const auto& thrown : seat.objEffEmoPull)
        if (thrown) thrown->Destroy();
}
