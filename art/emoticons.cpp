// Faces that players send, and the things that they throw at each other.
#include <algorithm>
#include <cmath>
#include <numbers>

#include "painters.h"

namespace {

using namespace Tone;

// Draws faces and things to throw, both picked by an id from 1 to 24, and the tabs that show
// samples of them. For a face, FaceOf names the features, DrawFace puts them together around the
// origin, and FacePicture adds the movement. For a thing, ThingOf gives a drawing function and a
// splash colour, and ThingPicture scales, turns and fades it by stage. The order of the two tables
// is what gives the ids their meaning. Flame is shared with other pictures.
constexpr Color kBrown = Color::Hex(0x5B3413), kTear = Color::Hex(0x59B7EA);

// A sine that takes a phase instead of an angle: 0 at 0, 1 at 0.25, -1 at 0.75 and 0 again at 1,
// so movements built on it close into a loop.
double Wave(double phase) { return std::sin(phase * 2 * std::numbers::pi); }

// The features of a face. `move`: b bobs, s shakes, t tilts, g grows and shrinks.
struct Features {
    // These words are matched by Eye, Mouth and Extra. A word that Eye does not know gives plain
    // dots, and Extra draws nothing for one, which is how the empty text works; Mouth throws for
    // an unknown word.
    const char* eyes;
    const char* mouth;
    const char* extra;
    char move;
    // Rows of the table that leave out the colour get this one.
    Color color = kGold;
};
const Features& FaceOf(int id) {
    // The first row is id 1. A row put in between would change the faces of the ids after it.
    static const Features faces[] = {{"happy", "laugh", "", 'b'},
                                     {"sad", "sad", "tears", 's'},
                                     {"heart", "smile", "hearts", 'g'},
                                     {"angry", "flat", "steam", 's', Color::Hex(0xF0705A)},
                                     {"wink", "tongue", "", 't'},
                                     {"cool", "smile", "", 't'},
                                     {"wide", "o", "exclaim", 'g'},
                                     {"cross", "wave", "stars", 't'},
                                     {"star", "laugh", "coins", 'b'},
                                     {"dot", "flat", "question", 't'},
                                     {"wink", "kiss", "hearts", 'g'},
                                     {"closed", "o", "sleep", 'b'},
                                     {"happy", "smile", "hat", 'b'},
                                     {"dot", "smile", "thumb", 't'},
                                     {"happy", "smile", "blush", 'b'},
                                     {"dot", "wave", "sweat", 's'},
                                     {"angry", "grin", "fire", 's', Color::Hex(0xF39A3C)},
                                     {"sad", "flat", "cloud", 'b', Color::Hex(0x9DB9D6)},
                                     {"happy", "laugh", "tears", 's'},
                                     {"star", "smile", "crown", 'g'},
                                     {"dot", "tongue", "coins", 'b'},
                                     {"cross", "o", "skull", 's', Color::Hex(0xD9D4C8)},
                                     {"dot", "smile", "hand", 't'},
                                     {"heart", "laugh", "stars", 'g'}};
    // The limit is written out, so it must change together with the length of the table. Undrawn
    // tells the caller that there is no picture for this id.
    if (id < 1 || id > 24) throw Undrawn();
    return faces[id - 1];
}

void Eye(Canvas& c, std::string_view kind, double x, bool right) {
    const double y = -7;
    if (kind == "happy") {
        c.New();
        cairo_move_to(c.cr, x - 7, y + 3), cairo_curve_to(c.cr, x - 4, y - 7, x + 4, y - 7, x + 7, y + 3);
        c.Stroke(4, kBrown);
    } else if (kind == "closed" || (kind == "wink" && right)) {
        // A wink closes just the right eye; the left one falls through to the last branch and
        // becomes a dot.
        c.New();
        cairo_move_to(c.cr, x - 7, y - 1), cairo_curve_to(c.cr, x - 4, y + 6, x + 4, y + 6, x + 7, y - 1);
        c.Stroke(4, kBrown);
    } else if (kind == "heart") {
        Suit(c.New(), 'H', x, y, 19).Fill(kRed);
    } else if (kind == "star") {
        c.New().Star(x, y, 5, 11, 5).Fill(kWhite).Stroke(2.4, kBrown);
    } else if (kind == "cross") {
        Glyph(c, "cross", x, y, 24, kBrown);
    } else if (kind == "cool") {
        // One lens and half of the bar above. The left bar runs from -14 to 4 and the right one
        // from -4 to 14, so they overlap in the middle and join the two lenses.
        c.New().Round(x - 12, y - 8, 24, 15, 6).Rect(right ? -4 : x, y - 7, right ? x + 4 : -x + 4, 4).Fill(kInk);
        c.New().Round(x - 9, y - 5, 8, 3.5, 1.5).Fill(kWhite.Alpha(0.6));
    } else {
        const double r = kind == "wide" ? 8 : 5.4;
        if (kind == "wide") c.New().Circle(x, y, r + 2.5).Fill(kWhite).Stroke(1.6, kBrown);
        c.New().Oval(x, y, kind == "wide" ? 4 : r * 0.85, kind == "wide" ? 4 : r * 1.15).Fill(kBrown);
        // Only angry and sad eyes have brows. For the left angry eye, the brow goes from -23.5 at
        // the outer end to -16.5 near the nose; the right eye flips the sign to mirror it, and sad
        // brows slope the other way.
        const double tilt = kind == "angry" ? 5 : kind == "sad" ? -4 : 0;
        if (tilt == 0) return;
        c.New();
        cairo_move_to(c.cr, x - 8, y - 12 - (right ? -tilt : tilt) * 0.7 - 1),
            cairo_line_to(c.cr, x + 8, y - 12 + (right ? -tilt : tilt) * 0.7 - 1);
        c.Stroke(4, kBrown);
    }
}

void Mouth(Canvas& c, std::string_view kind) {
    // The three open mouths share one shape. A laugh shows the tongue, a grin the teeth, and
    // `tongue` shows both, with the tongue larger and lower.
    if (kind == "laugh" || kind == "tongue" || kind == "grin") {
        c.New().Shape("M -18 8 L 18 8 C 16 32 -16 32 -18 8 Z").Fill(Color::Hex(0x7E2A1C));
        if (kind != "laugh") c.New().Shape("M -16 9.5 L 16 9.5 L 15 15 L -15 15 Z").Fill(kWhite);
        if (kind != "grin")
            c.New().Oval(0, kind == "tongue" ? 24 : 22, 8, kind == "tongue" ? 10 : 5).Fill(Color::Hex(0xF0705A));
        return;
    }
    if (kind == "o") {
        c.New().Oval(0, 17, 7, 9).Fill(Color::Hex(0x7E2A1C));
        return;
    }
    // Mouths made of a single line. A word that is missing here makes at() below throw
    // std::out_of_range, so a new mouth needs an entry or a branch above.
    static const std::map<std::string_view, const char*> lines{
        {"smile", "M -16 11 C -9 23 9 23 16 11"},
        {"sad", "M -14 21 C -7 11 7 11 14 21"},
        {"flat", "M -13 16 L 13 16"},
        {"wave", "M -15 16 C -10 10 -6 10 0 16 C 6 22 10 22 15 16"},
        {"kiss", "M -2 9 C 8 10 8 15 1 16 C 8 17 8 22 -2 23"}};
    c.New().Shape(lines.at(kind)).Stroke(4.4, kBrown);
}

// Three copies of a small thing that rise one after another.
void Rising(double phase, const std::function<void(double x, double y, double alpha)>& draw) {
    for (int i = 0; i < 3; ++i) {
        // The copies are a third of the way apart and start again at 0 after reaching 1. At phase
        // 0.5 they stand at 0.5, 0.83 and 0.17.
        const double at = std::fmod(phase + i / 3., 1.);
        // A copy climbs from -8 to -48 and stays fully visible until a little over half way. It
        // has faded to nothing when it starts again, so the jump back down is not seen.
        draw((i - 1) * 27 + Wave(at) * 4, -8 - at * 40, std::min(1., (1 - at) * 2.2));
    }
}

void Extra(Canvas& c, std::string_view kind, double phase) {
    // Signs that share one form, a disc beside the head that swings by up to 14 degrees. The first
    // text is the extra's name, the second the glyph: a thumb is shown as a check mark.
    static const std::map<std::string_view, std::pair<const char*, Color>> beside{{"exclaim", {"exclaim", kRed}},
                                                                                  {"question", {"question", kBlue}},
                                                                                  {"thumb", {"check", kGreen}},
                                                                                  {"hand", {"hand", kIvory}},
                                                                                  {"skull", {"skull", kInk}}};
    if (const auto sign = beside.find(kind); sign != beside.end()) {
        c.At(33, -30, 1, Wave(phase) * 14, [&] {
            c.New().Circle(0, 0, 15).Fill(kind == "hand" ? kFelt : kWhite).Stroke(2, kBrown);
            Glyph(c, sign->second.first, 0, 0, 24, sign->second.second);
        });
    } else if (kind == "tears") {
        // The remainder by 0.5 makes the tears fall twice per round, 22 units each time.
        for (const double x : {-22., 22.}) c.New().Oval(x, 4 + std::fmod(phase, 0.5) * 44, 4.5, 8).Fill(kTear);
    } else if (kind == "hearts") {
        Rising(phase, [&](double x, double y, double alpha) { Suit(c.New(), 'H', x, y, 17).Fill(kRed.Alpha(alpha)); });
    } else if (kind == "coins") {
        Rising(phase, [&](double x, double y, double alpha) { c.Faint(alpha, [&] { Coin(c, x, y, 8.5); }); });
    } else if (kind == "stars") {
        for (int i = 0; i < 4; ++i) {
            // Four stars circle the top of the head a quarter turn apart, on a path 38 wide but
            // only 9 high to each side, so that it looks tilted.
            const double turn = (phase + i / 4.) * 2 * std::numbers::pi;
            c.New().Star(38 * std::cos(turn), -30 + 9 * std::sin(turn), 5, 8, 3.6).Fill(kLightGold).Stroke(1.2, kBrown);
        }
    } else if (kind == "steam" || kind == "cloud") {
        for (const double side : {-1., 1.})
            c.New()
                .Circle(side * (36 + phase * 6), -22 - phase * 10, 7 + phase * 3)
                .Fill(Color::Hex(0xDCE6EA).Alpha(1 - phase * 0.6))
                .Stroke(1.6, Color::Hex(0x7C919C).Alpha(1 - phase * 0.6));
    } else if (kind == "sleep") {
        Rising(phase, [&](double x, double y, double alpha) {
            // Halving x draws the letters closer together, and the 20 puts them beside the head.
            c.New().Words("Z", 20 + x * 0.5, y, 17, 0, Face::kExtraBold).Fill(kBlue.Alpha(alpha));
        });
    } else if (kind == "sweat") {
        c.New().Shape("M 30 -26 C 40 -10 36 -4 30 -4 C 24 -4 20 -10 30 -26 Z").Fill(kTear);
    } else if (kind == "blush") {
        for (const double x : {-25., 25.}) c.New().Oval(x, 6, 8, 5).Fill(kRed.Alpha(0.35 + 0.25 * phase));
    } else if (kind == "crown") {
        c.At(0, -37, 1, Wave(phase) * 5,
             [&] { Glyph(c, "crown", 0, 1.5, 40, kBrown), Glyph(c, "crown", 0, 0, 38, kLightGold); });
    } else if (kind == "hat") {
        c.New().Poly({{-17, -30}, {17, -30}, {2, -62}}).Fill(kBlue).Stroke(2, kBrown);
        c.New().Circle(2, -61, 5).Fill(kRed);
    } else if (kind == "fire") {
        // The offsets of about a third keep the three flames from rising together.
        for (int i = 0; i < 3; ++i) Flame(c, (i - 1) * 17., -30, 24 + 7 * Wave(phase + i * 0.33));
    }
}

void DrawFace(Canvas& c, const Features& face, double phase) {
    // Draws around the origin with a radius of 38; the caller sets place, size and tilt. The
    // features follow the head, so they lie on top of it, and the phase only reaches the extras.
    c.New().Circle(0, 0, 38).Shadow(5, 3).Fill(
        Paint::Around(-10, -16, 62, {Lighter(face.color, 0.6), face.color, Darker(face.color, 0.22)}));
    c.Stroke(2.6, Darker(face.color, 0.5));
    for (const double x : {-14., 14.}) Eye(c, face.eyes, x, x > 0);
    Mouth(c, face.mouth);
    Extra(c, face.extra, phase);
}

void FacePicture(Canvas& c, const Wanted& wanted) {
    const Features& face = FaceOf(static_cast<int>(wanted.Number("id")));
    // Divided by the number of frames, not by one less: with 6 frames the last has phase 5/6, and
    // the next round begins at 0. Reaching 1 would show the same pose twice in a row.
    const double phase = (wanted.Number("frame") - 1) / wanted.Number("frames", 6), wave = Wave(phase);
    const double size = c.w / 112 * (face.move == 'g' ? 1 + wave * 0.05 : 1);
    // The shifts are added outside the scaling, so they stay at 2.5 and 3 whatever the size of the
    // face. The face sits below the middle, at 0.57 of the height, which leaves room for the
    // extras above it.
    c.At(c.w / 2 + (face.move == 's' ? wave * 2.5 : 0), c.h * 0.57 + (face.move == 'b' ? wave * 3 : 0), size,
         face.move == 't' ? wave * 8 : 0, [&] { DrawFace(c, face, phase); });
}

// ---- things to throw; each in a field of 100 × 100 around the middle ----

void Bottle(Canvas& c) {
    c.At(0, 0, 1, 18, [&] {
        c.New().Shape(
            "M -7 -44 L 7 -44 L 7 -22 C 7 -12 17 -10 17 4 L 17 44 L -17 44 L -17 4 C -17 -10 -7 -12 -7 -22 Z");
        c.Fill(Paint::Across(-17, 17, {Color::Hex(0x3FA877), Color::Hex(0x1A5E3F)})).Stroke(2.5, kNight);
        c.New().Round(-8, -46, 16, 20, 4).Fill(kGold);
        c.New().Round(-17, 8, 34, 22, 2).Fill(kIvory);
        c.New().Star(0, 19, 5, 8, 3.6).Fill(kGold);
    });
}
void Tiara(Canvas& c) {
    // A darker and larger copy below serves as the edge, as several other things drawn from glyphs
    // do it.
    Glyph(c, "crown", 0, 3, 92, kDarkGold), Glyph(c, "crown", 0, 0, 90, Paint::Down(-40, 40, {kLightGold, kGold}));
}
void Puppy(Canvas& c) {
    const Color fur = Color::Hex(0xD9A366);
    c.New().Oval(0, 4, 34, 31).Fill(Paint::Down(-30, 34, {Lighter(fur, 0.3), fur})).Stroke(2.4, kBrown);
    for (const double side : {-1., 1.}) {
        // The ears come after the head and hang over its sides, turned by 14 degrees in opposite
        // directions.
        c.At(side * 31, -8, 1, side * -14,
             [&] { c.New().Oval(0, 6, 10, 22).Fill(Color::Hex(0x8A5A2B)).Stroke(2.2, kBrown); });
        c.New().Oval(side * 12, -3, 4.4, 5.6).Fill(kInk);
    }
    c.New().Oval(0, 16, 15, 11).Fill(kIvory);
    c.New().Oval(0, 10, 6.5, 4.8).Fill(kInk);
    c.New().Oval(0, 27, 5, 7).Fill(Color::Hex(0xF0705A));
}
void Rocket(Canvas& c) {
    c.At(0, 0, 1, 40, [&] {
        c.New()
            .Shape("M 0 -46 C 16 -30 14 6 12 20 L -12 20 C -14 6 -16 -30 0 -46 Z")
            .Fill(Paint::Across(-14, 14, {kWhite, Color::Hex(0xCFD4D6)}))
            .Stroke(2.4, kInk);
        c.New()
            .Shape(
                "M 0 -46 C 8 -38 11 -30 12 -22 L -12 -22 C -11 -30 -8 -38 0 -46 Z M -12 2 L -24 24 L -11 20 Z M 12 2 L "
                "24 24 L 11 20 Z")
            .Fill(kRed)
            .Stroke(2, kInk);
        c.New().Circle(0, -8, 6.5).Fill(kBlue).Stroke(2, kInk);
        // The negative height makes the flame point down, out of the tail.
        Flame(c, 0, 22, -28);
    });
}
void Rose(Canvas& c) {
    c.New().Shape("M 0 0 C 4 18 2 32 -4 46").Stroke(5, kGreen);
    c.New().Shape("M 0 26 C 10 12 24 14 28 20 C 20 30 8 30 0 26 Z").Fill(kGreen);
    // Six petals, 60 degrees apart, turn around the point 0, -14. The disc that follows hides
    // where they meet.
    for (int i = 0; i < 6; ++i)
        c.At(0, -14, 1, i * 60,
             [&] { c.New().Oval(0, -15, 13, 15).Fill(Color::Hex(0xE0503F)).Stroke(1.6, Color::Hex(0x8E2318)); });
    c.New().Circle(0, -14, 12).Fill(Color::Hex(0xF47A62)).Stroke(1.6, Color::Hex(0x8E2318));
    c.New().Shape("M -6 -14 C -4 -22 8 -20 6 -12 C 4 -6 -4 -8 -2 -13").Stroke(2.6, Color::Hex(0x8E2318));
}
void WaterPistol(Canvas& c) {
    c.New().Shape(
        "M -40 -18 L 26 -18 L 26 -10 L 42 -10 L 42 0 L 14 2 L 8 14 L -8 14 L -14 40 L -36 38 L -28 4 L -40 2 Z");
    c.Fill(Paint::Down(-18, 40, {Color::Hex(0x6CD3A0), kGreen})).Stroke(2.6, kNight);
    c.New().Round(-24, -34, 34, 16, 7).Fill(kTear).Stroke(2.4, kNight);
    c.New().Round(40, -12, 8, 14, 2).Fill(kRed);
}
void Heart(Canvas& c) {
    Suit(c.New(), 'H', 0, 2, 80)
        .Fill(Paint::Down(-38, 40, {Color::Hex(0xFF8A78), kRed}))
        .Stroke(3, Color::Hex(0x7E1D12));
    c.At(-18, -16, 1, -35, [&] { c.New().Oval(0, 0, 10, 5.5).Fill(kWhite.Alpha(0.7)); });
}
void Bucket(Canvas& c) {
    c.New().Shape("M -26 -18 C -26 -52 26 -52 26 -18").Stroke(3.6, kGrey);
    c.New()
        .Shape("M -30 -18 L 30 -18 L 23 40 L -23 40 Z")
        .Fill(Paint::Across(-30, 30, {kWhite, Color::Hex(0xB9C0C2)}))
        .Stroke(2.6, kInk);
    c.New().Oval(0, -18, 30, 9).Fill(kViolet).Stroke(2.6, kInk);
    c.New()
        .Shape("M -29 -14 L 8 -10 C 8 8 2 12 0 2 C -2 -6 -8 -2 -9 8 C -10 20 -20 20 -20 6 C -20 -4 -26 -2 -29 -14 Z")
        .Fill(kViolet);
}
void WaterBalloon(Canvas& c) {
    c.New()
        .Shape("M 0 -32 C 36 -30 38 36 0 40 C -38 36 -36 -30 0 -32 Z")
        .Fill(Paint::Around(-10, -8, 56, {Color::Hex(0xC8ECFF), kTear, kBlue}))
        .Stroke(2.4, Color::Hex(0x1D4E6B));
    c.New().Poly({{-8, -42}, {8, -42}, {0, -30}}).Fill(kBlue);
    c.New().Oval(-13, -8, 6, 11).Fill(kWhite.Alpha(0.7));
}
void YellowCard(Canvas& c) {
    c.At(0, 0, 1, 10, [&] {
        c.New()
            .Round(-27, -40, 54, 78, 7)
            .Shadow(5, 3)
            .Fill(Paint::Down(-40, 40, {kLightGold, kGold}))
            .Stroke(3, kDarkGold);
        c.New().Words("!", 0, 0, 56, 0, Face::kExtraBold).Fill(kBrown);
    });
}
void AlarmClock(Canvas& c) {
    // Bells and feet come first, so that the round case covers their inner ends.
    for (const double side : {-1., 1.}) {
        c.New().Circle(side * 24, -30, 13).Fill(kGold).Stroke(2.4, kInk);
        c.New(), cairo_move_to(c.cr, side * 20, 30), cairo_line_to(c.cr, side * 30, 42), c.Stroke(6, kInk);
    }
    c.New().Circle(0, 4, 35).Fill(kRed).Stroke(2.6, kInk);
    c.New().Circle(0, 4, 26).Fill(kIvory);
    c.New().Shape("M 0 4 L 0 -14 M 0 4 L 13 10").Stroke(5, kInk);
}
void Thumb(Canvas& c) {
    c.New().Shape(
        "M -18 -2 C -6 -12 -6 -24 -5 -38 C -4 -48 12 -46 12 -32 C 12 -20 10 -14 8 -8 L 30 -8 C 40 -8 40 6 32 7 C 38 10 "
        "36 21 29 21 "
        "C 34 25 30 34 24 34 C 26 40 20 44 14 44 L -4 44 C -12 44 -14 40 -18 38 Z");
    c.Fill(Paint::Down(-44, 44, {kLightGold, kGold})).Stroke(3, kBrown);
    c.New().Round(-40, -6, 20, 48, 4).Fill(kFelt).Stroke(2.6, kNight);
}
void Tomato(Canvas& c) {
    c.New()
        .Oval(0, 6, 36, 31)
        .Fill(Paint::Around(-12, -8, 58, {Color::Hex(0xFF9C86), kRed, Color::Hex(0x8E2318)}))
        .Stroke(2.4, Color::Hex(0x5E140B));
    c.New().Star(0, -22, 5, 20, 7).Fill(kGreen).Stroke(2, kNight);
}
void Egg(Canvas& c) {
    c.New()
        .Shape("M 0 -40 C 30 -34 40 38 0 40 C -40 38 -30 -34 0 -40 Z")
        .Fill(Paint::Around(-10, -10, 60, {kWhite, kCream, kSand}))
        .Stroke(2.4, kBrown);
}
void Lips(Canvas& c) {
    c.New()
        .Shape("M -42 0 C -28 -26 -12 -26 0 -14 C 12 -26 28 -26 42 0 C 26 34 -26 34 -42 0 Z")
        .Fill(Paint::Down(-24, 30, {Color::Hex(0xF47A62), kRed}))
        .Stroke(2.6, Color::Hex(0x7E1D12));
    c.New().Shape("M -42 0 C -20 4 -10 -4 0 2 C 10 -4 20 4 42 0").Stroke(4, Color::Hex(0x7E1D12));
}
void MoneyBag(Canvas& c) {
    Glyph(c, "money_bag", 0, 3, 96, kBrown), Glyph(c, "money_bag", 0, 0, 92, Paint::Down(-44, 44, {kLightGold, kGold}));
}
// The light copy is 7 units larger and shares the same middle, so an even rim separates the black
// bomb from a dark ground.
void Bomb(Canvas& c) { Glyph(c, "bomb", 0, 0, 98, kIvory), Glyph(c, "bomb", 0, 0, 91, kInk); }
void Hammer(Canvas& c) {
    c.At(0, 0, 1, 35, [&] {
        c.New().Round(-5, -14, 10, 58, 4).Fill(Color::Hex(0xB87A45)).Stroke(2.4, kBrown);
        c.New()
            .Round(-30, -40, 60, 30, 8)
            .Fill(Paint::Down(-40, -10, {Color::Hex(0xFF8A78), kRed}))
            .Stroke(2.6, Color::Hex(0x5E140B));
    });
}
void Coffee(Canvas& c) {
    c.New().Shape("A 26 8 14 -90 90").Stroke(7, kIvory);
    c.New()
        .Shape("M -32 -14 L 28 -14 L 22 36 L -26 36 Z")
        .Fill(Paint::Across(-32, 28, {kWhite, kCream}))
        .Stroke(2.4, kBrown);
    c.New().Oval(-2, -14, 30, 7).Fill(Color::Hex(0x6B3E1E)).Stroke(2.2, kBrown);
    c.New().Shape("M -12 -24 C -20 -32 -4 -36 -12 -44 M 6 -24 C -2 -32 14 -36 6 -44").Stroke(4, kWhite.Alpha(0.8));
}
void Cake(Canvas& c) {
    c.New().Round(-36, -4, 72, 42, 7).Fill(Color::Hex(0xF3CFAA)).Stroke(2.4, kBrown);
    c.New()
        .Shape(
            "M -36 2 C -36 -14 36 -14 36 2 C 34 14 24 14 22 4 C 18 16 6 16 4 4 C 0 16 -14 16 -16 4 C -20 14 -34 14 -36 "
            "2 Z")
        .Fill(Color::Hex(0xF48C9A))
        .Stroke(2, kBrown);
    c.New().Round(-4, -34, 8, 24, 2).Fill(kBlue);
    // The flame starts 2 units below the top of the candle, so no gap shows between them.
    Flame(c, 0, -32, 15);
}
void Present(Canvas& c) {
    // The ribbon lies under both glyphs, and its gold shows only where they leave an opening.
    c.New().Round(-6, -18, 12, 56, 2).Fill(kGold);  // the ribbon, seen through a gap in the gift
    Glyph(c, "gift", 0, 3, 94, kNight), Glyph(c, "gift", 0, 0, 90, Paint::Down(-44, 44, {Color::Hex(0xF0705A), kRed}));
}
void Cup(Canvas& c) {
    Glyph(c, "trophy", 0, 3, 94, kBrown), Glyph(c, "trophy", 0, 0, 90, Paint::Down(-44, 44, {kLightGold, kGold}));
}
void ThrownDie(Canvas& c) { Die(c, 0, 0, 84, 6, 14, kIvory); }
void SlowSnail(Canvas& c) {
    c.At(0, 6, 0.46, 0, [&] { Snail(c, kGreen, 0, Mood::kSmile); });
}

struct Thing {
    // A plain function pointer: these drawings take nothing but the canvas, and ThingPicture
    // handles size, turn and fading for them.
    void (*draw)(Canvas&);
    Color splash;
};
const Thing& ThingOf(int id) {
    // Ids follow this order from 1, and TabPicture relies on it too: 7 is the heart and 21 the
    // present. Adding a thing means changing the limit below as well.
    static const Thing things[] = {{Bottle, kLightGold},
                                   {Tiara, kGold},
                                   {Puppy, kIvory},
                                   {Rocket, Color::Hex(0xFF8A3C)},
                                   {Rose, Color::Hex(0xF47A62)},
                                   {WaterPistol, kTear},
                                   {Heart, kRed},
                                   {Bucket, kViolet},
                                   {WaterBalloon, kTear},
                                   {YellowCard, kGold},
                                   {AlarmClock, kRed},
                                   {Thumb, kGold},
                                   {Tomato, kRed},
                                   {Egg, kLightGold},
                                   {Lips, kRed},
                                   {MoneyBag, kGold},
                                   {Bomb, Color::Hex(0xFF8A3C)},
                                   {Hammer, kIvory},
                                   {Coffee, Color::Hex(0x9C6A3E)},
                                   {Cake, Color::Hex(0xF48C9A)},
                                   {Present, kRed},
                                   {Cup, kGold},
                                   {ThrownDie, kIvory},
                                   {SlowSnail, kGreen}};
    if (id < 1 || id > 24) throw Undrawn();
    return things[id - 1];
}

// Drops that fly apart, and a ring that grows.
void Splash(Canvas& c, double phase, Color color) {
    // Full strength until phase 0.375, where (1 - 0.375) * 1.6 is 1; from there it fades to
    // nothing at 1.
    const double fade = std::clamp((1 - phase) * 1.6, 0., 1.);
    c.New().Circle(0, 0, 14 + 40 * phase).Stroke(8 * (1 - phase) + 0.5, color.Alpha(0.7 * fade));
    for (int i = 0; i < 11; ++i) {
        // Turns of 2.399 radians, about 137 degrees, spread the drops without visible rows, and
        // the sine varies how far they fly. The square root makes them burst out quickly and then
        // slow down.
        const double turn = i * 2.399, far = (16 + 42 * std::sqrt(phase)) * (0.7 + 0.3 * std::sin(i * 5.));
        const double r = (5 + 4 * std::cos(i * 3.)) * (1 - 0.6 * phase);
        c.New()
            .Circle(far * std::cos(turn), far * std::sin(turn) + phase * phase * 14, r)
            .Fill((i % 3 ? color : Lighter(color, 0.5)).Alpha(fade));
    }
}

// A thing to throw. stage 1: it appears; move: it flies; 2: it lands and bursts; none: the thing by itself.
void ThingPicture(Canvas& c, const Wanted& wanted) {
    const Thing& thing = ThingOf(static_cast<int>(wanted.Number("id")));
    const std::string stage = wanted.Text("stage");
    // From 0 on the first frame to 1 on the last. A single frame stays at 0, which also avoids
    // dividing by zero.
    const double phase = wanted.Number("frames") > 1 ? (wanted.Number("frame") - 1) / (wanted.Number("frames") - 1) : 0;
    double size = c.w / 124, turn = 0, alpha = 1;
    // The comma keeps both assignments under this condition. The thing grows from 0.15 to about
    // 1.1 of its size by phase 0.6, peaks at 0.7 and settles to 1.02, as 1.11 - 0.3 * 0.3 = 1.02,
    // while it wobbles twice.
    if (stage == "1")
        size *= phase < 0.6 ? 0.15 + 1.6 * phase : 1.11 - std::abs(phase - 0.7) * 0.3, turn = Wave(phase * 2) * 10;
    // All three assignments belong to this condition. The thing swells by a quarter and shrinks
    // back, its wobble dies down, and it stays opaque until two thirds of the way before it
    // vanishes.
    if (stage == "2")
        size *= 1 + 0.25 * std::sin(phase * 3.14), turn = Wave(phase * 2) * 12 * (1 - phase),
                                                   alpha = std::clamp(3 - 3 * phase, 0., 1.);
    if (stage == "move") turn = -12 + 24 * phase;
    // Drawn first, so the splash lies behind the thing. It keeps the plain scale and fades by
    // itself, apart from the thing's size and alpha.
    if (stage == "2") c.At(c.w / 2, c.h / 2, c.w / 124, 0, [&] { Splash(c, phase, thing.splash); });
    c.Faint(alpha, [&] { c.At(c.w / 2, c.h / 2, size, turn, [&] { thing.draw(c); }); });
}

// The tab of a page with faces or things that a player can send.
void TabPicture(Canvas& c, const Wanted& wanted) {
    // The ending of the requested name selects the bright version of the tab.
    const bool on = wanted.Ends("_OVER");
    const int page = static_cast<int>(wanted.Number("id"));
    c.New()
        .Round(2, 2, c.w - 4, c.h - 4, 14)
        .Fill(on ? Paint::Down(0, c.h, {kLightGold, kGold}) : Paint::Down(0, c.h, {kFelt, kDarkFelt}));
    c.Stroke(2, on ? kDarkGold : kNight.Alpha(0.5));
    c.At(c.w / 2, c.h / 2, c.h / 130, 0, [&] {
        // Page 1 shows the heart, or the first face; any other page shows the present, or the face
        // with the hat. A missing `face` picks the things, and the return skips the face.
        if (!wanted.Is("face")) return ThingOf(page == 1 ? 7 : 21).draw(c);
        DrawFace(c, FaceOf(page == 1 ? 1 : 13), 0);
    });
}

}  // namespace

void Flame(Canvas& c, double x, double y, double height) {
    // x, y is the foot of the flame. A negative height turns the flame over, so the width is taken
    // from the absolute value.
    const double w = std::abs(height) * 0.34;
    // Three flames inside one another with the same foot, red outside and light gold inside: at
    // height 50 they are 50, 36 and 21 high. The largest must come first, or it would cover the
    // others.
    for (const auto& [share, color] :
         {std::pair{1., Color::Hex(0xE8452A)}, {0.72, Color::Hex(0xFF9A2E)}, {0.42, kLightGold}}) {
        c.New();
        cairo_move_to(c.cr, x, y - height * share);
        // Down the right side from the tip to the foot; the next curve mirrors it back up. The
        // wider control points near the foot give the flame its belly.
        cairo_curve_to(c.cr, x + w * share * 0.5, y - height * share * 0.55, x + w * share * 1.3,
                       y - height * share * 0.3, x, y);
        cairo_curve_to(c.cr, x - w * share * 1.3, y - height * share * 0.3, x - w * share * 0.5,
                       y - height * share * 0.55, x, y - height * share);
        c.Fill(color);
    }
}

Painters EmoticonPainters() { return {{"face", FacePicture}, {"thing", ThingPicture}, {"tabface", TabPicture}}; }
