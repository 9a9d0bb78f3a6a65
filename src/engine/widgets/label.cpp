/*
 * Breaks text with inline marks into lines and draws the letters as quads from one shared sheet.
 * Setters that can move letters go through Changed(), which marks the stored layout as stale;
 * LaidOut() builds it again when Draw() or PrintedSize() next needs it. The layout holds places
 * and widths in shares of the font size, so Print() can scale it to any pixel density. An outline
 * moves no letters, so SetEffect() only asks for a new drawing.
 */
#include "engine/widgets/label.h"

#include <algorithm>
#include <cmath>

#include "engine/draw/font.h"
#include "engine/widgets/layout.h"
#include "engine/widgets/painter.h"

// The places of the letters, in shares of the font size.
struct Label::Layout {
    struct Item {
        Written written;
        Font* font;
        float x;
    };
    // `end` is the index behind the line's last item. A line begins where the one before it ended,
    // so an empty line repeats the previous `end`.
    struct Line {
        size_t end;
        float width;
    };
    std::vector<Item> items;
    std::vector<Line> lines;
    float widest = 0, shrunk = 1;
    int width = 0, height = 0;  // the label's size for which this layout is valid
    bool valid = false;

    // Breaks at the last space of a line, or inside the word if the line has none. With a limit of
    // 2 and letters of width 0.5, "ab cd" overflows at 'd': the line ends after the space with
    // width 1, without that space, and 'c' moves from 1.5 to 0.
    void Fill(const std::vector<Written>& letters, Font& regular, Font& bold, float limit);
    void EndLine(size_t end, float width) {
        lines.push_back({end, width});
        widest = std::max(widest, width);
    }
};

void Label::Layout::Fill(const std::vector<Written>& letters, Font& regular, Font& bold, float limit) {
    items.clear();
    lines.clear();
    widest = 0;
    float x = 0, widthAtBreak = 0;
    size_t lineStart = 0, breakAt = 0;
    // Moves everything behind the break to the next line.
    const auto wrap = [&](size_t at, float width) {
        EndLine(at, width);
        // A break behind the last item moves no letters and only sets x back to 0.
        const float moved = at < items.size() ? items[at].x : x;
        for (size_t i = at; i < items.size(); ++i) items[i].x -= moved;
        x -= moved;
        lineStart = breakAt = at;
    };
    for (const Written& one : letters) {
        if (one.letter == '\n') {
            EndLine(items.size(), x);
            x = 0;
            lineStart = breakAt = items.size();
            continue;
        }
        Font& font = Font::For(one.letter, one.bold ? bold : regular);
        const float width = font.Advance(one.letter);
        // A space may hang over the limit and never starts a line by itself. The check against
        // lineStart lets a letter wider than the limit stay on an empty line, which would
        // otherwise be ended again without any letter.
        const bool space = one.letter == ' ';
        if (x + width > limit && !space && items.size() > lineStart)
            breakAt > lineStart ? wrap(breakAt, widthAtBreak) : wrap(items.size(), x);
        if (space) widthAtBreak = x;
        items.push_back({one, &font, x});
        x += width;
        if (space) breakAt = items.size();
    }
    // Text that ends in a line break gets an empty last line, while empty text gets no line at
    // all.
    if (!letters.empty()) EndLine(items.size(), x);
}

namespace {

constexpr float kSmallestFit = 20;  // smaller letters are hard to read at arm's length

SDL_Color Tinted(SDL_Color color, SDL_Color tint) {
    // Adding 127 rounds to the nearest value, and a tint of 255 leaves the colour as it is.
    const auto both = [](int a, int b) { return static_cast<uint8_t>((a * b + 127) / 255); };
    return {both(color.r, tint.r), both(color.g, tint.g), both(color.b, tint.b), both(color.a, tint.a)};
}

// Adds the quad of one letter. `pen` is in pixels, `density` in pixels per layout unit.
void Place(Mesh& mesh, const Glyph& glyph, Vec2 pen, bool slanted, SDL_Color color, float density) {
    constexpr float kSlant = 0.2f;
    const float unit = 1 / density, texel = 1.f / Font::kSheet;
    const float above = static_cast<float>(-glyph.top), below = above - static_cast<float>(glyph.height);
    const float left = pen.x + static_cast<float>(glyph.left), right = left + static_cast<float>(glyph.width);
    // The lean grows with the distance from the baseline, which itself stays in place: a point 20
    // pixels above it moves 4 to the right, one 5 pixels below it moves 1 to the left.
    const float leanTop = slanted ? above * kSlant : 0, leanBottom = slanted ? below * kSlant : 0;
    const float u = glyph.x * texel, v = glyph.y * texel, endU = u + glyph.width * texel,
                endV = v + glyph.height * texel;
    mesh.AddQuad({{{Vec2{left + leanTop, pen.y + above} * unit, {u, v}},
                   {Vec2{right + leanTop, pen.y + above} * unit, {endU, v}},
                   {Vec2{right + leanBottom, pen.y + below} * unit, {endU, endV}},
                   {Vec2{left + leanBottom, pen.y + below} * unit, {u, endV}}}},
                 color);
}

}  // namespace

Label::Label() : layout_(std::make_shared<Layout>()) {}

// Cuts off the end of very long text, because it would slow a frame down.
void Label::SetText(std::string_view text) {
    constexpr size_t kMostBytes = 10'000;
    if (text.size() > kMostBytes) {
        // Steps back over UTF-8 continuation bytes, so that the cut never splits a character.
        size_t end = kMostBytes;
        while (end > 0 && (text[end] & 0xC0) == 0x80) --end;
        text = text.substr(0, end);
    }
    if (text_ == text) return;
    text_ = text;
    Changed();
}

std::string Label::PlainText() const {
    std::vector<Written> letters;
    Read(text_, marks_, letters);
    std::string plain;
    for (const Written& one : letters) plain += Spelling(one.letter);
    return plain;
}

void Label::SetFont(std::string_view font) {
    font_ = font;
    Changed();
}

void Label::SetFontSize(int size) {
    // LaidOut() divides by the size, so it must not be 0.
    size_ = std::clamp(size, 1, 400);
    Changed();
}

void Label::SetFlow(Flow flow) {
    flow_ = flow;
    Changed();
}

void Label::SetMarks(bool on) {
    marks_ = on;
    Changed();
}

void Label::SetEffect(Color color, int width) {
    outlineColor_ = Mesh::Bytes(color);
    outline_ = std::clamp(width, 0, 10);
    Redraw();
}

void Label::Changed() {
    layout_->valid = false;
    Redraw();
}

const Label::Layout& Label::LaidOut() const {
    static std::vector<Written> letters;
    Layout& layout = *layout_;
    // The height matters only to kFit, so other flows keep their layout when only the height
    // changes.
    if (layout.valid && layout.width == Width() && (layout.height == Height() || flow_ != Flow::kFit)) return layout;
    Read(text_, marks_, letters);
    const float room = static_cast<float>(Width()) / size_;
    const bool wraps = flow_ == Flow::kWrap || flow_ == Flow::kFit;
    // Returns whether the lines fit the height. Places are in shares of the unshrunk size, so
    // smaller letters get a higher limit: a room of 10 becomes 12.5 when shrunk to 0.8.
    const auto fill = [&](float shrunk) {
        layout.shrunk = shrunk;
        layout.Fill(letters, Font::Named(font_), Font::Named(font_ == "regular" ? "bold" : font_),
                    wraps ? room / shrunk : std::numeric_limits<float>::infinity());
        return layout.lines.size() * (size_ + LineSpacing()) * shrunk <= Height();
    };
    layout.width = Width();
    layout.height = Height();
    layout.valid = true;
    // Each try makes the letters 5% of the font size smaller and wraps again. A size of 24 goes
    // down to 19.2 at most, the first step that is not above kSmallestFit.
    float shrunk = 1;
    while (!fill(shrunk) && flow_ == Flow::kFit && shrunk * size_ > kSmallestFit) shrunk -= 0.05f;
    // Nothing wraps in this flow, so scaling the finished layout is enough: a room of 10 and a
    // widest line of 12.5 give 0.8.
    if (flow_ == Flow::kShrink && layout.widest > room) layout.shrunk = room / layout.widest;
    return layout;
}

Vec2 Label::PrintedSize() const {
    const Layout& layout = LaidOut();
    return Vec2{layout.widest * size_, static_cast<float>(layout.lines.size()) * (size_ + LineSpacing())} *
           layout.shrunk;
}

void Label::Draw(Mesh& mesh) {
    const Layout& layout = LaidOut();
    mesh.SetTexture(&Font::Sheet());
    mesh.SnapToPixels();
    const float density = Painter::DensityOf(*this);
    // The outline is added first, so that the letters lie on top of it.
    if (outline_) Print(mesh, layout, density, std::max(1, static_cast<int>(std::lround(outline_ * density))));
    Print(mesh, layout, density, 0);
}

// Places each letter a whole number of pixels from the widget's own place, so that the letters stay sharp.
void Label::Print(Mesh& mesh, const Layout& layout, float density, int outline) const {
    const float size = size_ * layout.shrunk * density;
    const float pitch = (size_ + LineSpacing()) * layout.shrunk * density;
    const int pixels = std::clamp(static_cast<int>(std::lround(size)), 1, 400);
    const Vec2 lean = Lean(GetPivot());
    // The widget's origin is its pivot. A pivot at the top puts the first line directly below the
    // origin, one in the middle puts half of the text above it.
    const float top = pitch * static_cast<float>(layout.lines.size()) * (1 - lean.y) / 2;
    // Centres the capitals in the line: with a pitch of 30 and capitals 16 high, the baseline lies
    // 23 below the line's top.
    float baseline = top - (pitch + Font::Named(font_).CapitalHeight() * size) / 2;
    size_t i = 0;
    for (const auto& line : layout.lines) {
        const float left = -line.width * size * (lean.x + 1) / 2;
        for (; i < line.end; ++i) {
            const auto& item = layout.items[i];
            if (item.written.letter == ' ') continue;
            const Glyph glyph = item.font->Draw(item.written.letter, pixels, outline);
            if (!glyph.width) continue;
            Place(mesh, glyph, {std::round(left + item.x * size), std::round(baseline)}, item.written.italic,
                  outline ? outlineColor_ : Tinted(item.written.color, mesh.Tint()), density);
        }
        baseline -= pitch;
    }
}
