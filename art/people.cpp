// Portraits: faces, hair, hats, clothes and backgrounds, put together in many ways.
#include <algorithm>
#include <cmath>
#include <cstring>

#include "painters.h"

namespace {

using namespace Tone;

constexpr Color kSkins[] = {Color::Hex(0xF6D3B0), Color::Hex(0xEBBE93), Color::Hex(0xD9A273), Color::Hex(0xB97F52),
                            Color::Hex(0x8A5836)};
constexpr Color kHairs[] = {Color::Hex(0x1E1815), Color::Hex(0x3A241A), Color::Hex(0x6B4226), Color::Hex(0xA5702F),
                            Color::Hex(0xB9B4AC)};

// What the layers of a portrait need to know, read once from `wanted` so that they all agree on
// it.
struct Person {
    Color skin, hair, top, ground;
    std::string style, hat, beard;
    bool woman, glasses;
    // Skin and hair are numbers into the tables above and wrap around at their ends: skin 7 picks
    // 7 % 5 = 2, the third colour.
    explicit Person(const Wanted& wanted)
        : skin(kSkins[static_cast<int>(wanted.Number("skin", 1)) % std::size(kSkins)]),
          hair(kHairs[static_cast<int>(wanted.Number("tone", 0)) % std::size(kHairs)]),
          top(wanted.Tint("top", Color::Hex(0x1F5E46))),
          ground(wanted.Tint("ground", Color::Hex(0x9CC4B2))),
          style(wanted.Text("hair", "short")),
          hat(wanted.Text("hat")),
          beard(wanted.Text("beard")),
          woman(wanted.Is("woman")),
          glasses(wanted.Is("glasses")) {}
    Color Line() const { return Darker(skin, 0.55); }
    Color Lips() const { return woman ? Mix(Color::Hex(0xC0392B), skin, 0.25) : Darker(skin, 0.3); }
};

// The hair or scarf behind the head.
void HairBehind(Canvas& c, const Person& p) {
    if (p.hat == "scarf") c.New().Oval(0, 0, 24, 28).Fill(p.top);
    // The outlines are in the units that Portrait sets up: the origin near the middle of the face,
    // y downwards, a head about 40 wide. Styles without an entry, such as `short`, have nothing
    // behind the head.
    static const std::map<std::string, const char*, std::less<>> shapes{
        {"long", "M -25 -14 C -29 -44 29 -44 25 -14 C 27 8 34 22 27 38 L -27 38 C -34 22 -27 8 -25 -14 Z"},
        {"wavy",
         "M -25 -14 C -31 -46 31 -46 25 -14 C 36 -4 26 6 35 16 C 40 26 28 32 31 40 L -31 40 C -28 32 -40 26 -35 16 C "
         "-26 6 -36 -4 -25 -14 Z"},
        {"bob", "M -25 -14 C -29 -44 29 -44 25 -14 C 28 0 29 8 25 15 L -25 15 C -29 8 -28 0 -25 -14 Z"},
        {"tail", "M 12 -30 C 40 -40 44 -4 34 22 C 32 8 26 -4 18 -12 Z"},
        {"bun", "O 0 -40 12"},
        {"curly", "O -20 -20 11 O -22 -6 9 O 20 -20 11 O 22 -6 9 O -10 -33 12 O 10 -33 12 O 0 -37 11"}};
    const auto shape = shapes.find(p.style);
    // Long hair would stick out around a scarf, so it is left out.
    if (shape != shapes.end() && p.hat != "scarf")
        c.New().Shape(shape->second).Fill(Paint::Down(-44, 40, {Lighter(p.hair, 0.08), Darker(p.hair, 0.3)}));
}

// The neck is painted over the clothes, and the collar or neckline over the lower end of the neck.
// Face must come later, as it hides the top of the neck.
void Shoulders(Canvas& c, const Person& p) {
    c.New().Shape("M -46 56 C -44 30 -26 25 -11 22 L 11 22 C 26 25 44 30 46 56 Z");
    c.Shadow(3, 1, kNight.Alpha(0.3)).Fill(Paint::Down(22, 56, {Lighter(p.top, 0.12), Darker(p.top, 0.25)}));
    c.New().Shape("M -9 6 L 9 6 L 10 23 C 5 32 -5 32 -10 23 Z");
    c.Fill(Paint::Down(6, 30, {Darker(p.skin, 0.28), Darker(p.skin, 0.08)}));
    if (p.woman)
        c.New().Shape("M -12 22 C -6 36 6 36 12 22").Stroke(2.2, Lighter(p.top, 0.45));
    else
        c.New()
            .Shape("M -11 21 L 0 35 L -7 42 L -18 25 Z M 11 21 L 0 35 L 7 42 L 18 25 Z")
            .Fill(Lighter(p.top, 0.7))
            .Stroke(0.6, Darker(p.top, 0.3));
}

void Eyes(Canvas& c, const Person& p) {
    // Only the positions are mirrored. The glint stays at the upper right of both pupils, as if
    // from one light.
    for (const double side : {-1., 1.}) {
        const double x = side * 8, y = -5;
        c.New().Oval(x, y, 4.3, 3.1).Fill(kWhite);
        c.New().Circle(x, y + 0.1, 2.5).Fill(Color::Hex(0x3E2616));
        c.New().Circle(x + 0.9, y - 1, 0.8).Fill(kWhite);
        c.New(), cairo_move_to(c.cr, x - 4.8, y - 0.6),
            cairo_curve_to(c.cr, x - 2, y - 4.4, x + 2, y - 4.4, x + 4.8, y - 0.6);
        c.Stroke(p.woman ? 1.6 : 1.1, Darker(p.hair, 0.4));
        // The tilt changes its sign with the side, so the brows mirror each other: the inner ends
        // lie at -11.1 and the outer ones, 0.6 higher, at -11.7.
        c.New(), cairo_move_to(c.cr, x - 5.2, y - 6.4 + side * 0.3),
            cairo_curve_to(c.cr, x - 2, y - 8.6, x + 2, y - 8.6, x + 5.2, y - 6.4 - side * 0.3);
        c.Stroke(p.woman ? 1.3 : 2.1, Mix(p.hair, p.skin, 0.12));
    }
    if (!p.glasses) return;
    for (const double side : {-1., 1.})
        c.New().Round(side * 8 - 6.6, -10, 13.2, 10.6, 4.4).Fill(kWhite.Alpha(0.16)).Stroke(1.3, kInk);
    // The bridge and the side pieces begin where the lenses end: a lens spans 8 - 6.6 = 1.4 to
    // 14.6 on either side.
    c.New().Shape("M -1.4 -6 L 1.4 -6 M -14.6 -6 L -19 -7.5 M 14.6 -6 L 19 -7.5").Stroke(1.3, kInk);
}

// Painted from back to front: the ears first, so that the head covers their inner halves, then
// cheeks, beard, nose and mouth, and the eyes with their glasses last.
void Face(Canvas& c, const Person& p) {
    for (const double side : {-1., 1.}) c.New().Oval(side * 19.5, -4, 3.6, 5).Fill(Darker(p.skin, 0.12));
    c.New().Shape("M -19.5 -14 C -19.5 -36 19.5 -36 19.5 -14 C 20 2 12 18 0 18 C -12 18 -20 2 -19.5 -14 Z");
    // The light middle lies up and to the left, on the side of the glow that Portrait paints
    // behind the head.
    c.Fill(Paint::Around(-5, -14, 36, {Lighter(p.skin, 0.2), p.skin, Darker(p.skin, 0.22)}));
    c.New().Oval(-11.5, 2.5, 4.6, 2.8).Oval(11.5, 2.5, 4.6, 2.8).Fill(Color::Hex(0xE0705A, p.woman ? 0.26 : 0.08));
    if (p.beard == "full")
        c.New()
            .Shape("M -19 -6 C -20 10 -10 22 0 22 C 10 22 20 10 19 -6 C 15 3 9 4 5 3.5 L -5 3.5 C -9 4 -15 3 -19 -6 Z")
            .Fill(Paint::Down(-4, 22, {p.hair, Darker(p.hair, 0.2)}));
    if (p.beard == "goatee") c.New().Shape("M -5.5 12 C -4 22 4 22 5.5 12 C 3 14 -3 14 -5.5 12 Z").Fill(p.hair);
    // Any beard at all brings a moustache, so a value other than `full` or `goatee` gives the
    // moustache alone.
    if (!p.beard.empty())
        c.New().Shape("M -8 6.4 C -4 2.6 -1 3.4 0 4.2 C 1 3.4 4 2.6 8 6.4 C 4 6 -4 6 -8 6.4 Z").Fill(p.hair);
    c.New().Shape("M -1.6 1 C -0.6 2.6 1.6 2.6 2.4 0.8").Stroke(1.2, Darker(p.skin, 0.35));
    // A bearded man gets a plain line for a mouth, everyone else an open smile. Both lie over the
    // beard, which is why it is painted before them.
    if (p.woman || p.beard.empty()) {
        c.New().Shape("M -6.4 7.6 C -3 9 3 9 6.4 7.6 C 4 13 -4 13 -6.4 7.6 Z").Fill(kWhite).Stroke(1.3, p.Lips());
    } else {
        c.New().Shape("M -5 8.6 C -2 11 2 11 5 8.6").Stroke(1.7, Mix(Color::Hex(0x8A3A2A), p.skin, 0.2));
    }
    Eyes(c, p);
}

void HairInFront(Canvas& c, const Person& p) {
    static const std::map<std::string, const char*, std::less<>> shapes{
        {"short",
         "M -21 -8 C -26 -42 26 -42 21 -8 C 20 -17 16 -20 10 -22 C 0 -18 -12 -19 -16 -22 C -19 -18 -20 -13 -21 -8 Z"},
        {"side",
         "M -21 -7 C -27 -40 22 -46 22 -8 C 20 -16 18 -20 14 -23 C 4 -17 -10 -17 -15 -24 C -19 -19 -20 -13 -21 -7 Z"},
        {"spiky",
         "M -21 -8 L -25 -24 L -18 -27 L -18 -38 L -9 -34 L -4 -43 L 3 -35 L 12 -40 L 14 -31 L 23 -30 L 21 -8 C "
         "19 -18 15 -21 10 -22 C 0 -19 -12 -19 -16 -22 C -19 -18 -20 -13 -21 -8 Z"},
        {"curly", "O -15 -24 7.5 O -6 -29 8 O 5 -29 8 O 15 -24 7.5"},
        {"bald",
         "M -20.5 -8 C -21.5 -14 -20.5 -19 -18.5 -21 C -18.5 -16 -19 -12 -20.5 -8 Z M 20.5 -8 C 21.5 -14 20.5 "
         "-19 18.5 -21 C 18.5 -16 19 -12 20.5 -8 Z"}};
    static const char* const parted = "M -22 -4 C -27 -46 27 -46 22 -4 C 18 -15 11 -21 2 -25 C -6 -18 -17 -16 -22 -4 Z";
    // Styles missing from the table, such as `long` or `bun`, get the parted fringe, and
    // HairBehind adds the rest of them. `curly` has a shape in both tables.
    const auto shape = shapes.find(p.style);
    c.New().Shape(shape == shapes.end() ? parted : shape->second);
    c.Fill(Paint::Down(-42, -4, {Lighter(p.hair, 0.2), p.hair, Darker(p.hair, 0.15)}));
    if (p.style != "bald" && p.style != "curly")
        c.New().Shape("M -12 -26 C -6 -30.5 6 -30.5 12 -26.5").Stroke(1.8, Lighter(p.hair, 0.35).Alpha(0.55));
}

void Hat(Canvas& c, const Person& p) {
    const Color cloth = Lighter(p.top, 0.25);
    if (p.hat == "scarf") {
        c.New().Shape(
            "M 0 -42 C 30 -42 29 -8 27 8 C 34 22 40 34 30 46 L -30 46 C -40 34 -34 22 -27 8 C -29 -8 -30 -42 0 -42 Z "
            "M 0 -29 C -20 -29 -19 -4 -17 4 C -14 14 -7 19 0 19 C 7 19 14 14 17 4 C 19 -4 20 -29 0 -29 Z");
        // The scarf is an outer outline and an inner one for the face. Even-odd filling makes the
        // inner one a hole. The rule stays in the context, so it is set back at once for later
        // fills.
        cairo_set_fill_rule(c.cr, CAIRO_FILL_RULE_EVEN_ODD);
        c.Fill(Paint::Down(-42, 46, {Lighter(cloth, 0.3), cloth, Darker(cloth, 0.3)}));
        cairo_set_fill_rule(c.cr, CAIRO_FILL_RULE_WINDING);
        c.New()
            .Shape("M -24 12 C -10 30 10 34 28 24 M -28 24 C -12 40 8 42 24 38")
            .Stroke(1.5, Darker(cloth, 0.3).Alpha(0.5));
    } else if (p.hat == "cap") {
        c.New().Shape("M -22 -19 C -24 -46 24 -46 22 -19 C 10 -25 -10 -25 -22 -19 Z");
        c.Fill(Paint::Down(-42, -18, {Lighter(cloth, 0.25), cloth}));
        c.New().Shape("M -23 -19 C -10 -27 14 -27 34 -15 C 20 -17 -6 -19 -23 -15 Z").Fill(Darker(cloth, 0.3));
        Suit(c.New(), 'S', 0, -30, 8).Fill(kWhite.Alpha(0.85));
    } else if (p.hat == "peci") {
        c.New().Shape("M -21 -18 L -18 -39 C -8 -43 8 -43 18 -39 L 21 -18 C 8 -23 -8 -23 -21 -18 Z");
        c.Fill(Paint::Down(-42, -18, {Color::Hex(0x3B3A40), Color::Hex(0x17161A)}));
    }
}

void Portrait(Canvas& c, const Wanted& wanted) {
    const Person p(wanted);
    c.New().Rect(0, 0, c.w, c.h).Fill(Paint::Down(0, c.h, {Lighter(p.ground, 0.3), Darker(p.ground, 0.22)}));
    Glow(c, c.w * 0.36, c.h * 0.3, c.w * 0.6, c.h * 0.6, kWhite.Alpha(0.4));
    // Within this block the picture is 96 units wide, with the origin in its middle. At a width of
    // 192 the scale is 2, and the shoulders, 46 to either side, leave 2 units free. In a square
    // picture they run past the bottom edge, which is about 45 units down.
    c.At(c.w / 2, c.h * 0.53, c.w / 96, 0, [&] {
        HairBehind(c, p);
        Shoulders(c, p);
        Face(c, p);
        // A scarf covers the hair and the ears, so both the front hair and the earrings are left
        // out with it.
        if (p.hat != "scarf") HairInFront(c, p);
        Hat(c, p);
        if (p.woman && p.hat != "scarf")
            for (const double side : {-1., 1.}) c.New().Circle(side * 20.5, 3, 1.7).Fill(kGold);
    });
}

}  // namespace

Painters PeoplePainters() { return {{"portrait", Portrait}}; }
