#pragma once
#include <string>

#include "engine/base/vec.h"

// What the parts of the table tell each other. Those below announce it, those above hear it.

// The player wants back to the lobby, whatever the server says.
struct LobbyWanted {};

enum class SIDEPOPUP { NORMAL, MENU, MACRO, EMOTICON, CHAT, JOKBO, END };
// Something opens or is tapped beside the table: everything else that is open there closes.
struct SidePopupOpened {
    SIDEPOPUP kind = SIDEPOPUP::NORMAL;
};

// The draw for the lead takes the middle of the table, or gives it back.
struct LeadDrawn {
    bool on = false;
};

struct SeatEmptied {
    std::string szID;  // who sat there
};

// A line of the chat, marked up, for the two latest ones beside the table.
struct ChatLineAdded {
    std::string id, msg;
    Color color;
};
