#pragma once
#include <string>

#include "core/store/config.h"

// A picture with words: those without an ending are Indonesian.
inline std::string GetLanguage(const std::string& sprite) {
    return Config::getInt(CONFIGIDX::LANGUAGE) == 1 ? sprite : sprite + "_ENG";
}
