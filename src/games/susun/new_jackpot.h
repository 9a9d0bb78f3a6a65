#pragma once
#include "games/table/jackpot/jackpot_plate.h"

// Another way to show the jackpot of the Susun table: a new one comes straight out of the middle. One that was won
// opens there, and its money comes with the result of the hand.
class NewJackpot : public JackpotPlate {
public:
    using JackpotPlate::JackpotPlate;

protected:
    Routine Open(Running before, float aniTime, float moveTime) override;
    Routine Win(Running before, Won won) override;

private:
    // The icon, or the money that came out of it.
    void ShowIcon(bool won);
};
