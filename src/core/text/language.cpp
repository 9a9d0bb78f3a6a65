/*
 * Limits the language setting to the known languages and uses it to pick the ending for a resource
 * name.
 */
#include "core/text/language.h"

#include <algorithm>

#include "core/state/small_tools.h"
#include "core/store/config.h"

namespace {

// Rows follow Language and columns follow Ending, so a new value in either needs its entry at the
// same position here.
constexpr const char* kEndings[kLanguageCount][7] = {
    // kCapital, kSmall, kPlainEnglish, kPlainIndonesian, kFigure, kVoice, kSolo
    {"_ENG", MINIGAME_LANGUAGE::LANGUAGE_1, "", "_ENG", "eng", "_EN", "_vn"},
    {"_ID", MINIGAME_LANGUAGE::LANGUAGE_2, "_in", "", "indo", "_IN", "_kor"},
};

// A setting of -1 gives 0 and one of 5 gives 1, so the table is never read outside its rows.
int Known(int language) { return std::clamp<int>(language, 0, kLanguageCount - 1); }

}  // namespace

int PlayerLanguage() { return Known(Config::getInt(CONFIGIDX::LANGUAGE)); }

std::string InLanguage(const std::string& name, Ending ending, int language) {
    return name + kEndings[Known(language)][static_cast<size_t>(ending)];
}
