#include "games/zivized/seats/player.h"

int Player_01::FindIdxBySerial(int serial) {
    for (int seat = 0; seat < PositionManager_01::kSeats; ++seat)
        if (serial >= 0 && players[seat] && players[seat]->nSERIAL == serial) return seat;
    return -1;
}

int Player_01::FindIdxByID(const std::string& id) {
    for (int seat = 0; seat < PositionManager_01::kSeats; ++seat)
        if (!id.empty() && players[seat] && players[seat]->szID() == id) return seat;
    return -1;
}

Player_01* Player_01::FindBySerial(int serial) {
    const int seat = FindIdxBySerial(serial);
    return seat < 0 ? nullptr : players[seat].get();
}
