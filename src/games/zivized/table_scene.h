#pragma once
#include "engine/scene/object.h"

// Builds the scene "Game41" for Zivized and its duel.
void BuildZivizedScene();
// Adds only the table, below a root that exists already.
void AddZivizedTable(Object* root);
