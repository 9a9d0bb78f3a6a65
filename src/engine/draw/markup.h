#pragma once
#include <SDL_pixels.h>

#include <string>
#include <string_view>
#include <vector>

// A Unicode code point, or a number above all code points that stands for a letter with separate marks.
using Letter = char32_t;
// Returns the letter as UTF-8.
std::string Spelling(Letter letter);
// Returns the letter's code point without its marks.
uint32_t FirstOf(Letter letter);

struct Written {
    Letter letter;
    SDL_Color color;
    bool bold, italic;
};

// Splits a text, valid UTF-8 or not, into letters. If `marks` is set, [RRGGBB], [-], [b], [/b], [i] and [/i] colour and
// shape the letters that follow. They nest. Letters that are never drawn are left out, such as control characters other
// than \n.
void Read(std::string_view text, bool marks, std::vector<Written>& letters);
