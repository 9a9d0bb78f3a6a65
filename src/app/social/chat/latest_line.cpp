/*
 * Fits a chat line into a given width by dropping characters from its end until the label measures
 * narrow enough.
 */
#include "app/social/chat/latest_line.h"

#include "engine/base/characters.h"

void SetLatestLine(Label& label, const std::string& line, int width) {
    constexpr size_t kMostCharacters = 250;  // a longer text hardly ever fits, even if it has colour marks
    label.SetText(line);
    const auto starts = CharacterStarts(line);
    for (size_t i = std::min(starts.size(), kMostCharacters);
         label.PrintedSize().x > static_cast<float>(width) && i > 0; --i) {
        const std::string start = line.substr(0, starts[i - 1]);
        // A cut inside a mark such as "[FF0000]" would leave "[FF00" as plain text, so the text
        // then ends before the bracket.
        const size_t mark = start.rfind('[');
        const bool whole = mark == start.npos || start.find(']', mark) != start.npos;
        label.SetText((whole ? start : start.substr(0, mark)) + "...");
    }
}
