#pragma once
#include "engine/scene/object.h"

// Builds the scene "Game41" for the edition whose server 41 is the Tien Len table for two.
void BuildTienlenSoloScene();
// Adds only the table, below a root that exists already.
void AddTienlenSoloTable(Object* root);
