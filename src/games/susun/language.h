#pragma once
#include <string>

#include "core/text/language.h"

// A picture with words: those without an ending are Indonesian.
inline std::string GetLanguage(const std::string& sprite) { return InLanguage(sprite, Ending::kPlainIndonesian); }
