#pragma once
#include "engine/scene/object.h"

// Adds windows that both the main screen and the lobbies have, below a scene's "UI Root": friends, profiles, messages,
// sharing, coupons and the question about a review.
void AddPeopleWindows(Object* uiRoot);
// Adds the options and the windows for a new player, which only the main screen has.
void AddOwnWindows(Object* uiRoot);
