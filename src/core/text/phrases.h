#pragma once
#include <string>
#include <utility>
#include <vector>

// A text with its places filled in: Filled("Hello, @nick!", {{"@nick", "Ana"}}). What fills one is never looked
// through itself: a player may be called "@gold".
std::string Filled(const std::string& text, const std::vector<std::pair<std::string, std::string>>& places);

// At most so many characters. A text that is longer ends in dots.
std::string Shortened(const std::string& text, size_t characters);

// A text that others read, in one line. Square brackets would be marks in it: round ones take their place.
std::string WithoutMarks(std::string text);

// Seconds as "01:02:05". The hours go on past a day.
std::string InHours(double seconds);
// Seconds as "02:05". The minutes go on past an hour; below zero it stays "00:00".
std::string InMinutes(double seconds);
