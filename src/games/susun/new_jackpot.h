#pragma once
#include "games/table/jackpot/jackpot_plate.h"

// Another way to show the jackpot of the Susun table. It doesn't change the money at the winner's seat. The app doesn't
// use it today.
class NewJackpot : public JackpotPlate {
public:
    using JackpotPlate::JackpotPlate;

protected:
    Routine Open(Running before, float aniTime, float moveTime) override;
    Routine Win(Running before, Won won) override;

private:
    // Shows the jackpot's icon or, if it was won, the money in place of the icon.
    void ShowIcon(bool won);
};
