#pragma once

class Object;

// Builds a table's scene: a root that fits any screen, the table that `addTable` adds, the ticker and the windows that
// every scene has.
void BuildTableScene(void (*addTable)(Object* root));

// Adds the part of the scene in which a table is played: the middle of the screen, as large as its shape allows.
Object* TableMiddle(Object* root);

// Makes the object that carries a table's flow, with the parts that tables have in common.
Object* MakeTable(Object* root);
