// Words and digits as pictures.
#include <algorithm>
#include <cmath>

#include "painters.h"

namespace {

using namespace Tone;

// Turns captions into pictures: outlined words and digits, plain labels, tags, word buttons and a
// pulsing star. StyleName picks a style from the wanted state, StyleOf turns that name into four
// colours, and Lettering draws the text in layers with them; WordPicture and Digit take this path.
// The other painters write with the canvas directly and use flat colours. Lettering is also open
// to other files.
struct Style {
    Color top, middle, bottom, edge;
};
// Refuses an unknown name with Undrawn. The "ink" style has an edge with alpha 0, which is how
// Lettering knows to leave out the outline.
Style StyleOf(std::string_view name) {
    static const std::map<std::string_view, Style> styles{
        {"gold", {Color::Hex(0xFFF6CF), kGold, Color::Hex(0xF0A01A), Color::Hex(0x5B2F06)}},
        {"silver", {kWhite, Color::Hex(0xE7EAEC), Color::Hex(0xAAB2B8), Color::Hex(0x2C3439)}},
        {"ivory", {kWhite, kIvory, Color::Hex(0xEADDBD), Color::Hex(0x0A3325)}},
        {"red", {Color::Hex(0xFFB09D), Color::Hex(0xE8523D), Color::Hex(0xBC2A1A), Color::Hex(0x470C05)}},
        {"green", {Color::Hex(0xC9F7DC), Color::Hex(0x53C88F), Color::Hex(0x25885A), Color::Hex(0x06291B)}},
        {"blue", {Color::Hex(0xD2ECFF), Color::Hex(0x5FB0E8), Color::Hex(0x2A6EA8), Color::Hex(0x0B2236)}},
        {"grey", {Color::Hex(0xD9D4C8), Color::Hex(0xB8B2A4), Color::Hex(0x938C7E), Color::Hex(0x3A372F)}},
        {"ink", {kInk, kInk, kInk, kInk.Alpha(0)}}};
    const auto style = styles.find(name);
    if (style == styles.end()) throw Undrawn();
    return style->second;
}

// Being off beats everything. Under the pointer `over` is tried first, then `style`, then gold;
// otherwise `style`, then gold.
std::string StyleName(const Wanted& wanted) {
    return wanted.Off() ? "grey" : wanted.Text(wanted.Ends("_OVER") ? "over" : "style", wanted.Text("style", "gold"));
}

// A digit stretched to the width `step`, so that a number has no gaps.
void Digit(Canvas& c, const Wanted& wanted) {
    const double size = c.h * wanted.Number("size", 0.8);
    // The factor comes from the width of "0" for all digits, so they are stretched alike: with a
    // step of 30 and a zero 20 wide, it is 1.5. The step must be above 0, as cairo can't work with
    // a scale of 0.
    const double wider = wanted.Number("step") / c.WidthOf("0", size, Face::kExtraBold);
    // Moving to the middle before scaling makes the digit widen evenly to both sides, which is why
    // Lettering gets x = 0.
    cairo_translate(c.cr, c.w / 2, 0);
    cairo_scale(c.cr, wider, 1);
    Lettering(c, wanted.Caption(), 0, c.h / 2 - size * 0.02, size, 0, StyleName(wanted));
}

// Words without a background. With glow=, a soft light lies behind them.
void WordPicture(Canvas& c, const Wanted& wanted) {
    // The room leaves out the outline, 0.17 of the size, and 16 units for a glow. At 200 × 50 the
    // size is 40 and the outline 6.8, so the words get 192.2 units, or 177.2 with a glow.
    const double size = c.h * wanted.Number("size", 0.8), room = c.w - size * 0.17 - (wanted.Is("glow") ? 16 : 1);
    if (wanted.Is("glow")) {
        const Color light = wanted.Tint("glow", kGold);
        c.New().Words(wanted.Caption(), c.w / 2, c.h / 2, size, room, Face::kExtraBold);
        // A wide and a narrow shadow of the same path lie on each other, so the light is strongest
        // close to the letters.
        c.Shadow(size * 0.25, 0, light).Shadow(size * 0.12, 0, light);
    }
    Lettering(c, wanted.Caption(), c.w / 2, c.h / 2 - size * 0.02, size, room, StyleName(wanted));
}

// Words in the style of a label, or with `bold` or `title` in a heavier one.
void PlainWords(Canvas& c, const Wanted& wanted) {
    // `title` wins if `bold` is given as well.
    const Face face = wanted.Is("title") ? Face::kExtraBold : wanted.Is("bold") ? Face::kBold : Face::kSemiBold;
    c.New().Words(wanted.Caption(), c.w / 2, c.h / 2, c.h * 0.65, c.w - 2, face);
    c.Fill(wanted.Ends("_OVER") ? kGold : wanted.Tint("tint", kIvory));
}

// Words on a small coloured plate.
void Tag(Canvas& c, const Wanted& wanted) {
    const Color color = wanted.Off() ? kGrey : wanted.Tint("tint", kRed);
    c.New().Round(3, 2, c.w - 6, c.h - 7, wanted.Number("radius", 10)).Shadow(3, 2);
    c.Fill(Paint::Down(0, c.h, {Lighter(color, wanted.Ends("_OVER") ? 0.45 : 0.25), color}))
        .Stroke(2, wanted.Tint("edge", kIvory));
    // The plate starts at y = 2 and is c.h - 7 high, so its middle is c.h / 2 - 1.5.
    c.New().Words(wanted.Caption(), c.w / 2, c.h / 2 - 1.5, c.h * wanted.Number("size", 0.52), c.w - 20,
                  Face::kExtraBold);
    c.Fill(wanted.Tint("ink", kIvory));
}

// A button with its words. With sign=, a sign stands before them.
void WordButton(Canvas& c, const Wanted& wanted) {
    ButtonFace(c, wanted);
    const std::string skin = wanted.Text("skin");
    const Color ink = wanted.Off()                                         ? Color::Hex(0x857E70)
                      : skin == "green" || skin == "red" || skin == "dark" ? kIvory
                                                                           : kInk;
    const double y = c.h / 2 - 2 + Sunk(wanted), size = c.h * wanted.Number("size", 0.36);
    const double sign = wanted.Is("sign") ? c.h * 0.52 : 0, room = c.w - 30 - sign;
    // The width that the words really take, which is never more than the room. The sign's place
    // depends on it.
    const double width = std::min(room, c.WidthOf(wanted.Caption(), size, Face::kBold));
    // Sign and words are centred as a pair with 6 units between them. At 200 × 60 with words 80
    // wide, the sign is 31.2 wide around x = 56 and ends at 71.6; the words are centred at 117.6
    // and begin at 77.6.
    if (sign > 0) Glyph(c, wanted.Text("sign"), (c.w - width - 8) / 2, y, sign, ink);
    c.New().Words(wanted.Caption(), c.w / 2 + (sign > 0 ? sign / 2 + 2 : 0), y, size, room).Fill(ink);
}

// A star with words, which swells and shrinks over its frames.
void Burst(Canvas& c, const Wanted& wanted) {
    // Frames count from 1. With 7 frames, share runs from 1/8 to 7/8 and swell rises from 0.25 to
    // 1 at frame 4 and falls back to 0.25, so the loop closes smoothly.
    const double share = wanted.Number("frame") / (wanted.Number("frames", 7) + 1), swell = 1 - std::abs(share * 2 - 1);
    const Color color = wanted.Tint("tint", kRed);
    // At full swell the radius is 0.96 of half the width, which keeps the points inside the
    // picture.
    const double x = c.w / 2, r = x * (0.78 + 0.18 * swell);
    c.New()
        .Star(x, x, 14, r, r * 0.82, share * 25)
        .Shadow(3, 2)
        .Fill(Paint::Down(0, c.h, {Lighter(color, 0.3), color}));
    c.Stroke(2, kLightGold);
    c.New()
        .Words(wanted.Caption(), x, x, c.h * wanted.Number("size", 0.26) * (0.9 + 0.1 * swell), r * 1.5,
               Face::kExtraBold)
        .Fill(kIvory);
}

}  // namespace

// Draws text around x, y in a named style. If it is wider than `room`, the size shrinks in
// proportion: size 40 and width 200 in a room of 150 give 30. It never grows, and a room of 0
// turns the fitting off. The lower limit of 1 avoids a division by 0 for text without width.
void Lettering(Canvas& c, std::string_view text, double x, double y, double size, double room, std::string_view name) {
    const Style style = StyleOf(name);
    if (room > 0) size = std::min(size, size * room / std::max(1., c.WidthOf(text, size, Face::kExtraBold)));
    // A fainter outline slightly lower goes first and gives the letters depth.
    c.New().Words(text, x, y + size * 0.045, size, 0, Face::kExtraBold);
    if (style.edge.a > 0) c.Stroke(size * 0.17, style.edge.Alpha(0.6));
    c.New().Words(text, x, y, size, 0, Face::kExtraBold);
    // The outline must come before the fill, which then covers its inner half and keeps the
    // letters at full weight.
    if (style.edge.a > 0) c.Stroke(size * 0.16, style.edge);
    c.Fill(Paint::Down(y - size * 0.4, y + size * 0.4, {style.top, style.middle, style.middle, style.bottom}));
}

// SkinOf compares the painter's name with "wordbutton", so that key has to stay the same in both
// places.
Painters LetteringPainters() {
    return {{"words", WordPicture}, {"digit", Digit},           {"plainwords", PlainWords},
            {"tag", Tag},           {"wordbutton", WordButton}, {"burst", Burst}};
}
