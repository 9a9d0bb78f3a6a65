#pragma once
#include <string_view>
#include <vector>

// Returns the byte offset of each character in a UTF-8 text, followed by the text's length. A letter with its marks
// counts as one character.
std::vector<size_t> CharacterStarts(std::string_view text);
