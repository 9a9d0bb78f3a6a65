#pragma once
#include "engine/scene/object.h"

// The windows that give gold away on the main screen: daily reward, free gold, quests, gifts.
void AddRewardWindows(Object* uiRoot);
// Those that the lobby has, too: what the server gives unasked, and the gifts of the past.
void AddLobbyRewardWindows(Object* uiRoot);
