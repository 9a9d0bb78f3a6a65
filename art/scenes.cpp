// Whole pictures: rooms, tables, portraits and the sign of the program.
#include <cmath>
#include <cstring>

#include "painters.h"

namespace {

using namespace Tone;

// A little unevenness, the same in all colours: cloth instead of plastic, and no bands in the shades. Its threads are
// two pixels wide, which also keeps the file small.
void Grain(Canvas& c, int strength) {
    cairo_surface_flush(c.Surface());
    uint8_t* rows = cairo_image_surface_get_data(c.Surface());
    const int stride = cairo_image_surface_get_stride(c.Surface()), width = cairo_image_surface_get_width(c.Surface());
    std::vector<int> threads(width / 2 + 1);
    uint32_t seed = 0x2545F491;
    for (int y = 0; y < cairo_image_surface_get_height(c.Surface()); ++y) {
        for (int& thread : threads) {
            if (y % 2) break;
            seed ^= seed << 13, seed ^= seed >> 17, seed ^= seed << 5;
            thread = static_cast<int>(seed >> 8) % (strength + 1);
        }
        for (int x = 0; x < width; ++x)
            for (int i = 0; i < 3; ++i) {
                uint8_t& part = rows[y * stride + x * 4 + i];
                part = static_cast<uint8_t>(std::min(255, part + threads[x / 2]));
            }
    }
    cairo_surface_mark_dirty(c.Surface());
}

void Felt(Canvas& c, Color middle, Color edge, double y) {
    c.New().Rect(0, 0, c.w, c.h).Fill(edge);
    c.At(c.w / 2, y, 1, 0, [&] {
        cairo_scale(c.cr, 1, 0.72);
        c.New()
            .Rect(-c.w, -c.h * 2, c.w * 2, c.h * 4)
            .Fill(Paint::Around(0, 0, c.w * 0.68, {middle, Mix(middle, edge, 0.55), edge}));
    });
}

// The four suits, woven into the cloth.
void Weave(Canvas& c, double step, double alpha) {
    static const char suits[] = "SHCD";
    for (int row = 0; row * step * 0.5 < c.h + step; ++row) {
        for (int column = 0; column * step < c.w + step; ++column) {
            const double x = column * step + (row % 2 ? step / 2 : 0), y = row * step * 0.5;
            Suit(c.New(), suits[(row + 2 * column) % 4], x, y, step * 0.2).Fill(kWhite.Alpha(alpha));
        }
    }
}

void Room(Canvas& c, const Wanted& wanted) {
    Felt(c, wanted.Tint("middle", Color::Hex(0x237F5A)), wanted.Tint("edge", Color::Hex(0x08281C)),
         c.h * wanted.Number("light", 0.42));
    Weave(c, 92, wanted.Number("weave", 0.028));
    if (wanted.Is("floor")) {  // a darker band on which buttons stand
        const double y = c.h * wanted.Number("floor");
        c.New().Rect(0, y, c.w, c.h - y).Fill(Paint::Down(y, c.h, {kNight.Alpha(0.32), kNight.Alpha(0.55)}));
        c.New().Rect(0, y, c.w, 2).Fill(Paint::Across(0, c.w, {kGold.Alpha(0), kGold.Alpha(0.75), kGold.Alpha(0)}));
    }
    Grain(c, 3);
}

// A table seen from above: a dark floor, a wooden edge with a line of brass, and the cloth.
void Table(Canvas& c, const Wanted& wanted) {
    const Color cloth = wanted.Tint("cloth", Color::Hex(0x1F7A55));
    Felt(c, Color::Hex(0x16402F), Color::Hex(0x051710), c.h / 2);
    const double x = 74, y = 62, width = c.w - 148, height = c.h - 150, round = height / 2;
    const auto edge = [&](double by) { c.New().Round(x + by, y + by, width - 2 * by, height - 2 * by, round - by); };
    edge(0);
    c.Shadow(26, 12, kNight.Alpha(0.85));
    c.Fill(Paint::Down(y, y + height, {Color::Hex(0x7B4A28), Color::Hex(0x5A3219), Color::Hex(0x3A1E0E)}));
    edge(2);
    c.Stroke(2.5, Paint::Down(y, y + height, {Color::Hex(0xB98353), Color::Hex(0x4A2812)}));
    edge(23);
    c.Stroke(4, Paint::Down(y, y + height, {kLightGold, Color::Hex(0xB7800F)}));
    edge(26);
    c.Fill(Paint::Around(c.w / 2, c.h * 0.44, width * 0.6, {Lighter(cloth, 0.08), cloth, Darker(cloth, 0.42)}));
    c.Inside([&] { Weave(c, 92, 0.022); });
    edge(26);
    c.Hollow(16, 7, kNight.Alpha(0.6));
    edge(72);
    c.Stroke(2, kIvory.Alpha(0.13));
    if (wanted.Is("sign")) Glyph(c, wanted.Text("sign"), c.w / 2, c.h * 0.43, 190, kNight.Alpha(0.09));
    Grain(c, 3);
}

// Somebody who was photographed somewhere: a sky, what stands below it, and the sun or the moon.
void Outdoors(Canvas& c, const Wanted& wanted) {
    const Color sky = wanted.Tint("sky", kBlue), ground = wanted.Tint("ground", kGreen);
    c.New().Rect(0, 0, c.w, c.h).Fill(Paint::Down(0, c.h, {sky, Lighter(sky, 0.55)}));
    c.New().Circle(c.w * 0.8, c.h * 0.2, c.w * 0.09).Fill(kLightGold);
    c.New().Oval(c.w * 0.2, c.h * 0.92, c.w * 0.7, c.h * 0.34).Fill(Darker(ground, 0.2));
    c.New().Oval(c.w * 0.85, c.h, c.w * 0.6, c.h * 0.3).Fill(ground);
}

void Extras(Canvas& c, const Wanted& wanted, Color hair) {
    if (wanted.Is("beard")) c.New().Shape("M -18 2 C -18 24 18 24 18 2 C 12 10 6 2 0 2 C -6 2 -12 10 -18 2 Z").Fill(hair);
    if (wanted.Is("beard")) c.New().Shape("M -5 8 C -2 11 2 11 5 8").Stroke(2, Color::Hex(0xE9A58F));
    if (wanted.Is("glasses")) c.New().Circle(-7.5, -5, 5.6).Circle(7.5, -5, 5.6).Stroke(1.5, kInk);
    if (wanted.Is("flower")) c.New().Star(-19, -23, 6, 7.5, 4).Fill(kWhite).New().Circle(-19, -23, 2.4).Fill(kGold);
    if (wanted.Is("cap"))
        c.New()
            .Shape("M -22 -16 C -22 -44 22 -44 22 -16 C 30 -15 33 -12 33 -9 L -22 -14 Z")
            .Fill(wanted.Tint("cap", kRed));
}

void Portrait(Canvas& c, const Wanted& wanted) {
    const bool woman = wanted.Is("woman");
    const Color skin = wanted.Tint("skin", Color::Hex(0xF1CDA6)),
                hair = wanted.Tint("hair", woman ? Color::Hex(0x4A2C1B) : Color::Hex(0x2F2620));
    if (wanted.Is("sky"))
        Outdoors(c, wanted);
    else
        c.New()
            .Rect(0, 0, c.w, c.h)
            .Fill(Paint::Down(0, c.h,
                              woman ? std::initializer_list<Color>{Color::Hex(0xF6DDC4), Color::Hex(0xE0A98A)}
                                    : std::initializer_list<Color>{Color::Hex(0xCFE3DA), Color::Hex(0x7FB09B)}));
    c.At(c.w / 2, c.h / 2, c.w / 100, 0, [&] {
        if (woman)
            c.New()
                .Shape("M -25 -14 C -28 -42 28 -42 25 -14 C 27 8 33 20 26 32 L -26 32 C -33 20 -27 8 -25 -14 Z")
                .Fill(hair);
        c.New()
            .Shape("M -40 52 C -38 27 -22 24 -10 22 L 10 22 C 22 24 38 27 40 52 Z")
            .Fill(wanted.Tint("cloth", woman ? Color::Hex(0xB5453A) : Color::Hex(0x1F5E46)));
        c.New().Shape("M -9 8 L 9 8 L 9 23 C 5 31 -5 31 -9 23 Z").Fill(Darker(skin, 0.1));
        if (!woman) c.New().Shape("M -10 22 L 0 34 L -6 40 L -16 24 Z M 10 22 L 0 34 L 6 40 L 16 24 Z").Fill(kIvory);
        c.New().Oval(0, -7, 19, 23).Fill(skin);
        c.New().Shape(woman ? "M -21 -6 C -25 -43 25 -43 21 -6 C 17 -14 10 -20 2 -23 C -6 -18 -16 -16 -21 -6 Z"
                            : "M -21 -7 C -25 -40 25 -40 21 -7 C 19 -16 15 -19 10 -21 C 0 -17 -12 -18 -16 -21 C -19 "
                              "-17 -20 -12 -21 -7 Z");
        c.Fill(hair);
        c.New().Oval(-7.5, -5, 2.1, 2.7).Oval(7.5, -5, 2.1, 2.7).Fill(kInk);
        c.New().Shape("M -11 -11 L -5 -11.5 M 5 -11.5 L 11 -11").Stroke(1.6, hair);
        c.New().Shape("M -6 6 C -3 10 3 10 6 6").Stroke(2, woman ? Color::Hex(0xB5453A) : Color::Hex(0x8A4B33));
        Extras(c, wanted, hair);
    });
}

void JackpotPicture(Canvas& c, const Wanted&) {
    const double x = c.w / 2, y = c.h / 2;
    c.New()
        .Rect(0, 0, c.w, c.h)
        .Fill(Paint::Around(x, y, x * 1.3, {Color::Hex(0xFFF0B8), kGold, Color::Hex(0xD98C12)}));
    c.New().Star(x, y, 14, c.w, c.w * 0.3).Fill(kWhite.Alpha(0.28));
    Glyph(c, "crown", x, y - c.h * 0.07, c.w * 0.62, Color::Hex(0xA8301F));
    c.New().Words("JACKPOT", x, y + c.h * 0.31, c.h * 0.15, c.w * 0.86, Face::kExtraBold).Fill(Color::Hex(0x7C2114));
}

// Stands where a player's photo will be.
void PhotoHint(Canvas& c, const Wanted&) {
    c.New().Rect(0, 0, c.w, c.h).Fill(Paint::Down(0, c.h, {kCream, Color::Hex(0xDDCFAB)}));
    Glyph(c, "person", c.w / 2, c.h * 0.5, c.w * 0.72, Color::Hex(0xB7A67E));
    c.New().Circle(c.w * 0.76, c.h * 0.76, c.w * 0.14).Fill(kFelt).Stroke(c.w * 0.015, kIvory);
    Glyph(c, "photo", c.w * 0.76, c.h * 0.76, c.w * 0.18, kIvory);
}

void Shade(Canvas& c, const Wanted&) { c.New().Rect(0, 0, c.w, c.h).Fill(Color::Hex(0x06140E)); }

void AppIcon(Canvas& c, const Wanted&) {
    const double x = c.w / 2;
    c.New()
        .Round(2, 2, c.w - 4, c.h - 4, c.w * 0.22)
        .Fill(Paint::Around(x, c.h * 0.35, c.w * 0.8, {Color::Hex(0x2C9268), kFelt, kDarkFelt}));
    c.Stroke(c.w * 0.025, Paint::Down(0, c.h, {kLightGold, Color::Hex(0xC98A12)}));
    for (const double turn : {-16., 12.})
        c.At(x + turn * c.w * 0.006, c.h * 0.54, c.w / 300, turn, [&] {
            c.New()
                .Round(-62, -88, 124, 176, 13)
                .Shadow(9, 4)
                .Fill(Paint::Down(-88, 88, {kWhite, kCream}))
                .Stroke(2, kSand);
            Suit(c.New(), turn < 0 ? 'H' : 'S', 0, 0, 88).Fill(turn < 0 ? kRed : kInk);
        });
}

}  // namespace

Painters ScenePainters() {
    return {{"room", Room},           {"table", Table}, {"portrait", Portrait}, {"jackpotpicture", JackpotPicture},
            {"photohint", PhotoHint}, {"shade", Shade}, {"appicon", AppIcon}};
}
