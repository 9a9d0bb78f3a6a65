// Single pictures: the jackpot, the placeholder for a photo, and the program's icon.
#include <cmath>
#include <cstring>

#include "painters.h"

namespace {

using namespace Tone;

// The jackpot while nobody holds it.
void JackpotPicture(Canvas& c, const Wanted&) {
    const double x = c.w / 2, y = c.h / 2;
    // The star's rays are as long as the picture is wide, so they would reach past its edges;
    // `Inside` keeps them within the rounded shape.
    c.New()
        .Round(3, 3, c.w - 6, c.h - 6, c.w * 0.16)
        .Fill(Paint::Around(x, y, x * 1.3, {Color::Hex(0xC8402F), Color::Hex(0x7C2114)}))
        .Inside([&] { c.New().Star(x, y, 14, c.w, c.w * 0.3).Fill(kGold.Alpha(0.25)); });
    // The outline is set again because the star has replaced it, and the frame goes over the ends
    // of the rays.
    c.New().Round(3, 3, c.w - 6, c.h - 6, c.w * 0.16).Stroke(5, kLightGold);
    // The upper coin comes last and so lies over the two below.
    for (const auto& [across, down] : {std::pair{-0.19, 0.15}, {0.19, 0.15}, {0., -0.13}})
        Coin(c, x + across * c.w, y + down * c.h, c.w * 0.2);
}

// The placeholder for a photo that is not chosen yet.
void PhotoHint(Canvas& c, const Wanted&) {
    c.New().Rect(0, 0, c.w, c.h).Fill(Paint::Down(0, c.h, {kCream, Color::Hex(0xDDCFAB)}));
    Glyph(c, "person", c.w / 2, c.h * 0.5, c.w * 0.72, Color::Hex(0xB7A67E));
    c.New().Circle(c.w * 0.76, c.h * 0.76, c.w * 0.14).Fill(kFelt).Stroke(c.w * 0.015, kIvory);
    Glyph(c, "photo", c.w * 0.76, c.h * 0.76, c.w * 0.18, kIvory);
}

void AppIcon(Canvas& c, const Wanted&) {
    const double x = c.w / 2;
    c.New()
        .Round(2, 2, c.w - 4, c.h - 4, c.w * 0.22)
        .Fill(Paint::Around(x, c.h * 0.35, c.w * 0.8, {Color::Hex(0x2C9268), kFelt, kDarkFelt}));
    c.Stroke(c.w * 0.025, Paint::Down(0, c.h, {kLightGold, Color::Hex(0xC98A12)}));
    // The cards are drawn 124 by 176 in a space 300 wide, so they grow with the icon. The red one
    // turns left by 16 degrees and moves left by 16 * 0.006 of the width; the other goes to the
    // right by 12 and lies on top.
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
    return {{"jackpotpicture", JackpotPicture}, {"photohint", PhotoHint}, {"appicon", AppIcon}};
}
