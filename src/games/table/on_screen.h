#pragma once
#include "engine/scene/object.h"

// Returns the place nearest to `at` where a thing of that size lies wholly on the screen, with a small margin. Both
// places are in the coordinates of `plane`. A thing that is too large is centred.
Vec2 OntoScreen(const Object& plane, Vec2 at, Vec2 size);
