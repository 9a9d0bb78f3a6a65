// The moment of whoever has won: light around his picture, a crown, a ribbon and confetti. All of it frames; the
// picture and the cards stay free.
#include <cmath>
#include <numbers>

#include "painters.h"

namespace {

using namespace Tone;

// Beams that begin outside of the picture in their middle.
void Halo(Canvas& c, const Wanted& wanted) {
    const double x = c.w / 2, in = x * wanted.Number("clear", 0.42);
    const int beams = static_cast<int>(wanted.Number("beams", 18));
    for (int i = 0; i < beams; ++i)
        c.At(x, x, 1, 360. * i / beams, [&] {
            const double far = x * (i % 2 ? 0.78 : 0.98), wide = far * (i % 2 ? 0.06 : 0.1);
            c.New()
                .Poly({{-in * 0.05, -in}, {-wide, -far}, {wide, -far}, {in * 0.05, -in}})
                .Fill(Paint::Around(0, 0, far, {kLightGold, kLightGold.Alpha(0.85), kGold.Alpha(0.4), kGold.Alpha(0)}));
        });
}

void Crown(Canvas& c, const Wanted&) {
    c.At(c.w / 2, c.h / 2, c.w / 130, 0, [&] {
        const char* const shape = "M -50 30 L -60 -22 L -32 0 L 0 -40 L 32 0 L 60 -22 L 50 30 C 20 38 -20 38 -50 30 Z";
        c.New().Shape(shape).Shadow(6, 4);
        c.Fill(Paint::Down(-40, 34, {Color::Hex(0xFFF3C0), kGold, Color::Hex(0xE39A17)}));
        Bevel(c, 4, -40, 36, 0.7);
        c.Stroke(2.4, Color::Hex(0x8A5408));
        c.New().Shape("M -50 22 C -20 30 20 30 50 22").Stroke(3, Color::Hex(0xB9760D));
        for (const auto& [x, y, r] : {std::array{-60., -24., 6.}, {0., -43., 7.5}, {60., -24., 6.}})
            c.New()
                .Circle(x, y, r)
                .Fill(Paint::Down(y - r, y + r, {Color::Hex(0xFF9A8A), kRed}))
                .Stroke(1.8, kLightGold);
        for (const double x : {-28., 0., 28.}) Gem(c, x, 16, 15, x == 0 ? kRed : kBlue);
    });
}

// The middle part stretches with what is written on it.
void Ribbon(Canvas& c, const Wanted& wanted) {
    const Color cloth = wanted.Tint("tint", Color::Hex(0xB52A35));
    const double top = 6, foot = c.h - 20, left = 34, right = c.w - 34;
    for (const double side : {-1., 1.}) {
        const double in = side < 0 ? left + 22 : right - 22, out = side < 0 ? 3 : c.w - 3;
        c.New().Poly({{in, top + 15},
                      {out, top + 15},
                      {out - side * 15, (top + foot) / 2 + 15},
                      {out, foot + 14},
                      {in, foot + 14}});
        c.Shadow(3, 2).Fill(Paint::Down(top, c.h, {Darker(cloth, 0.25), Darker(cloth, 0.5)}));
        c.New().Poly({{in, foot}, {in, foot + 14}, {side < 0 ? left : right, foot}}).Fill(Darker(cloth, 0.7));
    }
    c.New().Rect(left, top, right - left, foot - top).Shadow(4, 3);
    c.Fill(Paint::Down(top, foot, {Lighter(cloth, 0.25), cloth, Darker(cloth, 0.2)}));
    for (const double y : {top + 4, foot - 4}) c.New().Rect(left, y - 1, right - left, 2).Fill(kGold.Alpha(0.85));
}

void Confetti(Canvas& c, const Wanted& wanted) {
    const Color color = wanted.Tint("tint", kRed);
    Suit(c.New(), wanted.Text("suit").at(0), c.w / 2, c.h / 2, c.w * 0.84);
    c.Fill(Paint::Down(0, c.h, {Lighter(color, 0.45), color})).Stroke(1, kWhite.Alpha(0.5));
}

// Night with a soft hole, to be laid around whoever is meant.
void Spot(Canvas& c, const Wanted&) {
    const double x = c.w / 2;
    c.New()
        .Rect(0, 0, c.w, c.h)
        .Fill(
            Paint::Around(x, x, x, {kNight.Alpha(0), kNight.Alpha(0), kNight.Alpha(0.04), kNight.Alpha(0.5), kNight}));
}

}  // namespace

Painters WinnerPainters() {
    return {{"halo", Halo}, {"winnercrown", Crown}, {"ribbon", Ribbon}, {"confetti", Confetti}, {"spot", Spot}};
}
