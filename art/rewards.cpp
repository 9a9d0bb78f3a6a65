// The wheels and lamps of the windows that give gold away.
#include <cmath>
#include <numbers>

#include "painters.h"

namespace {

using namespace Tone;

constexpr double kPi = std::numbers::pi;

// Sets the path to the slice at the top of a wheel. The origin is the wheel's middle.
void Slice(Canvas& c, double from, double to, double share) {
    const double half = kPi * share;
    c.New();
    cairo_arc(c.cr, 0, 0, to, -kPi / 2 - half, -kPi / 2 + half);
    cairo_arc_negative(c.cr, 0, 0, from, -kPi / 2 + half, -kPi / 2 - half);
    cairo_close_path(c.cr);
}

void Rim(Canvas& c) {
    const double r = c.w / 2;
    c.New().Circle(r, r, r - 2).Fill(Paint::Down(0, c.h, {kLightGold, kGold, kDarkGold})).Stroke(2, kDarkGold);
}

// The wheel of days, each with its factor and as many coins. The last day is at the top, the others follow clockwise.
void DayWheel(Canvas& c, const Wanted& wanted) {
    constexpr Color kDays[] = {Color::Hex(0x1F7A55), Color::Hex(0x2F6FA8), Color::Hex(0x7A4FA3), Color::Hex(0xC8402F),
                               Color::Hex(0xD9920F)};
    const int days = static_cast<int>(wanted.Number("days", 5));
    const double r = c.w / 2, far = r - 18;
    Rim(c);
    for (int day = 1; day <= days; ++day)
        c.At(r, r, 1, 360. * day / days, [&] {
            const Color color = kDays[(day - 1) % std::size(kDays)];
            Slice(c, 0, far, 1. / days);
            c.Fill(Paint::Around(0, 0, far, {Lighter(color, 0.35), color})).Stroke(3, kLightGold);
            c.New().Words("×" + std::to_string(day), 0, -far * 0.68, far * 0.34, 0, Face::kExtraBold);
            c.Shadow(5, 2).Fill(kIvory);
            for (int i = 0; i < day; ++i) Coin(c, far * 0.1 * (i - (day - 1) / 2.), -far * 0.42, far * 0.075);
        });
    c.New().Circle(r, r, r * 0.2).Shadow(8, 3).Fill(Paint::Down(r * 0.8, r * 1.2, {kLightGold, kDarkGold}));
    c.Stroke(3, kIvory);
    c.New().Star(r, r, 5, r * 0.13, r * 0.06).Fill(kIvory);
}

void GoldDial(Canvas& c, const Wanted&) {
    constexpr int kParts = 24;
    const double r = c.w / 2, far = r - 14;
    Rim(c);
    for (int i = 0; i < kParts; ++i)
        c.At(r, r, 1, -360. * (i + 0.5) / kParts, [&] {
            const double share = i / (kParts - 1.);
            Slice(c, r * 0.56, far, 1. / kParts);
            const Color color = Mix(Color::Hex(0x1F7A55), Color::Hex(0xE9A21A), share);
            c.Fill(Paint::Around(0, 0, far, {Lighter(color, 0.45), color})).Stroke(1.5, kLightGold);
            Coin(c, 0, -r * 0.76, r * (0.035 + 0.035 * share));
        });
    c.New().Circle(r, r, r * 0.55).Fill(Paint::Down(r * 0.45, r * 1.55, {kFelt, kNight})).Stroke(4, kGold);
}

// An arrow's head, up or down.
void Needle(Canvas& c, const Wanted& wanted) {
    const double tip = wanted.Is("down") ? c.h - 5 : 5, end = c.h - tip, dent = end + (tip - end) * 0.22;
    c.New().Poly({{c.w / 2, tip}, {c.w - 6, end}, {c.w / 2, dent}, {6, end}});
    c.Shadow(5, 2).Fill(Paint::Across(0, c.w, {Color::Hex(0xFF8A70), kRed, Color::Hex(0x8E2013)})).Stroke(3, kIvory);
}

void Bulb(Canvas& c, const Wanted& wanted) {
    const double r = c.w / 2;
    const bool on = wanted.Ends("_ON");
    if (on) c.New().Circle(r, r, r).Fill(Paint::Around(r, r, r, {kGold, kGold.Alpha(0.5), kGold.Alpha(0)}));
    c.New().Circle(r, r, r * 0.58);
    c.Fill(on ? Paint::Around(r, r, r * 0.6, {kWhite, kLightGold}) : Paint(Color::Hex(0x8C6A2A))).Stroke(2, kDarkGold);
}

// A round light, which is stretched into an upright beam.
void Beam(Canvas& c, const Wanted&) {
    c.New().Oval(c.w / 2, c.h / 2, c.w / 2, c.h / 2);
    c.Fill(Paint::Around(c.w / 2, c.h / 2, c.w / 2, {kWhite, kLightGold.Alpha(0.8), kGold.Alpha(0)}));
}

}  // namespace

Painters RewardPainters() {
    return {{"daywheel", DayWheel}, {"golddial", GoldDial}, {"needle", Needle}, {"bulb", Bulb}, {"beam", Beam}};
}
