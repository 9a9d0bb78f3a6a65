// Backgrounds of the screens: rooms, and the tables in them.
#include <algorithm>
#include <cmath>
#include <tuple>

#include "painters.h"

namespace {

using namespace Tone;

constexpr Color kLamp = Color::Hex(0xFFD58A);

void Ground(Canvas& c, Color middle, Color edge, double y) {
    c.New().Rect(0, 0, c.w, c.h).Fill(edge);
    c.At(c.w / 2, y, 1, 0, [&] {
        // Squeezes the round gradient into a flat oval. The rectangle is far larger than the
        // picture because it starts from the light's middle and is squeezed too: its 2h above and
        // below shrink to 1.44h, still enough for any `y` inside the picture.
        cairo_scale(c.cr, 1, 0.72);
        c.New()
            .Rect(-c.w, -c.h * 2, c.w * 2, c.h * 4)
            .Fill(Paint::Around(0, 0, c.w * 0.68, {middle, Mix(middle, edge, 0.55), edge}));
    });
}

// A room with wallpaper in the colour of its game, or in green, lit from above.
void Room(Canvas& c, const Wanted& wanted) {
    const Color key = wanted.Is("game") ? GameColor(static_cast<int>(wanted.Number("game"))) : Color::Hex(0x23895A);
    Ground(c, Mix(key, Color::Hex(0x05080A), 0.18), Mix(key, Color::Hex(0x05080A), 0.84),
           c.h * wanted.Number("light", 0.42));
    Weave(c, 92, 0.028);
    // The lamp hangs above the upper edge, so only the lower part of its glow is seen.
    Glow(c, c.w / 2, -c.h * 0.12, c.w * 0.62, c.h * 0.62, kLamp.Alpha(0.13));
    Grain(c, 3);
}

// The picture that covers the screen between two scenes: a crown above three dots.
void Curtain(Canvas& c, const Wanted& wanted) {
    Room(c, wanted);
    const double x = c.w / 2, y = c.h * 0.46;
    Glow(c, x, y, 300, 220, kLamp.Alpha(0.25));
    c.New().Circle(x, y, 96).Shadow(20, 8).Fill(Paint::Down(y - 96, y + 96, {kFelt, kDarkFelt}));
    c.Stroke(5, Brass(x - 96, x + 96));
    Glyph(c, "crown", x, y, 112, kGold);
    for (const double at : {-1., 0., 1.}) c.New().Circle(x + at * 34, y + 150, 8).Fill(kGold.Alpha(0.65 + at * 0.3));
}

// The dark bar along the bottom of a screen.
void Foot(Canvas& c, const Wanted&) {
    c.New().Rect(0, 0, c.w, c.h).Fill(Paint::Down(0, c.h, {kNight.Alpha(0.42), kNight.Alpha(0.68)}));
    c.New().Rect(0, 0, c.w, 2).Fill(kGold.Alpha(0.6));
    c.New().Rect(0, 2, c.w, 5).Fill(Paint::Down(2, 7, {kNight.Alpha(0.4), kNight.Alpha(0)}));
}

void Lamp(Canvas& c, double x, double y) {
    Glow(c, x, y, 190, 170, kLamp.Alpha(0.5));
    c.New().Round(x - 4, y + 10, 8, 34, 4).Fill(Brass(x - 4, x + 4));
    c.New().Poly({{x - 17, y + 16}, {x - 11, y - 20}, {x + 11, y - 20}, {x + 17, y + 16}});
    c.Shadow(8, 0, kLamp).Fill(Paint::Down(y - 20, y + 16, {Color::Hex(0xFFF3CF), Color::Hex(0xFFC766)}));
}

// Unturned, the edge at -30 points up. Table turns each chair so that this edge looks away from
// the table. Placed 18 outside, it sticks out by 48, and the table painted later covers the rest.
void Chair(Canvas& c, double x, double y, double turn, Color leather) {
    c.At(x, y, 1, turn, [&] {
        c.New().Round(-86, -30, 172, 92, 34).Shadow(14, 6, kNight.Alpha(0.8));
        c.Fill(Paint::Down(-30, 62, {Lighter(leather, 0.12), Darker(leather, 0.25), Darker(leather, 0.6)}));
        Bevel(c, 7, -30, 62, 0.5);
        c.New().Round(-76, -20, 152, 82, 26);
        Stitches(c, 6, kLamp.Alpha(0.22));
    });
}

// A panelled wall, from `top` down to `foot`.
void Wainscot(Canvas& c, double top, double foot, Color key) {
    c.New().Rect(0, top, c.w, foot - top);
    c.Fill(Paint::Down(top, foot, {Color::Hex(0x0B1712), Mix(Darker(key, 0.6), kInk, 0.35)}));
    // Starting 900 left of the middle in steps of 200 puts one panel exactly in the middle, from
    // -86 to 86, and the others evenly to both sides. In a picture 1600 wide the first begins
    // outside it.
    for (double x = c.w / 2 - 900; x < c.w; x += 200) {
        c.New().Round(x + 14, top + 20, 172, foot - top - 44, 8).Fill(kNight.Alpha(0.22));
        Bevel(c, 3, top + 20, foot - 24, 0.35);
    }
}

// Only adds the outline, with the stem at the origin and the tip at `-length`; the caller begins
// the path and fills it.
Canvas& Leaf(Canvas& c, double length) {
    cairo_move_to(c.cr, 0, 0);
    cairo_curve_to(c.cr, -length * 0.3, -length * 0.4, -length * 0.18, -length * 0.85, 0, -length);
    cairo_curve_to(c.cr, length * 0.18, -length * 0.85, length * 0.3, -length * 0.4, 0, 0);
    return c;
}

// A plant in its pot, seen from above.
void Plant(Canvas& c, double x, double y) {
    Glow(c, x, y, 150, 150, kNight.Alpha(0.5));
    c.New().Circle(x, y, 26).Fill(Brass(x - 26, x + 26));
    constexpr Color kLeaf = Color::Hex(0x2C6E49);
    // Two rings of nine leaves, 40 degrees apart. The long dark ones come first, at 0, 40 and so
    // on; the short ones lie on top, in the gaps at 20, 60 and so on.
    for (const auto& [length, first, color] : {std::tuple{70., 0., Darker(kLeaf, 0.35)}, {54., 20., kLeaf}})
        for (double turn = first; turn < 360; turn += 40)
            c.At(x, y, 1, turn, [&] {
                Leaf(c.New(), length).Shadow(6, 3, kNight.Alpha(0.6));
                c.Fill(Paint::Down(-length, 0, {Lighter(color, 0.15), Darker(color, 0.35)}));
            });
}

// Fades the edges into the colour that fills the rest of a larger screen.
void FadeOut(Canvas& c, Color dark) {
    constexpr double kReach = 100;
    // The right and bottom gradients below run backwards, from the edge inwards, so that the
    // opaque colour is at the edge on all four sides.
    const auto fade = {dark, dark.Alpha(0)};
    c.New().Rect(0, 0, kReach, c.h).Fill(Paint::Across(0, kReach, fade));
    c.New().Rect(c.w - kReach, 0, kReach, c.h).Fill(Paint::Across(c.w, c.w - kReach, fade));
    c.New().Rect(0, 0, c.w, kReach).Fill(Paint::Down(0, kReach, fade));
    c.New().Rect(0, c.h - kReach, c.w, kReach).Fill(Paint::Down(c.h, c.h - kReach, fade));
}

// The room around a table. `wall` is the height of the wall at the top.
void Parlour(Canvas& c, double wall, Color key) {
    constexpr Color kDark = Color::Hex(0x050F0B);
    Ground(c, Mix(Darker(key, 0.62), Color::Hex(0x14332A), 0.4), kDark, c.h / 2);
    Weave(c, 74, 0.018);
    // Table passes `up - 16`: at a picture height of 720 this is -16, and only the floor is
    // painted; at 900 it is 74, and the wall, lamps and plants appear.
    if (wall <= 0) return;
    Wainscot(c, 0, wall, key);
    c.New().Rect(0, wall, c.w, 26).Fill(Paint::Down(wall, wall + 26, {kNight.Alpha(0.7), kNight.Alpha(0)}));
    c.New().Rect(0, wall - 8, c.w, 8).Fill(Brass(0, c.w));
    for (const double x : {-260., 0., 260.}) Lamp(c, c.w / 2 + x, wall - 72);
    // Comes after the wall and the lamps, so that they fade too, but before the plants, which have
    // a faintness of their own.
    FadeOut(c, kDark);
    for (const double x : {72., c.w - 72}) c.Faint(0.4, [&] { Plant(c, x, c.h / 2); });
}

// A table in the middle of its room, seen from above.
void Table(Canvas& c, const Wanted& wanted) {
    constexpr double kScreenWidth = 1280, kScreenHeight = 720, kRail = 36;
    const Color cloth = wanted.Tint("cloth", Color::Hex(0x1F7A55)),
                key = GameColor(static_cast<int>(wanted.Number("game"))), leather = Darker(key, 0.3);
    // The table is laid out for a screen of 1280 by 720 in the middle of a picture that may be
    // larger: at 1600 by 900 the margins are 160 and 90.
    const double left = (c.w - kScreenWidth) / 2, up = (c.h - kScreenHeight) / 2;
    Parlour(c, up - 16, key);
    const double x = left + 66, y = up + 54, width = kScreenWidth - 132, height = kScreenHeight - 136,
                 round = height / 2, foot = y + height;
    // Sets the path `by` further in. The radius shrinks with it, so the ends stay half circles:
    // 584 high with a radius of 292, and at 36 inwards 512 with 256.
    const auto edge = [&](double by) { c.New().Round(x + by, y + by, width - 2 * by, height - 2 * by, round - by); };
    for (const double at : {-330., 0., 330.}) {
        Chair(c, c.w / 2 + at, y - 18, 0, leather);
        Chair(c, c.w / 2 + at, foot + 18, 180, leather);
    }
    Chair(c, x - 18, y + height / 2, -90, leather);
    Chair(c, x + width + 18, y + height / 2, 90, leather);

    edge(0);
    c.Shadow(30, 16, kNight.Alpha(0.95));
    c.Fill(Paint::Down(y, foot, {Lighter(leather, 0.14), leather, Darker(leather, 0.45)}));
    edge(kRail / 2);
    // The three strokes share one path and lie on each other, so their faint white adds up towards
    // the middle.
    for (const double wide : {22., 14., 7.})  // the ridge of the padding
        c.Stroke(wide, Paint::Down(y, foot, {kWhite.Alpha(0.09), kWhite.Alpha(0.03), kWhite.Alpha(0.015)}));
    edge(0);
    Bevel(c, 5, y, foot, 0.8);
    edge(7);
    Stitches(c, 7, Lighter(key, 0.55).Alpha(0.6));
    edge(kRail - 7);
    Stitches(c, 7, Lighter(key, 0.55).Alpha(0.4));

    edge(kRail);
    c.Stroke(6, Brass(x, x + width));
    // The brass is 6 wide around 36, so it ends at 39, exactly where the cloth begins.
    edge(kRail + 3);
    c.Fill(Paint::Around(c.w / 2, up + 300, width * 0.6, {Lighter(cloth, 0.1), cloth, Darker(cloth, 0.5)}));
    c.Inside([&] {
        Weave(c, 92, 0.02);
        Glow(c, c.w / 2, up + 290, width * 0.42, height * 0.5, kLamp.Alpha(0.24));
    });
    edge(kRail + 3);
    c.Hollow(20, 9, kNight.Alpha(0.7));
    edge(84);
    c.Stroke(2, kLamp.Alpha(0.2));
    if (wanted.Is("sign")) Glyph(c, wanted.Text("sign"), c.w / 2, up + 310, 190, kNight.Alpha(0.08));
    Grain(c, 3);
}

}  // namespace

Painters RoomPainters() { return {{"room", Room}, {"curtain", Curtain}, {"foot", Foot}, {"table", Table}}; }
