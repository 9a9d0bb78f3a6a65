#pragma once
#include "engine/scene/object.h"

// Adds the windows that both the main screen and the lobbies have, below a scene's "UI Root": friends, profiles,
// messages, sharing, coupons and the question about a review.
void AddPeopleWindows(Object* uiRoot);
// Adds the windows that only the main screen has: the options, and the questions to a new player.
void AddOwnWindows(Object* uiRoot);
