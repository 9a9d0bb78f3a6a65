#pragma once
#include "core/state/build_flavour.h"

// The scene "Main". A build for Zivized or Domino alone has one wide button in place of the games.
void BuildMainScene(PalunBranch::eIndependentNames build = PalunBranch::eIndependentNames::AllInOne);
