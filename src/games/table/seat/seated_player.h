#pragma once
#include "protocol/room/records.h"

// Who sits on a chair and how he stands, in one form for every room server.
struct SeatedPlayer {
    int serial = kNoSeat;   // the server's number of the chair
    std::string id, photo;  // nobody sits there without an id
    int sex = 0, state = 0;
    int64_t money = 0, gap = 0;            // what he has, and what he won or lost since he came
    bool exits = false, standsUp = false;  // once the hand is over
    bool hidden = false;                   // a tournament keeps his name and money to itself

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
