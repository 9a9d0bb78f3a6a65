#pragma once
#include "engine/scene/object.h"

// The scene "Game41" in the edition whose server 41 is the Tien Len table for two.
void BuildTienlenSoloScene();
// The same below a root that is there already.
void AddTienlenSoloTable(Object* root);
