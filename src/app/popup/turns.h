#pragma once
#include "engine/base/call.h"

// Opens a window that comes by itself, but not while another one is in the way.
void OpenInTurn(Call open);
