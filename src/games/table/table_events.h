#pragma once
#include <string>

#include "engine/base/vec.h"

// Events that the parts of a table announce to each other.

// The player has closed the message about the lost connection, and goes back to the lobby.
struct LobbyWanted {};

// The server was asked to let the player go, or that request was taken back.
struct LeaveAsked {};

enum class SIDEPOPUP { NORMAL, MENU, MACRO, EMOTICON, CHAT, JOKBO, END };
// Closes the chat and the phrases to answer with, except for the one that `kind` names (CHAT or MACRO).
struct SidePopupOpened {
    SIDEPOPUP kind = SIDEPOPUP::NORMAL;
};

struct SeatEmptied {
    std::string szID;  // id of the player who sat there
};

// At some tables, players who wait for a tournament to begin can't chat yet.
struct ChatAllowed {
    bool on;
};

struct ChatLineAdded {
    std::string id, msg;
    Color color;
};

// Starts or stops the gold that pours over the table for a jackpot.
struct CoinShower {
    bool on;
};

// Events that can have a sound. Each table names its own sounds for them.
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
