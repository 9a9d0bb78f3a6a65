#pragma once
#include <string>

#include "engine/base/vec.h"

// What the parts of a table tell each other. Those below announce it, those above hear it.

// The player wants back to the lobby, whatever the server says.
struct LobbyWanted {};

// The server was asked to let the player go.
struct LeaveAsked {};

enum class SIDEPOPUP { NORMAL, MENU, MACRO, EMOTICON, CHAT, JOKBO, END };
// Something opens or is tapped beside the table: everything else that is open there closes.
struct SidePopupOpened {
    SIDEPOPUP kind = SIDEPOPUP::NORMAL;
};

struct SeatEmptied {
    std::string szID;  // who sat there
};

// Whoever waits for a tournament to begin can't speak yet.
struct ChatAllowed {
    bool on;
};

// A line of the chat, marked up, for the two latest ones beside the table.
struct ChatLineAdded {
    std::string id, msg;
    Color color;
};

// Gold pours over the table while a jackpot counts up.
struct CoinShower {
    bool on;
};

// What every table is heard to do. Each has sounds of its own for it.
enum class TableCue {
    kClick,
    kExitBooked,
    kExitTakenBack,
    kAutoOn,
    kAutoOff,
    kMovingMoney,
    kJackpotStart,
    kJackpotLight,
    kJackpotDragon,
    kJackpotPlateMoves,
    kJackpotMarkMoves,
    kJackpotWon,
    kJackpotSpring,
    kJackpotGold,
    kJackpotRoll,
    kJackpotLastRoll,
    kCues
};
