#pragma once
#include <cstdint>

// The state that every table has.
struct TableState {
    int nMaxPeople = 4;
    int nMySerial = -1;      // the server's number of the player's seat; a watcher's may belong to no seat
    int64_t stAnte = 0;      // in silver
    bool bPlayMode = false;  // the player has a seat; can stay true after the server has emptied it
    bool _bAuto = false;     // the computer plays for the player
    float fSysTime = 0;      // seconds since the table opened, if the game counts them
    // Where players choose their seats: whether the server has sent which ones are free.
    bool bChairsTold = false;
};
