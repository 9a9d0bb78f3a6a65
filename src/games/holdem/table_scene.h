#pragma once

class Object;

// AddHoldemTable() builds the table of the room that was entered last, below `root`; BuildHoldemScene() builds the
// whole scene.
void AddHoldemTable(Object* root);
void BuildHoldemScene();
