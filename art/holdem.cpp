// Pictures that only the hold'em table uses.
#include "painters.h"

namespace {

using namespace Tone;

// The light that falls on the cloth while a hand is played.
void TableLight(Canvas& c, const Wanted&) {
    const double r = c.h / 2;
    c.At(c.w / 2, r, 1, 0, [&] {
        cairo_scale(c.cr, c.w / c.h, 1);
        c.New().Circle(0, 0, r).Fill(
            Paint::Around(0, 0, r, {kLightGold.Alpha(0.34), kGold.Alpha(0.12), kGold.Alpha(0)}));
    });
}

// A suit that flies from a strong hand.
void SuitMark(Canvas& c, const Wanted& wanted) {
    const char suit = wanted.Text("suit").front();
    Suit(c.New(), suit, c.w / 2, c.h / 2, c.h * 0.8).Shadow(3, 1);
    c.Fill(suit == 'H' || suit == 'D' ? kRed : kInk).Stroke(2.5, kIvory);
}

}  // namespace

Painters HoldemPainters() { return {{"tablelight", TableLight}, {"suitmark", SuitMark}}; }
