/*
 * Switches the sit buttons of all seats together. Each seat must be a `ChosenSeat`, because the
 * cast is unchecked.
 */
#include "games/table/flow/chair_talk.h"

#include "games/table/seat/chosen_seat.h"

void ChairTalk::ShowFreeSeats() {
    const bool free = State().bChairsTold && MaySitDown();
    Seats::Each([=](TableSeat& seat) { static_cast<ChosenSeat&>(seat).ActiveSitBtn(free); });
}
