#pragma once
#include "engine/base/call.h"

// Opens a window that comes by itself, as soon as nothing is loading, the player has a nickname and no other window is
// open. If it had to wait, the player first gets a moment to look around.
void OpenInTurn(Call open);
