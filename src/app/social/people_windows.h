#pragma once
#include "engine/scene/object.h"

// The windows about players that the main screen and the lobbies have, below a scene's "UI Root".
void AddPeopleWindows(Object* uiRoot);
// And those that only the main screen has: the options, and what a new player is asked.
void AddOwnWindows(Object* uiRoot);
