#pragma once
#include "core/state/build_flavour.h"

// `build` decides which game buttons the scene has.
void BuildMainScene(PalunBranch::eIndependentNames build = PalunBranch::eIndependentNames::AllInOne);
