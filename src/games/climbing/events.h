#pragma once
#include "games/table/table_events.h"

// The draw for the lead begins or ends.
struct LeadDrawn {
    bool on = false;
};
