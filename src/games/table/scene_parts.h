#pragma once

class Object;

// The scene of a table: its root, fitted to any screen, the table that is added to it, the ticker and the windows that
// every scene has.
void BuildTableScene(void (*addTable)(Object* root));

// A table is played in the middle of the screen, as large as its shape allows.
Object* TableMiddle(Object* root);

// The object that carries a table's flow, with what moves and plays things at every table; reads their texts anew.
Object* MakeTable(Object* root);
