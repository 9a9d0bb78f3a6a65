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

// A value for each letter. The first 128 letters, the most common ones, are looked up directly.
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
    // Returns the font to draw a letter with: the wanted one for ASCII and for every other letter that it has,
    // otherwise another font, if possible one that has the letter.
    static Font& For(Letter letter, Font& wanted);

    float Advance(Letter letter);
    float CapitalHeight();
    // Returns the letter's picture, which is drawn on first use. It is `outline` pixels wider on each side.
    Glyph Draw(Letter letter, int pixels, int outline);

    // The texture that all glyphs share. When it is full it is emptied, at most once in each Painter::Update, and
    // everything is drawn again.
    static Texture& Sheet();
    static void StartSheet();
    // Forgets all drawn letters, because text will be drawn at other sizes from now on. The letters' widths stay known.
    static void ForgetSizes();
    // Forgets all fonts. They are loaded again from the data folder when they are needed.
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
