#pragma once
#include <SDL_pixels.h>

#include <string>
#include <string_view>
#include <vector>

// A code point, or beyond those a letter with marks on it that Unicode has no single code point for.
using Letter = char32_t;
// As UTF-8.
std::string Spelling(Letter letter);
// The code point that the marks stand on.
uint32_t FirstOf(Letter letter);

struct Written {
    Letter letter;
    SDL_Color color;
    bool bold, italic;
};

// The letters of a text in any state. [RRGGBB], [-], [b], [/b], [i] and [/i] colour and shape what follows; they nest,
// and an open one ends with the text. Whatever is no mark is a letter.
void Read(std::string_view text, bool marks, std::vector<Written>& letters);
