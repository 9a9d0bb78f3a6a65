#pragma once

class Object;

// The Rodave99 table below a root, and its whole scene.
void AddRodave99Table(Object* root);
void BuildRodave99Scene();
