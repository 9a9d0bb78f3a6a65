// Characters: the snail, the hostess and what they do from frame to frame. `phase` runs from 0 to 1 over a loop.
#include <cmath>
#include <numbers>

#include "painters.h"

namespace {

using namespace Tone;

constexpr Color kSkin = Color::Hex(0xF3CFAA), kLine = Color::Hex(0x4A2F1C), kHair = Color::Hex(0x3B2418);

double Wave(double phase) { return std::sin(phase * 2 * std::numbers::pi); }

Mood MoodOf(std::string_view name) {
    static const std::map<std::string_view, Mood> moods{{"smile", Mood::kSmile},
                                                        {"angry", Mood::kAngry},
                                                        {"sad", Mood::kSad},
                                                        {"loser", Mood::kLoser},
                                                        {"panic", Mood::kPanic}};
    const auto mood = moods.find(name);
    if (mood == moods.end()) throw Undrawn();
    return mood->second;
}

void SnailEyes(Canvas& c, double lean, Mood mood) {
    for (const double x : {62., 84.}) {
        const double tip = x + lean + (x > 70 ? 7 : -5), y = -60;
        c.New();
        cairo_move_to(c.cr, x, -20), cairo_curve_to(c.cr, x, -36, tip, -42, tip, y);
        c.Stroke(8, Color::Hex(0xE3B677));
        c.New().Circle(tip, y, 11).Fill(kWhite).Stroke(1.8, kLine);
        const bool down = mood == Mood::kSad || mood == Mood::kLoser;
        c.New().Circle(tip + 3, y + (down ? 4 : 0), mood == Mood::kPanic ? 3 : 5).Fill(kInk);
        if (mood == Mood::kAngry) c.New().Shape(x > 70 ? "M 80 -70 L 100 -76" : "M 48 -76 L 66 -70").Stroke(4, kLine);
        if (mood == Mood::kLoser)
            c.New().RoundTop(tip - 11, y - 11, 22, 10, 9).Fill(Color::Hex(0xE3B677)).Stroke(1.5, kLine);
    }
}

void SnailMouth(Canvas& c, Mood mood) {
    switch (mood) {
        case Mood::kSmile:
            c.New().Shape("M 64 2 C 69 13 84 12 88 0").Stroke(3.4, kLine);
            break;
        case Mood::kAngry:
            c.New().Shape("M 66 10 C 72 3 82 3 87 8").Stroke(3.6, kLine);
            break;
        case Mood::kPanic:
            c.New().Oval(77, 6, 7, 9).Fill(Color::Hex(0x8E2F22)).Stroke(2, kLine);
            break;
        default:
            c.New().Shape("M 67 11 C 72 4 81 4 86 10").Stroke(3.2, kLine);
    }
}

void SnailPicture(Canvas& c, const Wanted& wanted) {
    const double phase = wanted.Number("frame") / wanted.Number("frames", 8);
    c.At(c.w / 2, c.h * 0.56, std::min(c.w / 220, c.h / 160), 0,
         [&] { Snail(c, wanted.Tint("tint", kRed), phase, MoodOf(wanted.Text("mood", "smile"))); });
}

struct Look {
    double breath = 0, mouth = 0;
    bool wink = false, closed = false;
};

void HostessHead(Canvas& c, const Look& look) {
    c.New()
        .Shape(
            "M -62 -40 C -74 -128 74 -128 62 -40 C 66 6 84 40 74 88 C 54 102 32 92 20 66 L -20 66 C -32 92 -54 102 -74 "
            "88 "
            "C -84 40 -66 6 -62 -40 Z")
        .Fill(kHair);
    c.New().Shape("M -17 36 L 17 36 L 18 72 L -18 72 Z").Fill(Darker(kSkin, 0.13));
    c.New().Shape("M -46 -34 C -48 -92 48 -92 46 -34 C 46 12 20 46 0 46 C -20 46 -46 12 -46 -34 Z").Fill(kSkin);
    c.New().Oval(-29, 2, 10, 6).Oval(29, 2, 10, 6).Fill(Color::Hex(0xEE9E86, 0.5));
    for (const double side : {-1., 1.}) {
        const double x = side * 20;
        c.New();
        cairo_move_to(c.cr, x - 11, -38 - (side > 0 ? 0.5 : 0)),
            cairo_curve_to(c.cr, x - 4, -43, x + 4, -43, x + 11, -38);
        c.Stroke(3.4, kHair);
        if (look.closed || (look.wink && side > 0)) {
            c.New();
            cairo_move_to(c.cr, x - 9, -21), cairo_curve_to(c.cr, x - 4, -15, x + 4, -15, x + 9, -21);
            c.Stroke(3.6, kLine);
            continue;
        }
        c.New().Oval(x, -21, 9.5, 8.5).Fill(kWhite);
        c.New().Circle(x, -20.5, 6.4).Fill(Color::Hex(0x5B3A22));
        c.New().Circle(x, -20.5, 3).Fill(kInk);
        c.New().Circle(x + 2.2, -23, 1.9).Fill(kWhite);
        c.New();
        cairo_move_to(c.cr, x - 10.5, -23), cairo_curve_to(c.cr, x - 5, -32, x + 5, -32, x + 10.5, -23);
        c.Stroke(3, kLine);
    }
    c.New().Shape("M -2 -4 C 0 1 4 1 5 -2").Stroke(2.2, Darker(kSkin, 0.35));
    if (look.mouth > 0) {
        c.New().Shape("M -13 15 C -6 13 6 13 13 15 C 10 32 -10 32 -13 15 Z").Fill(Color::Hex(0x8E2F22));
        c.New().Shape("M -11 15.5 C -5 14 5 14 11 15.5 L 9 19.5 L -9 19.5 Z").Fill(kWhite);
    } else {
        c.New().Shape("M -14 16 C -7 25 7 25 14 16").Stroke(4, Color::Hex(0xB8402F));
    }
    c.New().Shape("M -50 -20 C -60 -108 58 -112 50 -20 C 42 -46 26 -62 6 -68 C -8 -54 -36 -50 -50 -20 Z").Fill(kHair);
    c.New().Shape("M -30 -72 C -14 -88 16 -88 30 -76").Stroke(4, Lighter(kHair, 0.22));
    for (const double side : {-1., 1.}) c.New().Circle(side * 49, 8, 4.5).Fill(kGold);
}

void HostessBody(Canvas& c, double breath) {
    const double up = -breath * 3;
    c.New();
    cairo_move_to(c.cr, -112, 240), cairo_curve_to(c.cr, -112, 120 + up, -84, 92 + up, -38, 78 + up);
    cairo_line_to(c.cr, 38, 78 + up), cairo_curve_to(c.cr, 84, 92 + up, 112, 120 + up, 112, 240);
    cairo_close_path(c.cr);
    c.Fill(Paint::Down(80, 240, {kWhite, Color::Hex(0xE9E0CB)}));
    c.New()
        .Shape("M -70 240 L -60 92 L -34 80 L 0 150 L 34 80 L 60 92 L 70 240 Z")
        .Fill(Paint::Down(80, 240, {Color::Hex(0x1F7A55), Color::Hex(0x0F4630)}));
    c.New().Shape("M -34 80 L 0 150 L 34 80").Stroke(3, kGold);
    c.New().Shape("M -18 64 L 0 104 L 18 64 Z").Fill(Darker(kSkin, 0.05));
    c.New()
        .Shape("M -30 74 L -14 62 L 0 92 L -12 108 Z M 30 74 L 14 62 L 0 92 L 12 108 Z")
        .Fill(kWhite)
        .Stroke(1.4, kSand);
    c.New().Shape("M 0 100 L -22 88 L -22 114 Z M 0 100 L 22 88 L 22 114 Z").Fill(kRed).Stroke(1.4, Darker(kRed, 0.4));
    c.New().Circle(0, 101, 6).Fill(Darker(kRed, 0.15));
    for (const double y : {172., 198., 224.}) c.New().Circle(0, y, 4.4).Fill(kGold);
}

// Down to the waist; the field is 240 × 360.
void Hostess(Canvas& c, const Wanted& wanted) {
    const std::string act = wanted.Text("act", "idle");
    const double phase = wanted.Number("frame") / wanted.Number("frames", 4);
    const Look look{(Wave(phase) + 1) / 2, act == "speak" ? std::fmod(wanted.Number("frame"), 2) : 0, act == "wink",
                    act == "blink"};
    const bool bust = wanted.Is("bust");  // a portrait on a ground of its own
    if (bust)
        c.New()
            .Rect(0, 0, c.w, c.h)
            .Fill(Paint::Around(c.w / 2, c.h * 0.4, c.w * 0.8, {Color::Hex(0xF3DFA8), Color::Hex(0xC98A3A)}));
    c.At(c.w / 2, c.h * (bust ? 0.56 : 0.335), bust ? c.w / 210 : std::min(c.w / 240, c.h / 360), 0, [&] {
        if (!wanted.Is("head")) HostessBody(c, look.breath);
        c.At(0, -look.breath * 2.5, 1, act == "speak" ? 2 : 0, [&] { HostessHead(c, look); });
    });
}

// The program's name under a hand of cards: in = it opens, shine = a light passes over it, out = it goes.
void Intro(Canvas& c, const Wanted& wanted) {
    const std::string stage = wanted.Text("stage");
    const double phase = wanted.Number("frame") / (wanted.Number("frames") - 1), x = c.w / 2;
    const double open = stage == "in" ? 1 - std::pow(1 - phase, 3) : 1,
                 size = stage == "out" ? 1 + 0.12 * phase : 0.7 + 0.3 * open;
    c.Faint(stage == "out" ? 1 - phase * 0.85 : std::min(1., 0.25 + open * 1.5), [&] {
        c.At(x, c.h * 0.36, size * 1.18, 0, [&] { Fan(c, 5, 3 + 17 * open); });
        c.At(x, c.h * 0.78, size, 0, [&] { Lettering(c, "PARLOUR", 0, 0, 92, 480, "gold"); });
    });
    if (stage != "shine") return;
    c.New().Words("PARLOUR", x, c.h * 0.78, 92, 480, Face::kExtraBold);
    c.Inside([&] {
        const double at = c.w * (phase * 1.3 - 0.15);
        c.New().Poly({{at, 0}, {at + 44, 0}, {at - 6, c.h}, {at - 50, c.h}}).Fill(kWhite.Alpha(0.65));
    });
}

// Shows whether twos are high or low.
void TwoSign(Canvas& c, const Wanted& wanted) {
    const bool down = wanted.Is("down");
    const double sway = Wave(wanted.Number("frame") / 4) * 4, x = c.w / 2;
    c.New().Round(x - 30, 12, 60, 82, 8).Shadow(4, 3).Fill(Paint::Down(12, 94, {kWhite, kCream})).Stroke(2, kSand);
    c.New().Words("2", x, 43, 54, 0, Face::kExtraBold).Fill(kInk);
    for (int i = 0; i < 4; ++i) Suit(c.New(), "SHCD"[i], x - 19.5 + i * 13, 80, 11).Fill(i % 2 ? kRed : kInk);
    const double y = (down ? c.h - 24 : 26) + sway;
    c.New().Circle(x + 26, y, 17).Shadow(3, 2).Fill(down ? kRed : kGreen).Stroke(2.2, kIvory);
    Glyph(c, down ? "arrow_down" : "arrow_up", x + 26, y, 25, kIvory);
}

}  // namespace

void Snail(Canvas& c, Color shell, double phase, Mood mood) {
    const double push = Wave(phase);
    c.At(0, 0, 1, 0, [&] {
        cairo_translate(c.cr, 0, 58);
        cairo_scale(c.cr, 1 + push * 0.035, 1 - push * 0.03);
        cairo_translate(c.cr, 0, -58);
        c.New().Oval(-4, 61, 96, 7).Fill(kNight.Alpha(0.28));
        SnailEyes(c, push * 3, mood);
        c.New().Shape(
            "M -100 54 C -70 34 -40 34 10 34 C 40 34 44 18 46 -6 C 49 -32 98 -32 98 -4 C 98 34 92 60 62 60 L -88 60 "
            "C -96 60 -101 58 -100 54 Z");
        c.Fill(Paint::Down(-30, 60, {Color::Hex(0xF6DDA6), Color::Hex(0xDDA961)})).Stroke(2.4, kLine);
        SnailMouth(c, mood);
        c.New()
            .Circle(-20, -6, 48)
            .Fill(Paint::Around(-36, -26, 82, {Lighter(shell, 0.5), shell, Darker(shell, 0.35)}))
            .Stroke(3, Darker(shell, 0.6));
        c.New()
            .Shape("M 22 4 C 18 -44 -46 -42 -50 -6 C -50 26 -8 26 -4 0 C -4 -16 -28 -16 -26 -2")
            .Stroke(5.5, Lighter(shell, 0.62).Alpha(0.85));
        c.New().Oval(-36, -36, 11, 6).Fill(kWhite.Alpha(0.5));
    });
}

Painters FigurePainters() {
    return {{"snail", SnailPicture}, {"hostess", Hostess}, {"intro", Intro}, {"twosign", TwoSign}};
}
