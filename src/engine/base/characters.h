#pragma once
#include <string_view>
#include <vector>

// Where the characters of a UTF-8 text begin, in bytes, and at last where it ends. A letter with its marks counts as
// one, however it is composed.
std::vector<size_t> CharacterStarts(std::string_view text);
