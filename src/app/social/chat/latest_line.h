#pragma once
#include "engine/widgets/label.h"

// A log's ground is tinted so dark that red lines can be read on it.
constexpr Color kLogGround = Color::Hex(0x707070);

constexpr int kMostTyped = 100;  // letters of one line

// As much of a chat line as there is room for. One that is too long ends in dots.
void SetLatestLine(Label& label, const std::string& line, int width);
