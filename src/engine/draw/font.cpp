/*
 * Renders letters with SDL_ttf, puts them on one texture shared by all fonts, and remembers their
 * places. Draw finds the font size with At and, for a new letter, calls Make, which gets a place
 * from FindRoom and writes the pixels there. When the sheet is full, StartSheet empties it and
 * forgets the glyphs of every font, and Painter::Refresh is called. Widths don't depend on this:
 * they are measured once at a large size and kept as shares of it.
 */
#include "engine/draw/font.h"

#include <algorithm>

#include "engine/base/log.h"
#include "engine/draw/pixels.h"
#include "engine/widgets/painter.h"

namespace {

// Font size, in pixels, at which widths are measured.
constexpr int kMeasure = 512;

// The place for the next glyph on the sheet. Glyphs fill rows from the top, each as high as its highest glyph.
struct {
    int x = 0, y = 0, row = 0;
    // The value of Painter::Updates() when the sheet was last emptied. Make compares it to avoid
    // emptying the sheet twice in one update.
    int updateOfLastStart = -1;
} g_sheet;

std::optional<SDL_Point> FindRoom(int width, int height) {
    auto& [x, y, row, start] = g_sheet;
    constexpr int kSheet = Font::kSheet;
    // Starts a new row below the highest glyph of this one. At x = 2040, a glyph 20 wide would end
    // at 2060, beyond 2048, so it goes to x = 0.
    if (x + width > kSheet) x = 0, y += std::exchange(row, 0);
    if (y + height > kSheet || width > kSheet) return {};
    row = std::max(row, height);
    return SDL_Point{std::exchange(x, x + width), y};
}

// Returns the box around all pixels that aren't transparent, and one more pixel on each side.
SDL_Rect Inked(const SDL_Surface& surface) {
    int left = surface.w, top = surface.h, right = 0, bottom = 0;
    for (int y = 0; y < surface.h; ++y) {
        // Rows are found by the pitch in bytes, because a surface may have padding after each row.
        const auto* row =
            reinterpret_cast<const uint32_t*>(static_cast<const char*>(surface.pixels) + y * surface.pitch);
        for (int x = 0; x < surface.w; ++x)
            if (row[x] >> 24) {
                left = std::min(left, x), right = std::max(right, x + 1);
                top = std::min(top, y), bottom = y + 1;
            }
    }
    // Ink in columns 3 to 7 gives x = 2 and width 7. The box can begin at -1, outside the surface.
    // Without any ink, left stays at or above right, and the box is empty.
    return left < right ? SDL_Rect{left - 1, top - 1, right - left + 2, bottom - top + 2} : SDL_Rect{};
}

}  // namespace

Font::Font(const std::string& file) {
    if (!TTF_WasInit() && TTF_Init() != 0) throw std::runtime_error(TTF_GetError());
    bytes_ = Resources::Read("font/" + file).value_or("");
    // The font object exists even without its file. At then gives no handle, Has says no, and
    // widths are estimates.
    if (bytes_.empty()) EngineLog::Line("no font {}", file);
}

Font& Font::Named(std::string_view name) {
    constexpr std::string_view kFonts[] = {"regular", "bold", "title", "thai", "korean", "emoji"};
    if (const auto found = fonts_.find(name); found != fonts_.end()) return *found->second;
    // "regular" is in the list itself, so this call can't repeat endlessly.
    if (std::ranges::find(kFonts, name) == std::end(kFonts)) return Named("regular");
    auto& font = fonts_[std::string(name)];
    font.reset(new Font(std::string(name) + ".ttf"));
    return *font;
}

Font& Font::For(Letter letter, Font& wanted) {
    if (letter < 0x7F) return wanted;
    auto& instead = wanted.instead_[letter];
    if (instead) return *instead;
    instead = &wanted;
    // Moves on only while the current font lacks the letter, so `wanted` comes first. If none has
    // it, the result is the emoji font, the last in the list. The choice is remembered for each
    // letter.
    for (const char* other : {"thai", "korean", "regular", "emoji"})
        if (!instead->Has(letter)) instead = &Named(other);
    return *instead;
}

void Font::ForgetSizes() {
    for (auto& [name, font] : fonts_) {
        // The measuring size stays, because Has, Advance and CapitalHeight use it.
        std::erase_if(font->sizes_, [](const auto& one) { return one.second.pixels != kMeasure; });
        // Otherwise this could point to a size that was just erased.
        font->latest_ = nullptr;
    }
    StartSheet();
}

void Font::Clear() {
    fonts_.clear();
    StartSheet();
}

Font::Size& Font::At(int pixels, int outline) {
    if (latest_ && latest_->pixels == pixels && latest_->outline == outline) return *latest_;
    const auto known = sizes_.find({pixels, outline});
    if (known != sizes_.end()) return *(latest_ = &known->second);
    // The stream reads from `bytes_` without copying it, so `bytes_` must stay unchanged as long
    // as a size is open.
    SDL_RWops* stream = SDL_RWFromConstMem(bytes_.data(), static_cast<int>(bytes_.size()));
    Handle handle(stream ? TTF_OpenFontRW(stream, 1, pixels) : nullptr, TTF_CloseFont);
    if (handle) {
        // Hinting would fit the shapes to the pixels of this one size and so distort widths meant
        // for all sizes.
        TTF_SetFontHinting(handle.get(), pixels == kMeasure ? TTF_HINTING_NONE : TTF_HINTING_LIGHT);
        if (outline) TTF_SetFontOutline(handle.get(), outline);
    }
    // A size that failed to open is kept too, so it isn't tried again. Entries of a map don't
    // move, so references to other sizes stay valid.
    return sizes_.emplace(std::pair(pixels, outline), Size{pixels, outline, std::move(handle), {}}).first->second;
}

bool Font::Has(Letter letter) {
    TTF_Font* font = At(kMeasure, 0).handle.get();
    return font && TTF_GlyphIsProvided32(font, FirstOf(letter));
}

float Font::Advance(Letter letter) {
    if (const float* known = advances_.Find(letter)) return *known;
    // Half the font size, if the font can't be opened.
    int advance = kMeasure / 2;
    if (TTF_Font* font = At(kMeasure, 0).handle.get()) {
        // A letter with marks has no single code point to look up, so its whole spelling is
        // measured as text.
        if (FirstOf(letter) == letter)
            TTF_GlyphMetrics32(font, letter, nullptr, nullptr, nullptr, nullptr, &advance);
        else
            TTF_SizeUTF8(font, Spelling(letter).c_str(), &advance, nullptr);
    }
    return advances_.Keep(letter, static_cast<float>(advance) / kMeasure);
}

float Font::CapitalHeight() {
    int height = kMeasure * 7 / 10;
    if (TTF_Font* font = At(kMeasure, 0).handle.get())
        TTF_GlyphMetrics32(font, 'H', nullptr, nullptr, nullptr, &height, nullptr);
    return static_cast<float>(height) / kMeasure;
}

Glyph Font::Draw(Letter letter, int pixels, int outline) {
    Size& size = At(pixels, outline);
    if (const Glyph* known = size.glyphs.Find(letter)) return *known;
    // The letter without its outline is drawn first, because that may empty the sheet and so erase the outlined one.
    const Glyph inner = outline ? Draw(letter, pixels, 0) : Glyph{};
    // This may empty the sheet. `inner` is a copy, so its size and offsets still hold.
    Glyph made = size.handle ? Make(letter, size.handle.get()) : Glyph{};
    if (outline) {
        // Centres the outlined picture on the plain one: if they are 24 and 20 wide, it begins 2
        // pixels further left.
        made.left = inner.left - (made.width - inner.width) / 2;
        made.top = inner.top - (made.height - inner.height) / 2;
    }
    return size.glyphs.Keep(letter, made);
}

Glyph Font::Make(Letter letter, TTF_Font* font) {
    const Pixels drawn(TTF_RenderUTF8_Blended(font, Spelling(letter).c_str(), {255, 255, 255, 255}), SDL_FreeSurface);
    const SDL_Rect ink = drawn ? Inked(*drawn) : SDL_Rect{};
    // A letter without ink, such as a space, takes no room on the sheet.
    if (!ink.w) return {};
    auto room = FindRoom(ink.w, ink.h);
    // Empties the sheet at most once per update. Otherwise, letters that don't all fit would keep
    // erasing each other.
    if (!room && g_sheet.updateOfLastStart != Painter::Updates()) {
        StartSheet();
        Painter::Refresh();
        room = FindRoom(ink.w, ink.h);
    }
    if (!room) return {};

    const Pixels framed = NewPixels(ink.w, ink.h);
    // The border is transparent white, not black, so that smoothing doesn't darken the letter's
    // edges.
    SDL_FillRect(framed.get(), nullptr, SDL_MapRGBA(framed->format, 255, 255, 255, 0));
    // Copies the alpha values as they are instead of blending the letter into the transparent
    // picture.
    SDL_SetSurfaceBlendMode(drawn.get(), SDL_BLENDMODE_NONE);
    SDL_Rect from{ink.x + 1, ink.y + 1, ink.w - 2, ink.h - 2}, to{1, 1, 0, 0};
    SDL_BlitSurface(drawn.get(), &from, framed.get(), &to);
    const SDL_Rect place{room->x, room->y, ink.w, ink.h};
    if (const unsigned sheet = Sheet().Handle()) Graphics::WritePicture(sheet, place, framed->pixels);

    // If the letter begins left of the pen, or above the font's height, so does the drawing.
    int left = 0, top = 0;
    TTF_GlyphMetrics32(font, FirstOf(letter), &left, nullptr, nullptr, &top, nullptr);
    // FirstOf leaves out the marks, so the height of the whole drawing is compared as well.
    const int above = std::max({0, top - TTF_FontAscent(font), drawn->h - TTF_FontHeight(font)});
    // With an ascent of 20, ink.y = 4 and above = 0, the top is -16: the picture begins 16 pixels
    // above the baseline.
    return {place.x, place.y, place.w, place.h, std::min(0, left) + ink.x, ink.y - TTF_FontAscent(font) - above};
}

Texture& Font::Sheet() {
    static Texture sheet(kSheet, kSheet);
    return sheet;
}

void Font::StartSheet() {
    g_sheet = {0, 0, 0, Painter::Updates()};
    // Clears the sheet, otherwise remains of older letters could show at the edges of new ones.
    if (const unsigned sheet = Sheet().Handle())
        Graphics::WritePicture(sheet, {0, 0, kSheet, kSheet}, NewPixels(kSheet, kSheet)->pixels);
    // Every remembered glyph refers to a place on the old sheet, so all of them must go with it.
    for (auto& [name, font] : fonts_)
        for (auto& [pixels, size] : font->sizes_) size.glyphs.Clear();
}
