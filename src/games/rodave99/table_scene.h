#pragma once

class Object;

// AddRodave99Table() builds the table below `root`; BuildRodave99Scene() builds the whole scene.
void AddRodave99Table(Object* root);
void BuildRodave99Scene();
