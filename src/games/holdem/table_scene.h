#pragma once

class Object;

// Builds the table of the room that was entered last, below `root`.
void AddHoldemTable(Object* root);
void BuildHoldemScene();
