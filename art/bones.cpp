// Domino bones and dice.
#include <algorithm>
#include <cmath>

#include "painters.h"

namespace {

using namespace Tone;

// For the coloured set: one colour for each number.
constexpr Color kPipColors[] = {kInk,
                                Color::Hex(0x2A7FB8),
                                Color::Hex(0x2E9A5B),
                                Color::Hex(0xC8402F),
                                Color::Hex(0x7A4FA3),
                                Color::Hex(0xD9821B),
                                Color::Hex(0x1D4E6B)};

constexpr double kLip = 0.055;  // visible height of a bone's lower side, as a share of its width

// count runs from 0 to 6; a coloured half uses it as the index into kPipColors.
void Half(Canvas& c, double x, double y, double size, int count, bool colored) {
    const double step = size * 0.29, r = size * 0.095;
    const auto pip = [&](double u, double v) {
        c.New().Circle(x + u * step, y + v * step, r).Fill(colored ? kPipColors[count] : kInk);
        c.New().Circle(x + u * step, y + v * step + r * 0.25, r * 0.72).Fill(kWhite.Alpha(0.16));
    };
    // Each test adds to the ones before: 5 is the centre and both diagonals, while 6 has no centre
    // but the middle of both sides.
    if (count % 2) pip(0, 0);
    if (count > 1) pip(-1, -1), pip(1, 1);
    if (count > 3) pip(1, -1), pip(-1, 1);
    if (count > 5) pip(-1, 0), pip(1, 0);
}

// The body of a bone. Without a lip it is seen from straight above.
void Body(Canvas& c, double x, double y, double w, double h, const Paint& face, Color edge, double lip) {
    const double r = w * 0.14;
    c.New().Round(x, y, w, h, r).Fill(edge);
    // Stops short of the bottom by lip, so a strip of the edge colour stays visible as the bone's
    // lower side.
    c.New().Round(x, y, w, h - lip, r).Fill(face).Stroke(1, edge);
    c.New().Round(x + 2, y + 2, w - 4, h - lip - 4, r - 1.5).Stroke(1.6, kWhite.Alpha(0.55));
}

// A bone: a= is its upper half, b= its lower half.
void BonePicture(Canvas& c, const Wanted& wanted) {
    int a = static_cast<int>(wanted.Number("a")), b = static_cast<int>(wanted.Number("b"));
    if (wanted.Is("number")) {  // one of the 28 bones, from 0 on: 0-0, 0-1 ... 5-6, 6-6
        int left = static_cast<int>(wanted.Number("number"));
        // Row a holds the 7 - a bones from a-a to a-6. Number 8 skips the 7 bones of row 0, has 1
        // left in row 1 and gives 1-2. The number must be from 0 to 27, as there is no row after
        // 6-6.
        for (a = 0; left > 6 - a; ++a) left -= 7 - a;
        b = a + left;
    }
    Bone(c, 1, 1, c.w - 2, c.h - 2, a, b, wanted.Is("colored"), wanted.Is("flat"));
}

// The part below a bone's face, which shows how thick the bone is.
void BonePad(Canvas& c, const Wanted&) { c.New().Round(1, 1, c.w - 2, c.h - 2, c.w * 0.14).Fill(Color::Hex(0xA99A74)); }

void BoneBack(Canvas& c, const Wanted& wanted) {
    const Color color = wanted.Tint("tint", kGreen);
    Body(c, 1, 1, c.w - 2, c.h - 2, Paint::Down(0, c.h, {Lighter(color, 0.25), color}), Darker(color, 0.5),
         wanted.Is("flat") ? 0 : c.w * kLip);
    // The frame leaves 0.14 of the width at the top and sides but 0.2 at the bottom, where the lip
    // takes up 0.055.
    c.New().Round(c.w * 0.14, c.w * 0.14, c.w * 0.72, c.h - c.w * 0.34, c.w * 0.08).Stroke(1.6, kLightGold.Alpha(0.8));
    Suit(c.New(), 'D', c.w / 2, c.h / 2 - 2, c.w * 0.5).Fill(kLightGold);
}

void DiePicture(Canvas& c, const Wanted& wanted) {
    Die(c, c.w / 2, c.h / 2, std::min(c.w, c.h) * wanted.Number("share", 0.86),
        static_cast<int>(wanted.Number("count", 1)), wanted.Number("turn"), wanted.Tint("tint", kIvory));
}

// A die in the air: another face and angle in each frame.
void Tumble(Canvas& c, const Wanted& wanted) {
    static const int faces[] = {3, 6, 2, 5, 1, 4, 6, 3, 5};
    // The 9 is the length of faces. Nine turns of 40 degrees make a full circle, so the step from
    // frame 8 (345 degrees) back to frame 0 (25) is like the others.
    const int frame = static_cast<int>(wanted.Number("frame")) % 9;
    Die(c, c.w / 2, c.h / 2, std::min(c.w, c.h) * 0.9, faces[frame], 25 + frame * 40, kIvory);
}

}  // namespace

void Bone(Canvas& c, double x, double y, double w, double h, int a, int b, bool colored, bool flat) {
    const Color light = Color::Hex(0xFFFEFA), edge = Color::Hex(0xA08F68);
    const double lip = flat ? 0 : w * kLip;
    Body(c, x, y, w, h, Paint::Down(y, y + h, {light, flat ? Color::Hex(0xFBF6E9) : Color::Hex(0xF3EAD4)}), edge, lip);
    // The line and the pips are centred on the face without the lip: a bone of 100 by 200 has a
    // lip of 5.5, a face of 194.5 and halves of 97.25.
    const double face = h - lip, half = face / 2;
    c.New().Round(x + w * 0.12, y + half - 1.2, w * 0.76, 2.4, 1).Fill(Color::Hex(0xB7A67E));
    Half(c, x + w / 2, y + half * 0.5 + 1, w, a, colored);
    Half(c, x + w / 2, y + half * 1.5 - 1, w, b, colored);
}

void Die(Canvas& c, double x, double y, double size, int count, double turn, Color color) {
    // The sum is at most 3. Ivory has about 2.85 and counts as light; green has 1.14, so its pips
    // are ivory.
    const bool dark = color.r + color.g + color.b < 2;
    c.At(x, y, 1, turn, [&] {
        // A turned die needs more room. With its rounded corners it spans 1.25 sides at 45
        // degrees, and 1.25 * 0.78 = 0.97 keeps it within size.
        const double s = size * (turn != 0 ? 0.78 : 1);
        c.New().Round(-s / 2, -s / 2, s, s, s * 0.2).Shadow(s * 0.06, s * 0.05).Fill(Darker(color, 0.35));
        c.New()
            .Round(-s / 2, -s / 2, s, s * 0.94, s * 0.2)
            .Fill(Paint::Down(-s / 2, s / 2, {Lighter(color, 0.6), color}));
        c.New().Round(-s * 0.42, -s * 0.43, s * 0.84, s * 0.8, s * 0.16).Stroke(1.5, kWhite.Alpha(0.5));
        const double step = s * 0.25, r = s * (count == 1 ? 0.14 : 0.088);
        const auto pip = [&](double u, double v) {
            // The face ends 0.06 above the die's lower edge, so its middle lies 0.03 above the
            // origin.
            c.New().Circle(u * step, v * step - s * 0.03, r).Fill(count == 1 && !dark ? kRed : dark ? kIvory : kInk);
        };
        if (count % 2) pip(0, 0);
        if (count > 1) pip(-1, -1), pip(1, 1);
        if (count > 3) pip(1, -1), pip(-1, 1);
        if (count > 5) pip(-1, 0), pip(1, 0);
    });
}

// The painters are private to this file and get out only through this list, whereas Bone and Die
// can be called directly.
Painters BonePainters() {
    return {
        {"bone", BonePicture}, {"boneback", BoneBack}, {"bonepad", BonePad}, {"die", DiePicture}, {"tumble", Tumble}};
}
