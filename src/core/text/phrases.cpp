/*
 * Prepares texts for display by filling placeholders, shortening, replacing marks and writing
 * times.
 */
#include "core/text/phrases.h"

#include <fmt/format.h>

#include <algorithm>

#include "engine/base/characters.h"

std::string Filled(const std::string& text, const std::vector<std::pair<std::string, std::string>>& places) {
    std::string filled;
    for (size_t at = 0; at < text.size();) {
        // The first fitting entry wins, so "@nickname" has to be listed before "@nick". A
        // placeholder must not be empty, because it would fit everywhere and never move `at` on.
        const auto place = std::ranges::find_if(
            places, [&](const auto& one) { return text.compare(at, one.first.size(), one.first) == 0; });
        filled += place == places.end() ? text.substr(at, 1) : place->second;
        at += place == places.end() ? 1 : place->first.size();
    }
    return filled;
}

std::string Shortened(const std::string& text, size_t characters) {
    const auto starts = CharacterStarts(text);  // the last entry is the end of the text
    // Cuts at the start of a character, never inside its bytes. With a limit of 8, a text of 10
    // characters keeps 5 and gets the dots. The limit must be at least 3 for the index to be
    // valid.
    return starts.size() <= characters + 1 ? text : text.substr(0, starts[characters - 3]) + "...";
}

std::string WithoutMarks(std::string text) {
    std::ranges::replace(text, '[', '(');
    std::ranges::replace(text, ']', ')');
    std::ranges::replace(text, '\n', ' ');
    return text;
}

std::string InHours(double seconds) {
    const int whole = static_cast<int>(seconds);
    return fmt::format("{:02}:{:02}:{:02}", whole / 3600, whole / 60 % 60, whole % 60);
}

std::string InMinutes(double seconds) {
    // Drops the fraction, so 59.9 seconds show as "00:59".
    const int whole = std::max(static_cast<int>(seconds), 0);
    return fmt::format("{:02}:{:02}", whole / 60, whole % 60);
}
