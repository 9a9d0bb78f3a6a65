#pragma once
#include <string>

#include "core/text/language.h"

// Returns the name of a picture with words in the player's language. Pictures without an ending are Indonesian.
inline std::string GetLanguage(const std::string& sprite) { return InLanguage(sprite, Ending::kPlainIndonesian); }
