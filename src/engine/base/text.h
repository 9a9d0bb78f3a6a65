#pragma once
#include <optional>
#include <string>
#include <string_view>

// Small letters for A to Z; everything else stays.
std::string Lower(std::string_view text);
// SHA-256, as 64 hexadecimal digits.
std::string Digest(std::string_view text);
// None unless all of the text is a number.
std::optional<int> NumberFrom(std::string_view text);
