#pragma once
#include "core/state/build_flavour.h"

// The scene "Main". A build for Zivized or Domino alone shows only that game, with a wide button that enters it.
void BuildMainScene(PalunBranch::eIndependentNames build = PalunBranch::eIndependentNames::AllInOne);
