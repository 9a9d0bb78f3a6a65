#pragma once
#include "games/table/table_events.h"

// The draw for the lead begins and needs the middle of the table, or it is over.
struct LeadDrawn {
    bool on = false;
};
