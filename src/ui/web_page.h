#pragma once
#include <string>
#include <string_view>
#include <vector>

// A line of a web page, as a reader sees it.
struct PageLine {
    enum class Kind { kText, kTitle, kHeading, kItem };
    Kind kind = Kind::kText;
    std::string text;
    int number = 0;  // position of an item in a numbered list; otherwise 0
    bool operator==(const PageLine&) const = default;
};

// Returns the lines of text on a page. The page's title comes first, or is left out if there is a main heading.
std::vector<PageLine> ReadableLines(std::string_view html);
