#pragma once
#include <cstddef>
#include <string>

// The languages in the order of the LANGUAGE setting, by which servers know them too. Tien Len for two speaks
// Vietnamese and Korean in their place. One more is a name here, a row in language.cpp, its texts and its pictures.
enum Language { kEnglish, kIndonesian, kLanguageCount };
int PlayerLanguage();

// Pictures, figures and voices with words in them say their language at the end, each family in its own way.
enum class Ending { kCapital, kSmall, kPlainEnglish, kPlainIndonesian, kFigure, kVoice, kSolo };
std::string InLanguage(const std::string& name, Ending ending = Ending::kCapital, int language = PlayerLanguage());

// One of several things, listed in the order of the languages. A language that has none takes the first.
template <class T, size_t N>
T ByLanguage(const T (&choices)[N]) {
    const auto language = static_cast<size_t>(PlayerLanguage());
    return choices[language < N ? language : 0];
}
