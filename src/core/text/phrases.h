#pragma once
#include <string>
#include <utility>
#include <vector>

// Replaces the placeholders in a text: Filled("Hello, @nick!", {{"@nick", "Ana"}}). The inserted text is not searched
// for placeholders, because a player may be called "@gold".
std::string Filled(const std::string& text, const std::vector<std::pair<std::string, std::string>>& places);

// Shortens a text to at most `characters` characters, the last three of which are then dots.
std::string Shortened(const std::string& text, size_t characters);

// Puts a player's text into one line and makes its square brackets round, because Label reads square ones as marks for
// colour or style.
std::string WithoutMarks(std::string text);

// Writes seconds as "01:02:05". The hours go on counting after a day.
std::string InHours(double seconds);
// Writes seconds as "02:05". The minutes go on counting after an hour; below zero it stays at "00:00".
std::string InMinutes(double seconds);
