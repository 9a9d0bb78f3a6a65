// Playing cards and their suits.
#include <cmath>

#include "painters.h"

namespace {

using namespace Tone;

// Draws playing cards in parts (paper, face, mark, back), a golden ace, small cards and single
// suits. CardPainters hands out the painters by name. A face request goes through ValueOf for its
// suit and number, then through Scaled, so the drawing code can work in fixed units of 142 by 196.
// FacePicture picks an ace, a court or a field of pips for the middle and adds the corners with
// Index. Suit also serves other pictures: it adds an outline to the path and leaves New, Fill and
// Stroke to its caller.
constexpr Color kCardRed = Color::Hex(0xCB3327), kCardBlack = Color::Hex(0x24231F), kSkin = Color::Hex(0xF4D6B4);
constexpr double kWide = 142, kHigh = 196;  // full cards are drawn at this size and scaled from it
// Free space around a full card, for its shadow and so that a turned card has smooth edges.
constexpr double kMargin = 3;
constexpr Color kWine = Color::Hex(0x8C2138), kDeepWine = Color::Hex(0x54101F);

// The suit is one of the letters H, D, C and S; the number runs from 1 for the ace to 13 for the
// king. Rank reads a court's letter from a table of three, so no number above 13 may reach it.
struct Value {
    char suit;
    int number;
    bool Red() const { return suit == 'H' || suit == 'D'; }
    Color Ink() const { return Red() ? kCardRed : kCardBlack; }
    std::string Rank() const {
        static const char* const courts[] = {"J", "Q", "K"};
        return number == 1 ? "A" : number > 10 ? courts[number - 11] : std::to_string(number);
    }
};

// Cards are numbered suit by suit, 13 each; games differ in the order of the suits.
Value ValueOf(const Wanted& wanted) {
    // `index` counts from 0 and `value` from 1. With neither, the default 1 gives index 0, the ace
    // of the first suit.
    const int index = static_cast<int>(wanted.Is("index") ? wanted.Number("index") : wanted.Number("value", 1) - 1);
    // With suits DCHS, index 27 gives 27 / 13 = 2, the letter H, and 27 % 13 + 1 = 2: the two of
    // hearts. An index past the last suit, 52 or more with four suits, makes at() throw
    // std::out_of_range.
    return {wanted.Text("suits", "DCHS").at(index / 13), index % 13 + 1};
}

void Blank(Canvas& c, const Paint& paper) {
    c.New().Round(kMargin, kMargin - 0.8, kWide - 2 * kMargin, kHigh - 2 * kMargin, 11);
    c.Shadow(1.7, 1, kNight.Alpha(0.75)).Fill(paper);
    Bevel(c, 2.2, 0, kHigh, 0.5);
    c.Stroke(0.9, Color::Hex(0x9C9178));
}

// In this typeface, the J hangs below the line, into the suit. Here it stands on the line like the other letters.
Canvas& Letters(Canvas& c, const Value& value, double x, double y, double size, double room = 0) {
    if (value.number != 11) return c.New().Words(value.Rank(), x, y, size, room);
    cairo_save(c.cr);
    // The J is squeezed to 78 percent of its height and lifted by a share of its size, about 3
    // units at size 38. Its width is untouched, so `room` holds as given.
    cairo_translate(c.cr, x, y - size * 0.078);
    cairo_scale(c.cr, 1, 0.78);
    c.New().Words(value.Rank(), 0, 0, size, room);
    // In cairo the path is not part of the saved state, so the letter keeps its place and shape
    // while the scaling ends. The caller can then fill it in its own units.
    cairo_restore(c.cr);
    return c;
}

// Draws a rank narrower than it is in the typeface, most of all the ten.
void Rank(Canvas& c, const Value& value, double x, double y) {
    cairo_save(c.cr);
    // The origin moves to the rank's own place before the scaling; otherwise narrowing would also
    // shift the rank sideways.
    cairo_translate(c.cr, x, y);
    cairo_scale(c.cr, value.number == 10 ? 0.66 : value.number == 12 ? 0.8 : 0.92, 1);
    Letters(c, value, 0.9, 1.2, 38).Fill(value.Ink().Alpha(0.22));  // a shadow, as if it stood above the paper
    Letters(c, value, 0, 0, 38).Fill(value.Ink());
    cairo_restore(c.cr);
}

// The rank and suit in two opposite corners.
void Index(Canvas& c, const Value& value) {
    for (const double turn : {0., 180.})
        c.At(kWide / 2, kHigh / 2, 1, turn, [&] {
            // Measured from the card's middle, where the half turn has its centre. The rank comes
            // to stand at 20, 26 and the suit at 20, 56; turned, they land on 122, 170 and 122,
            // 140.
            const double x = -kWide / 2 + 20, y = -kHigh / 2 + 1;
            Rank(c, value, x, y + 25);
            Suit(c.New(), value.suit, x, y + 55, 22).Fill(value.Ink());
        });
}

struct Spot {
    double x, y;  // from -1 to 1 in the field of the pips
};
// The position in the table is the number itself, so the empty first entry has to stay.
// FacePicture sends aces and numbers above 10 elsewhere, which keeps the index within the table.
const std::vector<Spot>& Pips(int number) {
    // Nine and ten have four rows, at -1, -1/3, 1/3 and 1. The ten's two middle pips sit halfway
    // between the outer rows and the inner ones.
    constexpr double k = 1. / 3;
    static const std::vector<Spot> layouts[] = {
        {},
        {{0, 0}},
        {{0, -1}, {0, 1}},
        {{0, -1}, {0, 0}, {0, 1}},
        {{-1, -1}, {1, -1}, {-1, 1}, {1, 1}},
        {{-1, -1}, {1, -1}, {0, 0}, {-1, 1}, {1, 1}},
        {{-1, -1}, {1, -1}, {-1, 0}, {1, 0}, {-1, 1}, {1, 1}},
        {{-1, -1}, {1, -1}, {0, -0.5}, {-1, 0}, {1, 0}, {-1, 1}, {1, 1}},
        {{-1, -1}, {1, -1}, {0, -0.5}, {-1, 0}, {1, 0}, {0, 0.5}, {-1, 1}, {1, 1}},
        {{-1, -1}, {1, -1}, {-1, -k}, {1, -k}, {0, 0}, {-1, k}, {1, k}, {-1, 1}, {1, 1}},
        {{-1, -1}, {1, -1}, {0, -2 * k}, {-1, -k}, {1, -k}, {-1, k}, {1, k}, {0, 2 * k}, {-1, 1}, {1, 1}}};
    return layouts[number];
}

void PipField(Canvas& c, const Value& value) {
    const double size = value.number < 4 ? 30 : 25;
    // Pips lie up to 22 units to the sides and 66 up or down from the card's middle, so a spot at
    // 1, -1 lands on 93, 32. Spots below the middle are turned upside down; the small threshold
    // keeps the middle row upright.
    for (const Spot& spot : Pips(value.number))
        c.At(kWide / 2 + spot.x * 22, kHigh / 2 + spot.y * 66, 1, spot.y > 0.01 ? 180 : 0,
             [&] { Suit(c.New(), value.suit, 0, 0, size).Fill(value.Ink()); });
}

void Ace(Canvas& c, const Value& value) {
    Suit(c.New(), value.suit, kWide / 2, kHigh / 2, 78).Fill(value.Ink());
    Suit(c.New(), value.suit, kWide / 2, kHigh / 2, 63).Fill(Lighter(value.Ink(), 0.6));
    Suit(c.New(), value.suit, kWide / 2, kHigh / 2, 59).Fill(value.Ink());
}

struct Dress {
    Color coat, trim, hair;
};

void Crown(Canvas& c, int number, const Dress& dress) {
    const Paint gold = Paint::Down(-76, -56, {kLightGold, Color::Hex(0xE7A71F)});
    const Color edge = Color::Hex(0x7A4B08);
    if (number == 11) {  // a cap with a feather
        c.New().Shape("M -17 -57 C -20 -74 18 -78 17 -57 C 8 -62 -8 -62 -17 -57 Z").Fill(dress.coat).Stroke(1.2, edge);
        c.New().Shape("M 9 -68 C 16 -82 29 -80 31 -70 C 25 -74 18 -72 13 -62 Z").Fill(gold).Stroke(1, edge);
        // Without this return the queen's crown would cover the cap, since the choice below only
        // tests for the king.
        return;
    }
    c.New().Shape(number == 13 ? "M -15 -57 L -18 -74 L -8 -66 L 0 -79 L 8 -66 L 18 -74 L 15 -57 Z"
                               : "M -13 -58 L -16 -69 L -7 -65 L 0 -74 L 7 -65 L 16 -69 L 13 -58 Z");
    c.Fill(gold).Stroke(1.2, edge);
    c.New().Circle(0, -62, 2.4).Circle(-8.5, -61.5, 1.7).Circle(8.5, -61.5, 1.7).Fill(kCardRed);
}

void Hair(Canvas& c, int number, const Dress& dress) {
    // In the order jack, queen, king, read with number - 11. Court draws coat and head over the
    // hair, so it shows only around them; the queen's falls lowest, to -16.
    static const char* const shapes[] = {"M -16 -56 C -19 -40 -17 -32 -13 -31 L 13 -31 C 17 -32 19 -40 16 -56 Z",
                                         "M -15 -58 C -24 -42 -20 -24 -17 -16 L 17 -16 C 20 -24 24 -42 15 -58 Z",
                                         "M -16 -57 C -19 -44 -20 -38 -16 -33 L 16 -33 C 20 -38 19 -44 16 -57 Z"};
    c.New().Shape(shapes[number - 11]).Fill(dress.hair).Stroke(1, Darker(dress.hair, 0.5));
}

void Head(Canvas& c, int number, const Dress& dress) {
    const Color line = Color::Hex(0x5A3B22);
    c.New().Rect(-5, -36, 10, 12).Fill(Darker(kSkin, 0.12));
    c.New().Oval(0, -46, 11.5, 14).Fill(kSkin).Stroke(1, line.Alpha(0.6));
    // The beard starts at the widest points of the face. It comes before the mouth, which is
    // skin-coloured for the king so that it shows against the beard.
    if (number == 13)
        c.New()
            .Shape("M -11.5 -46 C -12 -26 -5 -24 0 -22 C 5 -24 12 -26 11.5 -46 C 6 -39 -6 -39 -11.5 -46 Z")
            .Fill(dress.hair);
    c.New().Circle(-4.4, -48, 1.5).Circle(4.4, -48, 1.5).Fill(line);
    c.New().Shape("M -7 -52 L -2.5 -52 M 2.5 -52 L 7 -52").Stroke(1.2, line);
    c.New().Shape("M -2.8 -38.5 C -1 -37 1 -37 2.8 -38.5").Stroke(1.8, number == 13 ? kSkin : kCardRed);
}

void Coat(Canvas& c, const Dress& dress) {
    c.New()
        .Shape("M -37 2 L -37 -12 C -30 -25 -16 -29 -9 -30 L 9 -30 C 16 -29 30 -25 37 -12 L 37 2 Z")
        .Fill(dress.coat);
    c.New()
        .Shape("M -9 -30 L 0 -9 L 9 -30 L 15 -28.5 L 0 2 L -15 -28.5 Z")
        .Fill(dress.trim)
        .Stroke(0.9, Darker(dress.trim, 0.5));
    for (const double side : {-1., 1.})
        for (int i = 0; i < 3; ++i) c.New().Circle(side * (16 + i * 8), -18 + i * 5, 2.2).Fill(dress.trim);
}

// The hand of a court card, with a flower, a sword or a halberd.
void Hand(Canvas& c, int number, const Dress& dress) {
    const Color edge = Color::Hex(0x5A3B22), steel = Color::Hex(0xDCE3E6);
    // The shaft, flower, sword and hand follow x, but the halberd and the sleeve have fixed
    // coordinates around 23. Changing x alone would pull them apart.
    const double x = 23;
    c.New().Rect(x - 1.1, -52, 2.2, 54).Fill(number == 12 ? Color::Hex(0x3F8A4F) : Color::Hex(0x9A6A33));
    if (number == 12) {
        for (int i = 0; i < 5; ++i)
            c.New().Circle(x + 4.2 * std::sin(i * 1.257), -57 - 4.2 * std::cos(i * 1.257), 3.4).Fill(kCardRed);
        c.New().Circle(x, -57, 2.6).Fill(kGold);
    } else if (number == 13) {
        c.New()
            .Poly({{x - 2.6, -34}, {x - 2.2, -72}, {x, -78}, {x + 2.2, -72}, {x + 2.6, -34}})
            .Fill(steel)
            .Stroke(0.8, edge);
        c.New().Round(x - 7, -36, 14, 3.4, 1.6).Fill(kGold).Stroke(0.7, edge);
    } else {
        c.New()
            .Shape("M 22 -50 L 22 -78 L 25 -78 L 25 -50 Z M 25 -72 C 34 -74 34 -58 25 -58 Z")
            .Fill(steel)
            .Stroke(0.8, edge);
    }
    c.New().Circle(x, -18, 4.4).Fill(kSkin).Stroke(0.8, edge.Alpha(0.7));
    c.New()
        .Shape("M 18 -14 C 24 -18 30 -14 30 -6 L 22 0 L 14 -4 Z")
        .Fill(dress.coat)
        .Stroke(0.8, Darker(dress.coat, 0.5));
}

// A pattern of small diamonds.
void Lattice(Canvas& c, double width, double height, double step, Color line) {
    // Every start point on the top edge gives two diagonals, one to each side. Running from
    // -height to width + height lets lines from outside reach the lower corners too. They
    // overshoot the area, so callers clip them with Inside.
    for (double at = -height; at < width + height; at += step) {
        c.New();
        cairo_move_to(c.cr, at, 0), cairo_line_to(c.cr, at + height, height);
        cairo_move_to(c.cr, at, 0), cairo_line_to(c.cr, at - height, height);
        c.Stroke(0.8, line);
    }
}

void Court(Canvas& c, const Value& value) {
    const double x = kWide / 2, y = kHigh / 2;
    const Dress dress = value.Red() ? Dress{Color::Hex(0xC23A2E), kGold, Color::Hex(0x8A5A2B)}
                                    : Dress{Color::Hex(0x24506B), Color::Hex(0xF0BF4A), Color::Hex(0x3E3630)};
    constexpr double kHalf = 33, kTall = 81;  // half the size of the frame, which stays clear of the letters
    c.New().Round(x - kHalf, y - kTall, 2 * kHalf, 2 * kTall, 5).Fill(dress.trim.Alpha(0.14));
    c.Inside([&] {
        c.At(x - kHalf, y - kTall, 1, 0, [&] { Lattice(c, 2 * kHalf, 2 * kTall, 11, dress.trim.Alpha(0.35)); });
    });
    for (const double turn : {0., 180.})
        c.At(x, y, 1, turn, [&] {
            // Each half is clipped to its side of the middle. The extra 0.3 makes the halves
            // overlap, so that no seam shows; what hangs lower, such as the coat down to 2, is cut
            // off.
            c.New().Rect(-kHalf, -kTall, 2 * kHalf, kTall + 0.3);
            c.Inside([&] {
                // Back to front: the hair lies behind coat and face, the crown sits on the head,
                // and the hand comes over the coat.
                Hair(c, value.number, dress);
                Coat(c, dress);
                Head(c, value.number, dress);
                Crown(c, value.number, dress);
                Hand(c, value.number, dress);
                Suit(c.New(), value.suit, -23, -69, 15).Fill(value.Ink());
            });
        });
    c.New()
        .Rect(x - kHalf, y - 2.6, 2 * kHalf, 5.2)
        .Fill(Brass(x - kHalf, x + kHalf))
        .Stroke(0.7, Darker(dress.trim, 0.5));
    c.New().Round(x - kHalf, y - kTall, 2 * kHalf, 2 * kTall, 5).Stroke(1.5, value.Ink().Alpha(0.75));
}

// Scales the drawing of a full card to the size of the picture.
void Scaled(Canvas& c, const std::function<void()>& draw) {
    cairo_save(c.cr);
    // Width and height are scaled separately, so a picture of another shape stretches the card. At
    // 71 by 98 both factors are 0.5.
    cairo_scale(c.cr, c.w / kWide, c.h / kHigh);
    draw();
    cairo_restore(c.cr);
}

// The paper of a card. Faces are drawn without it, because it may be tinted.
void Paper(Canvas& c, const Wanted&) {
    Scaled(c, [&] { Blank(c, Paint::Down(0, kHigh, {kWhite, Color::Hex(0xFBF7EC)})); });
}

// The frame around a marked card, white so that it can take any colour.
void Mark(Canvas& c, const Wanted&) {
    // The line is 5 wide, so at 5.2 it covers 2.7 to 7.7 from the side and just overlaps the
    // paper's edge at 3. It is shifted up by 0.8, as the paper is.
    constexpr double kEdge = kMargin + 2.2;
    Scaled(c, [&] { c.New().Round(kEdge, kEdge - 0.8, kWide - 2 * kEdge, kHigh - 2 * kEdge, 9).Stroke(5, kWhite); });
}

void FacePicture(Canvas& c, const Wanted& wanted) {
    const Value value = ValueOf(wanted);
    Scaled(c, [&] {
        // These tests also guard the tables: Hair needs 11 to 13, and Pips has no entry above 10.
        if (value.number == 1) {
            Ace(c, value);
        } else if (value.number > 10) {
            Court(c, value);
        } else {
            PipField(c, value);
        }
        Index(c, value);
    });
}

// A golden ace.
void JackpotAce(Canvas& c, const Wanted& wanted) {
    // Just the suit is used. The rank drawn below is a fixed A, whatever number the request gives.
    const Value value = ValueOf(wanted);
    Scaled(c, [&] {
        Blank(c, Paint::Down(0, kHigh, {Color::Hex(0xFFF3C4), kGold, Color::Hex(0xF2AE1E)}));
        c.New().Round(8, 7.5, kWide - 16, kHigh - 16, 7).Stroke(2, kWhite.Alpha(0.8));
        c.New().Star(kWide / 2, kHigh / 2, 16, 62, 44).Fill(kWhite.Alpha(0.5));
        Suit(c.New(), value.suit, kWide / 2, kHigh / 2, 62).Fill(value.Ink());
        c.New().Round(22, 140, kWide - 44, 25, 12).Fill(kCardRed).Stroke(1.5, kIvory);
        c.New().Words("JACKPOT", kWide / 2, 152.5, 16, kWide - 56, Face::kExtraBold).Fill(kIvory);
        c.New().Words("A", 20, 25, 38).Fill(value.Ink());
        Suit(c.New(), value.suit, 20, 55, 22).Fill(value.Ink());
    });
}

// The back of a card, in wine red so that it stands out on the table.
void Back(Canvas& c, const Wanted&) {
    const double x = kWide / 2, y = kHigh / 2;
    Scaled(c, [&] {
        Blank(c, kIvory);
        // This path serves twice: it is filled, then Inside clips the pattern to it. No New may
        // come between.
        c.New().Round(9.5, 9, kWide - 19, kHigh - 19.5, 7);
        c.Fill(Paint::Around(x, y, 120, {Lighter(kWine, 0.12), kWine, kDeepWine}));
        c.Inside([&] { Lattice(c, kWide, kHigh, 13, kLightGold.Alpha(0.2)); });
        c.New().Round(14, 13.5, kWide - 28, kHigh - 28.5, 4).Stroke(1.5, kGold.Alpha(0.85));
        for (const double side : {-1., 1.})
            for (const double end : {-1., 1.})
                Suit(c.New(), 'D', x + side * 46, y + end * 73, 11).Fill(kGold.Alpha(0.8));
        // The disc covers the star out to 27, so only the tips between 27 and 37 show, as a jagged
        // rim.
        c.New().Star(x, y, 16, 37, 31).Fill(kDeepWine).Stroke(1.2, kGold.Alpha(0.9));
        c.New().Circle(x, y, 27).Fill(kWine).Stroke(1.8, kGold);
        Suit(c.New(), 'S', x, y - 1, 32).Fill(Paint::Down(y - 18, y + 18, {kLightGold, kGold}));
    });
}

// A small card with only rank and suit.
void Small(Canvas& c, const Wanted& wanted) {
    const Value value = ValueOf(wanted);
    // Measured from the picture itself and not through Scaled, so the line keeps its width at any
    // size. The inset of 0.6 is half that line, which keeps it whole at the border.
    c.New().Round(0.6, 0.6, c.w - 1.2, c.h - 1.2, c.w * 0.12).Fill(kWhite).Stroke(1.2, Color::Hex(0xB9AE93));
    Letters(c, value, c.w / 2, c.h * 0.29, c.h * 0.46, c.w * 0.8).Fill(value.Ink());
    Suit(c.New(), value.suit, c.w / 2, c.h * 0.7, c.h * 0.36).Fill(value.Ink());
}

void SuitPicture(Canvas& c, const Wanted& wanted) {
    const char suit = wanted.Text("suit").at(0);
    Suit(c.New(), suit, c.w / 2, c.h / 2, std::min(c.w, c.h) * 0.86);
    c.Fill(wanted.Tint("tint", suit == 'H' || suit == 'D' ? kCardRed : kCardBlack));
}

}  // namespace

// Adds the outline to the current path without starting or painting one; callers write c.New()
// before and Fill or Stroke after. The shapes are defined in a field from -1 to 1, so size 22
// reaches 11 to each side of x, y.
Canvas& Suit(Canvas& c, char suit, double x, double y, double size) {
    cairo_save(c.cr);
    cairo_translate(c.cr, x, y);
    cairo_scale(c.cr, size / 2, size / 2);
    switch (suit) {
        case 'H':
            c.Shape(
                "M 0 0.95 C -0.25 0.55 -1 0.1 -1 -0.42 C -1 -0.78 -0.76 -0.95 -0.5 -0.95 C -0.22 -0.95 0 -0.75 0 -0.5 "
                "C 0 -0.75 0.22 -0.95 0.5 -0.95 C 0.76 -0.95 1 -0.78 1 -0.42 C 1 0.1 0.25 0.55 0 0.95 Z");
            break;
        case 'D':
            c.Shape(
                "M 0 -1 C 0.2 -0.6 0.5 -0.25 0.78 0 C 0.5 0.25 0.2 0.6 0 1 C -0.2 0.6 -0.5 0.25 -0.78 0 "
                "C -0.5 -0.25 -0.2 -0.6 0 -1 Z");
            break;
        case 'C':
            // Three leaves, a smaller circle and the stem. The leaves have radius 0.44 and middles
            // at least 0.5 from the centre, so without the fourth circle a hole would stay between
            // them.
            c.Shape(
                "O 0 -0.5 0.44 O -0.51 0.16 0.44 O 0.51 0.16 0.44 O 0 0 0.3 "
                "M 0.12 0.1 C 0.1 0.65 0.2 0.88 0.38 0.96 L -0.38 0.96 C -0.2 0.88 -0.1 0.65 -0.12 0.1 Z");
            break;
        // S and any unknown letter end here.
        default:
            c.Shape(
                "M 0 -1 C 0.32 -0.5 0.95 -0.2 0.95 0.28 C 0.95 0.68 0.45 0.82 0.13 0.48 C 0.14 0.72 0.22 0.89 0.38 "
                "0.96 "
                "L -0.38 0.96 C -0.22 0.89 -0.14 0.72 -0.13 0.48 C -0.45 0.82 -0.95 0.68 -0.95 0.28 "
                "C -0.95 -0.2 -0.32 -0.5 0 -1 Z");
    }
    cairo_restore(c.cr);
    return c;
}

Painters CardPainters() {
    // `card` brings no ground of its own, so it needs `cardpaper` beneath it; `jackpotace` and
    // `cardback` draw theirs through Blank.
    return {{"card", FacePicture}, {"cardpaper", Paper}, {"cardmark", Mark},   {"jackpotace", JackpotAce},
            {"cardback", Back},    {"smallcard", Small}, {"suit", SuitPicture}};
}
