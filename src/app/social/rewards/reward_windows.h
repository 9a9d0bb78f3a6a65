#pragma once
#include "engine/scene/object.h"

// Adds the windows that give gold away on the main screen: daily reward, free gold, quests and gifts.
void AddRewardWindows(Object* uiRoot);
// Adds only the reward windows that the lobby has, too: those for received rewards, and the list of past gifts.
void AddLobbyRewardWindows(Object* uiRoot);
