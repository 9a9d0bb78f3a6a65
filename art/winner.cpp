// Pictures that celebrate winners, and the plates for the result of a hand.
#include <cmath>
#include <numbers>

#include "painters.h"

namespace {

using namespace Tone;

// Beams around an empty middle. `clear` is its share of the picture's width.
void Halo(Canvas& c, const Wanted& wanted) {
    // Half the width times the share gives the radius of the empty middle. The picture has to be
    // square, since x is also used as the vertical middle.
    const double x = c.w / 2, in = x * wanted.Number("clear", 0.42);
    // An even number keeps long and short beams alternating all the way round. With 17, beams 16
    // and 0 would be neighbours and both long.
    const int beams = static_cast<int>(wanted.Number("beams", 18));
    for (int i = 0; i < beams; ++i)
        c.At(x, x, 1, 360. * i / beams, [&] {
            // With x = 100, even beams reach 98 and spread 9.8 to each side, while odd ones reach
            // 78 and spread 4.68. The gradient is fully clear at that reach, so the outer edge
            // doesn't show.
            const double far = x * (i % 2 ? 0.78 : 0.98), wide = far * (i % 2 ? 0.06 : 0.1);
            c.New()
                .Poly({{-in * 0.05, -in}, {-wide, -far}, {wide, -far}, {in * 0.05, -in}})
                .Fill(Paint::Around(0, 0, far, {kLightGold, kLightGold.Alpha(0.85), kGold.Alpha(0.4), kGold.Alpha(0)}));
        });
}

void Crown(Canvas& c, const Wanted&) {
    // The coordinates below are meant for a picture 130 units wide and scale with the width alone.
    c.At(c.w / 2, c.h / 2, c.w / 130, 0, [&] {
        const char* const shape = "M -50 30 L -60 -22 L -32 0 L 0 -40 L 32 0 L 60 -22 L 50 30 C 20 38 -20 38 -50 30 Z";
        c.New().Shape(shape).Shadow(6, 4);
        c.Fill(Paint::Down(-40, 34, {Color::Hex(0xFFF3C0), kGold, Color::Hex(0xE39A17)}));
        // Works on the crown's outline, which is still the current path, so it has to come before
        // the next New. The stroke follows to draw the edge over it.
        Bevel(c, 4, -40, 36, 0.7);
        c.Stroke(2.4, Color::Hex(0x8A5408));
        c.New().Shape("M -50 22 C -20 30 20 30 50 22").Stroke(3, Color::Hex(0xB9760D));
        // One ball for each tip of the crown. The first entry names std::array to fix the type of
        // the list, and the others convert to it.
        for (const auto& [x, y, r] : {std::array{-60., -24., 6.}, {0., -43., 7.5}, {60., -24., 6.}})
            c.New()
                .Circle(x, y, r)
                .Fill(Paint::Down(y - r, y + r, {Color::Hex(0xFF9A8A), kRed}))
                .Stroke(1.8, kLightGold);
        for (const double x : {-28., 0., 28.}) Gem(c, x, 16, 15, x == 0 ? kRed : kBlue);
    });
}

// A ribbon whose middle part stretches with its text.
void Ribbon(Canvas& c, const Wanted& wanted) {
    const Color cloth = wanted.Tint("tint", Color::Hex(0xB52A35));
    // The ends have fixed sizes, so extra width goes to the middle part alone: at 300 wide it runs
    // from 34 to 266.
    const double top = 6, foot = c.h - 20, left = 34, right = c.w - 34;
    for (const double side : {-1., 1.}) {
        // Each tail begins 22 units behind the middle part, which is drawn later and hides the
        // joint. At a width of 300, the left tail runs from 56 out to 3 and the right one from 244
        // to 297.
        const double in = side < 0 ? left + 22 : right - 22, out = side < 0 ? 3 : c.w - 3;
        c.New().Poly({{in, top + 15},
                      {out, top + 15},
                      {out - side * 15, (top + foot) / 2 + 15},
                      {out, foot + 14},
                      {in, foot + 14}});
        c.Shadow(3, 2).Fill(Paint::Down(top, c.h, {Darker(cloth, 0.25), Darker(cloth, 0.5)}));
        // The dark triangle under the band's corner looks like cloth folded back to the tail.
        c.New().Poly({{in, foot}, {in, foot + 14}, {side < 0 ? left : right, foot}}).Fill(Darker(cloth, 0.7));
    }
    c.New().Rect(left, top, right - left, foot - top).Shadow(4, 3);
    c.Fill(Paint::Down(top, foot, {Lighter(cloth, 0.25), cloth, Darker(cloth, 0.2)}));
    for (const double y : {top + 4, foot - 4}) c.New().Rect(left, y - 1, right - left, 2).Fill(kGold.Alpha(0.85));
}

void Confetti(Canvas& c, const Wanted& wanted) {
    const Color color = wanted.Tint("tint", kRed);
    // Only the first letter counts. A missing or empty suit makes at() throw.
    Suit(c.New(), wanted.Text("suit").at(0), c.w / 2, c.h / 2, c.w * 0.84);
    c.Fill(Paint::Down(0, c.h, {Lighter(color, 0.45), color})).Stroke(1, kWhite.Alpha(0.5));
}

// A plate with a golden frame. With `quiet`, the frame is thin and grey.
void Outcome(Canvas& c, const Wanted& wanted) {
    // The option's presence is enough; its value is not looked at.
    const bool quiet = wanted.Is("quiet");
    const Color cloth = wanted.Tint("tint", Color::Hex(0x1E2A25));
    c.New().Round(3, 2, c.w - 6, c.h - 7, 15).Shadow(3, 2.5);
    c.Fill(Paint::Down(0, c.h, {Lighter(cloth, quiet ? 0.1 : 0.12), Darker(cloth, quiet ? 0.1 : 0.35)}));
    // The cast to void drops the canvas that Stroke returns, so that this function can return on
    // the same line.
    if (quiet) return void(c.Stroke(1.5, kGrey.Alpha(0.55)));
    c.Stroke(3, Paint::Down(0, c.h, {kLightGold, kDarkGold}));
}

// A cup with a star on it and a base of dark wood.
void Cup(Canvas& c, const Wanted&) {
    c.At(c.w / 2, c.h / 2, c.w / 200, 0, [&] {
        const Paint gold =
            Paint::Across(-62, 62, {Color::Hex(0xB9760D), kGold, Color::Hex(0xFFF3C0), kGold, kDarkGold});
        for (const double side : {-1., 1.}) {
            // This At moves, scales and turns nothing. It confines the mirroring below to one
            // handle, so that the other parts aren't flipped.
            c.At(0, 0, 1, 0, [&] {
                cairo_scale(c.cr, side, 1);
                // Three strokes on one path, widest first: the brown one shows 2.5 units on each
                // side of the gold, and the thin light one is the shine.
                c.New().Shape("M 54 -78 C 104 -92 104 -14 38 0").Stroke(15, Color::Hex(0x8A5408));
                c.Stroke(10, kGold).Stroke(3, kLightGold);
            });
        }
        // Handles and stem come before the bowl, which covers their ends.
        c.New().Shape("M -12 20 L 12 20 L 16 66 L -16 66 Z").Fill(gold).Stroke(2, Color::Hex(0x8A5408));
        c.New().Shape("M -64 -96 L 64 -96 C 64 -20 44 30 0 34 C -44 30 -64 -20 -64 -96 Z").Shadow(6, 4);
        c.Fill(gold);
        Bevel(c, 6, -96, 34, 0.6);
        c.Stroke(2.4, Color::Hex(0x8A5408));
        // The opening: an oval as wide as the bowl's top edge and centred on it, as if seen from
        // slightly above.
        c.New()
            .Oval(0, -96, 64, 10)
            .Fill(Paint::Down(-106, -86, {Color::Hex(0x8A5408), kDarkGold}))
            .Stroke(3, kLightGold);
        c.New()
            .Star(0, -36, 5, 27, 11.5)
            .Fill(Paint::Down(-62, -10, {Color::Hex(0xFF9A8A), kRed}))
            .Stroke(2, kLightGold);
        c.New().Round(-42, 62, 84, 14, 5).Fill(gold).Stroke(2, Color::Hex(0x8A5408));
        c.New()
            .Round(-56, 75, 112, 28, 6)
            .Shadow(4, 3)
            .Fill(Paint::Down(75, 103, {Color::Hex(0x6B3A1C), Color::Hex(0x37190A)}));
        c.Stroke(2, kDarkGold);
    });
}

// The golden frame around the winner's photo.
void GoldFrame(Canvas& c, const Wanted&) {
    // The widest stroke below is 13 and centred on the outline, so it reaches 6.5 outwards and
    // leaves 3.5 units for the glow.
    const double in = 10;
    c.New().Round(in, in, c.w - 2 * in, c.h - 2 * in, 22).Shadow(8, 0, kGold);
    cairo_save(c.cr);
    // Erases the inside, as in BoneGlow, so that the photo can show through. The strokes need the
    // normal operator back.
    cairo_set_operator(c.cr, CAIRO_OPERATOR_DEST_OUT);
    c.Fill(kInk);
    cairo_restore(c.cr);
    c.Stroke(13, Color::Hex(0x8A5408)).Stroke(10, Brass(0, c.w)).Stroke(2, Color::Hex(0xFFF3C0));
}

}  // namespace

// Lists refer to painters by these keys, so renaming one means changing its lines in the lists as
// well.
Painters WinnerPainters() {
    return {{"halo", Halo},       {"winnercrown", Crown}, {"ribbon", Ribbon},      {"confetti", Confetti},
            {"outcome", Outcome}, {"cup", Cup},           {"goldframe", GoldFrame}};
}
