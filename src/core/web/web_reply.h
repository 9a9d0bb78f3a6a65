#pragma once
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/base/text.h"

// Returns the value "jsonrtn<number>" from an answer of the web API; none if it can't be read.
std::optional<std::string> WebValue(const std::string& reply, int number = 0);

// Cuts a text at each "|" and removes the blanks around the pieces.
std::vector<std::string> Pieces(std::string_view text);

// Whether the web API did what it was asked: the first value of its answer is then "0", or "0|" and more. None if the
// answer can't be read.
std::optional<bool> Accepted(const std::string& reply);
