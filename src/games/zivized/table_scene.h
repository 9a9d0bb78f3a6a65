#pragma once
#include "engine/scene/object.h"

// Builds the scene "Game41": the table of both Zivized games, with everything on it.
void BuildZivizedScene();
// Adds only the table, below a root that exists already.
void AddZivizedTable(Object* root);
