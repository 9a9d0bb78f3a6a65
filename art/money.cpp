// Coins, gems and chips, and the sign for a free seat.
#include <algorithm>
#include <cmath>

#include "painters.h"

namespace {

using namespace Tone;

// The colours of one coin, from its brightest part to its outline. `Pile` takes these instead of a
// metal, which allows stacks in any tint.
struct Tones {
    Color light, face, deep, edge;
};
Tones TonesOf(Metal metal) {
    switch (metal) {
        case Metal::kSilver:
            return {kWhite, Color::Hex(0xD5D9DC), Color::Hex(0xA4ACB2), Color::Hex(0x6F787F)};
        case Metal::kBronze:
            return {Color::Hex(0xF6C79A), Color::Hex(0xD08A4E), Color::Hex(0xA8642F), Color::Hex(0x6F3D18)};
        // Gold is the default case, so the function returns a colour set for any value.
        default:
            return {Color::Hex(0xFFEFB0), kGold, Color::Hex(0xEFA51B), Color::Hex(0xA96C08)};
    }
}

Metal MetalOf(const Wanted& wanted) {
    const std::string metal = wanted.Text("metal");
    // Any text other than "silver" or "bronze" gives gold.
    return metal == "silver" ? Metal::kSilver : metal == "bronze" ? Metal::kBronze : Metal::kGold;
}

void CoinPicture(Canvas& c, const Wanted& wanted) {
    // The middle sits slightly above half the height: in a square picture the coin ends at 0.93,
    // and its shadow has the rest.
    Coin(c, c.w / 2, c.h * 0.48, std::min(c.w, c.h) * 0.45, MetalOf(wanted), wanted.Number("turned", 1));
}

void GemPicture(Canvas& c, const Wanted& wanted) {
    Gem(c, c.w / 2, c.h / 2, std::min(c.w, c.h) - 4, wanted.Tint("tint", kViolet));
}

void ChipPicture(Canvas& c, const Wanted& wanted) {
    const double x = c.w / 2, y = c.h * 0.46;  // leaves room for the shadow
    Chip(c, x, y, std::min(c.w, c.h) * 0.44, wanted.Tint("tint", kRed));
    if (wanted.Is("words"))
        c.New().Words(wanted.Text("words"), x, y, c.h * 0.28, c.w * 0.5, Face::kExtraBold).Fill(kInk);
}

void FreeSeat(Canvas& c, const Wanted& wanted) {
    const bool over = wanted.Ends("_OVER");
    // `x` also serves as the vertical middle, so the picture should be square.
    const double x = c.w / 2, r = x - 5;
    c.New().Circle(x, x, r).Fill(kNight.Alpha(over ? 0.3 : 0.42));
    // A sixteenth of the circumference is split into 45% dash and 55% gap, so the pattern closes
    // without a cut dash. At a radius of 50 that is about 8.8 and 10.8.
    const double dashes[] = {2 * 3.14159265 * r / 16 * 0.45, 2 * 3.14159265 * r / 16 * 0.55};
    cairo_save(c.cr);
    cairo_set_dash(c.cr, dashes, 2, 0);
    c.Stroke(3, over ? kGold : kIvory.Alpha(0.75));
    cairo_restore(c.cr);
    Glyph(c, "plus", x, x, c.w * 0.5, over ? kGold : kIvory.Alpha(0.85));
}

// A pile of coins that grows with its level, 1 to 8.
void Heap(Canvas& c, const Wanted& wanted) {
    // Up to level 5 each level adds a stack to the front row; from there on the stacks only get
    // higher.
    const int level = static_cast<int>(wanted.Number("level", 1)), stacks = std::min(level, 5);
    // A front row is 1.8 * stacks + 0.2 radii wide, and this fits it into 96% of the width. Five
    // stacks give about 0.104 of the width, while a single stack is held at 0.27.
    const double r = std::min(c.w * 0.27, c.w * 0.96 / (1.8 * stacks + 0.2)), foot = c.h - r * 1.15 - 3;
    // Row 0 is the back one and is drawn first, so the front row covers its feet. It has one stack
    // fewer, which puts its stacks between the front ones; at level 1 it is empty.
    for (const int row : {0, 1}) {
        const int across = row ? stacks : stacks - 1;
        for (int i = 0; i < across; ++i) {
            // Distance from the middle of the row, counted in stacks. Each step away takes 17% off
            // the height.
            const double side = std::abs(i - (across - 1) / 2.);
            const double height = c.h * (0.36 + 0.062 * level) * (row ? 0.55 : 1) * (1 - 0.17 * side);
            // Turns the height into coins, at least one. In a picture of 100 by 100 at level 5,
            // the middle front stack is 36.85 high with a radius of 10.4, which makes 12 coins.
            const int coins = std::max(1, static_cast<int>((height - r * 0.6) / (r * 0.24)));
            Stack(c, c.w / 2 + (i - (across - 1) / 2.) * r * 1.8, foot + row * r * 0.75 - r * 0.4, r, coins,
                  MetalOf(wanted));
        }
    }
    if (wanted.Is("gem"))
        for (int i = 0; i < std::min(level, 4); ++i)
            Gem(c, c.w / 2 + (i - (std::min(level, 4) - 1) / 2.) * c.w * 0.2, foot + c.h * 0.04, c.w * 0.21, kViolet);
}

// A stack of coins, seen at an angle from above. (x, y) is the middle of the lowest coin's upper side.
void Pile(Canvas& c, double x, double y, double r, int count, const Tones& tone) {
    const double step = r * 0.24, flat = r * 0.5;
    // Works from the bottom up, so that each coin covers part of the one below. A coin is a dark
    // oval one step lower, which shows as its side, and a light oval on top.
    for (int i = 0; i < count; ++i) {
        const double top = y - i * step;
        c.New().Oval(x, top + step, r, flat);
        // Only the lowest coin casts a shadow; the others would cast theirs onto the stack.
        if (i == 0) c.Shadow(r * 0.2, r * 0.1);
        c.Fill(Paint::Across(x - r, x + r, {tone.face, tone.deep, tone.edge})).Stroke(r * 0.06, tone.edge);
        c.New().Oval(x, top, r, flat);
        c.Fill(Paint::Across(x - r, x + r, {tone.light, tone.face, tone.deep})).Stroke(r * 0.06, tone.edge);
    }
    // The ring goes on the top coin alone. With a radius of 50 and four coins it lies 36 above
    // `y`. `count` must be at least 1, as the ring is drawn in any case.
    const double top = y - (count - 1) * step;
    c.New().Oval(x, top, r * 0.68, flat * 0.68).Stroke(r * 0.07, tone.edge.Alpha(0.6));
}

void StackPicture(Canvas& c, const Wanted& wanted) {
    const double r = c.w * 0.46, step = r * 0.24;
    Tones tone = TonesOf(MetalOf(wanted));
    if (wanted.Is("tint")) {
        const Color color = wanted.Tint("tint", kRed);
        // A tint replaces all four tones of the metal.
        tone = {Lighter(color, 0.5), color, Darker(color, 0.15), Darker(color, 0.5)};
    }
    // Places the lowest coin so that its side ends 0.12 radii above the lower edge, which leaves
    // room for the shadow.
    Pile(c, c.w / 2, c.h - r * 0.62 - step, r, static_cast<int>(wanted.Number("count", 1)), tone);
}

}  // namespace

void Stack(Canvas& c, double x, double y, double r, int count, Metal metal) { Pile(c, x, y, r, count, TonesOf(metal)); }

// Layers an edge, a face and a sunken middle with the suit on it. Turning narrows the widths but
// not the heights.
void Coin(Canvas& c, double x, double y, double r, Metal metal, double turned) {
    const Tones tone = TonesOf(metal);
    // Seen from its edge, the coin keeps a tenth of its width instead of vanishing.
    const double rx = std::max(r * turned, r * 0.1), rim = r * 0.12;
    c.New().Oval(x, y + r * 0.05, rx, r).Shadow(r * 0.12, r * 0.08).Fill(tone.edge);
    c.New().Oval(x, y - r * 0.04, rx, r * 0.96).Fill(Paint::Down(y - r, y + r, {tone.light, tone.face, tone.deep}));
    // So narrow a coin shows no detail. Leaving here also keeps a `turned` of 0 away from the
    // scaling below, which cairo would refuse.
    if (turned < 0.3) return;
    const double inner = r * 0.96 - rim * 1.5;
    c.New().Oval(x, y - r * 0.04, inner * turned, inner);
    // The tones run the opposite way to the face around it, which makes the middle look pressed
    // in.
    c.Fill(Paint::Down(y - r, y + r, {tone.deep, tone.face, tone.light}))
        .Stroke(std::max(0.8, r * 0.05), tone.edge.Alpha(0.55));
    c.At(x, y - r * 0.04, 1, 0, [&] {
        cairo_scale(c.cr, turned, 1);
        // A darker suit slightly lower gives the bright one above it some depth.
        Suit(c.New(), 'S', 0, r * 0.05, r * 0.92).Fill(tone.edge.Alpha(0.55));
        Suit(c.New(), 'S', 0, 0, r * 0.88).Fill(Paint::Down(-r / 2, r / 2, {tone.light, tone.face}));
        c.Stroke(r * 0.04, tone.edge.Alpha(0.7));
    });
}

void Gem(Canvas& c, double x, double y, double size, Color color) {
    const double s = size / 2;
    // The shapes use units of half the gem's size. Line widths scale along: at a size of 100, a
    // stroke of 0.07 is 3.5 pixels wide.
    c.At(x, y, s, 0, [&] {
        const Color light = Lighter(color, 0.55), bright = Lighter(color, 0.25), deep = Darker(color, 0.3);
        // The whole outline is filled first, so that no background shines through the seams
        // between the facets.
        c.New()
            .Shape("M -0.55 -0.8 L 0.55 -0.8 L 1 -0.2 L 0 0.95 L -1 -0.2 Z")
            .Shadow(size * 0.04, size * 0.03)
            .Fill(color);
        // Facets get darker from the top and left to the right, as if lit from the upper left.
        c.New().Shape("M -0.55 -0.8 L 0.55 -0.8 L 0.4 -0.2 L -0.4 -0.2 Z").Fill(light);
        c.New().Shape("M -0.55 -0.8 L -0.4 -0.2 L -1 -0.2 Z").Fill(bright);
        c.New().Shape("M -1 -0.2 L -0.4 -0.2 L 0 0.95 Z").Fill(color);
        c.New().Shape("M -0.4 -0.2 L 0.4 -0.2 L 0 0.95 Z").Fill(Paint::Down(-0.2, 0.95, {bright, color}));
        c.New().Shape("M 0.4 -0.2 L 1 -0.2 L 0 0.95 Z").Fill(deep);
        c.New().Shape("M -0.55 -0.8 L 0.55 -0.8 L 1 -0.2 L 0 0.95 L -1 -0.2 Z").Stroke(0.07, Darker(color, 0.55));
        c.New().Shape("M -0.35 -0.62 L 0.1 -0.62").Stroke(0.1, kWhite.Alpha(0.85));
    });
}

void Chip(Canvas& c, double x, double y, double r, Color color) {
    c.New()
        .Circle(x, y, r)
        .Shadow(r * 0.15, r * 0.1)
        .Fill(Paint::Down(y - r, y + r, {Lighter(color, 0.2), color, Darker(color, 0.2)}));
    // The six marks reach from the rim in to 0.74 of the radius, so they stay clear of the pale
    // middle, which ends at 0.64.
    for (int i = 0; i < 6; ++i)
        c.At(x, y, 1, i * 60, [&] { c.New().Round(-r * 0.16, -r, r * 0.32, r * 0.26, r * 0.05).Fill(kIvory); });
    // Drawn after the marks to cover their outer ends. The radius is smaller by half the line
    // width, so the line ends exactly at `r`.
    c.New().Circle(x, y, r - 0.6).Stroke(1.2, Darker(color, 0.5));
    c.New()
        .Circle(x, y, r * 0.64)
        .Fill(Paint::Down(y - r, y + r, {kWhite, kCream}))
        .Stroke(r * 0.06, Darker(color, 0.25));
}

Painters MoneyPainters() {
    return {{"coin", CoinPicture},  {"gem", GemPicture}, {"chip", ChipPicture},
            {"freeseat", FreeSeat}, {"heap", Heap},      {"stack", StackPicture}};
}
