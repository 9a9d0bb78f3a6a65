#pragma once
#include "engine/widgets/label.h"

// As much of a chat line as there is room for. One that is too long ends in dots.
void SetLatestLine(Label& label, const std::string& line, int width);
