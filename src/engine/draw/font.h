#pragma once
#include <SDL_ttf.h>

#include <map>
#include <memory>
#include <unordered_map>

#include "engine/draw/markup.h"
#include "engine/draw/resources.h"

// A letter's picture on the sheet: its place there, and its offset from the pen, in pixels.
struct Glyph {
    int x = 0, y = 0, width = 0, height = 0;
    int left = 0, top = 0;
};

// A value for each letter. Those of ASCII letters are found faster.
template <class Value>
class ByLetter {
public:
    const Value* Find(Letter letter) const {
        if (letter < common_.size()) return common_[letter] ? &*common_[letter] : nullptr;
        const auto found = others_.find(letter);
        return found == others_.end() ? nullptr : &found->second;
    }
    const Value& Keep(Letter letter, Value value) {
        return letter < common_.size() ? *(common_[letter] = value) : others_[letter] = value;
    }
    void Clear() { *this = {}; }

private:
    std::array<std::optional<Value>, 128> common_;
    std::unordered_map<Letter, Value> others_;
};

// One font file at all sizes. Widths are shares of the font size, the same at every resolution.
class Font {
public:
    static constexpr int kSheet = 2048;  // width and height of the sheet in pixels
    // Returns the font of a name such as "regular", "bold" or "thai"; the regular font for an unknown name.
    static Font& Named(std::string_view name);
    // Returns the font to draw a letter with: `wanted`, or another one if `wanted` lacks a letter beyond ASCII.
    static Font& For(Letter letter, Font& wanted);

    float Advance(Letter letter);
    float CapitalHeight();
    // Returns the letter's picture, `outline` pixels wider on each side.
    Glyph Draw(Letter letter, int pixels, int outline);

    // The texture that all glyphs share. When it is full, Draw may empty it, and then everything is drawn again.
    static Texture& Sheet();
    static void StartSheet();
    // Forgets all drawn letters, but not their widths. Call Painter::Refresh afterwards, so that they are drawn again.
    static void ForgetSizes();
    // Frees all fonts. Call this only while no labels exist, because labels keep pointers to their fonts.
    static void Clear();

private:
    using Handle = std::unique_ptr<TTF_Font, decltype(&TTF_CloseFont)>;
    struct Size {
        int pixels, outline;
        Handle handle;
        ByLetter<Glyph> glyphs;
    };
    explicit Font(const std::string& file);
    Size& At(int pixels, int outline);
    bool Has(Letter letter);
    static Glyph Make(Letter letter, TTF_Font* font);

    static inline std::map<std::string, std::unique_ptr<Font>, std::less<>> fonts_;
    std::string bytes_;
    std::map<std::pair<int, int>, Size> sizes_;
    Size* latest_ = nullptr;
    ByLetter<float> advances_;
    std::unordered_map<Letter, Font*> instead_;
};
