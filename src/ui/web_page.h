#pragma once
#include <string>
#include <string_view>
#include <vector>

// What a reader sees of a page.
struct PageLine {
    enum class Kind { kText, kTitle, kHeading, kItem };
    Kind kind = Kind::kText;
    std::string text;
    int number = 0;  // of an item in a list that counts
    bool operator==(const PageLine&) const = default;
};

// A page without a heading of its own begins with its title.
std::vector<PageLine> ReadableLines(std::string_view html);
