// Light, fire and other effects. `frame` of `frames` says how far an effect has come.
#include <algorithm>
#include <cmath>
#include <numbers>

#include "painters.h"

namespace {

using namespace Tone;

// Draws glows, flames, blasts, bars, badges, a dragon and titles, one still frame per call.
// Nothing is kept between calls: the moving painters work out their state from the request through
// Phase, which runs from 0 on the first frame to 1 on the last. Layers are painted back to front,
// and some painters then erase part of what they drew, so that a card or photo stays visible.
// EffectPainters lists the painters by name.
constexpr double kTurn = 2 * std::numbers::pi;

double Phase(const Wanted& wanted) {
    // With `first` 1 and `frames` 5, frame 1 gives 0, frame 3 gives 0.5 and frame 5 gives 1. The
    // lower limit of 1 prevents a division by zero for a single frame.
    return (wanted.Number("frame") - wanted.Number("first")) / std::max(1., wanted.Number("frames", 1) - 1);
}

void SoftLight(Canvas& c, double x, double y, double r, Color color) {
    // The given colour's own alpha sets the strength: 0.75 becomes 0.75 in the middle, about 0.41
    // further out and 0 at the rim, so the light has no visible edge.
    c.New().Circle(x, y, r).Fill(
        Paint::Around(x, y, r, {Lighter(color, 0.6).Alpha(color.a), color.Alpha(color.a * 0.55), color.Alpha(0)}));
}

// Beams around the middle, which can grow or turn from frame to frame.
void Rays(Canvas& c, const Wanted& wanted) {
    // Without `frames` the light is fully open; otherwise it opens with the phase.
    const double open = wanted.Is("frames") ? Phase(wanted) : 1, x = c.w / 2, y = c.h / 2;
    const Color color = wanted.Tint("tint", kLightGold);
    const int beams = static_cast<int>(wanted.Number("beams", 12));
    SoftLight(c, x, y, x * (0.35 + 0.6 * open), color.Alpha(0.75));
    // Twelve beams stand 30 degrees apart, and `turn` adds its degrees once per frame number. An
    // even count keeps wide and narrow beams alternating all the way round.
    for (int i = 0; i < beams; ++i)
        c.At(x, y, 1, 360. * i / beams + wanted.Number("turn") * wanted.Number("frame"), [&] {
            const double far = x * (0.3 + 0.7 * open), wide = far * (i % 2 ? 0.1 : 0.17);
            c.New()
                .Poly({{0, 0}, {-wide, -far}, {wide, -far}})
                .Fill(Paint::Around(0, 0, far, {color.Alpha(0.85), color.Alpha(0.4), color.Alpha(0)}));
        });
}

// A soft light around a card.
void CardGlow(Canvas& c, const Wanted& wanted) {
    const Color color = wanted.Tint("tint", kGold);
    const double edge = 18, level = wanted.Number("level", 1);
    c.New().Round(edge, edge, c.w - 2 * edge, c.h - 2 * edge, 13);
    c.Shadow(13, 0, color).Shadow(7, 0, color);
    if (level > 1) c.Shadow(10, 0, Lighter(color, 0.4));
    cairo_save(c.cr);
    // This operator erases by the alpha of what is painted, so the ink's colour does not matter.
    // It must follow the shadows, which also fall inside the shape, and end before the line is
    // drawn.
    cairo_set_operator(c.cr, CAIRO_OPERATOR_DEST_OUT);
    c.Fill(kInk);  // the card itself stays clear
    cairo_restore(c.cr);
    c.Stroke(3 + level, Lighter(color, 0.35));
    // Level 1 has no stars, level 2 has 4 and level 3 has 8. Steps of 2.4 radians, about 137
    // degrees, scatter them around the card instead of lining them up.
    for (int i = 0; i < 4 * (level - 1); ++i) {
        const double at = i * 2.4;
        c.New().Star(c.w / 2 + c.w * 0.42 * std::cos(at), c.h / 2 + c.h * 0.43 * std::sin(at), 4, 12, 3).Fill(kWhite);
    }
}

void Sparkles(Canvas& c, const Wanted& wanted) {
    const double phase = Phase(wanted);
    const int count = static_cast<int>(wanted.Number("count", 16));
    for (int i = 0; i < count; ++i) {
        // Fixed steps stand in for random numbers, so a star keeps its place in all frames: star 1
        // lies at about 0.25 of the width and 0.07 of the height. The step of 0.37 gives the stars
        // different moments to shine.
        const double at = std::fmod(phase + i * 0.37, 1.), x = c.w * std::fmod(0.5 + i * 0.7549, 1.),
                     y = c.h * std::fmod(0.5 + i * 0.5698, 1.);
        const double size = c.h * 0.13 * std::sin(at * std::numbers::pi);
        // Specks are skipped, and the limits keep whole stars inside. That needs a picture at
        // least twice as wide as a star's size, since clamp must not get crossed limits.
        if (size > 1)
            c.New()
                .Star(std::clamp(x, size, c.w - size), std::clamp(y, size, c.h - size), 4, size, size * 0.22)
                .Fill(i % 3 ? kWhite : kLightGold);
    }
}

void Fire(Canvas& c, const Wanted& wanted) {
    const double phase = Phase(wanted);
    for (int row = 0; row < 2; ++row) {
        // Six high flames stand behind seven lower ones, so the front row fills the gaps.
        const int count = row ? 7 : 6;
        for (int i = 0; i < count; ++i) {
            const double flicker = 0.8 + 0.2 * std::sin(phase * kTurn + i * 2.1 + row);
            // The middle flame is highest: of seven, number 3 gets 1 and number 0 gets 1 - 3 / 7,
            // about 0.57.
            const double side = 1 - std::abs(i - (count - 1) / 2.) / count;
            Flame(c, c.w * (i + 0.5) / count, c.h - 2 + row * 2, c.h * (row ? 0.55 : 0.85) * side * flicker);
        }
    }
}

// A ring of fire and smoke that drifts apart. Its last frame is faint, so that cards below it can be read.
void Explosion(Canvas& c, const Wanted& wanted) {
    const double phase = Phase(wanted), x = c.w / 2, y = c.h / 2, r = x * (0.45 + 0.5 * phase);
    // Nine puffs sit at 0.72 of the radius and are 0.3 of it wide to each side. They reach 1.02
    // times r, which at the end is still within the half width.
    for (int i = 0; i < 9; ++i) {
        const double at = i * kTurn / 9;
        const double px = x + r * 0.72 * std::cos(at), py = y + r * 0.72 * std::sin(at);
        const Color smoke = Mix(Color::Hex(0xFF8A2B), Color::Hex(0xD9CFC0), phase).Alpha(std::pow(1 - phase, 1.5));
        c.New().Circle(px, py, r * 0.3).Fill(Paint::Around(px, py, r * 0.3, {smoke, smoke, smoke.Alpha(0)}));
    }
    c.New().Star(x, y, 11, r * (1 - phase * 0.35), r * 0.5, phase * 20).Fill(kGold.Alpha(1 - phase * 0.9));
    cairo_save(c.cr);
    // Painted last, this cuts a hole through smoke and star alike; the gradient ends clear, so the
    // hole has a soft edge.
    cairo_set_operator(c.cr, CAIRO_OPERATOR_DEST_OUT);
    c.New().Circle(x, y, r * 0.72).Fill(Paint::Around(x, y, r * 0.72, {kInk, kInk, kInk, kInk.Alpha(0)}));
    cairo_restore(c.cr);
}

void BombPicture(Canvas& c, const Wanted& wanted) {
    const double phase = Phase(wanted), size = std::min(c.w, c.h);
    // The bomb is drawn in a field of 110 units and swells and shrinks by 5 percent over the
    // frames.
    c.At(c.w / 2, c.h / 2, size / 110 * (1 + 0.05 * std::sin(phase * kTurn)), 0, [&] {
        Glyph(c, "bomb", 0, 0, 102, Color::Hex(0xFFE2B0));
        Glyph(c, "bomb", 0, 0, 96, Paint::Down(-40, 40, {Color::Hex(0x4A4A4A), kInk}));
        SoftLight(c, 33, -34, 13 + 7 * phase, Color::Hex(0xFF7A2B));
    });
}

// A wide bar with a golden edge. Over its frames, a flash fades away.
void GoldBar(Canvas& c, const Wanted& wanted) {
    const double flash = wanted.Is("frames") ? 1 - Phase(wanted) : 0, edge = 6;
    c.New().Round(edge, edge, c.w - 2 * edge, c.h - 2 * edge - 3, 22).Shadow(5, 3);
    c.Fill(Paint::Down(0, c.h, {Color::Hex(0x8E2318), Color::Hex(0x5E140B)}));
    c.Stroke(6, Paint::Down(0, c.h, {Color::Hex(0xFFF1B8), kGold, Color::Hex(0xC4850F)}));
    c.New().Round(edge + 6, edge + 6, c.w - 2 * edge - 12, c.h * 0.3, 14).Fill(kWhite.Alpha(0.12));
    if (flash > 0) c.New().Round(edge, edge, c.w - 2 * edge, c.h - 2 * edge - 3, 22).Fill(kLightGold.Alpha(flash));
}

void MoneyPad(Canvas& c, const Wanted& wanted) {
    const Color color = wanted.Tint("tint", kFelt), rim = wanted.Tint("edge", kGold);
    c.New().Round(2, 2, c.w - 4, c.h - 6, c.h / 2).Shadow(3, 2).Fill(Paint::Down(0, c.h, {color, Darker(color, 0.55)}));
    c.Stroke(2.4, Paint::Down(0, c.h, {Lighter(rim, 0.4), rim}));
}

// A ring or a square around a photo, which can flash from frame to frame.
void PhotoRing(Canvas& c, const Wanted& wanted) {
    const double flash = wanted.Is("frames") ? std::sin(Phase(wanted) * std::numbers::pi) : 0, x = c.w / 2, r = x - 8;
    const Color color = wanted.Tint("tint", kGold);
    // Both branches are called for their path alone. The middle is taken from the width for both
    // directions, so the ring belongs to a square picture.
    wanted.Is("square") ? c.New().Round(x - r, x - r, 2 * r, 2 * r, 12) : c.New().Circle(x, x, r);
    if (!wanted.Is("flat")) c.Shadow(7, 0, color.Alpha(0.5 + 0.5 * flash));
    cairo_save(c.cr);
    cairo_set_operator(c.cr, CAIRO_OPERATOR_DEST_OUT);
    c.Fill(kInk);
    cairo_restore(c.cr);
    c.Stroke(wanted.Number("line", 8),
             Paint::Down(0, c.h, {Lighter(color, 0.5 + 0.4 * flash), color, Darker(color, 0.2)}));
}

void HeartBadge(Canvas& c, const Wanted& wanted) {
    const double open = wanted.Is("frames") ? Phase(wanted) : 1, x = c.w / 2, y = c.h / 2;
    // The heart reaches 0.85 of the width at phase 0.8, since 0.8 * 1.25 = 1. Then it jumps to
    // 1.08 times that and settles back, as 1.08 - 0.4 * 0.2 = 1 on the last frame.
    const double size = c.w * (0.25 + 0.6 * std::min(1., open * 1.25)) * (open > 0.8 ? 1.08 - 0.4 * (open - 0.8) : 1);
    Suit(c.New(), 'H', x, y, size)
        .Shadow(4, 3)
        .Fill(Paint::Down(y - size / 2, y + size / 2, {Color::Hex(0xFF8F7E), kRed, Color::Hex(0xA32A1B)}));
    c.Stroke(3, kIvory);
    c.At(x - size * 0.24, y - size * 0.22, 1, -35,
         [&] { c.New().Oval(0, 0, size * 0.12, size * 0.065).Fill(kWhite.Alpha(0.75)); });
    if (wanted.Is("en")) Lettering(c, wanted.Caption(), x, y - 2, c.h * 0.36, size * 0.8, "ivory");
}

void Dragon(Canvas& c, double mouth, double sway, bool shadow) {
    // `shadow` swaps skin, horns, mane and pupils for golds; mouth, teeth and the whites of the
    // eyes keep their colours.
    const Color skin = shadow ? kLightGold : Color::Hex(0x2FA56B), edge = shadow ? kGold : Color::Hex(0x0B3D2A);
    const Color gold = Color::Hex(0xF3B42B);
    for (const double side : {-1., 1.}) {
        c.At(side * 44, -46, 1, side * (14 + sway * 4), [&] {  // mane and horn
            // The shapes are written for the left side, where this factor is 1; on the right it
            // mirrors them.
            cairo_scale(c.cr, -side, 1);
            c.New()
                .Shape("M -20 20 C -34 -6 -22 -20 -28 -38 C -12 -30 -8 -22 -4 -30 C 4 -24 8 -16 6 -2 L 4 28 Z")
                .Fill(shadow ? kLightGold : Color::Hex(0xE8622E))
                .Stroke(2.6, edge);
            c.New()
                .Shape("M -6 2 C -10 -24 4 -34 2 -56 C 18 -40 18 -16 8 4 Z")
                .Fill(shadow ? kLightGold : gold)
                .Stroke(2.6, edge);
        });
        c.New(), cairo_move_to(c.cr, side * 34, 26),
            cairo_curve_to(c.cr, side * 70, 30 + sway * 8, side * 72, 0, side * 94, 10 - sway * 9);
        c.Stroke(4.6, shadow ? kLightGold : gold);
    }
    c.New().Shape(
        "M 0 -66 C 44 -66 62 -34 56 -6 C 52 12 48 16 48 30 C 46 62 20 74 0 74 C -20 74 -46 62 -48 30 C -48 16 -52 12 "
        "-56 -6 C -62 -34 -44 -66 0 -66 Z");
    c.Fill(Paint::Around(0, -30, 110, {Lighter(skin, 0.35), skin, Darker(skin, 0.25)})).Stroke(3.4, edge);
    c.New().Oval(0, 26, 42, 25).Fill(shadow ? kLightGold : Color::Hex(0x8BDDAE));
    for (const double side : {-1., 1.}) {
        c.New().Oval(side * 14, 14, 5, 3.4).Fill(edge);
        c.New().Oval(side * 26, -18, 15, 17).Fill(kWhite).Stroke(2.8, edge);
        c.New().Oval(side * 23, -15, 7, 10).Fill(shadow ? kDarkGold : kInk);
        c.New().Circle(side * 23 + 3, -19, 3).Fill(kWhite);
        c.New(), cairo_move_to(c.cr, side * 10, -36), cairo_line_to(c.cr, side * 42, -44);
        c.Stroke(7, shadow ? kLightGold : gold);
    }
    // The upper lip is fixed and the lower one moves. At `mouth` 0 both curves coincide and the
    // mouth is a line; at 1 the lower curve's middle hangs 22.5 units below the upper one's.
    c.New(), cairo_move_to(c.cr, -30, 32), cairo_curve_to(c.cr, -14, 42 + 30 * mouth, 14, 42 + 30 * mouth, 30, 32);
    cairo_curve_to(c.cr, 14, 42, -14, 42, -30, 32);
    c.Fill(Color::Hex(0x8E2318)).Stroke(3.2, edge);
    for (const double side : {-1., 1.})
        c.New().Poly({{side * 20, 35}, {side * 12, 38}, {side * 16, 47}}).Fill(kWhite).Stroke(1, edge);
}

// act start: the dragon grows in a light; show: it laughs and sways; light: at first it is a golden shape; blast: smoke
// spreads from its mouth.
void DragonPicture(Canvas& c, const Wanted& wanted) {
    const std::string act = wanted.Text("act", "show");
    const double phase = Phase(wanted), x = c.w / 2, y = c.h * 0.54, sway = std::sin(phase * kTurn);
    // The exponent makes the growth quick at first: halfway through, the dragon already has about
    // 0.73 of its size.
    const double size = c.w / 210 * (act == "start" ? 0.2 + 0.8 * std::pow(phase, 0.6) : 1);
    if (act != "show") SoftLight(c, x, y, x, kGold.Alpha(1 - phase * 0.6));
    // Only `show` bobs, tilts and moves the mouth. The sway is passed on in every act, so the
    // whiskers move even while the head is still.
    c.At(x, y - (act == "show" ? sway * 4 : 0), size, act == "show" ? sway * 4 : 0,
         [&] { Dragon(c, act == "show" ? (sway + 1) / 2 : 0.2, sway, act == "light" && phase < 0.7); });
    if (act == "blast")
        for (int i = 0; i < 5; ++i)
            c.New()
                .Circle(x + (i - 2) * 26 * phase, y + 30 + phase * 30, 12 + 10 * phase)
                .Fill(Color::Hex(0x6B6259, 0.7 * (1 - phase)));
}

// A title. A light passes over its letters, or with `in` it fades in and grows.
void Title(Canvas& c, const Wanted& wanted) {
    const double phase = Phase(wanted), size = c.h * wanted.Number("size", 0.66);
    if (wanted.Is("in")) {
        // The title is fully visible from phase 0.75 on, but grows until the end, from 0.35 of its
        // size.
        c.Faint(std::min(1., 0.25 + phase), [&] {
            Lettering(c, wanted.Caption(), c.w / 2, c.h / 2, size * (0.35 + 0.65 * phase), c.w - 24,
                      wanted.Text("style", "gold"));
        });
        return;
    }
    const std::string style = wanted.Text("style", "gold");
    c.New()
        .Words(wanted.Caption(), c.w / 2, c.h / 2, size, c.w - 30, Face::kExtraBold)
        .Shadow(9, 0, Color::Hex(0xFFB42B).Alpha(0.5 + 0.5 * std::sin(phase * std::numbers::pi)));
    Lettering(c, wanted.Caption(), c.w / 2, c.h / 2, size, c.w - 30, style);
    // The letters are set again as a clip, at a size that fits the room: if the caption is 500
    // wide and 370 are free, it shrinks to 74 percent. It has to match the lettering, or the light
    // would miss the letters.
    c.New().Words(wanted.Caption(), c.w / 2, c.h / 2,
                  std::min(size, size * (c.w - 30) / c.WidthOf(wanted.Caption(), size, Face::kExtraBold)), 0,
                  Face::kExtraBold);
    c.Inside([&] {
        // The band starts left of the picture at -0.1 of the width and leaves it at 1.1, slanting
        // as it goes.
        const double at = c.w * (phase * 1.2 - 0.1);
        c.New().Poly({{at, 0}, {at + c.h * 0.4, 0}, {at, c.h}, {at - c.h * 0.4, c.h}}).Fill(kWhite.Alpha(0.7));
    });
}

}  // namespace

Painters EffectPainters() {
    return {{"rays", Rays},           {"cardglow", CardGlow}, {"sparkles", Sparkles},    {"fire", Fire},
            {"explosion", Explosion}, {"bombs", BombPicture}, {"goldbar", GoldBar},      {"moneypad", MoneyPad},
            {"photoring", PhotoRing}, {"heart", HeartBadge},  {"dragon", DragonPicture}, {"title", Title}};
}
