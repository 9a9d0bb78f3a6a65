#pragma once
#include "engine/scene/object.h"

// Builds the scene "Game37": the domino table, with everything on it.
void BuildDominoScene();
// Builds the same table below an existing root.
void AddDominoTable(Object* root);
