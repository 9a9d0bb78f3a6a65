#pragma once
#include "engine/scene/object.h"

// What the tournament button opens.
void AddTournamentWindows(Object* uiRoot);
