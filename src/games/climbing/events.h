#pragma once
#include "games/table/table_events.h"

// The draw for the lead takes the middle of the table, or gives it back.
struct LeadDrawn {
    bool on = false;
};
