#pragma once
#include "engine/scene/object.h"

// The scene "Game36": the Susun table, with everything on it.
void BuildSusunScene();
// The same below a root that is there already.
void AddSusunTable(Object* root);
