#pragma once
#include "engine/scene/object.h"

// The scene "Game41": the table of both Zivized games, with everything on it.
void BuildZivizedScene();
// The same below a root that is there already.
void AddZivizedTable(Object* root);
