#pragma once
#include "engine/widgets/label.h"

// The tint for backgrounds in the chat. It is so dark that red lines can be read on it.
constexpr Color kLogGround = Color::Hex(0x707070);

constexpr int kMostTyped = 100;  // characters in one line

// Shows as much of a chat line as fits. A line that is too long ends in dots.
void SetLatestLine(Label& label, const std::string& line, int width);
