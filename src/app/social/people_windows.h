#pragma once
#include "engine/scene/object.h"

// Adds windows that both the main screen and the lobby have, below a scene's "UI Root".
void AddPeopleWindows(Object* uiRoot);
// Adds the options and the windows for a new player.
void AddOwnWindows(Object* uiRoot);
