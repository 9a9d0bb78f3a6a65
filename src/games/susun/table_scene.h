#pragma once
#include "engine/scene/object.h"

// Builds the scene "Game36": the Susun table, with everything on it.
void BuildSusunScene();
// Builds the same table below an existing root.
void AddSusunTable(Object* root);
