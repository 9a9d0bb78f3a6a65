#pragma once
#include "games/table/seat/table_seat.h"

// A seat at a table where players choose theirs. It can show a button to sit down, and moves over the screen when the
// table turns.
class ChosenSeat : public TableSeat {
public:
    int nPosNum;  // the seat's place on the screen

    // Gives the seat a place on the screen. Without `wander` it is there at once.
    void SetPlace(int place, bool wander);
    void ActiveSitBtn(bool offered);
    // Puts the things in front of the seat in their places.
    virtual void Settle() = 0;

protected:
    ChosenSeat(const Shape& shape, int place) : TableSeat(shape), nPosNum(place) {}
    Button* BuildSitBtn();

    virtual Vec2 PosOf(int place) const = 0;
    virtual void ShowTable(bool on) = 0;  // shows or hides the things in front of the seat
    virtual void AskForSeat() = 0;

private:
    void SitDownCall();
    Routine Wander(Vec2 to);

    Ref<Button> sit_;
    Running wandering_;
};
