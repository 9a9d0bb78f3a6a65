/*
 * Updates every seat's sit button, each seat being a `ChosenSeat`, from `bChairsTold` and
 * `MaySitDown`.
 */
#include "games/table/flow/seat_choice_controller.h"

#include "games/table/seat/chosen_seat.h"

void SeatChoiceController::ShowFreeSeats() {
    const bool free = State().bChairsTold && MaySitDown();
    Seats::Each([=](TableSeat& seat) { static_cast<ChosenSeat&>(seat).ActiveSitBtn(free); });
}
