// Figures: the snail, the hostess, the intro and the sign for twos. `phase` is the share of a movement that is over.
#include <cmath>
#include <numbers>

#include "painters.h"

namespace {

using namespace Tone;

// Draws the snail, the hostess, the intro and the sign for twos as cairo paths, and offers their
// painters by name through FigurePainters. A painter reads its wishes from `Wanted` and turns the
// frame number into a place in the movement. The snail and the hostess are drawn in units of their
// own and scaled to the canvas. Hostess packs act and phase into a Look, which the head hands on
// to the eyes and the mouth. Later shapes cover earlier ones, so the order of the calls decides
// what is seen.
constexpr Color kSkin = Color::Hex(0xF3CFAA), kLine = Color::Hex(0x4A2F1C), kHair = Color::Hex(0x3B2418);

// One full swing between -1 and 1 as the phase goes from 0 to 1. Phase 0.25 gives 1, and phases 0
// and 1 give the same height, so a looped movement closes without a jump.
double Wave(double phase) { return std::sin(phase * 2 * std::numbers::pi); }

// A name that is not in the table throws Undrawn instead of falling back to some mood.
Mood MoodOf(std::string_view name) {
    // Built once, on the first call. The keys are views of string literals, which live as long as
    // the program, so no copies are needed.
    static const std::map<std::string_view, Mood> moods{{"smile", Mood::kSmile},
                                                        {"angry", Mood::kAngry},
                                                        {"sad", Mood::kSad},
                                                        {"loser", Mood::kLoser},
                                                        {"panic", Mood::kPanic}};
    const auto mood = moods.find(name);
    if (mood == moods.end()) throw Undrawn();
    return mood->second;
}

// Snail calls this before it paints the body, which then hides the roots of the stalks at y -20.
void SnailEyes(Canvas& c, double lean, Mood mood) {
    for (const double x : {62., 84.}) {
        // The tips stand wider apart than the roots: without lean, 62 goes to 57 and 84 to 91.
        // `lean` shifts both tips alike while the roots stay, so the stalks bend.
        const double tip = x + lean + (x > 70 ? 7 : -5), y = -60;
        c.New();
        cairo_move_to(c.cr, x, -20), cairo_curve_to(c.cr, x, -36, tip, -42, tip, y);
        c.Stroke(8, Color::Hex(0xE3B677));
        c.New().Circle(tip, y, 11).Fill(kWhite).Stroke(1.8, kLine);
        // Y grows downwards, so these two moods lower the pupil by 4.
        const bool down = mood == Mood::kSad || mood == Mood::kLoser;
        c.New().Circle(tip + 3, y + (down ? 4 : 0), mood == Mood::kPanic ? 3 : 5).Fill(kInk);
        // The inner ends are the lower ones, at y -70 against -76, which makes the frown. The
        // brows have fixed places and do not follow `lean`.
        if (mood == Mood::kAngry) c.New().Shape(x > 70 ? "M 80 -70 L 100 -76" : "M 48 -76 L 66 -70").Stroke(4, kLine);
        // The lid ends at y - 1, just where the lowered pupil begins (y + 4 less its radius of 5).
        // It must follow the white of the eye to cover it.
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
        // Sad and loser share this mouth. Its control points at y 4 lie above its ends at 11 and
        // 10, so the corners hang.
        default:
            c.New().Shape("M 67 11 C 72 4 81 4 86 10").Stroke(3.2, kLine);
    }
}

void SnailPicture(Canvas& c, const Wanted& wanted) {
    // With the default of 8 frames, frame 2 gives 0.25, the peak of the wave, and frame 8 would
    // look like frame 0 again.
    const double phase = wanted.Number("frame") / wanted.Number("frames", 8);
    // The smaller ratio wins, so a field of 220 by 160 units fits whichever side is short: a
    // canvas of 440 by 160 gives a scale of 1.
    c.At(c.w / 2, c.h * 0.56, std::min(c.w / 220, c.h / 160), 0,
         [&] { Snail(c, wanted.Tint("tint", kRed), phase, MoodOf(wanted.Text("mood", "smile"))); });
}

// The state of the hostess's face and breath in one frame. Hostess fills it by position, so a
// change in the order of the fields must be made there too.
struct Look {
    // `breath` runs from 0 to 1, a `mouth` above 0 is open, and a negative `glance` moves the
    // irises to the left.
    double breath = 0, mouth = 0, glance = 0;
    bool wink = false, closed = false;
};

// An eye of the hostess. Her face is turned, so its far half is narrower.
void HostessEye(Canvas& c, double x, double width, const Look& look, bool shut) {
    const double y = -19;
    c.New();
    // The brow is drawn before `shut` is tested, so it stays when the eye closes.
    cairo_move_to(c.cr, x - width * 1.1, y - 17),
        cairo_curve_to(c.cr, x - width * 0.3, y - 23, x + width * 0.6, y - 22, x + width * 1.1, y - 16);
    c.Stroke(3.2, Lighter(kHair, 0.06));
    if (shut) {
        c.New();
        cairo_move_to(c.cr, x - width, y + 1),
            cairo_curve_to(c.cr, x - width / 2, y + 6, x + width / 2, y + 6, x + width, y);
        c.Stroke(3.4, kLine);
        return;
    }
    c.New().Oval(x, y, width, 8.6).Fill(kWhite);
    // The oval of the white is still the current path, so it bounds the iris and a glance cannot
    // carry it over the rim.
    c.Inside([&] {
        // For x -9 and width 10.4 the iris rests at -7, and a glance of -1 moves it by 3.12 to
        // -10.12. Scaling by the width keeps the shift in proportion in the narrower eye.
        const double iris = x + 2 + look.glance * width * 0.3;
        c.New()
            .Oval(iris, y + 0.6, width * 0.66, 7)
            .Fill(Paint::Down(y - 7, y + 7, {Color::Hex(0x3A2213), Color::Hex(0x8A5A34)}));
        c.New().Oval(iris, y + 0.4, width * 0.32, 3.4).Fill(kInk);
        c.New().Circle(iris + 2, y - 2.6, 1.9).Fill(kWhite);
    });
    c.New();
    // The upper lid follows the iris and stands outside the clip, so it can cover the rim and
    // reach past it on both sides.
    cairo_move_to(c.cr, x - width - 3, y - 1),
        cairo_curve_to(c.cr, x - width / 2, y - 12, x + width / 2, y - 12, x + width + 1, y - 3);
    c.Stroke(3.2, kLine);
}

void HostessMouth(Canvas& c, double open) {
    constexpr Color lips = Color::Hex(0xB8402F);
    // The size of `open` does not matter: whatever is above 0 gives the same open mouth.
    if (open > 0) {
        c.New().Shape("M -3 18 C 5 15 18 15 25 17 C 21 34 2 34 -3 18 Z").Fill(Color::Hex(0x7E2A1F)).Stroke(2.4, lips);
        c.New().Shape("M 0 19 C 7 17 17 17 22 18.5 L 20 22.5 L 3 22.5 Z").Fill(kWhite);
        return;
    }
    c.New().Shape("M -4 17 C 2 21 18 21 25 16 C 21 27 3 29 -4 17 Z").Fill(kWhite).Stroke(2.6, lips);
}

// Works from back to front: long hair, neck, face and features, then the front hair, which covers
// the top of the face. In another order the neck or the long hair would hide the face.
void HostessHead(Canvas& c, const Look& look) {
    c.New().Shape(
        "M 46 -44 C 30 -112 -66 -108 -66 -34 C -66 6 -58 26 -66 64 C -70 88 -54 104 -34 100 C -18 96 -16 70 -18 30 Z");
    c.Fill(Paint::Across(-70, 20, {Darker(kHair, 0.25), kHair, Darker(kHair, 0.35)}));
    for (const char* strand : {"M -56 -20 C -50 20 -48 50 -54 88", "M -46 -4 C -40 30 -38 60 -42 94"})
        c.New().Shape(strand).Stroke(2.4, Lighter(kHair, 0.13));
    c.New()
        .Shape("M -18 24 L 16 34 L 20 78 L -20 78 Z")
        .Fill(Paint::Down(30, 74, {Darker(kSkin, 0.3), Darker(kSkin, 0.08)}));
    c.New().Shape(
        "M -42 -36 C -42 -94 50 -98 50 -38 C 50 -28 46 -22 47 -12 C 48 14 32 44 13 46 C -10 47 -40 14 -42 -36 Z");
    c.Fill(Paint::Around(18, -28, 92, {Lighter(kSkin, 0.3), kSkin, Darker(kSkin, 0.2)}));
    c.New().Oval(-20, 3, 11, 7).Fill(Color::Hex(0xE9806A, 0.32));
    c.New().Oval(39, 3, 6.5, 6).Fill(Color::Hex(0xE9806A, 0.32));
    HostessEye(c, -9, 10.4, look, look.closed);
    // A wink shuts just this eye, while `closed` shuts both.
    HostessEye(c, 31, 8, look, look.closed || look.wink);
    c.New().Shape("M 20 -9 C 23 -4 25.5 0 22.5 2.6 C 20 4.4 16 4.2 14 3").Stroke(2.2, Darker(kSkin, 0.3));
    HostessMouth(c, look.mouth);
    c.New().Oval(-42, -8, 6.5, 10).Fill(Paint::Across(-48, -36, {kSkin, Darker(kSkin, 0.2)}));
    c.New().Circle(-42, 6, 4.6).Fill(Brass(-47, -37));
    c.New().Shape(
        "M 52 -26 C 62 -84 28 -112 -10 -106 C -54 -102 -66 -62 -58 -16 C -50 -20 -44 -26 -40 -36 C -18 -44 6 -62 16 "
        "-82 C 26 -62 44 -54 52 -26 Z");
    c.Fill(Paint::Down(-108, -14, {Lighter(kHair, 0.14), kHair, Darker(kHair, 0.2)}));
    for (const char* strand : {"M 12 -90 C -2 -68 -26 -54 -48 -40", "M 2 -98 C -20 -86 -42 -72 -52 -48"})
        c.New().Shape(strand).Stroke(2.6, Lighter(kHair, 0.2));
}

void HostessBody(Canvas& c, double breath) {
    // A full breath lifts the body by 3 units. Its lower edge then stands at 247, still below the
    // counter's top at 209, so no gap opens between them.
    c.At(0, -breath * 3, 1, 0, [&] {
        c.New().Shape("M -96 250 C -104 130 -78 94 -34 80 L 36 80 C 78 92 96 128 92 250 Z");
        c.Fill(Paint::Across(-100, 96, {Color::Hex(0xD9CFB6), kWhite, kWhite, Color::Hex(0xE3DAC4)}));
        c.New().Shape("M -64 250 L -58 94 L -26 80 L 12 146 L 32 80 L 54 92 L 66 250 Z");
        c.Fill(Paint::Across(-64, 66, {Color::Hex(0x0F4630), Color::Hex(0x24875F), Color::Hex(0x155339)}));
        c.New().Shape("M -26 80 L 12 146 L 32 80").Stroke(3, Brass(-26, 32));
        c.New().Shape("M -16 66 L 12 106 L 24 68 Z").Fill(Darker(kSkin, 0.07));
        c.New()
            .Shape("M -26 74 L -12 62 L 12 94 L -4 110 Z M 34 76 L 22 64 L 12 94 L 24 108 Z")
            .Fill(kWhite)
            .Stroke(1.4, kSand);
        c.New()
            .Shape("M 12 102 L -9 90 L -9 115 Z M 12 102 L 31 91 L 31 114 Z")
            .Fill(kRed)
            .Stroke(1.4, Darker(kRed, 0.4));
        // The knot covers the point at 12, 102 where the two halves of the bow meet, so it comes
        // after them.
        c.New().Circle(12, 103, 5.6).Fill(Darker(kRed, 0.15));
        c.New().Circle(13, 166, 4.2).Circle(14, 190, 4.2).Fill(kGold);
    });
}

// A forearm that lies on the counter, from the elbow to the cuff.
void Sleeve(Canvas& c, const char* shape, double left, double right) {
    // `left` is where the darker colour starts and `right` where white ends, and `left` may be the
    // larger. The second arm passes 112 and 60, which mirrors the shading so that its cuff is the
    // light end too.
    c.New()
        .Shape(shape)
        .Shadow(5, 3, kNight.Alpha(0.35))
        .Fill(Paint::Across(left, right, {Color::Hex(0xD5CAB0), kWhite}));
    c.Stroke(1.2, kSand);
}

// The counter with the hostess's hands: one lies on it, the other holds cards.
void HostessCounter(Canvas& c) {
    // Nothing here depends on the breath, so counter and hands rest while the body moves behind
    // them.
    c.New().Shape("M -112 214 L 112 214 L 106 244 L -106 244 Z");
    c.Fill(Paint::Down(214, 240, {Color::Hex(0x8A5634), Color::Hex(0x4E2C18)}));
    c.New().Round(-118, 209, 236, 8, 4).Fill(Brass(-118, 118));
    Sleeve(c, "M -96 176 C -108 188 -106 210 -88 212 L -22 212 L -24 186 L -62 182 C -74 172 -88 168 -96 176 Z", -104,
           -24);
    c.New().Shape("M -24 187 C -8 182 12 186 22 196 C 30 202 30 210 22 212 L -22 212 Z");
    c.Fill(Paint::Down(184, 212, {Lighter(kSkin, 0.15), Darker(kSkin, 0.1)})).Stroke(1.4, Darker(kSkin, 0.4));
    c.New().Shape("M 4 196 L 24 203 M 0 203 L 20 208").Stroke(1.3, Darker(kSkin, 0.32));
    // The cards come before the second sleeve and hand, so that the hand lies over them.
    c.At(66, 158, 0.44, 8, [&] { Fan(c, 4, 15); });
    Sleeve(c, "M 94 174 C 108 184 110 208 96 212 L 70 212 C 62 206 58 198 62 188 L 72 176 C 80 168 88 168 94 174 Z",
           112, 60);
    c.New().Shape("M 82 194 C 74 202 58 200 52 192 C 46 184 50 174 60 174 C 72 172 84 180 82 194 Z");
    c.Fill(Paint::Down(172, 202, {Lighter(kSkin, 0.15), Darker(kSkin, 0.1)})).Stroke(1.4, Darker(kSkin, 0.4));
    c.New().Shape("M 53 181 L 68 184 M 53 188 L 67 190").Stroke(1.3, Darker(kSkin, 0.32));
}

// The hostess behind her counter; with `head` only her head, with `bust` a portrait.
void Hostess(Canvas& c, const Wanted& wanted) {
    const std::string act = wanted.Text("act", "idle");
    const double phase = wanted.Number("frame") / wanted.Number("frames", 4);
    // The wave is moved from -1..1 to 0..1, so four frames breathe 0.5, 1, 0.5 and 0. Speaking
    // takes the frame modulo 2: the mouth is shut on even frames and open on odd ones.
    const Look look{(Wave(phase) + 1) / 2, act == "speak" ? std::fmod(wanted.Number("frame"), 2) : 0,
                    act == "glance" ? -1. : 0., act == "wink", act == "blink"};
    const bool bust = wanted.Is("bust");  // a portrait with a background of its own
    if (bust)
        c.New()
            .Rect(0, 0, c.w, c.h)
            .Fill(Paint::Around(c.w / 2, c.h * 0.4, c.w * 0.8, {Color::Hex(0xF3DFA8), Color::Hex(0xC98A3A)}));
    // A portrait is scaled by its width alone. Otherwise the tighter side decides; if that is the
    // height, the canvas ends 0.665 * 360 = 239.4 units below the origin and cuts off the
    // counter's foot at 244.
    c.At(c.w / 2, c.h * (bust ? 0.56 : 0.335), bust ? c.w / 210 : std::min(c.w / 240, c.h / 360), 0, [&] {
        if (!wanted.Is("head")) HostessBody(c, look.breath);
        // The head rises 2.5 against the body's 3, so the two move slightly against each other. It
        // follows the body because the neck lies over the collar.
        c.At(0, -look.breath * 2.5, 1, act == "speak" ? 2 : 0, [&] { HostessHead(c, look); });
        if (!wanted.Is("head") && !bust) HostessCounter(c);
    });
}

// The program's name under a hand of cards. stage in: the hand opens; shine: a light passes over the name; out: both
// fade.
void Intro(Canvas& c, const Wanted& wanted) {
    const std::string stage = wanted.Text("stage");
    // Dividing by one less than the count lets the last frame reach exactly 1, since a stage ends
    // there instead of looping: frame 9 of 10 gives 9 / 9.
    const double phase = wanted.Number("frame") / (wanted.Number("frames") - 1), x = c.w / 2;
    // The hand opens fast and then slows: phase 0.5 already gives 1 - 0.125 = 0.875. At phase 1
    // size and opening are both 1, which is where the other stages take over.
    const double open = stage == "in" ? 1 - std::pow(1 - phase, 3) : 1,
                 size = stage == "out" ? 1 + 0.12 * phase : 0.7 + 0.3 * open;
    // Coming in, the opacity starts at 0.25 and is full once `open` reaches 0.5. Going out, it
    // ends at 0.15, not at zero.
    c.Faint(stage == "out" ? 1 - phase * 0.85 : std::min(1., 0.25 + open * 1.5), [&] {
        c.At(x, c.h * 0.36, size * 1.18, 0, [&] { Fan(c, 5, 3 + 17 * open); });
        c.At(x, c.h * 0.78, size, 0, [&] { Lettering(c, "PARLOUR", 0, 0, 92, 480, "gold"); });
    });
    if (stage != "shine") return;
    // Repeats the place and size of the lettering above, so that the letters bound the light. A
    // change to one must be made to the other.
    c.New().Words("PARLOUR", x, c.h * 0.78, 92, 480, Face::kExtraBold);
    c.Inside([&] {
        // The slanted band runs from -0.15 to 1.15 of the width. On a canvas 600 wide it starts at
        // -90 and ends at 690, beyond the edges both times.
        const double at = c.w * (phase * 1.3 - 0.15);
        c.New().Poly({{at, 0}, {at + 44, 0}, {at - 6, c.h}, {at - 50, c.h}}).Fill(kWhite.Alpha(0.65));
    });
}

// Shows whether twos are high or low.
void TwoSign(Canvas& c, const Wanted& wanted) {
    const bool down = wanted.Is("down");
    // Four frames make one loop: the badge is shifted by 0, 4, 0 and -4.
    const double sway = Wave(wanted.Number("frame") / 4) * 4, x = 33;
    c.New().Round(x - 30, 12, 60, 82, 8).Shadow(4, 3).Fill(Paint::Down(12, 94, {kWhite, kCream})).Stroke(2, kSand);
    c.New().Words("2", x, 43, 54, 0, Face::kExtraBold).Fill(kInk);
    // The four suits stand 13 apart around x, from 13.5 to 52.5. Odd places in "SHCD" are H and D,
    // hence the red.
    for (int i = 0; i < 4; ++i) Suit(c.New(), "SHCD"[i], x - 19.5 + i * 13, 80, 11).Fill(i % 2 ? kRed : kInk);
    const double y = c.h / 2 + sway, beside = x + 38;
    c.New().Circle(beside, y, 16).Shadow(2, 1).Fill(down ? kRed : kGreen).Stroke(2.2, kIvory);
    Glyph(c, down ? "arrow_down" : "arrow_up", beside, y, 24, kIvory);
}

}  // namespace

void Snail(Canvas& c, Color shell, double phase, Mood mood) {
    const double push = Wave(phase);
    c.At(0, 0, 1, 0, [&] {
        // Scaling around y 58 keeps the foot on the ground while the snail stretches. At a push of
        // 1 it is 1.035 times as wide and 0.97 times as high. The outer At keeps these raw cairo
        // changes from reaching later drawings.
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
    // The snail goes through SnailPicture because Snail takes plain values, not a `Wanted`.
    return {{"snail", SnailPicture}, {"hostess", Hostess}, {"intro", Intro}, {"twosign", TwoSign}};
}
