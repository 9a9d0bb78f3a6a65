/*
 * Reads a text file into a list of lines and returns them by number. The first Get loads the file
 * through Reset, which picks it by language, and Init splits it and passes each line to
 * TextOfLine.
 */
#include "core/text/text_table.h"

#include <algorithm>
#include <string_view>

#include "engine/draw/resources.h"

namespace {

std::string_view Skip(std::string_view line, std::string_view what) {
    // If the line holds nothing else, the search gives npos, and the smaller value, the size,
    // empties it.
    line.remove_prefix(std::min(line.find_first_not_of(what), line.size()));
    return line;
}

std::string Trimmed(std::string_view text) {
    constexpr std::string_view blank = " \t\v\f\n";
    text = Skip(text, blank);
    return std::string(text.substr(0, text.find_last_not_of(blank) + 1));
}

// Returns the text of a line such as "12,Some text". The number only helps people who edit the file.
std::string TextOfLine(std::string_view line) {
    constexpr std::string_view separators = ",\t";
    line = Skip(line, separators);
    // Drops everything up to the first separator; later commas belong to the text. A line without
    // a separator ends up empty and becomes "null", which keeps its place in the numbering.
    line.remove_prefix(std::min(line.find_first_of(separators), line.size()));
    line = Skip(line, separators);
    if (line.empty()) return "null";

    std::string text;
    for (size_t i = 0; i < line.size(); ++i) {
        const bool newLine = line.substr(i, 2) == "\\n";
        text += newLine ? '\n' : line[i];
        // Skips the "n" of a written "\n", as both characters became one line break.
        i += newLine;
    }
    return Trimmed(text);
}

}  // namespace

bool TextLines::Init(const std::string& szFile) {
    // The old lines go first, so a file that is not found leaves the table empty.
    lines_.clear();
    const auto file = Resources::FindText(szFile);
    if (!file) return false;
    std::string_view rest = *file;
    while (!rest.empty()) {
        const auto line = rest.substr(0, rest.find_first_of("\r\n"));
        // Empty lines get no number. This also drops the empty piece between "\r" and "\n".
        if (!line.empty()) lines_.push_back(TextOfLine(line));
        rest.remove_prefix(std::min(line.size() + 1, rest.size()));
    }
    return true;
}

void TextLines::Reset(const TextSource& source, int nLanguage) {
    if (nLanguage >= 0 && nLanguage < kLanguageCount) loaded_ = Init(source.files[nLanguage]);
}

std::string TextLines::Get(const TextSource& source, int textidx) {
    if (!loaded_) Reset(source, source.startsInSetting ? PlayerLanguage() : kEnglish);
    return textidx >= 0 && textidx < static_cast<int>(lines_.size()) ? lines_[textidx] : "";
}
