#pragma once
#include <string>
#include <type_traits>
#include <vector>

#include "core/text/language.h"
#include "engine/base/announce.h"

// Where the lines of a table lie and with which language it begins when nobody has chosen one.
struct TextSource {
    const char* files[kLanguageCount];
    bool startsInSetting = false;
};

// The lines of one text file, picked by number.
class TextLines {
public:
    bool Init(const std::string& szFile);
    void Reset(const TextSource& source, int nLanguage);
    // Empty for a line that does not exist.
    std::string Get(const TextSource& source, int textidx);

private:
    bool loaded_ = false;
    std::vector<std::string> lines_;
};

template <class Index>
inline constexpr TextSource kTextSource{};

// A text table was loaded in another language.
struct LanguageChanged {};

// What a player reads: one table for the app and one for each game, in the player's language.
template <class Index>
class TextTable {
public:
    static bool Init(const std::string& szFile) { return lines_.Init(szFile); }
    // A language that is unknown changes nothing.
    static void Reset(int nLanguage = PlayerLanguage()) {
        lines_.Reset(kTextSource<Index>, nLanguage);
        Announce(LanguageChanged{});
    }
    static std::string get(Index textidx) { return get(static_cast<int>(textidx)); }
    static std::string get(int textidx) { return lines_.Get(kTextSource<Index>, textidx); }

private:
    static inline TextLines lines_;
};

// A line of the table that its number belongs to.
template <class Index>
requires std::is_enum_v<Index> std::string TextOf(Index textidx) { return TextTable<Index>::get(textidx); }
