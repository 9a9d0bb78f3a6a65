#pragma once
#include <cstdint>

// What every table knows of itself. Its flow writes it, everybody else only reads.
struct TableState {
    int nMaxPeople = 4;
    int nMySerial = -1;      // the server's number of the own seat
    int64_t stAnte = 0;      // in silver
    bool bPlayMode = false;  // the player sits at the table
    bool _bAuto = false;     // the computer plays for the player
    float fSysTime = 0;      // seconds since the table began
    // Where players choose their chairs: it is known which are free.
    bool bChairsTold = false;
};
