#pragma once
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/base/text.h"

// The value "jsonrtn<number>" of an answer of the web API; none when it cannot be read.
std::optional<std::string> WebValue(const std::string& reply, int number = 0);

// A text cut at each "|", blanks around the pieces removed.
std::vector<std::string> Pieces(std::string_view text);

// Whether the API did what it was asked: "0", or "0|" and more, says so. None when the answer cannot be read.
std::optional<bool> Accepted(const std::string& reply);
