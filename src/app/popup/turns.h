#pragma once
#include "engine/base/call.h"

// For a window that comes by itself: it opens once the screen is there, the player has a name, and no other window is
// open; after one that was in its way he first has a moment to look around.
void OpenInTurn(Call open);
