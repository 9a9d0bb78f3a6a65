#pragma once
#include "engine/scene/object.h"

// Adds the windows that the tournament button opens.
void AddTournamentWindows(Object* uiRoot);
