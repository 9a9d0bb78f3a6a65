/*
 * Moves a seat to a new screen place, at once or through Wander, which hides the things in front
 * of it on the way, and offers a sit button while nobody has the seat.
 */
#include "games/table/seat/chosen_seat.h"

#include "games/table/layers.h"
#include "games/table/seat/seat_layout.h"
#include "games/table/seat/seats.h"
#include "games/table/table_events.h"

Button* ChosenSeat::BuildSitBtn() {
    const auto in = In(Layer({}, TableLayer::kSeats)->object);
    sit_ = IconAt({}, "SEAT_FREE", CALL(SitDownCall));
    sit_->object->SetActive(false);
    return sit_.get();
}

void ChosenSeat::ActiveSitBtn(bool offered) {
    // A taken seat keeps the button hidden even when it is offered.
    if (sit_) sit_->object->SetActive(offered && szID().empty());
}

void ChosenSeat::SitDownCall() {
    Announce(TableCue::kClick);
    AskForSeat();
}

void ChosenSeat::SetPlace(int place, bool wander) {
    const bool moves = std::exchange(nPosNum, place) != place, wanders = static_cast<bool>(wandering_);
    Seats::Set(place, this);
    if (wander && wanders && !moves) return;  // already on its way there
    wandering_.Stop();
    if (wander && moves && IsShown()) {
        wandering_ = Start(Wander(PosOf(place)));
        return;
    }
    object->SetLocalPosition(PosOf(place));
    Settle();
    // A wander stopped halfway has hidden these things and can no longer show them itself.
    if (wanders) ShowTable(true);
}

Routine ChosenSeat::Wander(Vec2 to) {
    constexpr float kSeconds = 1;
    ShowTable(false);
    co_await SeatLayout::ObjCurveMove(object, kSeconds, object->LocalPosition(), to);
    Settle();
    ShowTable(true);
}
