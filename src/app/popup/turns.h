#pragma once
#include "engine/base/call.h"

// Opens a window that the player didn't ask for, once no other window is in the way.
void OpenInTurn(Call open);
