#pragma once
#include "protocol/room/records.h"

// A player on a seat, in one form for every room server.
struct SeatedPlayer {
    int serial = kNoSeat;   // the server's number of the seat
    std::string id, photo;  // an empty id means nobody
    int sex = 0, state = 0;
    // The player's money, and what the player won or lost since coming to the table.
    int64_t money = 0, gap = 0;
    bool exits = false, standsUp = false;  // is about to leave the table, or only the seat
    bool hidden = false;                   // a tournament hides the player's money, and at some tables the name

    SeatedPlayer() = default;
    template <int Server>
    SeatedPlayer(const CHAIR<Server>& chair)
        : serial(chair.stUSER.nSERIAL),
          id(chair.stUSER.szID),
          photo(chair.stPHOTO.szPHOTO),
          sex(chair.nSEX),
          state(chair.nSTATE),
          exits(chair.nEXIT == 1),
          standsUp(chair.nSTANDUP == 1),
          hidden(chair.nHIDDEN == 1) {
        if constexpr (Server == 38) {
            money = chair.stMONEY;
            gap = chair.stGAP_MONEY;
        } else {
            money = chair.stHAVEMONEY.stHAVEMONEY;
            gap = chair.stHAVEMONEY.stGAPMONEY;
        }
    }
};
