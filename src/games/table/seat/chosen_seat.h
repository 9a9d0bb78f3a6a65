#pragma once
#include "games/table/seat/table_seat.h"

// A chair where players choose theirs. While it is free it asks the player to sit down. It wanders with its place on
// the screen, which turns so that the own chair is at the foot.
class ChosenSeat : public TableSeat {
public:
    int nPosNum;  // its place on the screen

    // At once, or it wanders there.
    void SetPlace(int place, bool wander);
    void ActiveSitBtn(bool offered);
    // Lays what belongs to the player on the table before his place.
    virtual void Settle() = 0;

protected:
    ChosenSeat(const Shape& shape, int place) : TableSeat(shape), nPosNum(place) {}
    Button* BuildSitBtn();

    virtual Vec2 PosOf(int place) const = 0;
    virtual void ShowTable(bool on) = 0;  // what lies there
    virtual void AskForSeat() = 0;

private:
    void SitDownCall();
    Routine Wander(Vec2 to);

    Ref<Button> sit_;
    Running wandering_;
};
