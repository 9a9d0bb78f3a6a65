#pragma once
#include "engine/scene/object.h"

// The scene "Game37": the domino table, with everything on it.
void BuildDominoScene();
// The same below a root that is there already.
void AddDominoTable(Object* root);
