#pragma once
#include <optional>
#include <string>
#include <string_view>

// Returns the text with A to Z in lower case; all other characters stay as they are.
std::string Lower(std::string_view text);
// Returns the text's SHA-256 as 64 hexadecimal digits.
std::string Digest(std::string_view text);
// Returns nothing unless the whole text is an integer that fits into an int.
std::optional<int> NumberFrom(std::string_view text);
