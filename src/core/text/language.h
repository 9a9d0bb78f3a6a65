#pragma once
#include <cstddef>
#include <string>

// The languages, numbered as in the LANGUAGE setting. Texts that only Tien Len for two has are in Vietnamese and Korean
// instead. docs/architecture.md says what a new language needs.
enum Language { kEnglish, kIndonesian, kLanguageCount };
int PlayerLanguage();

// Endings that mark the language in names of pictures, figures and voices with words. Each family of names has its own.
enum class Ending { kCapital, kSmall, kPlainEnglish, kPlainIndonesian, kFigure, kVoice, kSolo };
std::string InLanguage(const std::string& name, Ending ending = Ending::kCapital, int language = PlayerLanguage());

// Returns the entry for the player's language. The entries are in the order of the languages; the first one also serves
// languages without an entry.
template <class T, size_t N>
T ByLanguage(const T (&choices)[N]) {
    const auto language = static_cast<size_t>(PlayerLanguage());
    return choices[language < N ? language : 0];
}
