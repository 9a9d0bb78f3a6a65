#pragma once
#include <string>
#include <type_traits>
#include <vector>

#include "core/text/text_index.h"
#include "engine/base/announce.h"

// Where the lines of a table lie and with which language it begins when nobody has chosen one.
struct TextSource {
    const char* files[2];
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
    // 0 or 1, as the LANGUAGE setting has it; anything else changes nothing.
    static void Reset(int nLanguage) {
        lines_.Reset(kTextSource<Index>, nLanguage);
        Announce(LanguageChanged{});
    }
    static std::string get(Index textidx) { return get(static_cast<int>(textidx)); }
    static std::string get(int textidx) { return lines_.Get(kTextSource<Index>, textidx); }

private:
    static inline TextLines lines_;
};

template <>
inline constexpr TextSource kTextSource<LTEXTUIIDX>{{"Text/L_TEXT_UI_ENGLISH", "Text/L_TEXT_UI_INDONESIA"}};
template <>
inline constexpr TextSource kTextSource<GAMELTEXTUIIDX>{
    {"Text/L_TEXT_KELVO_UI_ENGLISH", "Text/L_TEXT_KELVO_UI_INDONESIA"}};
template <>
inline constexpr TextSource kTextSource<DOMINOLTEXTUIIDX>{
    {"Text/L_DOMINO2TEXT_UI_ENGLISH", "Text/L_DOMINO2TEXT_UI_INDONESIA"}};
template <>
inline constexpr TextSource kTextSource<LTEXTHOLDEMIDX>{{"Text/L_TEXT_HOLDEM_ENGLISH", "Text/L_TEXT_HOLDEM_INDONESIA"},
                                                        true};
template <>
inline constexpr TextSource kTextSource<LTEXTTIENLENIDX>{
    {"Text/L_TEXT_ZIVIZED_ENGLISH", "Text/L_TEXT_ZIVIZED_INDONESIA"}};
template <>
inline constexpr TextSource kTextSource<LTEXTTIENLENSOLOIDX>{
    {"Text/L_TEXT_TIENLENSOLO_VIETNAM", "Text/L_TEXT_TIENLENSOLO_KOR"}};
template <>
inline constexpr TextSource kTextSource<LTEXTRODAVE99IDX>{
    {"Text/L_TEXT_RODAVE99_ENGLISH", "Text/L_TEXT_RODAVE99_INDONESIA"}, true};

using LTEXTUI = TextTable<LTEXTUIIDX>;
using GAMELTEXTUI = TextTable<GAMELTEXTUIIDX>;
using DOMINOLTEXTUI = TextTable<DOMINOLTEXTUIIDX>;
using LTEXTHOLDEM = TextTable<LTEXTHOLDEMIDX>;
using LTEXTTIENLEN = TextTable<LTEXTTIENLENIDX>;
using LTEXTTIENLENSOLO = TextTable<LTEXTTIENLENSOLOIDX>;
using LTEXTRODAVE99 = TextTable<LTEXTRODAVE99IDX>;

// A line of the table that its number belongs to.
template <class Index>
requires std::is_enum_v<Index> std::string TextOf(Index textidx) { return TextTable<Index>::get(textidx); }
