#pragma once
#include "engine/scene/object.h"

// Adds the list of tournaments and the windows that it opens.
void AddTournamentWindows(Object* uiRoot);
