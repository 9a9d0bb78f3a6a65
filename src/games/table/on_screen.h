#pragma once
#include "engine/scene/object.h"

// The place nearest to `at`, both in that object's own plane, where a thing of that size lies wholly on the screen,
// with some air to its edge.
Vec2 OntoScreen(const Object& plane, Vec2 at, Vec2 size);
