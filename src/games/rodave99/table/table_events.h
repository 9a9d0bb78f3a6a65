#pragma once
#include "protocol/room/rodave99.h"

// What the flow of a hand announces to the shows around it. Seats are named by the server's numbers; seconds. The cut
// itself is announced as the server's R_39_SHUFFLEANI, and the lines about the last games as its R_39_HISTORYMSG.

struct DeckShuffles {  // by itself, before anybody may cut
    bool on;
};
struct ShuffleOffered {  // the player may ask to shuffle himself
    bool on;
};
struct ShuffleTurn {  // somebody draws over the row of bones
    int serial;
    float seconds;
};
struct ShuffleOver {};

struct MixTime {  // the last moment to pair the bones anew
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
struct WinShown {  // its moment is over
    int serial;
};

// The step that pays the jackpot; whose message came before.
struct JackpotStep {};
