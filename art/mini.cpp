// The dice table and the snails' race track.
#include <cmath>

#include "painters.h"

namespace {

using namespace Tone;

constexpr Color kWood = Color::Hex(0x6B3F1D), kSoil = Color::Hex(0xC99A5B), kGrass = Color::Hex(0x4E9A4A);

void Window(Canvas& c, const Wanted&) {
    // The space left below, five pixels against two above, gives the shadow room.
    c.New().Round(3, 2, c.w - 6, c.h - 7, 26).Shadow(4, 2);
    c.Fill(Paint::Down(0, c.h, {Color::Hex(0x1C5A40), Color::Hex(0x0D3324)}));
    c.Stroke(3, Paint::Down(0, c.h, {kLightGold, kDarkGold}));
    // This line runs five pixels inside the frame's path on all sides, and its corner radius is
    // five smaller too, so the curves stay parallel.
    c.New().Round(8, 7, c.w - 16, c.h - 17, 21).Stroke(1.2, kWhite.Alpha(0.12));
}

// A field to bet on. While it can't be pressed, it is darker instead of grey.
void Side(Canvas& c, const Wanted& wanted) {
    // The end of the name selects the state; any other ending keeps the plain tint.
    Color color = wanted.Tint("tint", kGreen);
    if (wanted.Ends("_OVER")) color = Lighter(color, 0.22);
    if (wanted.Ends("_OFF")) color = Darker(color, 0.35);
    // This darker shape ends five pixels below the face drawn over it, and the strip that remains
    // visible looks like the button's thickness.
    c.New().Round(3, 3, c.w - 6, c.h - 8, 20).Shadow(3, 2).Fill(Darker(color, 0.6));
    c.New()
        .Round(3, 2, c.w - 6, c.h - 12, 20)
        .Fill(Paint::Down(0, c.h, {Lighter(color, 0.2), color, Darker(color, 0.3)}));
    c.Stroke(2, Lighter(color, 0.45).Alpha(0.8));
}

// The radius comes from the width alone, so the picture should be square. Twelve suits stand 30
// degrees apart and run through S, D, H, C three times.
void DicePlate(Canvas& c, const Wanted&) {
    const double r = c.w / 2;
    c.New().Circle(r, r, r - 1).Fill(Paint::Around(r, r, r, {Color::Hex(0xB3402F), Color::Hex(0x7A2116)}));
    for (int i = 0; i < 12; ++i)
        c.At(r, r, 1, i * 30,
             [&] { Suit(c.New(), "SDHC"[i % 4], 0, -r * 0.84, r * 0.11).Fill(kLightGold.Alpha(0.8)); });
    c.New().Circle(r, r, r * 0.72).Stroke(2, kLightGold.Alpha(0.7));
    c.New().Circle(r, r, r - 2).Stroke(3, kGold);
}

void DiceRim(Canvas& c, const Wanted&) {
    const double r = c.w / 2;
    c.New().Circle(r, r, r - 4).Shadow(4, 2).Fill(Paint::Across(0, c.w, {kWood, Lighter(kWood, 0.35), kWood}));
}

// Fins on the plate, which seem to push the dice about.
void DiceFins(Canvas& c, const Wanted&) {
    // The fins stand at 45, 135, 225 and 315 degrees, each reaching from 0.66 to 0.36 of the
    // radius from the middle.
    const double r = c.w / 2;
    for (int i = 0; i < 4; ++i)
        c.At(r, r, 1, i * 90 + 45, [&] {
            c.New()
                .Round(-4, -r * 0.66, 8, r * 0.3, 4)
                .Shadow(3, 2)
                .Fill(Paint::Across(-4, 4, {kLightGold, kDarkGold}));
        });
}

void DiceRing(Canvas& c, const Wanted&) {
    const double r = c.w / 2;
    // Six strokes lie on one circle, from 24 wide and faint to 4 wide and strong. Their overlap is
    // brightest along the centre line and fades to both sides. The widest ends two pixels inside
    // the edge.
    for (int i = 0; i < 6; ++i) c.New().Circle(r, r, r - 14).Stroke(24 - 4 * i, kLightGold.Alpha(0.12 + 0.1 * i));
}

void DiceShadow(Canvas& c, const Wanted&) {
    const double r = c.w / 2;
    // The last colour is fully transparent, so the shadow has no visible rim.
    c.New().Circle(r, r, r).Fill(Paint::Around(r, r, r, {kNight.Alpha(0.7), kNight.Alpha(0.4), kNight.Alpha(0)}));
}

// One side of a die in 3D, which fills the whole picture.
void DieFace(Canvas& c, const Wanted& wanted) {
    const int count = static_cast<int>(wanted.Number("count"));
    // Fills the corners outside the rounded face, which would otherwise be see-through on the die.
    c.New().Rect(0, 0, c.w, c.h).Fill(Color::Hex(0xD9CDB2));
    c.New()
        .Round(2, 2, c.w - 4, c.h - 4, c.w * 0.2)
        .Fill(Paint::Around(c.w / 2, c.h / 2, c.w * 0.8, {kWhite, kIvory, kCream}));
    // A lone pip is larger than the pips of other counts.
    const double step = c.w * 0.26, r = c.w * (count == 1 ? 0.15 : 0.095);
    // `u` and `v` count steps from the middle. On a face 200 wide a step is 52, so (-1, -1) lies
    // at 48, 48.
    const auto pip = [&](double u, double v) {
        c.New().Circle(c.w / 2 + u * step, c.h / 2 + v * step, r).Fill(count == 1 || count == 4 ? kRed : kInk);
        c.Hollow(2, 1);
    };
    // The conditions add up for counts from 1 to 6. For 5, the middle and both diagonals apply, 1
    // + 2 + 2; for 6, the diagonals and the middle of the two sides, 2 + 2 + 2.
    if (count % 2) pip(0, 0);
    if (count > 1) pip(-1, -1), pip(1, 1);
    if (count > 3) pip(1, -1), pip(-1, 1);
    if (count > 5) pip(-1, 0), pip(1, 0);
}

// A result on the board; the latest one has a ring of light.
void ResultChip(Canvas& c, const Wanted& wanted) {
    const double r = c.w / 2;
    const bool latest = wanted.Ends("_NEW");
    // The chip drawn over this disc is seven pixels smaller in radius, and that difference is the
    // ring.
    if (latest) c.New().Circle(r, r, r - 1).Fill(kLightGold);
    Chip(c, r, r, latest ? r - 8 : r - 4, wanted.Tint("tint", kGreen));
}

// Shares its name with the function in painters.h but takes other arguments, so the two are
// separate overloads.
void Glow(Canvas& c, const Wanted&) {
    const double r = c.w / 2;
    c.New().Circle(r, r, r).Fill(Paint::Around(r, r, r, {kLightGold, kGold.Alpha(0.6), kGold.Alpha(0)}));
}

void EntryFace(Canvas& c, const Wanted& wanted) {
    const double r = c.w / 2;
    // Without a tint, both colours are the same felt and the mix changes nothing.
    const Color color = Mix(kLightFelt, wanted.Tint("tint", kLightFelt), 0.35);
    c.New().Circle(r, r, r - 5).Shadow(4, 3).Fill(Paint::Down(0, c.h, {color, kDarkFelt})).Stroke(4, kGold);
}

// Draws the snail over the entry's disc. The scale follows the width: at 125 pixels it is 0.5, so
// a snail about 200 wide takes up 100.
void SnailFace(Canvas& c, const Wanted& wanted) {
    EntryFace(c, wanted);
    c.At(c.w / 2 + 2, c.h * 0.53, c.w / 250, 0, [&] {
        // The phase is the frame's share of the whole movement: frame 3 of 6 gives 0.5.
        Snail(c, wanted.Tint("tint", kRed), wanted.Number("frame") / wanted.Number("frames", 6), Mood::kSmile);
    });
}

// The circles are 54 wide but only 34 apart, so they overlap without gaps, and the sine shifts
// them by up to five pixels to make the top uneven.
void Hedge(Canvas& c) {
    for (double x = 0; x < c.w + 30; x += 34) {
        const double up = std::sin(x * 0.7) * 5;
        c.New().Circle(x, 128 + up, 27).Fill(Paint::Down(100, 156, {Color::Hex(0x5FB257), Color::Hex(0x2C7138)}));
    }
    for (double x = 20; x < c.w; x += 96) {
        c.New().Rect(x, 52, 3, 76).Fill(kIvory);
        const Color flags[] = {kRed, kGold, kBlue};
        // Poles stand at 20, 116, 212 and so on. Dividing by 96 and dropping the fraction numbers
        // them 0, 1, 2, which makes the flags take turns.
        c.New().Poly({{x + 3, 52}, {x + 40, 64}, {x + 3, 76}}).Fill(flags[static_cast<int>(x / 96) % 3]);
    }
}

// Three lanes seen from the side. The start and finish lines lean, because the upper lanes begin further right.
void Track(Canvas& c, const Wanted&) {
    c.New().Rect(0, 0, c.w, 130).Fill(Paint::Down(0, 130, {Color::Hex(0x8CD0EE), Color::Hex(0xE4F6EE)}));
    for (double x = 90; x < c.w; x += 260)
        c.New().Oval(x, 40, 52, 14).Oval(x + 34, 30, 34, 13).Fill(kWhite.Alpha(0.85));
    // Must come after the sky and before the grass: the hedge closes the strip between 130 and
    // 140, and the grass then hides its lower ends.
    Hedge(c);
    c.New().Rect(0, 140, c.w, c.h - 140).Fill(Paint::Down(140, c.h, {kGrass, Darker(kGrass, 0.35)}));
    constexpr double kTop = 172, kLane = 40;
    for (int lane = 0; lane < 3; ++lane)
        c.New().Rect(0, kTop + lane * kLane, c.w, kLane).Fill(lane % 2 ? Darker(kSoil, 0.1) : kSoil);
    for (int lane = 0; lane <= 3; ++lane) c.New().Rect(0, kTop + lane * kLane - 1.5, c.w, 3).Fill(kIvory);
    // The remainder scatters the specks without random numbers: x = 30 gives y = 191 and x = 77
    // gives 220. They stay between 181 and 281, inside the lanes.
    for (double x = 30; x < c.w; x += 47)
        c.New().Oval(x, kTop + 9 + std::fmod(x * 7, 100), 5, 2).Fill(Darker(kSoil, 0.25));
    // Both lines are placed from the middle of the picture, so a wider picture keeps them 894
    // pixels apart.
    const double start = c.w / 2 - 388, finish = c.w / 2 + 506, lean = 33, height = 3 * kLane;
    c.New().Poly({{start, kTop}, {start + 7, kTop}, {start + 7 - lean, kTop + height}, {start - lean, kTop + height}});
    c.Fill(kWhite);
    for (int row = 0; row < 12; ++row)
        for (int column = 0; column < 3; ++column) {
            // Each row moves 2.75 further left, so the twelfth starts 30.25 left of the first.
            // Twelve rows of 10 fill exactly the three lanes of 40.
            const double x = finish - lean * row / 12 + column * 10, y = kTop + row * 10;
            c.New().Rect(x, y, 10, 10).Fill((row + column) % 2 ? kInk : kWhite);
        }
}

}  // namespace

Painters MiniPainters() {
    // The keys are what a wish's `painter` is matched against; changing one here leaves wishes
    // with the old key unpainted.
    return {{"miniwindow", Window},     {"betside", Side},      {"diceplate", DicePlate},   {"dicerim", DiceRim},
            {"dicefins", DiceFins},     {"dicering", DiceRing}, {"diceshadow", DiceShadow}, {"dieface", DieFace},
            {"resultchip", ResultChip}, {"placeglow", Glow},    {"entryface", EntryFace},   {"snailface", SnailFace},
            {"snailtrack", Track}};
}
