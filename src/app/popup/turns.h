#pragma once
#include "engine/base/call.h"

// Opens a window that comes by itself, as soon as no other one is in the way.
void OpenInTurn(Call open);
