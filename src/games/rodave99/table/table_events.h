#pragma once
#include "protocol/room/rodave99.h"

// Events that the table's flow announces. `serial` is the server's number of a seat.

struct DeckShuffles {  // the pack begins or stops shuffling
    bool on;
};
struct ShuffleOffered {  // the player may ask to cut the row of bones, or no longer
    bool on;
};
struct ShuffleTurn {  // it is somebody's turn to cut the row of bones
    int serial;
    float seconds;
};
struct ShuffleOver {};

struct MixTime {  // the last chance to pair the bones anew begins or ends
    bool on;
    float seconds;
};

struct HandShown {  // a special hand is open
    int serial;
    JOKBO jokbo;
};
struct PotWon {
    int serial;
};
struct WinShown {  // asks to hide the name of the special hand over this seat's bones
    int serial;
};

// The step that pays the jackpot has begun.
struct JackpotStep {};
