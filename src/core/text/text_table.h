#pragma once
#include <string>
#include <type_traits>
#include <vector>

#include "core/text/language.h"
#include "engine/base/announce.h"

// The files of a text table, one for each language, and whether it begins in the player's language or in that of the
// first file.
struct TextSource {
    const char* files[kLanguageCount];
    bool startsInSetting = false;
};

// The lines of one text file, picked by number.
class TextLines {
public:
    bool Init(const std::string& szFile);
    void Reset(const TextSource& source, int nLanguage);
    // Returns an empty text for a line that does not exist.
    std::string Get(const TextSource& source, int textidx);

private:
    bool loaded_ = false;
    std::vector<std::string> lines_;
};

template <class Index>
inline constexpr TextSource kTextSource{};

// Announced so that texts on the screen can follow a change of language.
struct LanguageChanged {};

// The texts that players read, in one language at a time. Each index type in text/tables has a table of its own.
template <class Index>
class TextTable {
public:
    static bool Init(const std::string& szFile) { return lines_.Init(szFile); }
    // Loads the texts of a language. An unknown language keeps the texts as they are.
    static void Reset(int nLanguage = PlayerLanguage()) {
        lines_.Reset(kTextSource<Index>, nLanguage);
        Announce(LanguageChanged{});
    }
    static std::string get(Index textidx) { return get(static_cast<int>(textidx)); }
    static std::string get(int textidx) { return lines_.Get(kTextSource<Index>, textidx); }

private:
    static inline TextLines lines_;
};

// Returns a line from the text table that belongs to the index's type.
template <class Index>
requires std::is_enum_v<Index> std::string TextOf(Index textidx) { return TextTable<Index>::get(textidx); }
