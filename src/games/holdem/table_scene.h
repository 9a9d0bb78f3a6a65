#pragma once

class Object;

// The hold'em table of the room that was entered last, below that object; and the whole scene.
void AddHoldemTable(Object* root);
void BuildHoldemScene();
