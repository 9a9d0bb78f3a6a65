#pragma once
#include "engine/scene/object.h"

// Adds the windows about players that the main screen and the lobbies have, below a scene's "UI Root".
void AddPeopleWindows(Object* uiRoot);
// Adds the windows that only the main screen has: the options, and the questions to a new player.
void AddOwnWindows(Object* uiRoot);
